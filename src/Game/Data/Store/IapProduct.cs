/*
 * Describes one product sold for real money and answers the store's questions about it. The full
 * constructor wraps the single loot in a list and derives vipValue from the price, while the
 * parameterless one leaves both for the creator to fill. Lookups and availability go by the
 * Android id, but the cost chest carries both ids.
 */
using System.Globalization;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Something sold for real money.</summary>
public sealed class IapProduct : StockItem, IMarketItem
{
    public string? idIos;
    /// <summary>The product's id in the game.</summary>
    public string? idAndroid;
    public StringParamLoc name;
    public StringParamLoc description;
    public OrvAssetSprite? spriteAsset;
    public List<LootData.Chest>? loots;
    /// <summary>In US dollars.</summary>
    public float price;
    public bool isSubscription;
    public short vipValue;

    public IapProduct() { }

    public IapProduct(
        string idIos, string idAndroid, StringParamLoc name, StringParamLoc description, LootData.Chest? loot, float price,
        bool isSubscription = false, OrvAssetSprite? spriteAsset = null)
    {
        this.idIos = idIos;
        this.idAndroid = idAndroid;
        this.name = name;
        this.description = description;
        this.spriteAsset = spriteAsset;
        this.price = price;
        this.isSubscription = isSubscription;
        loots = loot is null ? [] : [loot];
        // Rounds the price to whole dollars, then to the nearest 40, halves going up: 14.99 gives
        // 0, 19.99 gives 1 and 99.99 gives 3.
        vipValue = (short)MathF.Floor(MathF.Round(price) / 40 + 0.5f);
    }

    /// <summary>The price as the game knows it, for a store that cannot tell its own.</summary>
    public OrvStoreProduct ToOrvStoreProduct() => new(idAndroid, price.ToString("0.00", CultureInfo.InvariantCulture));

    public string? GetId() => idAndroid;
    public string GetName() => name.ToString();
    /// <summary>
    /// Hands out the first loot alone; null when the list is missing or empty.
    /// </summary>
    public LootData.Chest? GetItem() => loots?.FirstOrDefault();
    public LootData.Chest GetCost() => LootData.Chest.ChestIAPProduct(idIos, idAndroid);
    public OrvAssetSprite? GetSpriteAsset() => spriteAsset;
    /// <summary>
    /// Counts as unavailable while there is no store manager.
    /// </summary>
    public bool IsAvailable() => OrvStoreSubManager.instance?.IsAvailable(idAndroid) ?? false;

    /// <summary>The price in play money.</summary>
    public int GetButtons() => (int)MathF.Ceiling(price);
}
