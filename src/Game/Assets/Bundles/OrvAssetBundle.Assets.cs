using Orvane.AssetBundle;
using Orvane.Engine;

namespace Orvane;

/// <summary>Taking assets and giving them back. Each that was had counts as one use until it is given back.</summary>
public static partial class OrvAssetBundle
{
    const char s_AssetBundlePathDelimiter = '|';

    /// <summary>
    /// An asset of a bundle, or a part of it, such as one sprite of a sheet. None when it cannot be had; then the log
    /// says why, and the bundle's file is checked and fetched again where that may help.
    /// </summary>
    public static T? LoadAsset<T>(string? bundleName, string? assetName, string? subAssetName = null, bool isIgnoreError = false) where T : class =>
        string.IsNullOrEmpty(assetName) || Open<T>(bundleName, isIgnoreError) is not { } cache ? null : Take<T>(cache, assetName, subAssetName, isIgnoreError);

    /// <summary>
    /// The same with pictures decoded on another thread. Calls back exactly once, at once or in a later frame, with none
    /// when the asset cannot be had.
    /// </summary>
    public static void LoadAssetAsync<T>(string? bundleName, string? assetName, Action<T?>? doneCallback, string? subAssetName = null,
        bool isIgnoreError = false) where T : class
    {
        if (string.IsNullOrEmpty(assetName) || Open<T>(bundleName, isIgnoreError) is not { } cache)
        {
            doneCallback?.Invoke(null);
            return;
        }
        string name = GetVariantAssetName(cache.assetBundle.Name, assetName)!;
        bool isSubAsset = typeof(T) == typeof(Sprite) || !string.IsNullOrEmpty(subAssetName);
        cache.AddLoadingAsset(name, isSubAsset);
        var work = cache.assetBundle.Prepare(typeof(T), name);
        if (work.IsCompleted)
            Finish();
        else
            work.ContinueWith(_ => FrameLoop.Post(Finish), TaskScheduler.Default);

        void Finish()
        {
            var found = LoadAsset<T>(bundleName, assetName, subAssetName, isIgnoreError);
            cache.RemoveLoadingAsset(name, isSubAsset);
            doneCallback?.Invoke(found);
        }
    }

    /// <summary>Gives one use back. True when this was the bundle's last one, or when there was nothing to give back.</summary>
    /// <param name="subAssetName">Says nothing that the object does not: all parts of an asset share its count.</param>
    public static bool UnloadAsset<T>(T? toUnload, string? bundleName, string? assetName, string? subAssetName = null, bool ignoreError = false)
        where T : class
    {
        if (GetVariantAssetBundleName(bundleName) is not { } variant || !m_bundleCache.TryGetValue(variant, out var cache))
            return Complain("[OrvAssetBundle] Asset bundle has not been loaded: " + bundleName);
        string name = GetVariantAssetName(variant, assetName) ?? "";
        if (!(toUnload is Sprite sprite ? cache.Remove(name, sprite.Name, sprite, ignoreError) : cache.Remove(name, toUnload, ignoreError)))
            return Complain("[OrvAssetBundle] Asset has not been loaded in bundle: " + name);
        return cache.GetAllLoadedAssetCount() == 0;

        bool Complain(string message)
        {
            if (toUnload is Sprite)
                Log.Error(message);
            else
                OrvDebug.LogWarning(message);
            return true;
        }
    }

    /// <summary>Loads what a text such as "bundle|asset|part" names.</summary>
    public static T? LoadFromPath<T>(string? path, bool isIgnoreError = false) where T : class =>
        ParseAsAssetBundlePath(path, out var bundle, out var asset, out var part) && IsLoadingDoneForBundle(bundle)
            ? LoadAsset<T>(bundle, asset, part, isIgnoreError) : null;

    public static bool TryUnloadFromPath<T>(string? path, T? toUnload) where T : class =>
        ParseAsAssetBundlePath(path, out var bundle, out var asset, out _) && IsAssetBundleLoaded(bundle) && UnloadAsset(toUnload, bundle, asset);

    /// <summary>A path of two names means the part called like the asset.</summary>
    public static bool ParseAsAssetBundlePath(string? path, out string? bundleName, out string? assetName, out string? subAssetName)
    {
        bundleName = assetName = subAssetName = null;
        if (path?.Split(s_AssetBundlePathDelimiter) is not [var bundle, var asset, .. var rest])
            return false;
        (bundleName, assetName, subAssetName) = (bundle, asset, rest is [var part, ..] ? part : asset);
        return true;
    }

    public static AssetData? GetBundlePathData(string? path) =>
        ParseAsAssetBundlePath(path, out var bundle, out var asset, out var part) ? new(bundle, asset, part) : null;

    static T? Take<T>(BundleCache cache, string assetName, string? subAssetName, bool isIgnoreError) where T : class
    {
        lastBundleLoadAt = (float)Time.Now;
        string variant = cache.assetBundle.Name, name = GetVariantAssetName(variant, assetName)!;
        string part = string.IsNullOrEmpty(subAssetName) ? assetName : subAssetName, partOfVariant = GetVariantAssetName(variant, part)!;
        bool isSprite = typeof(T) == typeof(Sprite), isInUse = cache.GetAssetCount(name) > 0;
        // Effects take their templates many times a turn and would crowd all else out of the recent lines.
        if (!isSprite && !isInUse && typeof(T) != typeof(GameObject))
            OrvDebug.Log("[OrvAssetBundle].LoadAssetLive Loading " + name);
        try
        {
            if ((cache.Take<T>(name, part) ?? (partOfVariant == part ? null : cache.Take<T>(name, partOfVariant))) is { } found)
                return found;
        }
        catch (Exception error)
        {
            if (!isIgnoreError)
                Log.Error(isSprite ? $"Failed to load sub assets: {variant} || {name}" : "[OrvAssetBundle] Failed to load asset: " + error.Message);
            return null;
        }
        if (isIgnoreError)
            return null;
        if (isInUse && !isSprite)
            Log.Error($"[OrvAssetBundle] Asset probably exists with a different type. Requesting: {typeof(T).Name} for {name}");
        else
            Fail($"[OrvAssetBundle] AssetBundle [{variant}] does not contain: {(isSprite || part != assetName ? $"{name}/{part}" : name)}", variant);
        return null;
    }

    /// <summary>A bundle that is still to come is no error. One that should be here and isn't is fetched again.</summary>
    static BundleCache? Open<T>(string? bundleName, bool isIgnoreError)
    {
        var variant = GetVariantAssetBundleName(bundleName);
        if (variant != null && (m_bundleCache.ContainsKey(variant) || Templates.HasBundle(variant) || GetBundleLoadPath(variant) != null))
        {
            var cache = LoadAssetBundle(variant, isIgnoreError);
            if (cache == null || typeof(T) == typeof(GameObject) || cache.assetBundle.IsWhole())
                return cache;
        }
        if (!isIgnoreError)
            Log.Info("OrvAssetBundle not done loading: " + bundleName);
        if (!isIgnoreError && IsBundleFileName(variant) && bundleDownloader.IsAssetBundleReady(variant))
            bundleDownloader.TriggerFileChecksOnLoad(variant);
        return null;
    }
}
