/*
 * Offers the right deal for the chest in one slot. SetChestData picks the slot, UpdateDialogMode
 * turns the lock's state into a mode and shows its panel, and OnUpdate keeps times, prices and the
 * mode itself current. The click handlers pass the slot to the chest manager and finish in
 * callbacks, which may come when the dialog is already closed. Paying and opening both go through
 * ChestOpener, which raises the opening view before the answer is there.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>Shows what lies in a slot's chest and offers what fits: to start its lock, to pay for the wait, or to open it.</summary>
public sealed partial class UIChestUnlockDialog : UIOverlay<UIChestUnlockDialog>
{
    /// <summary>
    /// Each mode but None has a panel of its own; with None all four are hidden.
    /// </summary>
    public enum Mode { None = 0, Unlock = 1, QuickUnlock = 2, UnlockOther = 3, OpenNow = 4 }

    /// <summary>
    /// The same id must show, hide and query the wait canvas, or the canvas would stay up.
    /// </summary>
    const string AdWaitId = "UIChestUnlockDialog.WatchAdToSpeedUpChest";

    public UIZarkonaChest chestInfo = null!;
    public GameObject unlockPanel = null!, quickUnlockPanel = null!, unlockOtherPanel = null!, openNowPanel = null!;
    public UIButton unlockButton = null!, quickUnlockButton = null!, unlockOtherButton = null!, openNowButton = null!;
    public UITimer unlockTimer = null!, quickUnlockTimer = null!;
    public UITextInt quickUnlockCost = null!, unlockOtherCost = null!;
    public UIButton? chestOpenerButton, quickChestOpenerButton, otherChestOpenerButton;
    public UITextInt? chestOpenerCountText, quickChestOpenerCountText, otherChestOpenerCountText;

    public UIButton adsReduceTimeButton = null!;
    public UITimer adsReduceTimer = null!;

    int slotIndex_;
    Mode mode_;
    /// <summary>
    /// What the buttons were last dressed for. Null means not known yet, which differs from both
    /// true and false and so forces a new dress.
    /// </summary>
    bool? wasTooDear, hadAds;

    static ChestUnlockManager? Chests => CurrentPlayer.data?.chestUnlocks;
    /// <summary>
    /// Looked up afresh at each use, so it follows the player data when that is replaced; null when
    /// there is no data.
    /// </summary>
    ChestUnlockManager.ChestUnlock? Slot => Chests?.GetSlot(slotIndex_);

    public static void UpdateChestOpenerPanel(GameObject? panel, UITextInt? countText) => ChestOpener.ShowOpeners(panel, countText);

    /// <summary>
    /// The index has to be stored first, because Slot and everything below read it.
    /// </summary>
    public void SetChestData(int slotIndex)
    {
        slotIndex_ = slotIndex;
        chestInfo.Initialize(Slot?.GetZarkonaChestClient());
        UpdateChestOpenerPanel(chestOpenerButton?.GameObject, chestOpenerCountText);
        UpdateChestOpenerPanel(quickChestOpenerButton?.GameObject, quickChestOpenerCountText);
        UpdateChestOpenerPanel(otherChestOpenerButton?.GameObject, otherChestOpenerCountText);
        UpdateDialogMode(Chests, Slot);
    }

    public void UpdateDialogMode(ChestUnlockManager? unlockManager, ChestUnlockManager.ChestUnlock? unlockSlot)
    {
        // "!= false" catches a missing slot as well as an empty one. CanOpen is asked before
        // IsUnlocking, so a lock that has run out is offered for opening even if it still counts
        // as unlocking.
        mode_ = unlockManager == null || unlockSlot?.IsEmpty() != false ? Mode.None
            : unlockSlot.CanOpen() ? Mode.OpenNow
            : unlockSlot.IsUnlocking() ? Mode.QuickUnlock
            : unlockManager.CanUnlockMore() ? Mode.Unlock : Mode.UnlockOther;
        // The quick unlock and the unlock-other button share wasTooDear, so a new mode must forget
        // what the last button looked like.
        wasTooDear = hadAds = null;
        unlockPanel.SetActive(mode_ == Mode.Unlock);
        quickUnlockPanel.SetActive(mode_ == Mode.QuickUnlock);
        unlockOtherPanel.SetActive(mode_ == Mode.UnlockOther);
        openNowPanel.SetActive(mode_ == Mode.OpenNow);
        if (mode_ == Mode.Unlock)
            unlockTimer.SetTimeSpan(unlockSlot!.GetUnlockTimeRemaining());
        else if (mode_ == Mode.UnlockOther)
            ShowPrice(unlockOtherButton, unlockOtherCost, unlockSlot!.GetUnlockGemCost());
        // Fills the running clock and price without waiting for the next update; in other modes it
        // returns at once.
        UpdateQuickUnlockTimers();
    }

    public void UpdateQuickUnlockTimers()
    {
        if (mode_ != Mode.QuickUnlock || Slot is not { } slot)
            return;
        // The lock has sprung while the dialog was open. UpdateDialogMode tests CanOpen too and
        // leaves this mode, so the two methods do not call each other endlessly.
        if (slot.CanOpen())
        {
            UpdateDialogMode(Chests, slot);
            return;
        }
        quickUnlockTimer.SetTimeSpan(TimeSpan.FromSeconds(Math.Ceiling(slot.GetUnlockTimeRemaining().TotalSeconds)));
        ShowPrice(quickUnlockButton, quickUnlockCost, slot.GetUnlockGemCost());
        UpdateAdButton();
    }

    public void OnAdsReduceTimeClicked()
    {
        if (MetaManager.IsPleaseWaiting(AdWaitId))
            return;
        if (!AdReward.IsOfferedFor(slotIndex_) || !AdReward.HasAdsLeft)
        {
            MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Get("Common/Unavailable"));
            return;
        }
        MetaManager.ShowPleaseWaitCanvas(AdWaitId);
        // The wait canvas goes away whatever the answer. After a success the mode is worked out
        // again, because the shortened lock may now be ready to open.
        Chests!.WatchAdToSpeedUpChest(slotIndex_, error =>
        {
            MetaManager.HidePleaseWaitCanvas(AdWaitId);
            if (!string.IsNullOrEmpty(error))
                MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Word.Error);
            else if (!IsDestroyed)
                UpdateDialogMode(Chests, Slot);
        });
    }

    public void OnUnlockClicked() => Chests?.StartUnlockChest(slotIndex_, _ => CloseIfOpen());

    public void OnQuickUnlockClicked() => HandleQuickUnlock(isUseChestOpener: false);

    public void OnUnlockOtherClicked() => HandleQuickUnlock(isUseChestOpener: false);

    public void OnChestOpenerQuickUnlockClicked() => HandleQuickUnlock(isUseChestOpener: true);

    public void OnOpenNowClicked()
    {
        if (ChestOpener.IsBusy || Slot?.GetZarkonaChestClient() is not { } chest)
            return;
        Close();
        ChestOpener.OpenSlot(slotIndex_, ChestOpener.Present(chest), openNowButton.Transform.Position.AsVector2());
    }

    /// <summary>
    /// Pays for the lock and then opens the chest, two requests in a row under one view. Nothing is
    /// shown or asked if a view is already up, the slot is gone or the player cannot pay.
    /// </summary>
    public void HandleQuickUnlock(bool isUseChestOpener)
    {
        if (ChestOpener.IsBusy || Slot is not { } slot)
            return;
        // An opener costs one piece however long the wait; the gem price depends on the slot's
        // lock.
        var price = isUseChestOpener ? LootData.Chest.ChestChestOpener(1) : LootData.Chest.ChestGems(slot.GetUnlockGemCost());
        if (!price.CheckPlayerHasEnoughAndPopupStore())
            return;
        // Kept for the callback, which comes later, when the dialog may show another slot or be
        // gone.
        var (index, from) = (slotIndex_, quickUnlockButton.Transform.Position.AsVector2());
        var view = ChestOpener.Present(slot.GetZarkonaChestClient());
        Chests!.QuickUnlockChest(index, isUseChestOpener, error =>
        {
            // Too few gems are no error to the server: it leaves the lock as it is.
            if (!string.IsNullOrEmpty(error) || Chests?.GetSlot(index)?.CanOpen() != true)
            {
                ChestOpener.Refuse(view);
                // Refreshes the slot that the dialog shows now, which need not be the one that was
                // asked for.
                if (!IsDestroyed)
                    SetChestData(slotIndex_);
                return;
            }
            CloseIfOpen();
            ChestOpener.OpenSlot(index, view, from);
        });
    }

    protected override void OnUpdate()
    {
        // Nobody should pay to jump a queue that has just ended.
        if (mode_ == Mode.UnlockOther && Chests?.CanUnlockMore() == true)
            UpdateDialogMode(Chests, Slot);
        UpdateQuickUnlockTimers();
    }

    void UpdateAdButton()
    {
        // Three cases: not offered hides the button, ads left make it usable, and none left
        // disables it and counts down to the next.
        bool isOffered = AdReward.IsOfferedFor(slotIndex_), hasAds = AdReward.HasAdsLeft;
        adsReduceTimeButton.GameObject.SetActive(isOffered);
        if (!isOffered || CurrentPlayer.data?.ads is not { } allowance)
            return;
        // The dress changes only when the answer does, while the timer below is set at each
        // update.
        if (hasAds != hadAds)
        {
            adsReduceTimeButton.buttonState = hasAds ? ButtonState.Normal : ButtonState.Disabled;
            adsReduceTimeButton.buttonText!.Text = ScriptLocalization.Get(hasAds ? "Word/Skip" : "Prefix/NextIn");
            adsReduceTimeButton.GoodsOn().Icon.Sprite = AdReward.Sign;
        }
        hadAds = hasAds;
        adsReduceTimer.SetTimeSpan(hasAds ? TimeSpan.FromSeconds(MetaSettingsData.Settings.adsChestOpenSpeedUpSec) : allowance.GetTimeTillNextAd());
    }

    /// <summary>
    /// For callbacks, which may find that the player has closed the dialog meanwhile.
    /// </summary>
    void CloseIfOpen()
    {
        if (!IsDestroyed && isOpen)
            Close();
    }

    void ShowPrice(UIButton button, UITextInt number, int gems)
    {
        number.ShowPrice(gems);
        // With 30 gems a price of 30 is fine and 40 is too dear. Without player data the
        // comparison is with null and gives false, so the price is not marked.
        bool isTooDear = CurrentPlayer.data?.GetResourceCount(SpecType.GEMS) < gems;
        if (isTooDear != wasTooDear)
            button.TooDear(isTooDear, Tone.Gold);
        wasTooDear = isTooDear;
    }
}
