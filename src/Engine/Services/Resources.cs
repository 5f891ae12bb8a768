using Orvane.Engine.Text;

namespace Orvane.Engine;

/// <summary>
/// What shipped with the game and is found by a path: texts, sprites and templates. The same path gives the same object
/// until it is released. Other kinds can be taught with <see cref="Provide"/>.
/// </summary>
public static class Resources
{
    const string Bundle = "resources";

    static readonly Dictionary<Type, Func<string, object?>> providers = new()
    {
        [typeof(string)] = static path => ReadText(path),
        [typeof(Sprite)] = static path => Bundles.Get(Bundle, isOptional: true)?.GetSprite(path),
        [typeof(Texture)] = static path => Bundles.Get(Bundle, isOptional: true)?.GetSprite(path)?.Texture,
        [typeof(FontAsset)] = static path => Bundles.GetFont(path),
        [typeof(GameObject)] = static path => Templates.Find(Bundle, path),
    };

    static readonly Dictionary<(Type, string), object> loaded = [];

    public static void Provide<T>(Func<string, T?> load) where T : class => providers[typeof(T)] = load;

    public static T? Load<T>(string path) where T : class
    {
        if (loaded.TryGetValue((typeof(T), path), out var known) && known is not EngineObject { IsDestroyed: true })
            return (T)known;
        if (!providers.TryGetValue(typeof(T), out var load) || load(path) is not T found)
            return null;
        loaded[(typeof(T), path)] = found;
        return found;
    }

    /// <summary>The same with pictures decoded on another thread. Tasks can wait for it.</summary>
    public static Task<T?> LoadAsync<T>(string path) where T : class
    {
        var found = Load<T>(path);
        var texture = found as Texture ?? (found as Sprite)?.Texture;
        return texture is null ? Task.FromResult(found) : Task.Run(() =>
        {
            texture.Decode();
            return found;
        });
    }

    /// <summary>Forgets one object; the next load reads it anew.</summary>
    public static void Release(object resource)
    {
        foreach (var (key, value) in loaded)
            if (ReferenceEquals(value, resource))
            {
                loaded.Remove(key);
                return;
            }
    }

    /// <summary>Lets go of everything that nobody uses. Takes a moment on another thread, which tasks can wait for.</summary>
    public static Task Sweep()
    {
        loaded.Clear();
        Bundles.ForgetPixels();
        return Task.Run(static () => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false));
    }

    static string? ReadText(string path)
    {
        var folder = Path.Combine(Paths.Shipped, Path.GetDirectoryName(path) ?? "");
        if (!Directory.Exists(folder))
            return null;
        return Directory.EnumerateFiles(folder, Path.GetFileName(path) + ".*").FirstOrDefault() is { } file ? File.ReadAllText(file) : null;
    }
}
