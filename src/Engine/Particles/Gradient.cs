namespace Orvane.Engine;

/// <summary>Colours along a way from 0 to 1. Shared and never changed.</summary>
[Shared]
public sealed class Gradient(params (float At, Color Color)[] keys)
{
    public static Gradient Between(Color from, Color to) => new((0, from), (1, to));

    /// <summary>One colour that comes up quickly and fades out.</summary>
    public static Gradient FadeOut(Color color, float from = 0.5f) => new((0, color), (from, color), (1, color.WithAlpha(0)));

    /// <summary>The same in another tint.</summary>
    public Gradient Times(Color tint) => new(Array.ConvertAll(keys, k => (k.At, k.Color * tint)));

    public Color At(float share)
    {
        if (keys.Length == 0)
            return Color.White;
        int next = 0;
        while (next < keys.Length && keys[next].At < share)
            next++;
        if (next == 0)
            return keys[0].Color;
        if (next == keys.Length)
            return keys[^1].Color;
        var (a, b) = (keys[next - 1], keys[next]);
        return Color.Lerp(a.Color, b.Color, (share - a.At) / (b.At - a.At));
    }
}

/// <summary>The colour that a particle is born with: fixed, drawn between two, or from gradients along the effect's time.</summary>
[Shared]
public sealed class ParticleColor
{
    enum Mode { Color, TwoColors, TwoGradients, RandomFromGradient }

    readonly Mode mode;
    readonly Color first, second;
    readonly Gradient? gradient, other;

    ParticleColor(Mode mode, Color first = default, Color second = default, Gradient? gradient = null, Gradient? other = null) =>
        (this.mode, this.first, this.second, this.gradient, this.other) = (mode, first, second, gradient, other);

    public static implicit operator ParticleColor(Color color) => new(Mode.Color, color);

    public static ParticleColor Between(Color a, Color b) => new(Mode.TwoColors, a, b);

    public static ParticleColor Between(Gradient a, Gradient b) => new(Mode.TwoGradients, gradient: a, other: b);

    public static ParticleColor AnyOf(Gradient gradient) => new(Mode.RandomFromGradient, gradient: gradient);

    /// <summary>The same in another tint.</summary>
    public ParticleColor Times(Color tint) => new(mode, first * tint, second * tint, gradient?.Times(tint), other?.Times(tint));

    internal Color Draw(float time, RandomSource random) => mode switch
    {
        Mode.TwoColors => Color.Lerp(first, second, random.Value()),
        Mode.TwoGradients => Color.Lerp(gradient!.At(time), other!.At(time), random.Value()),
        Mode.RandomFromGradient => gradient!.At(random.Value()),
        _ => first,
    };
}
