using System.Runtime.CompilerServices;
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

    Action<Sprite?>? m_asyncDoneCallback;
    int latestRequest;

    public OrvAssetSprite() { }

    /// <summary>The same names, with nothing loaded yet.</summary>
    [OverloadResolutionPriority(-1)]
    public OrvAssetSprite(OrvAssetSprite other) : this(other.sprite)
    {
        (assetType, spriteResourcePath) = (other.assetType, other.spriteResourcePath);
        (spriteBundleName, spriteAssetName, spriteSubassetName) = (other.spriteBundleName, other.spriteAssetName, other.spriteSubassetName);
        (spriteDatabasePath, spriteDatabaseId) = (other.spriteDatabasePath, other.spriteDatabaseId);
    }

    public OrvAssetSprite(AssetData assetData) : this(assetData.bundleName, assetData.assetName, assetData.subAssetName) { }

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

    public static implicit operator OrvAssetSprite(AssetData data) => new(data);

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
                (spriteBundleName, spriteAssetName, spriteSubassetName) = (paths.ElementAtOrDefault(0),
                    paths.ElementAtOrDefault(1), paths.ElementAtOrDefault(2));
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

    internal override AssetKey Target => Follow(Key, Mordrel.SpriteDatabase.GetAsset);

    /// <summary>The sprite, held until it is given back with <see cref="UnloadSprite"/>, once for each call.</summary>
    public Sprite? GetSprite() => Load();

    /// <summary>The sprite that was loaded last and is still held.</summary>
    public Sprite? GetCacheSprite() => Cached;

    /// <summary>
    /// The same with the picture decoded on another thread. A sprite that is held already comes at once and counts no
    /// new use. Of several requests under way only the latest is answered, and only if its component is still there.
    /// </summary>
    public void GetSpriteAsync(Component component, Action<Sprite?>? doneCallback)
    {
        int request = ++latestRequest;
        if (Current is { } held)
        {
            doneCallback?.Invoke(held);
            return;
        }
        m_asyncDoneCallback = doneCallback;
        LoadAsync(component, found =>
        {
            if (request == latestRequest)
                OnSpriteLoadedAsync(found);
            else
                GiveBack(found);
        });
    }

    public void OnSpriteLoadedAsync(Sprite? loadedSprite)
    {
        var done = m_asyncDoneCallback;
        m_asyncDoneCallback = null;
        SetCached(loadedSprite);
        done?.Invoke(loadedSprite);
    }

    public void UnloadSprite(Sprite? toUnload) => GiveBack(toUnload);

    public void UnloadCachedSprite() => GiveBack(Cached);
}
