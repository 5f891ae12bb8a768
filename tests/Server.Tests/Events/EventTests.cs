/*
 * Tests weekly events, arena seasons and their boards by moving the server's clock and calling its
 * functions as a gamer. Players are prepared with points or trophies, a call is made, the clock
 * jumps over an end, and the reply or the mails show what was paid. Event is worked out from the
 * clock at each reading, so a test that needs an earlier event after a jump must note its number
 * or start first. InWorld looks directly into the server's state where a reply would not show
 * enough.
 */
using Orvane.Leaderboard;
using Orvane.Zarkona;
using Orvane.Zarkona.Leaderboard;
using Orvane.Zarkona.LiveEvents;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.Server.Functions;

namespace Orvane.Server.Tests;

/// <summary>The clock stands on a Tuesday, in the middle of an event.</summary>
public sealed class EventTests : WorldTest
{
    /// <summary>
    /// Team level 6 is enough to take part in events; the first theory shows that level 4 is not.
    /// </summary>
    static readonly Preparation entrant = Mighty with { TeamLevel = 6 };

    Period Event => Calendar.Event(Clock.Now);

    static async Task<DynamicLeaderboardInfo> SeasonGroup(Gamer gamer) =>
        (await gamer.Call("Leaderboard", "dynamicLeaderboardList")).Read<DynamicLeaderboardInfo>("dynamicLeaderboardInfo");

    /// <summary>
    /// The list call lets the server present the running event to the player before the test goes
    /// on.
    /// </summary>
    async Task<Gamer> JoinWith(int points)
    {
        var gamer = await Join(entrant with { EventPoints = points });
        await gamer.Call("LiveEvents", "list");
        return gamer;
    }

    /// <summary>
    /// Finds mails by the beginning of their term, so "EventPlace" also matches terms that go on
    /// after it.
    /// </summary>
    List<Mail> Mails(Gamer gamer, string about) =>
        InWorld(call => call.Post.List(call.Visit(gamer.Uid))).FindAll(mail => mail.msg.term!.StartsWith("Mail/" + about));

    [Theory]
    [InlineData(6, 0, true)]
    [InlineData(4, 0, false)]
    [InlineData(6, 3, false)]
    public async Task A_battle_scores_for_those_who_may_take_part_while_the_event_runs(int teamLevel, int daysOfBattle, bool scores)
    {
        // Steps by whole weeks, which keeps the weekday, until the event's first rule is one that
        // a plain victory fulfils.
        while (InWorld(call => Challenge.Of(Event, call).rules[0]) is not OrvChallengeRuleJustWin)
            Clock.Now += TimeSpan.FromDays(7);
        var gamer = await Join(entrant with { TeamLevel = teamLevel });
        var entry = await gamer.Enter();
        // The time passes between entering and fighting, so the case with three days ends its
        // battle when it no longer scores for the event.
        Clock.Now += TimeSpan.FromDays(daysOfBattle);
        var reply = await gamer.Fight(entry);

        Assert.Equal(scores, reply.ContainsKey("liveEventDynamicLeaderboardInfo"));
        // Without a score there is no board in the reply to look at.
        if (!scores)
            return;
        var board = reply.Read<DynamicLeaderboardInfo>("liveEventDynamicLeaderboardInfo");
        Assert.Equal(12, board.pointsReport!.breakdown![nameof(OrvChallengeRuleJustWin)]);
        // It is the player's first scoring battle, so the points on the board equal the sum of the
        // report.
        Assert.Equal(board.pointsReport.breakdown.Values.Sum(), (int)board.leaderboardEntries!.Single(row => row.uid == gamer.Uid).mmr);
        Assert.Equal(Enumerable.Range(1, 30), board.leaderboardEntries!.Select(row => (int)row.rank));
    }

