using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona.Arena;

/// <summary>One arena of the ladder: what it takes to get there, and what it gives.</summary>
public sealed class ArenaTier
{
    public int tier;
    public int trophies;
    /// <summary>Above 0 for leagues only.</summary>
    public int seasonId;
    public StringParamLoc name;
    public OrvAssetPrefab? arenaBgPrefab;
    public string? dynamicMarketId;
    public KeyValuePair<StarUnitData.Tier, string[]>[]? newUnitsByRarity;
    public KeyValuePair<ChestTypes, string>[]? chestTypeToId;
    public LootData.Chest? victoryGold;
    public int victoryGoldMaxPerDay = 20;
    public ArenaTierSubNode[]? subNodes;
    public ArenaDonationOptions? donationOptions;

    public LootData.Chest? GetVictoryGold() => victoryGold;
    public int GetVictoryGoldDailyMaxTimes() => victoryGoldMaxPerDay;

    public List<ZarkonaChestClient> GetClientChests() =>
        [.. (chestTypeToId ?? []).OrderBy(pair => pair.Key).Select(pair => ZarkonaChestClient.GetById(pair.Value)).OfType<ZarkonaChestClient>()];

    public ZarkonaChestClient? GetChestByType(ChestTypes type) =>
        ZarkonaChestClient.GetById(Array.Find(chestTypeToId ?? [], pair => pair.Key == type).Value);

    public ArenaTierSubNode? GetSubTier(int subTier) => Array.Find(subNodes ?? [], node => node.subTier == subTier);

    public int GetGuildDonationLimit(StarUnitData.Tier rarity) => donationOptions?.donationLimit?.ElementAtOrDefault((int)rarity) ?? 0;
    public int GetGuildRequestLimit(StarUnitData.Tier rarity) => donationOptions?.requestLimit?.ElementAtOrDefault((int)rarity) ?? 0;
    public int GetDailyDonationPointLimit() => donationOptions?.dailyPointLimit ?? 0;

    internal bool HasNewUnit(string templateId) =>
        Array.Exists(newUnitsByRarity ?? [], pair => Array.IndexOf(pair.Value ?? [], templateId) >= 0);
}

/// <summary>A step inside an arena that pays a reward.</summary>
public sealed class ArenaTierSubNode
{
    public int subTier;
    public int trophies;
    /// <summary>One reward for each group of players.</summary>
    public LootData.Chest[]? rewardCohortized;

    public LootData.Chest? GetReward() => rewardCohortized is { Length: > 0 } ? rewardCohortized[CurrentPlayer.uid % rewardCohortized.Length] : null;
}

/// <summary>How many cards the members of a guild may ask for and give away.</summary>
public sealed class ArenaDonationOptions
{
    /// <summary>By rarity.</summary>
    public int[]? donationLimit;
    public int[]? requestLimit;
    public int dailyPointLimit;

    public static ArenaDonationOptions Create(int[] donationLimit, int[] requestLimit, int dailyPointLimit) =>
        new() { donationLimit = [.. donationLimit], requestLimit = [.. requestLimit], dailyPointLimit = dailyPointLimit };
}
