using Orvane.Engine;

namespace Orvane.AssetBundle;

/// <summary>
/// An open bundle with the assets that somebody uses. Each has one count of users, whichever of its parts they took:
/// the sprites of a sheet stay or go together.
/// </summary>
public sealed class BundleCache(BundleContent assetBundle)
{
    sealed class LoadedAsset(string name)
    {
        public readonly string Name = name;
        public readonly List<AssetPart> Parts = [];
        public int Count;

        public T? Find<T>(string part) where T : class
        {
            foreach (var (name, asset) in Parts)
                if (asset is T found && name.Equals(part, StringComparison.OrdinalIgnoreCase))
                    return found;
            return null;
        }

        public bool Has(object part)
        {
            foreach (var (_, asset) in Parts)
                if (ReferenceEquals(asset, part))
                    return true;
            return false;
        }
    }

    readonly List<LoadedAsset> m_loadedAssets = [];
    int framesLeft;

    public BundleContent assetBundle { get; } = assetBundle;

    /// <summary>Loads in progress. They keep the bundle open though nothing of it is in use yet.</summary>
    internal int Pending { get; set; }

    /// <summary>One more use of an asset, or of a part of it; none when the bundle doesn't have it.</summary>
    public T? GetAsset<T>(string assetName, string subAssetName) where T : class
    {
        var entry = FindLoadedAsset(assetName) ?? new(assetName);
        var found = entry.Find<T>(subAssetName);
        if (found == null)
        {
            foreach (var part in assetBundle.Read(typeof(T), assetName, subAssetName))
                if (!entry.Has(part.Asset))
                    entry.Parts.Add(part);
            found = entry.Find<T>(subAssetName);
        }
        if (found == null)
            return null;
        UseCount++;
        if (entry.Count++ == 0)
            m_loadedAssets.Add(entry);
        return found;
    }

    /// <summary>Gives one use back, also when the object is another one than was handed out; false when nobody uses the asset.</summary>
    public bool Remove(string assetName, object? toRemove, bool ignoreError = false)
    {
        if (FindLoadedAsset(assetName) is not { } entry)
            return false;
        if (!ignoreError && (toRemove == null || !entry.Has(toRemove)))
            Log.Error("[BundleCache] Remove(): Asset mismatch: " + assetName);
        UseCount--;
        if (--entry.Count < 1)
            m_loadedAssets.Remove(entry);
        return true;
    }

    /// <summary>How many uses of an asset were handed out and not given back.</summary>
    public int GetAssetCount(string assetName) => FindLoadedAsset(assetName)?.Count ?? 0;

    /// <summary>All uses of all its assets.</summary>
    public int UseCount { get; private set; }

    public int GetAllLoadedAssetCount() => m_loadedAssets.Count;

    /// <summary>Starts the countdown to the bundle's end anew.</summary>
    internal void Stay(int frames) => framesLeft = frames;

    /// <summary>Once a frame: true when nothing of the bundle has been used for so many frames.</summary>
    internal bool IsOver(int frames)
    {
        if (m_loadedAssets.Count == 0 && Pending == 0)
            return --framesLeft < 1;
        framesLeft = frames;
        return false;
    }

    LoadedAsset? FindLoadedAsset(string assetName)
    {
        foreach (var asset in m_loadedAssets)
            if (asset.Name.Equals(assetName, StringComparison.OrdinalIgnoreCase))
                return asset;
        return null;
    }
}
