/*
 * Trims a mesh in place to the part that a fill amount from 0 to 1 leaves. Cut turns mode and
 * amount into one line, or two for a turning fill; the mesh is then emptied into source, and each
 * triangle is loaded into polygon, clipped and put back. The three lists are shared by all calls,
 * so no two calls may overlap.
 */
using System.Numerics;

namespace Orvane.Engine;

/// <summary>Cuts triangles along the line, or the two lines, up to which a picture is filled.</summary>
static class MeshFill
{
    static readonly List<Vertex> source = [];
    static readonly List<Vertex> polygon = [];
    static readonly List<Vertex> clipped = [];

    public static void Cut(Mesh mesh, Rect place, FillMode mode, float amount)
    {
        switch (mode)
        {
            case FillMode.ToRight:
                Keep(mesh, new(place.X + place.Width * amount, 0), -Vector2.UnitX);
                break;
            case FillMode.ToLeft:
                Keep(mesh, new(place.Right - place.Width * amount, 0), Vector2.UnitX);
                break;
            case FillMode.Up:
                Keep(mesh, new(0, place.Y + place.Height * amount), -Vector2.UnitY);
                break;
            case FillMode.Down:
                Keep(mesh, new(0, place.Top - place.Height * amount), Vector2.UnitY);
                break;
            case FillMode.Clockwise or FillMode.CounterClockwise:
                KeepWedge(mesh, place.Center, amount, mode == FillMode.Clockwise ? 1 : -1);
                break;
        }
    }

    /// <summary>
    /// Keeps the side to which inward points. Only the axis along inward counts, so the other
    /// coordinate of point can be 0. ToRight with X 10, width 200 and amount 0.25 keeps x up to 60.
    /// </summary>
    static void Keep(Mesh mesh, Vector2 point, Vector2 inward)
    {
        TakeOut(mesh);
        for (int i = 0; i < source.Count; i += 3)
        {
            Triangle(i);
            Clip(point, inward);
            Emit(mesh);
        }
    }

    // From twelve o'clock on. Up to half a turn is the part between two lines; more is the right half and the rest between two lines.
    static void KeepWedge(Mesh mesh, Vector2 center, float amount, float side)
    {
        TakeOut(mesh);
        float angle = amount * MathF.Tau;
        var end = new Vector2(MathF.Sin(angle) * side, MathF.Cos(angle));
        // Points from the end line back into the part already swept: clockwise at 0.25, end is (1,
        // 0) and this is (0, 1), which leaves the upper right quarter.
        var beforeEnd = new Vector2(-end.Y, end.X) * side;
        var firstHalf = new Vector2(side, 0);
        for (int i = 0; i < source.Count; i += 3)
        {
            Triangle(i);
            Clip(center, firstHalf);
            if (amount < 0.5f)
                Clip(center, beforeEnd);
            Emit(mesh);
            if (amount <= 0.5f)
                continue;
            Triangle(i);
            Clip(center, -firstHalf);
            Clip(center, beforeEnd);
            Emit(mesh);
        }
    }

    /// <summary>
    /// Copies before clearing, since the results go into the same mesh. Clearing also resets
    /// Awaited, Covered and the parts.
    /// </summary>
    static void TakeOut(Mesh mesh)
    {
        source.Clear();
        foreach (var vertex in mesh.Vertices)
            source.Add(vertex);
        mesh.Clear();
    }

    static void Triangle(int first)
    {
        polygon.Clear();
        for (int i = 0; i < 3; i++)
            polygon.Add(source[first + i]);
    }

    static void Clip(Vector2 point, Vector2 inward)
    {
        clipped.Clear();
        for (int i = 0; i < polygon.Count; i++)
        {
            var from = polygon[i];
            var to = polygon[(i + 1) % polygon.Count];
            float a = Vector2.Dot(from.Position - point, inward), b = Vector2.Dot(to.Position - point, inward);
            if (a >= 0)
                clipped.Add(from);
            // Only an edge with ends on different sides gets here, so a - b is not 0. With a = 3
            // and b = -1 the new corner lies 0.75 of the way along.
            if (a >= 0 != b >= 0)
                clipped.Add(Between(from, to, a / (a - b)));
        }
        polygon.Clear();
        polygon.AddRange(clipped);
    }

    /// <summary>
    /// A fan from the first corner is enough, as a clipped triangle stays convex. Fewer than three
    /// corners add nothing.
    /// </summary>
    static void Emit(Mesh mesh)
    {
        for (int i = 2; i < polygon.Count; i++)
            mesh.AddTriangle(polygon[0], polygon[i - 1], polygon[i]);
    }

    static Vertex Between(Vertex a, Vertex b, float share) => new(
        Vector2.Lerp(a.Position, b.Position, share), Color.Lerp(a.Color, b.Color, share), Vector2.Lerp(a.UV, b.UV, share));
}
