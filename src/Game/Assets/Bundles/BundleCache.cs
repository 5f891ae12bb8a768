using System.Collections;
using Orvane.Engine;

namespace Orvane.AssetBundle;

/// <summary>
/// An open bundle with the assets that somebody uses. Each has one count of users, whichever of its parts they took:
/// the sprites of a sheet stay or go together.
/// </summary>
public sealed class BundleCache(BundleContent assetBundle)
{
    /// <summary>An asset on its way, as a whole or with its parts.</summary>
    public readonly record struct LoadingAsset(string assetName, bool isSubAsset);

    const float TimeoutBeforeSettings = 5;

    readonly List<LoadedAsset> m_loadedAssets = [];
    readonly List<LoadingAsset> m_loadingAssets = [];
    int framesLeft;

    public BundleContent assetBundle { get; } = assetBundle ?? throw new ArgumentNullException(nameof(assetBundle), "[BundleCache] assetBundle is Null");

    /// <summary>All uses of all its assets.</summary>
    public int UseCount => m_loadedAssets.Sum(static entry => entry.count);

    /// <summary>Whether the bundle has it, in use or not.</summary>
    public bool HasAsset(string assetName) => assetBundle.Contains(assetName);

    public LoadedAsset? FindLoadedAsset(string assetName)
    {
        foreach (var entry in m_loadedAssets)
            if (entry.assetName.Equals(assetName, StringComparison.OrdinalIgnoreCase))
                return entry;
        return null;
    }

    /// <summary>One more use of an asset that is in use already.</summary>
    public T? GetAsset<T>(string assetName) where T : class => FindLoadedAsset(assetName) is { asset: T found } entry ? entry.Lend(found) : null;

    public T? GetAsset<T>(string assetName, string subAssetName) where T : class =>
        FindLoadedAsset(assetName) is { } entry && entry.Find<T>(subAssetName) is { } found ? entry.Lend(found) : null;

    public bool HasSubAsset<T>(string assetName, string subAssetName) where T : class => FindLoadedAsset(assetName)?.Find<T>(subAssetName) != null;

    /// <summary>Takes in an asset with its first use.</summary>
    public void Add(string assetName, object asset)
    {
        if (FindLoadedAsset(assetName) == null)
            m_loadedAssets.Add(new(assetName, asset));
        else
            Log.Error("[BundleCache] Asset has already been loaded");
        RemoveLoadingAsset(assetName, false);
    }

    /// <summary>The same with its parts; one that is here without them gets them, and one more use.</summary>
    public void Add(string assetName, object asset, IEnumerable<AssetPart> subAssets)
    {
        if (FindLoadedAsset(assetName) is not { } entry)
            m_loadedAssets.Add(new(assetName, asset, subAssets));
        else if (TrySetSubAssets(entry, subAssets))
            entry.Add();
    }

    public void SetSubAssets(string assetName, IEnumerable<AssetPart> subAssets)
    {
        if (FindLoadedAsset(assetName) is { } entry)
            TrySetSubAssets(entry, subAssets);
        else
            Log.Error("[BundleCache].SetSubAssets(): Asset not found: " + assetName);
    }

    /// <summary>Gives one use back, also when the object is another one than was handed out; false when nobody uses the asset.</summary>
    public bool Remove(string assetName, object? toRemove, bool ignoreError = false)
    {
        var entry = FindLoadedAsset(assetName);
        if (!ignoreError && entry?.Has(toRemove) == false)
            Log.Error("[BundleCache] Remove(): Asset mismatch: " + assetName);
        return Release(entry);
    }

    public bool Remove(string assetName, string subAssetName, object? toRemove, bool ignoreError = false)
    {
        var entry = FindLoadedAsset(assetName);
        if (!ignoreError && entry?.Has(toRemove, subAssetName) == false)
            Log.Error("[BundleCache] Remove(): SubAsset mismatch");
        return Release(entry);
    }

    /// <summary>How many uses of an asset were handed out and not given back.</summary>
    public int GetAssetCount(string assetName) => FindLoadedAsset(assetName)?.count ?? 0;

    public int GetAllLoadedAssetCount() => m_loadedAssets.Count;

    public IEnumerable<string> GetLoadedAssetNames() => m_loadedAssets.Select(static entry => entry.assetName);

