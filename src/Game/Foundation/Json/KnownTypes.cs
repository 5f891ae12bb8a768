using System.Text.Json;

namespace Orvane.Util;

/// <summary>Finds the game's own classes by the names that data and messages give them; never any other class of the process.</summary>
static class KnownTypes
{
    /// <summary>A class of the given assembly, or of one that builds on it; an assembly named after a comma is not looked at.</summary>
    internal static Type? Find(string name, System.Reflection.Assembly home)
    {
        int comma = name.IndexOf(',');
        if (comma >= 0)
            name = name[..comma];
        if (name.Contains('['))
            return null;
        if (home.GetType(name) is { } near)
            return near;
        string? homeName = home.GetName().Name;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (!assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(used => used.Name == homeName) && assembly.GetType(name) is { } far)
                return far;
        return null;
    }

    /// <summary>The concrete class that a marker names, tested before anything of it runs.</summary>
    internal static Type FindKind(string name, Type declared)
    {
        var found = name == declared.FullName ? declared : Find(name, declared.Assembly);
        return found != null && found.IsAssignableTo(declared) && !found.IsAbstract
            ? found : throw new JsonException($"'{name}' is no kind of {declared.Name}");
    }
}
