/*
 * Makes fourteen faint glyphs once, spread by fixed arithmetic instead of chance, then lifts them
 * each frame and puts those past the upper edge back below the lower one.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets faint signs of the elements rise slowly behind a menu.</summary>
public sealed class Backdrop : Component
{
    const int Signs = 14;
    const float Speed = 26;

    readonly List<Transform> signs = [];

    protected override void OnCreated()
    {
        var size = Stage.Size;
        for (int i = 0; i < Signs; i++)
        {
            var sign = Build.Picture(this, Elements.Picture("Glyph", Elements.At(i % Elements.Count)), 150 + i * 53 % 110);
            sign.Color = Color.White.WithAlpha(0.07f);
            sign.Transform.LocalAngle = i * 37 % 50 - 25;
            // Steps of 0.382, cut to their fraction, scatter the columns: 0, 0.382, 0.764, then
            // 0.146.
            signs.Add(sign.Place((i * 0.382f % 1 - 0.5f) * size.X * 1.1f, ((float)i / Signs - 0.5f) * (size.Y + 300)).Transform);
        }
    }

    protected override void OnUpdate()
    {
        float edge = Stage.Size.Y / 2 + 150;
        for (int i = 0; i < signs.Count; i++)
        {
            var place = signs[i].LocalPosition;
            // Neighbours rise at 26, 36.4 and 46.8 units a second.
            place.Y += Speed * (1 + i % 3 * 0.4f) * Time.Delta;
            signs[i].LocalPosition = place.Y > edge ? place with { Y = -edge } : place;
        }
    }
}
