/*
 * Builds the chest catalogue and the records of the things that can lie in chests. For each row of
 * chests.csv, Read makes one chest per arena: Make scales the amounts, Keepable moves guarantees
 * that the arena cannot honour, and Id gives the key. One lucky draw from its own table joins the
 * same dictionary. Read needs data.Arenas filled beforehand, because Keepable asks the ladder;
 * ReadThings depends on nothing but its table.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Loot;

namespace Orvane.Content.Data;

/// <summary>Chests, and the things that can lie in them.</summary>
static class Chests
{
    internal const string LuckyDrawId = nameof(ChestTypes.LuckyDraw);

    /// <summary>Every kind that arenas give; a lucky draw belongs to none.</summary>
    internal static readonly ChestTypes[] OfArenas = [.. Enum.GetValues<ChestTypes>().Where(type => type is not (ChestTypes.None or ChestTypes.LuckyDraw))];

    /// <summary>
    /// Checks looks chests up by the same method, so both sides stay together if the form changes.
    /// Kind and arena 3 give the kind's name followed by "_3".
    /// </summary>
    internal static string Id(ChestTypes type, int arena) => $"{type}_{arena}";

    internal static void Read(string folder, GameData data)
    {
        var chests = data.Model<ZarkonaChestClientDataModel>().data;
        foreach (var row in Table.Read(folder, "chests.csv"))
            for (int arena = 1; arena <= ArenaData.MAX_ARENA; arena++)
                if (!chests.TryAdd(Id(row.Name<ChestTypes>("chest"), arena), Keepable(Make(row, arena), data.Arenas)))
                    throw new ContentException($"chests.csv lists {row["chest"]} twice");
        // Both lists below come from the same rows in the same order, so an item and its tier
        // share an index. Step 1 in the table is tier 0 in the data.
        var draws = Table.Read(folder, "lucky-draw.csv");
        chests.Add(LuckyDrawId, new()
        {
            chestType = ChestTypes.LuckyDraw,
            name = "ChestTypes/LuckyDraw",
            iconPrefab = ArtNames.Chest(ChestTypes.LuckyDraw),
            possibleLoots = [.. draws.Select(row => row.Item("item"))],
            possibleLootsTier = [.. draws.Select(row => (short)(row.Int("step") - 1))],
        });
    }

    /// <summary>The table is for the first arena; each further one adds 15% of that.</summary>
    static ZarkonaChestClient Make(Row row, int arena)
    {
        // Grow works in whole numbers and drops the remainder: 10 cards become 10 * 130 / 100 = 13
        // in arena 3, while a single guaranteed card stays 1 in arena 7 (190 / 100) and would be 2
        // in arena 8 (205 / 100).
        var type = row.Name<ChestTypes>("chest");
        int Grow(int amount) => amount * (100 + 15 * (arena - 1)) / 100;
        var gold = row.Range("gold");
        var gems = row.Range("gems");
        // Gems and the time of the lock are the same in all arenas. An empty "hurry" cell becomes
        // -1, so that it differs from a price of 0.
        return new()
        {
            chestType = type,
            name = "ChestTypes/" + type,
            arenaTier = arena,
            goldMin = Grow(gold.Min),
            goldMax = Grow(gold.Max),
            gemsMin = gems.Min,
            gemsMax = gems.Max,
            totalCards = Grow(row.Int("cards")),
            guaranteedRare = Grow(row.Int("rare")),
            guaranteedEpic = Grow(row.Int("epic")),
            guaranteedLegendary = Grow(row.Int("legendary")),
            unlockSec = row.Seconds("lock"),
            quickUnlockGemCostOverride = row.IsEmpty("hurry") ? -1 : row.Int("hurry"),
            iconPrefab = ArtNames.Chest(type),
        };
    }

    /// <summary>Cards of a rarity that the arenas up to the chest's own do not have are dealt as the next lower one, and so must be promised as that.</summary>
    static ZarkonaChestClient Keepable(ZarkonaChestClient chest, ArenaData ladder)
    {
        // Legendary must come before epic, so that its cards can fall two steps. With 4 rare, 2
        // epic and 1 legendary and neither rarity found, the first step gives 3 epic and the
        // second 7 rare; the sum stays the same.
        if (!IsFound(StarUnitData.Tier.Legendary))
            (chest.guaranteedEpic, chest.guaranteedLegendary) = (chest.guaranteedEpic + chest.guaranteedLegendary, 0);
        if (!IsFound(StarUnitData.Tier.Epic))
            (chest.guaranteedRare, chest.guaranteedEpic) = (chest.guaranteedRare + chest.guaranteedEpic, 0);
        return chest;

        bool IsFound(StarUnitData.Tier rarity) =>
            ladder.tiers!.Any(arena => arena.tier <= chest.arenaTier && arena.newUnitsByRarity!.Any(heroes => heroes.Key == rarity));
    }

    /// <summary>
    /// The colour is read as a hexadecimal number, with or without "#". The name makes two text
    /// terms, the second with "Des" at its end, and both the sprite's name.
    /// </summary>
    internal static SpecTypeSettings ReadThings(string folder) => new()
    {
        settings = [.. Table.Read(folder, "things.csv").Select(row => new SpecTypeSettings.SettingData
        {
            specType = row.Name<SpecType>("thing"),
            isCanFlyup = !row.IsEmpty("flies"),
            name = "Resources/" + row["name"],
            description = $"Resources/{row["name"]}Des",
            color = Color.Hex(row.Parse("colour", text => Convert.ToUInt32(text.TrimStart('#'), 16))),
            spriteAsset = ArtNames.Thing(row["name"]),
            notNeededSpriteAsset = row["thing"] == nameof(SpecType.WATCH_AD) ? ArtNames.Thing("AdNotNeeded") : null,
        })],
    };
}