    public IEnumerable<string> GetLoadingAssetNames() => m_loadingAssets.Select(static entry => entry.assetName);

    public bool IsLoadingAsset(string assetName, bool isSubAsset) => m_loadingAssets.Contains(new(assetName, isSubAsset));

    /// <summary>A load in progress keeps the bundle open though nothing of it is in use yet.</summary>
    public void AddLoadingAsset(string assetName, bool isSubAsset)
    {
        if (!IsLoadingAsset(assetName, isSubAsset))
            m_loadingAssets.Add(new(assetName, isSubAsset));
    }

    public bool RemoveLoadingAsset(string assetName, bool isSubAsset) => m_loadingAssets.Remove(new(assetName, isSubAsset));

    /// <summary>A task that ends when the asset is no longer on its way, or when that takes too long.</summary>
    public IEnumerator WaitForAssetLoad(string assetName, bool isSubAsset)
    {
        double end = Time.Real + (AssetSettings.Current?.assetBundleAsyncTimeout ?? TimeoutBeforeSettings);
        while (IsLoadingAsset(assetName, isSubAsset))
        {
            if (Time.Real > end)
            {
                OrvDebug.LogWarning("[OrvAssetBundle] Async asset loading timed out: " + assetName);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>One more use of a part of an asset, read from the bundle if need be; none when the bundle doesn't have it.</summary>
    internal T? Take<T>(string assetName, string part) where T : class
    {
        if (GetAsset<T>(assetName, part) is { } known)
            return known;
        AssetPart[] parts = [.. assetBundle.Read(typeof(T), assetName, part)];
        if (Array.Find(parts, read => read.Is<T>(part)).Asset is not T found)
            return null;
        if (FindLoadedAsset(assetName) is { } entry)
        {
            entry.SetSubAssets(parts.Union(entry.subAssets ?? []));
            return entry.Lend(found);
        }
        Add(assetName, found is Sprite sprite ? sprite.Texture : found, parts);
        return found;
    }

    /// <summary>Starts the countdown to the bundle's end anew.</summary>
    internal void Stay(int frames) => framesLeft = frames;

    /// <summary>Once a frame: true when nothing of the bundle has been used for so many frames.</summary>
    internal bool IsOver(int frames)
    {
        if (m_loadedAssets.Count == 0 && m_loadingAssets.Count == 0)
            return --framesLeft < 1;
        framesLeft = frames;
        return false;
    }

    static bool TrySetSubAssets(LoadedAsset entry, IEnumerable<AssetPart> subAssets)
    {
        if (entry.subAssets != null)
        {
            Log.Error("[BundleCache] Asset has already been loaded: " + entry.assetName);
            return false;
        }
        entry.SetSubAssets(subAssets);
        return true;
    }

    bool Release(LoadedAsset? entry)
    {
        entry?.Remove();
        if (entry?.count < 1)
            m_loadedAssets.Remove(entry);
        return entry != null;
    }

    /// <summary>An asset in use: its main object, the parts that were read with it, and its count of users.</summary>
    public sealed class LoadedAsset(string assetName, object asset, IEnumerable<AssetPart>? subAssets = null)
    {
        public string assetName { get; } = assetName;
        public object asset { get; } = asset;
        public AssetPart[]? subAssets { get; private set; } = subAssets?.ToArray();
        public int count { get; private set; } = 1;

        public void Add() => count++;

        public void Remove() => count--;

        public void SetSubAssets(IEnumerable<AssetPart> parts) => subAssets = [.. parts];

        public object? GetSubAsset(string name) => Find<object>(name);

        internal T Lend<T>(T found)
        {
            Add();
            return found;
        }

        internal T? Find<T>(string name) where T : class
        {
            foreach (var part in subAssets.AsSpan())
                if (part.Is<T>(name))
                    return (T)part.Asset;
            return null;
        }

        /// <param name="name">Only a part of this name will do.</param>
        internal bool Has(object? thing, string? name = null)
        {
            foreach (var part in subAssets.AsSpan())
                if (ReferenceEquals(part.Asset, thing) && (name == null || part.Is<object>(name)))
                    return true;
            return name == null && ReferenceEquals(asset, thing);
        }
    }
}
