namespace Orvane.Content.Sound;

/// <summary>Loudness as ears judge it, in decibels below full scale: low notes count less, high ones more, silence not at all.</summary>
static class Loudness
{
    const int Hop = Tape.Rate / 20;

    /// <summary>Of a whole piece; pauses and passages far below the rest are left out.</summary>
    public static double Of(Tape tape)
    {
        var blocks = Blocks(tape, 8).Where(b => b > 1e-7).ToList();
        if (blocks.Count == 0)
            return double.NegativeInfinity;
        double gate = blocks.Average() / 10;
        return Decibels(blocks.Where(b => b > gate).Average());
    }

    /// <summary>Of the loudest fifth of a second, which is what counts in short sounds.</summary>
    public static double OfPeak(Tape tape) => Decibels(Blocks(tape, 4).Max());

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    static double Decibels(double power) => -0.7 + 10 * Math.Log10(power);

    /// <summary>Power in windows of so many twentieths of a second.</summary>
    static IEnumerable<double> Blocks(Tape tape, int hops)
    {
        var sums = new double[tape.Length / Hop + 1];
        foreach (var channel in (float[][])[tape.Left, tape.Right])
        {
            Filter shelf = Filter.Shelf(1500, 4), low = Filter.LowCut(38, 0.5);
            for (int i = 0; i < channel.Length; i++)
            {
                double x = low.Next(shelf.Next(channel[i]));
                sums[i / Hop] += x * x;
            }
        }
        return Enumerable.Range(0, Math.Max(1, sums.Length - hops + 1)).Select(i => sums.Skip(i).Take(hops).Sum() / (hops * Hop));
    }
}
