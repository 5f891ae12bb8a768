/*
 * Finds a pool by scanning the array in order: the first of two equal ids wins, and an unknown id
 * gives null.
 */
using Orvane.Engine;

namespace Orvane.Mordrel.Core;

/// <summary>Several pools of a scene, found by name.</summary>
public sealed class ObjectPools : Component
{
    public readonly record struct PoolData(string id, GameObjectPool pool);

    public PoolData[] pools = [];

    public GameObjectPool? GetPool(string id)
    {
        foreach (var entry in pools)
            if (entry.id == id)
                return entry.pool;
        return null;
    }
}
