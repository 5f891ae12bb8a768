/*
 * Two shelves that sell currency: gem packs through OrvStoreSubManager and gold through the
 * general store. Both fill their slots by index from OrvStoreData and are marked dirty when the
 * store is initialised. A tap on gems goes straight to the purchase, while gold is first passed to
 * AskToBuy with a dialog. Loot is shown from the callback of the purchase.
 */
using Orvane.Mordrel.Market;
using Orvane.Zarkona.Market;

namespace Orvane.UI.MetaUI;

/// <summary>Gems for play money. The till asks the question.</summary>
public sealed class UIMarketGemsSubPanel : UIMarketSubPanelSlots
{
    static OrvStoreSubManager? Till => OrvStoreSubManager.instance;

    /// <summary>
    /// True from the call of Purchase until its callback, whatever the pack, so one purchase of
    /// gems runs at a time.
    /// </summary>
    bool isBuying;

    public static UIMarketGemsSubPanel Make() => Shelf<UIMarketGemsSubPanel>("Gems", "Store/Gems", 6);

    public override void OnSlotButtonClick(string uuid)
    {
        if (Till?.IsCanPurchase(uuid) == true && OrvStoreData.GetData()?.GetIAPProductById(uuid) != null)
            OnClientPurchaseConfirm(uuid, isWatchedAd: false);
    }

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd)
    {
        OrvDebug.Log("UIMarketGemsSubPanel OnConfirmPurchase: " + uuid);
        // A second tap would hear of the same purchase, and show its gems twice.
        if (isBuying || Till?.IsCanPurchase(uuid) != true)
            return;
        // Set before the call, so that a callback which comes at once still has the last word and
        // leaves it false.
        isBuying = true;
        Till.Purchase(uuid, (error, reports) =>
        {
            isBuying = false;
            // An error shows nothing here; the flag is cleared all the same, so the player can try
            // again.
            if (error == null && reports != null)
                LootGainManager.instance?.PlayLootGain(reports);
        });
    }

    public void OnOrvStoreInitialized() => SetDirty();

    protected override void OnInitialize()
    {
        Follow(Till);
        // A pack that can't be had now is passed as bought once, one that can as bought 0 times.
        // An index without a product yields null.
        FillSlots(static i => OrvStoreData.GetData()?.GetIAPProductByIndex(i), (slot, pack) => slot.Initialize(Store, isDynamic: false, pack, pack.GetId(),
            pack.GetName(), null, pack.GetItem(), pack.GetCost(), purchaseCount: pack.IsAvailable() ? 0 : 1));
        base.OnInitialize();
    }
}

/// <summary>Gold for gems.</summary>
public sealed class UIMarketGoldSubPanel : UIMarketSubPanelSlots
{
    public OrvAssetPrefab? buyConfirmDialogPrefab = BuyDialogs.Generic;

    public static UIMarketGoldSubPanel Make() => Shelf<UIMarketGoldSubPanel>("Gold", "Store/Gold", 3);

    public override void OnSlotButtonClick(string uuid) => AskToBuy(OrvStoreData.GetData()?.GetGoldProductById(uuid), buyConfirmDialogPrefab);

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd)
    {
        OrvDebug.Log("UIMarketGoldSubPanel OnClientPurchaseConfirm: " + uuid);
        // The state of the player before the purchase comes with the answer and is handed on with
        // the loot, since the current data may already include it.
        OrvGeneralStoreSubManager.instance?.Buy(uuid, static (error, before, reports) =>
        {
            TellIfRefused(error, reports);
            LootGainManager.instance?.PlayLootGain(reports, originalPlayerData: before);
        }, isLoadIcon: true);
    }

    public void OnOrvStoreInitialized() => SetDirty();

    protected override void OnInitialize()
    {
        FillSlots(static i => OrvStoreData.GetData()?.GetGoldProductByIndex(i),
            (slot, pack) => slot.Initialize(Store, isDynamic: false, pack, pack.uid, pack.GetName(), null, pack.buy, pack.cost));
        base.OnInitialize();
    }
}
