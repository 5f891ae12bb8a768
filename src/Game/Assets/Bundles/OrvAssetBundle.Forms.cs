/*
 * Forwards each call to LoadAsset, LoadAssetAsync or UnloadAsset, which hold the cache and the
 * counting, so no state is kept here. Every load that yields an object adds one use to its asset,
 * and the caller owes one unload with the same bundle and asset names. The Live forms take the
 * same path as the others, so a use taken through one may be given back through the other.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Shorter ways to ask for sprites, and the forms that insist on real bundles. Since nothing here ever stands in for a
/// bundle, they all lead to the same three operations.
/// </summary>
public static partial class OrvAssetBundle
{
    /// <summary>
    /// Missing or invalid data gives null without a log line, unlike the unload form, which reports
    /// it.
    /// </summary>
    public static Sprite? LoadSpriteAsset(AssetData? assetData) =>
        assetData?.IsValid() == true ? LoadAsset<Sprite>(assetData.bundleName, assetData.assetName, assetData.subAssetName) : null;

    /// <summary>
    /// With no part named, Take looks for the part called like the asset: "hero" means sprite
    /// "hero" in asset "hero".
    /// </summary>
    public static Sprite? LoadSpriteAsset(string? bundleName, string? spriteName) => LoadAsset<Sprite>(bundleName, spriteName);

    public static Sprite? LoadSpriteAsset(string? bundleName, string? assetName, string? spriteName, bool isIgnoreError = false) =>
        LoadAsset<Sprite>(bundleName, assetName, spriteName, isIgnoreError);

    /// <summary>
    /// The callback can run before this returns, when the bundle cannot be opened or its sprites
    /// are already prepared.
    /// </summary>
    public static void LoadSpriteAssetAsync(string? bundleName, string? assetName, Action<Sprite?>? doneCallback) =>
        LoadAssetAsync(bundleName, assetName, doneCallback);

    public static void LoadSpriteAssetAsync(string? bundleName, string? assetName, string? spriteName, Action<Sprite?>? doneCallback,
        bool isIgnoreError = false) => LoadAssetAsync(bundleName, assetName, doneCallback, spriteName, isIgnoreError);

    public static bool UnloadSpriteAsset(Sprite? sprite, AssetData? assetData, bool ignoreError = false)
    {
        // True also comes back for invalid data, where no use was released, so it does not prove
        // that the count went down.
        if (assetData?.IsValid() == true)
            return UnloadAsset(sprite, assetData.bundleName, assetData.assetName, assetData.subAssetName, ignoreError);
        Log.Error("[OrvAssetBundle].UnlaodSpriteAsset(): Invalid asset data");
        return true;
    }

    public static bool UnloadSpriteAsset(Sprite? sprite, string? bundleName, string? spriteName, bool ignoreError = false) =>
        UnloadAsset(sprite, bundleName, spriteName, null, ignoreError);

    /// <summary>
    /// The count belongs to the sheet: after two of its sprites were loaded, giving one back leaves
    /// 1 and the sheet stays.
    /// </summary>
    public static bool UnloadSpriteAsset(Sprite? sprite, string? bundleName, string? assetName, string? spriteName, bool ignoreError = false) =>
        UnloadAsset(sprite, bundleName, assetName, spriteName, ignoreError);

    public static T? LoadAssetLive<T>(string? bundleName, string? assetName, string? subAssetName = null, bool isIgnoreError = false) where T : class =>
        LoadAsset<T>(bundleName, assetName, subAssetName, isIgnoreError);

    public static Sprite? LoadSpriteAssetLive(string? bundleName, string? assetName, string? spriteName, bool isIgnoreError = false) =>
        LoadAsset<Sprite>(bundleName, assetName, spriteName, isIgnoreError);

    public static void LoadAssetAsyncLive<T>(string? bundleName, string? assetName, Action<T?>? doneCallback, string? subAssetName = null,
        bool isIgnoreError = false) where T : class => LoadAssetAsync(bundleName, assetName, doneCallback, subAssetName, isIgnoreError);

    public static void LoadSpriteAssetAsyncLive(string? bundleName, string? assetName, string? spriteName, Action<Sprite?>? doneCallback,
        bool isIgnoreError = false) => LoadAssetAsync(bundleName, assetName, doneCallback, spriteName, isIgnoreError);

    public static bool UnloadAssetLive<T>(T? toUnload, string? bundleName, string? assetName, bool ignoreError = false) where T : class =>
        UnloadAsset(toUnload, bundleName, assetName, null, ignoreError);

    /// <summary>
    /// ignoreError only silences the mismatch message; the use is taken off either way.
    /// </summary>
    public static bool UnloadSpriteAssetLive(Sprite? sprite, string? bundleName, string? assetName, bool ignoreError = false) =>
        UnloadAsset(sprite, bundleName, assetName, null, ignoreError);
}
