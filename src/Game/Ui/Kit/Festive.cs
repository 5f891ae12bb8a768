/*
 * Makes settings for particle systems, fresh with each call, for Build.Particles or Burst.Make to
 * play. Confetti and Fountain throw their whole count at time 0, with MaxCount equal to it; Smoke
 * and Falling loop and emit by Rate. For these two, Rate times the longest life stays below
 * MaxCount by default: smoke needs 9 * 2.2, about 20 of 24, and falling things 8 * 4.5 = 36 of 80,
 * so there a rate up to 17 fits. Directions are in degrees, with 90 upwards and 270 downwards.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Particles for good moments outside of battles.</summary>
public static class Festive
{
    /// <summary>
    /// Five evenly spaced stops from red to violet, from which Confetti takes its paper colours.
    /// All confetti shares this one gradient, while the fading comes separately from ColorOverLife.
    /// </summary>
    static readonly Gradient colors = new((0, Color.Hex(0xFF5A5A)), (0.25f, Color.Hex(0xFFD34A)),
        (0.5f, Color.Hex(0x5CE66E)), (0.75f, Color.Hex(0x4AB4FF)), (1, Color.Hex(0xC77BFF)));

    /// <summary>Paper that is thrown up and flutters down.</summary>
    public static ParticleSettings Confetti(int count) => new()
    {
        Sprite = Look.Effect("Confetti"), Bursts = [(0, count)], MaxCount = count, Duration = 2.4f,
        Life = (1.4f, 2.4f), Speed = (700, 1500), Direction = (60, 120), Drag = 0.85f,
        Size = (24, 42), Spin = (-500, 500), Angle = (0, 360), Gravity = new(0, -900),
        Color = ParticleColor.AnyOf(colors), ColorOverLife = Gradient.FadeOut(Color.White, 0.75f),
    };

    /// <summary>Sparks that spring up and fall.</summary>
    public static ParticleSettings Fountain(Color color, int count = 30) => new()
    {
        Sprite = Look.Effect("Spark"), Bursts = [(0, count)], MaxCount = count, Duration = 1, Life = (0.5f, 1.1f), Speed = (400, 1300), Direction = (55, 125),
        Size = (40, 100), Spin = (-300, 300), Gravity = new(0, -1500), Color = ParticleColor.Between(color, Color.White),
        SizeOverLife = Curve.Through(0, 1, 0.5f, 0.8f, 1, 0),
    };

    /// <summary>Slow clouds, for as long as it plays.</summary>
    public static ParticleSettings Smoke(Color color) => new()
    {
        Sprite = Look.Effect("Smoke"), IsLooping = true, Rate = 9, MaxCount = 24, Life = (1.4f, 2.2f),
        Speed = (90, 170), Direction = (75, 105), Size = (110, 190), Area = new(120, 20),
        Angle = (0, 360), Spin = (-40, 40), Color = color, ColorOverLife = new((0, Color.White.WithAlpha(0)),
            (0.2f, Color.White.WithAlpha(0.7f)), (1, Color.White.WithAlpha(0))), SizeOverLife = Curve.Linear(0.5f, 1.5f),
    };

    /// <summary>Something that keeps falling, such as snow, leaves or petals.</summary>
    public static ParticleSettings Falling(string picture, float width, float rate = 8) => new()
    {
        Sprite = Look.Effect(picture), IsLooping = true, Rate = rate, MaxCount = 80, Life = (3, 4.5f),
        Speed = (130, 240), Direction = (255, 290), Size = (26, 58), Area = new(width, 10),
        Angle = (0, 360), Spin = (-80, 80),
        ColorOverLife = new((0, Color.White.WithAlpha(0)), (0.1f, Color.White), (0.85f, Color.White), (1, Color.White.WithAlpha(0))),
    };
}
