using System.Numerics;
using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>A line through the world, on no canvas.</summary>
public class LineRenderer : Renderer
{
    [NotCopied] Mesh? mesh;

    /// <summary>What it runs through, in the object's space or in the world's. Changes show at once.</summary>
    public List<Vector2> Points { get; } = [];

    /// <summary>Points stay where they are when the object moves.</summary>
    public bool InWorld { get; set; }

    public float Thickness { get; set; } = 10;

    /// <summary>Multiplied with the thickness, over the line from 0 to 1.</summary>
    public Curve? ThicknessAlong { get; set; }

    /// <summary>Multiplied with the colour.</summary>
    public Gradient? ColorAlong { get; set; }

    /// <summary>Stretched along the whole line.</summary>
    public Texture? Texture { get; set; }

    protected internal override Rect Bounds
    {
        get
        {
            if (Points.Count == 0)
                return default;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (var point in Points)
                (min, max) = (Vector2.Min(min, InOwnSpace(point)), Vector2.Max(max, InOwnSpace(point)));
            return Rect.Between(min, max).Grown(Thickness / 2);
        }
    }

    protected internal override void Draw(DrawContext context)
    {
        mesh ??= new();
        mesh.Clear();
        LineMesh.Add(mesh, CollectionsMarshal.AsSpan(Points), Thickness, Color, ThicknessAlong, ColorAlong);
        if (InWorld && Matrix4x4.Invert(Transform.LocalToWorld, out var toLocal))
            foreach (ref var vertex in mesh.Vertices)
                vertex.Position = Vector2.Transform(vertex.Position, toLocal);
        context.DrawMesh(mesh, Texture, Material);
    }

    Vector2 InOwnSpace(Vector2 point)
    {
        if (!InWorld)
            return point;
        var local = Transform.ToLocal(new(point, 0));
        return new(local.X, local.Y);
    }
}

/// <summary>A line that its object draws behind itself and that fades with time.</summary>
public sealed class TrailRenderer : LineRenderer
{
    readonly List<double> times = [];

    public TrailRenderer()
    {
        InWorld = true;
        ThicknessAlong = Curve.Linear(1, 0);
    }

    /// <summary>Seconds until a point is gone.</summary>
    public float Duration { get; set; } = 0.4f;

    /// <summary>How far the object moves before a new point is set.</summary>
    public float Step { get; set; } = 10;

    /// <summary>Forgets the way so far, for example after a jump.</summary>
    public void Clear()
    {
        Points.Clear();
        times.Clear();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Clear();
    }

    // The first point is always the object itself.
    protected override void OnLateUpdate()
    {
        var place = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (Points.Count < 2 || Vector2.DistanceSquared(Points[1], place) >= Step * Step)
        {
            Points.Insert(0, place);
            times.Insert(0, Time.Now);
        }
        (Points[0], times[0]) = (place, Time.Now);
        int last = times.Count;
        while (last > 1 && times[last - 1] + Duration < Time.Now)
            last--;
        Points.RemoveRange(last, Points.Count - last);
        times.RemoveRange(last, times.Count - last);
    }
}
