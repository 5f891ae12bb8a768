/*
 * Two watchers that decide, several times a second, whether the events deserve the player's
 * attention. Each compares the present event with an EventSighting, which holds the season, the
 * mark and the time last seen. What the player has in view is noted first, and only then is the
 * state worked out, so that it doesn't announce itself. New events and rewards light the button
 * up, lesser changes show a badge of 1. The second watcher adds the draft and the season's board,
 * and reuses the first one's judgement of the live event.
 */
using Orvane.UI.MetaUI;
using Orvane.Zarkona.LiveEvents;
using EventType = Orvane.UI.MetaUI.UIMainPageLeaderboard.EventType;
using TabType = Orvane.UI.MetaUI.UIMainPageLeaderboard.TabType;

namespace Orvane;

/// <summary>Watches the live event alone: a new one and rewards light the button up, a changed rank is worth a badge.</summary>
public sealed class LiveEventsNewAlertWatcher : NewAlertWatcher
{
    public const int NEW_STATE_NEW_EVENT = 1, NEW_STATE_HAS_REWARDS = 2, NEW_STATE_RANK_CHANGED = 3;
    public const string LAST_KNOWN_SEASONID_KEY = "LiveEventNewAlertWatcherLastSeasonId", LAST_VIEW_TIME = "LiveEventNewAlertWatcherLastViewTime",
        LAST_KNOWN_RANK = "LiveEventNewAlertWatcherLastRank";

    public UIAccessBarHighlight? accessBarHighlight;

    internal static EventSighting? Seen => LiveEventsSubManager.instance?.sighting;

    /// <summary>
    /// Taking the rank as seen removes the difference that NewsOf looks for. Without a manager
    /// nothing happens.
    /// </summary>
    public static void UpdateRank(int newRank) => Seen?.Mark = newRank;

    /// <summary>
    /// Rewards outrank all other news. Before the event is initialized the answer is 0.
    /// </summary>
    public override int IsNew() => TimedEvent.Live is not { IsInit: true } live ? 0 : live.HasRewards ? NEW_STATE_HAS_REWARDS : NewsOf(live);

    public override void UpdateFiveFPS()
    {
        if (TimedEvent.Live is not { IsInit: true } live)
            return;
        // Must come before IsNew, or an event that the player is looking at would still be
        // reported in this pass.
        if (UIMainView.IsPageInFocus(UIMainView.Page.Events))
            Seen?.Note(live);
        int state = IsNew();
        ShowCount(state == NEW_STATE_RANK_CHANGED ? 1 : 0);
        accessBarHighlight?.SetIsHighlighted(state is NEW_STATE_NEW_EVENT or NEW_STATE_HAS_REWARDS);
    }

    /// <summary>
    /// An event without an end, or without a sighting to compare with, is no news.
    /// </summary>
    internal static int NewsOf(in TimedEvent live)
    {
        if (live.End == null || Seen is not { } seen)
            return DoesNotApply;
        var rules = ABTestManager.Current;
        // A different season wins at once. Within the same season a long absence is enough, and a
        // changed mark needs only its own wait. If the waits were 3600 and 600 seconds, a visit
        // 900 seconds ago would be news with a changed mark, but not with the same one.
        return seen.SeasonId != live.SeasonId ? NEW_STATE_NEW_EVENT
            : seen.IsOlderThan(rules.liveEventAlertCdSec) || seen.Mark != live.Mark && seen.IsOlderThan(rules.liveEventRankChangeAlertCdSec)
                ? NEW_STATE_RANK_CHANGED : DoesNotApply;
    }
}

/// <summary>Watches all that the Events page has: the live event, the draft, and while neither runs the season's board.</summary>
public sealed class EventAndLeaderboardAlertWatcher : NewAlertWatcher
{
    /// <summary>
    /// Flags, because both events can add to one state: a new live season and a changed draft give
    /// 2 + 4 = 6.
    /// </summary>
    [Flags]
    public enum AlertState { None = 0, EventHasRewards = 1, EventNewSeason = 2, EventRankChanged = 4, LeaderboardChanged = 8 }

    public delegate void AlertStateChangedDelegate(AlertState newState);

    public const string LAST_KNOWN_LIVEEVENT_SEASONID_KEY = LiveEventsNewAlertWatcher.LAST_KNOWN_SEASONID_KEY,
        LAST_VIEW_TIME = LiveEventsNewAlertWatcher.LAST_VIEW_TIME, LAST_KNOWN_RANK = LiveEventsNewAlertWatcher.LAST_KNOWN_RANK,
        LAST_KNOWN_DRAFTEVENT_SEASONID_KEY = "LiveEventNewAlertWatcherLastDraftSeasonId",
        LAST_KNOWN_DRAFT_NUMKEYS_KEY = "LiveEventNewAlertWatcherDraftLastKnownDraftKeys", DRAFT_LAST_SEEN_KEY = "LiveEventNewAlertWatcherDraftLastSeen";

    public AlertStateChangedDelegate? onAlertStateChanged;
    public UIAccessBarHighlight? accessBarHighlight;

    readonly EventSighting draftSeen = new(LAST_KNOWN_DRAFTEVENT_SEASONID_KEY, LAST_KNOWN_DRAFT_NUMKEYS_KEY, DRAFT_LAST_SEEN_KEY);

    public AlertState CurrentState { get; private set; }

    public static void UpdateEventRank(int newRank) => LiveEventsNewAlertWatcher.UpdateRank(newRank);

