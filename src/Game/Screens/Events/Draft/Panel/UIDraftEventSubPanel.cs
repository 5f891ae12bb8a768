/*
 * Runs the draft panel on the Events page, from the locked notice through loading to the one
 * button that suits the draft's state. Most events merely mark the panel dirty, and OnInitialize
 * then starts DelayLoad, which fills the team, the relics, the tracks and the buttons in turn.
 * From then on OnPanelUpdate keeps the clocks going and notices a changed team. The flag
 * isInitialized_ separates the first, staged load from later ones in place, and Unload clears it.
 * Dialogs and server calls report back through callbacks, which may arrive when the panel is
 * already gone.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The draft on the Events page: the team with its relics, the track of rewards, and one button for whatever comes next.
/// Its parts arrive in turn the first time, and change in place from then on.
/// </summary>
public sealed partial class UIDraftEventSubPanel : UIEventSubPanel, IUnloadable
{
    /// <summary>
    /// Seconds to wait: the least time the loading note stays, the pause between two parts on a
    /// first load, and the pause before the news dialog.
    /// </summary>
    public float minLoadDelay = 0.05f, subPanelDisplayDelay = 0.06f, showTopRewardsDelay = 0.4f;
    public UIWidget[] hideOnLoading = [], showOnLoading = [];
    public GameObject lockedPanel = null!, unlockedPanel = null!, draftPanel = null!, cooldownPanel = null!, playsOfTheDayPanel = null!;
    public UITextInt lockedLvlTextInt = null!;
    public UIWidget activeSeasonPanel = null!, inactiveSeasonPanel = null!, draftAndRelicPanel = null!, buttonsPanel = null!;
    public UIDraftEventInfo uiDraftInfo = null!;
    public UIDraftEventTeam draftTeam = null!;
    public UIDraftEventRelics uiRelics = null!;
    public UIDraftEventRewardsPanel rewardsPanel = null!;
    public UIDraftEventPlaySlots playSlots = null!;
    public UIButton draftButton = null!, swapPosButton = null!, battleButton = null!, continueButton = null!;
    public UITimer cooldownTimer = null!, nextBattleTimer = null!;
    public UIResource uiCostContinue = null!;
    public OrvAssetPrefab newEventDialogPrefab = new(Bundle, "Overlay_DraftNews"), draftSelectionPrefab = new(Bundle, "Overlay_DraftSelection");
    public OrvAssetPrefab swapPosPrefab = new(Bundle, "Overlay_DraftFormation"), levelUpViewPrefab = new(Bundle, "Overlay_DraftLevelUp");
    public OrvAssetPrefab relicSelectPrefab = new(Bundle, "Overlay_DraftRelics");

    [NotCopied] FrameTask? load;
    /// <summary>
    /// The team last drawn. OnPanelUpdate compares it with the service's team to find changes that
    /// no callback announced.
    /// </summary>
    [NotCopied] DraftModeTeamInfo? shownTeam;
    bool isInitialized_, isShowNewEventRewards_, isKeyOnCooldown_;

    static DraftModeSubManager Service => DraftModeSubManager.instance!;

    /// <summary>
    /// Falls back to the Event tab when the parent is not a leaderboard page, so the panel also
    /// loads under another parent.
    /// </summary>
    public UIMainPageLeaderboard.TabType CurrentTab => (m_parentPage as UIMainPageLeaderboard)?.GetCurrentTab() ?? UIMainPageLeaderboard.TabType.Event;

    bool IsLoading => load is { IsDone: false };

    /// <summary>The dialog comes once the panel stands.</summary>
    public override void ShowNewEvent()
    {
        // Only noted here, since the dialog needs loaded rewards. DelayLoad opens it at its end
        // and clears the flag.
        isShowNewEventRewards_ = true;
        SetDirty();
    }

    public override void OnTabActivated(UIMainPageLeaderboard.TabType tabType)
    {
        if (tabType == UIMainPageLeaderboard.TabType.Event)
            SetDirty();
        else
            Unload();
    }

    public void Reload() => SetDirty();

    public void OnDraftEventManagerInitialized() => SetDirty();

    public void Unload()
    {
        // The load is stopped first, so that it cannot go on to fill parts that are being unloaded
        // below.
        StopTasks();
        // The service may outlive the panel, and a handler left on it would go on marking an
        // unloaded panel dirty.
        DraftModeSubManager.instance?.onInitialized -= OnDraftEventManagerInitialized;
        (isInitialized_, isKeyOnCooldown_) = (false, false);
        foreach (var part in (IUnloadable[])[draftTeam, uiRelics, rewardsPanel, cooldownTimer, uiCostContinue, playSlots])
            part.Unload();
    }

    public void OnDraftTeamChanged()
    {
        // Also reached from a closing overlay, when the panel may have been destroyed or unloaded.
        // Without a finished load there is nothing to refresh, and the next load reads the team
        // itself.
        if (this == null || !isInitialized_)
            return;
        // Remembered before drawing, or OnPanelUpdate would see a difference and redraw on each
        // update.
        shownTeam = Service.teamInfo;
        draftTeam.ShowDrafted();
        InitializeDraftModeState();
    }

    public void OnDraftButtonClick() => UIOverlayManager.Open<UIDraftEventSelectionView>(draftSelectionPrefab, static view => view.Initialize())
        ?.AppendOnCloseOneTimeCallback(OnDraftTeamChanged, isAfterClose: true);

    public void OnSwapPositionButtonClick() => UIOverlayManager.Open<UIDraftEventTeamUnitSwapView>(swapPosPrefab, view => view.Initialize(OnSwapPositionDone));

    public void OnSwapPositionDone(PlayerUnitData?[]? units)
    {
        // Null units mean that there is no new order to show, and the second test covers a panel
        // destroyed while the swap view was open.
        if (units != null && this != null)
            draftTeam.Show(units);
    }

    public void OnBattleButtonClick()
    {
        // The state is asked for at the press, since it may have moved on since the button was
        // labelled. One button thus leads to the dungeon, the relic choice or the level-up, and in
        // any other state only logs a warning.
        var state = Service.GetDraftModeState();
        if (state == DraftModeState.ReadyToBattle)
            MetaDungeonManager.instance?.EnterDraftDungeon(_ => SetDirty());
        else if (state == DraftModeState.ChooseRelic)
            UIOverlayManager.Open<UIDraftEventRelicSelectDialog>(relicSelectPrefab, dialog => dialog.Initialize(this));
        else if (state == DraftModeState.LevelUp)
            UIOverlayManager.Open<UIDraftEventLevelUpView>(levelUpViewPrefab, view => view.Initialize(this, Service.GetNextRelicClaimIndex()));
        else
            OrvDebug.LogWarning("[UIDraftEventSubPanel] Not in a valid enter battle state: " + state);
    }

    /// <summary>
    /// Shows the price and asks first. The keys are bought in OnContinueAccepted, which runs only
    /// on acceptance.
    /// </summary>
    public void OnContinueButtonClick() => PopupMessageManager.PopupMessage("DraftEvent/ContinueToBattle",
        new("DraftEvent/ContinueConfirm", new object?[] { Service.draftModeDataClient?.maxKeys }), "Word/Ok", isShowRejectButton: true,
        rejectButtonText: "Word/Cancel", acceptCostChest: Service.GetRefreshKeyCost(), acceptedCallback: OnContinueAccepted);

    public void OnContinueAccepted() => Service.ServerBuyKeys(_ => SetDirty());

    public void RequestShowNewEventRewards()
    {
        // The pattern takes the last tier, and a missing or empty list opens no dialog.
        if (Service.draftModeDataClient?.rewards is [.., var top])
            UIOverlayManager.Open<DraftNewsDialog>(newEventDialogPrefab, dialog => dialog.Initialize(top));
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (CurrentTab != UIMainPageLeaderboard.TabType.Event || DraftModeSubManager.instance is not { } service)
            return;
        // Removing before adding keeps a single subscription, however often the panel is
        // initialized.
        service.onInitialized -= OnDraftEventManagerInitialized;
        service.onInitialized += OnDraftEventManagerInitialized;
        bool isUnlocked = service.IsDraftModeUnlocked();
        lockedPanel.SetActive(!isUnlocked);
        unlockedPanel.SetActive(isUnlocked);
        lockedLvlTextInt.value = service.GetDraftModeUnlockTeamLevel();
        // Ends a load still under way, so that two never fill the same parts side by side.
        StopTasks();
        // An inactive panel cannot carry the load through, so it is marked dirty instead and tries
        // again later.
        if (isUnlocked && IsActiveAndEnabled)
            load = StartTask(DelayLoad());
        else if (isUnlocked)
            SetDirty();
    }

    protected override void OnPanelUpdate()
    {
        // Parts may be half filled during a load, and before the first one they hold nothing to
        // update.
        if (IsLoading || !isInitialized_)
            return;
        uiDraftInfo.OnInfoUpdate();
        // A pick or an order may be answered after its screen has closed.
        if (shownTeam != Service.teamInfo)
            OnDraftTeamChanged();
        if (isKeyOnCooldown_)
            UpdateCooldownTimer();
    }

    /// <summary>A load ends with its object's being switched off, and has to be made again.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        // A first load cut short leaves isInitialized_ false, and news not yet shown leaves its
        // flag true. Either one calls for another load.
        if (!isInitialized_ || isShowNewEventRewards_)
            SetDirty();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DraftModeSubManager.instance?.onInitialized -= OnDraftEventManagerInitialized;
    }

    IEnumerator DelayLoad()
    {
        // Parts follow one another with a pause only on the first load. Later ones use 0 and skip
        // the hiding and the loading note, so the panel does not flicker.
        float gap = isInitialized_ ? 0 : subPanelDisplayDelay;
        if (!isInitialized_)
        {
            foreach (var part in (UIWidget[])[draftAndRelicPanel, rewardsPanel.widget, buttonsPanel])
                part.HideInstant();
            ShowLoading(true);
            yield return Wait.Seconds(minLoadDelay);
        }
        if (Service.draftModeDataClient == null)
        {
            // Until the service has listed there is nothing wrong, and it will tell when it has.
            if (Service.IsInit())
                Log.Error("[UIDraftEventSubPanel].Initialize: Null season data");
            // Ends with the loading note still up and isInitialized_ still false. The service's
            // onInitialized then marks the panel dirty and starts the load over.
            yield break;
        }
        ShowLoading(false);
        Reveal(draftAndRelicPanel);
        draftTeam.ShowDrafted();
        uiRelics.Initialize();
        yield return Wait.Seconds(gap);
        Reveal(rewardsPanel.widget);
        rewardsPanel.Initialize(this);
        m_parentPage?.TakeSwipesOf(rewardsPanel.scroller.rewardsScroller);
        yield return Wait.Seconds(gap);
        Reveal(buttonsPanel);
        InitializeDraftModeState();
        (isInitialized_, shownTeam) = (true, Service.teamInfo);
        if (!isShowNewEventRewards_)
            yield break;
        yield return Wait.Seconds(showTopRewardsDelay);
        // Another screen may lie on top, so the dialog waits for the focus. The flag falls only
        // afterwards, and a load broken off during the wait keeps the news pending.
        yield return Wait.Until(() => IsInFocus);
        isShowNewEventRewards_ = false;
        RequestShowNewEventRewards();
    }

    static void Reveal(UIWidget part, bool isShown = true)
    {
        // Acts only on a change, so a part already in place does not play its fade again on a
        // reload.
        if (part.IsDisplayed() != isShown)
            part.SetDisplay(isShown);
    }

    void ShowLoading(bool isLoading)
    {
        Array.ForEach(hideOnLoading, part => Reveal(part, !isLoading));
        Array.ForEach(showOnLoading, part => Reveal(part, isLoading));
    }

    /// <summary>
    /// Derives every switch of the foot from the state and the keys. While playing with keys left,
    /// the battle button shows. With none left, the continue button shows if keys can be bought,
    /// and otherwise the cooldown box. For a player with 0 keys who may buy and whose next key
    /// comes before the draft's end, that means the continue button with the small countdown on the
    /// left in place of the title.
    /// </summary>
    void InitializeDraftModeState()
    {
        var state = Service.GetDraftModeState();
        bool isActive = Service.IsEventActive(), isPlaying = state is DraftModeState.LevelUp or DraftModeState.ChooseRelic or DraftModeState.ReadyToBattle;
        bool isOutOfKeys = isKeyOnCooldown_ = isPlaying && Service.GetKeysLeft() <= 0, canBuy = isOutOfKeys && Service.IsCanRefreshKeys();
        // The draft ends before its last day brings new keys.
        bool isMoreToCome = canBuy && Service.GetNextAvailableKeyTime() < Service.draftModeDataClient!.end;
        Reveal(activeSeasonPanel, isActive && state != DraftModeState.AllDone);
        Reveal(inactiveSeasonPanel, !isActive);
        draftPanel.SetActive(state == DraftModeState.DraftUnit);
        swapPosButton.GameObject.SetActive(isPlaying);
        playSlots.GameObject.SetActive(isPlaying);
        playsOfTheDayPanel.SetActive(isPlaying && !isMoreToCome);
        battleButton.GameObject.SetActive(isPlaying && !isOutOfKeys);
        continueButton.GameObject.SetActive(canBuy);
        // The parent is the whole line, so the caption vanishes together with the clock.
        nextBattleTimer.Transform.Parent!.GameObject.SetActive(isMoreToCome);
        cooldownPanel.SetActive(isOutOfKeys && !canBuy);
        ((LocalizedLabel)battleButton.buttonText!).Term = state switch
        {
            DraftModeState.ChooseRelic => "DraftEvent/ChooseRelicShort",
            DraftModeState.LevelUp => "DraftEvent/LevelUpVorger",
            DraftModeState.AllDone => "Word/Completed",
            _ => "Word/Battle",
        };
        if (isPlaying)
            playSlots.Initialize(false);
        if (canBuy)
            uiCostContinue.SetResource(Service.GetRefreshKeyCost());
        // Must come after the switches above, because UpdateCooldownTimer picks its clock by
        // whether the cooldown box is on.
        if (isOutOfKeys)
            UpdateCooldownTimer();
    }

    void UpdateCooldownTimer()
    {
        // Once a key is there, this turns false, zero is written one last time, and OnPanelUpdate
        // stops calling.
        isKeyOnCooldown_ = Service.GetKeysLeft() <= 0;
        var left = isKeyOnCooldown_ ? Service.GetNextAvailableKeyTime() - ServerTime.Now : TimeSpan.Zero;
        (cooldownPanel.ActiveSelf ? cooldownTimer : nextBattleTimer).SetTimeSpan(left);
    }
}