    [Fact]
    public async Task A_battle_that_ends_in_the_next_event_brings_its_rules()
    {
        // Looks at the rules of the following event, as the battle will end there.
        while (InWorld(call => Challenge.Of(Calendar.Event(Event.Next), call).rules[0]) is not OrvChallengeRuleJustWin)
            Clock.Now += TimeSpan.FromDays(7);
        Clock.Now = Event.Next.AddMinutes(-1);
        var gamer = await Join(entrant);
        var entry = await gamer.Enter();
        // From one minute before the change to two minutes after it, with the battle open in
        // between.
        Clock.Now += TimeSpan.FromMinutes(3);

        // The clock has moved, so Event.Number is that of the new event. The second battle begins
        // and ends within it and needs no new rules.
        Assert.Equal(Event.Number, (await gamer.Fight(entry)).Read<OrvLiveEventSeasonDataClient>("liveEventSeasonDataClient").GetSeasonId());
        Assert.DoesNotContain("liveEventSeasonDataClient", await gamer.Fight(await gamer.Enter()));
    }

    [Fact]
    public async Task The_board_of_the_last_second_is_the_one_that_pays()
    {
        var gamer = await JoinWith(1000);
        async Task<IEnumerable<(uint, uint)>> BoardAt(DateTimeOffset time)
        {
            Clock.Now = time;
            var board = (await gamer.Call("LiveEvents", "list")).Read<DynamicLeaderboardInfo>("dynamicLeaderboardInfo");
            return board.leaderboardEntries!.Select(row => (row.uid, row.mmr));
        }

        // Arguments are evaluated from left to right, so the second Event.End is read while the
        // clock is still one second before the end and means the same event.
        Assert.Equal(await BoardAt(Event.End.AddSeconds(-1)), await BoardAt(Event.End));
    }

