using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// Marks a static method that builds a template and returns its top object; the game asks for it by these two names.
/// A method that makes a whole family carries several, and is told the asset's name.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string bundle, string asset) : Attribute
{
    public string Bundle => bundle;

    public string Asset => asset;
}

/// <summary>
/// Objects that sleep, to be copied for each use. Each is built on first demand by a method marked
/// <see cref="TemplateAttribute"/>; sizes and settings can be read from it without making a copy.
/// </summary>
public static class Templates
{
    static readonly Scene shelf = new("templates", isLive: false);
    static readonly Dictionary<(string, string), Func<GameObject>> builders = [];
    static readonly Dictionary<(string, string), GameObject> built = [];
    static readonly Dictionary<(string, string), MethodInfo> methods = [];
    static readonly HashSet<string> bundles = new(StringComparer.OrdinalIgnoreCase);

    internal static bool IsBuilding => Scenes.Building == shelf;

    public static void Register(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                {
                    var key = Key(template.Bundle, template.Asset);
                    if (!methods.TryAdd(key, method) && methods[key] != method)
                        WrongName.ReportTwice($"template in {template.Bundle}", template.Asset);
                    Register(template.Bundle, template.Asset, BuilderOf(method, template.Asset));
                }
    }

    public static void Register(string bundle, string asset, Func<GameObject> build)
    {
        var key = Key(bundle, asset);
        builders[key] = build;
        built.Remove(key);
        bundles.Add(bundle);
    }

    /// <summary>Compiles what copies these components, which would else hold up the first opening of each screen. For another thread.</summary>
    public static void PrepareCopying(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type.IsAssignableTo(typeof(Component)) && !type.ContainsGenericParameters)
                FieldFixer.Prepare(type);
    }

    /// <summary>The names of all templates, bundle and asset.</summary>
    public static IEnumerable<(string Bundle, string Asset)> Known => builders.Keys;

    /// <summary>Whether templates are built under this bundle's name.</summary>
    public static bool HasBundle(string bundle) => bundles.Contains(bundle);

    /// <summary>The sleeping original. One that nobody builds is a <see cref="WrongName"/>.</summary>
    public static GameObject? Get(string bundle, string asset)
    {
        var template = Find(bundle, asset);
        if (template is null)
            WrongName.Report($"template in {bundle}", asset);
        return template;
    }

    /// <summary>The same for those who have their own answer to a missing one.</summary>
    public static GameObject? Find(string bundle, string asset)
    {
        var key = Key(bundle, asset);
        if (built.TryGetValue(key, out var template))
            return template;
        return builders.TryGetValue(key, out var build) ? built[key] = Build(build) : null;
    }

    /// <summary>Lets go of all of them, also those without a name, for a game that starts anew.</summary>
    public static void ReleaseAll()
    {
        shelf.Clear();
        built.Clear();
    }

    /// <summary>Builds something as a template without giving it a name, for lists that copy their own cells.</summary>
    public static GameObject Build(Func<GameObject> build)
    {
        GameObject? result = null;
        Scenes.Build(shelf, () => result = build());
        if (result is null)
            throw new InvalidOperationException("A template could not be built; the log says why.");
        result.Transform.SetParent(null);
        shelf.Adopt(result);
        return result;
    }

    static Func<GameObject> BuilderOf(MethodInfo method, string asset)
    {
        if (method.GetParameters().Length == 0)
            return method.CreateDelegate<Func<GameObject>>();
        var build = method.CreateDelegate<Func<string, GameObject>>();
        return () => build(asset);
    }

    static (string, string) Key(string bundle, string asset) => (bundle.ToLowerInvariant(), asset.ToLowerInvariant());
}
