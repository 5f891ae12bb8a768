using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Zarkona;

namespace Orvane.Mordrel;

/// <summary>The databases that ship with the game, by the paths that screens know them by.</summary>
static class ShippedDatabases
{
    public const string HeroTypeBundle = "ui/herotypes/textures.hd";

    const string Kit = "ui/kit/textures.hd", Things = "ui/things/textures.hd";

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Screens ask the engine's resources for these before any class of ours has been touched.")]
    internal static void Provide()
    {
        Resources.Provide(FindSprites);
        Resources.Provide(FindPrefabs);
    }

    /// <summary>No screen asks for a template by an id yet, so these start empty.</summary>
    static PrefabDatabase? FindPrefabs(string path) =>
        path is PrefabDatabase.PATH_COREGAME or PrefabDatabase.PATH_METAGAME or PrefabDatabase.PATH_TOOLTIPS ? new() : null;

    static SpriteDatabase? FindSprites(string path) => path switch
    {
        SpriteDatabase.PATH_ASCENSION => Ascension(),
        SpriteDatabase.PATH_RESOURCES => GameResources(),
        SpriteDatabase.PATH_HERO_TYPES => HeroTypes(),
        // No screen asks these for a picture yet.
        SpriteDatabase.PATH_UI or SpriteDatabase.PATH_BUTTONS or SpriteDatabase.PATH_CHESTS or SpriteDatabase.PATH_BUBBLES
            or SpriteDatabase.PATH_BUBBLES_RST or SpriteDatabase.PATH_MASCOTS or SpriteDatabase.PATH_MASCOTS_ICONS => new(),
        _ => null,
    };

    /// <summary>Each class in each single element, and in none.</summary>
    static SpriteDatabase HeroTypes()
    {
        var database = new SpriteDatabase();
        foreach (var type in Enum.GetValues<StarUnitData.HeroType>().Where(static type => type != StarUnitData.HeroType.None))
            foreach (string element in (string[])["", "R", "G", "B", "Y", "P"])
                database.AddAsset(type + element, new(HeroTypeBundle, $"HeroType_{type}_{element}"));
        return database;
    }

    /// <summary>A frame for each second step, since a "Plus" shares that of the one below, for heroes and for their shards.</summary>
    static SpriteDatabase Ascension()
    {
        var database = new SpriteDatabase();
        foreach (var level in Enum.GetValues<AscensionLevel.Type>())
            if ((int)level % 2 == 0)
                foreach (string id in (string[])[$"{level}", $"{level}Shard"])
                    database.AddAsset(id, new(Kit, "Frame_" + id));
        return database;
    }

    /// <summary>Everything that the game counts, as its settings picture it, and the score of battles between players.</summary>
    static SpriteDatabase GameResources()
    {
        var database = new SpriteDatabase();
        foreach (var type in Enum.GetValues<SpecType>())
            database.AddAsset($"{type}", LootData.SpecTypeSettings.GetSetting(type)?.spriteAsset);
        database.AddAsset("PVP_SCORE", new(Things, "Trophy"));
        return database;
    }
}
