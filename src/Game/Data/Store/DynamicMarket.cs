using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;

namespace Orvane.Zarkona.DynamicMarket;

/// <summary>One player's deals of one day.</summary>
public sealed class DynamicMarket
{
    public int version;
    public DateTimeOffset end;
    public DynamicMarketSlot[]? slots;

    public DynamicMarketSlot? GetSlotByIndex(int index) => slots?.ElementAtOrDefault(index);
    public DynamicMarketSlot? GetSlotById(string? uuid) => Array.Find(slots ?? [], slot => slot.id == uuid);
}

/// <summary>One deal, which can be bought only so often.</summary>
public sealed class DynamicMarketSlot : IMarketItem
{
    public string? id;
    public LootData.Chest? buy;
    public LootData.Chest? cost;
    /// <summary>What an advert turns it into.</summary>
    public LootData.Chest? upgrade;
    public int buyCount;
    public int maxBuyCount;

    public string? GetId() => id;
    public string? GetName() => buy?.GetLootName();
    public LootData.Chest? GetItem() => buy;
    public LootData.Chest? GetCost() => cost;
    public OrvAssetSprite? GetSpriteAsset() => null;
    public StringParamLoc GetTooltipTitle() => "";
    public StringParamLoc GetTooltipDescription() => "";
    public bool IsUpgradeable() => upgrade != null;
}

/// <summary>What the server lays into one place of the daily deals. Cards of a rarity become those of one hero.</summary>
public sealed class DealRule
{
    public LootData.Chest buy = new();
    /// <summary>For cards, of each one.</summary>
    public LootData.Chest? cost;
    /// <summary>By this share it is more in each further arena.</summary>
    public float growth;
    /// <summary>So many times as much for an advert.</summary>
    public int upgradeFactor;
    public DealRule? onSundays;
}
