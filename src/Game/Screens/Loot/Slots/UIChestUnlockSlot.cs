/*
 * Keeps one chest slot in step with the player's data. Refresh reads the slot's record and picks
 * the empty background or a button from the pool for its state; Enter and Unload swap the button
 * and its handlers. Refresh runs on enabling, on data changes, when the ads are initialized and
 * when a countdown ends. A click opens a ready chest at once and otherwise brings up the unlock
 * dialog.
 */
using System.Numerics;
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;

namespace Orvane.UI.MetaUI;

/// <summary>One place for a chest: empty, or with the button for a chest that is locked, opening or ready.</summary>
public sealed class UIChestUnlockSlot : UIMainPageSubPanel, IUnloadable
{
    public delegate void TimerEndDelegate(int slotIndex);

    public GameObject emptySlotBg = null!;
    public UIAnchor anchorButton = null!;
    public UIObjectPool lockedPool = null!, openingPool = null!, openedPool = null!;
    public TimerEndDelegate? OnTickDownEnd;

    /// <summary>
    /// Set when data changes out of focus, so that several changes cost one refresh, done when the
    /// focus returns.
    /// </summary>
    bool isNeedRefresh_;
    /// <summary>
    /// Below zero until Initialize has run; Refresh does nothing before that, though enabling may
    /// call it earlier.
    /// </summary>
    int slotIndex_ = -1;

    ChestUnlockManager.ChestUnlock? Record => CurrentPlayer.data?.chestUnlocks?.GetSlot(slotIndex_);

    public void Initialize(UIMainPageBase parentPage, int slotIndex)
    {
        // Comes before Refresh because Enter passes the parent page on to the button.
        Initialize(parentPage);
        slotIndex_ = slotIndex;
        Refresh();
    }

    public void Refresh()
    {
        if (slotIndex_ < 0)
            return;
        isNeedRefresh_ = false;
        // From least to most advanced: no chest empties the slot, no unlockAt means locked, and a
        // set time means ready or still counting, as CanOpen says.
        if (Record is not { } record || record.GetZarkonaChestClient() is not { } chest)
            Unload();
        else if (record.unlockAt is not { } openAt)
            Enter(lockedPool).InitLocked(chest);
        else if (record.CanOpen())
        {
            // Its clock was seen running, and now the lock springs open.
            if (anchorButton.objectPool == openingPool && anchorButton.hasChild)
                AudioManagerMeta.Play("SFX/UI/LockOpen");
            // Enter replaces the pool, so the check for the lock's sound has to stand before it.
            Enter(openedPool).InitOpened(chest);
        }
        else
            Enter(openingPool).InitOpening(chest, openAt, isCanUseAds: AdReward.IsOfferedFor(slotIndex_) && AdReward.HasAdsLeft);
    }

    /// <summary>
    /// The handlers come off before the button returns to its pool; otherwise it would still report
    /// to this slot when used elsewhere.
    /// </summary>
    public void Unload()
    {
        if (anchorButton.GetChild<UIChestUnlockButton>() is { } held)
        {
            held.button.onClick.Remove(OnChestClick);
            held.OnTickDownEnd.Remove(OnButtonTickDownEnd);
        }
        anchorButton.Unload();
        emptySlotBg.SetActive(true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
        OrvAdsSubManager.instance?.onInitialized += Refresh;
        // Catches up with changes that went unheard while the slot was disabled.
        Refresh();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        OrvAdsSubManager.instance?.onInitialized -= Refresh;
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        if (isNeedRefresh_)
            Refresh();
    }

    UIChestUnlockButton Enter(UIObjectPool pool)
    {
        // A button of the right kind is kept with its handlers, which are thus added only once;
        // the caller still fills it with new data.
        if (anchorButton.objectPool == pool && anchorButton.GetChild<UIChestUnlockButton>() is { } held)
            return held;
        Unload();
        emptySlotBg.SetActive(false);
        anchorButton.SetObjectPool(pool);
        var chest = anchorButton.AddOrGetChild<UIChestUnlockButton>()!;
        chest.Initialize(m_parentPage!);
        chest.button.onClick.Add(OnChestClick);
        // Attached before the caller runs an Init method, since InitOpening may raise this at
        // once.
        chest.OnTickDownEnd.Add(OnButtonTickDownEnd);
        return chest;
    }

    void OnPlayerDataChanged(PlayerData? playerData)
    {
        isNeedRefresh_ = true;
        if (IsInFocus)
            Refresh();
    }

    void OnButtonTickDownEnd()
    {
        // Done first, so that whoever hears OnTickDownEnd finds the slot already in its new state.
        Refresh();
        OnTickDownEnd?.Invoke(slotIndex_);
    }

    void OnChestClick()
    {
        // The record is read at the click and not remembered, so a lock that has just run out
        // opens directly.
        if (Record is not { } record || ChestOpener.IsBusy)
            return;
        if (record.CanOpen())
            ChestOpener.OpenSlot(slotIndex_, ChestOpener.Present(record.GetZarkonaChestClient()), anchorButton.Transform.Position.AsVector2());
        else
            UIOverlayManager.instance?.OpenChestUnlockDialog()?.SetChestData(slotIndex_);
    }
}
