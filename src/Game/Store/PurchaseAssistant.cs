/*
 * Finds packs to fill a lack of gold or gems and runs their purchase. RequestPurchase picks a
 * route by the item's type and decides from its cost whether to ask the player first.
 * OnIapPurchase goes to OrvStoreSubManager for real money and OnGoldPurchase to
 * OrvGeneralStoreSubManager for game money. RunWaiting puts a wait canvas around a route, and
 * OnPurchaseDone tells the shared listener and then the caller.
 */
using Orvane.Loot;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Market;

namespace Orvane.Mordrel.Market;

/// <summary>Proposes the packs that would cover a lack of gold or gems, and takes any of them through its purchase.</summary>
public static class PurchaseAssistant
{
    public sealed record PurchaseOption(StringParamLoc title, IMarketItem? marketItem);

    public delegate void PurchaseDoneDelegate(string? error, IMarketItem? toPurchase, PlayerData? originalPlayerData, LootReport[]? lootReports);

    public delegate void PurchaseDelegate(IMarketItem toPurchase, PurchasePredictDelegate? onPurchasePredicted, PurchaseDoneDelegate? onPurchaseDone);

    /// <summary>Gets what a purchase is about to bring, ahead of the server's answer.</summary>
    public delegate void PurchasePredictDelegate(LootData.Chest?[] grantedChests);

    /// <summary>Hears of outcomes before their callers do.</summary>
    public static PurchaseDoneDelegate? onPurchaseDone;

    /// <summary>
    /// The field is static and would otherwise carry its listeners over a restart of the game.
    /// </summary>
    static PurchaseAssistant() => RestartHelper.AtEveryRestart(static () => onPurchaseDone = null);

    public static bool IsLootTypeSupported(LootData.Chest? lootChest) => lootChest?.specType is SpecType.GOLD or SpecType.GEMS;

    public static List<PurchaseOption>? GetPurchaseOptions(LootData.Chest? missingLoot)
    {
        // Anything but gold or gems, null included, gives null and a warning rather than an empty
        // list.
        if (IsLootTypeSupported(missingLoot))
            return missingLoot!.specType == SpecType.GOLD ? GetGoldOptions(missingLoot) : GetGemOptions(missingLoot);
        OrvDebug.LogWarning("[PurchaseAssistant] Invalid loot");
        return null;
    }

    public static List<PurchaseOption>? GetGoldOptions(LootData.Chest missingLoot) => Propose(OrvStoreData.GetData()?.goldProducts, missingLoot);

    public static List<PurchaseOption>? GetGemOptions(LootData.Chest missingLoot) => Propose(OrvStoreData.GetData()?.iapProducts, missingLoot);

    public static StringParamLoc GetOptionLowString() => ScriptLocalization.Get("IAP/OptionLow");

    public static StringParamLoc GetOptionHighString() => ScriptLocalization.Get("IAP/BestValue");

    public static void RequestPurchase(PurchaseOption? option, PurchaseDoneDelegate? onPurchaseDone, bool needConfirmation)
    {
        // Without an option or an item in it nothing happens, and the callback is not called.
        if (option?.marketItem is { } item)
            RequestPurchase(item, needConfirmation, onPurchaseDone, null);
    }

