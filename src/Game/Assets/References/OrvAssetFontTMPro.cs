using Orvane.Engine.Text;

namespace Orvane;

/// <summary>Names a font, by a path in the shipped resources or by bundle and asset name.</summary>
public sealed class OrvAssetFontTMPro : OrvAssetObject<FontAsset>
{
    public OrvAssetFontTMPro() { }

    public OrvAssetFontTMPro(string resourcePath)
    {
        assetType = AssetLoadType.Resources;
        this.resourcePath = resourcePath;
    }

    public OrvAssetFontTMPro(string? bundleName, string? assetName)
    {
        assetType = AssetLoadType.AssetBundle;
        (assetBundleName, this.assetName) = (bundleName, assetName);
    }

    public static implicit operator OrvAssetFontTMPro(AssetData data) => new(data.bundleName, data.assetName);

    /// <summary>The font, held until it is given back with <see cref="UnloadFont"/>, once for each call.</summary>
    public FontAsset? GetFont() => Load();

    public void UnloadFont(FontAsset? toUnload) => GiveBack(toUnload);

    /// <summary>False while the font's bundle has yet to arrive.</summary>
    public bool IsAssetBundleLoadingDone() => assetType != AssetLoadType.AssetBundle || OrvAssetBundle.IsLoadingDoneForBundle(assetBundleName);
}

/// <summary>Names what lies around and behind letters: a record in a bundle, by itself or as a part of its font.</summary>
public sealed class OrvAssetFontMaterial : OrvAssetObject<TextMaterial>
{
    public string? subAssetName;

    internal override AssetKey Key => base.Key with { Part = assetType == AssetLoadType.AssetBundle ? subAssetName : null };

    /// <summary>The material, held until it is given back with <see cref="UnloadMaterial"/>, once for each call.</summary>
    public TextMaterial? GetMaterial() => Load();

    public void UnloadMaterial(TextMaterial? toUnload) => GiveBack(toUnload);
}
