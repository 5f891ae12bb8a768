using System.Runtime.CompilerServices;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// A battle's running commentary in the game's log. Wording it costs more than fighting it,
/// so nothing is worded unless somebody reads along.
/// </summary>
public static class CombatTrace
{
    public static bool IsOn => CrashReporter.instance != null || OrvDebug.doForwardToUnity;

    public static void Write(Line line)
    {
        if (IsOn)
            OrvDebug.Log(line.ToString());
    }

    /// <summary>A text whose parts are only worked out while the commentary is on.</summary>
    [InterpolatedStringHandler]
    public ref struct Line
    {
        DefaultInterpolatedStringHandler text;

        public Line(int literalLength, int formattedCount, out bool isWanted) =>
            text = (isWanted = IsOn) ? new(literalLength, formattedCount) : default;

        public void AppendLiteral(string value) => text.AppendLiteral(value);

        public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

        public override string ToString() => text.ToStringAndClear();
    }
}
