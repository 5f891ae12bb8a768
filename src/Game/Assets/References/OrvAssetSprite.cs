namespace Orvane;

/// <summary>
/// Names a sprite: by a path in the shipped resources, by bundle, asset and sub-asset, or by an entry of a sprite
/// database. Equal references name the same sprite.
/// </summary>
public sealed partial class OrvAssetSprite : IEquatable<OrvAssetSprite>
{
    public enum AssetLoadType
    {
        Standard = 0,
        Resources = 1,
        AssetBundle = 2,
        SpriteDatabase = 3,
    }

    public AssetLoadType assetType;
    public string? spriteResourcePath;
    public string? spriteBundleName;
    public string? spriteAssetName;
    public string? spriteSubassetName;
    public string? spriteDatabasePath;
    public string? spriteDatabaseId;

    public OrvAssetSprite() { }

    /// <summary>A sprite in a bundle; an empty sub-asset name means the asset's own name.</summary>
    public OrvAssetSprite(string bundleName, string assetName, string? subassetName = null)
    {
        assetType = AssetLoadType.AssetBundle;
        spriteBundleName = bundleName;
        spriteAssetName = assetName;
        spriteSubassetName = string.IsNullOrEmpty(subassetName) ? assetName : subassetName;
    }

    public bool Equals(OrvAssetSprite? other) =>
        other is not null && assetType == other.assetType && assetType switch
        {
            AssetLoadType.Standard => true,
            AssetLoadType.Resources => spriteResourcePath == other.spriteResourcePath,
            AssetLoadType.AssetBundle => spriteBundleName == other.spriteBundleName
                && spriteAssetName == other.spriteAssetName && spriteSubassetName == other.spriteSubassetName,
            AssetLoadType.SpriteDatabase => spriteDatabaseId == other.spriteDatabaseId && spriteDatabasePath == other.spriteDatabasePath,
            _ => false,
        };

    public override bool Equals(object? obj) => Equals(obj as OrvAssetSprite);

    public override int GetHashCode() => assetType switch
    {
        AssetLoadType.Resources => HashCode.Combine(assetType, spriteResourcePath),
        AssetLoadType.AssetBundle => HashCode.Combine(assetType, spriteBundleName, spriteAssetName, spriteSubassetName),
        AssetLoadType.SpriteDatabase => HashCode.Combine(assetType, spriteDatabasePath, spriteDatabaseId),
        _ => HashCode.Combine(assetType),
    };

    public static bool operator ==(OrvAssetSprite? a, OrvAssetSprite? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(OrvAssetSprite? a, OrvAssetSprite? b) => !(a == b);
}
