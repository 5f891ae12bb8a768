using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

/// <summary>A graphic as it lies on the screen, in pixels with y up.</summary>
/// <param name="Window">What its masks and the screen's edges leave open.</param>
readonly record struct Seen(Graphic Graphic, Rect Area, Rect Window, bool IsMasked, Camera Camera)
{
    public Vector2 Place => Area.Center;

    /// <summary>What answers when it is pressed, if anything.</summary>
    public GameObject? Control => PointerEvents.FindHandler<IPointerClickHandler>(Graphic.GameObject);
}

/// <summary>Tells what a person would see: what is drawn, bright enough, on the screen and behind nothing solid.</summary>
static class Eye
{
    const float Faint = 0.4f;

    /// <summary>From back to front; also what is covered or lies beside the screen.</summary>
    public static List<Seen> Drawn()
    {
        var drawn = new List<Seen>();
        var screen = new Rect(0, 0, Stage.ScreenSize.X, Stage.ScreenSize.Y);
        foreach (var camera in Camera.All)
            foreach (var canvas in DrawList.Sorted.OfType<Canvas>().Where(camera.Sees))
                foreach (var (who, group, mask, _, _) in canvas.steps!)
                {
                    if (who is not Graphic graphic || !IsBright(graphic, group))
                        continue;
                    var window = screen;
                    for (var cut = mask; cut is not null; cut = cut.above)
                        window = Shared(window, OnScreen(camera, cut.GameObject.Rect, cut.GameObject.Rect.Rect));
                    if (OnScreen(camera, graphic.Rect, graphic is Label label ? LinesOf(label) : graphic.Rect.Rect) is { Width: > 0.5f, Height: > 0.5f } area)
                        drawn.Add(new(graphic, area, window, mask is not null, camera));
                }
        return drawn;
    }

    /// <summary>From back to front.</summary>
    public static List<Seen> View() => [.. Uncovered().Where(static seen => seen.Window.Contains(seen.Place))];

    /// <summary>What would be in view if the screen had no edges and lists no ends.</summary>
    public static IEnumerable<Seen> Uncovered()
    {
        var drawn = Drawn();
        var solids = drawn.Index().Where(static at => at.Item.Graphic is { RaycastTarget: true } and not Label).ToList();
        return drawn.Where((seen, order) => !solids.Exists(solid => solid.Index > order && Covers(solid.Item, seen)));
    }

    /// <summary>What a press there would reach first.</summary>
    public static GameObject? Touched(Vector2 pixel)
    {
        var hits = new List<RaycastHit>();
        Stage.Raycast(pixel, hits);
        return hits is [var (target, _, _, _), ..] ? target : null;
    }

    public static T? Above<T>(Component part) where T : class
    {
        for (var at = part.Transform; at is not null; at = at.Parent)
            if (at.GameObject.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    public static bool IsWithin(Component part, Component whole) =>
        part.Transform == whole.Transform || part.Transform.Parent is { } parent && IsWithin(parent, whole);

    /// <summary>Where the letters are, in the label's own space.</summary>
    public static Rect LinesOf(Label label)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var line in label.Lines)
            (min, max) = (Vector2.Min(min, new(line.X, line.Top - line.Height)), Vector2.Max(max, new(line.X + line.Width, line.Top)));
        return label.Lines.IsEmpty ? default : Rect.Between(min, max);
    }

    public static Rect Shared(Rect a, Rect b) => a.Overlaps(b) ? Rect.Between(Vector2.Max(a.Min, b.Min), Vector2.Min(a.Max, b.Max)) : default;

    static bool IsBright(Graphic graphic, CanvasGroup? group) =>
        graphic.Color.a * AlphaOf(group) > Faint && graphic.Triangles.Vertices.Length > 0;

    /// <summary>The parts of a card count as seen while a picture of them is.</summary>
    static float AlphaOf(CanvasGroup? group) => group is null ? 1
        : (group.Transform.Parent?.GetComponent<UIUnit>()?.cachedImage?.liveParts == group ? 1 : group.Alpha) * AlphaOf(group.above);

    /// <summary>A veil over the whole screen also covers what lies beside it; the parts of one control never hide each other.</summary>
    static bool Covers(Seen solid, Seen seen)
    {
        var area = Shared(solid.Area, solid.Window);
        return area.Width * area.Height > 0.98f * Stage.ScreenSize.X * Stage.ScreenSize.Y
            || area.Contains(seen.Place) && !IsWithin(solid.Graphic, seen.Graphic) && (solid.Control == null || solid.Control != seen.Control);
    }

    public static Rect OnScreen(Camera camera, Transform space, Rect local)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in (ReadOnlySpan<Vector2>)[local.Min, local.Max, new(local.X, local.Top), new(local.Right, local.Y)])
        {
            var pixel = camera.WorldToScreen(Vector2.Transform(corner, space.Flat));
            (min, max) = (Vector2.Min(min, pixel), Vector2.Max(max, pixel));
        }
        return Rect.Between(min, max);
    }
}
