using System.Numerics;

namespace Orvane.Engine;

/// <summary>A number drawn anew for each particle.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static implicit operator Spread((float Min, float Max) range) => new(range.Min, range.Max);

    internal float Draw(RandomSource random) => Min == Max ? Min : random.Range(Min, Max);
}

/// <summary>What an effect looks like. Written once and shared by all its copies; lengths in canvas units, times in seconds, angles in degrees.</summary>
[Shared]
public sealed record ParticleSettings
{
    public Sprite? Sprite { get; init; }

    /// <summary>How long particles come; a looping effect begins again.</summary>
    public float Duration { get; init; } = 1;

    public bool IsLooping { get; init; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; init; }

    /// <summary>So many at once, at a time of the effect.</summary>
    public (float Time, int Count)[] Bursts { get; init; } = [];

    public int MaxCount { get; init; } = 100;

    public Spread Life { get; init; } = 1;

    public Spread Speed { get; init; } = 100;

    public Spread Size { get; init; } = 20;

    /// <summary>The way they fly, 90 is up.</summary>
    public Spread Direction { get; init; } = (0, 360);

    public Spread Angle { get; init; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; init; }

    /// <summary>They are born anywhere on a plate of this size.</summary>
    public Vector2 Area { get; init; }

    /// <summary>Round instead of square, and with a hole of this share.</summary>
    public float? Ring { get; init; }

    /// <summary>Those from a ring or area fly away from its middle.</summary>
    public bool FromCenter { get; init; }

    public Vector2 Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; init; }

    public ParticleColor Color { get; init; } = Engine.Color.White;

    public Gradient? ColorOverLife { get; init; }

    public Curve? SizeOverLife { get; init; }

    /// <summary>Long along its way, so many times its size for 1,000 units a second.</summary>
    public float Stretch { get; init; }

    /// <summary>Once born they stay where they are when the effect moves on.</summary>
    public bool StaysInWorld { get; init; }
}
