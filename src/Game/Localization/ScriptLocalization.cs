using Orvane.Zarkona.Localize;

/// <summary>Every text of the game by name. The build makes the accessors from content/texts, one for each term.</summary>
public static partial class ScriptLocalization
{
    /// <summary>The words of a term in the current language, or an empty text. All languages offered run from left to right.</summary>
    public static string Get(string Term, bool FixForRTL = true, int maxLineLengthForRTL = 0, bool ignoreRTLnumbers = true,
        bool applyParameters = false, object? localParametersRoot = null, string? overrideLanguage = null) =>
        LocalizationTable.Translate(Term, overrideLanguage);
}
