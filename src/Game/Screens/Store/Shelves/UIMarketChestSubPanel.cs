/*
 * Sells the chests of the player's current arena tier. A tap leads to AskToBuy with the chest
 * dialog, and OnClientPurchaseConfirm puts the chest on the stage before the request goes out. The
 * view made there is kept for the callback, which hands it to the loot display together with the
 * reports. The static lookups turn a product's id into the chest of the arena and its stars.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Market;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>Chests of the player's arena for gems. One that is bought stands on the stage at once, and waits for its contents.</summary>
public sealed class UIMarketChestSubPanel : UIMarketSubPanelSlots
{
    public OrvAssetPrefab? zkChestBuyDialogPrefab = BuyDialogs.Chest;

    static OrvGeneralStoreSubManager? Shop => OrvGeneralStoreSubManager.instance;

    public static UIMarketChestSubPanel Make() => Shelf<UIMarketChestSubPanel>("Chests", "Store/Chests", 3);

    public static ZarkonaChestClient? GetZarkonaChest(ChestTypes chestType) => PvPManager.instance?.GetArenaTier()?.GetChestByType(chestType);

    /// <summary>
    /// Gives null for an unknown product, for one that isn't an arena chest, and while the arena
    /// tier is not known.
    /// </summary>
    public static ZarkonaChestClient? GetZarkonaChest(string? uuid) =>
        Shop?.GetChestProductByUUID(uuid)?.buy is { } item && item.specType.IsArenaChest() ? GetZarkonaChest(item.specType.ToChestTypes()) : null;

    /// <summary>The stars of the best card that it promises.</summary>
    public static int GetDisplayStarLevel(ZarkonaChestClient? zkChest) =>
        zkChest switch { null => 0, { guaranteedLegendary: > 0 } => 4, { guaranteedEpic: > 0 } => 3, { guaranteedRare: > 0 } => 2, _ => 1 };

    public override void OnSlotButtonClick(string uuid)
    {
        // A shop that is missing or not ready gives null or false here, and the tap is dropped.
        if (Shop?.IsInit() == true)
            AskToBuy(Shop.GetChestProductByUUID(uuid), zkChestBuyDialogPrefab);
    }

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd)
    {
        OrvDebug.Log("UIMarketChestSubPanel OnConfirmPurchase: " + uuid);
        var view = ChestOpener.Present(GetZarkonaChest(uuid));
        Shop?.Buy(uuid, (error, before, reports) =>
        {
            TellIfRefused(error, reports);
            // Called after a refusal too: the chest is on the stage by then, and its view has to
            // be passed on with whatever the answer holds.
            LootGainManager.instance?.PlayLootGain(reports, view, originalPlayerData: before);
        }, isLoadIcon: false);
    }

    public void OnOrvStoreInitialized() => SetDirty();

    protected override void OnInitialize()
    {
        // The shop is used below without a null check, so the slots are filled only after Follow
        // has agreed.
        if (!Follow(Shop))
            return;
        FillSlots(Shop!.GetChestProductByIndex, (slot, chest) => slot.Initialize(Store, isDynamic: true, chest, chest.uid, chest.GetName(), OwnArena,
            chest.buy, chest.cost, starLevel: GetDisplayStarLevel(GetZarkonaChest(chest.uid))));
        base.OnInitialize();
    }
}
