using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Lays elements over each other and keeps them on the screen.</summary>
public static partial class UIExtensions
{
    public static void SetWorldSizeWithCurrentAnchors(this RectTransform element, float width, float height, Canvas? canvas = null, Camera? camera = null)
    {
        canvas = OrNearest(canvas, element);
        element.SetSize(canvas.WorldToCanvasDistance(width, camera), canvas.WorldToCanvasDistance(height, camera));
    }

    public static void CopyFrom(this RectTransform element, RectTransform source)
    {
        new RectTransformProperties(source).CopyTo(element);
        element.LocalPosition = source.LocalPosition;
    }

    /// <summary>Gives it the target's place and size, wherever in the tree the two hang.</summary>
    public static void MatchTransform(this RectTransform element, RectTransform? target)
    {
        if (target == null)
            OrvDebug.LogWarning("[UIUtil].MatchTransform: null match target");
        else
            element.Cover(target.Position.AsVector2(), target.Size, target.Pivot);
    }

    /// <summary>Lays it over a rectangle of pixels.</summary>
    public static void MatchTransform(this RectTransform element, Rect screenRect)
    {
        if (element.GetCanvas() is { } canvas)
            element.Cover(ScreenToWorld(canvas, screenRect.Center), screenRect.Size / Stage.ScreenSize * SizeOf(canvas), half);
        else
            OrvDebug.LogWarning("[UIUtil].MatchTransform(): Null canvas", element);
    }

    public static bool CompletelyInsideRectTransform(this RectTransform element, RectTransform? target) =>
        target != null && WayInto(element.GetWorldRect(), target.GetWorldRect()) == Vector2.Zero;

    public static bool CompletelyOutsideRectTransform(this RectTransform element, RectTransform? target) =>
        target == null || !element.GetWorldRect().Overlaps(target.GetWorldRect());

    public static bool CompletelyInsideCanvas(this RectTransform element, Canvas? canvas = null) => WayIntoCanvas(element, canvas) == Vector2.Zero;

    /// <summary>Where in the world it would be wholly on its canvas. What is too large ends flush with the left and lower edges.</summary>
    public static Vector3 GetFitInCanvasPos(this RectTransform element, Canvas? canvas = null) =>
        element.Position + new Vector3(WayIntoCanvas(element, canvas), 0);

    /// <summary>Whether it had to move.</summary>
    public static bool FitInCanvas(this RectTransform element, Canvas? canvas = null)
    {
        if (element.CompletelyInsideCanvas(canvas))
            return false;
        element.Position = element.GetFitInCanvasPos(canvas);
        return true;
    }

    /// <summary>The shortest move that brings one rectangle into another.</summary>
    internal static Vector2 WayInto(Rect inner, Rect outer)
    {
        return new(Along(outer.X - inner.X, outer.Right - inner.Right), Along(outer.Y - inner.Y, outer.Top - inner.Top));

        static float Along(float toLow, float toHigh) => Math.Max(toLow, Math.Min(toHigh, 0));
    }

    internal static void MoveInPlane(this Transform element, Vector2 world) => element.Position = new(world, element.Position.Z);

    // It counts with its full size even while it is still growing into it.
    static Vector2 WayIntoCanvas(RectTransform element, Canvas? canvas)
    {
        if (OrNearest(canvas, element)?.GameObject.Rect is not { } sheet)
            return default;
        var middle = sheet.ToLocal(element.ToWorld(new(element.Rect.Center, 0))).AsVector2();
        var way = WayInto(Rect.Between(middle - element.Size / 2, middle + element.Size / 2), sheet.Rect);
        return sheet.DirectionToWorld(new(way, 0)).AsVector2();
    }

    static void Cover(this RectTransform element, Vector2 worldPoint, Vector2 size, Vector2 pivot)
    {
        element.SetSize(size.X, size.Y).MoveInPlane(worldPoint);
        element.AnchoredPosition += size * (element.Pivot - pivot);
    }
}
