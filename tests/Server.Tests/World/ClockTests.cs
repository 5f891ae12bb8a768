/*
 * Moves the server's clock forwards and backwards and checks that players neither lose what they
 * own nor are paid twice. The tests jump by whole weeks, mostly 364 days, make a few calls at the
 * other time so that the world acts on it, then return and compare. SpendDay is the widest probe:
 * it takes everything a day offers, lists what was missing and leaves the player ready for the
 * next day. State that no call reveals is read or set inside InWorld. The clock moves only when a
 * test sets it, so times can be compared exactly.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona.Leaderboard;
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;
using Orvane.Zarkona.Server.Functions;

namespace Orvane.Server.Tests;

/// <summary>People set their clocks, and stay away for as long as they like.</summary>
public sealed class ClockTests : WorldTest
{
    /// <summary>By how many days the clock is wrong: whole weeks, so that the same things are on. And on which day of a season's last week it begins.</summary>
    public static IEnumerable<object[]> WrongClocks =>
        from daysOff in (int[])[0, 364, -364] from daysLeft in Enumerable.Range(1, 7) select (object[])[daysOff, daysLeft];

    [Theory, MemberData(nameof(WrongClocks))]
    public async Task After_a_day_with_a_wrong_clock_every_day_brings_what_it_always_did(int daysOff, int daysLeft)
    {
        // With daysLeft at 1 the first visit falls twelve hours before the season's end, with 7
        // six and a half days before it. The eight days therefore cross the end of the season in
        // every case.
        Clock.Now = Calendar.Season(Clock.Now).End.AddDays(-daysLeft).AddHours(12);
        var gamer = await Join(Mighty with { Trophies = 600, TeamLevel = 12 });
        // The result is dropped: this visit only sets up what the next one expects, such as the
        // chest from yesterday.
        await SpendDay(gamer);
        var first = Clock.Now;
        for (int day = 1; day < 8; day++)
        {
            // Only day 1 is shifted, and each day is counted from the first. With 364 days off the
            // visits fall on days 0, 365, 2, 3 and so on, so day 2 is already the return to the
            // right time.
            Clock.Now = first.AddDays(day == 1 ? day + daysOff : day);
            var missed = await SpendDay(gamer);
            // What was begun at that other time only goes on from now.
            if (day == 2 && daysOff > 0)
                missed.RemoveAll(what => what is "attacks" or "free chest" or "chest from yesterday");
            if (day > 1)
                Assert.True(missed.Count == 0, $"On {Clock.Now:dddd} there were no {string.Join(", ", missed)}.");
        }
    }

    /// <summary>Takes all there is, and tells what there was not.</summary>
    async Task<List<string>> SpendDay(Gamer gamer)
    {
        List<string> missed = [];
        void Expect(string what, bool isThere)
        {
            if (!isThere)
                missed.Add(what);
        }
        // A call has paid if its reply holds lootReports. A refusal is no exception here, only a
        // reply without that key.
        async Task<bool> Pays(string function, string action, object? keys = null) => (await gamer.Call(function, action, keys)).ContainsKey("lootReports");

        var arena = await gamer.Call("PvPEvent", "List");
        Expect("attacks", arena.ContainsKey("defenderHistory"));
        Expect("end of the shield", arena.Read<DateTimeOffset>("shieldExpireAt") < Clock.Now.AddDays(1));
        if (arena.ContainsKey("defenderHistory"))
            await gamer.Call("PvPEvent", "AckDefenderHistory", new { arena.Read<PvPDefendHistory>("defenderHistory").groupId });

        // This is the chest that the previous SpendDay put into slot 0 and started as its last
        // act.
        Expect("chest from yesterday", await Pays("Inventory", "OpenUnlockedChest", new { slot = 0 }));
        Expect("free chest", await Pays("Inventory", "ClaimFreeChest"));
        // Empties the store of free chests, so that the next day's can only come from a refill.
        while (await Pays("Inventory", "ClaimFreeChest")) { }
        var deal = (await gamer.Call("DynamicMarket", "list")).Read<Orvane.Zarkona.DynamicMarket.DynamicMarket>("dynamicMarket");
        // The purchase is sent only if the deal ends within the next 24 hours; otherwise the deal
        // counts as missing and nothing is bought.
        Expect("deals", deal.end > Clock.Now && deal.end <= Clock.Now.AddDays(1) && await Pays("DynamicMarket", "buy", new { slotUUID = deal.slots![0].id }));

        InWorld(call =>
        {
            // Fills the quests directly instead of playing for them. A place without a quest is
            // null and is skipped; its claim below then shows up as missed.
            foreach (var quest in call.Visit(gamer.Uid).Data.quest!.objectives!)
                quest?.progress = quest.maxProgress;
            return true;
        });
        for (int place = 0; place < 3; place++)
            Expect($"quest {place}", await Pays("Quest", "ClaimObjective", new { objectiveIndex = place }));

        var draft = await gamer.Call("DraftMode", "list");
        // The end of each SpendDay sets the keys to 0, so five of them prove a refill since the
        // last visit.
        Expect("keys", draft.Read<DraftModeSessionInfo>("sessionInfo").numKeysLeft == 5);
        bool isDraftOn = Calendar.Draft(Clock.Now).End > Clock.Now;
        // The draft and the live event take turns: heroes can be drafted only while the draft is
        // on, and a fight reports event points only while it is off. Both checks hang on
        // isDraftOn.
        Expect("heroes to draft", (await gamer.Call("DraftMode", "getUnitDraftChoice")).ContainsKey("unitChoices") == isDraftOn);

        Expect("group", (await gamer.Call("Leaderboard", "dynamicLeaderboardList"))["dynamicLeaderboardInfo"] != null);
        var end = await gamer.Fight();
        // If any part of the report is missing, the value is null, the comparison is false and the
        // points count as missed.
        Expect("points for kills", end["battlePassPointsReport"]?["breakdown"]?["kills"]?.GetValue<int>() > 0);
        Expect("points in the event", end.ContainsKey("liveEventDynamicLeaderboardInfo") != isDraftOn);

        // Must stay behind all the checks, since it replaces the chest and takes away the keys
        // that they look at.
        Server.Prepare(gamer.Uid, new() { Chests = [ChestTypes.Silver], DraftKeys = 0 });
        InWorld(call => call.Visit(gamer.Uid).Data.resources[SpecType.BATTLE_PASS_POINTS].count = 0);
        await gamer.Call("Inventory", "StartUnlockLockedChest", new { slot = 0 });
        return missed;
    }

    /// <param name="isOldWorld">One that has stood still since then, and kept no account of its days.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_look_ahead_is_not_followed_by_another_refill_before_the_next_day(bool isOldWorld)
    {
        var gamer = await Join(new() { QuestsDone = [0] });
        Clock.Now += TimeSpan.FromDays(364);
        await gamer.Call("Quest", "ClaimObjective", new { objectiveIndex = 0 });
        Clock.Now -= TimeSpan.FromDays(364);
        // Deletes only the Timeline records. The player's own record stays, so the quest claimed
        // ahead of time is still known to be claimed.
        if (isOldWorld)
            Server.Backend.Store.Do("DELETE FROM records WHERE kind = 'Timeline'");
        // Back on the day it left, the claimed place must still be empty; only the next day may
        // fill it.
        Assert.Null((await gamer.Player()).quest!.objectives![0]);
        Clock.Now += TimeSpan.FromDays(1);
        await gamer.Call("Quest", "List");
        Assert.NotNull((await gamer.Player()).quest!.objectives![0]);
    }

    [Fact]
    public async Task After_a_look_ahead_the_leagues_go_on_paying_for_each_step_once()
    {
        var gamer = await Join(new() { Trophies = 3600 });
        Clock.Now += TimeSpan.FromDays(364);
        Assert.True(await Claims(12));
        Clock.Now -= TimeSpan.FromDays(364);
        // That year's letter has paid it.
        Assert.False(await Claims(12));
        // A higher step that was not paid during the look ahead must still pay, and only once,
        // even a year earlier.
        Server.Prepare(gamer.Uid, new() { Trophies = 3700 });
        Assert.True(await Claims(14));
        Clock.Now -= TimeSpan.FromDays(364);
        Assert.False(await Claims(14));

        async Task<bool> Claims(int tier)
        {
            // Asks for the season that is on at the present clock, so that a refusal is due to the
            // step being paid already and not to a season id from another time.
            var season = (await gamer.Call("PvPEvent", "List")).Read<Orvane.Zarkona.Arena.ArenaData>("curSeasonData");
            return (await gamer.Call("Inventory", "ClaimArenaRewards", new { season.seasonId, tier, subTier = 1 })).ContainsKey("lootReports");
        }
    }

    [Fact]
    public async Task However_often_the_clock_turns_everything_is_paid_once_and_taken_once()
    {
        var gamer = await Join(new() { Trophies = 3600, TeamLevel = 12, EventPoints = 500, PassPoints = 300 });
        // Keeps attackers away for the whole test. Their attacks would move the trophies, and the
        // exact 3600 and 3300 below would not hold.
        Shield(gamer, days: 1000);
        var (now, end) = (Clock.Now, Calendar.Season(Clock.Now).End);
        await Visit(now, now.AddDays(364), now, now.AddDays(364), now);
        Assert.Equal(3600, await gamer.Trophies());
        await Visit(end);
        // The season's end takes half of what lies above 3000: 3600 - 600 / 2 = 3300. The trips to
        // next year and back before it have taken nothing.
        Assert.Equal(3300, await gamer.Trophies());
        Assert.Equal(["EventMilestones", "EventPlace", "LeagueRewards", "PassRewards", "SeasonPlaceInLeagues"], Gifts());

        // The first round may still bring new letters, since it reaches later seasons. The second
        // round over the same times must bring none.
        await Visit(now, end, now.AddDays(364), now.AddDays(728));
        var gifts = Gifts();
        await Visit(now, end, now.AddDays(364), now.AddDays(728));
        Assert.Equal(gifts, Gifts());

        async Task Visit(params DateTimeOffset[] times)
        {
            foreach (var time in times)
            {
                Clock.Now = time;
                await gamer.Call("Leaderboard", "dynamicLeaderboardList");
            }
        }

        // Names the letters that carry chests, sorted and with repeats kept, so a gift sent twice
        // makes the lists differ.
        IEnumerable<string> Gifts() => InWorld(call => call.Post.List(call.Visit(gamer.Uid)))
            .Where(static mail => mail.IsHaveChests()).Select(static mail => mail.msg.term!["Mail/".Length..]).Order();
    }

    [Theory]
    [InlineData(364)]
    [InlineData(-364)]
    public async Task A_shield_stands_as_long_as_it_was_bought_for(int daysOff)
    {
        var gamer = await Join(Mighty with { Trophies = 600 });
        Shield(gamer, days: 7);
        var until = Clock.Now.AddDays(7);
        Clock.Now = Clock.Now.AddDays(1 + daysOff);
        await gamer.Call("PvPEvent", "List");
        // Undoes the jump and adds a day: the clock now stands two days after the purchase, with
        // five of the seven left. At the visit in between it was far past the shield's end, or
        // long before its start.
        Clock.Now = Clock.Now.AddDays(1 - daysOff);
        Assert.Equal(until, (await gamer.Call("PvPEvent", "List")).Read<DateTimeOffset>("shieldExpireAt"));
    }

    [Fact]
    public async Task An_event_can_be_entered_after_a_look_at_next_years()
    {
        var gamer = await Join(new() { TeamLevel = 12 });
        // Ten points are added at each stop: once next year and twice now. The present event must
        // show 20, without the ten from the other one.
        foreach (int days in (int[])[364, -364, 0])
        {
            Clock.Now += TimeSpan.FromDays(days);
            Server.Prepare(gamer.Uid, new() { EventPoints = 10 });
        }
        Assert.Equal(20, (await gamer.Call("LiveEvents", "list")).Read<int>("questPts"));
    }

    /// <summary>On a Thursday, with the event's place still to claim, and the draft and the pass paid for.</summary>
    [Theory]
    [InlineData(364)]
    [InlineData(-364)]
    [InlineData(28)]
    [InlineData(-28)]
    public async Task What_was_paid_for_and_reached_is_there_after_a_look_at_another_time(int daysOff)
    {
        var gamer = await Join(Mighty with { Trophies = 600, TeamLevel = 12, EventPoints = 200 });
        Clock.Now += TimeSpan.FromDays(2);
        Server.Prepare(gamer.Uid, new() { PassPoints = 150, DraftWins = 2 });
        InWorld(call =>
        {
            var me = call.Visit(gamer.Uid);
            return me.Own<Pass>().record.isPurchased = DraftRun.Of(me, call).session.isPremium = true;
        });
        var before = Look();
        // Goes away and back twice and ends at the time it started from, so the two looks differ
        // only if a visit changed something.
        for (int time = 0; time < 4; time++)
        {
            Clock.Now = Clock.Now.AddDays(time % 2 == 0 ? daysOff : -daysOff);
            // Calls all three at each stop, so that the pass, the draft and the event each meet
            // the foreign time.
            foreach (var (function, action) in ((string, string)[])[("BattlePass", "list"), ("DraftMode", "list"), ("LiveEvents", "list")])
                await gamer.Call(function, action);
        }
        Assert.Equal(before, Look());

        // Puts everything into one line of text, so a single comparison covers it all. A lost
        // group would leave its points blank and show up too.
        string Look() => InWorld(call =>
        {
            var me = call.Visit(gamer.Uid);
            var (pass, draft, part) = (me.Own<Pass>().record, DraftRun.Of(me, call).session, me.Own<Challenge>());
            return $"{pass.isPurchased} {pass.battlePassPoints}, {draft.isPremium} {draft.wins}, {part.GroupOf(me, call)?.PointsOf(me)}";
        });
    }

    void Shield(Gamer gamer, int days) => InWorld(call =>
    {
        // The count of a shield chest is in seconds: 7 days are 604800.
        call.Visit(gamer.Uid).Ledger.Grant(new LootData.Chest(SpecType.SHIELD, days * 86400));
        return true;
    });

    [Fact]
    public async Task A_look_back_closes_no_season_and_no_event()
    {
        var gamer = await Join(new() { Trophies = 3600, TeamLevel = 12, PassPoints = 150, EventPoints = 200 });
        var before = await Look();
        Clock.Now -= TimeSpan.FromDays(364);
        // Called for its effect only: it makes the server work at the earlier time, and the result
        // is not needed.
        await Look();
        Clock.Now += TimeSpan.FromDays(364);
        Assert.Equal(before, await Look());

        // The number of letters is included because closing a season or an event sends mail, even
        // where the two lists look the same.
        async Task<(string, string, int)> Look() => ((await gamer.Call("BattlePass", "list"))["dbBattlePass"]!.ToJsonString(),
            (await gamer.Call("LiveEvents", "summaryList")).ToJsonString(), InWorld(call => call.Post.List(call.Visit(gamer.Uid)).Count));
    }

    [Fact]
    public async Task A_season_that_ended_while_the_player_was_away_is_closed_as_it_stood()
    {
        var ann = await Join(new() { Trophies = 3600 });
        var end = Calendar.Season(Clock.Now).End;
        // The last minute of the season: arena, trophies and ranks read here are what the closing
        // must later go by. Trophies are read and not taken as 3600, since attacks may have
        // changed them by then.
        Clock.Now = end.AddMinutes(-1);
        int arena = InWorld(call => call.Visit(ann.Uid).Arena.tier);
        int trophies = await ann.Trophies();
        var group = (await ann.Call("Leaderboard", "dynamicLeaderboardList")).Read<DynamicLeaderboardInfo>("dynamicLeaderboardInfo");

        Clock.Now = end.AddDays(10);
        int left = await ann.Trophies();
        var attacks = (await ann.History()).FindAll(attack => attack.timestamp > end);
        Assert.NotEmpty(attacks);
        // First half of what was above 3000 is taken, then the attacks made after the end are
        // added. The division drops a remainder: 3601 would lose 300 and leave 3301.
        Assert.Equal(trophies - (trophies - 3000) / 2 + attacks.Sum(attack => attack.jsonData!.defenderMmrDelta), left);
        var (placing, letter) = InWorld(call =>
        {
            var me = call.Visit(ann.Uid);
            return (me.Own<SeasonPlacing>().last, call.Post.List(me).Single(mail => mail.msg.term == "Mail/SeasonPlaceInLeagues"));
        });
        Assert.Equal((trophies, (int)Array.Find(group.leaderboardEntries!, row => row.uid == ann.Uid)!.rank), (placing.points, placing.rank));
        // The chest in the letter follows the arena held before the end, not the one the player
        // has dropped to since.
        Assert.Equal(arena, letter.grantChests![0].dropLvl);
        Assert.Equal($"{(trophies - 3000) / 2}", $"{letter.msg.parameters![1]}");
    }
}
