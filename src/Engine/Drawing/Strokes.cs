/*
 * Turns what DrawList.Sorted holds into a flat list of strokes and draws any stretch of that list.
 * AddSeenBy goes through the sorted things, and the private overloads of Add work out each one's
 * place and the pixels left to it by the area and the masks around it. A mask becomes two strokes
 * with its contents between them, and Draw relies on that nesting to begin or close masks at the
 * edges of a stretch. Strokes pile up until Clear is called, so a list that is used again must be
 * cleared before it is refilled.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The strokes of one picture, from back to front. What is clear, or lies outside the picture or its mask, is not among them.</summary>
sealed class Strokes
{
    readonly List<Stroke> all = [];
    /// <summary>
    /// Masks begun and not yet ended while strokes are gathered; the top one's Pixels are the clip
    /// for what follows.
    /// </summary>
    readonly Stack<Stroke> masks = [];
    /// <summary>
    /// The same while drawing, as indexes into the strokes; Draw empties it first.
    /// </summary>
    readonly List<int> open = [];

    /// <summary>
    /// A view of the list's own storage: don't hold on to it across Add or Clear.
    /// </summary>
    public ReadOnlySpan<Stroke> All => CollectionsMarshal.AsSpan(all);

    public void Clear() => all.Clear();

    public void Add(in Stroke stroke) => all.Add(stroke);

    /// <summary>Draws what a camera sees now, outside of the frame's own picture.</summary>
    public static void DrawOnce(DrawContext context, SKCanvas canvas, Camera camera, Matrix3x2 view, int width, int height)
    {
        var strokes = new Strokes();
        strokes.AddSeenBy(camera, view, new(0, 0, width, height));
        strokes.Draw(context, canvas);
    }

    /// <param name="view">From the world to pixels.</param>
    public void AddSeenBy(Camera? camera, Matrix3x2 view, Rect area)
    {
        foreach (var thing in DrawList.Sorted)
        {
            if (camera != null && !camera.Sees(thing))
                continue;
            if (thing is Canvas canvas)
                Add(CollectionsMarshal.AsSpan(canvas.steps), view, area);
            else if (thing is Renderer { Color.a: > 0 } renderer)
                Add(renderer, view, area);
        }
    }

    /// <summary>Draws some of them, within the masks that are open where they begin.</summary>
    /// <param name="rows">Those that touch nothing of this, from top to bottom, are left out.</param>
    public void Draw(DrawContext context, SKCanvas canvas, int from = 0, int to = int.MaxValue, SKRect? rows = null)
    {
        var strokes = All[..Math.Min(to, all.Count)];
        context.Target = canvas;
        open.Clear();
        for (int i = 0; i < strokes.Length; i++)
        {
            // Masks begun before the stretch were only noted, so they are begun here, outermost
            // first. This precedes the test of rows, or a first stroke outside them would leave
            // its neighbours unmasked.
            if (i == from)
                foreach (int mask in open)
                    strokes[mask].Draw(context);
            // A mask's two strokes have equal Pixels, so both are skipped or neither, and the list
            // of open masks stays paired.
            if (rows is { } wanted && (strokes[i].LastRow < wanted.Top || strokes[i].FirstRow >= wanted.Bottom))
                continue;
            if (strokes[i].Kind == StrokeKind.MaskBegins)
                open.Add(i);
            else if (strokes[i].Kind == StrokeKind.MaskEnds)
                open.RemoveAt(open.Count - 1);
            if (i >= from)
                strokes[i].Draw(context);
        }
        // Closes what the stretch left open, innermost first. When it starts past the last stroke,
        // no mask was begun, so none may be ended.
        for (int i = open.Count - 1; i >= 0 && from < strokes.Length; i--)
            (strokes[open[i]] with { Kind = StrokeKind.MaskEnds }).Draw(context);
        context.Flush();
    }

    void Add(ReadOnlySpan<DrawStep> steps, Matrix3x2 view, Rect area)
    {
        var clip = area;
        for (int i = 0; i < steps.Length; i++)
        {
            ref readonly var step = ref steps[i];
            if (step.Who is Graphic graphic)
            {
                Add(graphic, step.Group?.EffectiveAlpha ?? 1, view, clip, step.Ornament is { IsForShow: true });
            }
            else if (step.Ends)
            {
                all.Add(masks.Pop() with { Kind = StrokeKind.MaskEnds });
                clip = masks.Count > 0 ? masks.Peek().Pixels : area;
            }
            else if (Begin((Mask)step.Who, view, clip, step.Ornament is { IsForShow: true }) is { } inner)
            {
                clip = inner;
            }
            else
            {
                // Nothing inside can show, so this skips to the mask's own end step, past any
                // nested ones. That step must exist, or the index runs off the span.
                while (!ReferenceEquals(steps[++i].Who, step.Who)) { }
            }
        }
    }

    /// <summary>What the mask leaves of the picture; none when that is nothing.</summary>
    Rect? Begin(Mask mask, Matrix3x2 view, Rect clip, bool isForShow)
    {
        var (place, rect) = (mask.Transform.Flat * view, mask.GameObject.Rect.Rect);
        if (Within(clip, rect, place) is not { } pixels)
            return null;
        // The rectangle counts towards the look because Pixels are already clipped and may stay
        // the same when it changes.
        masks.Push(new(StrokeKind.MaskBegins, mask, place, pixels, HashCode.Combine(mask.LookVersion, rect), IsForShow: isForShow));
        all.Add(masks.Peek());
        return pixels;
    }

    void Add(Graphic graphic, float alpha, Matrix3x2 view, Rect clip, bool isForShow)
    {
        if (alpha <= 0 || graphic.Color.a <= 0 || graphic.Triangles.Count == 0)
            return;
        var place = graphic.Transform.Flat * view;
        // Without a DrawnArea it is taken to touch the whole clip.
        if ((graphic.DrawnArea is { } reach ? Within(clip, reach, place) : clip) is { } pixels)
            all.Add(new(StrokeKind.Graphic, graphic, place, pixels, graphic.LookVersion, alpha, graphic.MaterialForRendering, !graphic.IsStill,
                isForShow));
    }

    void Add(Renderer renderer, Matrix3x2 view, Rect area)
    {
        var place = renderer.Transform.Flat * view;
        int? look = renderer.LookVersion;
        // Without a LookVersion the stroke is restless, and its bounds are grown by their
        // diagonal: by 5 for 3 by 4.
        if (Within(area, look is null ? renderer.Bounds.Grown(renderer.Bounds.Size.Length()) : renderer.Bounds, place) is { } pixels)
            all.Add(new(StrokeKind.Renderer, renderer, place, pixels, look ?? 0, 1, renderer.Material, look is null));
    }

    /// <summary>The pixels that a rectangle touches inside a clip; none when there are none.</summary>
    static Rect? Within(Rect clip, Rect rect, in Matrix3x2 place)
    {
        Vector2 middle = Vector2.Transform(rect.Center, place), size = Vector2.Abs(rect.Size);
        // Half the upright box around the turned rectangle: 4 by 2 after a quarter turn gives (1,
        // 2), so 2 wide and 4 high.
        var half = (Vector2.Abs(place.X) * size.X + Vector2.Abs(place.Y) * size.Y) / 2;
        Vector2 min = Vector2.Max(middle - half, clip.Min), max = Vector2.Min(middle + half, clip.Max);
        // Rectangles that merely share an edge with the clip, or have no width or height, count as
        // outside.
        return min.X < max.X && min.Y < max.Y ? Rect.Between(min, max) : null;
    }
}
