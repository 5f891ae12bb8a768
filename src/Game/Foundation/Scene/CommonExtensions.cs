using System.ComponentModel;
using System.Reflection;
using Orvane.Engine;
using Component = Orvane.Engine.Component;

namespace Orvane.Util;

/// <summary>Shortcuts on scene objects.</summary>
public static class CommonExtensions
{
    /// <summary>None for an absent object.</summary>
    public static T? GetOrAddComponent<T>(this Component? comp) where T : Component, new() =>
        comp == null ? null : comp.GameObject.GetOrAddComponent<T>();

    public static T? GetComponentInParentRecursive<T>(this Transform transform) where T : class => transform.GameObject.GetComponentInParent<T>();

    public static void SetLayerInHierarchy(this GameObject gameObject, Layer layer) => gameObject.SetLayerBelow(layer);

    /// <summary>The names from the topmost parent down, joined with slashes.</summary>
    public static string? GetFullPath(this GameObject? go) =>
        go == null ? null : go.Transform.Parent is { } parent ? $"{parent.GameObject.GetFullPath()}/{go.Name}" : go.Name;

    /// <summary>The part of its texture that a sprite shows, from 0 to 1 each way.</summary>
    public static Rect GetUVOnAtlas(this Sprite? sprite)
    {
        if (sprite == null)
            return new(0, 0, 1, 1);
        float width = sprite.Texture.Width, height = sprite.Texture.Height;
        return new(sprite.Rect.Left / width, (height - sprite.Rect.Bottom) / height, sprite.Width / width, sprite.Height / height);
    }

    /// <summary>The text that a member of an enumeration is described with.</summary>
    public static string? GetDescription(this Enum objectValue) =>
        objectValue.GetType().GetField(objectValue.ToString())?.GetCustomAttribute<DescriptionAttribute>()?.Description;

    /// <summary>Takes over the settings of another component of exactly the same class; none when it is of another.</summary>
    public static T? CopyValues<T>(this Component comp, T copyFrom, bool includeInherited = false) where T : Component
    {
        if (comp.GetType() != copyFrom.GetType())
            return null;
        // What ties a component to its object and to the engine lies in the base and stays.
        for (var type = comp.GetType(); type != null && type != typeof(Component); type = includeInherited ? type.BaseType : null)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                field.SetValue(comp, field.GetValue(copyFrom));
        return (T)comp;
    }
}
