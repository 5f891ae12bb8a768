using System.Numerics;

namespace Orvane.Engine;

/// <summary>A line as triangles: each stretch is a quad, and at a bend two of them meet on the line that halves the angle.</summary>
static class LineMesh
{
    /// <param name="thicknessAlong">Multiplied with the thickness, over the line from 0 to 1.</param>
    /// <param name="colorAlong">Multiplied with the colour.</param>
    public static void Add(Mesh into, ReadOnlySpan<Vector2> points, float thickness, Color color, Curve? thicknessAlong = null, Gradient? colorAlong = null)
    {
        Vertex lastLeft = default, lastRight = default;
        for (int i = 0; i < points.Length && points.Length > 1; i++)
        {
            var at = points[i];
            var before = i > 0 ? Direction(points[i - 1], at) : Vector2.Zero;
            var after = i < points.Length - 1 ? Direction(at, points[i + 1]) : Vector2.Zero;
            var along = before + after;
            if (along.LengthSquared() < 1e-6f)
                along = after == Vector2.Zero ? Vector2.UnitX : after;
            along = Vector2.Normalize(along);
            var side = new Vector2(-along.Y, along.X);
            var reference = i > 0 ? before : after;
            float stretch = 1 / Math.Max(0.4f, Vector2.Dot(side, new(-reference.Y, reference.X)));
            float share = (float)i / (points.Length - 1);
            var reach = side * stretch * thickness * (thicknessAlong?.At(share) ?? 1) / 2;
            var tint = colorAlong == null ? color : color * colorAlong.At(share);
            Vertex left = new(at + reach, tint, new(share, 1)), right = new(at - reach, tint, new(share, 0));
            if (i > 0)
                into.AddQuad(lastLeft, left, right, lastRight);
            (lastLeft, lastRight) = (left, right);
        }
    }

    static Vector2 Direction(Vector2 from, Vector2 to) => from == to ? Vector2.Zero : Vector2.Normalize(to - from);
}
