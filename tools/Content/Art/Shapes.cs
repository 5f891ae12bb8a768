/*
 * Makes and changes the outlines that the recipes paint. The makers set points or basic forms in a
 * builder, and the corners of stars and regular polygons come from Around and are rounded by
 * Polygon. The methods that change a path return a new one and leave the one they got as it was,
 * so the caller has to dispose of both.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

static class Shapes
{
    /// <summary>
    /// Detach moves the finished path out of the builder, so it outlives the builder's disposal and
    /// belongs to the caller.
    /// </summary>
    public static SKPath Build(Action<SKPathBuilder> draw)
    {
        using var builder = new SKPathBuilder();
        draw(builder);
        return builder.Detach();
    }

    public static SKPath Box(SKRect rect, float radius) => Build(b => b.AddRoundRect(rect, radius, radius));

    public static SKPath Box(float x, float y, float width, float height, float radius) => Box(SKRect.Create(x, y, width, height), radius);

    public static SKPath Circle(float x, float y, float radius) => Build(b => b.AddCircle(x, y, radius));

    public static SKPath Oval(float x, float y, float halfWidth, float halfHeight) =>
        Build(b => b.AddOval(new SKRect(x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight)));

    /// <summary>A polygon whose corners are arcs.</summary>
    public static SKPath Polygon(float radius, params ReadOnlySpan<SKPoint> points)
    {
        using var path = new SKPathBuilder();
        int n = points.Length;
        // Starts halfway along the last edge, so that the first corner can be rounded like the
        // others. For the square (0, 0), (10, 0), (10, 10), (0, 10) that is (0, 5), and the first
        // arc bends round (0, 0) towards (5, 0). The radius must be small enough for an arc to fit
        // into half an edge. At least one point is needed.
        path.MoveTo(Between(points[n - 1], points[0]));
        for (int i = 0; i < n; i++)
            path.ArcTo(points[i], Between(points[i], points[(i + 1) % n]), radius);
        path.Close();
        return path.Detach();
    }

    public static SKPath Regular(float x, float y, float radius, int corners, float turn, float corner)
    {
        Span<SKPoint> points = stackalloc SKPoint[corners];
        for (int i = 0; i < corners; i++)
            points[i] = Around(x, y, radius, turn + 360f / corners * i);
        return Polygon(corner, points);
    }

    /// <summary>
    /// Outer and inner points take turns, the first ray pointing to turn. Five rays make ten
    /// points, 36 degrees apart.
    /// </summary>
    public static SKPath Star(float x, float y, float outer, float inner, int rays, float turn, float corner)
    {
        Span<SKPoint> points = stackalloc SKPoint[rays * 2];
        for (int i = 0; i < points.Length; i++)
            points[i] = Around(x, y, i % 2 == 0 ? outer : inner, turn + 180f / rays * i);
        return Polygon(corner, points);
    }

    /// <summary>A point on a circle; 0 degrees is straight up, turning clockwise.</summary>
    public static SKPoint Around(float x, float y, float radius, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        // The y axis runs downwards, hence the minus: 0 degrees gives (x, y - radius) and 90 gives
        // (x + radius, y).
        return new(x + sin * radius, y - cos * radius);
    }

    public static SKPath Crescent(float x, float y, float radius)
    {
        // For a radius of 100 at (0, 0), a circle of 80 round (42, -26) is cut from one of 100
        // round (-6, 0). What is left is thick at the lower left and open to the upper right.
        using var whole = Circle(x - radius * .06f, y, radius);
        using var bite = Circle(x + radius * .42f, y - radius * .26f, radius * .80f);
        return whole.Op(bite, SKPathOp.Difference);
    }

    public static SKPath Moved(this SKPath path, float dx, float dy) => Build(b => b.AddPath(path, dx, dy));

    public static SKPath Together(params ReadOnlySpan<SKPath> paths)
    {
        using var builder = new SKPathBuilder();
        foreach (var path in paths)
            builder.AddPath(path);
        using var all = builder.Detach();
        // Simplify removes the edges that lie inside overlaps. Without it a stroke round the
        // result would also run through its middle.
        return all.Simplify();
    }

    /// <summary>The shape grown (or shrunk, with a negative width) evenly to all sides.</summary>
    public static SKPath Grown(this SKPath path, float width)
    {
        // A pen covers both sides of the outline, so it is twice as wide as the growth: for 3 it
        // is 6. Union keeps the half outside, Difference cuts away the half inside.
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = Math.Abs(width) * 2, StrokeJoin = SKStrokeJoin.Round };
        using var outline = new SKPathBuilder();
        pen.GetFillPath(path, outline);
        using var edge = outline.Detach();
        return path.Op(edge, width > 0 ? SKPathOp.Union : SKPathOp.Difference);
    }

    /// <summary>Scaled to lie centred in a box, measured by what can be seen of it.</summary>
    public static SKPath Fit(this SKPath path, SKRect box)
    {
        var bounds = path.TightBounds;
        // The smaller ratio keeps the proportions: 200 by 100 in a box of 74 by 74 is scaled by
        // .37 to 74 by 37.
        float scale = Math.Min(box.Width / bounds.Width, box.Height / bounds.Height);
        var copy = new SKPath(path);
        // The middle has to be at (0, 0) before scaling, or the scale would shift the shape as
        // well.
        copy.Transform(SKMatrix.CreateTranslation(-bounds.MidX, -bounds.MidY)
            .PostConcat(SKMatrix.CreateScale(scale, scale))
            .PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY)));
        return copy;
    }

    static SKPoint Between(SKPoint a, SKPoint b) => new((a.X + b.X) / 2, (a.Y + b.Y) / 2);
}
