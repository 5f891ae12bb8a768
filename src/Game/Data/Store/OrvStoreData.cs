/*
 * Holds the store's catalogue and finds entries in it by index or id. GetData fetches it from the
 * static data model and gives null when the model or its data is absent. GetIAPProductById
 * searches iapProducts alone, whereas FindMoneyProduct goes through GetMoneyProducts and so also
 * reaches the special offers and passes.
 */
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Everything the store sells at fixed prices.</summary>
public sealed class OrvStoreData
{
    public IapProduct[]? iapProducts;
    public IapProduct[]? iapSpecialOffers;
    public IapProduct? iapBattlePass;
    public IapProduct? iapBattlePassLow;
    public IapProduct? iapBattlePassHigh;
    public IapProduct? iapRoyalPassLow;
    public IapProduct? iapRoyalPassHigh;
    public MarketCatalogItem[]? goldProducts;
    public MarketCatalogItem[]? chestProducts;
    public MarketCatalogItem[]? shieldProducts;

    public static OrvStoreData? GetData() => StaticDataService.GetInstanceModel<OrvStoreDataModel>()?.data;

    public int GetGoldProductCount() => goldProducts?.Length ?? 0;
    /// <summary>
    /// An index outside the list, negative ones included, gives null instead of throwing.
    /// </summary>
    public MarketCatalogItem? GetGoldProductByIndex(int index) => goldProducts?.ElementAtOrDefault(index);
    public MarketCatalogItem? GetGoldProductById(string productId) => Array.Find(goldProducts ?? [], product => product.GetId() == productId);
    public int GetIAPProductCount() => iapProducts?.Length ?? 0;
    public IapProduct? GetIAPProductByIndex(int index) => iapProducts?.ElementAtOrDefault(index);
    public IapProduct? GetIAPProductById(string productId) => Array.Find(iapProducts ?? [], product => product.GetId() == productId);
    /// <summary>The price as the catalogue has it.</summary>
    public OrvStoreProduct? GetFakeProduct(string productId) => GetIAPProductById(productId)?.ToOrvStoreProduct();

    /// <summary>All that the till sells.</summary>
    public IEnumerable<IapProduct> GetMoneyProducts() =>
        ((IapProduct?[])[.. iapProducts ?? [], .. iapSpecialOffers ?? [], iapBattlePass, iapBattlePassLow,
            iapBattlePassHigh, iapRoyalPassLow, iapRoyalPassHigh])
        .OfType<IapProduct>().Where(static product => !string.IsNullOrEmpty(product.GetId()));

    /// <summary>
    /// The first match wins, in the order GetMoneyProducts lists them. A null or empty id finds
    /// nothing, because products without an id are filtered out there.
    /// </summary>
    public IapProduct? FindMoneyProduct(string? productId) => GetMoneyProducts().FirstOrDefault(product => product.GetId() == productId);
}

public sealed class OrvStoreDataModel : StaticDataModel<OrvStoreData?>
{
    /// <summary>
    /// Until data is set again, GetData returns null, so callers must allow for that.
    /// </summary>
    public override void Reset() => data = null;
}
