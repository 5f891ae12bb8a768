/*
 * Holds one rating's row of the computer's pacing table, as plain values that are stored without a
 * check; ClientData.aiConfigByMMR starts with the rows of Defaults.
 */
namespace Orvane.Zarkona;

/// <summary>How long the computer thinks at a rating: mostly a short while, every few moves a long one. Times in seconds.</summary>
public sealed class AIConfigByMMR
{
    public int mmr;
    public int minNumSwapsToLong;
    public int maxNumSwapsToLong;
    public float shortWaitMin;
    public float shortWaitMax;
    public float longWaitMin;
    public float longWaitMax;

    public AIConfigByMMR() { }

    public AIConfigByMMR(
        int mmr, int minNumSwapsToLong, int maxNumSwapsToLong, float shortWaitMin, float shortWaitMax, float longWaitMin, float longWaitMax)
    {
        this.mmr = mmr;
        this.minNumSwapsToLong = minNumSwapsToLong;
        this.maxNumSwapsToLong = maxNumSwapsToLong;
        this.shortWaitMin = shortWaitMin;
        this.shortWaitMax = shortWaitMax;
        this.longWaitMin = longWaitMin;
        this.longWaitMax = longWaitMax;
    }

    /// <summary>
    /// Rows rise by mmr from 100 to 10000. Over the first five, the bounds on swaps before a long
    /// wait climb from 1 and 1 to 4 and 6, so long waits grow rarer; the last row has 0 for both
    /// and for the long wait.
    /// </summary>
    internal static AIConfigByMMR[] Defaults =>
    [
        new(100, 1, 1, 0.35f, 0.5f, 1.25f, 2.5f),
        new(200, 2, 3, 0.35f, 0.5f, 1, 2),
        new(400, 3, 4, 0.35f, 0.5f, 1, 2),
        new(600, 4, 5, 0.35f, 0.5f, 1, 1.5f),
        new(1200, 4, 6, 0.35f, 0.5f, 1, 1.5f),
        new(10000, 0, 0, 0.35f, 0.5f, 0, 0),
    ];
}
