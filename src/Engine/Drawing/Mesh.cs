using System.Numerics;
using System.Runtime.InteropServices;

namespace Orvane.Engine;

/// <summary>A corner of a triangle: place in the object's space, colour, and place on the texture as shares of its size from the lower left.</summary>
public record struct Vertex(Vector2 Position, Color32 Color, Vector2 UV);

/// <summary>Triangles of one graphic, three corners each.</summary>
public sealed class Mesh
{
    readonly List<Vertex> vertices = [];
    Mesh? parts;
    bool hasParts;

    public int Count => vertices.Count;

    public Span<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>
    /// The same picture in quads, of which the last lets nothing through and the others reach under it a little.
    /// Only for drawing at full strength: elsewhere the seams would show.
    /// </summary>
    internal Mesh? Parts => hasParts ? parts : null;

    /// <summary>It is to be made anew, and cheaper to draw, once this has been decoded.</summary>
    internal Texture? Awaited { get; set; }

    /// <summary>So many corners at the beginning lie under something opaque: they only show while the whole is faded.</summary>
    internal int Covered { get; set; }

    internal Mesh AddParts()
    {
        hasParts = true;
        parts ??= new();
        parts.Clear();
        return parts;
    }

    public void Clear()
    {
        vertices.Clear();
        Awaited = null;
        DropParts();
    }

    /// <summary>The triangles are about to change.</summary>
    internal void DropParts() => (hasParts, Covered) = (false, 0);

    /// <summary>Many graphics are there only to be hit. They shall cost nothing.</summary>
    internal void DropInvisible()
    {
        foreach (ref var vertex in Vertices)
            if (vertex.Color.a > 0)
                return;
        Clear();
    }

    internal Rect Bounds()
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in Vertices)
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        return Count > 0 ? Rect.Between(min, max) : default;
    }

    public void Add(Vertex vertex) => vertices.Add(vertex);

    public void AddTriangle(Vertex a, Vertex b, Vertex c)
    {
        vertices.Add(a);
        vertices.Add(b);
        vertices.Add(c);
    }

    /// <summary>Four corners in order around the quad.</summary>
    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    public void AddRect(Rect place, Rect uv, Color32 color) => AddQuad(
        new(place.Min, color, uv.Min),
        new(new(place.X, place.Top), color, new(uv.X, uv.Top)),
        new(place.Max, color, uv.Max),
        new(new(place.Right, place.Y), color, new(uv.Right, uv.Y)));
}

/// <summary>A component that changes the triangles of the graphic on its object whenever they are made anew.</summary>
public interface IMeshModifier
{
    void ModifyMesh(Mesh mesh);
}

/// <summary>A component that may change or replace the material of the graphic on its object whenever that is marked dirty.</summary>
public interface IMaterialModifier
{
    Material GetModifiedMaterial(Material baseMaterial);
}
