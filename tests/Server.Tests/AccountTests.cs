/*
 * Checks accounts, tokens and secrets against a LocalServer that each test starts on a temporary
 * folder of its own. TestClient.Join creates an account and keeps its Id, Secret and Token, which
 * later calls send along; tests swap or renew the token by setting it. A refused call comes back
 * as a reply with an errorMessage or without the expected field, so the tests look into the reply.
 * Time passes by moving the TestClock ahead.
 */
using System.Text;
using System.Text.Json.Nodes;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class AccountTests : IDisposable
{
    sealed class TestClock : TimeProvider
    {
        /// <summary>
        /// Added to the real time. The server holds the same clock object, so a change takes effect
        /// at its next look at the time; timers still run at real speed.
        /// </summary>
        public TimeSpan Ahead;
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
    }

    readonly TestFolder folder = new();
    readonly TestClock clock = new();
    readonly LocalServer server;

    public AccountTests() => server = LocalServer.Start(folder.Settings with { Clock = clock });

    public void Dispose()
    {
        // The server keeps its data in the folder, so it must stop before the folder goes.
        server.Dispose();
        folder.Dispose();
    }

    [Fact]
    public async Task Nobody_gets_at_another_player()
    {
        var (ann, bob) = (await TestClient.Join(server.Address), await TestClient.Join(server.Address));
        Assert.NotEqual((await ann.Player()).uid, (await bob.Player()).uid);
        Assert.False((await ann.Call("GetPlayerData", new() { ["playerID"] = bob.Id })).ContainsKey("playerData"));

        (ann.Token, bob.Token) = (bob.Token, ann.Token);
        // Each client still names its own account but carries the other's token, so a valid token
        // alone is not enough: it must belong to the account.
        Assert.Equal("COGNITO_TOKEN_ERROR", TestClient.Text(await ann.Rename("Mallory"), "errorMessage"));
        Assert.False((await ann.Call("GetPlayerData", new() { ["playerID"] = ann.Id })).ContainsKey("playerData"));
    }

    [Fact]
    public async Task Everybody_may_know_who_is_behind_an_account()
    {
        var ann = await TestClient.Join(server.Address);
        await ann.Rename("Ann");
        // The asking client has not joined, so it has no account or token. The unknown id is left
        // out of the list instead of failing the call.
        var reply = await new TestClient(server.Address).Call("PlayerDataQuery", new() { ["accountIDs"] = new JsonArray(ann.Id, "nobody") });
        var known = Assert.Single(reply["playerDataList"]!.AsArray())!.AsObject();
        Assert.Equal((ann.Id, "Ann", "1"), (TestClient.Text(known, "id"), TestClient.Text(known, "playerName"), TestClient.Text(known, "teamLvl")));
        Assert.False(known.ContainsKey("resources"));
    }

    [Fact]
    public async Task A_token_holds_a_day_and_the_secret_gives_the_next()
    {
        var ann = await TestClient.Join(server.Address);
        // One hour past the day that a token holds.
        clock.Ahead = TimeSpan.FromHours(25);
        Assert.Equal("COGNITO_TOKEN_ERROR", TestClient.Text(await ann.Rename("Ann"), "errorMessage"));

        // A wrong secret gives another error than an outdated token, and the server must keep them
        // apart.
        Assert.Equal("ERR_BAD_ACCOUNT_MUST_RESET", TestClient.Text(await Login(ann, ann.Secret + "x"), "errorMessage"));
        ann.Token = TestClient.Text(await Login(ann, ann.Secret), "jwt");
        Assert.False((await ann.Rename("Ann")).ContainsKey("errorMessage"));
    }

    [Fact]
    public async Task A_call_counts_once_however_late_the_player_tries_again()
    {
        var ann = await TestClient.Join(server.Address);
        // The second argument names the call. When the same name comes again, the server repeats
        // its first answer and does nothing.
        string first = (await ann.Rename("Ann", "call")).ToJsonString();
        // Long after the first call, yet within the day of the token, so no new login is needed.
        clock.Ahead = TimeSpan.FromHours(20);
        await ann.Rename("Eve");
        Assert.Equal(first, (await ann.Rename("Ann", "call")).ToJsonString());
        // The repeated call answered as before but did not rename the player back from Eve to Ann.
        Assert.Equal("Eve", (await ann.Player()).playerName);
    }

    [Fact]
    public async Task A_client_that_missed_the_answer_gets_the_same_account_again()
    {
        var client = new TestClient(server.Address);
        var creation = new JsonObject
        {
            ["action"] = "Create",
            ["token"] = TestClient.Text(await client.Call("OrvAuth", new() { ["action"] = "CreateAccountToken" }), "token")
        };
        // The creation token ties both calls together: the second gets the id and password of the
        // first instead of another account.
        var (first, second) = (await client.Call("OrvAuth", creation), await client.Call("OrvAuth", creation));
        Assert.Equal((first["accountId"]!.ToString(), first["password"]!.ToString()), (second["accountId"]!.ToString(), second["password"]!.ToString()));
        creation["token"] = "made up";
        Assert.True((await client.Call("OrvAuth", creation)).ContainsKey("errorMessage"));
    }

    [Fact]
    public async Task A_second_device_has_a_secret_of_its_own()
    {
        var ann = await TestClient.Join(server.Address);
        string other = TestClient.Text(await ann.Call("OrvAuth",
            new() { ["action"] = "LinkCustomID", ["accountID"] = ann.Id, ["cognitoOpenIDToken"] = ann.Token }), "customID");
        Assert.NotEqual(ann.Secret, other);
        // Both must work, so linking a device does not end the secret of the first one.
        foreach (string secret in new[] { ann.Secret, other })
            Assert.True((await Login(ann, secret)).ContainsKey("jwt"));
    }

    [Fact]
    public async Task A_device_that_missed_the_answer_gets_the_same_secret_again()
    {
        var ann = await TestClient.Join(server.Address);
        var link = new JsonObject { ["action"] = "LinkCustomID", ["accountID"] = ann.Id, ["cognitoOpenIDToken"] = ann.Token };
        string first = TestClient.Text(await ann.Call("OrvAuth", link, "link"), "customID");
        Assert.Equal(first, TestClient.Text(await ann.Call("OrvAuth", link, "link"), "customID"));
        // One secret from joining and one from the link; the repeated call has added none. A new
        // call name below does make another.
        Assert.Equal(2, server.Backend.Store.Ask<int>("SELECT count(*) FROM secrets"));
        Assert.NotEqual(first, TestClient.Text(await ann.Call("OrvAuth", link, "another"), "customID"));
    }

    [Fact]
    public async Task What_is_kept_tells_no_secret()
    {
        var ann = await TestClient.Join(server.Address);
        await Login(ann, ann.Secret);
        // Stopped early so that its files are complete and free to be read. Dispose stops it once
        // more at the end of the test.
        server.Dispose();
        // Latin-1 turns each byte into one character, so binary files can be searched like text
        // without losing anything.
        string kept = string.Concat(Directory.GetFiles(folder.Players).Select(file => Encoding.Latin1.GetString(File.ReadAllBytes(file))));
        // Finding the id proves that the search reaches the stored data; otherwise the two checks
        // below would pass on empty files.
        Assert.Contains(ann.Id, kept);
        Assert.DoesNotContain(ann.Secret, kept);
        Assert.DoesNotContain(ann.Token, kept);
    }

    static Task<JsonObject> Login(TestClient client, string secret) =>
        client.Call("OrvAuth", new() { ["action"] = "Login", ["accountId"] = client.Id, ["password"] = secret, ["deviceId"] = "d" });
}
