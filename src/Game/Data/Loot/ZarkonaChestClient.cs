using Orvane.Mordrel.Localize;

namespace Orvane.Zarkona.Loot;

/// <summary>One kind of chest of one arena: what may lie in it and how long its lock takes.</summary>
public sealed class ZarkonaChestClient
{
    public ChestTypes chestType;
    public StringParamLoc name;
    public int arenaTier;
    public int goldMin;
    public int goldMax;
    public int gemsMin;
    public int gemsMax;
    public int totalCards;
    /// <summary>Cards of at least this rarity that always lie in it.</summary>
    public int guaranteedRare;
    public int guaranteedEpic;
    public int guaranteedLegendary;
    public int unlockSec;
    public bool isTickDown = true;
    /// <summary>Gems to open it at once; -1 for the price by time.</summary>
    public int quickUnlockGemCostOverride = -1;
    /// <summary>What a lucky draw chooses from.</summary>
    public LootData.Chest[]? possibleLoots;
    public short[]? possibleLootsTier;
    public OrvAssetPrefab? iconPrefab;
    public OrvAssetPrefab? instantIconPrefab;

    public static ZarkonaChestClient Create(
        ChestTypes chestType, StringParamLoc name, OrvAssetPrefab? iconPrefab, int arenaTier, int unlockSec, int goldMin, int goldMax,
        int gemsMin, int gemsMax, int totalCards, int guaranteedRare, int guaranteedEpic, int guaranteedLegendary,
        bool isTickDown = true, int quickUnlockGemCostOverride = -1, OrvAssetPrefab? instantIconPrefab = null) => new()
        {
            chestType = chestType, name = name, iconPrefab = iconPrefab, arenaTier = arenaTier, unlockSec = unlockSec,
            goldMin = goldMin, goldMax = goldMax, gemsMin = gemsMin, gemsMax = gemsMax, totalCards = totalCards,
            guaranteedRare = guaranteedRare, guaranteedEpic = guaranteedEpic, guaranteedLegendary = guaranteedLegendary,
            isTickDown = isTickDown, quickUnlockGemCostOverride = quickUnlockGemCostOverride, instantIconPrefab = instantIconPrefab,
        };

    public static ZarkonaChestClient? GetById(string? id) =>
        id == null ? null : StaticDataService.GetInstanceModel<ZarkonaChestClientDataModel>()?.data.GetValueOrDefault(id);
}

/// <summary>All chests by id.</summary>
public sealed class ZarkonaChestClientDataModel : StaticDataModel<Dictionary<string, ZarkonaChestClient>>
{
    public override void Reset() => data = [];
}
