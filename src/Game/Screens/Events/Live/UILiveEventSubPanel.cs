/*
 * Runs the live event's panel in steps spread over frames. SetDirty leads to OnInitialize, which
 * shows the right panels and asks the manager for the event's data. The answer only raises
 * isListed; the next OnPanelUpdate sees it and calls Fill, which lists the rows, starts the
 * rewards or rules, and sets dialogTime. When that time has passed, OpenDialog offers rewards or
 * announces a new event. Unload resets these flags, so that the next visit starts from the
 * beginning.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DeepLink;
using Orvane.Zarkona.LiveEvents;
using TabType = Orvane.UI.MetaUI.UIMainPageLeaderboard.TabType;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The live event on the Events page: its rules while it runs, the final rank with its rewards afterwards, and the player's
/// group in its brackets. It offers the rewards by itself when there are any.
/// </summary>
public sealed partial class UILiveEventSubPanel : UIEventSubPanel, IUnloadable
{
    public GameObject lockedPanel = null!, unlockedPanel = null!, activeSeasonPanel = null!, inactiveSeasonPanel = null!;
    public GameObject claimedRewardsPanel = null!, noRewardsPanel = null!;
    public UITextInt lockedLvlTextInt = null!, rankText = null!;
    public UILiveEventInfo uiEventInfo = null!;
    public LocalizedLabel eventTipText = null!;
    public UILiveEventInfoRules uiRules = null!;
    public UIObjectPool claimedRewardsPool = null!;
    public UIByStarLevel uiLeagueTier = null!;
    public BoardList list = null!;
    public float rewardDisplayGapTime = 0.12f, claimRewardsDelay = 0.5f;

    /// <summary>
    /// The first flag lets the rules or rewards appear step by step once after each Unload, while
    /// later refills show them at once. The second says that data has come and waits for Fill. The
    /// third keeps the wish for the new event's dialog until it can be met.
    /// </summary>
    bool isFirstTimeInitialize_ = true, isListed, isShowNewEventRewards_;
    /// <summary>
    /// Null means that no dialog is due, because a comparison with null is false.
    /// </summary>
    double? dialogTime;

    static LiveEventsSubManager? Service => LiveEventsSubManager.instance;

    public TabType CurrentTab => (m_parentPage as UIMainPageLeaderboard)?.GetCurrentTab() ?? TabType.Event;

    /// <summary>
    /// With no bracket row at all, FirstOrDefault yields the default pair, so the index is 0.
    /// </summary>
    int TopBracket => list.Rows.Index().FirstOrDefault(static row => row.Item.Bracket != null).Index;

    /// <summary>
    /// Leaving for another tab unloads the panel. Coming back to one that is loaded and initialized
    /// only lists fresh rows, without the animations and the dialog that a full pass through Fill
    /// brings. The answer may come after the panel was destroyed or unloaded, hence the checks in
    /// the callback.
    /// </summary>
    public override void OnTabActivated(TabType tabType)
    {
        if (tabType != TabType.Event)
            Unload();
        else if (!IsLoaded() || m_initState != InitState.Initialized)
            SetDirty();
        else
            Service?.GetLiveEventInfoAsync((season, _) =>
            {
                if (season != null && this != null && IsLoaded())
                    ListRows(Service, season);
            });
    }

    /// <summary>The dialog comes once the panel stands; rewards to claim go first.</summary>
    public override void ShowNewEvent()
    {
        isShowNewEventRewards_ = true;
        SetDirty();
    }

    public void OnLiveEventsManagerInitialized() => SetDirty();

    public void RequestShowNewEventRewards() => DeepLinkManager.instance?.InsertDeepLink(new DeepLinkGeneric("UILiveEventSubPanel.NewSeasonRewards", false,
        static () =>
        {
            // It waits for a lesson's end, and the event may not.
            if (Service?.IsEventActive() == true)
                UIOverlayManager.Open<UINewEventDialog>(UINewEventDialog.Prefab);
        }, priority: 201));

    public void RequestRewardClaim()
    {
        // Without a manager the rank is 0 and the rewards are null; the dialog then ignores its
        // claim button.
        uint rank = Service?.GetLeaderboardRank() ?? 0;
        UIOverlayManager.Open<UILiveEventsRewardClaimDialog>(UILiveEventsRewardClaimDialog.Prefab,
            dialog => dialog.Initialize(rank, LootData.Chest.Consolidate(Service?.GetRewardsByRank(rank))));
    }

    /// <summary>None while it is out of sight or not made yet.</summary>
    public UILeaderboardRank? GetTopBracketView() =>
        (list.scroller.GetCellViewAtDataIndex(TopBracket) as DelayLoadCellView)?.cellViewLoadWidget.GetLoadedWidget<UILeaderboardRank>();

    public void JumpToTopBracketView()
    {
        if (IsLoaded())
            list.scroller.MakeVisible(TopBracket);
    }

    public bool IsLoaded() => list.IsLoaded();

    /// <summary>
    /// The tasks stop first, so that no running display goes on filling what is released after it.
    /// Clearing dialogTime calls off a dialog that was about to open.
    /// </summary>
    public void Unload()
    {
        StopTasks();
        list.Unload();
        uiRules.Unload();
        claimedRewardsPool.ReleaseAll();
        Service?.onInitialized -= OnLiveEventsManagerInitialized;
        (isFirstTimeInitialize_, isListed, dialogTime) = (true, false, null);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (CurrentTab != TabType.Event || Service is not { } service)
            return;
        // This method runs again after every SetDirty, so the handler is taken off before it is
        // put on. Removing one that isn't there does nothing, and the panel stays hooked just
        // once.
        service.onInitialized -= OnLiveEventsManagerInitialized;
        service.onInitialized += OnLiveEventsManagerInitialized;
        ShowPanels(service);
        if (!service.IsLiveEventsUnlocked())
            return;
        // The callback touches no views; it leaves the work to OnPanelUpdate. If it runs within
        // this very call, isListed is already true on the next line and no loading sign appears.
        service.GetLiveEventInfoAsync((_, _) => isListed = true);
        if (!isListed && !IsLoaded())
            list.ShowLoading();
    }

    /// <summary>Rewards that were not taken are offered again at the next visit, but not for a look at another tab.</summary>
    protected override void OnClose() => SetDirty();

    /// <summary>
    /// A frame that fills never opens a dialog as well, since Fill has to set the delay first.
    /// </summary>
    protected override void OnPanelUpdate()
    {
        uiEventInfo.OnInfoUpdate();
        if (isListed)
            Fill(Service!);
        else if (dialogTime <= Time.Now)
            OpenDialog();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Service?.onInitialized -= OnLiveEventsManagerInitialized;
    }

    void ShowPanels(LiveEventsSubManager service)
    {
        bool isUnlocked = service.IsLiveEventsUnlocked(), isEnded = service.IsCurrentEventEnded();
        // Null rewards choose the panel for players who won nothing; an empty list would still
        // count as rewards.
        bool hasRewards = service.GetRewardsByRank(service.GetLeaderboardRank()) != null;
        lockedPanel.SetActive(!isUnlocked);
        unlockedPanel.SetActive(isUnlocked);
        activeSeasonPanel.SetActive(!isEnded);
        inactiveSeasonPanel.SetActive(isEnded);
        claimedRewardsPanel.SetActive(hasRewards);
        noRewardsPanel.SetActive(!hasRewards);
        (lockedLvlTextInt.value, rankText.value) = (LiveEventsSubManager.GetLiveEventsUnlockLvl(), (int)service.GetLeaderboardRank());
        // Tiers count from 0 and stars from 1.
        uiLeagueTier.SetStarLevel(service.leagueTier + 1);
        eventTipText.Term = new("MainView/LiveEvents/RuleTip", new object?[] { service.liveEventSeasonsDataClient?.eventPointIconText ?? "" });
    }

    void Fill(LiveEventsSubManager service)
    {
        // Cleared before anything can return, or missing season data would log the error again in
        // every frame.
        isListed = false;
        ShowPanels(service);
        if (service.liveEventSeasonsDataClient is not { } season)
        {
            Log.Error("[UIMainPageEvents].Initialize: Null season data");
            return;
        }
        ListRows(service, season);

        // A refill can come while the rules are still being displayed; stopping first keeps two
        // displays from running at once.
        StopTasks();
        if (service.IsCurrentEventEnded())
            RewardRow.Fill(claimedRewardsPool, service.GetRewardsByRank(service.GetLeaderboardRank()), isFirstTimeInitialize_ ? rewardDisplayGapTime : null);
        else
            StartTask(uiRules.Display(isInstant: !isFirstTimeInitialize_));
        (isFirstTimeInitialize_, dialogTime) = (false, Time.Now + claimRewardsDelay);
    }

    void ListRows(LiveEventsSubManager service, OrvLiveEventSeasonDataClient season)
    {
        var entries = service.liveEventDynamicLeaderboard?.leaderboardEntries;
        // The brackets come from the tier's ranks and are built even without entries; the row with
        // the notice then goes above them at index 0.
        var rows = BoardRow.InBrackets(entries, service.GetTierData()?.ranks);
        if (entries is null or [])
            rows.Insert(0, BoardRow.Empty(service.IsCurrentEventEnded() ? "MainView/LiveEvents/EnterNextSeason" : "MainView/Leaderboard/Empty"));
        list.Show(rows, m_parentPage, season.spriteEventPoint);
    }

    /// <summary>
    /// Runs once for each Fill, because the time is cleared first. Rewards to claim leave
    /// isShowNewEventRewards_ standing, so the new event's dialog comes after a later Fill.
    /// </summary>
    void OpenDialog()
    {
        dialogTime = null;
        if (Service!.IsCanClaimRewards())
        {
            RequestRewardClaim();
        }
        else if (isShowNewEventRewards_ && Service.IsEventActive())
        {
            isShowNewEventRewards_ = false;
            RequestShowNewEventRewards();
        }
    }
}
