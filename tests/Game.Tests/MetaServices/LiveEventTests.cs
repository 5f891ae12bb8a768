/*
 * Checks how the live event service keeps its event, points and leaderboard up to date, and what
 * the alert watchers and leaderboard rows make of them. StartEvent gives the server one event with
 * two milestones and a board, starts the service and forgets the first request. Later calls to
 * Asked therefore show only what a test caused. The last two tests need no server and go straight
 * to the brackets.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Leaderboard;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using AlertState = Orvane.EventAndLeaderboardAlertWatcher.AlertState;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class LiveEventTests : ServiceTest
{
    const string Board = """{ "dbLeaderboardGrp": { "leaderboardId": 12, "seasonId": 5 }, "leaderboardEntries": [{ "uid": 42, "rank": 3 }] }""";

    string At(double seconds) => TimeUtil.DateTimeToString(Clock.Now.AddSeconds(seconds));

    /// <summary>
    /// Both times are seconds from now and may be negative, for an event that is over or a next one
    /// that is overdue.
    /// </summary>
    LiveEventsSubManager StartEvent(double endsIn, double nextIn)
    {
        Answers("list", $$"""
            { "dynamicLeaderboardInfo": {{Board}}, "nextEventStartAt": "{{At(nextIn)}}", "questPts": 30, "questIndex": 1, "liveEventSeasonDataClient": {
              "milestones": [{ "points": 100 }, { "points": 200 }], "leaderboardSeasonDataClient": { "seasonId": 5, "end": "{{At(endsIn)}}" } } }
            """);
        var events = Start<LiveEventsSubManager>();
        Asked();
        return events;
    }

    [Fact]
    public void A_list_keeps_the_event_that_it_leaves_out_and_drops_one_that_it_says_is_none()
    {
        var events = StartEvent(100, 500);
        Assert.Equal(124543998, events.GetMilestoneObjectiveHash());
        // Quest index 1 means that the first milestone is done. Its 100 points plus 30 make 130,
        // and the current goal is 100 + 200 = 300.
        Assert.Equal((130, 300), (events.GetCurrentQuestPointsCumulative(), events.GetCurrentMilestonePointsCumulative()));
        Assert.Equal(1516, events.GetDynamicLeaderboardHashSeasons());

        // A missing field keeps the event, while an explicit null removes it. Rank and points fall
        // to zero in both cases, as neither answer brings them.
        foreach (var (answer, isKept) in new[] { ("{}", true), ("""{ "liveEventSeasonDataClient": null }""", false) })
        {
            Answers("list", answer);
            events.SetDirty();
            Settle();
            Assert.Equal((isKept, 0u, 0), (events.IsEventActive(), events.GetLeaderboardRank(), events.questPts));
        }
    }

    [Fact]
    public void Points_in_quick_succession_cost_one_summary_and_none_when_a_battle_brings_the_board()
    {
        var events = StartEvent(100, 500);
        Orvane.Loot.LootReport[] points = [new() { originalChest = new(SpecType.EVENT_POINTS, 20) }];
        // The second report comes a second after the first, before a summary has gone out, and
        // both share one.
        for (int i = 0; i < 2; i++)
        {
            events.OnLootGrantReport(points);
            Settle(1);
        }
        Settle(2);
        Assert.Equal("summaryList", Asked());

        events.OnLootGrantReport(points);
        // The new board already holds what the summary would fetch, so the waiting request is
        // dropped.
        events.UpdateLiveEventDynamicLeaderboardInfo(new());
        Settle(2);
        Assert.Equal("", Asked());
    }

    [Fact]
    public void A_server_whose_next_event_is_overdue_is_not_asked_in_a_loop()
    {
        StartEvent(-100, -1);
        // Forty steps make 16 seconds in which the next event stays overdue. Between two and five
        // lists are allowed.
        for (int i = 0; i < 40; i++)
            Settle(0.4);
        Assert.InRange(Asked().Split(' ').Count(action => action == "list"), 2, 5);
    }

    [Fact]
    public void A_claim_that_brings_nothing_is_no_success()
    {
        var events = StartEvent(0, 500);
        // It starts as null, so the check for false also proves that the callback ran.
        bool? isClaimed = null;
        events.ServerClaimRewards((isDone, _) => isClaimed = isDone);
        Settle();
        Assert.False(isClaimed);
        Assert.Equal("claimRewards list", Asked());
    }

    /// <summary>
    /// The server's board says season 5 and rank 3. An unseen season is news at once, and so are
    /// the rewards of an event that has ended. A changed rank, 4 to 3, waits for half an hour since
    /// the last look, and an unchanged one for eight hours: 28,799 seconds are too few and 28,801
    /// are enough.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, 100_000, LiveEventsNewAlertWatcher.NEW_STATE_NEW_EVENT, AlertState.EventNewSeason)]
    [InlineData(5, 4, 1799, 100_000, -1, AlertState.None)]
    [InlineData(5, 4, 1801, 100_000, LiveEventsNewAlertWatcher.NEW_STATE_RANK_CHANGED, AlertState.EventRankChanged)]
    [InlineData(5, 3, 28_799, 100_000, -1, AlertState.None)]
    [InlineData(5, 3, 28_801, 100_000, LiveEventsNewAlertWatcher.NEW_STATE_RANK_CHANGED, AlertState.EventRankChanged)]
    [InlineData(5, 3, 0, -1, LiveEventsNewAlertWatcher.NEW_STATE_HAS_REWARDS, AlertState.EventHasRewards)]
    public void The_watchers_go_by_what_was_last_seen_and_when(int seenEvent, int seenRank, int secondsAgo, int endsIn, int news, AlertState state)
    {
        MetaSettingsData.Settings.liveEventsUnlockLvls = [1];
        // What was last seen is stored before the watchers are added, since they compare the
        // running event with it.
        OrvPlayerPrefsUtil.SetInt(LiveEventsNewAlertWatcher.LAST_KNOWN_SEASONID_KEY, seenEvent);
        OrvPlayerPrefsUtil.SetInt(LiveEventsNewAlertWatcher.LAST_KNOWN_RANK, seenRank);
        OrvPlayerPrefsUtil.SetString(LiveEventsNewAlertWatcher.LAST_VIEW_TIME, At(-secondsAgo));
        StartEvent(endsIn, 200_000);
        Assert.Equal(news, Client.Root.AddComponent<LiveEventsNewAlertWatcher>().IsNew());
        Assert.Equal(state, Client.Root.AddComponent<EventAndLeaderboardAlertWatcher>().GetAlertState());
    }

    [Fact]
    public void Rows_stand_under_their_brackets_and_only_an_empty_bracket_names_its_places()
    {
        var rows = BoardRow.InBrackets([.. new ushort[] { 3, 12, 60 }.Select(rank => new SoloLeaderboardEntry { rank = rank })],
            [OrvLeaderboardRank.Create(1, 2, null), OrvLeaderboardRank.Create(3, 10, null), OrvLeaderboardRank.Create(11, 50, null)]);
        // Places 1 to 2 have no entry, so their header names the places. The next header is
        // followed by 3, the last by 12. Rank 60 lies beyond all brackets and stays under the last
        // one.
        Assert.Equal("places - 3 - 12 60", string.Join(' ', rows.Select(row => row.Entry != null ? $"{row.Rank}" : row.IsDisplayRanks ? "places" : "-")));
    }

    /// <summary>
    /// The brackets must join without a gap and reach place 50. After 1 the next has to start at 2,
    /// so 3 is reported as "1 vs 3", and an end at 40 as "40 vs 50".
    /// </summary>
    [Theory]
    [InlineData(2, 50, null)]
    [InlineData(3, 50, "1 vs 3")]
    [InlineData(2, 40, "40 vs 50")]
    public void A_league_needs_brackets_for_all_its_places(int secondFrom, int secondTo, string? complaint)
    {
        var error = Record.Exception(() => new OrvLeaderboardTierClient(0, 50, 5, 46, default, default,
            [OrvLeaderboardRank.Create(1, 1, null), OrvLeaderboardRank.Create(secondFrom, secondTo, null)]));
        // Only the text after the last colon is compared. Without an exception this is null, which
        // is what the first row expects.
        Assert.Equal(complaint, error?.Message.Split(": ")[^1]);
    }
}
