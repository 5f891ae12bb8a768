using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>A straight line between two points given in percent, level beyond them.</summary>
readonly struct Ramp
{
    readonly Fix64 slope, intercept, min, max;

    public Ramp(int x1, int y1, int x2, int y2)
    {
        var (from, to) = (Fix64Util.Percent(y1), Fix64Util.Percent(y2));
        slope = (to - from) / (Fix64Util.Percent(x2) - Fix64Util.Percent(x1));
        intercept = from - slope * Fix64Util.Percent(x1);
        (min, max) = (Fix64Util.Min(from, to), Fix64Util.Max(from, to));
    }

    public Fix64 At(Fix64 input) => Fix64Util.Clamp(slope * input + intercept, min, max);
}
