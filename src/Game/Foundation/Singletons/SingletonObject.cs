using Orvane.Engine;

namespace Orvane;

/// <summary>Makes one of several like objects known under a name of its own, such as one pool of floating texts.</summary>
public class SingletonObject : Component
{
    static readonly Dictionary<string, SingletonObject> singletons = [];

    public string singletonId = "";

    public static SingletonObject? GetSingleton(string singletonId) =>
        singletons.TryGetValue(singletonId, out var found) && found != null ? found : null;

    /// <summary>The object known by this name, or the component of the wanted kind beside it.</summary>
    public static T? GetSingleton<T>(string singletonId) where T : class =>
        GetSingleton(singletonId) is { } found ? found as T ?? found.GetComponent<T>() : null;

    protected override void OnCreated()
    {
        if (GetSingleton(singletonId) is { } other && other != this)
        {
            OrvDebug.LogWarning($"[SingletonObject] Singleton already exists: {singletonId}, Destroying", this);
            Destroy();
            return;
        }
        singletons[singletonId] = this;
    }

    protected override void OnDestroyed()
    {
        if (singletons.TryGetValue(singletonId, out var known) && ReferenceEquals(known, this))
            singletons.Remove(singletonId);
    }
}
