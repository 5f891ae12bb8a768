/*
 * Follows a battle from the request to enter, through the scene change, to the report of its
 * result or its abandonment. Answers fixes what the server says to an action, Enter starts an
 * entry and collects its outcome, and Arrive waits until loading is over. The tests then compare
 * what was sent, the state reached and what MetaDungeonManager has kept. The scenes are empty
 * ones, and the client's root is kept so that the services on it live through the change.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Backend;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Game.Tests.MetaServices;

[Collection(SharedState.Name)]
public sealed class BattleEntryTests : ServiceTest
{
    /// <summary>
    /// A piece of JSON to be set into dungeonData. The null in the middle is an empty place and
    /// must keep its position, so the ids that come out are numbered 1 and 3.
    /// </summary>
    const string Enemies = """ "pvpUnitDescs": [{ "playerUnitId": "Cheap", "lvl": 2 }, null, { "playerUnitId": "Dear", "lvl": 3 }] """;

    readonly MetaDungeonManager battles;
    readonly List<DungeonEnterError> outcomes = [];

    public BattleEntryTests()
    {
        Scenes.Keep(Client.Root);
        Scenes.Register(typeof(GameStateManager).Assembly);
        Scenes.Register("main", () => { });
        Scenes.Register("BattleScene", () => { });
        battles = Client.Root.AddComponent<MetaDungeonManager>();
        _ = new AccountManager();
    }

    /// <summary>
    /// The client is taken down first. Loading "empty" then moves away from a battle or lobby scene
    /// before the assembly's scenes replace the bare ones.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Scenes.Load("empty");
        Scenes.Register(typeof(GameStateManager).Assembly);
    }

    /// <summary>
    /// Shows an empty place as "-", so that a hero in the wrong position is noticed.
    /// </summary>
    static string Ids(List<PlayerUnitData?> team) => string.Join(' ', team.Select(hero => hero?.id ?? "-"));

    void Enter(int team) => battles.EnterDungeon(team, new() { dungeonAccessToken = "ticket" }, doneCallback: outcomes.Add);

    static void Arrive() => TestClient.Wait(() => !States.isLoading);

    /// <summary>
    /// The extra text starts with a comma because it follows the enemies in the same object. When
    /// the server names a player team, that one fights instead of the preset that was sent.
    /// </summary>
    [Theory]
    [InlineData("", "vaella - - - -")]
    [InlineData(""", "pvpPlayerUnitDescs": [{ "playerUnitId": "Dear", "lvl": 12 }]""", "__PvP_P1")]
    public void The_battle_is_fought_by_the_team_that_the_server_was_told_of(string named, string team)
    {
        Answers("EnterGame", $$"""{ "boardSeed": -7, "aiSeed": "9", "targetMmr": 120, "dungeonData": { {{Enemies}} {{named}} } }""");
        Presets.SetSelectedTeamIndex(1);
        // Two entries are asked for in a row, yet a single outcome is expected and team 1 stays
        // selected, so a double tap does not enter twice.
        Enter(-1);
        Enter(0);
        Arrive();
        Assert.Equal("""["vaella",null,null,null,null]""", Sent("unitIds"));
        Assert.Equal([DungeonEnterError.None], outcomes);
        Assert.Equal((GameState.Battle, "ticket", 1), (States.GetGameState(), battles.dungeonAccessToken, Presets.GetSelectedTeamIndex()));
        Assert.Equal((team, "__PvP_E1 - __PvP_E3"), (Ids(battles.GetPlayerTeam()), Ids(battles.GetEnemyTeam())));
        // aiSeed arrives as text and is read as a number. The 200 and the true are not in the
        // answer: they are the values used when the server leaves them out. Without a response the
        // default tuple makes the comparison fail.
        Assert.Equal((-7, 9, 120u, 200, true),
            battles.dungeonEnterResp is { } it ? (it.boardSeed, it.aiSeed, it.targetMmr, it.matchAcc, it.isShowStartAnim) : default);
    }

    /// <summary>
    /// Two kinds of failure: the request is refused, or the answer cannot be used, because
    /// dungeonData is missing or a unit is unknown. Null stands for a request that is never sent.
    /// </summary>
    [Theory]
    [InlineData("""{ "errorMessage": "QUEUE_IN_LOCK_MODE" }""", DungeonEnterError.DungeonRestrictionFailed)]
    [InlineData("{}", DungeonEnterError.DungeonDeserialization)]
    [InlineData("""{ "dungeonData": { "pvpUnitDescs": [{ "playerUnitId": "Stranger" }] } }""", DungeonEnterError.DungeonDeserialization)]
    [InlineData(null, DungeonEnterError.DungeonRestrictionFailed)]
    public void An_entry_that_fails_leads_back_to_the_lobby(string? answer, DungeonEnterError error)
    {
        // A locked line refuses before the call has returned.
        if (answer == null)
            OrvRestAPI.InvokeRestAPI("Slow", [], null, mode: OrvRestAPI.Mode.Lock);
        else
            Answers("EnterGame", answer);
        Enter(0);
        // A refusal shows a notice, and the state change stays open until the player has accepted
        // it. An unusable answer leads back without a notice.
        if (error == DungeonEnterError.DungeonRestrictionFailed)
        {
            var notice = TestClient.Popup();
            TestClient.Idle();
            Assert.True(States.isGameStateChanging);
            notice.Accept();
        }
        Arrive();
        // Single also proves that the callback did not run twice.
        Assert.Equal((GameState.Main, error), (States.GetGameState(), Assert.Single(outcomes)));
        Assert.Null(battles.dungeonEnterResp);
    }

    [Fact]
    public void The_log_of_a_battles_end_does_not_hold_its_token()
    {
        // The reporter must exist before the battle ends, since it has to catch the line logged
        // then.
        using var reporter = new CrashReporter(Path.Combine(Path.GetTempPath(), "never-written", "errors.txt"));
        battles.SetDungeonAccessToken("hush-hush", MetaDungeonManager.OrvEventType.DRAFT);
        battles.ServerCompleteDungeon("hush-hush", true, false, new(), null);
        Settle();
        // Without this check, an empty log would pass the next one.
        Assert.Contains("Completing dungeon", reporter.ConstructDebugLog());
        Assert.DoesNotContain("hush-hush", reporter.ConstructDebugLog());
    }

    [Fact]
    public void A_result_reaches_the_player_before_the_caller_and_an_error_ends_in_a_new_start()
    {
        Answers("CompleteEvent", """
            { "updatedPlayerData": { "teamLvl": 2 }, "zkChestGranted": null, "pvpResult": { "attackerMMRDelta": -10 },
              "lootsGranted": [{ "specType": "GOLD", "dropCount": 12 }] }
            """);
        (int, int, int, int)? seen = null;
        // The callback reads the player's data itself, so level 2 shows that the update was
        // applied first. A null chest becomes slot -1.
        battles.ServerCompleteDungeon("ticket", true, false, new(), (_, result) =>
            seen = (CurrentPlayer.data!.teamLvl, result!.chestSlotGranted, result.pvpResult!.attackerMMRDelta, result.lootsGranted![0].dropCount));
        Settle();
        Assert.Equal((2, -1, -10, 12), seen);
        // The flag travels as text inside an object with a "$content" field, not as a bare true.
        Assert.Contains("""isVictory":{"$content":"true",""", Assert.Single(Client.Server.Heard, request => request.Body.Contains("CompleteEvent")).Body);

        string? told = null;
        Answers("CompleteEvent", Refused);
        battles.SetDungeonAccessToken("ticket", MetaDungeonManager.OrvEventType.DRAFT);
        battles.AbandonDungeon("ticket", false, null, error => told = error);
        TestClient.Popup().Accept();
        // A refused abandonment still clears the token, and accepting the popup reloads the game
        // once.
        Assert.Equal(("REFUSED", null, 1), (told, battles.dungeonAccessToken, Client.Reloads.Count));
    }
}
