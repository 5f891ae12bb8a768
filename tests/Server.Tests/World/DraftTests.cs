/*
 * Drives the draft mode through its server actions and checks the replies, the saved world and the
 * rules that hang on the clock. Most tests start with Begin, which joins a gamer and drafts a team
 * by taking the first hero of each offer. Ask then sends one action for that gamer, and List reads
 * draft, session and team back together. The helpers share the gamer field, so a test has to set
 * it before it calls them. Refusals are checked twice over: by the answer, and by a world that has
 * not changed.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class DraftTests : WorldTest
{
    /// <summary>
    /// Stays null until a test assigns it, directly or through Begin; the test on today's keys
    /// needs no server and leaves it so.
    /// </summary>
    Gamer gamer = null!;

    /// <summary>Thursday at noon.</summary>
    public DraftTests() => Clock.Now = Clock.Now.AddDays(2);

    /// <summary>
    /// GetNextStep picks each action from draft, session and team, so the three are read again
    /// after every step; a stale copy would repeat a step already done.
    /// </summary>
    [Fact]
    public async Task A_draft_is_played_to_its_last_win_within_each_days_cap()
    {
        await Begin(gems: 5000);
        var (draft, session, team) = await List();
        Assert.Equal([0, 0, 1, 2, 3], InWorld(_ => team.GetTeam()!.Select(hero => (int)hero!.GetStarUnitData()!.tier).ToArray()));
        for (var step = DraftModeState.ReadyToBattle; step != DraftModeState.AllDone; step = session.GetNextStep(draft, team))
        {
            // Fixed for the whole turn of the loop, so the second claim further down repeats the
            // same index although the first has already been paid.
            int relicIndex = session.relicClaimIndex + 1;
            if (step != DraftModeState.ReadyToBattle)
                await AssertNoBattle();
            if (step == DraftModeState.ChooseRelic)
            {
                string[] offer = (await Ask("getRelicDraftChoice", new { relicIndex })).Read<string[]>("relicChoices");
                // Tries to pick a relic already owned; before the first pick there is none, and a
                // name that is not on offer takes its place.
                await AssertChangesNothing(() => Ask("setRelicDraftChoice", new { relicIndex, choiceId = session.relics.FirstOrDefault("Soup") }));
                await Ask("setRelicDraftChoice", new { relicIndex, choiceId = offer[2] });
            }
            else if (step == DraftModeState.LevelUp)
            {
                var reports = (await Ask("claimLevelUpRelic", new { relicIndex })).Read<LevelUpReport[]>("levelUpReports");
                // A hero may appear in several reports, so only the first for each unitId counts;
                // exactly two heroes must have risen by one level.
                Assert.Equal(2, reports.DistinctBy(report => report.unitId).Count(report => report.newLvl == report.originalLvl + 1));
                await AssertChangesNothing(() => Ask("claimLevelUpRelic", new { relicIndex }));
            }
            else if (session.wins == draft.maxWinsByDays[(Clock.Now - draft.start).Days])
            {
                // The cap is on all wins so far, looked up by whole days since the start. This
                // case must come before the one for missing keys: the keys are gone here too, but
                // buying is refused, and the loop would never move on to the next day.
                Assert.Equal(0, session.numKeysLeft);
                await AssertChangesNothing(() => Ask("buyKeys"));
                await AssertNoBattle();
                Clock.Now = Clock.Now.AddDays(1);
            }
            else if (session.numKeysLeft == 0)
            {
                await Ask("buyKeys");
            }
            else
            {
                var entry = await Ask("enterBattle");
                var battle = gamer.Play(entry);
                Assert.Equal(session.relics.Length, battle.playerBuffs!.Count);
                // The gamer plays the bottom side, so with 3 wins before, a top side win must
                // leave 3 and another result must give 4. The session variable still holds the
                // state from before the battle.
                Assert.Equal(session.wins + (battle.result == GameEventGameEnd.Result.TopSideWin ? 0 : 1),
                    (await gamer.Report(entry, battle)).Read<DraftModeSessionInfo>("sessionInfo").wins);
            }
            (draft, session, team) = await List();
        }
        // The levels come to 60 + 14 = 74; each claim adds two, as checked above, so the 14 stand
        // for seven claims.
        Assert.Equal((12, 4, 5 * 12 + 7 * 2), (session.wins, session.relics.Distinct().Count(), team.units!.Sum(hero => hero.lvl)));
        Assert.All(InWorld(call => call.World.draft.relics), id => Assert.NotNull(BuffRelic.GetBuffRelic(id)));
        await AssertNoBattle();
    }

    [Fact]
    public async Task Only_what_is_offered_can_be_picked_and_the_offer_waits()
    {
        gamer = await Join(new() { TeamLevel = 4 });
        await List();
        Assert.False((await Ask("getUnitDraftChoice")).ContainsKey("unitChoices"));
        // Raises the same player from 4 to 5, the team level at which the offer appears.
        Server.Prepare(gamer.Uid, new() { TeamLevel = 5 });
        var offer = (await Ask("getUnitDraftChoice")).Read<PlayerUnitData[]>("unitChoices");
        var refusal = await AssertChangesNothing(() => Ask("setUnitDraftChoice", new { playerUnitUUID = "somebody else" }));
        Assert.Equal(offer.Select(hero => hero.id), refusal.Read<PlayerUnitData[]>("unitChoices").Select(hero => hero.id));

        var next = (await Ask("setUnitDraftChoice", new { playerUnitUUID = offer[0].id })).Read<PlayerUnitData[]>("unitChoices");
        // A pick is sent by id, but it is playerUnitId that must not turn up again in the next
        // offer.
        Assert.DoesNotContain(next, hero => hero.playerUnitId == offer[0].playerUnitId);
        // The second hero of the first offer is no longer valid, because the first pick has
        // replaced that offer.
        await AssertChangesNothing(() => Ask("setUnitDraftChoice", new { playerUnitUUID = offer[1].id }));
        await AssertChangesNothing(() => Ask("setTeamFormation", new { unitIds = new[] { offer[0].id, offer[0].id } }));
        await AssertNoBattle();
    }

    [Fact]
    public async Task A_battle_that_is_left_costs_its_key_and_one_that_was_begun_in_time_counts()
    {
        await Begin(gems: 20);
        // Refused while the five keys are unspent, not for want of gems: the same purchase
        // succeeds below without any having been added.
        await AssertChangesNothing(() => Ask("buyKeys"));
        // None of these entries is reported, yet each takes a key and is listed as a loss.
        for (int key = 0; key < 5; key++)
            await Ask("enterBattle");
        await AssertNoBattle();
        Assert.Equal([false, false, false, false, false], (await List()).Session.GetBattleResults(5));
        Assert.Equal(5, (await Ask("buyKeys")).Read<DraftModeSessionInfo>("sessionInfo").numKeysLeft);

        JsonObject entry;
        // Each try takes one of the five keys just bought, so there is room for four lost battles
        // before the win.
        do
            entry = await Ask("enterBattle");
        while (gamer.Play(entry).result != GameEventGameEnd.Result.BottomSideWin);
        Clock.Now = (await List()).Draft.end;
        // Fight gets the old entry and therefore enters nothing new; it plays the same seeds and
        // teams again and reports the win after the draft has ended.
        Assert.Equal(1, (await gamer.Fight(entry)).Read<DraftModeSessionInfo>("sessionInfo").wins);
        await AssertNoBattle();
    }

    [Fact]
    public async Task Rewards_are_claimed_in_turn_and_the_rest_comes_once_by_mail()
    {
        await Begin(gems: 300);
        Server.Prepare(gamer.Uid, new() { DraftWins = 3 });
        await List();
        // In order: a reward ahead of its turn, an index below the range, a premium reward without
        // premium, and an index past the end.
        foreach (var (rewardIndex, isPremium) in ((int, bool)[])[(1, false), (-1, false), (0, true), (99, false)])
            await AssertChangesNothing(() => Ask("claimReward", new { rewardIndex, isPremium }));
        await Ask("buyPremium");
        await AssertChangesNothing(() => Ask("buyPremium"));

        Clock.Now = Clock.Now.AddDays(5);
        int gold = (await gamer.Player()).GetResourceCount(SpecType.GOLD);
        await Ask("claimReward", new { rewardIndex = 0, isPremium = true });
        await AssertChangesNothing(() => Ask("claimReward", new { rewardIndex = 0, isPremium = true }));
        Assert.Equal(gold + 100, (await gamer.Player()).GetResourceCount(SpecType.GOLD));

        // The first jump must clear the session and send the mail; the second shows that no
        // further mail follows.
        for (int months = 0; months < 2; months++)
        {
            Clock.Now = Clock.Now.AddDays(60);
            var (_, session, team) = await List();
            Assert.Equal((0, false, 0), (session.wins, session.isPremium, team.GetDraftedUnitCount()));
        }
        var parcel = Assert.Single(InWorld(call => call.Post.List(call.People.Find(gamer.Uid)!)), mail => mail.msg.term == "Mail/DraftRewards");
        Assert.Equal([50, 1, 10, 2, 20], parcel.grantChests!.Select(item => item.dropCount));
    }

    [Fact]
    public async Task A_list_leaves_out_what_the_client_has()
    {
        await Begin(gems: 0);
        var (draft, session, team) = await List();
        var known = new { draftClientDataHash = draft.hash, draftSessionInfoHash = session.hash, draftTeamInfoHash = team.hash };
        // Keeps only the three parts that have hashes, in the order of the reply, and ignores
        // whatever else it holds.
        async Task<string[]> Told() => [.. (await Ask("list", known)).Select(key => key.Key).Intersect(["draftModeDataClient", "sessionInfo", "teamInfo"])];
        Assert.Empty(await Told());
        Clock.Now = Clock.Now.AddDays(1);
        Assert.Equal(["sessionInfo"], await Told());
    }

    /// <summary>
    /// Keys left fill the end with blanks, the latest results stand before them, and missing
    /// results are blank at the front. With 1 key and WLWW, two of three places are spent and show
    /// the last two results: WW-. With 0 keys and a single L, it is --L.
    /// </summary>
    [Theory]
    [InlineData(1, "WLWW", "WW-")]
    [InlineData(0, "L", "--L")]
    [InlineData(3, "WW", "---")]
    public void Todays_keys_show_the_latest_results(short keysLeft, string battles, string shown)
    {
        var session = new DraftModeSessionInfo { numKeysLeft = keysLeft, recentBattles = [.. battles.Select(result => result == 'W')] };
        Assert.Equal(shown, string.Concat(session.GetBattleResults(3).Select(result => result switch { true => 'W', false => 'L', null => '-' })));
    }

    Task<JsonObject> Ask(string action, object? keys = null) => gamer.Call("DraftMode", action, keys);

    async Task AssertNoBattle() => Assert.Equal("NO_BATTLE", TestClient.Text(await Ask("enterBattle"), "errorMessage"));

    /// <summary>
    /// Sends no hashes, so all three parts are expected; Read throws if one is missing.
    /// </summary>
    async Task<(OrvDraftModeDataClient Draft, DraftModeSessionInfo Session, DraftModeTeamInfo Team)> List()
    {
        var reply = await Ask("list");
        return (reply.Read<OrvDraftModeDataClient>("draftModeDataClient"), reply.Read<DraftModeSessionInfo>("sessionInfo"),
            reply.Read<DraftModeTeamInfo>("teamInfo"));
    }

    async Task Begin(int gems)
    {
        gamer = await Join(new Preparation { TeamLevel = 5, Gems = gems });
        // The answer to a pick carries the next offer, and the loop ends when an answer has none.
        for (var reply = await Ask("getUnitDraftChoice"); reply.ContainsKey("unitChoices");)
            reply = await Ask("setUnitDraftChoice", new { playerUnitUUID = reply.Read<PlayerUnitData[]>("unitChoices")[0].id });
    }
}
