using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Small texts that a build is made with, such as its version and the servers it speaks to. A file of the same name
/// in the shipped folder "BuildInfo" goes before what the assembly holds, and what the program sets itself before both.
/// </summary>
public static class BuildInfo
{
    /// <summary>The name of the build's version, and what it is where nobody knows the commit. "1" was every build's before commits were compared.</summary>
    public const string Version = "build_version", UnknownVersion = "2";

    static readonly ConcurrentDictionary<string, string?> texts = new();

    /// <exception cref="FileNotFoundException">The build lacks it.</exception>
    public static string Get(string name) => Find(name) ?? throw new FileNotFoundException($"This build has no BuildInfo/{name}.");

    public static string? Find(string name) => texts.GetOrAdd(name, Read);

    /// <summary>For programs that know better, such as one that runs its own server.</summary>
    public static void Set(string name, string text) => texts[name] = text;

    /// <summary>Makes the version a number of the commit that this was built from, so that a game and a server notice when theirs differ.</summary>
    public static void TakeVersionFromCommit()
    {
        string? text = typeof(BuildInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion;
        if (text?.Split('+') is [_, { Length: >= 7 } commit] && Get(Version) == UnknownVersion
            && int.TryParse(commit.AsSpan(0, 7), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int number) && number > 0)
            Set(Version, number.ToString(CultureInfo.InvariantCulture));
    }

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
