/*
 * Reads the layout record of one hero picture from JSON and holds it as plain fields. The overload
 * of Get that takes a unit finds the name of its full-figure picture for the star level and passes
 * it to the overload that takes names. That one tries the asset bundle, then a JSON file, and
 * hands the text to FromJson. Where neither has any text, the caller gets null or, on request, a
 * new record with default values.
 */
using System.Numerics;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>Where things are on one picture of a hero: its boxes, its banners and the points that effects can hold on to.</summary>
public sealed class UnitAssetData
{
    public enum Location { Center = 0, Overhead = 1, Ground = 2, HealthBar = 3, Weapon = 4, Head = 5 }

    /// <summary>Marks what an artist's tool should not copy from one picture to the next.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    public sealed class UniqueSettingAttribute : Attribute;

    const string Bundles = "unitassetdata_zip/";

    [UniqueSetting] public string? unitID, assetName;
    [UniqueSetting] public AssetData? animAsset;
    public string animSkin = "default";
    public Vector2 spritePosition, spriteScale = Vector2.One;
    public Vector2 hitBoxOffset, hitBoxSize = Vector2.One;
    /// <summary>
    /// Null means that no box was given, which a zero vector could not express.
    /// </summary>
    public Vector2? displayBoxOffset, displayBoxSize;
    public Vector2 hBannerPos, vBannerPos;
    public Quaternion hBannerRot = Quaternion.Identity, vBannerRot = Quaternion.Identity;
    public float? hBannerSize, vBannerSize;
    public bool isBigUnit;
    public Vector2 targetCircleLocalPos = Vector2.One, targetCircleScale = Vector2.One;
    public Dictionary<Location, Vector2> locators = [];
    public int originalWidth = 1024, originalHeight = 1024, originalPixelPerUnit = 100;

    public Vector2 layoutSize => hitBoxSize;

    /// <summary>
    /// The offset is the middle of the box, so half the height is added: offset 0.5 and height 2
    /// give 1.5.
    /// </summary>
    public float top => hitBoxOffset.Y + hitBoxSize.Y / 2;

    public static UnitAssetData? Get(StarUnitData starUnitData, int starLevel, bool createIfMissing = false, bool forceReload = false, bool isSetup = false) =>
        Get(starUnitData.unitID, starUnitData.AssetName(UIUnitImage.UiType.FullFigure, starLevel), createIfMissing, forceReload, isSetup);

    /// <summary>From the picture's bundle, or where there is none from its file. It is read anew each time.</summary>
    public static UnitAssetData? Get(string unitID, string assetName, bool createIfMissing = false, bool forceReload = false, bool isSetup = false)
    {
        // Only the bundle's name is put in lower case: Hero_A is sought in
        // unitassetdata_zip/hero_a, but its file is Hero_A.json.
        string bundle = Bundles + assetName.ToLowerInvariant(), file = GetJsonFilePath(assetName, isSetup);
        string? json = null;
        // A bundle that exists but yields no text still falls through to the file. The asset can
        // be given back at once because the local keeps the string alive for parsing.
        if (OrvAssetBundle.HasBundle(bundle) && (json = OrvAssetBundle.LoadAsset<string>(bundle, assetName)) != null)
            OrvAssetBundle.UnloadAsset(json, bundle, assetName);
        else if (File.Exists(file))
            json = File.ReadAllText(file);
        return json != null ? FromJson(json) : createIfMissing ? new() { unitID = unitID, assetName = assetName } : null;
    }

    public static UnitAssetData FromJson(string jsonString)
    {
        try
        {
            // A null result is replaced by default data, so callers of FromJson need no null
            // check.
            return FullSerializerUtil.Deserialize<UnitAssetData>(jsonString) ?? new();
        }
        catch (JsonException)
        {
            // Malformed JSON is logged and answered with defaults, which have neither unitID nor
            // assetName. Other exceptions reach the caller.
            OrvDebug.LogWarning("[UnitAssetData].FromJson failed to deserialize data: " + jsonString);
            return new();
        }
    }

    public static string GetJsonFilePath(string assetName, bool isSetup) =>
        (isSetup ? Paths.Shipped + "/GameData/Shared/UnitAssetData/" : $"{DataPath.persistentDataPath}/AssetBundles/{Bundles}") + assetName + ".json";

    public StarUnitData? GetUnitData() => StarUnitData.GetByTemplateID(unitID);
}
