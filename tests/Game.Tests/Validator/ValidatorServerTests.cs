/*
 * Talks to a ValidatorServer over real HTTP on a local port. xUnit makes a new instance for each
 * test, so the constructor starts a fresh server and Dispose stops it and waits for its end. The
 * tests send recorded battles, nonsense, oversized bodies and bodies that never end, and mostly
 * ask checkValidator afterwards or meanwhile to see that others are still served.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Orvane.Game.Tests.Foundation;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Validator;

namespace Orvane.Game.Tests.Validator;

[Collection(SharedState.Name)]
public sealed class ValidatorServerTests : IDisposable
{
    /// <summary>
    /// The whole answer of checkValidator, compared to the letter.
    /// </summary>
    const string Alive = """{"success":true,"gameStatsTracker":null}""";

    readonly int port = FindPort();
    readonly CancellationTokenSource stop = new();
    readonly HttpClient client;
    readonly Task server;

    public ValidatorServerTests()
    {
        client = new HttpClient { BaseAddress = new Uri($"http://localhost:{port}"), Timeout = TimeSpan.FromSeconds(60) };
        // Three seconds of patience keep the test of slow clients short, while the client's own
        // limit of 60 seconds stays well above it.
        server = new ValidatorServer { Patience = TimeSpan.FromSeconds(3) }.Start(port, stop.Token);
    }

    public void Dispose()
    {
        // The server's task ends only after the cancellation, so this comes before the wait. A
        // server that does not stop within 30 seconds fails the test.
        stop.Cancel();
        Assert.True(server.Wait(TimeSpan.FromSeconds(30)));
        client.Dispose();
    }

    [Fact]
    public async Task A_recorded_battle_holds_until_one_of_its_moves_is_changed()
    {
        var (battle, _) = Cast.Record(11);
        Assert.StartsWith("""{"success":true,"gameStatsTracker":{"botTeamUnitIdsDead":[""", await Post("validate/", battle));

        var swap = (PlayerActionSwapTile)battle.actions!.Find(action => action is PlayerActionSwapTile)!;
        // Shifts the target by one column without leaving the board on the left: x 0 becomes 1, x
        // 3 becomes 2.
        swap.to = swap.to.x == 0 ? new(1, swap.to.y) : new(swap.to.x - 1, swap.to.y);
        Assert.StartsWith("""{"success":false""", await Post("validate/", battle));
    }

    [Fact]
    public async Task A_simulation_looks_at_the_set_up_only()
    {
        var (battle, _) = Cast.Record(12);
        string answer = await Post("simulate/", battle);
        (battle.actions, battle.result, battle.botTeamIsAI) = (null, GameEventGameEnd.Result.Tie, true);
        Assert.StartsWith("""{"success":true""", answer);
        // Moves, result and the computer flag have changed by now, yet the answer must be equal to
        // the letter, which also demands that a simulation repeats exactly.
        Assert.Equal(answer, await Post("simulate/", battle));
    }

    [Theory]
    [InlineData("validate/", "{oops", 500)]
    [InlineData("validate/", "", 500)]
    [InlineData("validate/", """{"botTeam":[],"topTeam":[]}""", 500)]
    [InlineData("validate/", """{"botTeam":[{"playerUnitId":"Nobody"}],"topTeam":[],"actions":[]}""", 500)]
    [InlineData("validate/", """{"actions":[{"$type":"System.IO.FileInfo"}]}""", 500)]
    [InlineData("validate/", """{"botTeam":[],"topTeam":[],"actions":[],"result":"Victory"}""", 500)]
    [InlineData("simulate/", "7", 500)]
    [InlineData("validate/more", "", 404)]
    public async Task Nonsense_is_refused_and_the_next_request_is_served(string path, string body, int status)
    {
        using var answer = await client.PostAsync(path, new StringContent(body));
        Assert.Equal(status, (int)answer.StatusCode);
        // A refusal carries no text at all, whether the status is 500 or 404.
        Assert.Empty(await answer.Content.ReadAsByteArrayAsync());
        Assert.Equal(Alive, await client.GetStringAsync("checkValidator/"));
    }

    /// <summary>
    /// The first body is LongestBody brackets nested as deep; the second repeats five characters a
    /// fifth as often and so is about as long; the third is nothing but blanks, twenty times the
    /// limit.
    /// </summary>
    [Theory]
    [InlineData("[", ValidatorServer.LongestBody)]
    [InlineData("{\"a\":", ValidatorServer.LongestBody / 5)]
    [InlineData(" ", 20 * ValidatorServer.LongestBody)]
    public async Task Endless_bodies_are_refused(string part, int count)
    {
        using var answer = await client.PostAsync("validate/", new StringContent(new StringBuilder().Insert(0, part, count).ToString()));
        Assert.Equal(HttpStatusCode.InternalServerError, answer.StatusCode);
    }

    [Fact]
    public async Task Slow_clients_keep_nobody_waiting()
    {
        var slow = new List<TcpClient>();
        for (int i = 0; i < 10; i++)
        {
            var tcp = new TcpClient("localhost", port);
            slow.Add(tcp);
            // Announces 100 bytes and sends one, so the server waits for the rest until its
            // patience ends. Ten such requests are open when checkValidator is asked.
            await tcp.GetStream().WriteAsync("POST /validate/ HTTP/1.1\r\nHost: localhost\r\nContent-Length: 100\r\n\r\n{"u8.ToArray());
        }
        Assert.Equal(Alive, await client.GetStringAsync("checkValidator/"));
        foreach (var tcp in slow)
        {
            using var reader = new StreamReader(tcp.GetStream());
            // The first line of the reply holds the status. It should come after about three
            // seconds; 30 leave room for a busy machine.
            Assert.Contains("500", await reader.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(30)));
            tcp.Dispose();
        }
    }

    [Fact]
    public void The_command_line_gives_what_follows_a_name()
    {
        string[] arguments = ["program", "-port", "9000", "-data"];
        Assert.Equal("9000", ValidatorComponent.GetArg(arguments, "-port"));
        // A name at the very end has nothing after it and gives null, and so does a name in
        // different case.
        Assert.Null(ValidatorComponent.GetArg(arguments, "-data"));
        Assert.Null(ValidatorComponent.GetArg(arguments, "-Port"));
    }

    async Task<string> Post(string path, ValidatorRequest request)
    {
        using var answer = await client.PostAsync(path, new StringContent(FullSerializerUtil.Serialize(request)));
        // Checked before the status, so a refusal without a JSON body already fails here.
        Assert.Equal("application/json", answer.Content.Headers.ContentType?.MediaType);
        return await answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }

    static int FindPort()
    {
        // Port 0 makes the system pick a free port. The probe is disposed on return, which frees
        // the port for the server.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
