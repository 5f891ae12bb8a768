/*
 * Describes hero skins and keeps them by id. SkinDataModel takes skins one at a time through
 * SetValue, and the static look-ups on SkinData reach that model through StaticDataService, giving
 * null when it is absent. Sprite bundle names are adapted to the device when the sprite is asked
 * for.
 */
using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Skins;

public enum SkinRarity
{
    T1 = 0,
    T2 = 1,
    T3 = 2,
}

/// <summary>Another look of one hero, with its own picture, figure, effects and sounds.</summary>
public sealed class SkinData
{
    public string skinId = null!;
    /// <summary>The template of the hero that wears it.</summary>
    public string starUnitDataId = null!;
    public SkinRarity rarity;
    public StringParamLoc skinName;
    public OrvAssetPrefab? skinPrefab;
    /// <summary>As it was written; see <see cref="GetSpriteAsset"/>.</summary>
    public OrvAssetSprite? skinSpriteAsset;
    public SkinPrefabAsset[]? abilityPrefabs;
    public OrvAssetPrefab? sfxPrefab;

    public static SkinData? GetSkinDataById(string? id) => StaticDataService.GetInstanceModel<SkinDataModel>()?.GetSkinDataById(id);

    /// <summary>
    /// Compares names after GetSpriteAsset has set the variant, so the argument must carry this
    /// device's extension. It scans the skins one by one and returns the first match.
    /// </summary>
    public static SkinData? GetSkinDataByAssetBundleName(string assetBundleFileName)
    {
        foreach (var skin in StaticDataService.GetInstanceModel<SkinDataModel>()?.data.Values ?? Enumerable.Empty<SkinData>())
            if (skin.GetSpriteAsset()?.spriteBundleName == assetBundleFileName)
                return skin;
        return null;
    }

    /// <summary>The skin's picture, in the resolution that this device uses.</summary>
    public OrvAssetSprite? GetSpriteAsset()
    {
        // Only names ending in .sd or .hd change; others stay as written. The shared asset object
        // is updated in place, so asking again is harmless.
        if (skinSpriteAsset?.spriteBundleName is { } name && Path.GetExtension(name) is ".sd" or ".hd")
            skinSpriteAsset.spriteBundleName = Path.ChangeExtension(name, OrvAssetBundle.GetVariantAssetBundleNameExtension());
        return skinSpriteAsset;
    }
}

public sealed class SkinDataModel : StaticDataModel<Dictionary<string, SkinData>>
{
    public override void Reset() => data = [];

    public override void SetValue(object? value)
    {
        // Null fails this pattern too, so it throws like a wrong type.
        if (value is not SkinData skin)
            throw new ArgumentException("[SkinDataModel].SetValue skinData is null");
        // On a duplicate id the first skin stays stored.
        if (!data.TryAdd(skin.skinId, skin))
            throw new ArgumentException("[SkinDataModel].SetValue skinId must be unique: " + skin.skinId);
    }

    public SkinData? GetSkinDataById(string? id) => id == null ? null : data.GetValueOrDefault(id);
}
