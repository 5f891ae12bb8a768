using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI;

namespace Orvane;

/// <summary>Writes the text beside it in a font by its reference while it is enabled; after that the text has its own font back.</summary>
public abstract class FontLoader : AssetLoader
{
    [NotCopied] ShownAsset<FontAsset>? shown;
    [NotCopied] FontAsset? ownFont;

    public Label? textComponent => GetComponent<Label>();

    public virtual bool isLoaded => shown?.Asset != null;

    private protected abstract FontReference<FontAsset>? Reference { get; }

    /// <summary>One more use of the font for the caller, to be given back through the reference.</summary>
    public FontAsset? GetFont() => Reference?.Load();

    public FontAsset? GetTextFont() => textComponent?.Font;

    public virtual void LoadFont()
    {
        OrvAssetBundle.onLoadingDone -= OnAssetBundleLoadingDone;
        if (!IsActiveAndEnabled || Reference == null)
            return;
        ownFont ??= textComponent?.Font;
        (shown ??= new("[OrvAssetFontText]", Show)).Load(Reference);
        if (isLoaded)
            return;
        if (Reference.IsAssetBundleLoadingDone())
        {
            OrvDebug.LogWarning("[OrvAssetFontText] Null font");
            return;
        }
        OrvDebug.LogWarning("[OrvAssetFontText] Asset bundle not loaded yet, will wait", this);
        OrvAssetBundle.onLoadingDone += OnAssetBundleLoadingDone;
    }

    public void OnAssetBundleLoadingDone() => LoadFont();

    public virtual void UnloadFont()
    {
        OrvAssetBundle.onLoadingDone -= OnAssetBundleLoadingDone;
        shown?.Unload();
    }

    public override void Unload() => UnloadFont();

    protected override void OnEnabled() => LoadFont();

    /// <summary>Puts a font on the text; none brings back the text's own.</summary>
    public void OnFontLoaded(FontAsset? font) => textComponent?.Font = font ?? ownFont;

    private protected virtual void Show(FontAsset? font) => OnFontLoaded(font);
}

/// <summary>The font loader of a plain text.</summary>
public sealed class OrvAssetFontText : FontLoader
{
    public OrvAssetFont? fontAsset = new();

    private protected override FontReference<FontAsset>? Reference => fontAsset;

    public void SetAndUpdate(AssetData fontData) => SetAndUpdate(new OrvAssetFont(AssetLoadType.AssetBundle, fontData.bundleName!, fontData.assetName!));

    /// <summary>Writes in another font. Nothing happens when it is the same one.</summary>
    /// <param name="oldFont">Not needed: the component knows what it holds.</param>
    public void SetAndUpdate(OrvAssetFont? newFont, FontAsset? oldFont = null)
    {
        if (isLoaded && fontAsset == newFont)
            return;
        fontAsset = newFont;
        LoadFont();
    }
}

/// <summary>The same with a material around the letters. Tells everybody which fonts come into use, so that they can be given fallbacks.</summary>
public sealed class OrvAssetFontTextTMPro : FontLoader
{
    public delegate void FontLoadedDelegate(FontAsset font, TextMaterial? material);

    public const string LOCALIZE_TERM_NONE = "-";

    public static event FontLoadedDelegate? onFontLoaded;

    public OrvAssetFontTMPro? fontAsset = new();
    public OrvAssetFontMaterial? fontMaterial = new();

    /// <summary>With this, a text that is bound to a term gets its font from there, by language, and nothing is loaded here.</summary>
    public string? fontLocalizeTerm;

    [NotCopied] ShownAsset<TextMaterial>? shownMaterial;
    [NotCopied] TextMaterial? ownMaterial;
    [NotCopied] bool isHandedOver;

    public Label? TextComponent => textComponent;

    public override bool isLoaded => isHandedOver || base.isLoaded;

    public bool IsLoaded => isLoaded;

    private protected override FontReference<FontAsset>? Reference => fontAsset;

    /// <summary>One more use of the material for the caller, to be given back through the reference.</summary>
    public TextMaterial? GetMaterial() => fontMaterial?.GetMaterial();

    public void SetAndUpdate(OrvAssetFontTMPro? newFont, OrvAssetFontMaterial? newMaterial)
    {
        if (isLoaded && fontAsset == newFont && fontMaterial == newMaterial)
            return;
        (fontAsset, fontMaterial) = (newFont, newMaterial);
        LoadFont();
    }

    public override void LoadFont()
    {
        if (!string.IsNullOrEmpty(fontLocalizeTerm) && textComponent is LocalizedLabel bound)
        {
            (bound.FontTerm, isHandedOver) = (fontLocalizeTerm, true);
            if (bound.Font is { } font)
                onFontLoaded?.Invoke(font, bound.FontMaterial);
            return;
        }
        if (IsActiveAndEnabled)
        {
            ownMaterial ??= textComponent?.FontMaterial;
            (shownMaterial ??= new("[OrvAssetFontText]", ShowMaterial)).Load(fontMaterial);
        }
        base.LoadFont();
    }

    public override void UnloadFont()
    {
        base.UnloadFont();
        shownMaterial?.Unload();
    }

    public void OnFontLoaded(FontAsset? font, TextMaterial? material)
    {
        OnFontLoaded(font);
        ShowMaterial(material);
        if (font != null)
            onFontLoaded?.Invoke(font, material);
    }

    private protected override void Show(FontAsset? font) => OnFontLoaded(font, shownMaterial?.Asset);

    void ShowMaterial(TextMaterial? material)
    {
        if (textComponent is { } text && (material ?? ownMaterial) is { } around)
            text.FontMaterial = around;
    }
}
