namespace Orvane.Util;

/// <summary>The game's own operations on fixed-point numbers.</summary>
public static class Fix64Util
{
    public static readonly Fix64 Hundred = 100;

    public static Fix64 Percent(int n) => n / Hundred;

    public static Fix64 Ratio(int x, int y) => (Fix64)x / y;

    public static Fix64 Min(Fix64 a, Fix64 b) => a >= b ? b : a;

    public static Fix64 Max(Fix64 a, Fix64 b) => a >= b ? a : b;

    public static Fix64 Clamp(Fix64 value, Fix64 min, Fix64 max) =>
        value <= min ? min : value >= max ? max : value;

    /// <summary>A value from <paramref name="min"/> up to, but not including, <paramref name="max"/>: two draws, or none when the range is empty.</summary>
    public static Fix64 Range(RandomUtil.Generator generator, Fix64 min, Fix64 max)
    {
        var width = max - min;
        if (width <= Fix64.Zero)
            return min;
        int high = generator.Range(0, int.MaxValue);
        int low = generator.Range(int.MinValue, int.MaxValue);
        return min + Fix64.FromRaw(((long)high << 32) | (uint)low) % width;
    }

    public static int FloorToInt(Fix64 value) => (int)value;

    public static int CeilToInt(Fix64 value) => (int)Fix64.Ceiling(value);

    public static int RoundToInt(Fix64 value) => (int)Fix64.Round(value);

    public static Fix64 Sum(IEnumerable<Fix64> values)
    {
        var sum = Fix64.Zero;
        foreach (var value in values)
            sum += value;
        return sum;
    }

    /// <summary>The line through two points, read at <paramref name="input"/>.</summary>
    public static Fix64 LinearInterpolate(Fix64 x1, Fix64 y1, Fix64 x2, Fix64 y2, Fix64 input)
    {
        var slope = (y2 - y1) / (x2 - x1);
        var intercept = y1 - slope * x1;
        return slope * input + intercept;
    }

    /// <summary>
    /// The line through the points, which ascend by key. Beyond the last key the first segment goes on:
    /// a curve needs a far last point where that is not wanted.
    /// </summary>
    public static Fix64 LinearInterpolatePoints(KeyValuePair<Fix64, Fix64>[]? points, Fix64 input, bool clamp)
    {
        if (points == null || points.Length == 0)
            return Fix64.Zero;
        if (points.Length == 1)
            return points[0].Value;

        int index = 1;
        while (index < points.Length && points[index].Key < input)
            index++;
        if (index == points.Length)
            index = 1;
        var (from, to) = (points[index - 1], points[index]);
        var result = LinearInterpolate(from.Key, from.Value, to.Key, to.Value, input);
        if (!clamp)
            return result;

        var (lowest, highest) = (points[0].Value, points[0].Value);
        foreach (var point in points)
        {
            lowest = Min(lowest, point.Value);
            highest = Max(highest, point.Value);
        }
        return Max(Min(result, highest), lowest);
    }

    public static Fix64 LinearInterpolatePoints((Fix64, Fix64)[]? points, Fix64 input, bool clamp) =>
        LinearInterpolatePoints(points == null ? null : Array.ConvertAll(points, p => KeyValuePair.Create(p.Item1, p.Item2)), input, clamp);
}
