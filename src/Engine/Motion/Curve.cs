namespace Orvane.Engine;

/// <summary>One point of a <see cref="Curve"/>, with the slopes at which the curve comes and goes.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

public enum CurveWrap
{
    Hold,
    Loop,
    PingPong,
}

/// <summary>A value over time, drawn through keys. Curves are shared and never change.</summary>
[Shared]
public sealed class Curve
{
    readonly CurveKey[] keys;
    readonly Ease? ease;

    public Curve(params CurveKey[] keys) => this.keys = keys.Length > 0 ? keys : [new(0, 0)];

    Curve(Ease? ease, CurveKey[] keys) => (this.ease, this.keys) = (ease, keys);

    public CurveWrap Wrap { get; init; }

    public IReadOnlyList<CurveKey> Keys => keys;

    /// <summary>The time of the last key.</summary>
    public float Length => keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public static Curve Linear(float from = 0, float to = 1, float length = 1) => Eased(Ease.Linear, from, to, length);

    public static Curve EaseInOut(float from = 0, float to = 1, float length = 1) => new(new CurveKey(0, from), new CurveKey(length, to));

    public static Curve Eased(Ease ease, float from = 0, float to = 1, float length = 1) => new(ease, [new(0, from), new(length, to)]);

    /// <summary>A smooth line through points given as time, value, time, value...</summary>
    public static Curve Through(params float[] points)
    {
        var keys = new CurveKey[points.Length / 2];
        for (int i = 0; i < keys.Length; i++)
        {
            float slope = 0;
            if (i > 0 && i < keys.Length - 1 && Math.Sign(points[i * 2 + 3] - points[i * 2 + 1]) == Math.Sign(points[i * 2 + 1] - points[i * 2 - 1]))
                slope = (points[i * 2 + 3] - points[i * 2 - 1]) / (points[i * 2 + 2] - points[i * 2 - 2]);
            keys[i] = new(points[i * 2], points[i * 2 + 1], slope, slope);
        }
        return new Curve(keys);
    }

    /// <summary>Straight lines through points given as time, value, time, value...</summary>
    public static Curve Steps(params float[] points)
    {
        var keys = new CurveKey[points.Length / 2];
        float Slope(int from) => from < 0 || from >= keys.Length - 1
            ? 0
            : (points[from * 2 + 3] - points[from * 2 + 1]) / Math.Max(points[from * 2 + 2] - points[from * 2], 1e-6f);
        for (int i = 0; i < keys.Length; i++)
            keys[i] = new(points[i * 2], points[i * 2 + 1], Slope(i - 1), Slope(i));
        return new Curve(keys);
    }

    /// <summary>The same course, so many times as high.</summary>
    public Curve Times(float factor) =>
        new(ease, Array.ConvertAll(keys, k => k with { Value = k.Value * factor, In = k.In * factor, Out = k.Out * factor })) { Wrap = Wrap };

    /// <summary>The same course between two other ends: 0 becomes the first, 1 the second.</summary>
    public Curve Between(float from, float to) =>
        new(ease, Array.ConvertAll(Times(to - from).keys, k => k with { Value = k.Value + from })) { Wrap = Wrap };

    public float At(float time)
    {
        float first = keys[0].Time, span = Length - first;
        if (Wrap != CurveWrap.Hold && span > 0)
        {
            float turns = (time - first) / span;
            float part = turns - MathF.Floor(turns);
            if (Wrap == CurveWrap.PingPong && ((int)MathF.Floor(turns) & 1) != 0)
                part = 1 - part;
            time = first + part * span;
        }
        if (time <= first)
            return keys[0].Value;
        if (time >= Length)
            return keys[^1].Value;

        int next = 1;
        while (keys[next].Time < time)
            next++;
        ref readonly var a = ref keys[next - 1];
        ref readonly var b = ref keys[next];
        float length = b.Time - a.Time, t = (time - a.Time) / length;
        if (ease is { } way)
            return Easing.Between(a.Value, b.Value, t, way);
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * a.Out * length
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * b.In * length;
    }
}
