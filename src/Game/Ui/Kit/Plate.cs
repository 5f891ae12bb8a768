/*
 * Draws a panel and its shadow in one mesh, the shadow only when its sprite shares the panel's
 * texture.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>A panel that throws a soft shadow on whatever lies behind it.</summary>
public sealed class Plate : Image
{
    const float Reach = 40, Drop = 16;

    protected override Sprite? Under => Look.Piece("Shadow") is { } shadow && shadow.Texture == MainTexture ? shadow : null;

    protected override void BuildMesh(Mesh into)
    {
        if (Under is { } shadow)
        {
            var place = Rect.Rect.Grown(Reach);
            // Added before the panel so that it lies behind, 16 lower, and fading with the panel's
            // own alpha.
            AddSliced(into, shadow, place with { Y = place.Y - Drop }, Engine.Color.White.WithAlpha(Color.a), isCovered: Color.a >= 1);
        }
        base.BuildMesh(into);
    }
}
