using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A round light that fades towards its edge. For large lights: it takes no picture, and so a fifth of the time of one.</summary>
public sealed class SoftLight : Graphic
{
    const int Segments = 28;

    // How far out, and how much of the light is left there.
    static readonly (float Reach, float Light)[] rings = [(0, 1), (0.25f, 0.82f), (0.5f, 0.42f), (0.75f, 0.12f), (1, 0)];

    public SoftLight() => RaycastTarget = false;

    protected override void BuildMesh(Mesh into)
    {
        for (int ring = 1; ring < rings.Length; ring++)
            for (int i = 0; i < Segments; i++)
                into.AddQuad(At(ring - 1, i), At(ring, i), At(ring, i + 1), At(ring - 1, i + 1));
    }

    Vertex At(int ring, int segment)
    {
        var (sin, cos) = MathF.SinCos(segment * MathF.Tau / Segments);
        var place = Rect.Rect;
        return new(place.Center + place.Size / 2 * rings[ring].Reach * new System.Numerics.Vector2(cos, sin),
            Color.WithAlpha(Color.a * rings[ring].Light), default);
    }
}