    /// <summary>The player has seen the season's board as it is, or as this hash says.</summary>
    public static void UpdateDynamicLeaderboardHash(int? hash = null) => LeaderboardAlertWatcher.UpdateDynamicLeaderboardHash(hash);

    public override int IsNew() => (int)GetAlertState();

    /// <summary>Whether the player has looked at the present event of this kind.</summary>
    public bool HasSeen(EventType type) => SightingOf(type)?.SeasonId == TimedEvent.Of(type).SeasonId;

    /// <summary>
    /// The season's board gets its turn only when the events have nothing to report and neither of
    /// them is active.
    /// </summary>
    public AlertState GetAlertState() =>
        GetEventAlertState(out bool isEventActive) is var state && (state != AlertState.None || isEventActive) ? state
        : LeaderboardAlertWatcher.HasSeasonChanged ? AlertState.LeaderboardChanged : AlertState.None;

    public AlertState GetEventAlertState(out bool isEventActive)
    {
        var state = AlertState.None;
        GetLiveEventAlertState(ref state, out bool isLive);
        GetDraftModeAlertState(ref state, out bool isDraft);
        isEventActive = isLive || isDraft;
        // News from an active event hides rewards left over from an ended one.
        if (state != AlertState.None)
            return state;
        // Ends are compared only when neither event runs. With a live end of 200 and a draft end
        // of 100 the live event counts; equal ends choose the draft. A missing live end also
        // chooses the draft, and a missing draft end alone chooses the live event, since a
        // comparison with null is false.
        var (live, draft) = (TimedEvent.Live, TimedEvent.Draft);
        // Beside one that runs the other has ended; otherwise the one that ended last counts.
        var ended = isLive ? draft : isDraft || live.End != null && !(draft.End >= live.End) ? live : draft;
        return ended.HasRewards ? AlertState.EventHasRewards : AlertState.None;
    }

    public void GetLiveEventAlertState(ref AlertState state, out bool isLiveEventActive)
    {
        var live = TimedEvent.Live;
        isLiveEventActive = live is { IsInit: true, IsUnlocked: true, IsActive: true };
        // NewsOf is asked only for an active event. Its other results, like the 0 of an inactive
        // one, add no flag. Rewards aren't looked at here; GetEventAlertState finds those of an
        // ended event.
        state |= (isLiveEventActive ? LiveEventsNewAlertWatcher.NewsOf(live) : 0) switch
        {
            LiveEventsNewAlertWatcher.NEW_STATE_NEW_EVENT => AlertState.EventNewSeason,
            LiveEventsNewAlertWatcher.NEW_STATE_RANK_CHANGED => AlertState.EventRankChanged,
            _ => AlertState.None,
        };
    }

    /// <summary>
    /// Sets at most one flag, in the order rewards, new season, change. Unlike the live event's
    /// mark, this one must have grown: with 3 seen, 5 is news, while 2 waits until the last look is
    /// old enough. A draft that is done raises no change at all.
    /// </summary>
    public void GetDraftModeAlertState(ref AlertState state, out bool isDraftEventActive)
    {
        var draft = TimedEvent.Draft;
        isDraftEventActive = draft is { IsInit: true, IsUnlocked: true, IsActive: true };
        if (!isDraftEventActive)
            return;
        if (draft.HasRewards)
            state |= AlertState.EventHasRewards;
        else if (draftSeen.SeasonId != draft.SeasonId)
            state |= AlertState.EventNewSeason;
        else if (!draft.IsDone && (draft.Mark > draftSeen.Mark || draftSeen.IsOlderThan(ABTestManager.Current.liveEventAlertCdSec)))
            state |= AlertState.EventRankChanged;
    }

    public override void UpdateFiveFPS()
    {
        // Noted before the state is read, so that what is on the screen counts as seen in the same
        // pass.
        if (UIMainView.instance?.GetPage(UIMainView.Page.Events) is UIMainPageLeaderboard { IsInFocus: true } page)
            NoteWhatShows(page);
        var state = GetAlertState();
        // The highlight and the badge exclude each other: a state of 6 contains a new season, so
        // the button lights up and the badge shows 0.
        bool isSpecial = (state & (AlertState.EventHasRewards | AlertState.EventNewSeason)) != 0;
        ShowCount(!isSpecial && state != AlertState.None ? 1 : 0);
        accessBarHighlight?.SetIsHighlighted(isSpecial);
        // Listeners hear only of changes. CurrentState is set before they are called, so a handler
        // that reads it finds the new value.
        if (state == CurrentState)
            return;
        CurrentState = state;
        onAlertStateChanged?.Invoke(state);
    }

    void NoteWhatShows(UIMainPageLeaderboard page)
    {
        // Only the tab in front counts as seen: the local board through its hash, an event through
        // the sighting of its type. Other tabs note nothing.
        if (page.GetCurrentTab() == TabType.Local)
            UpdateDynamicLeaderboardHash();
        else if (page.GetCurrentTab() == TabType.Event)
            SightingOf(page.GetCurrentEventType())?.Note(TimedEvent.Of(page.GetCurrentEventType()));
    }

    /// <summary>
    /// The draft's sighting belongs to this watcher. Every other type gets the manager's, which is
    /// null while there is no manager.
    /// </summary>
    EventSighting? SightingOf(EventType type) => type == EventType.DraftEvent ? draftSeen : LiveEventsNewAlertWatcher.Seen;
}
