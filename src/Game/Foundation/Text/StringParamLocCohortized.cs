/*
 * Holds variants of a text by range of player id and chooses among them each time ToString is
 * called, so the same value can read differently once LocalPlayer.uid is known.
 */
using Orvane.Engine;

namespace Orvane.Mordrel.Localize;

/// <summary>One text with variants for different players. Whoever fits none, or is not known yet, reads the first.</summary>
public struct StringParamLocCohortized(StringParamLocCohortized.StringParamLocCohort[] cohortData)
{
    public sealed class StringParamLocCohort(uint minUid, uint maxUid, StringParamLoc locString) : CohortSettingsData(minUid, maxUid)
    {
        public StringParamLoc locString = locString;
    }

    public StringParamLocCohort[]? cohortData = cohortData;

    public static implicit operator StringParamLocCohortized(string? term) => new([new(0, uint.MaxValue, term)]);

    public static implicit operator string(StringParamLocCohortized text) => text.ToString();

    public override readonly string ToString()
    {
        if (cohortData == null || cohortData.Length == 0)
            return "";
        // The first variant that supports the id wins, so array order decides between overlapping
        // ranges. Null entries are skipped here, and a null first entry gives empty text.
        var chosen = LocalPlayer.uid is { } uid ? Array.Find(cohortData, variant => variant != null && variant.IsSupported(uid)) : null;
        return (chosen ?? cohortData[0])?.locString.ToString() ?? "";
    }
}
