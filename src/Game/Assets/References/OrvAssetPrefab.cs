namespace Orvane;

/// <summary>
/// Names a scene-object template: by a path in the shipped resources, by bundle and asset name, or by an entry of a
/// prefab database. Equal references name the same template.
/// </summary>
public sealed partial class OrvAssetPrefab : IEquatable<OrvAssetPrefab>
{
    public AssetLoadType assetType;
    public string? prefabResourcePath;
    public string? prefabBundleName;
    public string? prefabAssetName;
    public string? prefabDatabasePath;
    public string? prefabDatabaseId;

    public OrvAssetPrefab() { }

    public OrvAssetPrefab(string bundleName, string assetName)
    {
        assetType = AssetLoadType.AssetBundle;
        prefabBundleName = bundleName;
        prefabAssetName = assetName;
    }

    public bool Equals(OrvAssetPrefab? other) =>
        other is not null && assetType == other.assetType && assetType switch
        {
            AssetLoadType.Standard => true,
            AssetLoadType.Resources => prefabResourcePath == other.prefabResourcePath,
            AssetLoadType.AssetBundle => prefabBundleName == other.prefabBundleName && prefabAssetName == other.prefabAssetName,
            AssetLoadType.Database => prefabDatabaseId == other.prefabDatabaseId && prefabDatabasePath == other.prefabDatabasePath,
            _ => false,
        };

    public override bool Equals(object? obj) => Equals(obj as OrvAssetPrefab);

    public override int GetHashCode() => assetType switch
    {
        AssetLoadType.Resources => HashCode.Combine(assetType, prefabResourcePath),
        AssetLoadType.AssetBundle => HashCode.Combine(assetType, prefabBundleName, prefabAssetName),
        AssetLoadType.Database => HashCode.Combine(assetType, prefabDatabasePath, prefabDatabaseId),
        _ => HashCode.Combine(assetType),
    };

    public static bool operator ==(OrvAssetPrefab? a, OrvAssetPrefab? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(OrvAssetPrefab? a, OrvAssetPrefab? b) => !(a == b);
}
