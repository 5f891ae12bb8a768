/*
 * Filters a signal sample by sample, with coefficients that the factory methods work out from a
 * frequency. Next keeps the last two inputs and outputs, so samples must come in order and each
 * channel needs its own instance.
 */
namespace Orvane.Content.Sound;

/// <summary>The usual second-order filters, one channel each.</summary>
sealed class Filter
{
    readonly double b0, b1, b2, a1, a2;
    double x1, x2, y1, y2;

    /// <summary>
    /// Dividing by a0 lets Next use the new output without a factor.
    /// </summary>
    Filter(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    public static Filter LowCut(double hertz, double q = 0.7071)
    {
        var (cos, alpha) = Angle(hertz, q);
        return new((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter HighCut(double hertz, double q = 0.7071)
    {
        var (cos, alpha) = Angle(hertz, q);
        return new((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>Raises all above a frequency by some decibels.</summary>
    public static Filter Shelf(double hertz, double decibels)
    {
        var (cos, alpha) = Angle(hertz, 0.7071);
        // The square root of the gain, hence 40: 4 decibels give 1.259, and the highs rise by its
        // square, 1.585.
        double a = Math.Pow(10, decibels / 40), root = 2 * Math.Sqrt(a) * alpha;
        return new(a * (a + 1 + (a - 1) * cos + root), -2 * a * (a - 1 + (a + 1) * cos), a * (a + 1 + (a - 1) * cos - root),
            a + 1 - (a - 1) * cos + root, 2 * (a - 1 - (a + 1) * cos), a + 1 - (a - 1) * cos - root);
    }

    public double Next(double x)
    {
        // Tiny outputs are stored as 0, lest a fading tail linger in slow denormal numbers.
        double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, Math.Abs(y) < 1e-18 ? 0 : y);
        return y;
    }

    static (double Cos, double Alpha) Angle(double hertz, double q)
    {
        // Staying below half the sample rate keeps the sine, and so alpha, above 0.
        double w = Math.Tau * Math.Min(hertz, Tape.Rate * 0.49) / Tape.Rate;
        return (Math.Cos(w), Math.Sin(w) / (2 * q));
    }
}
