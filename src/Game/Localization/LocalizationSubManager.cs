using Orvane.Engine.Text;

namespace Orvane.Zarkona;

/// <summary>Gives a font that has no stand-ins those that the tunables name for its style, so that no letter stays blank.</summary>
public sealed class LocalizationSubManager : MetaSubManager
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

    readonly List<FontAsset> loadedFontAssets_ = [];

    public override void OnEnable() => OrvAssetFontTextTMPro.onFontLoaded += OnFontLoaded;

    public override void OnDisable()
    {
        OrvAssetFontTextTMPro.onFontLoaded -= OnFontLoaded;
        loadedFontAssets_.ForEach(static font => font.ClearFallbacks());
        loadedFontAssets_.Clear();
    }

    public void OnFontLoaded(FontAsset? fontAsset, TextMaterial? material)
    {
        if (fontAsset is not { Fallbacks.Count: 0 } || ABTestManager.instance is not { } tunables || !tunables.IsInit())
            return;
        var entry = Array.Find(tunables.GetData().fallbackFontsData ?? [], data => data.fallbackFonts != null && data.styleName == fontAsset.StyleName);
        foreach (var reference in entry.fallbackFonts ?? [])
            if (reference?.GetFont() is { } font && font != fontAsset && !fontAsset.Fallbacks.Contains(font))
                fontAsset.AddFallback(font);
        if (fontAsset.Fallbacks.Count > 0)
            loadedFontAssets_.Add(fontAsset);
    }
}
