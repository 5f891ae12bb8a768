/*
 * Draws sewing thread as one small quad per stitch. BuildMesh sews the four sides, or a single
 * line when the rectangle is flat; Sew spaces the stitches and hands each to Stitch. QuiltSeams
 * overrides BuildMesh and uses Sew for its own lines.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Stitches around its rectangle; along it, when it has no height.</summary>
public class Seam : Graphic
{
    const float Radius = 26;

    readonly Sprite? thread = Look.Effect("Confetti");

    public Seam() => RaycastTarget = false;

    /// <summary>How large the stitches are, of the usual.</summary>
    public float Gauge { get; set; } = 1;

    public override Texture? MainTexture => thread?.Texture;

    protected override void BuildMesh(Mesh into)
    {
        var box = Rect.Rect;
        if (box.Height < 1)
        {
            Sew(into, box.Min, box.Max);
            return;
        }
        Sew(into, new(box.X + Radius, box.Top), new(box.Right - Radius, box.Top));
        Sew(into, new(box.X + Radius, box.Y), new(box.Right - Radius, box.Y));
        Sew(into, new(box.X, box.Y + Radius), new(box.X, box.Top - Radius));
        Sew(into, new(box.Right, box.Y + Radius), new(box.Right, box.Top - Radius));
        // One slanted stitch, square to the diagonal, bridges each corner, where the sides stop 26
        // units short.
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)])
            Stitch(into, box.Center + corner * (box.Size / 2 - new Vector2(Radius * 0.36f)), Vector2.Normalize(new(corner.X, -corner.Y)));
    }

    protected void Sew(Mesh into, Vector2 from, Vector2 to)
    {
        // At Gauge 1, 100 units round to 3 stitches, set at 1/6, 1/2 and 5/6 of the way; a line
        // too short for one gets none.
        int count = (int)MathF.Round(Vector2.Distance(from, to) / (36 * Gauge));
        for (int i = 0; i < count; i++)
            Stitch(into, Vector2.Lerp(from, to, (i + 0.5f) / count), Vector2.Normalize(to - from));
    }

    void Stitch(Mesh into, Vector2 at, Vector2 way)
    {
        // These are half lengths: a stitch is 26 by 9 at Gauge 1, which leaves a gap of about 10.
        Vector2 along = way * 13 * Gauge, across = new Vector2(-way.Y, way.X) * 4.5f * Gauge;
        var uv = thread?.UV ?? default;
        into.AddQuad(new(at - along - across, Color, uv.Min), new(at + along - across, Color, new(uv.X, uv.Top)),
            new(at + along + across, Color, uv.Max), new(at - along + across, Color, new(uv.Right, uv.Y)));
    }
}
