/*
 * Draws a quilted ground in two layers that share one grid: Quilt.Patches yields the diamonds
 * around the rectangle's centre, Quilt fills them with faint white, and QuiltSeams sews along
 * their edges.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Padded diamonds, each lit from above.</summary>
public sealed class Quilt : Graphic
{
    public const float Reach = 192;

    public Quilt() => RaycastTarget = false;

    /// <summary>The middles of all patches that touch a rectangle.</summary>
    internal static IEnumerable<(Vector2 Middle, bool IsPale)> Patches(Rect box)
    {
        // A width of 1000 gives 2 + 1 = 3 columns to each side.
        int columns = (int)(box.Width / 2 / Reach) + 1, rows = (int)(box.Height / 2 / Reach) + 1;
        for (int y = -rows; y <= rows; y++)
            for (int x = -columns; x <= columns; x++)
                if ((x + y & 1) == 0)
                    yield return (box.Center + new Vector2(x, y) * Reach, (y & 1) == 0);
    }

    protected override void BuildMesh(Mesh into)
    {
        foreach (var (middle, isPale) in Patches(Rect.Rect))
        {
            float light = isPale ? 0.07f : 0.025f;
            Vertex Corner(float x, float y, float share) => new(middle + new Vector2(x, y) * Reach, Color.White.WithAlpha(light * share), default);
            into.AddQuad(Corner(-1, 0, 0.5f), Corner(0, 1, 1), Corner(1, 0, 0.5f), Corner(0, -1, 0));
        }
    }
}

/// <summary>The stitches between a quilt's patches.</summary>
public sealed class QuiltSeams : Seam
{
    protected override void BuildMesh(Mesh into)
    {
        foreach (var (middle, _) in Quilt.Patches(Rect.Rect))
        {
            // Two edges are enough: a patch's lower edges are the upper ones of its neighbours
            // below, and would be sewn twice.
            var top = middle + new Vector2(0, Quilt.Reach);
            Sew(into, top, middle + new Vector2(Quilt.Reach, 0));
            Sew(into, top, middle - new Vector2(Quilt.Reach, 0));
        }
    }
}
