/*
 * Builds the arena list from arenas.csv and, from the same rows, sets the number of market slots
 * for each arena. Read works out how many trophies each arena spans, Make fills in the arena, and
 * Steps spreads its rewards over that span. The heroes must already be in StarUnitDataModel,
 * because new heroes are grouped by the tier found there. Rows have to stand in rising order of
 * trophies, as each arena ends where the next row begins.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Loot;

namespace Orvane.Content.Data;

/// <summary>The arenas, from the first field to the last league.</summary>
static class Ladder
{
    const int LastArenaHeight = 400;

    internal static ArenaData Read(string folder, GameData data)
    {
        var rows = Table.Read(folder, "arenas.csv");
        data.Model<DynamicMarketClientDataModel>().data = new() { numSlotsByArenaTier = [.. rows.Select(row => row.Int("deals"))] };
        var heroes = data.Model<StarUnitDataModel>().data;
        var tiers = new ArenaTier[rows.Count];
        for (int i = 0; i < rows.Count; i++)
        {
            int start = rows[i].Int("trophies");
            // Rows at 1000 and 1300 trophies give the first a height of 300; the last row has no
            // successor and gets LastArenaHeight.
            int next = i + 1 < rows.Count ? rows[i + 1].Int("trophies") : start + LastArenaHeight;
            tiers[i] = Make(rows[i], next - start, heroes);
        }
        // The cutoff is where the first league starts, or 0 when the table has no league.
        return new() { tiers = tiers, mmrCutoff = Array.Find(tiers, tier => tier.seasonId > 0)?.trophies ?? 0 };
    }

    static ArenaTier Make(Row row, int height, List<StarUnitData> heroes)
    {
        int tier = row.Int("arena");
        // Leagues count from 1 for their background: the tier equal to CHALLENGER_START_TIER takes
        // "league1".
        bool isLeague = tier >= ArenaData.CHALLENGER_START_TIER;
        return new()
        {
            tier = tier,
            trophies = row.Int("trophies"),
            seasonId = isLeague ? 1 : 0,
            name = "ArenaName/" + row["place"],
            arenaBgPrefab = ArtNames.ArenaBackground(isLeague ? $"league{tier - ArenaData.CHALLENGER_START_TIER + 1}" : row["place"]),
            newUnitsByRarity = [.. row.Words("new heroes").Select(Heroes.Id).GroupBy(id => FindTier(id, heroes)).OrderBy(group => group.Key)
                .Select(group => KeyValuePair.Create(group.Key, group.ToArray()))],
            chestTypeToId = [.. Chests.OfArenas.Select(type => KeyValuePair.Create(type, Chests.Id(type, tier)))],
            victoryGold = LootData.Chest.ChestGold(row.Int("gold")),
            subNodes = Steps(row, tier, height),
            donationOptions = ArenaDonationOptions.Create(
                donationLimit: [4 + tier / 3, 1 + tier / 6, 1, 0], requestLimit: [8 + 2 * tier, 2 + tier / 2, tier / 5, 0], 100 + 20 * tier),
        };
    }

    /// <summary>A hero that nobody knows is reported by the checks.</summary>
    static StarUnitData.Tier FindTier(string id, List<StarUnitData> heroes) => heroes.Find(hero => hero.unitID == id)?.tier ?? StarUnitData.Tier.Common;

    /// <summary>The rewards on the way through an arena lie equally far apart.</summary>
    static ArenaTierSubNode[] Steps(Row row, int tier, int height)
    {
        var rewards = row.ItemList("steps");
        // Dividing by one more than the number of rewards keeps the last one short of the next
        // arena. Three rewards in an arena from 1000 with height 400 lie at 1100, 1200 and 1300.
        return [.. rewards.Select((reward, i) => new ArenaTierSubNode
        {
            subTier = i + 1,
            trophies = row.Int("trophies") + height * (i + 1) / (rewards.Length + 1),
            rewardCohortized = [InArena(reward, tier)],
        })];
    }

    /// <summary>
    /// Arena chests take the tier of the arena they are won in, since the table's text does not
    /// carry it.
    /// </summary>
    static LootData.Chest InArena(LootData.Chest item, int tier)
    {
        if (item.specType.IsArenaChest())
            item.dropLvl = tier;
        return item;
    }
}
