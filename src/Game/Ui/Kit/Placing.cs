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

    /// <summary>Its middle so far below the parent's top. Things keep their pivot in the middle, so that they grow and sink in place.</summary>
    public static T FromTop<T>(this T component, float down, float x = 0) where T : Component => component.Pin(0.5f, 1, x, -down);

    public static T FromBottom<T>(this T component, float up, float x = 0) where T : Component => component.Pin(0.5f, 0, x, up);

    public static T FromLeft<T>(this T component, float x, float y = 0) where T : Component => component.Pin(0, 0.5f, x, y);

    public static T FromRight<T>(this T component, float x, float y = 0) where T : Component => component.Pin(1, 0.5f, -x, y);

    /// <summary>By its left end, for what grows with its text.</summary>
    public static T Left<T>(this T component, float x, float y = 0) where T : Component => component.At(0, 0.5f).Place(x, y);

    public static T Right<T>(this T component, float x, float y = 0) where T : Component => component.At(1, 0.5f).Place(-x, y);

    /// <summary>Its middle so far from a point of the parent, given as shares.</summary>
    public static T Pin<T>(this T component, float anchorX, float anchorY, float x, float y) where T : Component
    {
        component.GameObject.Rect.At(anchorX, anchorY).Pivot = new(0.5f);
        return component.Place(x, y);
    }

    /// <summary>The middle of one of several cells that stand side by side.</summary>
    public static float Spread(int index, int count, float step) => (index - (count - 1) / 2f) * step;

    /// <summary>Lays its children out side by side, each at its own size.</summary>
    public static T Abreast<T>(this T component, float spacing, ChildAlignment alignment = ChildAlignment.MiddleCenter) where T : Component
    {
        component.GameObject.AddComponent<HorizontalGroup>(line => (line.Spacing, line.ChildAlignment) = (spacing, alignment));
        return component;
    }

    /// <summary>The same, one under the other.</summary>
    public static T Stacked<T>(this T component, float spacing, ChildAlignment alignment = ChildAlignment.MiddleCenter) where T : Component
    {
        component.GameObject.AddComponent<VerticalGroup>(column => (column.Spacing, column.ChildAlignment) = (spacing, alignment));
        return component;
    }

    public static T Scaled<T>(this T component, float scale, float angle = 0) where T : Component
    {
        (component.Transform.LocalScale, component.Transform.LocalAngle) = (new(scale, scale, 1), angle);
        return component;
    }

    public static T Tinted<T>(this T graphic, Color color) where T : Graphic
    {
        graphic.Color = color;
        return graphic;
    }

    /// <summary>Lets it grow into its place whenever it is switched on, after so many before it; the ninth and later come together.</summary>
    public static T Arriving<T>(this T component, int order = 0, float from = 0.85f) where T : Component
    {
        component.GameObject.AddComponent<PopMotion>(motion => (motion.From, motion.After) = (from, 0.03f * Math.Min(order, 8)));
        return component;
    }

    public static T Named<T>(this T component, string name) where T : Component
    {
        component.GameObject.Name = name;
        return component;
    }
}
