/// <summary>An asset inside a bundle, named by bundle, asset and, for a sprite of a sheet, sub-asset.</summary>
public sealed partial class AssetData : IEquatable<AssetData>
{
    public string? bundleName;
    public string? assetName;
    public string? subAssetName;

    public AssetData() { }

    public AssetData(string? bundle, string? name, string? subAssetName)
    {
        bundleName = bundle;
        assetName = name;
        this.subAssetName = subAssetName;
    }

    public bool IsValid() => !string.IsNullOrEmpty(bundleName) && !string.IsNullOrEmpty(assetName);

    public void Reset() => bundleName = assetName = subAssetName = null;

    public override string ToString() => $"OrvAssetBundleData({bundleName}, {assetName}, {subAssetName})";

    public bool Equals(AssetData? other) =>
        other is not null && bundleName == other.bundleName && assetName == other.assetName && subAssetName == other.subAssetName;

    public override bool Equals(object? obj) => Equals(obj as AssetData);
    public override int GetHashCode() => HashCode.Combine(bundleName, assetName, subAssetName);

    public static bool operator ==(AssetData? a, AssetData? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(AssetData? a, AssetData? b) => !(a == b);
}
