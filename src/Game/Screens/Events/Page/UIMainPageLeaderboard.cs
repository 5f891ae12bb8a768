/*
 * Runs the lobby page that shares its room between two event panels and one panel for the boards.
 * Load picks the current event, assigns the prefabs, chooses a tab and subscribes to the event
 * services and the alert watcher; Initialize then shows that tab. From there, tab changes go
 * through OnTabChanged and the season button through SetIsShowPreviousEvent, and both end in
 * UpdateHead and UpdateEventWidget. News of a fresh event is kept in isNewEvent_ until PresentNews
 * can show it on the current event's panel.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.LiveEvents;
using AlertState = Orvane.EventAndLeaderboardAlertWatcher.AlertState;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The last page of the lobby. Its first tab has the live event or the draft, whichever's turn it is, and on request the
/// other; three more tabs share the panel of the boards. Each panel is made when it is first wanted.
/// </summary>
public sealed partial class UIMainPageLeaderboard : UIMainPageBase
{
    /// <summary>
    /// The values are the tab bar's indexes and are cast both ways, so they must follow the order
    /// of the tabs.
    /// </summary>
    public enum TabType { Event = 0, Local = 1, Global = 2, Guilds = 3 }

    public enum EventType { None = 0, LiveEvent = 1, DraftEvent = 2 }

    public UITabBar tabBar = null!;
    public LocalizedLabel eventTabText = null!;
    public GameObject liveEventLock = null!;
    public UIAnchor liveEventAlert = null!, leaderboardAlert = null!;
    public UIWidgetLoadDelay liveEventWidget = null!, prevEventWidget = null!, leaderboardWidget = null!;
    public OrvAssetPrefab liveEventPanelPrefab = UILiveEventSubPanel.Prefab;
    public OrvAssetPrefab draftEventPanelPrefab = UIDraftEventSubPanel.Prefab;

    /// <summary>
    /// Picked in Load and kept from then on, so an event that starts later does not swap the panels
    /// under the player.
    /// </summary>
    EventType curEventType_;
    /// <summary>
    /// The tab last shown in full; null makes the next OnTabChanged do its work even for the same
    /// tab.
    /// </summary>
    TabType? shownTab;
    bool isInitializing_, isShowingPrevEvent_, isNewEvent_;

    UIEventSubPanel? CurEvent => liveEventWidget.GetLoadedWidget<UIEventSubPanel>();
    UIEventSubPanel? PrevEvent => prevEventWidget.GetLoadedWidget<UIEventSubPanel>();
    UILeaderboardSubPanel? Boards => leaderboardWidget.GetLoadedWidget<UILeaderboardSubPanel>();

    /// <summary>One that runs comes first, then one with rewards to claim, then the one that ended last.</summary>
    public static EventType GetCurrentEventType(out bool isEventActive, out bool isEventHaveRewards)
    {
        var (live, draft) = (TimedEvent.Live, TimedEvent.Draft);
        // Being unlocked outweighs all else: an unlocked draft wins over a locked live event that
        // runs. If both are locked, the lower unlock level wins, and a tie goes to the live event.
        // The live event also wins when both run or both have rewards. Otherwise the later end
        // decides: if the live event ended three days ago and the draft yesterday, the draft is
        // picked. A live event without an end yields to the draft.
        bool isDraft = live.IsUnlocked != draft.IsUnlocked ? draft.IsUnlocked
            : !live.IsUnlocked ? MetaSettingsData.Settings.draftModeUnlockLvl < LiveEventsSubManager.GetLiveEventsUnlockLvl()
            : live.IsActive || draft.IsActive ? !live.IsActive
            : live.HasRewards || draft.HasRewards ? !live.HasRewards
            : live.End == null || draft.End > live.End;
        var picked = isDraft ? draft : live;
        isEventActive = picked is { IsUnlocked: true, IsActive: true };
        // Rewards are reported only for an event that is not running, so the two results are never
        // both true.
        isEventHaveRewards = picked is { IsUnlocked: true, IsActive: false, HasRewards: true };
        return isDraft ? EventType.DraftEvent : EventType.LiveEvent;
    }

    /// <summary>
    /// Gives the kind that this page was loaded with, while the static overload works out the
    /// choice anew.
    /// </summary>
    public EventType GetCurrentEventType() => curEventType_;

    /// <summary>The other kind of event, when there is one to show.</summary>
    public EventType GetPreviousEventType(EventType curEventType)
    {
        var other = curEventType switch { EventType.LiveEvent => EventType.DraftEvent, EventType.DraftEvent => EventType.LiveEvent, _ => EventType.None };
        // An event without an end has not been named by the server. None as input also comes out
        // as None, because its TimedEvent is the default and thus locked.
        return TimedEvent.Of(other) is { IsUnlocked: true, End: not null } ? other : EventType.None;
    }

    public void SetTab(TabType tabType) => tabBar.SetTabDisplay((int)tabType, true);

    /// <summary>
    /// A negative index, with no tab chosen, counts as the Event tab.
    /// </summary>
    public TabType GetCurrentTab() => GetTabTypeByIndex(Math.Max(0, tabBar.currentIndex));

    public TabType GetTabTypeByIndex(int tabIndex) => (TabType)tabIndex;

    public UIMainPageSubPanel? GetCurrentTabPanel() => GetCurrentTab() == TabType.Event ? CurEvent : Boards;

    public override void Load(UIMainView mainView)
    {
        base.Load(mainView);
        (isInitializing_, isShowingPrevEvent_) = (true, false);
        curEventType_ = GetCurrentEventType(out bool isActive, out bool hasRewards);
        bool isDraft = curEventType_ == EventType.DraftEvent;
        liveEventWidget.SetWidgetPrefab(isDraft ? draftEventPanelPrefab : liveEventPanelPrefab);
        prevEventWidget.SetWidgetPrefab(isDraft ? liveEventPanelPrefab : draftEventPanelPrefab);
        eventTabText.Term = TimedEvent.ShortNameOf(curEventType_);
        liveEventLock.SetActive(!TimedEvent.Of(curEventType_).IsUnlocked);
        // Any tab change that this raises is ignored while isInitializing_ is set; Initialize
        // below shows the chosen tab once.
        SetTab(isActive || hasRewards ? TabType.Event : TabType.Local);
        Listen(true);
        // Takes over the alerts as they stand, since the subscription made above only brings later
        // changes.
        OnEventLeaderboardAlertChanged((int)mainView.eventLeaderboardAlertWatcher.GetAlertState());
        Initialize();
    }

    /// <summary>Shows the current tab anew.</summary>
    public void Initialize()
    {
        (isInitializing_, shownTab) = (false, null);
        // Called directly, because the bar may already stand on this tab and would then have no
        // change to report.
        OnTabChanged((int)GetCurrentTab(), true);
    }

    public override void OnClose()
    {
        base.OnClose();
        // Returns to the current event, so that the page does not open on the other one next time.
        if (isShowingPrevEvent_)
            SetIsShowPreviousEvent(false);
    }

    public override void Unload()
    {
        Listen(false);
        liveEventAlert.RemoveChild();
        leaderboardAlert.RemoveChild();
        foreach (var host in (UIWidgetLoadDelay[])[liveEventWidget, prevEventWidget, leaderboardWidget])
            host.Unload();
        (isShowingPrevEvent_, shownTab) = (false, null);
    }

    public void SetIsShowPreviousEvent(bool isShowPreviousEvent)
    {
        // Set first, because UpdateHead and PresentNews read it.
        isShowingPrevEvent_ = isShowPreviousEvent;
        UpdateEventWidget(isShowPreviousEvent);
        UpdateHead();
    }

    public void OnSelectSeasonButtonClick() => SetIsShowPreviousEvent(!isShowingPrevEvent_);

    public void OnTabChanged(int tabIndex, bool isTabActive)
    {
        var tab = GetTabTypeByIndex(tabIndex);
        // Skips the tab being left, changes made during Load, and a repeat of the tab already
        // shown.
        if (!isTabActive || isInitializing_ || MainView == null || tab == shownTab)
            return;
        shownTab = tab;
        UpdateHead();
        UpdateEventWidget(isShowingPrevEvent_);
        Boards?.mainWidget.SetDisplay(tab != TabType.Event);
        if (tab == TabType.Event)
            return;
        // The three board tabs share one panel, so going from Local to Guilds only tells it the
        // new tab. On first use Boards is still null, and the callback looks it up again once it
        // is loaded.
        if (Boards is { } boards)
            boards.OnTabActivated(tab);
        else
            leaderboardWidget.Load((_, _, _) => Boards?.Initialize(this));
    }

    public void OnEventLeaderboardAlertChanged(int newState)
    {
        var state = (AlertState)newState;
        // Every flag except LeaderboardChanged belongs to the Event tab. With EventNewSeason and
        // LeaderboardChanged both set, both tabs get a mark.
        liveEventAlert.AddOrRemoveChild((state & ~AlertState.LeaderboardChanged) != 0);
        leaderboardAlert.AddOrRemoveChild(state.HasFlag(AlertState.LeaderboardChanged));
        // Only ever added to here, so the news survives when the watcher drops the flag before the
        // panel has shown it.
        isNewEvent_ |= state.HasFlag(AlertState.EventNewSeason);
    }

    protected override void OnEnabled() => tabBar.onTabChanged.Add(OnTabChanged);

    protected override void OnDisabled() => tabBar.onTabChanged.Remove(OnTabChanged);

    /// <summary>
    /// The services and the watcher can outlast the page and would go on calling it. Removing a
    /// listener that is already gone does nothing.
    /// </summary>
    protected override void OnDestroyed() => Listen(false);

    void OnEventListed()
    {
        UpdateHead();
        // Asked at once: at its next look the watcher counts whatever this page shows as seen.
        isNewEvent_ |= TimedEvent.Of(curEventType_) is { IsUnlocked: true, IsActive: true }
            && MainView?.eventLeaderboardAlertWatcher.HasSeen(curEventType_) == false;
        // If the panel is still to be loaded, the callback in UpdateEventWidget presents the news
        // instead.
        if (GetCurrentTab() == TabType.Event && CurEvent != null)
            PresentNews();
    }

    void Listen(bool isListening)
    {
        TimedEvent.Listen(OnEventListed, isListening);
        var watcher = MainView?.eventLeaderboardAlertWatcher;
        // Removed before it is added, so that repeated calls leave a single subscription.
        watcher?.onAlertStateChanged -= OnAlertChanged;
        if (isListening)
            watcher?.onAlertStateChanged += OnAlertChanged;
    }

    void OnAlertChanged(AlertState state) => OnEventLeaderboardAlertChanged((int)state);

    void UpdateEventWidget(bool isPrevious)
    {
        bool isShown = GetCurrentTab() == TabType.Event;
        CurEvent?.mainWidget.SetDisplay(isShown && !isPrevious);
        PrevEvent?.mainWidget.SetDisplay(isShown && isPrevious);
        if (!isShown)
            return;
        // Going back to the current event frees the other panel, which is loaded afresh when next
        // asked for.
        if (!isPrevious)
            prevEventWidget.Unload();
        var host = isPrevious ? prevEventWidget : liveEventWidget;
        // A loaded panel is only told that its tab is active; a new one is initialized with this
        // page. Either way the news waits until there is a panel.
        if (host.GetLoadedWidget<UIEventSubPanel>() is { } panel)
        {
            panel.OnTabActivated(TabType.Event);
            PresentNews();
            return;
        }
        host.Load((_, made, _) =>
        {
            made.GetComponent<UIEventSubPanel>()?.Initialize(this);
            PresentNews();
        });
    }

    void PresentNews()
    {
        // News is held back, not dropped, while the other event is shown; switching back comes
        // through here again.
        if (!isNewEvent_ || isShowingPrevEvent_ || !TimedEvent.Of(curEventType_).IsActive)
            return;
        // Cleared before the call, so each piece of news is presented once. The current panel must
        // therefore be loaded by now.
        isNewEvent_ = false;
        CurEvent?.ShowNewEvent();
    }
}
