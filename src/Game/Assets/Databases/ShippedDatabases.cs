using Orvane.Mordrel.Constants;
using Orvane.Zarkona;

namespace Orvane.Mordrel;

/// <summary>The sprite databases that ship with the game, by the paths that screens know them by.</summary>
static class ShippedDatabases
{
    const string Kit = "ui/kit/textures.hd", Things = "ui/things/textures.hd";

    public static SpriteDatabase? Find(string path) => path switch
    {
        SpriteDatabase.PATH_ASCENSION => Ascension(),
        SpriteDatabase.PATH_RESOURCES => GameResources(),
        _ => null,
    };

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
            database.AddAsset($"{type}", LootData.Settings.GetSetting(type)?.spriteAsset);
        database.AddAsset("PVP_SCORE", new(Things, "Trophy"));
        return database;
    }
}
