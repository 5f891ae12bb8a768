namespace Orvane.Zarkona.Skins;

/// <summary>An effect that a skin shows in place of the hero's own.</summary>
public sealed class SkinPrefabAsset
{
    public string id = null!;
    public OrvAssetPrefab? prefab;

    public static SkinPrefabAsset Create(string id, OrvAssetPrefab? prefab) => string.IsNullOrEmpty(id)
        ? throw new ArgumentException("Invalid id null")
        : new() { id = id, prefab = prefab };
}
