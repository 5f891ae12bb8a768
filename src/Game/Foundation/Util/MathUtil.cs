using System.Numerics;
using Orvane.Engine;

/// <summary>Rounding, comparing and looking up in tables, the same way everywhere.</summary>
public static class MathUtil
{
    public const float Epsilon = 0.001f;
    public const float EulerNumber = 2.71828f;

    public enum Comparator
    {
        EQ = 0,
        NE = 1,
        G = 2,
        GE = 3,
        L = 4,
        LE = 5,
    }

    public static bool NearlyEquals(float a, float b, float epsilon = Epsilon) => a == b || Math.Abs(a - b) < epsilon;

    /// <summary>The tolerance applies to the squared distance.</summary>
    public static bool NearlyEquals(Vector3 a, Vector3 b, float epsilon = Epsilon) => a == b || Vector3.DistanceSquared(a, b) < epsilon;

    /// <summary>Halves go up, below zero too: -2.5 gives -2.</summary>
    public static int RoundToInt(float f) => (int)MathF.Floor(f + 0.5f);

    public static float Round(float f, int decimals)
    {
        float power = MathF.Pow(10, decimals);
        return RoundToInt(f * power) / power;
    }

    public static long RoundToLong(double f) => FloorToLong(f + 0.5);

    /// <summary>Stops at the largest and smallest value. Beyond 32 bits it cuts off towards zero.</summary>
    public static long FloorToLong(double f) => f switch
    {
        >= 9223372036854775808.0 => long.MaxValue,
        <= -9223372036854775808.0 => long.MinValue,
        > int.MinValue and < int.MaxValue => (long)Math.Floor(f),
        _ => (long)f,
    };

    public static int LongToInt(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    /// <summary>The smallest distance from zero.</summary>
    public static float AbsMin(IReadOnlyList<float> values) => values.Aggregate(float.MaxValue, (least, value) => Math.Min(least, Math.Abs(value)));

    /// <summary>The largest distance from zero.</summary>
    public static float AbsMax(IReadOnlyList<float> values) => values.Aggregate(-float.MaxValue, (most, value) => Math.Max(most, Math.Abs(value)));

    public static Vector3 GetBezierPoint(Vector3 p0, Vector3 p1, Vector3 p2, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float rest = 1 - t;
        return rest * rest * p0 + 2 * rest * t * p1 + t * t * p2;
    }

    public static long Max(long a, long b) => Math.Max(a, b);

    public static long Min(long a, long b) => Math.Min(a, b);

    /// <summary>The line through two points: y = gradient · x + constant.</summary>
    public static void GetLineDefinition(Vector2 p0, Vector2 p1, out float gradient, out float constant)
    {
        gradient = (p1.Y - p0.Y) / (p1.X - p0.X);
        constant = p1.Y - p1.X * gradient;
    }

    public static float PolyValue(float level, float coeff, float flat, float pow = 1) => MathF.Pow(level, pow) * coeff + flat;

    public static int PolyValueInt(float level, float coeff, float flat, float pow = 1) => (int)MathF.Floor(PolyValue(level, coeff, flat, pow));

    /// <summary>Straight lines between points in ascending order of x; outside them the first or last value.</summary>
    public static float GetInterpolationValue(IReadOnlyList<Vector2> points, float xValue)
    {
        int i = 0;
        while (i < points.Count - 1 && points[i].X < xValue)
            i++;
        if (i == 0 || points[i].X <= xValue)
            return points[i].Y;
        GetLineDefinition(points[i - 1], points[i], out float gradient, out float constant);
        return gradient * xValue + constant;
    }

    /// <summary>The value of the last point at or before x, in ascending order of x; before all of them the first.</summary>
    public static int GetStepFunctionValue(IReadOnlyList<VecInt2> points, int xValue)
    {
        if (points.Count == 0)
            return 0;
        int low = 0, high = points.Count;
        while (low + 1 < high)
        {
            int middle = (low + high) / 2;
            if (points[middle].x > xValue)
                high = middle;
            else
                low = middle;
        }
        return points[low].y;
    }

    /// <summary>Any direction, of length 1.</summary>
    public static Vector2 onUnitCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(RandomSource.Shared.Range(0, 6.2831855f));
            return new(sin, cos);
        }
    }

    public static bool IsMatchCondition<T>(T value1, T value2, Comparator condition) where T : IComparable<T>
    {
        int order = value1.CompareTo(value2);
        return condition switch
        {
            Comparator.EQ => order == 0,
            Comparator.NE => order != 0,
            Comparator.G => order > 0,
            Comparator.GE => order >= 0,
            Comparator.L => order < 0,
            Comparator.LE => order <= 0,
            _ => false,
        };
    }
}
