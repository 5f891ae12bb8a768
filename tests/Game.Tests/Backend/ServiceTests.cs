/*
 * Checks services built on MetaManager, OrvRestAPI and DataManager: sub managers, the lock
 * counter, the server clock, stored preferences, player lists, profiles, push and platform
 * accounts. Each test gives a TestClient a script that answers calls, and several change a
 * captured variable midway so that later calls get another answer. Services are either added to
 * MetaManager, which runs them on frames, or initialized directly. Pass moves game time in one
 * frame, Wait runs frames until a condition holds, and Idle leaves room for calls that must not
 * come. Heard empties the record it returns, so a later look sees newer calls alone.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Social;
using Orvane.Util;
using Orvane.Zarkona;
using static Orvane.Game.Tests.Backend.TestClient;

namespace Orvane.Game.Tests.Backend;

/// <summary>Small services that stand on the client.</summary>
[Collection(SharedState.Name)]
public class ServiceTests
{
    /// <summary>
    /// Counts its starts and ticks, and lets the test pretend that API calls are under way.
    /// </summary>
    sealed class Service : MetaSubManager
    {
        public int Starts, Ticks;
        /// <summary>
        /// A positive number is added one by one, which leaves calls at 0 and skips the second
        /// branch. Count(-2) skips the loop and takes both off in one step.
        /// </summary>
        public void Count(int calls)
        {
            for (; calls > 0; calls--)
                NumApiCallsInc("list");
            if (calls < 0)
                NumApiCallsDec("list", -calls);
        }
        protected override void OnInit(MetaManager metaManager, Zarkona.PlayerData playerData)
        {
            Starts++;
            base.OnInit(metaManager, playerData);
        }
        public override void OnUpdateFourFPS(MetaManager metaManager) => Ticks++;
    }

    /// <summary>
    /// Runs in the same manager ahead of Service, whose starts and ticks must come in spite of this
    /// exception.
    /// </summary>
    sealed class Broken : MetaSubManager
    {
        public override void OnUpdate(MetaManager metaManager, PlayerData? playerData) => throw new InvalidOperationException("oops");
    }

    [Fact]
    public void A_service_starts_with_a_player_and_again_for_another_one()
    {
        using var client = new TestClient((_, _) => "{}");
        var service = new Service();
        MetaManager.instance!.AddSubManager(new Broken());
        MetaManager.instance.AddSubManager(service);
        service.SetDirty();
        client.HavePlayer();
        Pass(1);
        // Being added and dirty is not enough, even with a player there; the start comes after
        // Initialize below.
        Assert.Equal(0, service.Starts);
        DataManager.instance!.Logout();
        service.Initialize(MetaManager.instance, null);
        service.Count(2);
        client.HavePlayer();
        Pass(1);
        // The player is back, but the two pretended calls still hold the start off.
        Assert.Equal(0, service.Starts);
        service.Count(-2);
        Pass(1);
        // Once the calls are gone the service starts, and no tick has come before or in the
        // starting frame.
        Assert.Equal((1, 0, false), (service.Starts, service.Ticks, service.HasOngoingApi()));
        // 100 frames of 0.01 s make one second, so about four ticks; the range leaves room for
        // rounding.
        for (int i = 0; i < 100; i++)
            Pass(0.01);
        Assert.InRange(service.Ticks, 3, 7);
        // The same uid, 42, does not start the service again, while uid 43 below does.
        client.HavePlayer();
        Pass(1);
        Assert.Equal(1, service.Starts);
        client.HavePlayer("""{ "uid": 43 }""");
        Pass(1);
        Assert.Equal(2, service.Starts);
    }

    [Fact]
    public void The_lock_counter_belongs_to_one_player()
    {
        int next = 17;
        using var client = new TestClient((_, _) => $$"""{ "orvlock": "{{next}}" }""");
        var counter = OrvRestAPI.instance!.orvlock;
        client.HavePlayer();
        OrvRestAPI.instance.InitOrvLock(42);
        // The counter stays empty until the server's answer arrives, a number sent as text.
        Assert.Null(counter.GetOrvLock());
        Wait(() => counter.GetOrvLock() == 17);
        next = 18;
        // This call carries 17 along and brings back 18, which survives new data for the same
        // player.
        Call("Anything");
        client.HavePlayer();
        Assert.Equal(18u, counter.GetOrvLock());
        var heard = client.Heard();
        // The first call asked for the counter, so it had none to send.
        Assert.Equal([false, true], heard.Select(call => call.ContainsKey("orvlock")));
        Assert.Equal((17L, 42L), (heard[1]["orvlock"], heard[1]["orvlockUID"]));

        // A value for player 41 leaves the current player's 18 alone. It is not kept for later
        // either: when 41 becomes the player, the counter is empty and is fetched anew.
        counter.SetOrvLock(41, 99);
        Assert.Equal(18u, counter.GetOrvLock());
        client.HavePlayer("""{ "uid": 41 }""");
        Assert.Null(counter.GetOrvLock());
        Wait(() => counter.GetOrvLock() == 18);
    }

    [Fact]
    public void The_game_lives_on_the_servers_clock()
    {
        var server = new DateTimeOffset(2031, 5, 6, 7, 8, 9, TimeSpan.FromHours(3));
        bool isWilling = false;
        // An answer without the echoed clientTime is treated as a failure, which isWilling
        // switches off.
        using var client = new TestClient((_, call) => isWilling
            ? $$"""{ "serverTime": "2031-05-06T07:08:09.000+03:00", "clientTime": "{{call["clientTime"]}}" }"""
            : """{ "serverTime": "2031-05-06T07:08:09.000+03:00" }""");
        var service = new ServerTimeSubManager();
        MetaManager.instance!.AddSubManager(service);
        client.HavePlayer();
        // Before the first answer the clock gives the device's year, not 2031.
        Assert.Equal(DateTimeOffset.Now.Year, ServerTimeSubManager.serverTimeNow.Year);

        service.Initialize(MetaManager.instance, DataManager.instance!.playerData);
        Wait(() => client.Logged.Contains("Failed"));
        // The failure is not retried at once; the next attempt comes after the 1.1 s passed below.
        Idle();
        Assert.Single(client.Heard());
        isWilling = true;
        Pass(1.1);
        Wait(service.IsInit);

        // The minute passes in a single frame, so the clock must follow frame time and not the
        // device's.
        Pass(60);
        var now = ServerTimeSubManager.serverTimeNow;
        Assert.InRange(now - server, TimeSpan.FromSeconds(59.9), TimeSpan.FromSeconds(61));
        // Two readings with no frame between them are equal, and the server's offset is kept.
        Assert.Equal((TimeSpan.FromHours(3), now), (now.Offset, ServerTimeSubManager.serverTimeNow));
        Assert.Equal(now, ServerTime.Now);
        // The range allows for the minute that passed in frames but not on the device.
        Assert.InRange(ServerTimeSubManager.ServerToLocalTime(now.AddHours(1)) - DateTimeOffset.Now, TimeSpan.FromMinutes(59), TimeSpan.FromMinutes(60.1));
        // A pair whose client time lies a minute back is dropped, so the added year has no effect.
        service.UpdateServerTime(DateTimeOffset.UtcNow.AddMinutes(-1), server.AddYears(1));
        Assert.Equal(now, ServerTimeSubManager.serverTimeNow);
        // The device's clock was two hours ahead, and is put right.
        service.UpdateServerTime(DateTimeOffset.UtcNow.AddHours(2), server.AddHours(2));
        service.UpdateServerTime(DateTimeOffset.UtcNow, server);
        // Here a client time two hours below the previous one is taken, and the clock reads
        // 07:08:09 again.
        Assert.Equal(server, ServerTimeSubManager.serverTimeNow);

        client.Heard();
        var states = MetaManager.instance.gameStateManager;
        states.AssumeGameState(GameState.Battle);
        // A refresh falls due within these 241.5 seconds, but is held back during the battle and
        // sent once the state is Main.
        Pass(241);
        Pass(0.5);
        Idle();
        Assert.Empty(client.Heard());
        states.AssumeGameState(GameState.Main);
        Wait(() => client.Heard().Count == 1);
        Wait(service.IsInit);
    }

    [Fact]
    public void Preferences_on_the_server_send_only_what_changed()
    {
        string? answer = """{ "sequence": 5, "playerId": 42, "dictionary": { "sound": "off", "old": "1", "gone": "x" } }""";
        using var client = new TestClient((_, _) => answer!);
        client.Root.AddComponent<PlayerPrefsServer>();
        client.HavePlayer();
        // Set before loading, these must win over what the server holds: "sound" stays "on" though
        // the answer says "off".
        PlayerPrefsServer.SetString("sound", "on");
        PlayerPrefsServer.SetString("new", "2");
        bool isLoaded = false;
        PlayerPrefsServer.onLoaded += () => isLoaded = true;
        PlayerPrefsServer.Load(null);
        Wait(() => isLoaded);
        PlayerPrefsServer.DeleteKey("gone");
        Assert.Equal((42u, "on", "1", false),
            (PlayerPrefsServer.loadedPlayerUID, PlayerPrefsServer.GetString("sound"), PlayerPrefsServer.GetString("old"), PlayerPrefsServer.HasKey("gone")));
        // A second load must not wipe out changes that have not been saved.
        isLoaded = false;
        PlayerPrefsServer.Load(null);
        Wait(() => isLoaded);

        // The starting text tells "no completion yet" apart from null, which means success.
        string? Save()
        {
            string? error = "none yet";
            PlayerPrefsServer.restAPIQueue.Add("PlayerPrefsEvent", [], PlayerPrefsServer.Save_InvokeCallback, (e, _) => error = e);
            Wait(() => error != "none yet");
            return error;
        }
        client.Heard();
        // A failed save keeps the changes pending, so the next one sends them again.
        answer = """{ "errorMessage": "full" }""";
        Assert.Equal("full", Save());
        answer = """{ "sequence": "6" }""";
        Assert.Null(Save());
        Assert.False(PlayerPrefsServer.IsDirty());
        // Both saves carry the same changes and the loaded sequence, 5. "old" is left out because
        // it was not touched.
        Assert.All(client.Heard(), call => Assert.Equal((5L, """{"new":"2"}""", """{"sound":"on"}""", """["gone"]"""),
            (call["sequence"], call["dictionaryNew"], call["dictionaryModified"], call["nameArrayDeleted"])));
    }

    [Fact]
    public void Cancelled_calls_hear_of_it_once()
    {
        using var client = new TestClient((_, _) => """{ "sequence": 5 }""");
        var queue = new PlayerPrefsServer.RestAPIQueue();
        var heard = new List<string>();
        queue.Add("First", [], null, (error, _) => heard.Add("1" + error));
        queue.Add("Second", [], null, (error, _) => heard.Add("2" + error));
        queue.CancelAll("x");
        // Both hear of it inside CancelAll, with no frame in between; sorting makes their order
        // irrelevant.
        Assert.Equal(["1x", "2x"], heard.Order());
        queue.Add("Third", [], null, (error, _) => heard.Add("3" + error));
        Wait(() => heard.Count == 3);
        // "First" had gone out before the cancelling, "Second" never did, and the queue still
        // works for "Third".
        Assert.Equal(["First", "Third"], client.Heard().Select(call => call["functionName"]));
    }

    [Fact]
    public void The_players_of_this_device_can_be_listed()
    {
        string answer = """{ "playerDataList": [{ "uid": 7, "playerName": "Owl", "teamLvl": 4, "isNameHighlight": true }] }""";
        using var client = new TestClient((_, _) => answer);
        client.LogIn("a1");
        client.LogIn("a2");
        List<PlayerDataSimple> Ask()
        {
            List<PlayerDataSimple>? players = null;
            PlayerData.PlayerDataQuery(found => players = found, false, OrvRestAPI.Mode.Parallel);
            Wait(() => players != null);
            return players!;
        }
        var owl = Assert.Single(Ask());
        // A field missing from the answer, updatedAt, is null.
        Assert.Equal((7u, "Owl", 4, true, null), (owl.uid, owl.playerName, owl.teamLvl, owl.isNameHighlight, owl.updatedAt));
        // The ids of both logged-in accounts go with the query.
        Assert.Equal("""["a1","a2"]""", JsonUtil.ToText(client.Heard()[^1]["accountIDs"]));

        // A value of the wrong type and an error both end in an empty list, so the callback gets
        // no null.
        answer = """{ "playerDataList": 5 }""";
        Assert.Empty(Ask());
        answer = """{ "errorMessage": "closed" }""";
        Assert.Empty(Ask());
    }

    [Fact]
    public void Profiles_of_others_serve_as_their_teams()
    {
        string? profile = """
            { "uid": 7, "playerName": "Owl", "mmr": 1200, "teams": { "teams": [["a", null, "b", null, null, "beyond"], null], "defTeamIndex": 1 },
              "playerUnits": { "a": { "id": "a", "playerUnitId": "Fox", "lvl": 3 } } }
            """;
        using var client = new TestClient((_, _) => profile == null ? "{}" : $$"""{ "playerProfile": {{profile}} }""");
        var service = new SocialSubManager();
        Social.PlayerProfile? owl = null;
        service.ServerGetProfileByUid(7, (_, found) => owl = found);
        Assert.True(service.HasOngoingApi());
        Wait(() => owl != null);
        // Team -1 finds "a" in the first team, although defTeamIndex points to a null one. Slot 7
        // lies past the end and gives null.
        Assert.Equal(("Owl", 1200u, 3, null, "b"),
            (owl!.playerName, owl.mmr, owl.GetPlayerUnit(0, -1)!.lvl, owl.GetPlayerUnitId(7, 0), owl.GetPlayerUnitId(2, 0)));
        // "beyond" is found at index 5 yet does not count as part of the team, while "b" counts
        // without an entry in playerUnits. A null team gives -1.
        Assert.Equal((5, false, true, -1),
            (owl.GetPlayerUnitIndex("beyond", 0), owl.IsHavePlayerUnit("beyond", 0), owl.IsHavePlayerUnit("b", 0), owl.GetPlayerUnitIndex("a", 1)));

        profile = null;
        string? error = "none yet";
        // Uid 0 is left out of the call, and an answer without a profile completes with neither
        // error nor profile.
        service.ServerGetProfileByUid(0, (e, found) => (error, owl) = (e, found));
        Wait(() => error == null);
        Assert.Null(owl);
        Assert.False(client.Heard()[^1].ContainsKey("playerUid"));

        profile = """{ "uid": 7, "playerName": "Owl", "unitCount": 12 }""";
        Zarkona.PlayerProfile? other = null;
        PlayerProfileManager.ServerGetProfile("p7", (_, found) => other = found);
        Wait(() => other != null);
        Assert.Equal((12, "getByID", "p7"), (other!.unitCount, client.Heard()[^1]["action"], "p7"));
    }

    sealed class Reachable : PushService
    {
        public override string DeviceId => "bell";
    }

    [Fact]
    public void The_server_hears_once_how_to_reach_a_device_that_can_be_reached()
    {
        using var client = new TestClient((_, _) => "{}");
        client.LogIn("a1", "s1");
        client.HavePlayer();
        var (meta, service) = (MetaManager.instance!, new OrvRemoteNotificationsSubManager());
        service.Initialize(meta, DataManager.instance!.playerData);
        // With no device id yet, this tick sends nothing; otherwise two calls would be heard.
        service.OnUpdateFourFPS(meta);
        PushService.Current = new Reachable();
        service.OnUpdateFourFPS(meta);
        service.OnUpdateFourFPS(meta);
        // Current is static, so it is put back for the tests that follow.
        PushService.Current = new();
        Wait(() => client.Server.Heard.Count > 0);
        Idle();
        Assert.Equal("bell", Assert.Single(client.Heard())["oneSignalId"]);
    }

    /// <summary>
    /// Completes the sign-in before Authenticate returns.
    /// </summary>
    sealed class SignedIn : GamePlatform
    {
        public override void Authenticate(SignInPrompt prompt, Action<SignInStatus> done) => done(SignInStatus.Success);
    }

    /// <summary>
    /// The four cases: no linked account leads to link; the current account needs nothing more;
    /// another account without a date is left alone; another with a date is recovered.
    /// </summary>
    [Theory]
    [InlineData("{}", "googleToken accountLookUp link")]
    [InlineData("""{ "accountID": "a1", "accountUpdatedAt": "2026-01-02T03:04:05Z" }""", "googleToken accountLookUp")]
    [InlineData("""{ "accountID": "a2" }""", "googleToken accountLookUp")]
    [InlineData("""{ "accountID": "a2", "accountUpdatedAt": "2026-01-02T03:04:05Z" }""", "googleToken accountLookUp recover")]
    public void A_platform_account_is_linked_or_brings_its_game_account(string lookup, string actions)
    {
        using var client = new TestClient((_, call) => call["action"] switch
        {
            "googleToken" => """{ "token": "g" }""",
            "accountLookUp" => lookup,
            "recover" => """{ "accountStringId": "a2", "password": "s2" }""",
            _ => "{}",
        });
        client.LogIn("a1", "s1");
        client.HavePlayer();
        // The default platform signs nobody in, so no call goes out.
        new PlatformSocialGooglePlaySubManager().Initialize(MetaManager.instance!, DataManager.instance!.playerData);
        Idle();
        Assert.Empty(client.Server.Heard);

        GamePlatform.Current = new SignedIn();
        new PlatformSocialGooglePlaySubManager().Initialize(MetaManager.instance!, DataManager.instance!.playerData);
        // Can be put back at once because the service uses the platform during Initialize.
        GamePlatform.Current = new();
        if (actions.Contains("recover"))
        {
            Popup().Accept();
            // No frame passes after Accept, so the recovered account is current by the time the
            // reload is asked for.
            Assert.Equal(("ChooseAccount", "a2"), (Assert.Single(client.Reloads), OrvAuthService.instance!.GetCurAccountID()));
        }
        Wait(() => client.Server.Heard.Count == actions.Split(' ').Length);
        Idle();
        var calls = client.Heard();
        Assert.Equal(actions, string.Join(' ', calls.Select(call => call["action"])));
        // The first call has no token; the ones after it carry the "g" it brought back.
        Assert.Equal([null, "g"], calls.Select(call => call.GetValueOrDefault("token")).Distinct());
    }
}