    /// <summary>Does not call back when the player turns away, or is sent for what is missing.</summary>
    public static void RequestPurchase(IMarketItem item, bool needConfirmation, PurchaseDoneDelegate? onPurchaseDone, string? requesterId)
    {
        OrvDebug.Log("[PurchaseAssistant] Purchase Requested: " + item.GetId());
        var cost = item.GetCost();
        // The route follows what is bought, not what it costs. The cases below are tried in order:
        // gold for 100 gems with needConfirmation asks the player first, while the same gold at a
        // cost of 0 skips the question and goes to the balance check. A real-money product goes
        // straight to OnIapPurchase, which shows a wait canvas itself.
        PurchaseDelegate? route = item.GetItem()?.specType switch { SpecType.GEMS => OnIapPurchase, SpecType.GOLD => OnGoldPurchase, _ => null };
        if (cost == null)
        {
            OrvDebug.Log("[PurchaseAssistant] Null cost: " + item.GetId());
            Fail("Null cost", item, onPurchaseDone);
        }
        else if (cost.specType == SpecType.IAP_PRODUCT && item is IapProduct)
            OnIapPurchase(item, null, onPurchaseDone);
        else if (cost.specType == SpecType.IAP_PRODUCT)
            Fail("Unsupported item type with real money cost", item, onPurchaseDone);
        else if (route == null)
            Fail("Unsupported item", item, onPurchaseDone);
        else if (cost.specType == SpecType.WATCH_AD)
            RunWaiting("PurchaseAssistant.WatchAd", route, item, null, onPurchaseDone);
        else if (needConfirmation && cost.dropCount > 0)
            PurchaseConfirmation(item, route, null, onPurchaseDone, requesterId);
        else if (cost.CheckPlayerHasEnoughAndPopupStore())
            RunWaiting("PurchaseAssistant.FreePurchase", route, item, null, onPurchaseDone);
    }

    public static void PurchaseConfirmation(IMarketItem item, PurchaseDelegate? onPurchase, PurchasePredictDelegate? onPurchasePredicted,
        PurchaseDoneDelegate? onPurchaseDone, string? requesterId)
    {
        var (granted, cost) = (item.GetItem(), item.GetCost());
        // An item with neither contents nor name gets the plain question; otherwise count and name
        // are filled in, with a count of 1 when the contents are unknown.
        var question = granted == null && string.IsNullOrEmpty(item.GetName()) ? (StringParamLoc)"IAP/BuyNow" : new("MainView/Market/BuyQuestionWithCount",
            [StringUtil.ToString(granted?.dropCount ?? 1), granted == null ? item.GetName() : granted.GetLootName()]);
        // The placeholder is added behind the translated prefix, so the owned amount follows it.
        // Without contents the line is left out.
        StringParamLoc? owned = granted == null ? default(StringParamLoc?)
            : new StringParamLoc(ScriptLocalization.Get("Prefix/YouOwned") + "{0}", [granted.GetPlayerOwnCount()]);
        PopupMessageManager.PopupMessage("MainView/Market/Name", question, "Word/Buy", owned, acceptCostChest: cost,
            statusDisplay: cost == null ? 0 : UIPlayerStatus.GetStatusByLootSpecType(cost.specType), tooltipTitle: item.GetTooltipTitle(),
            tooltipDescription: item.GetTooltipDescription(), requesterId: requesterId, acceptedCallback: () =>
            {
                // The purchase begins in this callback, so a player who turns away starts nothing
                // and no canvas is shown.
                if (onPurchase != null)
                    RunWaiting("PurchaseAssistant.Purchase", onPurchase, item, onPurchasePredicted, onPurchaseDone);
            });
    }

    public static void ClosePurchaseConfirmations(string? requesterId) => PopupMessageManager.CloseDialogsByRequestIdPrefix(requesterId);

    public static void OnGoldPurchase(IMarketItem toBuy, PurchasePredictDelegate? onPurchasePredicted, PurchaseDoneDelegate? onPurchaseDone)
    {
        const string waitId = "PurchaseAssistant.OnGoldPurchase";
        // Checked before the prediction and the canvas, so a failure leaves neither behind.
        if (toBuy is not MarketCatalogItem { uid: { } id } || OrvGeneralStoreSubManager.instance is not { } store)
        {
            Fail(ScriptLocalization.Word.Error, toBuy, onPurchaseDone);
            return;
        }
        PredictOrWait(toBuy, onPurchasePredicted, waitId);
        store.Buy(id, (error, before, reports) =>
        {
            MetaManager.HidePleaseWaitCanvas(waitId);
            OnPurchaseDone(error, toBuy, before, reports, onPurchaseDone);
        }, isLoadIcon: true);
    }

