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
        [typeof(Sprite)] = static path => Bundles.Get(Bundle)?.GetSprite(path),
        [typeof(GameObject)] = static path => Templates.Get(Bundle, path),
    };

    static readonly Dictionary<(Type, string), object> loaded = [];

    public static void Provide<T>(Func<string, T?> load) where T : class => providers[typeof(T)] = load;

    public static T? Load<T>(string path) where T : class
    {
        if (loaded.TryGetValue((typeof(T), path), out var known))
            return (T)known;
        if (!providers.TryGetValue(typeof(T), out var load) || load(path) is not T found)
            return null;
        loaded[(typeof(T), path)] = found;
        return found;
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

    public static void ReleaseAll() => loaded.Clear();

    static string? ReadText(string path)
    {
        var folder = Path.Combine(Paths.Shipped, Path.GetDirectoryName(path) ?? "");
        if (!Directory.Exists(folder))
            return null;
        return Directory.EnumerateFiles(folder, Path.GetFileName(path) + ".*").FirstOrDefault() is { } file ? File.ReadAllText(file) : null;
    }
}
