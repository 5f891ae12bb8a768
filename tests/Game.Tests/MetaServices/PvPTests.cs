/*
 * Checks the arena: its listing and seasons, battle history, revenge, rerolls and the questions
 * before a battle. Most tests script an answer, start the manager or call the API, let the frames
 * settle, and compare the state and the actions the server heard. Answers must be scripted before
 * the manager starts, because starting it already sends a listing.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class PvPTests : ServiceTest
{
    string At(double seconds) => TimeUtil.DateTimeToString(Clock.Now.AddSeconds(seconds));

    /// <summary>
    /// The times are fixed when this is called: the season began 10 seconds before the clock and
    /// ends 1000 after it. Moving the clock later does not move them, so a test can let the season
    /// run out.
    /// </summary>
    void Lists(int trophies, int season = 7, double shield = 0) => Answers("List", $$"""
        { "mmr": {{trophies}}, "highestMmr": 160, "shieldExpireAt": "{{At(shield)}}", "curSeasonData": { "seasonId": {{season}},
          "seasonStart": "{{At(-10)}}", "seasonEnd": "{{At(1000)}}", "tiers": [{ "tier": 1 }, { "tier": 2, "trophies": 150 }] } }
        """);

    [Fact]
    public void The_list_gives_the_records_their_season_and_trophies()
    {
        Lists(0, shield: 90);
        var arena = Start<PvPManager>();
        var season = arena.GetCurSeasonData();
        // The mmr is 0, but the highest of 160 lies above the 150 of tier 2, and the tier is
        // expected to be 2.
        Assert.Equal((7, 2), (arena.lastKnownSeasonId, arena.lastKnownArenaTier));
        // With a listed mmr of 0, the trophies come from the tutorial's value.
        Change("""{ "pvpPlayerDataObject": { "tutorialMMR": 155 } }""");
        Assert.Equal((155, 2), (CurrentPlayer.trophies, CurrentPlayer.arenaTier!.tier));

        // A number in quotes is still read. The unreadable shield time and the missing season
        // leave the earlier values in place: 90 seconds and the very same season object.
        Answers("List", """{ "mmr": "5", "shieldExpireAt": "soon" }""");
        arena.SetDirty();
        Settle();
        Assert.Equal((5, 1, 90), (CurrentPlayer.trophies, arena.GetArenaLevel(), arena.GetShieldTimeLeft().TotalSeconds));
        Assert.Same(season, CurrentPlayer.season);
    }

    [Fact]
    public void It_lists_again_whenever_something_may_have_changed_but_never_in_a_battle()
    {
        Lists(10);
        var arena = Start<PvPManager>();
        // Throws away the listing that the start has sent, so that only later calls are compared.
        Asked();
        void Away(double seconds)
        {
            FrameLoop.Pause(true);
            FrameLoop.Update(seconds);
            FrameLoop.Pause(false);
        }
        // The frame in between lets the first request go out, so the second mark falls while it is
        // under way and must not be swallowed by its answer.
        void NewsWhileAsking()
        {
            arena.SetDirty();
            FrameLoop.Update(0);
            arena.SetDirty();
        }
        // The steps build on each other and must keep this order. The mark set during the battle
        // sends nothing by itself, and is made good by the one listing on the return to the lobby.
        // An absence of 299 seconds is too short to list again, 301 is enough.
        foreach (var (happen, calls) in new (Action, string)[]
        {
            (() => Away(299), ""), (() => Away(301), "List"), (() => PvPRestAPI.ForfeitGame("t"), "ForfeitGame List"), (NewsWhileAsking, "List List"),
            (() => States.AssumeGameState(GameState.Battle), ""), (arena.SetDirty, ""), (() => States.AssumeGameState(GameState.Main), "List"),
        })
        {
            happen();
            Settle();
            Assert.Equal(calls, Asked());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_season_is_asked_for_ever_more_rarely_until_it_is_there(bool isFailing)
    {
        Lists(10);
        var arena = Start<PvPManager>();
        Asked();
        // One second past the end of the season. The scripted answer still names season 7, so even
        // a successful listing brings nothing new.
        Clock.Now += TimeSpan.FromSeconds(1001);
        if (isFailing)
            Answers("List", Refused);
        // Steps of one second play through the growing pauses: three requests in 30 seconds,
        // whether they are refused or bring the old season.
        for (int second = 0; second < 30; second++)
            Settle(1);
        Assert.Equal("List List List", Asked());
        // Also replaces the refusal, and dates the new season from the moved clock. One request
        // fetches it, and the 100 seconds after that must add none.
        Lists(10, season: 8);
        Settle(20);
        Settle(100);
        Assert.Equal(("List", 8), (Asked(), arena.lastKnownSeasonId));
    }

    /// <summary>
    /// The player is 42. In battle 1 they defended and lost, so their delta is -5 and their kills
    /// are the attacker's 2 losses. Battle 2 was their own attack, so it allows no revenge, and
    /// player 9's shield is not shown on it. Battle 3 was itself a revenge, which closes it to
    /// another; its missing numbers count as 0.
    /// </summary>
    [Fact]
    public void A_history_is_told_from_the_players_side_and_says_who_is_open_to_revenge()
    {
        Answers("GetMyHistory", $$"""
            { "listPvPHistoryRow": [
                { "id": 1, "attackerId": 9, "defenderId": 42,
                  "jsonData": { "isAttackVictory": true, "attackerMmrDelta": 30, "defenderMmrDelta": -5, "attackerUnitsLost": 2 } },
                { "id": 2, "attackerId": 42, "defenderId": 9, "jsonData": { "isAttackVictory": true, "attackerMmrDelta": 28, "defenderUnitsLost": 5 } },
                { "id": 3, "attackerId": 8, "defenderId": 42, "jsonData": { "isAttackVictory": true, "isRevengeAttack": true } } ],
              "pvpTargetStatus": [{ "playerId": 9, "shieldExpireAt": "{{At(5)}}" }, { "playerId": 8, "isOnline": true }],
              "playerUidToDbGuildSimple": { "9": { "name": "Geese" } } }
            """);
        List<PvPHistory>? battles = null;
        new PvPManager().ServerUpdateHistory((_, listed) => battles = listed);
        Settle();
        Assert.Equal([(false, -5, 2, true, true, false, "Geese"), (true, 28, 5, false, false, false, "Geese"), (false, 0, 0, false, false, true, null)],
            battles!.Select(it =>
                (it.IsMyVictory(), it.GetMyScoreDelta(), it.GetMyKillScore(), it.IsAbleToRevenge(), it.isShielded, it.isOnline, it.GetTargetGuildName())));
    }

    [Theory]
    [InlineData("TARGET_SHIELDED", "MainView/Battle/LogTargetShielded")]
    [InlineData("TARGET_ONLINE", "MainView/Battle/LogTargetOnline")]
    [InlineData("NO_BATTLE", "MainView/Battle/CalledOff")]
    public void A_refused_revenge_is_told_by_whoever_searches_and_by_itself_at_the_entry(string error, string reason)
    {
        foreach (string action in (string[])["FindRevengeGame", "EnterRevengeGame"])
            Answers(action, $$"""{ "errorMessage": "{{error}}" }""");
        string? heard = null;
        // The search hands the raw error to its caller and opens no popup. The entry below shows
        // the reason itself and gives its caller a null entry.
        PvPRestAPI.FindRevengeGame(1, (told, _, _) => heard = told);
        Settle();
        Assert.Equal((error, 0), (heard, PopupMessageManager.Open.Count));
        bool? isEntered = null;
        PvPRestAPI.EnterRevengeGame(1, 0, (entry, _) => isEntered = entry != null);
        Settle();
        Assert.Equal((reason, false), (TestClient.Popup().content.term, isEntered));
        TestClient.Popup().Accept();
        Assert.Empty(Client.Reloads);
    }

    /// <summary>
    /// The player's uid is 42. With 42 as the last old one they fall under the limit of 1, which
    /// one reroll uses up. With 41 they count as newer and have 3, so one reroll leaves room and
    /// three do not.
    /// </summary>
    [Theory]
    [InlineData(42, 1, false)]
    [InlineData(41, 1, true)]
    [InlineData(41, 3, false)]
    public void Only_newer_players_have_their_own_limit_of_rerolls(uint lastOld, short rerolls, bool mayReroll)
    {
        (MetaSettingsData.Settings.maxRerolls, MetaSettingsData.Settings.minUidRerolls) = ([1, 0, 3, 0], lastOld);
        Assert.Equal(mayReroll, new dbDungeonAccess { json = { numRerolls = rerolls } }.IsCanReroll());
    }

    [Fact]
    public void A_reroll_needs_its_ad()
    {
        // Starts as null, so that false proves the callback was called.
        bool? isRerolled = null;
        PvPRestAPI.WatchAdToRerollMatch(new(), (isDone, _, _) => isRerolled = isDone);
        Settle();
        Assert.Equal((false, ""), (isRerolled, Asked()));
    }

    /// <summary>
    /// A shield of 60 seconds is given up without a question, one of 61 is not. Declining the first
    /// question ends the matter, so the shield is not asked about after it.
    /// </summary>
    [Theory]
    [InlineData(false, 60, "", "go")]
    [InlineData(false, 61, "y", "ShieldLossTitle go")]
    [InlineData(true, 61, "yy", "ChestSlotFull ShieldLossTitle go")]
    [InlineData(true, 61, "n", "ChestSlotFull stay")]
    public void The_player_is_asked_about_what_a_battle_would_waste(bool isFull, int shield, string answers, string story)
    {
        // The player holds one chest, so a single slot is full and two leave room.
        StaticDataService.GetInstanceModel<ChestUnlockClientModel>()!.data = new() { maxChestSlots = isFull ? 1 : 2 };
        Change("""{ "chestUnlocks": { "slots": [{ "lootbox": "Wood_1" }] } }""");
        Lists(10, shield: shield);
        Start<PvPManager>();
        var told = new List<string>();
        PvPPreEnterVerifier.BattleConfirmation(() => told.Add("go"), () => told.Add("stay"));
        // One letter answers one popup, fetched anew since accepting may open the next. A question
        // too many would leave the story without its "go" or "stay".
        foreach (char answer in answers)
        {
            var question = TestClient.Popup();
            told.Add(question.title.term!.Split('/')[^1]);
            (answer == 'y' ? (Action)question.Accept : question.Reject)();
        }
        Assert.Equal(story, string.Join(' ', told));
    }
}
