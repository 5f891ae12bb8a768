/*
 * Runs account creation, login, player data, battle entry and rewards against a TestClient whose
 * delegate plays the backend. Most tests log an account in or leave the device empty, call Load to
 * start an AccountManager, and wait until its three events have come. Restart followed by
 * Accounts.Init shows what was really stored, because Init reads the accounts from the preferences
 * again. The service, data and preference singletons hold the state, so a test creates its
 * TestClient before it touches them.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using static Orvane.Game.Tests.Backend.TestClient;

namespace Orvane.Game.Tests.Backend;

/// <summary>The accounts of this device, and the way into the game with one of them.</summary>
[Collection(SharedState.Name)]
public class AccountTests
{
    const string PlayerData = """{ "playerData": { "uid": 42, "id": "p42", "playerName": "Wren" } }""";

    static OrvAuthService Accounts => OrvAuthService.instance!;

    /// <summary>A small backend with one account at most.</summary>
    static string Answer(string function, Dictionary<string, object?> call) => (function, call.GetValueOrDefault("action")) switch
    {
        ("OrvAuth", "CreateAccountToken") => """{ "token": "once" }""",
        ("OrvAuth", "Create") when call["token"] is "once" => """{ "accountId": "a1", "password": "s1", "jwt": "t1" }""",
        ("OrvAuth", "Login") when call["password"] is "s1" => """{ "jwt": "t2" }""",
        ("GetPlayerData", _) when call["playerID"] is "a1" => PlayerData,
        _ => """{ "errorMessage": "no" }""",
    };

    /// <summary>
    /// Starts an account load, records its events in order and then reports the static data as
    /// loaded. The list must be empty until that report, even when isStaticDataLate gives the
    /// server time to answer first, so server answers alone do not finish a start. The events may
    /// come after the return, which is why callers wait for a count of three.
    /// </summary>
    static (AccountManager Manager, List<string> Events) Load(bool isStaticDataLate = false)
    {
        var manager = new AccountManager();
        var events = new List<string>();
        manager.onLoggedIn += () => events.Add("in");
        manager.onLoadingEnd += () => events.Add("end");
        manager.StartAccountLoad(true, () => events.Add("done"));
        if (isStaticDataLate)
            Idle();
        Assert.Empty(events);
        Zarkona.StaticDataLoader.instance!.onLoadAllComplete!();
        return (manager, events);
    }

    [Fact]
    public void A_new_device_creates_an_account_and_the_next_start_logs_in_with_it()
    {
        // The secrets of this backend build on each other: the token "once" is needed to create
        // the account, the password "s1" from there is needed to log in, and only a login gives
        // "t2".
        using var client = new TestClient((function, call) => Answer(function, call));
        var (manager, events) = Load();
        Wait(() => events.Count == 3);
        Assert.Equal(["in", "end", "done"], events);
        Assert.Equal((true, "Wren", false), (manager.isLoggedIn, DataManager.instance!.playerData!.playerName, MetaManager.HasLock("ACCOUNT_MANAGER")));
        // GetPlayerData carries no action, hence the null at the end.
        Assert.Equal(["CreateAccountToken", "Create", null], client.Heard().Select(call => call.GetValueOrDefault("action")));

        client.Restart();
        OrvRestAPI.InitCheckBundle("1", "Linux", (_, _) => { });
        Wait(() => OrvRestAPI.isInit);
        // Heard empties its record, so this drops what the restart and the bundle check sent and
        // the next assertion sees only the calls of the load.
        client.Heard();
        (manager, events) = Load(isStaticDataLate: true);
        Wait(() => events.Count == 3);
        // With a stored account nothing is created. Player data and login may reach the server in
        // either order, so the names are sorted before they are compared.
        Assert.Equal(["GetPlayerData", "OrvAuth"], client.Heard().Select(call => call["functionName"]!.ToString()).Order());
        // Only a login with "s1" yields "t2", so this also proves that the password survived the
        // restart and that the new token replaced "t1".
        Assert.Equal("t2", Accounts.GetAllAccounts(false).GetCur()!.cognitoOpenIDToken);
    }

    [Fact]
    public void Player_data_that_needs_a_login_is_fetched_again_after_it()
    {
        bool isLoggedIn = false;
        using var client = new TestClient((function, call) =>
        {
            isLoggedIn |= function == "OrvAuth";
            // A token other than "t2" gets an empty map without player data. The stored token
            // "old" therefore fails at the first fetch, the login brings "t2", and the second
            // fetch succeeds, which makes the two calls counted below.
            return function == "GetPlayerData" && !call["orvAuth"]!.ToString()!.Contains("t2") ? "{}" : Answer(function, call);
        });
        client.LogIn("a1", "s1", "old");
        var (manager, events) = Load();
        Wait(() => events.Count == 3);
        Assert.True(manager.isLoggedIn);
        Assert.Equal(2, client.Heard().Count(call => call["functionName"] is "GetPlayerData"));
    }

    [Fact]
    public void A_players_record_can_be_waited_for()
    {
        using var client = new TestClient((function, call) => Answer(function, call));
        client.LogIn("a1", "s1");
        bool isDone = false;
        // No static data is reported here: the account alone is enough to fetch the record, and
        // the callback has run by the time the task is done.
        var task = new AccountManager().StartLoadPlayerDataCr(() => isDone = true)!;
        Wait(() => task.IsDone);
        Assert.Equal((true, "Wren"), (isDone, DataManager.instance!.playerData!.playerName));
    }

    [Fact]
    public void A_listener_that_fails_keeps_nobody_out()
    {
        using var client = new TestClient((function, call) => Answer(function, call));
        client.LogIn("a1", "s1");
        int heard = 0;
        // The failing listener is added first, so the count reaches 1 only if its exception does
        // not stop the listener after it. The one on onLoggedIn must likewise not keep the load
        // from its remaining events.
        DataManager.instance!.onPlayerDataChanged += _ => throw new InvalidOperationException("oops");
        DataManager.instance.onPlayerDataChanged += _ => heard++;
        var (manager, events) = Load();
        manager.onLoggedIn += () => throw new InvalidOperationException("oops");
        Wait(() => events.Count == 3);
        Assert.Equal((true, 1), (manager.isLoggedIn, heard));
    }

    [Fact]
    public void Broken_player_data_changes_nothing_and_offers_a_new_start()
    {
        // The name can be read but the level "many" is no number. Filling the live record field by
        // field would leave "Half" behind, so the whole answer has to be read before anything is
        // replaced.
        using var client = new TestClient((function, call) =>
            function == "GetPlayerData" ? """{ "playerData": { "uid": 43, "playerName": "Half", "teamLvl": "many" } }""" : Answer(function, call));
        client.LogIn("a1", "s1");
        client.HavePlayer();
        var (_, events) = Load();
        // The reload comes from accepting the message, and the load reports none of its events.
        Popup().Accept();
        Assert.Equal((1, 0, "Wren"), (client.Reloads.Count, events.Count, DataManager.instance!.playerData!.playerName));
    }

    [Theory]
    [InlineData("ERR_BAD_ACCOUNT_MUST_RESET", null)]
    [InlineData("odd", "a1")]
    public void Failed_logins_end_in_a_reload_and_a_bad_account_is_dropped(string error, string? remembered)
    {
        using var client = new TestClient((function, call) => function == "OrvAuth" ? $$"""{ "errorMessage": "{{error}}" }""" : Answer(function, call));
        client.LogIn("a1", "s1");
        OrvRestAPI.autoReloadTimes = 2;
        Load();
        // The bad account leads to the reload without asking, while an unfamiliar error waits for
        // the player to accept a message.
        if (remembered != null)
            Popup().Accept();
        Wait(() => client.Reloads.Count == 1);
        client.Restart();
        Accounts.Init();
        // A dropped account is merely no longer the current one. Its entry stays in the store, as
        // the next line checks, so its secret is not lost.
        Assert.Equal(remembered, Accounts.GetCurAccountID());
        Assert.NotNull(Accounts.GetAccount("a1"));
    }

    [Fact]
    public void Accounts_lie_encrypted_on_the_device_also_those_of_older_versions()
    {
        using var client = new TestClient((_, _) => "{}");
        // The model is stored as plain JSON to begin with. Init must accept that form and at once
        // write it back encrypted, so that neither the secret nor a field name can be found in the
        // stored text.
        Preferences.Shared.SetString("OrvAuthModel",
            """{ "allAccounts": [{ "accountID": "a1", "customID": "s1", "cognitoOpenIDToken": null }], "curAccountID": "a1" }""");
        Accounts.Init();
        Assert.Equal("s1", Accounts.GetAllAccounts(false).GetCur()!.customID);
        Assert.DoesNotContain("\"s1\"", Preferences.Shared.GetString("OrvAuthModel"));
        Assert.DoesNotContain("allAccounts", Preferences.Shared.GetString("OrvAuthModel"));
        client.Restart();
        // This reads the encrypted form back after a restart, so writing and reading have to
        // agree.
        Assert.Equal("s1", Accounts.GetAllAccounts(true).GetCur()!.customID);

        // An unknown id must leave "a1" as the current account. Init then reads the store again,
        // so "fresh" is found only if SetCognitoToken saved it.
        Accounts.SetCurAccount("unknown");
        Accounts.SetCognitoToken("a1", "fresh");
        Accounts.Init();
        Assert.Equal(("a1", "fresh"), (Accounts.GetCurAccountID(), Accounts.GetAccount("a1")!.cognitoOpenIDToken));
    }

    [Fact]
    public void The_cloud_adds_accounts_and_missing_tokens()
    {
        using var client = new TestClient((_, _) => "{}");
        client.LogIn("a1", "s1", "");
        client.LogIn("a2", "s2", "mine");
        // What the device holds wins and the cloud only fills gaps. "a1" has an empty token and
        // takes "c1" but keeps its secret "s1" against "other", "a2" keeps "mine", and the unknown
        // "a3" is added at the end with no secret or token.
        Accounts.GetAllAccounts(false).MergeWith(new()
        {
            allAccounts = [new() { accountID = "a1", customID = "other", cognitoOpenIDToken = "c1" },
                new() { accountID = "a2", cognitoOpenIDToken = "c2" }, new() { accountID = "a3" }],
        });
        Assert.Equal([("a1", "s1", "c1"), ("a2", "s2", "mine"), ("a3", null, null)],
            Accounts.GetAllAccounts(false).allAccounts.Select(account => (account.accountID, account.customID, account.cognitoOpenIDToken)));
        Assert.False(Accounts.IsFirstCloudRead());
    }

    [Fact]
    public void An_account_known_by_its_token_keeps_the_secret_it_is_given()
    {
        using var client = new TestClient((_, _) => """{ "customID": "s9" }""");
        // The account starts with a token and an empty secret. The customID in the answer becomes
        // its secret, and the restart below shows that it was saved and not just held in memory.
        client.LogIn("a1", secret: "", token: "t1");
        Accounts.LinkWithCustomID("a1", "t1");
        Wait(() => Accounts.GetAccount("a1")!.customID == "s9");
        client.Restart();
        Accounts.Init();
        Assert.Equal("s9", Accounts.GetAccount("a1")!.customID);
    }

    [Fact]
    public void One_battle_is_entered_at_a_time_and_a_refusal_frees_the_way()
    {
        using var client = new TestClient((_, call) => call["action"] is "EnterGame" ? """{ "errorMessage": "NO_BATTLE" }""" : """{ "token": "granted" }""");
        var (battles, manager, answers) = (client.Root.AddComponent<Zarkona.MetaDungeonManager>(), new AccountManager(), new List<bool>());
        manager.EnterGame("t", 0, entry => answers.Add(entry != null));
        // The first call still holds the handshake lock, so this one is dropped: it sends nothing
        // and its callback does not run. Three attempts therefore leave two answers and two calls
        // heard.
        manager.EnterGame("t", 0, entry => answers.Add(entry != null));
        TestClient.Wait(() => answers.Count > 0);
        // The refusal must release the lock and leave no access token, or the revenge game below
        // could not be entered.
        Assert.False(MetaManager.HasLock("ACCOUNT_DUNGEON_HANDSHAKE"));
        Assert.Null(battles.dungeonAccessToken);
        manager.EnterRevengeGame(7, 0, entry => answers.Add(entry != null));
        TestClient.Wait(() => answers.Count > 1);
        Assert.Equal([false, true], answers);
        Assert.Equal((2, "granted"), (client.Heard().Count, battles.dungeonAccessToken));
    }

    [Fact]
    public void Names_change_and_rewards_come_with_the_players_new_state()
    {
        using var client = new TestClient((function, call) => function == "NameChange"
            ? call["newName"] is "odd" ? """{ "updatedPlayerData": "odd" }""" : $$"""{ "updatedPlayerData": { "playerName": "{{call["newName"]}}" } }"""
            : """
              { "updatedPlayerData": { "teamLvl": 9 }, "originalPlayerData": { "teamLvl": 8 },
                "lootReports": [{ "originalChest": { "specType": "GOLD" } }] }
              """);
        client.HavePlayer();
        var manager = new AccountManager();
        foreach (string name in new[] { "Heron", "odd" })
        {
            string? error = "none yet";
            manager.NameChange(name, answer => error = answer);
            // The error starts as a text, so the wait ends only when the callback brings null.
            // That happens for "odd" too, although its updatedPlayerData is a text instead of a
            // record, and the name stays "Heron".
            Wait(() => error == null);
        }
        (int? Before, int? Reports) claimed = default;
        manager.RequestClaimRewards(3, 2, 1, (_, before, reports) => claimed = (before?.teamLvl, reports?.Length));
        Wait(() => claimed.Reports != null);
        var player = DataManager.instance!.playerData!;
        // The callback gets the state before the claim, level 8, and one report, while the live
        // record moves to level 9. An update touches only the fields it carries, so the name and
        // the uid 42 remain.
        Assert.Equal(((8, 1), "Heron", 9, 42u), (claimed, player.playerName, player.teamLvl, player.uid));
    }
}
