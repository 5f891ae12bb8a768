/*
 * Builds the path under which a card's picture is stored, out of version, unit, size and a hash of
 * whatever else shapes the look. GetFullFileName puts the folder before GetShortFileName, which
 * joins version, prefix and suffix. Each part is a key letter, a dash and a value, with two
 * underscores between parts; UnitCardCacheInfo splits names by that form, so the two must change
 * together.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>A file is good for as long as the card would be given the same name. <see cref="UnitCardCacheInfo"/> takes names apart.</summary>
public sealed partial class UnitCardCacheDiskSubManager
{
    /// <summary>
    /// Filled on first use and kept for this object's life, so a later change of the version number
    /// does not reach the names.
    /// </summary>
    string? cacheFolderPath_, versionString_;

    public static int GetShardCount(IUnit unit) => UnitCardCacheSubMananger.GetShardCount(unit);

    public static string GetFileNamePrefix(PlayerUnitData? playerUnitData, StarUnitData? starUnitData) =>
        "u-" + (playerUnitData?.playerUnitId ?? starUnitData?.unitID);

    public static string GetFileNameSuffix(ObjectType poolType, PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height,
        int overlayCameraPixelHeight, bool isLowRes)
    {
        // Only a player's own hero has these parts. A name without the language part therefore
        // tells DeleteIfStale to look for the hero's template instead.
        string state = playerUnitData is not { } hero ? ""
            : $"__l-{hero.lvl}__s-{GetShardCount(hero)}__S-{hero.GetSkinData()?.skinId ?? "null"}__c-{LanguageManager.GetCurrentLanguageCode()}";
        return $"__p-{poolType}{state}__w-{width}__h-{height}__o-{overlayCameraPixelHeight}__k-{LookOf((IUnit?)playerUnitData ?? starUnitData!)}"
            + (isLowRes ? "__r-low.png" : "__r-hi.png");
    }

    public string GetCacheFolderPath() => cacheFolderPath_ ??= DataPath.persistentDataPath + "/UIUnitCardCache";

    public int GetBundleVersion() => int.Parse(BuildInfo.Get(BuildInfo.Version), CultureInfo.InvariantCulture);

    public string GetVersionString() => versionString_ ??= $"v-{ABTestManager.Current.UIUnitCardCacheVerionNum}__b-{GetBundleVersion()}__";

    public string GetShortFileName(ObjectType poolType, PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height,
        int overlayCameraPixelHeight, bool isLowRes) =>
        GetVersionString() + GetFileNamePrefix(playerUnitData, starUnitData)
        + GetFileNameSuffix(poolType, playerUnitData, starUnitData, width, height, overlayCameraPixelHeight, isLowRes);

    /// <summary>Ids come from the server, and must not lead out of the folder.</summary>
    public string GetFullFileName(ObjectType poolType, PlayerUnitData? playerUnitData, StarUnitData? starUnitData, int width, int height,
        int overlayCameraPixelHeight, bool isLowRes) =>
        GetCacheFolderPath() + "/"
        + Path.GetFileName(GetShortFileName(poolType, playerUnitData, starUnitData, width, height, overlayCameraPixelHeight, isLowRes));

    /// <summary>A mark of what can change without a new version: the code, downloaded art, and the hero's data and name.</summary>
    static string LookOf(IUnit unit)
    {
        // The template must exist; Wanted and DeleteIfStale leave out units without one before
        // they ask for a name.
        var hero = unit.GetStarUnitData()!;
        string facts = string.Join('|', typeof(UnitCardCacheSetup).Module.ModuleVersionId, Changed(Look.KitBundle), Changed(BundleOf(unit)),
            LanguageManager.GetCurrentLanguageCode(), hero.GetName(), hero.element, hero.GetStarLevel(), (unit as PlayerUnitData)?.GetShardsNeededToLevelUp());
        // The first four bytes become eight hex digits, which keeps names short.
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(facts)), 0, 4);

        // A bundle without a file counts as 0, so its arrival alone changes the hash and with it
        // the name.
        static long Changed(string bundle) => OrvAssetBundle.GetBundleLoadPath(bundle) is { } file ? File.GetLastWriteTimeUtc(file).Ticks : 0;
    }
}
