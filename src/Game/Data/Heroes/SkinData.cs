namespace Orvane.Zarkona.Skins;

/// <summary>Another look of one hero, with its own picture, effects and sounds.</summary>
public partial class SkinData
{
    public string skinId = null!;
    /// <summary>The template of the hero that wears it.</summary>
    public string starUnitDataId = null!;
    public SkinPrefabAsset[]? abilityPrefabs;
    public OrvAssetPrefab? sfxPrefab;

    public static SkinData? GetSkinDataById(string? id) => null;
}
