/*
 * Names a bundle asset by three strings and keeps at most one loan on it. Load hands out the held
 * asset while its type and era fit; otherwise it ends the old loan before asking OrvAssetBundle
 * anew. Unload ends the loan, and equality looks at the names alone.
 */
using Orvane;

/// <summary>An asset inside a bundle, named by bundle, asset and, for a sprite of a sheet, sub-asset. It holds at most one that it has loaded.</summary>
public sealed class AssetData : IEquatable<AssetData>, Orvane.Engine.ICopied
{
    public string? bundleName;
    public string? assetName;
    public string? subAssetName;

    /// <summary>
    /// Carries the names used for loading, so later changes to the fields do not alter what is
    /// given back.
    /// </summary>
    AssetLoan? m_loadedAsset;

    public AssetData() { }

    public AssetData(string? bundle, string? name, string? subAssetName)
    {
        bundleName = bundle;
        assetName = name;
        this.subAssetName = subAssetName;
    }

    public bool IsValid() => !string.IsNullOrEmpty(bundleName) && !string.IsNullOrEmpty(assetName);

    public void Reset() => bundleName = assetName = subAssetName = null;

    /// <summary>The asset, loaded on the first call.</summary>
    public T? Load<T>(bool isIgnoreError = false) where T : class
    {
        // Names are not compared here: after a rename the held asset is still returned until
        // Unload.
        if (GetLoadedAsset<T>() is { } loaded)
            return loaded;
        if (m_loadedAsset is { IsOver: false })
            OrvDebug.LogWarning("[AssetData] Asset already loaded as a different type" + ToString());
        GiveBack();
        var found = OrvAssetBundle.LoadAsset<T>(bundleName, assetName, subAssetName, isIgnoreError);
        m_loadedAsset = found == null ? null : new(found, bundleName, assetName);
        return found;
    }

    public T? GetLoadedAsset<T>() where T : class => m_loadedAsset is { IsOver: false, Asset: T found } ? found : null;

    public void Unload<T>() where T : class
    {
        // Another type leaves the loan alone: after loading a Sprite, unloading as Material does
        // nothing.
        if (m_loadedAsset?.Asset is T)
            GiveBack();
    }

    void GiveBack()
    {
        m_loadedAsset?.GiveBack();
        m_loadedAsset = null;
    }

    /// <summary>
    /// Copies only the names, so two objects never give back the same loan.
    /// </summary>
    public object Copy() => new AssetData(bundleName, assetName, subAssetName);

    public override string ToString() => $"OrvAssetBundleData({bundleName}, {assetName}, {subAssetName})";

    public bool Equals(AssetData? other) =>
        other is not null && bundleName == other.bundleName && assetName == other.assetName && subAssetName == other.subAssetName;

    public override bool Equals(object? obj) => Equals(obj as AssetData);
    /// <summary>
    /// Changes with the names, so keep them fixed while this is a dictionary key.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(bundleName, assetName, subAssetName);

    public static bool operator ==(AssetData? a, AssetData? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(AssetData? a, AssetData? b) => !(a == b);
}