    public static void OnIapPurchase(IMarketItem toBuy, PurchasePredictDelegate? onPurchasePredicted, PurchaseDoneDelegate? onPurchaseDone)
    {
        const string waitId = "PurchaseAssistant.OnIapPurchaseNoAgeVerify";
        // IsCanPurchase has to be asked here, because the store does not call back when a purchase
        // cannot begin and the wait canvas would stay up.
        if (toBuy is not IapProduct { idAndroid: { } id } || OrvStoreSubManager.instance is not { } store || !store.IsCanPurchase(id))
        {
            // A real-money product that cannot be bought now is called unavailable; an item of
            // another kind gets the general error.
            Fail(toBuy is IapProduct ? nameof(PurchaseFailureReason.ProductUnavailable) : ScriptLocalization.Word.Error, toBuy, onPurchaseDone);
            return;
        }
        PredictOrWait(toBuy, onPurchasePredicted, waitId);
        // The record itself is changed in place by the delivery.
        var before = CurrentPlayer.data is { } player ? PlayerData.FromWholeJson(FullSerializerUtil.Serialize(player)) : null;
        store.Purchase(id, (error, reports) =>
        {
            MetaManager.HidePleaseWaitCanvas(waitId);
            if (error != null)
            {
                // This is the parameter, not the static field of the same name: the caller hears
                // "Cancelled" with no item, whatever the store's reason was, and the shared
                // listener is not told.
                onPurchaseDone?.Invoke("Cancelled", null, before, null);
                return;
            }
            OrvDebug.Log("[PurchaseAssistant] IAP Transaction Done: " + id);
            OnPurchaseDone(null, toBuy, before, reports, onPurchaseDone);
        });
    }

    public static void OnPurchaseDone(string? error, IMarketItem? toPurchase, PlayerData? originalPlayerData, LootReport[]? lootReports,
        PurchaseDoneDelegate? doneCallback)
    {
        // Here the name means the static field, as the caller's delegate is doneCallback.
        onPurchaseDone?.Invoke(error, toPurchase, originalPlayerData, lootReports);
        doneCallback?.Invoke(error, toPurchase, originalPlayerData, lootReports);
    }

    /// <summary>The smallest pack that is enough, and the largest.</summary>
    static List<PurchaseOption>? Propose(IMarketItem[]? packs, LootData.Chest price)
    {
        // Takes the last pack as the largest, and the search below takes the first that is enough,
        // so packs must be sorted by rising amount. An empty or missing list gives null.
        if (packs is not [.., var largest])
            return null;
        // With a price of 500 and 200 owned, 300 are needed; from packs of 100, 400 and 1000 the
        // options are 400 and 1000. If just the 1000 is enough, or no pack is, the largest stands
        // alone.
        int needed = price.dropCount - price.GetPlayerOwnCount();
        if (needed < 1)
            OrvDebug.LogWarning("[PurchaseAssistant] Player already has enough loot, showing the max option");
        var enough = needed < 1 ? null : Array.Find(packs, pack => pack.GetItem()?.dropCount >= needed);
        var best = new PurchaseOption(GetOptionHighString(), largest);
        return enough == null || enough == largest ? [best] : [new(GetOptionLowString(), enough), best];
    }

    /// <summary>
    /// Nothing has been bought, so the current player also serves as the earlier record.
    /// </summary>
    static void Fail(string error, IMarketItem item, PurchaseDoneDelegate? done) => OnPurchaseDone(error, item, CurrentPlayer.data, null, done);

    // The routes tell the listeners themselves.
    static void RunWaiting(string waitId, PurchaseDelegate route, IMarketItem item, PurchasePredictDelegate? predict, PurchaseDoneDelegate? done)
    {
        // Shown before the route runs, because a route can fail within the call and hide it
        // straight away. The key differs from the route's own, so each canvas request is ended by
        // the one who made it.
        MetaManager.ShowPleaseWaitCanvas(waitId);
        route(item, predict, (error, bought, before, reports) =>
        {
            MetaManager.HidePleaseWaitCanvas(waitId);
            done?.Invoke(error, bought, before, reports);
        });
    }

    static void PredictOrWait(IMarketItem item, PurchasePredictDelegate? predict, string waitId)
    {
        // A caller that predicts shows the result at once, so the player is not made to wait. The
        // prediction may hold null when the item has no contents.
        if (predict != null)
            predict([item.GetItem()]);
        else
            MetaManager.ShowPleaseWaitCanvas(waitId);
    }
}
