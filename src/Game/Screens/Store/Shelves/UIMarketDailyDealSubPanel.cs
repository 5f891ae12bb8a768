/*
 * Runs the shelf of daily deals: slots filled from the dynamic market, lock panels where a slot
 * has no deal, and a clock. A tap splits by price: a deal with a cost goes to Ask, a free one or
 * one paid by an ad to Offer, which may put an upgrade dialog before Take. Take opens the cards'
 * dialog and accepts it by itself, or confirms directly. OnClientPurchaseConfirm then buys by id,
 * and OnServerPurchased shows the loot unless the cards' dialog has done so.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Loot;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.DynamicMarket;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>The deals of the day, the places that later arenas open, and the time until the next ones.</summary>
public sealed class UIMarketDailyDealSubPanel : UIMarketSubPanelSlots
{
    const string LockedAsset = "MarketSlotLocked", LockedText = "Text";

    public UIObjectPool lockedPanelPool = null!;
    public UITimer dailyDealRefreshTimer = null!;
    public OrvAssetPrefab? zkChestBuyDialogPrefab = BuyDialogs.Chest, resourceBuyDialogPrefab = BuyDialogs.Resource;
    public OrvAssetPrefab? unitShardBuyDialogPrefab = BuyDialogs.UnitShard;

    public OrvAssetPrefab? upgradeDialogPrefab = UIFreeChestUpgradeDialog.Prefab;

    static DynamicMarketManager? Market => DynamicMarketManager.instance;

    /// <summary>A hero's cards come with the bar of those that the player has, which chests fill and level-ups empty.</summary>
    protected override int Standing
    {
        get
        {
            // Folds card count and level of each hero on sale into the base value, so a change in
            // either gives another number. Slots with other goods add nothing.
            int standing = base.Standing;
            for (int i = 0; i < slotAnchors.Length; i++)
                if (HeroOf(Market?.GetDynamicMarketSlot(i)?.buy) is { unitID: var hero } && CurrentPlayer.data is { } player)
                    standing = HashCode.Combine(standing, player.GetInventoryItemCount(ItemType.UNIT_SHARD, hero), player.GetPlayerUnitByTemplateID(hero)?.lvl);
            return standing;
        }
    }

    public static UIMarketDailyDealSubPanel Make()
    {
        var shelf = Shelf<UIMarketDailyDealSubPanel>("DailyDeals", "Store/Deals", 6, roomAtRight: 340);
        shelf.dailyDealRefreshTimer = Build.Clock(shelf).At(1, 1).Place(0, -12);
        shelf.lockedPanelPool = UIMainPageStore.Pool(shelf, LockedAsset);
        return shelf;
    }

    /// <summary>
    /// Arena chests get the arena, heroes and their cards a rarity, other things nothing. Stars are
    /// clamped to the tiers that have a text: 0 reads Tier1 and 6 reads Tier4.
    /// </summary>
    public static string? GetItemSubText(LootData.Chest? item) => item?.specType.IsArenaChest() == true ? OwnArena
        : HeroOf(item) is { } hero ? ScriptLocalization.Get($"Rarity/Tier{Math.Clamp(hero.GetStarLevel(), 1, 4)}") : null;

    public static int GetItemStarLevel(LootData.Chest? item) => HeroOf(item)?.GetStarLevel() ?? 0;

    public void UpdateLockUI(int slotIndex)
    {
        if (slotAnchors.ElementAtOrDefault(slotIndex) is not { } anchor)
            return;
        // The pool has to be set first, because AddOrGetChild takes the panel from it.
        anchor.SetObjectPool(lockedPanelPool);
        var text = anchor.AddOrGetChild<ObjectData>()?.GetData<Label>(LockedText);
        // The text changes only when both the market's data and the season know the tier;
        // otherwise the label stays as it is.
        if (DynamicMarketPlaceClientData.GetData()?.GetSlotUnlockArenaTier(slotIndex) is { } tier && CurrentPlayer.season?.GetArenaTier(tier) != null)
            text?.Text = new StringParamLoc("MainView/Market/DailyDealsUnlock", [CurrentPlayer.season.GetArenaTierNumberName(tier).ToString()]);
    }

    public override void OnSlotButtonClick(string uuid)
    {
        if (Market?.GetDynamicMarketSlotById(uuid) is not { buy: { } item } deal || Market.HasOngoingApi())
            return;
        // The ad is tested before the amount, so a deal paid by an ad is never taken for a free or
        // a priced one. After that, no cost or an amount of 0 counts as free, while a cost of 50
        // leads to the question.
        if (deal.cost?.specType == SpecType.WATCH_AD)
            AdReward.Earn(() => Offer(deal));
        else if (deal.cost is not { dropCount: > 0 })
            Offer(deal);
        else
            Ask(deal, item, isWatchedAd: false);
    }

    public void OpenUpgradeDialog(LootData.Chest buy, LootData.Chest upgrade, UIFreeChestUpgradeDialog.DoneDelegate doneCallback, Action? onAdMissed = null)
    {
        if (upgradeDialogPrefab != null && UIFreeChestUpgradeDialog.Open(upgradeDialogPrefab) is { } dialog)
        {
            dialog.Initialize(buy, upgrade, doneCallback, onAdMissed);
            return;
        }
        OrvDebug.LogWarning("[UIMarketDailyDealSubPanel] There is no dialog for the upgrade", this);
        // Without a dialog the deal goes on with no upgrade, so the player still gets the plain
        // item.
        doneCallback(isWatchedAd: false);
    }

    public IEnumerator WaitForDialogOpenAndAccept(UIMarketBuyConfirmDialog dialog)
    {
        // Ends when the dialog is open, answered or destroyed, whichever comes first, so the
        // coroutine can't hang on a dialog that is gone.
        while (dialog != null && dialog.openState != UIOverlay.OpenState.Opened && !dialog.isAcceptedOrRejected)
            yield return null;
        yield return null;
        // Checked again because a frame has passed, in which the dialog may have been answered or
        // destroyed.
        if (dialog != null && !dialog.isAcceptedOrRejected)
            dialog.dialog.Accept();
    }

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd)
    {
        OrvDebug.Log("UIMarketDailyDealSubPanel OnConfirmPurchase: " + uuid);
        // The day may have ended while the player was thinking.
        if (Market?.GetDynamicMarketSlotById(uuid)?.buy is not { } item)
        {
            TellIfRefused(null, null);
            return;
        }
        var view = ChestOpener.Present(item.specType.GetZarkonaChest());
        // Asked now, since a hero's first cards bring the hero.
        bool isShown = item.specType == SpecType.INVENTORY_UNIT_SHARD && CurrentPlayer.data?.GetPlayerUnitByTemplateID(item.dropType!) != null;
        // The stage view and isShown are fixed before the request, as the purchase changes the
        // very data they were taken from.
        Market.Buy(uuid, isWatchedAd, (error, reports) =>
        {
            // A success changes what the slots show, such as the count bought; after an error they
            // are left as they are.
            if (error == null)
                SetDirty();
            OnServerPurchased(error, view, isShown ? item : null, reports);
        });
    }

    /// <param name="boughtItem">Cards of a known hero, which their dialog has shown already.</param>
    public void OnServerPurchased(string? error, UIChestOpeningView? chestOpenView, LootData.Chest? boughtItem, LootReport[]? lootReports)
    {
        // A refusal is told in every case. The loot display is skipped for one combination only:
        // no chest on the stage, and cards of a hero the player already had.
        TellIfRefused(error, lootReports);
        if (chestOpenView != null || boughtItem?.specType != SpecType.INVENTORY_UNIT_SHARD)
            LootGainManager.instance?.PlayLootGain(lootReports, chestOpenView);
    }

    public void OnDynamicMarketInitialized() => SetDirty();

    protected override void OnInitialize()
    {
        // The market is used below without a null check, so nothing is filled until Follow has
        // agreed.
        if (!Follow(Market))
            return;
        FillSlots(Market!.GetDynamicMarketSlot, (slot, deal) => slot.Initialize(Store, isDynamic: true, deal, deal.id, deal.GetName(),
            GetItemSubText(deal.buy), deal.buy, deal.cost, deal.buyCount, deal.maxBuyCount, GetItemStarLevel(deal.buy)));
        // Must come after FillSlots: an anchor that is still without a child has no deal, and gets
        // the lock panel.
        foreach (var (i, anchor) in slotAnchors.Index())
            if (!anchor.hasChild)
                UpdateLockUI(i);
        // Sets the clock at once, so it doesn't show an old time until the next update.
        OnPanelUpdate();
        base.OnInitialize();
    }

    /// <summary>
    /// A missing market, or a refresh time already past, shows as zero.
    /// </summary>
    protected override void OnPanelUpdate() =>
        dailyDealRefreshTimer.SetTimeSpan(Market?.GetTimeTillRefresh() is { Ticks: > 0 } left ? left : TimeSpan.Zero);

    /// <summary>
    /// Only a hero or a hero's cards are asked for a template; everything else gives null, on which
    /// the callers rely to tell heroes from other goods.
    /// </summary>
    static StarUnitData? HeroOf(LootData.Chest? item) =>
        item?.specType is SpecType.PLAYER_UNIT or SpecType.INVENTORY_UNIT_SHARD ? item.GetLootTemplate() : null;

    /// <summary>For a deal that costs nothing, or nothing more.</summary>
    void Offer(DynamicMarketSlot deal)
    {
        // An ad deal has been earned before this dialog opens, so missing the dialog's ad still
        // takes the plain item. A free deal passes null, as nothing has been earned yet.
        if (deal.IsUpgradeable())
            OpenUpgradeDialog(deal.buy!, deal.upgrade!, isUpgraded => Take(deal, isUpgraded),
                deal.cost?.specType == SpecType.WATCH_AD ? () => Take(deal, isUpgraded: false) : null);
        else
            Take(deal, isUpgraded: false);
    }

    void Take(DynamicMarketSlot deal, bool isUpgraded)
    {
        // Cards come with their dialog all the same, to be seen flying into the hero's bar.
        if (deal.buy!.specType == SpecType.INVENTORY_UNIT_SHARD && Ask(deal, isUpgraded ? deal.upgrade! : deal.buy, isUpgraded) is { } question)
        {
            // The player has already chosen, so the question is hidden and the coroutine gives the
            // yes once the dialog is open.
            question.ShowQuestion(false);
            StartTask(WaitForDialogOpenAndAccept(question));
        }
        else
        {
            // Also reached when no dialog could be opened for cards, so the deal isn't lost. The
            // upgrade travels as isWatchedAd, since that is the flag the market's Buy takes.
            OnClientPurchaseConfirm(deal.id!, isUpgraded);
        }
    }

    /// <summary>
    /// The item is passed apart from the deal because an upgraded deal shows deal.upgrade and not
    /// deal.buy. The result is null when no dialog opened, which Take checks.
    /// </summary>
    UIMarketBuyConfirmDialog? Ask(DynamicMarketSlot deal, LootData.Chest item, bool isWatchedAd)
    {
        // A kind that is neither currency, cards nor an arena chest has no dialog, and null is
        // passed as its prefab.
        var question = OpenConfirmDialog(item.specType switch
        {
            SpecType.GOLD or SpecType.GEMS => resourceBuyDialogPrefab,
            SpecType.INVENTORY_UNIT_SHARD => unitShardBuyDialogPrefab,
            var kind => kind.IsArenaChest() ? zkChestBuyDialogPrefab : null,
        });
        question?.Initialize(deal.id, item);
        question?.SetCost(deal.cost);
        question?.SetIsWatchedAd(isWatchedAd);
        return question;
    }

    [Template(UIMarketSlot.Bundle, LockedAsset)]
    static GameObject MakeLocked()
    {
        var root = GameObject.WithRect(LockedAsset).Rect.SetSize(Sizes.Third, Sizes.StoreSlot);
        var hollow = Build.Hollow(root, Sizes.Third, Sizes.StoreSlot).Sewn(Tone.Dark);
        var gift = Build.Icon(hollow, Look.Thing("Gift"), Sizes.Cell).Place(0, 76).Tinted(Color.White.WithAlpha(0.55f));
        Build.Icon(gift, Look.Piece("Lock"), 104).Pin(1, 1, -8, -16);
        var text = Build.Body(hollow, "", Sizes.Third - 2 * Sizes.Margin).Tinted(Look.Pale).Size(Sizes.Third - 2 * Sizes.Margin, 180).Place(0, -136);
        // Stored under the same key that UpdateLockUI reads; with another key the label wouldn't
        // be found and the unlock text would stay empty.
        root.GameObject.AddComponent<ObjectData>().SetData(LockedText, text.GameObject, force: true);
        return root.GameObject;
    }
}
