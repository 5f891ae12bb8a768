using System.Numerics;

namespace Orvane.Engine;

/// <summary>Draws a line through points of its rectangle; (0, 0) is the rectangle's lower left corner.</summary>
public class LineGraphic : Graphic
{
    Vector2[] points = [];
    Vector2 margin;
    float lineThickness = 2;
    bool useMargins, relativeSize;

    public Vector2[] Points
    {
        get => points;
        set
        {
            points = value;
            SetVerticesDirty();
        }
    }

    public float LineThickness { get => lineThickness; set => Set(ref lineThickness, value); }

    /// <summary>Whether points stay away from the edges by half of <see cref="Margin"/>.</summary>
    public bool UseMargins { get => useMargins; set => Set(ref useMargins, value); }

    public Vector2 Margin { get => margin; set => Set(ref margin, value); }

    /// <summary>Whether points are shares of the rectangle's size.</summary>
    public bool RelativeSize { get => relativeSize; set => Set(ref relativeSize, value); }

    /// <summary>A point in the object's own space.</summary>
    protected Vector2 PlaceOf(Vector2 point)
    {
        var rect = Rect.Rect;
        var size = relativeSize ? rect.Size : Vector2.One;
        return useMargins ? rect.Min + margin / 2 + (size - margin) * point : rect.Min + size * point;
    }

    /// <summary>Each stretch is a quad; at a bend its two ends meet on the line that halves the angle.</summary>
    protected override void BuildMesh(Mesh into)
    {
        Vector2 lastLeft = default, lastRight = default;
        for (int i = 0; i < points.Length && points.Length > 1; i++)
        {
            var at = PlaceOf(points[i]);
            var before = i > 0 ? Direction(PlaceOf(points[i - 1]), at) : Vector2.Zero;
            var after = i < points.Length - 1 ? Direction(at, PlaceOf(points[i + 1])) : Vector2.Zero;
            var along = before + after;
            if (along.LengthSquared() < 1e-6f)
                along = after == Vector2.Zero ? Vector2.UnitX : after;
            along = Vector2.Normalize(along);
            var side = new Vector2(-along.Y, along.X);
            var reference = i > 0 ? before : after;
            float stretch = 1 / Math.Max(0.4f, Vector2.Dot(side, new(-reference.Y, reference.X)));
            Vector2 left = at + side * stretch * lineThickness / 2, right = at - side * stretch * lineThickness / 2;
            if (i > 0)
            {
                float start = (i - 1f) / (points.Length - 1), end = (float)i / (points.Length - 1);
                into.AddQuad(new(lastLeft, Color, new(start, 1)), new(left, Color, new(end, 1)), new(right, Color, new(end, 0)), new(lastRight, Color, new(start, 0)));
            }
            (lastLeft, lastRight) = (left, right);
        }
    }

    protected void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        SetVerticesDirty();
    }

    static Vector2 Direction(Vector2 from, Vector2 to) => from == to ? Vector2.Zero : Vector2.Normalize(to - from);
}
