using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane;

/// <summary>Writes the text beside it in a font by its reference while it is enabled; after that the text has its own font back.</summary>
public class OrvAssetFontText : AssetLoader
{
    public OrvAssetFontTMPro? fontAsset = new();

    [NotCopied] ShownAsset<FontAsset>? shown;
    [NotCopied] FontAsset? ownFont;

    public bool isLoaded => shown?.Asset != null;

    public Label? textComponent => GetComponent<Label>();

    public FontAsset? GetTextFont() => textComponent?.Font;

    /// <summary>Writes in another font. Nothing happens when it is the same one.</summary>
    public void SetAndUpdate(OrvAssetFontTMPro? newFont)
    {
        if (isLoaded && fontAsset == newFont)
            return;
        fontAsset = newFont;
        LoadFont();
    }

    public virtual void LoadFont()
    {
        OrvAssetBundle.onLoadingDone -= LoadFont;
        if (!IsActiveAndEnabled || fontAsset == null)
            return;
        ownFont ??= textComponent?.Font;
        (shown ??= new(Show)).Load(fontAsset);
        if (isLoaded)
            return;
        if (fontAsset.IsAssetBundleLoadingDone())
        {
            OrvDebug.LogWarning("[OrvAssetFontText] Null font");
            return;
        }
        OrvDebug.LogWarning("[OrvAssetFontText] Asset bundle not loaded yet, will wait");
        OrvAssetBundle.onLoadingDone += LoadFont;
    }

    public virtual void UnloadFont()
    {
        OrvAssetBundle.onLoadingDone -= LoadFont;
        shown?.Unload();
    }

    public override void Unload() => UnloadFont();

    protected override void OnEnabled() => LoadFont();

    protected virtual void Show(FontAsset? font)
    {
        if (textComponent is { } text)
            text.Font = font ?? ownFont;
    }
}

/// <summary>The same with a material around the letters. Tells everybody which fonts come into use, so that they can be given fallbacks.</summary>
public sealed class OrvAssetFontTextTMPro : OrvAssetFontText
{
    public delegate void FontLoadedDelegate(FontAsset font, TextMaterial? material);

    public static event FontLoadedDelegate? onFontLoaded;

    public OrvAssetFontMaterial? fontMaterial = new();

    [NotCopied] ShownAsset<TextMaterial>? shownMaterial;
    [NotCopied] TextMaterial? ownMaterial;

    public void SetAndUpdate(OrvAssetFontTMPro? newFont, OrvAssetFontMaterial? newMaterial)
    {
        if (isLoaded && fontAsset == newFont && fontMaterial == newMaterial)
            return;
        (fontAsset, fontMaterial) = (newFont, newMaterial);
        LoadFont();
    }

    public override void LoadFont()
    {
        if (IsActiveAndEnabled)
        {
            ownMaterial ??= textComponent?.FontMaterial;
            (shownMaterial ??= new(ShowMaterial)).Load(fontMaterial);
        }
        base.LoadFont();
    }

    public override void UnloadFont()
    {
        base.UnloadFont();
        shownMaterial?.Unload();
    }

    protected override void Show(FontAsset? font)
    {
        base.Show(font);
        if (font != null)
            onFontLoaded?.Invoke(font, shownMaterial?.Asset);
    }

    void ShowMaterial(TextMaterial? material)
    {
        if (textComponent is { } text && (material ?? ownMaterial) is { } around)
            text.FontMaterial = around;
    }
}
