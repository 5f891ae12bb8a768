/*
 * Measures elements and carries points between world, canvas, viewport and screen, using only X
 * and Y. GetRect picks the measure by space: the canvas measure turns the element's position into
 * a canvas point, the viewport measure divides that by the canvas size, and the screen measure
 * multiplies the shares by the screen's pixels. World and canvas points are converted through the
 * view from CameraOf and the size from SizeOf, so going there and back needs the same canvas and
 * camera both times. Results follow the cameras and the stage as they are at the call.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>
/// GetRect's range check takes Local as the lowest value and Viewport as the highest, so a space
/// added outside them is reported and measured as Local.
/// </summary>
public enum UISpace
{
    /// <summary>Around the element's pivot, in its own units.</summary>
    Local = 0,

    /// <summary>As if the element were not turned.</summary>
    World = 1,

    /// <summary>From the middle of the canvas.</summary>
    Canvas = 2,

    /// <summary>Pixels from the lower left.</summary>
    Screen = 3,

    /// <summary>Shares of the canvas from the lower left.</summary>
    Viewport = 4,
}

/// <summary>
/// Measures elements and converts between the world and a canvas. A canvas is seen through its own camera, else the one given,
/// else the main one; where there is no camera at all, the stage itself is the view.
/// </summary>
public static partial class UIExtensions
{
    static readonly Vector2 half = new(0.5f);

    /// <summary>
    /// A null component gives null, which lets CameraOf climb past the topmost parent without a
    /// check of its own.
    /// </summary>
    public static Canvas? GetCanvas(this Component? component, bool isRoot = false)
    {
        var nearest = component == null ? null : component.GameObject.GetComponentInParent<Canvas>();
        return isRoot ? nearest?.RootCanvas : nearest;
    }

    public static CanvasGroup? GetCanvasGroup(this Component component, bool searchInParent = false) =>
        searchInParent ? component.GameObject.GetComponentInParent<CanvasGroup>() : component.GetComponent<CanvasGroup>();

    /// <summary>An element on no canvas measures nothing.</summary>
    public static Rect GetRect(this RectTransform element, Canvas? canvas, UISpace space)
    {
        if (OrNearest(canvas, element) is not { } on)
            return default;
        if (space is < UISpace.Local or > UISpace.Viewport)
            OrvDebug.LogWarning("[UIUtil].GetRect(): Unsupported space: " + space);
        // Local has no arm of its own; it shares the last one with unsupported values.
        return space switch
        {
            UISpace.World => element.GetWorldRect(on),
            UISpace.Canvas => element.GetCanvasRect(on),
            UISpace.Screen => element.GetScreenRect(on),
            UISpace.Viewport => element.GetViewportRect(on),
            _ => element.Rect,
        };
    }

    public static Rect GetLocalRect(this RectTransform element, Canvas? canvas = null) => element.Rect;

    public static Rect GetWorldRect(this RectTransform element, Canvas? canvas = null)
    {
        Vector2 place = element.Position.AsVector2(), scale = element.WorldScale.AsVector2();
        // A negative scale swaps the corners, so they are sorted afterwards: at x = 0 with scale
        // -1, a rect from -10 to 30 gives 10 and -30, hence -30 to 10. Rotation does not count
        // here.
        Vector2 one = place + element.Rect.Min * scale, other = place + element.Rect.Max * scale;
        return Rect.Between(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    public static Vector2 GetWorldCenter(this RectTransform element, Canvas? canvas = null) => element.GetRect(canvas, UISpace.World).Center;

    public static Rect GetCanvasRect(this RectTransform element, Canvas? canvas = null)
    {
        // Only the position passes through the camera; the element's own rect is laid around it
        // without its scale.
        var place = OrNearest(canvas, element).WorldToCanvasPoint(element.Position);
        return Rect.Between(place + element.Rect.Min, place + element.Rect.Max);
    }

    public static Rect GetViewportRect(this RectTransform element, Canvas? canvas = null)
    {
        var (rect, size) = (element.GetCanvasRect(canvas), SizeOf(OrNearest(canvas, element)));
        // Canvas points count from the middle, so half is added: on a canvas 800 wide, x from 200
        // to 400 becomes 0.75 to 1.
        return Rect.Between(rect.Min / size + half, rect.Max / size + half);
    }

    public static Rect GetScreenRect(this RectTransform element, Canvas? canvas = null)
    {
        var shares = element.GetViewportRect(canvas);
        return Rect.Between(shares.Min * Stage.ScreenSize, shares.Max * Stage.ScreenSize);
    }

    /// <summary>The upright rectangle around the element in the world, however it is turned.</summary>
    public static Rect GetRectBounds(this RectTransform? element) => element == null ? default : element.WorldRect;

    /// <summary>
    /// A missing canvas is warned about and a missing camera is not; both hand back the world's X
    /// and Y unchanged.
    /// </summary>
    public static Vector2 WorldToCanvasPoint(this Canvas? canvas, Vector3 world, Camera? camera = null)
    {
        var point = world.AsVector2();
        if (canvas == null)
            OrvDebug.LogWarning("[UIUtil].WorldToCanvasPoint(): Canvas is null");
        else if (CameraOf(canvas, camera) is { } view)
            return (view.WorldToViewport(point) - half) * SizeOf(canvas);
        return point;
    }

    public static Vector2 CanvasToWorldPoint(this Canvas? canvas, Vector2 point, Camera? camera = null)
    {
        if (canvas == null)
            OrvDebug.LogWarning("[UIUtil].CanvasToWorldPoint(): Canvas is null");
        else if (CameraOf(canvas, camera) is { } view)
            return view.ViewportToWorld(point / SizeOf(canvas) + half);
        return point;
    }

    /// <summary>
    /// Subtracting the converted origin cancels the camera's position and leaves the scale along X.
    /// A negative distance or a missing canvas gives 0.
    /// </summary>
    public static float WorldToCanvasDistance(this Canvas? canvas, float distance, Camera? camera = null) =>
        distance < 0 || canvas == null ? 0 : canvas.WorldToCanvasPoint(new(distance, 0, 0), camera).X - canvas.WorldToCanvasPoint(default, camera).X;

    public static float CanvasToWorldDistance(this Canvas? canvas, float distance, Camera? camera = null) =>
        distance < 0 || canvas == null ? 0 : canvas.CanvasToWorldPoint(new(distance, 0), camera).X - canvas.CanvasToWorldPoint(default, camera).X;

    public static Vector2 ScreenToLocalPoint(this RectTransform element, Vector2 screenPoint, Canvas? canvas = null) =>
        element.ToLocal(new(ScreenToWorld(OrNearest(canvas, element), screenPoint), 0)).AsVector2();

    /// <summary>Between counting pixels from the bottom and from the top.</summary>
    public static Rect ReverseScreenYDir(this Rect rect) => rect with { Y = Stage.ScreenSize.Y - rect.Y - rect.Height };

    public static Color GetColor(this Graphic graphic) => graphic.Color;

    public static void SetColor(this Graphic graphic, Color color) => graphic.Color = color;

    public static void SetText(Label label, string text) => label.Text = text;

    internal static Vector2 ScreenToWorld(Canvas? canvas, Vector2 pixel, Camera? camera = null) =>
        CameraOf(canvas, camera)?.ScreenToWorld(pixel) ?? Stage.ScreenToWorld(pixel);

    internal static Canvas? OrNearest(Canvas? canvas, Component element) => canvas != null ? canvas : element.GetCanvas();

    static Camera? CameraOf(Canvas? canvas, Camera? given)
    {
        // The nearest canvas with a camera of its own wins, even over the given camera. Each step
        // searches from the parent, so that the walk moves upward and ends at the top.
        for (var at = canvas; at != null; at = at.Transform.Parent.GetCanvas())
            if (at.WorldCamera != null)
                return at.WorldCamera;
        return given != null ? given : Camera.Main;
    }

    /// <summary>
    /// A nested canvas is measured by its root, whose middle is then the origin of canvas points.
    /// </summary>
    static Vector2 SizeOf(Canvas? canvas) => canvas == null ? Stage.Size : canvas.RootCanvas.GameObject.Rect.Size;
}
