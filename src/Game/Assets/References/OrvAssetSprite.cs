using System.Text.Json.Serialization;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Names a sprite: by a path in the shipped resources, by bundle, asset and sub-asset, or by an entry of a sprite
/// database. Equal references name the same sprite.
/// </summary>
public sealed class OrvAssetSprite : AssetReference<Sprite>
{
    public enum AssetLoadType
    {
        Standard = 0,
        Resources = 1,
        AssetBundle = 2,
        SpriteDatabase = 3,
    }

    public AssetLoadType assetType;
    [JsonIgnore] public Sprite? sprite;
    public string? spriteResourcePath;
    public string? spriteBundleName;
    public string? spriteAssetName;
    public string? spriteSubassetName;
    public string? spriteDatabasePath;
    public string? spriteDatabaseId;

    public OrvAssetSprite() { }

    public OrvAssetSprite(Sprite? sprite) => this.sprite = sprite;

    /// <summary>A path in the resources.</summary>
    public OrvAssetSprite(string spriteResourcePath) => (assetType, this.spriteResourcePath) = (AssetLoadType.Resources, spriteResourcePath);

    /// <summary>A sprite in a bundle; an empty sub-asset name means the asset's own name.</summary>
    public OrvAssetSprite(string? bundleName, string? assetName, string? subassetName = null)
    {
        assetType = AssetLoadType.AssetBundle;
        spriteBundleName = bundleName;
        spriteAssetName = assetName;
        spriteSubassetName = string.IsNullOrEmpty(subassetName) ? assetName : subassetName;
    }

    public static implicit operator OrvAssetSprite(AssetData data) => new(data.bundleName, data.assetName, data.subAssetName);

    /// <summary>Takes the names that the type needs, in the order of the fields; missing ones stay empty.</summary>
    public OrvAssetSprite(AssetLoadType loadType, params string[] paths)
    {
        assetType = loadType;
        switch (loadType)
        {
            case AssetLoadType.Resources:
                spriteResourcePath = paths.ElementAtOrDefault(0);
                break;
            case AssetLoadType.AssetBundle:
                (spriteBundleName, spriteAssetName, spriteSubassetName) = (paths.ElementAtOrDefault(0), paths.ElementAtOrDefault(1), paths.ElementAtOrDefault(2));
                break;
            case AssetLoadType.SpriteDatabase:
                (spriteDatabasePath, spriteDatabaseId) = (paths.ElementAtOrDefault(0), paths.ElementAtOrDefault(1));
                break;
        }
    }

    internal override AssetKey Key => assetType switch
    {
        AssetLoadType.Standard => new(Orvane.AssetLoadType.Standard, sprite),
        AssetLoadType.Resources => new(Orvane.AssetLoadType.Resources, null, spriteResourcePath),
        AssetLoadType.AssetBundle => new(Orvane.AssetLoadType.AssetBundle, null, spriteBundleName, spriteAssetName, spriteSubassetName),
        _ => new(Orvane.AssetLoadType.Database, null, spriteDatabasePath, spriteDatabaseId),
    };

    internal override AssetKey Target =>
        assetType == AssetLoadType.SpriteDatabase ? Mordrel.SpriteDatabase.GetAsset(spriteDatabasePath, spriteDatabaseId)?.Key ?? default : Key;

    /// <summary>The sprite, held until it is given back with <see cref="UnloadSprite"/>, once for each call.</summary>
    public Sprite? GetSprite() => Load();

    /// <summary>The sprite that was loaded last and is still held.</summary>
    public Sprite? GetCacheSprite() => Cached;

    /// <inheritdoc cref="AssetReference{T}.LoadAsync"/>
    public void GetSpriteAsync(Component component, Action<Sprite?>? doneCallback) => LoadAsync(component, doneCallback);

    public void UnloadSprite(Sprite? toUnload) => GiveBack(toUnload);

    public void UnloadCachedSprite() => GiveBack(Cached);
}
