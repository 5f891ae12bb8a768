/*
 * Maps short ids to prefab and sprite references, in one kind of database for each. The static
 * GetAsset methods fetch a database through Resources or from a bundle and then search its
 * presets, a plain list in which the first match wins. A full path packs the database's path and
 * the id into one string, which GetAssetByFullPath splits before it goes the same way. A missing
 * database, preset or id comes out as null.
 */
using Orvane.Engine;

namespace Orvane.Mordrel;

/// <summary>Finds assets by short ids. A database ships with the game under a path, or lies in a bundle.</summary>
public abstract class AssetDatabase
{
    public const char s_pathDelimeter = '|';

    public static string GetAssetFullPath(string databasePath, string assetId) => databasePath + s_pathDelimeter + assetId;

    /// <summary>
    /// Needs a delimiter: "A|b" gives A and b, "A" alone gives two nulls, and in "A|b|c" the c is
    /// dropped.
    /// </summary>
    public static void GetAssetPathsFromFullPath(string? fullPath, out string? databasePath, out string? assetId) =>
        (databasePath, assetId) = fullPath?.Split(s_pathDelimeter) is [var path, var id, ..] ? (path, id) : (null, null);

    public static T? GetAssetDatabase<T>(string? dbResourcePath) where T : AssetDatabase =>
        string.IsNullOrEmpty(dbResourcePath) ? null : Resources.Load<T>(dbResourcePath);

    public static T? GetAssetDatabase<T>(AssetData? dbBundleAssetData) where T : AssetDatabase =>
        dbBundleAssetData?.IsValid() == true ? dbBundleAssetData.Load<T>() : null;
}

public sealed class PrefabDatabase : AssetDatabase
{
    public sealed class Preset
    {
        public string? id;
        public OrvAssetPrefab? data;
    }

    public const string PATH_COREGAME = "AssetDatabases/PrefabDatabase_CoreGame";
    public const string PATH_METAGAME = "AssetDatabases/PrefabDatabase_MetaGame";
    public const string PATH_TOOLTIPS = "AssetDatabases/PrefabDatabase_Tooltips";

    public List<Preset> presets = [];

    public OrvAssetPrefab? GetData(string? id) => presets.Find(preset => preset.id == id)?.data;

    /// <summary>
    /// The id is tested first, so that no database is loaded for an empty one.
    /// </summary>
    public static OrvAssetPrefab? GetAsset(string? databasePath, string? assetId) =>
        string.IsNullOrEmpty(assetId) ? null : GetAssetDatabase<PrefabDatabase>(databasePath)?.GetData(assetId);

    public static OrvAssetPrefab? GetAssetByFullPath(string? fullPath)
    {
        GetAssetPathsFromFullPath(fullPath, out var path, out var id);
        return GetAsset(path, id);
    }
}

public sealed class SpriteDatabase : AssetDatabase
{
    public sealed class Preset
    {
        public string? id;
        public OrvAssetSprite? data;

        public Preset() { }

        public Preset(string id, OrvAssetSprite data) => (this.id, this.data) = (id, data);
    }

    /// <summary>
    /// FindSprites in ShippedDatabases answers to these paths and gives null for others, so a new
    /// shipped database needs a case there too.
    /// </summary>
    public const string PATH_BUBBLES = "Sprites/SpriteDatabase_Bubbles";
    public const string PATH_BUBBLES_RST = "Sprites/SpriteDatabase_BubblesRST";
    public const string PATH_RESOURCES = "Sprites/SpriteDatabase_Resources";
    public const string PATH_UI = "Sprites/SpriteDatabase_UI";
    public const string PATH_BUTTONS = "Sprites/SpriteDatabase_Buttons";
    public const string PATH_HERO_TYPES = "Sprites/SpriteDatabase_HeroTypes";
    public const string PATH_ASCENSION = "Sprites/SpriteDatabase_Ascension";
    public const string PATH_CHESTS = "Sprites/SpriteDatabase_Chests";
    public const string PATH_MASCOTS = "Sprites/SpriteDatabase_Mascots";
    public const string PATH_MASCOTS_ICONS = "Sprites/SpriteDatabase_Mascots_Icons";

    public List<Preset> presets = [];

    public OrvAssetSprite? GetData(string? id) => string.IsNullOrEmpty(id) ? null : presets.Find(preset => preset.id == id)?.data;

    public bool HasAsset(string? assetId) => presets.Exists(preset => preset.id == assetId);

    /// <summary>The id of a sprite that is in use somewhere.</summary>
    public string? GetAssetId(Sprite? sprite)
    {
        foreach (var preset in presets)
        {
            var found = preset.data?.GetSprite();
            // Given back at once, so the search leaves no use of its own behind; the comparison
            // needs only the reference.
            preset.data?.UnloadSprite(found);
            if (found != null && found == sprite)
                return preset.id;
        }
        return null;
    }

    /// <summary>Adds an entry and gives its id, which has a number behind it when the wanted one is taken.</summary>
    public string? AddAsset(string? id, OrvAssetSprite? assetData)
    {
        // Nothing is added then. GameResources passes null for a type without a setting, which
        // therefore gets no entry.
        if (string.IsNullOrEmpty(id) || assetData == null)
            return null;
        string free = id;
        // With "Gold" taken the new id is "Gold (1)", and with that taken too "Gold (2)", so an
        // entry added here never hides behind an earlier one in GetData.
        for (int n = 1; HasAsset(free); n++)
            free = $"{id} ({n})";
        presets.Add(new(free, assetData));
        return free;
    }

    public static OrvAssetSprite? GetAsset(string? databasePath, string? assetId) => GetAssetDatabase<SpriteDatabase>(databasePath)?.GetData(assetId);

    /// <summary>An entry of a database in a bundle, which needn't stay for it.</summary>
    public static OrvAssetSprite? GetAsset(AssetData? dbBundleAssetData, string? assetId)
    {
        // The entry is looked up before the unload, since the search reads the presets of the
        // loaded database.
        var found = GetAssetDatabase<SpriteDatabase>(dbBundleAssetData)?.GetData(assetId);
        dbBundleAssetData?.Unload<SpriteDatabase>();
        return found;
    }

    public static OrvAssetSprite? GetAssetByFullPath(string? fullPath)
    {
        GetAssetPathsFromFullPath(fullPath, out var path, out var id);
        return GetAsset(path, id);
    }
}