    [Fact]
    public async Task Milestones_are_claimed_in_order_and_once()
    {
        var gamer = await JoinWith(460);
        Task<System.Text.Json.Nodes.JsonObject> Claim(int seasonId) => gamer.Call("LiveEvents", "claimChallengeMilestone", new { seasonId });

        // A claim for another event than the running one must leave the state as it was.
        await AssertChangesNothing(() => Claim(Event.Number - 1));
        // The first milestone takes 150 of the 460 points and leaves 310; the second takes 300 and
        // leaves 10. The third claim is refused, with index 2 and the 10 points unchanged.
        Assert.Equal(310, (await Claim(Event.Number)).Read<int>("questPts"));
        Assert.Contains("lootReports", await Claim(Event.Number));
        var refusal = await AssertChangesNothing(() => Claim(Event.Number));
        Assert.Equal((10, 2), (refusal.Read<int>("questPts"), refusal.Read<int>("questIndex")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_final_rank_pays_once_by_claim_or_by_mail(bool claims)
    {
        var gamer = await JoinWith(9000);
        // Kept because Event follows the clock, while the claims below must go on naming this
        // event.
        var (start, seasonId) = (Clock.Now, Event.Number);
        Task<System.Text.Json.Nodes.JsonObject> Claim() => gamer.Call("LiveEvents", "claimRewards", new { seasonId });

        // While the event still runs, there is no final rank to pay for.
        await AssertChangesNothing(Claim);
        Assert.Empty(Mails(gamer, "EventMilestones"));
        Clock.Now = Event.End;
        // Milestones that were reached but not claimed come by mail as soon as the event is over,
        // whether or not the rank is claimed.
        Assert.Single(Mails(gamer, "EventMilestones"));
        if (claims)
        {
            Assert.Contains("lootReports", await Claim());
            await AssertChangesNothing(Claim);
        }
        // Nine weeks later the rank has been paid by one of the two ways, so the claim at the end
        // of this block brings nothing in either case.
        Clock.Now = start.AddDays(63);
        var list = await gamer.Call("LiveEvents", "list");

        // The player has risen from league 0 to 1, and the points of the old event do not count in
        // the present one.
        Assert.Equal((1, 0), (list.Read<int>("leagueIndex"), list.Read<int>("questPts")));
        Assert.DoesNotContain("dynamicLeaderboardInfo", list);
        Assert.DoesNotContain("lootReports", await Claim());

        // With a clock that is set back the event goes on, and pays nothing that it has paid.
        Clock.Now = start;
        Server.Prepare(gamer.Uid, new() { EventPoints = 9000 });
        // The group still holds the first 9000 points and adds the new 9000. More points in an
        // event that was already paid must not lead to a second payment.
        Assert.Equal(18_000, InWorld(call => Group.Of(call.Visit(gamer.Uid), Challenge.Kind, seasonId, call)!.PointsOf(call.Visit(gamer.Uid))));
        Clock.Now = start.AddDays(70);
        // Whoever claimed gets no mail for the place; whoever did not gets one, even though the
        // event has now ended twice.
        Assert.Equal(claims ? 0 : 1, Mails(gamer, "EventPlace").Count);
        // The one mail holds the chests of five milestones, and the second end has added no other.
        Assert.Equal(5, Assert.Single(Mails(gamer, "EventMilestones")).grantChests!.Length);
        Assert.Single(Mails(gamer, "EventPromote"));
    }

    [Fact]
    public async Task A_higher_league_pays_more_gold_and_what_its_board_promises()
    {
        var gamer = await Join(entrant);
        // Written straight into the server's state, which spares the test two events of climbing;
        // league counts from 0.
        InWorld(call => call.Visit(gamer.Uid).Own<Challenge>().league = 2);
        Server.Prepare(gamer.Uid, new() { EventPoints = 90_000 });
        var tiers = (await gamer.Call("LiveEvents", "list")).Read<OrvLiveEventSeasonDataClient>("liveEventSeasonDataClient")
            .leaderboardSeasonDataClient!.leaderboardTiersClient!;
        // Reads the promised gold from the tiers in the reply; Single fails if a rank has no gold
        // or has it twice.
        int Gold(int league, int rank) => tiers[league].GetRankData(rank)!.rewards!.Single(item => item.specType == SpecType.GOLD).dropCount;
        Assert.Equal([400, 530, 670, 830, 1000], Enumerable.Range(0, 5).Select(league => Gold(league, 1)));
        Assert.Equal([50, 70, 80, 100, 120], Enumerable.Range(0, 5).Select(league => Gold(league, 30)));

        Clock.Now += TimeSpan.FromDays(7);
        // First place in league 2 is promised 670, the third number in the row for rank 1, and the
        // mail must pay the same.
        Assert.Equal(670, Assert.Single(Mails(gamer, "EventPlace")).grantChests!.Single(item => item.specType == SpecType.GOLD).dropCount);
    }

    [Fact]
    public async Task The_first_rise_the_last_fall_and_the_profile_tells_of_both_events()
    {
        // 9000 points win the first event and lift the player from Bronze to Silver.
        var gamer = await JoinWith(9000);
        Clock.Now += TimeSpan.FromDays(7);
        await gamer.Call("LiveEvents", "list");
        // A single point enters the second event and leaves the player last of the 30.
        Server.Prepare(gamer.Uid, new() { EventPoints = 1 });
        var profile = (await gamer.Call("PlayerProfileEvent", "getByUID", new { playerID = gamer.Uid })).Read<PlayerProfile>("playerProfile");
        Assert.Equal("Silver 30 of 30, Bronze 1 with 9000",
            $"{profile.eventLeague} {profile.eventRank} of {profile.eventGroupSize}, "
            + $"{profile.lastEventLeague} {profile.lastEventRank} with {profile.lastEventScore}");

        // Last place costs the league again, so the index goes from 1 back to 0.
        Clock.Now += TimeSpan.FromDays(7);
        Assert.Equal(0, (await gamer.Call("LiveEvents", "list")).Read<int>("leagueIndex"));
        Assert.Single(Mails(gamer, "EventDemote"));
    }

    [Fact]
    public async Task An_unchanged_event_is_left_out_and_every_rule_comes_back_as_its_kind()
    {
        var gamer = await Join();
        // Eight weeks in a row, so that the rules of several events go through the serializer.
        for (int week = 0; week < 8; week++, Clock.Now += TimeSpan.FromDays(7))
        {
            var season = (await gamer.Call("LiveEvents", "list")).Read<OrvLiveEventSeasonDataClient>("liveEventSeasonDataClient");
            // The id holds the name of the rule's class, so a rule read back as another type would
            // be noticed.
            Assert.All(season.challengeRules!, rule => Assert.Equal(rule!.GetType().Name, rule.id));
            // Sending back the hash just received tells the server that the client has this event
            // already, and the reply omits it.
            Assert.DoesNotContain("liveEventSeasonDataClient", await gamer.Call("LiveEvents", "list", new { liveEventDataHash = season.hash }));
        }
    }

    [Fact]
    public async Task Players_of_one_arena_share_a_season_group_whose_reward_comes_once()
    {
        var (first, second, far) = (await Join(new() { Trophies = 60 }), await Join(new() { Trophies = 50 }), await Join(new() { Trophies = 9000 }));
        // The first player's call comes before the second's, so that the second has a group to
        // join.
        await SeasonGroup(first);
        var rows = (await SeasonGroup(second)).leaderboardEntries!;
        Assert.Equal(50, rows.DistinctBy(row => row.playerName + row.uid).Count());
        // Uids below Neighbour.FirstUid belong to real players. The far player with 9000 trophies
        // is missing here, and the other two stand in order of trophies, 60 before 50.
        Assert.Equal([first.Uid, second.Uid], rows.Select(row => row.uid).Where(uid => uid < Neighbour.FirstUid));

        var boards = await far.Call("Leaderboard", "list");
        Assert.Equal(far.Uid, boards.Read<SoloLeaderboardEntry[]>("soloLeaderboard")[0].uid);
        Assert.Equal(50, boards.Read<GuildLeaderboardEntry[]>("guildLeaderboard").Count(guild => guild.GetNumPlayers() is >= 10 and <= 30));

        // Seventy days pass over more than one season's end, yet there must be a single mail for
        // the place.
        Clock.Now += TimeSpan.FromDays(70);
        await SeasonGroup(far);
        Assert.Equal(SpecType.ARENA_CHEST_SUPERMAGICAL, Assert.Single(Assert.Single(Mails(far, "SeasonPlace")).grantChests!).specType);
    }

    /// <summary>A newcomer who plays every day has about 1,700 trophies after two weeks, and 2,500 after four.</summary>
    [Theory]
    [InlineData(45, 0, 2000, 2600)]
    [InlineData(45, 20, 600, 900)]
    [InlineData(2500, 0, 2900, 3300)]
    public async Task Whoever_begins_low_has_somebody_to_pass_while_the_season_lasts(int trophies, int daysAfterItsStart, int least, int most)
    {
        Clock.Now += TimeSpan.FromDays(daysAfterItsStart);
        // Looks at the leader of the group. For a player with 45 trophies it stands at 2000 to
        // 2600 on the first day, but at 600 to 900 when 20 days of the season are gone.
        Assert.InRange((int)(await SeasonGroup(await Join(new() { Trophies = trophies }))).leaderboardEntries![0].mmr, least, most);
    }

    [Fact]
    public void No_place_changes_in_a_group_that_an_older_game_has_filled()
    {
        using var folder = new TestFolder();
        // The save must be in the folder before the server starts on it.
        folder.TakeSave("version-4.sql");
        using var server = folder.Start();
        // Describes the stored group of player 1 in season 15 without a call from a client.
        var group = server.Backend.Work(call => Group.Of(call.People.Find(1)!, SeasonGroups.Kind, 15, call)!.Describe().leaderboardEntries!);
        // Exact uids and scores, so that a change in how neighbours are made or scored shows up
        // for groups that exist already.
        Assert.Equal([(1, 1547), (9000738, 763), (9000694, 686)], group.Take(3).Select(row => (row.uid, row.mmr)));
    }

    [Fact]
    public async Task Last_seasons_best_are_those_of_its_last_day()
    {
        var gamer = await Join(new() { Trophies = 5500 });
        // The last minute of the season, one step before its board becomes the previous one.
        Clock.Now = Calendar.Season(Clock.Now).End.AddMinutes(-1);
        var best = await Board("soloLeaderboard");
        Clock.Now += TimeSpan.FromMinutes(1);
        // The previous board must consist of exactly the three best rows as they stood a minute
        // earlier.
        Assert.Equal(best[..3], await Board("soloPrevLeaderboard"));

        // Reduces the rows to uid and trophies, as value tuples in an array can be compared by
        // content.
        async Task<(uint, uint)[]> Board(string name) =>
            [.. (await gamer.Call("Leaderboard", "list")).Read<SoloLeaderboardEntry[]>(name).Select(static row => (row.uid, row.mmr))];
    }
}
