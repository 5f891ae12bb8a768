using System.Reflection;

namespace Orvane.Engine;

/// <summary>Marks a static method without arguments that builds the scene of this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The loaded scenes, and the objects that survive them.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Action> builders = [];
    internal static readonly List<Scene> loaded = [];
    static readonly List<SceneLoad> loading = [];
    static readonly List<GameObject> kept = [];
    internal static readonly Scene survivors = new("", isLive: true);

    static Scenes() => loaded.Add(Active = new Scene("empty", isLive: true));

    /// <summary>New objects without a parent appear here.</summary>
    public static Scene Active { get; set; }

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Where top-level objects go while a scene or template is being built.</summary>
    internal static Scene? Building { get; set; }

    /// <summary>While everything is being taken down: loads that are started meanwhile lead nowhere.</summary>
    public static bool IsClosed { get; set; }

    /// <summary>Makes known the scenes that an assembly's methods build.</summary>
    public static void Register(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (method.GetCustomAttribute<SceneAttribute>() is { } scene)
                    Register(scene.Name, method.CreateDelegate<Action>());
    }

    public static void Register(string name, Action build) => builders[name] = build;

    public static IEnumerable<string> Known => builders.Keys;

    /// <summary>Keeps an object, with all below it, when scenes are replaced. One that is being built still wakes with its scene.</summary>
    public static void Keep(GameObject root)
    {
        root.Transform.SetParent(null, keepWorldPlace: true);
        if (Building is null)
            survivors.Adopt(root);
        else
            kept.Add(root);
    }

    /// <summary>Loads a scene now, in place of all others or beside them. An unknown name gives null.</summary>
    public static Scene? Load(string name, bool beside = false)
    {
        var load = Prepare(name, beside);
        load?.Finish();
        return load?.Scene;
    }

    /// <summary>Starts to load a scene; it shows up a frame later at the earliest, and only when activation is allowed.</summary>
    public static SceneLoad? LoadAsync(string name, bool beside = false)
    {
        var load = Prepare(name, beside);
        if (IsClosed)
            load?.Stop();
        return load;
    }

    static SceneLoad? Prepare(string name, bool beside)
    {
        if (!builders.TryGetValue(name, out var build))
        {
            Log.Error($"There is no scene \"{name}\".");
            return null;
        }
        var load = new SceneLoad(name, build, beside);
        loading.Add(load);
        return load;
    }

    /// <summary>Once a frame: opens the scenes that may show up.</summary>
    internal static void FinishLoads()
    {
        int count = loading.Count;
        for (int i = 0; i < count; i++)
            if (loading[i] is { AllowActivation: true, IsDone: false } load)
                load.Finish();
        loading.RemoveAll(static l => l.IsDone);
    }

    /// <summary>Gives up the loads that still wait, or only those that were asked for before one.</summary>
    public static void StopLoads(SceneLoad? before = null)
    {
        for (int i = 0; i < loading.Count && loading[i] != before; i++)
            loading[i].Stop();
    }

    public static void Unload(Scene scene)
    {
        if (!loaded.Remove(scene))
            return;
        scene.Clear();
        if (loaded.Count == 0)
            loaded.Add(new Scene("empty", isLive: true));
        if (Active == scene)
            Active = loaded[^1];
    }

    /// <summary>The first active component of this kind in all loaded scenes, survivors first.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var root in survivors.roots)
            if (root.GetComponentInChildren<T>() is { } found)
                return found;
        foreach (var scene in loaded)
            foreach (var root in scene.roots)
                if (root.GetComponentInChildren<T>() is { } found)
                    return found;
        return null;
    }

    public static void FindByTag(string tag, List<GameObject> into)
    {
        foreach (var scene in loaded)
            foreach (var root in scene.roots)
                Collect(root);
        foreach (var root in survivors.roots)
            Collect(root);

        void Collect(GameObject at)
        {
            if (!at.ActiveSelf)
                return;
            if (at.Tag == tag)
                into.Add(at);
            foreach (var child in at.Transform.children)
                Collect(child.GameObject);
        }
    }

    /// <summary>Every top-level object that can be seen, in drawing order.</summary>
    public static IEnumerable<GameObject> AllRoots() => loaded.SelectMany(s => s.Roots).Concat(survivors.Roots);

    internal static IReadOnlyList<GameObject> Survivors => survivors.Roots;

    internal static Scene Open(string name, Action build, bool beside)
    {
        while (!beside && loaded.Count > 0)
        {
            var old = loaded[^1];
            loaded.RemoveAt(loaded.Count - 1);
            old.Clear();
        }
        var scene = new Scene(name, isLive: false);
        loaded.Add(scene);
        if (!beside || loaded.Count == 1)
            Active = scene;
        Build(scene, build);
        foreach (var root in kept)
            survivors.Adopt(root);
        kept.Clear();
        survivors.WakeUp();
        scene.WakeUp();
        return scene;
    }

    internal static void Build(Scene scene, Action build)
    {
        var outer = Building;
        Building = scene;
        try
        {
            build();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
        finally
        {
            Building = outer;
        }
    }
}

/// <summary>A scene on its way. While activation is off it stops just short of its end.</summary>
public sealed class SceneLoad(string name, Action build, bool beside) : FrameTask
{
    Scene? scene;
    bool isStopped;

    public bool AllowActivation { get; set; } = true;

    public float Progress => scene != null ? 1 : 0.9f;

    public Scene? Scene => scene;

    public override bool IsDone => scene != null || isStopped;

    /// <summary>Gives the load up; nothing changes.</summary>
    public override void Stop() => isStopped = true;

    internal void Finish()
    {
        if (!beside)
            Scenes.StopLoads(before: this);
        scene ??= Scenes.Open(name, build, beside);
    }
}
