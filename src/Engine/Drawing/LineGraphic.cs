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

    protected override void BuildMesh(Mesh into)
    {
        Span<Vector2> places = points.Length <= 128 ? stackalloc Vector2[points.Length] : new Vector2[points.Length];
        for (int i = 0; i < places.Length; i++)
            places[i] = PlaceOf(points[i]);
        LineMesh.Add(into, places, lineThickness, Color);
    }

    protected void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        SetVerticesDirty();
    }
}
