using System.Reflection;
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>Lists a scene in the gallery: its title, what can be done there, and how its entry looks.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExhibitAttribute(string title, string text, string picture, Tone tone) : Attribute
{
    public string Title => title;

    public string Text => text;

    /// <summary>One of the kit's signs or things.</summary>
    public string Picture => picture;

    public Tone Tone => tone;

    /// <summary>All scenes whose names begin with "gallery/", in the order of their titles. One without this mark is listed by its name.</summary>
    public static IEnumerable<(string Scene, ExhibitAttribute Exhibit)> All =>
        from type in typeof(ExhibitAttribute).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let scene = method.GetCustomAttribute<SceneAttribute>()?.Name
        where scene?.StartsWith("gallery/") == true
        let exhibit = method.GetCustomAttribute<ExhibitAttribute>() ?? new(scene["gallery/".Length..], "", "Quest", Tone.Grey)
        orderby exhibit.Title
        select (scene, exhibit);
}
