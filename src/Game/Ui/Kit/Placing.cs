using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Puts freshly built things where they belong, in the same breath.</summary>
public static class Placing
{
    /// <summary>So far from the anchor, y up.</summary>
    public static T Place<T>(this T component, float x, float y) where T : Component
    {
        component.GameObject.Rect.AnchoredPosition = new(x, y);
        return component;
    }

    public static T Size<T>(this T component, float width, float height) where T : Component
    {
        component.GameObject.Rect.SetSize(width, height);
        return component;
    }

    /// <summary>Hangs it on a point of its parent, given as shares, by the same point of itself.</summary>
    public static T At<T>(this T component, float x, float y) where T : Component
    {
        component.GameObject.Rect.At(x, y);
        return component;
    }

    /// <summary>Spans the parent, less these margins.</summary>
    public static T Fill<T>(this T component, float left = 0, float bottom = 0, float right = 0, float top = 0) where T : Component
    {
        component.GameObject.Rect.Fill(left, bottom, right, top);
        return component;
    }

    /// <summary>Spans the parent's width at its top, middle or bottom.</summary>
    public static T Wide<T>(this T component, float y, float height, float margin = 0) where T : Component
    {
        var rect = component.GameObject.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, y), new(1, y), new(0.5f, y));
        rect.SizeDelta = new Vector2(-margin * 2, height);
        return component;
    }

    public static T Named<T>(this T component, string name) where T : Component
    {
        component.GameObject.Name = name;
        return component;
    }
}
