/*
 * Sells one catalogue product for its cost: the uid is looked up among gold, chests and shields, a
 * product with a cooldown is checked and counted, then the ledger charges and grants.
 */
using Orvane.Mordrel.Market;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Gold, chests and shields for gems.</summary>
[Answers("OrvStore", "buy")]
sealed class BuyFromCatalogue : PlayerFunction
{
    public string uid = "";

    protected override void Run()
    {
        var store = OrvStoreData.GetData()!;
        var product = Require(store.goldProducts!.Concat(store.chestProducts!).Concat(store.shieldProducts!).FirstOrDefault(each => each.uid == uid));
        if (product.cdSec > 0)
            Count(product);
        Ledger.Charge(product.cost);
        Ledger.Grant(product.buy);
        Me.Did(new Bought());
    }

    /// <summary>What has a cooldown is sold once in it, unless the catalogue allows more.</summary>
    void Count(MarketCatalogItem product)
    {
        var state = Player.storeState ??= new();
        Require(state.IsCanPurchase(uid, Math.Max(1, product.maxBuyTimes)));
        // A refresh time that already exists is kept, so buying again does not lengthen the
        // cooldown. Only without one does it end cdSec seconds from now.
        var counted = new StoreItemState
        {
            uid = uid,
            purchaseCount = state.GetPurchaseCount(uid) + 1,
            pruneAt = state.GetRefreshAt(uid) ?? Now.AddSeconds(product.cdSec),
        };
        state.itemStates = [.. (state.itemStates ?? []).Where(other => other.uid != uid && !other.IsExpired()), counted];
    }
}
