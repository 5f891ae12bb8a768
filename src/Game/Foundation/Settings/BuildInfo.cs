using System.Collections.Concurrent;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Small texts that a build is made with, such as its version and the servers it speaks to. A file of the same name
/// in the shipped folder "BuildInfo" goes before what the assembly holds, and what the program sets itself before both.
/// </summary>
public static class BuildInfo
{
    static readonly ConcurrentDictionary<string, string?> texts = new();

    /// <exception cref="FileNotFoundException">The build lacks it.</exception>
    public static string Get(string name) => Find(name) ?? throw new FileNotFoundException($"This build has no BuildInfo/{name}.");

    public static string? Find(string name) => texts.GetOrAdd(name, Read);

    /// <summary>For programs that know better, such as one that runs its own server.</summary>
    public static void Set(string name, string text) => texts[name] = text;

    static string? Read(string name)
    {
        string folder = Path.Combine(Paths.Shipped, "BuildInfo");
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder))
                if (Path.GetFileNameWithoutExtension(file) == name)
                    return File.ReadAllText(file).Trim();
        var assembly = typeof(BuildInfo).Assembly;
        foreach (var resource in assembly.GetManifestResourceNames())
        {
            if (Path.ChangeExtension(resource, null) != "BuildInfo/" + name)
                continue;
            using var reader = new StreamReader(assembly.GetManifestResourceStream(resource)!);
            return reader.ReadToEnd().Trim();
        }
        return null;
    }
}
