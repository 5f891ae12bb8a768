namespace Orvane.Zarkona;

public partial class LocalizationSubManager
{
    /// <summary>The fonts that stand in for signs that a text style's own font lacks.</summary>
    public record struct FallbackFontsData(string styleName, OrvAssetFontTMPro[] fallbackFonts)
    {
        public string styleName = styleName;
        public OrvAssetFontTMPro[] fallbackFonts = fallbackFonts;

        internal static FallbackFontsData[] Defaults =>
        [
            new("Default", [new("Text/Fonts/en/Freich")]),
            new("Paragraph", [new("Text/Fonts/en/Gilroy_ExtraBold")]),
        ];
    }
}
