/*
 * Builds the asset bundle and sprite names of a hero from assetName, and keeps the sprite
 * reference made from them. The star level passed in does not alter a name, because the suffix is
 * fixed.
 */
namespace Orvane.Zarkona;

public partial class StarUnitData
{
    /// <summary>Every picture is drawn for one star; the names still carry it.</summary>
    const string AST_1 = "1";

    OrvAssetSprite? spriteAsset;

    public string AssetBundleName() => AssetBundleName(UIUnitImage.UiType.FullFigure, 1, true);
    public string AssetName() => AssetName(UIUnitImage.UiType.HeadIcon, 1);

    public string AssetBundleName(UIUnitImage.UiType uiType, int curStarLvl, bool isLowerCaps)
    {
        // For assetName Wolf and a full figure this gives units/Wolf_zip/unit_1 plus the device's
        // variant extension, lower-cased as a whole if asked.
        string name = $"units/{assetName}_zip/unit_";
        if (uiType != UIUnitImage.UiType.Animated)
            name += GetSuffixAssetBundle(curStarLvl) + OrvAssetBundle.GetVariantAssetBundleNameExtension();
        return isLowerCaps ? name.ToLowerInvariant() : name;
    }

    public string AssetName(UIUnitImage.UiType uiType, int curStarLvl) => assetName + "_" + AST_1;
    public string GetSuffixAssetBundle(int curStarLvl) => AST_1;

    /// <summary>
    /// Created on first use and then kept, so a later change to assetName does not reach it.
    /// </summary>
    public OrvAssetSprite GetSpriteAsset() => spriteAsset ??= new OrvAssetSprite(AssetBundleName(), AssetName());

    /// <summary>The figure that every hero without one of its own uses.</summary>
    public static OrvAssetPrefab GetDefaultUnitPrefab() => ABTestManager.Current.defaultUnitPrefab ?? new("matchboard/prefabs", "AnimatedUnitImage");
}
