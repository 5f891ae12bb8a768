using Orvane.Engine;

namespace Orvane;

/// <summary>Drops what it loaded or holds for its current use.</summary>
public interface IUnloadable
{
    void Unload();
}

/// <summary>Hears when its object leaves a pool and when it comes back.</summary>
public interface IObjectPoolHandler
{
    void OnSpawn();

    void OnRelease();
}

/// <summary>Does nothing while it sleeps, as the texts and particles of pooled objects do.</summary>
public interface ISleeper
{
    bool isSleeping { get; set; }
}

public static class PoolHandlers
{
    /// <summary>Unloads the components of the object itself, not those below it.</summary>
    public static void UnloadComponents(this GameObject target) => target.Tell<IUnloadable>(static part => part.Unload());

    /// <summary>Calls each component of one kind, whatever the calls add to the object or take from it.</summary>
    internal static void Tell<T>(this GameObject target, Action<T> tell) where T : class
    {
        var parts = ListPool<T>.Get();
        target.GetComponents(parts);
        foreach (var part in parts)
            tell(part);
        ListPool<T>.Release(parts);
    }
}
