using System.Text.Json.Serialization;
using Orvane.Engine.Text;

namespace Orvane;

/// <summary>What references to fonts and their materials share. No database holds fonts: such a reference gives and equals nothing.</summary>
public abstract class FontReference<T> : AssetReference<T> where T : class
{
    private protected override bool IsComparable => Key.Type != AssetLoadType.Database;

    /// <summary>False while the bundle has yet to arrive.</summary>
    public bool IsAssetBundleLoadingDone() => Key.Type != AssetLoadType.AssetBundle || OrvAssetBundle.IsLoadingDoneForBundle(Key.Place);

    private protected static AssetKey KeyOf(AssetLoadType type, T? direct, string? path, string? bundle, string? asset, string? part = null) => type switch
    {
        AssetLoadType.Resources => new(type, null, path),
        AssetLoadType.AssetBundle => new(type, null, bundle, asset, part),
        AssetLoadType.Database => new(type),
        _ => new(AssetLoadType.Standard, direct),
    };

    /// <summary>The name at a place of a list, if the list is of the wanted kind.</summary>
    private protected static string? PathAt(AssetLoadType type, AssetLoadType wanted, string[]? paths, int place) =>
        type == wanted ? paths?.ElementAtOrDefault(place) : null;
}

/// <summary>Names the font of a plain text. Whoever changes a name gives back the font that was loaded last.</summary>
public sealed class OrvAssetFont : FontReference<FontAsset>
{
    public OrvAssetFont() { }

    public OrvAssetFont(FontAsset? font) => Set(font);

    public OrvAssetFont(AssetLoadType loadType, params string[] paths) => Set(loadType, paths);

    public AssetLoadType assetType { get; set => Change(ref field, value); }

    [JsonIgnore] public FontAsset? font { get; set => Change(ref field, value); }

    /// <summary>A path in the resources, or a bundle's and an asset's name.</summary>
    public string[]? paths { get; set => Change(ref field, value); }

    public string? resourcePath => PathAt(assetType, AssetLoadType.Resources, paths, 0);

    public string? assetBundleName => PathAt(assetType, AssetLoadType.AssetBundle, paths, 0);

    public string? assetName => PathAt(assetType, AssetLoadType.AssetBundle, paths, 1);

    internal override AssetKey Key => KeyOf(assetType, font, resourcePath, assetBundleName, assetName);

    public void Set(FontAsset? font) => (assetType, this.font) = (AssetLoadType.Standard, font);

    public void Set(AssetLoadType loadType, params string[] paths) => (assetType, font, this.paths) = (loadType, null, paths);

    /// <summary>The font, held until it is given back with <see cref="UnloadFont"/>, once for each call.</summary>
    public FontAsset? GetFont() => Load();

    public FontAsset? GetCacheFont() => Cached;

    public void UnloadFont(FontAsset? toUnload) => GiveBack(toUnload);

    public void UnloadCachedFont() => GiveBack(Cached);

    void Change<TValue>(ref TValue place, TValue value)
    {
        if (!Equals(place, value))
            UnloadCachedFont();
        place = value;
    }
}

/// <summary>Names the font of a text with rim and shadow, by a path in the shipped resources or by bundle and asset name.</summary>
public sealed class OrvAssetFontTMPro : FontReference<FontAsset>
{
    public AssetLoadType assetType;
    [JsonIgnore] public FontAsset? font;
    public string? resourcePath;
    public string? assetBundleName;
    public string? assetName;

    public OrvAssetFontTMPro() { }

    public OrvAssetFontTMPro(AssetLoadType loadType, params string[] paths)
    {
        (assetType, resourcePath) = (loadType, PathAt(loadType, AssetLoadType.Resources, paths, 0));
        (assetBundleName, assetName) = (PathAt(loadType, AssetLoadType.AssetBundle, paths, 0), PathAt(loadType, AssetLoadType.AssetBundle, paths, 1));
    }

    public OrvAssetFontTMPro(string resourcePath) : this(AssetLoadType.Resources, resourcePath) { }

    public OrvAssetFontTMPro(string? bundleName, string? assetName) : this(AssetLoadType.AssetBundle) =>
        (assetBundleName, this.assetName) = (bundleName, assetName);

    public static implicit operator OrvAssetFontTMPro(AssetData data) => new(data.bundleName, data.assetName);

    internal override AssetKey Key => KeyOf(assetType, font, resourcePath, assetBundleName, assetName);

    /// <summary>The font, held until it is given back with <see cref="UnloadFont"/>, once for each call.</summary>
    public FontAsset? GetFont() => Load();

    /// <param name="ignoreError">Makes no difference: only what was lent here is ever given back.</param>
    public void UnloadFont(FontAsset? toUnload, bool ignoreError = false) => GiveBack(toUnload);

    /// <summary>Forgets which font was loaded last; whoever holds it still has to give it back.</summary>
    public void UnloadCachedFont() => SetCached(null);
}

/// <summary>Names what lies around and behind letters: a record in a bundle, by itself or as a part of its font.</summary>
public sealed class OrvAssetFontMaterial : FontReference<TextMaterial>
{
    public AssetLoadType assetType;
    [JsonIgnore] public TextMaterial? material;
    public string? resourcePath;
    public string? assetBundleName;
    public string? assetName;
    public string? subAssetName;

    public OrvAssetFontMaterial() { }

    public OrvAssetFontMaterial(AssetLoadType loadType, params string[] paths)
    {
        (assetType, resourcePath) = (loadType, PathAt(loadType, AssetLoadType.Resources, paths, 0));
        (assetBundleName, assetName, subAssetName) = (InBundle(0), InBundle(1), InBundle(2));

        string? InBundle(int place) => PathAt(loadType, AssetLoadType.AssetBundle, paths, place);
    }

    internal override AssetKey Key => KeyOf(assetType, material, resourcePath, assetBundleName, assetName, subAssetName);

    /// <summary>The material, held until it is given back with <see cref="UnloadMaterial"/>, once for each call.</summary>
    public TextMaterial? GetMaterial() => Load();

    public TextMaterial? GetCacheMaterial() => Cached;

    /// <inheritdoc cref="OrvAssetFontTMPro.UnloadFont"/>
    public void UnloadMaterial(TextMaterial? toUnload, bool ignoreError = false) => GiveBack(toUnload);

    /// <summary>Forgets which material was loaded last; whoever holds it still has to give it back.</summary>
    public void UnloadCachedMaterial() => SetCached(null);
}
