/*
 * Checks the server's pushes over real sockets: who hears them, when a player counts as online,
 * and what costs a client its line. Players join over HTTP, then one test listens with an ordinary
 * Socket.IO client while the others send raw frames and compare the answers as text. A reading of
 * a line shows what came since the reading before it, so welcomes are read off before the step
 * that is to be judged. Where hours have to pass, the tests move the server's clock by hand.
 */
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Orvane.Zarkona;
using Orvane.Zarkona.Server;
using static Orvane.Server.Tests.Line;

namespace Orvane.Server.Tests;

public sealed class PushTests : IDisposable
{
    /// <summary>
    /// Real time, not the moved clock: a message that does not come within it ends the test with a
    /// TimeoutException instead of a hang.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>
    /// xUnit makes a new instance for every test, so each has a folder, a clock and a server of its
    /// own.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-push-").FullName;
    readonly StandingClock clock = new();
    readonly LocalServer server;

    /// <summary>
    /// The high limit keeps the tests' own bursts of calls from being refused; the test of the
    /// limits starts a stricter server.
    /// </summary>
    public PushTests() => server = LocalServer.Start(new() { DataFolder = folder, Clock = clock, CallsPerSecond = 10_000, SkipTutorial = true });

    public void Dispose()
    {
        // The server has its data in the folder, so it must stop before the folder is deleted.
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task An_ordinary_client_logs_in_and_hears_what_is_pushed()
    {
        var player = await TestClient.Join(server.Address);
        uint uid = (await player.Player()).uid;
        // The handlers below write from the client's own threads. An unbounded channel takes every
        // word at once and keeps the order, which the test reads one by one.
        var heard = Channel.CreateUnbounded<string>();
        using var client = new SocketIOClient.SocketIO(server.Address + "/updates", new()
        {
            Transport = SocketIOClient.Transport.TransportProtocol.WebSocket,
            Reconnection = false,
        });
        client.On("authenticated", answer => heard.Writer.TryWrite("uid " + answer.GetValue<uint>()));
        client.On("pvp", _ => heard.Writer.TryWrite("pvp"));
        client.OnConnected += (_, _) => heard.Writer.TryWrite("joined");
        client.OnDisconnected += (_, reason) => heard.Writer.TryWrite(reason);
        Task<string> Next() => heard.Reader.ReadAsync().AsTask().WaitAsync(patience);

        // On a busy machine this returns before the namespace is joined, and what is said before that is not heard.
        await client.ConnectAsync();
        Assert.Equal("joined", await Next());
        await client.EmitAsync("authentication", new { orvAuth = new { accountID = player.Id, cognitoOpenIDToken = player.Token } });
        Assert.Equal("uid " + uid, await Next());
        // The callback asks for an acknowledgement. Only when it has come does the test push, so
        // the line is surely listening by then.
        await client.EmitAsync("rejoinDataUpdates", _ => heard.Writer.TryWrite("receipt"));
        Assert.Equal("receipt", await Next());
        server.Push.Push(uid, "pvp");
        Assert.Equal("pvp", await Next());

        // No real time passes. After 25 hours on the server's clock the player is no longer
        // online, and the client hears Socket.IO's reason for being sent off by the server, not
        // the one for a broken connection.
        clock.Now += TimeSpan.FromHours(25);
        Assert.False(server.Push.IsOnline(uid));
        Assert.Equal("io server disconnect", await Next());
    }

    [Fact]
    public async Task A_push_reaches_every_device_of_its_player_and_nobody_else()
    {
        var (ann, bob) = (await TestClient.Join(server.Address), await TestClient.Join(server.Address));
        uint uid = (await ann.Player()).uid;
        // In these frames 40 joins a namespace, 41 leaves it and 42 carries an event. The five
        // lines differ in what a push depends on: login before or after joining the updates, a
        // second login as somebody else, updates left again, another player, and no login at all.
        using var first = await Line.Open(server, "40", LogIn(ann.Id, ann.Token), "40/updates,", "40/analytics,");
        using var second = await Line.Open(server, "40/updates,", "40", LogIn(ann.Id, ann.Token), LogIn(bob.Id, bob.Token));
        using var left = await Line.Open(server, "40", LogIn(ann.Id, ann.Token), "40/updates,", "41/updates,");
        using var other = await Line.Open(server, "40", LogIn(bob.Id, bob.Token), "40/updates,");
        using var stranger = await Line.Open(server, "40", "40/updates,", """42/updates,["rejoinDataUpdates",null]""");
        Line[] lines = [first, second, left, other, stranger];
        string Welcome(uint who) => $"""["authenticated",{who}]""";
        // The second line also logged in as Bob, yet is welcomed once, as Ann: the first login
        // holds. Bob joined right after Ann, so his number is hers plus one.
        Assert.Equal([Welcome(uid), Welcome(uid), Welcome(uid), Welcome(uid + 1), ""], await Task.WhenAll(lines.Select(line => line.Events())));

        server.Push.Push(uid, "mailbox");
        const string Hint = """/updates,["mailbox"]""";
        // Only Ann's two lines that are still in the updates hear it. Her third has left them, Bob
        // is somebody else, and the stranger never said who they are.
        Assert.Equal([Hint, Hint, "", "", ""], await Task.WhenAll(lines.Select(line => line.Events())));

        // A bare 1 closes the connection. Ann stays online until her second line is gone as well;
        // the line that left the updates is still open then, and does not count. The end is
        // awaited before IsOnline is asked, as tuples are evaluated from left to right.
        await first.Say("1");
        Assert.Equal(("end", true), (await first.Events(), server.Push.IsOnline(uid)));
        await second.Say("1");
        Assert.Equal(("end", false), (await second.Events(), server.Push.IsOnline(uid)));
    }

    [Fact]
    public async Task An_attack_is_heard_once_and_only_when_it_is_kept()
    {
        var (ann, bob) = (await Gamer.Join(server, new() { Wins = 1, ArenaHeroesAtLevel = 20 }), await Gamer.Join(server, new() { ArenaHeroesAtLevel = 6 }));
        var entry = await ann.Enter();
        using var attacker = await Line.Open(server, "40", LogIn(ann.Client.Id, ann.Client.Token), "40/updates,");
        using var defender = await Line.Open(server, "40", LogIn(bob.Client.Id, bob.Client.Token), "40/updates,");
        // Reads off the welcomes, so that the check below sees only what the battle causes.
        await Task.WhenAll(attacker.Events(), defender.Events());

        // The work fails after the letter is posted, so no hint of it may go out. Bob's line would
        // show one beside the expected pvp.
        Assert.Throws<CallError>(() => server.Backend.Work<bool>(call =>
        {
            call.Post.Send(call.Visit(bob.Uid), "Never sent");
            throw new CallError("BROKEN");
        }));
        var battle = ann.Play(entry);
        // The same end is reported twice, as by a client that got no answer. Bob hears of it once,
        // and his history holds a single entry.
        await ann.Report(entry, battle, "end");
        await ann.Report(entry, battle, "end");
        Assert.Equal("""/updates,["pvp"]""", await defender.Events());

        // Ann's line is still open, so she counts as online and cannot be the target of a revenge.
        var revenge = await bob.Call("Matchmake", "FindRevengeGame", new { historyId = Assert.Single(await bob.History()).id });
        Assert.Equal("TARGET_ONLINE", revenge.Read<string>("errorMessage"));
    }

    [Fact]
    public async Task Who_sits_idle_with_an_open_line_is_not_away()
    {
        var ann = await Gamer.Join(server, new() { Trophies = 400 });
        using var line = await Line.Open(server, "40", LogIn(ann.Client.Id, ann.Client.Token), "40/updates,");
        await line.Events();
        // 276 steps of five minutes make 23 hours, less than the 25 after which the first test
        // finds its player offline. The 3 is the pong of a living client, and reading the events
        // lets the server deal with it before the clock moves on.
        for (int minutes = 0; minutes < 23 * 60; minutes += 5)
        {
            clock.Now += TimeSpan.FromMinutes(5);
            await line.Say("3");
            await line.Events();
        }
        Assert.Empty(await ann.History());
    }

    /// <summary>Ten sockets once held everybody else up for eight seconds.</summary>
    [Fact]
    public async Task Whoever_says_too_much_loses_the_line_and_has_no_calls_left_either()
    {
        using var strict = LocalServer.Start(new() { DataFolder = Path.Combine(folder, "strict"), CallsPerSecond = 10, StrangerCallsPerSecond = 50 });
        var (ann, bob) = (await TestClient.Join(strict.Address), await TestClient.Join(strict.Address));
        using var calm = await Line.OpenChat(strict, bob);
        using var greedy = await Line.OpenChat(strict, ann);
        using var stranger = await Line.Open(strict);
        foreach (var (line, words) in new[] { (greedy, """42/chat,["rejoinChat"]"""), (stranger, "40/chat,") })
        {
            // 250 messages in one go are far above both limits, 10 a second for Ann and 50 for a
            // stranger.
            for (int i = 0; i < 250; i++)
                await line.Say(words);
            Assert.EndsWith("end", await line.Events());
        }
        // Sends 30 calls at once, and is true only if all are answered with OK. Ann's messages on
        // the line have used up her calls, while Bob's are untouched.
        async Task<bool> IsServed(TestClient player) =>
            (await Task.WhenAll(Enumerable.Range(0, 30).Select(_ => player.Send("ServerTime")))).All(answer => answer.StatusCode == HttpStatusCode.OK);
        Assert.Equal((false, true), (await IsServed(ann), await IsServed(bob)));
        Assert.DoesNotContain("end", await calm.Events());
    }

    [Fact]
    public async Task Nonsense_costs_nobody_but_its_sender_the_line()
    {
        var (ann, bob) = (await TestClient.Join(server.Address), await TestClient.Join(server.Address));
        const string SentAway = """["unauthorized"] end""";
        // There are three outcomes: a failed login is told so and cut off, a broken or oversized
        // frame is cut off without a word, and a well-framed message that makes no sense is passed
        // over. Length decides between two of them: 20,006 characters end the line, while 10,002
        // with deep nesting do not.
        foreach (var (words, outcome) in new[]
        {
            (LogIn(ann.Id, bob.Token), SentAway), (LogIn(ann.Id, ""), SentAway), ("""42["authentication"]""", SentAway),
            ("""42["authentication",{"orvAuth":[1]}]""", SentAway), ("", "end"), ("hello", "end"), ("""451-["file"]""", "end"),
            ("42[\"" + new string('x', 20_000) + "\"]", "end"), ("42[", ""), ("42{}", ""), ("42[7]", ""), ("4299999999999[]", ""), ("42/chat", ""),
            ("""42["\ud800"]""", ""), (LogIn("\\ud800", ""), ""), ("42" + new string('[', 10_000), ""),
        })
        {
            // A new line for each case, since many of them end it.
            using var line = await Line.Open(server, "40", words);
            Assert.Equal(outcome, await line.Events());
        }
        using var http = new HttpClient();
        Assert.Equal(HttpStatusCode.BadRequest, (await http.GetAsync(server.Address + "/socket.io/?EIO=4&transport=polling")).StatusCode);
        // None of the logins under Ann's id may have put her online.
        Assert.False(server.Push.IsOnline((await ann.Player()).uid));
    }
}
