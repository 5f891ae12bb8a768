using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Something sold for the game's own money.</summary>
public class MarketPlaceItem : StockItem, IMarketItem
{
    public LootData.Chest? cost;
    public LootData.Chest? buy;
    /// <summary>What the item may turn into.</summary>
    public LootData.Chest? upgrade;

    public MarketPlaceItem() { }

    public MarketPlaceItem(LootData.Chest? cost, LootData.Chest? buy, LootData.Chest? upgrade) =>
        (this.cost, this.buy, this.upgrade) = (cost, buy, upgrade);

    public virtual string? GetId() => null;
    public virtual string? GetName() => buy?.GetLootName();
    public virtual OrvAssetSprite? GetSpriteAsset() => null;
    public LootData.Chest? GetItem() => buy;
    public LootData.Chest? GetCost() => cost;
    public bool IsAvailable() => true;
    public bool IsHaveFirstTimeBonus() => false;
}

/// <summary>An entry of the store's catalogue: packs of gold, chests, shields.</summary>
public sealed class MarketCatalogItem : MarketPlaceItem
{
    public string? uid;
    /// <summary>Empty for the item's own name.</summary>
    public StringParamLoc name;
    public OrvAssetSprite? spriteAsset;
    public int maxBuyTimes = -1;
    /// <summary>How long until it can be bought again.</summary>
    public int cdSec = -1;

    public MarketCatalogItem() { }

    public MarketCatalogItem(
        MetaSettingsData.PurchaseCatalog id, StringParamLoc name, LootData.Chest cost, LootData.Chest buy,
        int maxBuyTimes = -1, int cdSec = -1, OrvAssetSprite? spriteAsset = null) : base(cost, buy, null)
    {
        uid = id.ToString();
        this.name = name;
        this.maxBuyTimes = maxBuyTimes;
        this.cdSec = cdSec;
        this.spriteAsset = spriteAsset;
    }

    public override string? GetId() => uid;
    public override string? GetName() => string.IsNullOrEmpty(name.term) ? base.GetName() : name.ToString();
    public override OrvAssetSprite? GetSpriteAsset() => spriteAsset;
    public override string ToString() => $"MarketCatalogItem({uid})";
}
