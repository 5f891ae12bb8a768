using Orvane.Engine;

namespace Orvane;

/// <summary>Several pools to choose from by number; numbers beyond the last start again at the first.</summary>
public sealed class GameObjectMultiPool : Component
{
    public GameObjectPool[] pools = [];

    public int poolCount => pools.Length;

    public GameObjectPool? GetPool(int index) => index < 0 || pools.Length == 0 ? null : pools[index % pools.Length];
}
