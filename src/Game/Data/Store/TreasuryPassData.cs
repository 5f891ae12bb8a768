/*
 * Describes the two forms of a daily reward pass: price, rewards, length and the prefabs that show
 * them. GetData reads it from the static data model and may give null. The methods pick the low or
 * high form, or tell from a product id which form was bought; what a player owns is kept in
 * TreasuryPassManager.
 */
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>A pass that pays something every day, in a small and a large form.</summary>
public sealed class TreasuryPassData
{
    const string OfferBundle = "meta/market/specialoffer/prefabs";

    /// <summary>
    /// Compared with the player's team level in TreasuryPassManager; in its OffForNew mode the
    /// player also needs claims left.
    /// </summary>
    public int unlockLvl;
    /// <summary>A new pass can be bought once no more days than this are left.</summary>
    public int claimsLeftToBuyMore;
    public LootData.Chest? priceLow;
    public LootData.Chest? priceHigh;
    public int mulValueLow;
    public int mulValueHigh;
    public LootData.Chest[]? instantUnlocksLow;
    public LootData.Chest[]? instantUnlocksHigh;
    public LootData.Chest[]? dailyRewardsLow;
    public LootData.Chest[]? dailyRewardsHigh;
    public LootData.Chest[]? dailyRewardsTotalLow;
    public LootData.Chest[]? dailyRewardsTotalHigh;
    public int passDaysLow;
    public int passDaysHigh;
    /// <summary>
    /// These prefabs are defaults, which stay in place unless loaded data replaces them.
    /// </summary>
    public OrvAssetPrefab? marketSetPrefab = new(OfferBundle, "MonthlyOffer_Set_Default");
    public OrvAssetPrefab? marketRowPrefab = new(OfferBundle, "MonthlyOffer_Row_Treasury");
    public OrvAssetPrefab? marketRowPurchasedPrefab = new(OfferBundle, "MonthlyOffer_Row_TreasuryPurchased");
    public OrvAssetPrefab? marketRowInfoButtonPrefab = new(OfferBundle, "MonthlyOffer_InfoButton_Treasury");
    public OrvAssetPrefab? dailyClaimDialogPrefab = new(OfferBundle, "TreasuryPassDailyClaimDialog");

    public static TreasuryPassData? GetData() => StaticDataService.GetInstanceModel<TreasuryPassDataModel>()?.data;

    /// <summary>
    /// Takes the id from prop2 of the chosen price, null if that price is not set.
    /// </summary>
    public string? GetProductId(bool isHigh) => (isHigh ? priceHigh : priceLow)?.prop2;
    public bool IsTreasuryPassLow(string productId) => IsProduct(priceLow, productId);
    public bool IsTreasuryPassHigh(string productId) => IsProduct(priceHigh, productId);
    public int GetValueMultiplier(bool isHigh) => isHigh ? mulValueHigh : mulValueLow;

    /// <summary>
    /// Either id stored in the price chest may match; a missing price matches nothing.
    /// </summary>
    static bool IsProduct(LootData.Chest? price, string productId) => price is not null && (price.prop1 == productId || price.prop2 == productId);
}

public sealed class TreasuryPassDataModel : StaticDataModel<TreasuryPassData?>
{
    public override void Reset() => data = null;
}
