using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.Content.Data;

/// <summary>The costumes, and on each hero the list of its own.</summary>
static class Skins
{
    internal static void Read(string folder, GameData data)
    {
        var skins = data.Model<SkinDataModel>().data = [];
        foreach (var row in Table.Read(folder, "skins.csv"))
            if (!skins.TryAdd(row["id"], Make(row)))
                throw new ContentException($"skins.csv: {row["id"]} is there twice");
        foreach (var hero in data.Model<StarUnitDataModel>().data)
            hero.skinIds = [.. skins.Values.Where(skin => skin.starUnitDataId == hero.unitID).Select(skin => skin.skinId)];
    }

    /// <summary>Without a figure of its own: the heroes' common one moves the skin's picture.</summary>
    static SkinData Make(Row row) => new()
    {
        skinId = row["id"],
        starUnitDataId = Heroes.Id(row["hero"]),
        rarity = row.Name<SkinRarity>("rarity"),
        skinName = $"Skin/{row["id"]}",
        skinSpriteAsset = ArtNames.Skin(row["id"]),
        abilityPrefabs = [],
    };
}
