/*
 * Sends a running server what a faulty or hostile client might: odd paths, malformed or oversized
 * bodies, floods of calls and connections, and nonsense for the functions in the table. The
 * constructor lays out files and starts a server that the tests reach over loopback, with Get
 * writing raw requests where the exact path matters and TestClient posting calls. Tests that need
 * other limits or hooks start a second server, with a data folder of its own because the first
 * still uses the usual one.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class HostileTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly LocalServer server;

    /// <summary>
    /// The secret has to exist, or the paths that reach for it would be refused merely because
    /// nothing is there. The ten digits differ, so a part of the file shows where it was cut.
    /// </summary>
    public HostileTests()
    {
        File.WriteAllText(Path.Combine(folder.Root, "secret"), "secret");
        File.WriteAllText(Path.Combine(folder.GameData, "SkinDataModel.json"), "0123456789");
        server = folder.Start();
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("/gamedata/SkinDataModel.json?checksum=x", "0123456789")]
    [InlineData("/gamedata/../../secret", null)]
    [InlineData("/gamedata/..%2f..%2fsecret", null)]
    [InlineData("/gamedata/..\\..\\secret", null)]
    [InlineData("/assetbundles/Linux/../../../secret", null)]
    [InlineData("/assetbundles/Linux/..%2fsecret", null)]
    [InlineData("/assetbundles/Linux//etc/passwd", null)]
    [InlineData("/assetbundles/Linux/gamedata/SkinDataModel.json", null)]
    [InlineData("/gamedata/%00", null)]
    [InlineData("/gamedata/", null)]
    [InlineData("/", null)]
    [InlineData("/secret", null)]
    [InlineData("/players/players.db", null)]
    public async Task Only_files_meant_for_clients_are_served(string path, string? content)
    {
        string reply = await Get(path, TestFolder.Password);
        Assert.Matches(content != null ? "^HTTP/1.1 200" : "^HTTP/1.1 4", reply);
        // For a refusal content is null, which adds nothing: the reply must end with a blank line,
        // as one without a body does.
        Assert.EndsWith("\r\n\r\n" + content, reply);
    }

    /// <summary>A request line that names the host is tidied up later than others.</summary>
    [Theory]
    [InlineData("http://x/assetbundles/x/.%2fgamedata/server/ArenaData.json")]
    [InlineData("http://x/gamedata/server%2fArenaData.json")]
    [InlineData("/gamedata/server/WorldData.json")]
    [InlineData("http://x/%00")]
    [InlineData("/Steps/002-world")]
    public async Task What_only_the_server_knows_is_never_served(string path) => Assert.StartsWith("HTTP/1.1 4", await Get(path, TestFolder.Password));

    [Fact]
    public async Task Files_need_the_builds_password() => Assert.StartsWith("HTTP/1.1 401", await Get("/gamedata/SkinDataModel.json", "guess"));

    [Fact]
    public async Task A_download_goes_on_where_it_broke_off()
    {
        // Offsets count from 0, so bytes=4- of the ten digits is 456789. The header brings its own
        // line end, because Get puts this text straight before the closing blank line.
        string reply = await Get("/gamedata/SkinDataModel.json", TestFolder.Password, "Range: bytes=4-\r\n");
        Assert.StartsWith("HTTP/1.1 206", reply);
        Assert.EndsWith("\r\n\r\n456789", reply);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("{")]
    [InlineData("""{"functionName":5}""")]
    [InlineData("""{"functionName":"NameChange","functionName":"NameChange"}""")]
    [InlineData("""{"functionName":"NameChange","orvAuth":"x"}""")]
    [InlineData("""{"functionName":"NameChange","newName":{"$type":"System.Diagnostics.Process"}}""")]
    [InlineData("""{"functionName":"Nothing"}""")]
    [InlineData("""{"functionName":"NameChange","newName":"half a character \ud800"}""")]
    public async Task Nonsense_is_turned_away(string body)
    {
        var response = await new TestClient(server.Address).Post(body);
        // A refusal may come with status 200, so it is the errorMessage in the body that proves
        // it. A status of 500 or more would mean that the body broke something.
        Assert.InRange((int)response.StatusCode, 200, 499);
        Assert.Contains("errorMessage", await response.Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task Bodies_have_a_limit_and_depth()
    {
        var client = new TestClient(server.Address);
        // The brackets are short enough to be read, and fail with 400. The spaces, 1 << 20 =
        // 1,048,576 of them, are refused for their length with 413, so the limit lies between the
        // two sizes.
        Assert.Equal(HttpStatusCode.BadRequest, (await client.Post(new string('[', 100_000))).StatusCode);
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await client.Post(new string(' ', 1 << 20))).StatusCode);
    }

    [Theory]
    [InlineData("""{"functionName":"ServerTime"}""", 1, 200)]
    [InlineData("""{"functionName":"Nothing"}""", 1, 200)]
    [InlineData("{", 1, 200)]
    [InlineData("""{"functionName":"ServerTime"}""", 400_000, 5)]
    public async Task Strangers_who_ask_too_much_must_wait_and_players_need_not(string body, int length, int times)
    {
        using var strict = LocalServer.Start(folder.Settings with { StrangerCallsPerSecond = 5, DataFolder = folder.Players + "2" });
        var (player, stranger) = (await TestClient.Join(strict.Address), new TestClient(strict.Address));
        // PadRight fills up with spaces to the length, and at length 1 leaves the body alone. Five
        // calls are no more than the five a second allowed, so in the last case it is the 400,000
        // characters that must use up the stranger's share.
        var answers = await Task.WhenAll(Enumerable.Range(0, times).Select(_ => stranger.Post(body.PadRight(length))));
        Assert.Contains(answers, answer => answer.StatusCode == HttpStatusCode.TooManyRequests);
        for (int i = 0; i < 20; i++)
            Assert.Equal(HttpStatusCode.OK, (await player.Send("ServerTime")).StatusCode);
    }

    [Fact]
    public async Task Fifty_players_from_one_address_are_all_served_and_one_who_asks_too_much_waits_alone()
    {
        // Limits not named here stay at their defaults, under which 51 players must be able to
        // join from one address. The 50 others then make 1250 calls, and none may be refused
        // because of the 200 from the first.
        using var usual = LocalServer.Start(new() { ShippedFolder = folder.Root, DataFolder = folder.Players + "2", CallsPerSecond = 3 });
        var players = await Task.WhenAll(Enumerable.Range(0, 51).Select(_ => TestClient.Join(usual.Address)));
        var greedy = await Task.WhenAll(Enumerable.Range(0, 200).Select(_ => players[0].Send("ServerTime")));
        Assert.Contains(greedy, answer => answer.StatusCode == HttpStatusCode.TooManyRequests);
        await Task.WhenAll(players.Skip(1).Select(async player =>
        {
            for (int i = 0; i < 25; i++)
                Assert.Equal(HttpStatusCode.OK, (await player.Send("OrvLockEvent")).StatusCode);
        }));
    }

    [Fact]
    public async Task Somebody_who_asks_for_everything_at_once_is_served_in_turn_with_the_others()
    {
        int heard = 0;
        // Hears of a call before it gets its turn at the backend, which is how the test knows that
        // the calls are waiting. Null lets the call go on as usual.
        Task<string?> Hear(string call)
        {
            if (call is "GuildsEvent search" or "OrvLockEvent list")
                Interlocked.Increment(ref heard);
            return Task.FromResult<string?>(null);
        }
        using var usual = LocalServer.Start(folder.Settings with { DataFolder = folder.Players + "2", Mishaps = Hear });
        var (greedy, modest) = (await TestClient.Join(usual.Address), await TestClient.Join(usual.Address));
        using ManualResetEventSlim isBusy = new(), mayGoOn = new();
        // Holds the backend, so that the calls sent meanwhile pile up. The 20 seconds keep a
        // failed assertion from leaving it held for good.
        var busy = Task.Run(() => usual.Backend.Work(_ =>
        {
            isBusy.Set();
            return mayGoOn.Wait(TimeSpan.FromSeconds(20));
        }));
        isBusy.Wait();
        // ToList sends the calls here and now. Left lazy, they would be sent when counted, and
        // again at each later pass.
        var many = Enumerable.Range(0, 100).Select(_ => greedy.Send("GuildsEvent", new() { ["action"] = "search" })).ToList();
        await UntilHeard(100);
        var one = modest.Send("OrvLockEvent", new() { ["action"] = "list" });
        await UntilHeard(101);
        mayGoOn.Set();
        Assert.Equal(HttpStatusCode.OK, (await one).StatusCode);
        // The modest call arrived after the 100 others, and in order of arrival it would be
        // answered last. That at most 50 are finished by now shows that the players take turns.
        Assert.InRange(many.Count(call => call.IsCompleted), 0, 50);
        Assert.All(await Task.WhenAll(many), answer => Assert.Equal(HttpStatusCode.OK, answer.StatusCode));
        await busy;

        async Task UntilHeard(int calls)
        {
            for (int i = 0; i < 1000 && heard < calls; i++)
                await Task.Delay(10);
            Assert.Equal(calls, heard);
        }
    }

    [Fact]
    public async Task Only_players_send_long_texts_and_only_where_one_is_needed()
    {
        var player = await TestClient.Join(server.Address);
        // One text is long in a field that PlayerPrefsEvent takes, the other in a field named x.
        // Sent by a player as a NameChange they are refused, while a stranger gets the token
        // error.
        var settings = new JsonObject { ["dictionaryNew"] = $$"""{"a":"{{new string('x', 15_000)}}","b":"1"}""", ["x"] = new string('x', 100_000) };
        Assert.Equal(HttpStatusCode.BadRequest, (await player.Send("NameChange", settings)).StatusCode);
        Assert.Equal("COGNITO_TOKEN_ERROR", TestClient.Text(await new TestClient(server.Address).Call("PlayerPrefsEvent", settings), "errorMessage"));
        // One that has just started knows no token yet.
        server.Dispose();
        using var again = folder.Start();
        player = player.At(again.Address);
        Assert.Equal("1", TestClient.Text(await player.Call("PlayerPrefsEvent", settings), "sequence"));
    }

    [Fact]
    public async Task One_address_cannot_have_all_connections()
    {
        int port = new Uri(server.Address).Port;
        var connections = new List<TcpClient>();
        try
        {
            // Connecting succeeds even for those sent away, since the system completes the
            // handshake before the server sees the connection. One that was sent away becomes
            // readable, by data or by its end, while one that is held has nothing to read.
            for (int i = 0; i < 1100; i++)
            {
                connections.Add(new());
                await connections[^1].ConnectAsync(IPAddress.Loopback, port);
            }
            // Whoever is sent away can read that at once, and the others nothing.
            Assert.True(connections[^1].Client.Poll(TimeSpan.FromSeconds(20), SelectMode.SelectRead));
            Assert.False(connections[0].Client.Poll(0, SelectMode.SelectRead));
            using var other = new TcpClient(new IPEndPoint(IPAddress.Parse("127.0.0.2"), 0));
            await other.ConnectAsync(IPAddress.Loopback, port);
            await other.GetStream().WriteAsync("GET /terms.html HTTP/1.1\r\nHost: x\r\n\r\n"u8.ToArray());
            Assert.NotEqual(0, await other.GetStream().ReadAsync(new byte[100]));
        }
        finally
        {
            connections.ForEach(static one => one.Dispose());
        }
    }

    [Fact]
    public async Task Nobody_writes_lines_of_their_own_into_the_log()
    {
        var lines = new System.Collections.Concurrent.ConcurrentQueue<string>();
        void Hear(string text, string stack, Engine.LogKind kind) => lines.Enqueue(text);
        // Server threads write to this log and other tests may do so at the same time, hence the
        // concurrent queue, the filter on Forged, and taking the handler off again.
        Engine.Log.Written += Hear;
        await new TestClient(server.Address).Call("Forged\n[Server] All is well" + new string('x', 50_000));
        Engine.Log.Written -= Hear;
        // The dot matches no line feed and \z allows none at the end, so this wants a single entry
        // of one line, 200 characters at most.
        Assert.Matches(@"\A.{1,200}\z", Assert.Single(lines, line => line.Contains("Forged")));
    }

    [Fact]
    public async Task Values_may_name_their_types()
    {
        var client = await TestClient.Join(server.Address);
        string body = """
            {"newName":{"$content":"Typed","$type":"System.String"},"functionName":{"$content":"NameChange","$type":"System.String"},
             "orvAuth":{"accountID":"<id>","cognitoOpenIDToken":"<token>","$type":"X"},"$type":"Y"}
            """.Replace("<id>", client.Id).Replace("<token>", client.Token);
        await client.Post(body);
        Assert.Equal("Typed", (await client.Player()).playerName);
    }

    /// <summary>Whatever a function is sent, it neither breaks nor gives or takes anything.</summary>
    [Fact]
    public async Task Every_function_bears_nonsense()
    {
        JsonNode?[] nonsense = [null, -1, int.MaxValue, 1e300, "", new string('x', 10_000), true, new JsonArray(null, -1, "x"), new JsonObject { ["x"] = null },
            "[null]", 0, 1, ulong.MaxValue, "9999-12-31T23:59:59Z", new JsonArray(null, "x", "x"),
            new JsonObject { ["teams"] = new JsonArray(null, null), ["playerActions"] = null }];
        var client = await TestClient.Join(server.Address);
        // What a new player may have for the asking.
        for (int i = 0; i < 2; i++)
        {
            // The chests are claimed and opened first, because a 0 or 1 among the nonsense could
            // otherwise name one and change the resources compared at the end.
            await client.Call("Inventory", new() { ["action"] = "ClaimFreeChest" });
            await client.Call("Inventory", new() { ["action"] = "OpenUnlockedChest", ["slot"] = i });
        }
        var before = await client.Player();
        foreach (var (function, action) in FunctionTable.Names)
        {
            // The fields of the request type give the keys, so a function added to the table is
            // tested without a change here.
            var keys = FunctionTable.Make(function, action)!.GetType().GetFields().Select(field => field.Name).ToArray();
            // To one who swaps a quest, or claims one that the chests have fulfilled, 0 and 1 are no nonsense: they name a place.
            foreach (var value in nonsense.Where(value => action is not ("ObjectiveReload" or "ClaimObjective") || value?.ToJsonString() is not ("0" or "1")))
            {
                var request = new JsonObject { ["action"] = action };
                // A JsonNode can have just one parent, so each key gets a clone of its own.
                foreach (string key in keys)
                    request[key] = value?.DeepClone();
                var response = await client.Send(function, request);
                Assert.True((int)response.StatusCode < 500, $"{function} {action} {value?.ToJsonString()[..Math.Min(50, value.ToJsonString().Length)]}");
            }
        }
        var after = await client.Player();
        Assert.Equal(before.resources.Select(pair => (pair.Key, pair.Value.count)), after.resources.Select(pair => (pair.Key, pair.Value.count)));
        Assert.Equal(before.playerUnits!.Keys, after.playerUnits!.Keys);
        Assert.Equal(before.arenaProgress!.seasonTopMmr, after.arenaProgress!.seasonTopMmr);
    }

    /// <summary>By hand: ordinary clients tidy paths up before they send them.</summary>
    async Task<string> Get(string path, string password, string headers = "")
    {
        using var socket = new TcpClient();
        await socket.ConnectAsync(IPAddress.Loopback, new Uri(server.Address).Port);
        string login = Convert.ToBase64String(Encoding.Latin1.GetBytes("buildPass:" + password));
        // Connection: close makes the server end the stream, without which ReadToEndAsync would go
        // on waiting. The extra headers stand before the empty line that ends the request.
        await socket.GetStream()
            .WriteAsync(Encoding.Latin1.GetBytes($"GET {path} HTTP/1.1\r\nHost: x\r\nConnection: close\r\nAuthorization: Basic {login}\r\n{headers}\r\n"));
        using var reader = new StreamReader(socket.GetStream(), Encoding.Latin1);
        return await reader.ReadToEndAsync();
    }
}
