/*
 * Plays the game through a proxy that can lose or cut answers, and restarts the client or the
 * server at that very moment. The client knows only the proxy's address, so a new server can take
 * over behind it, while the folder keeps the server's data and the device's files over all
 * restarts. Cut arranges one fault with one accident; KillClient and KillServer build on it, and
 * the tests compare Belongings before, in the lost answer and afterwards. Each test starts the
 * server before the client, as the proxy needs a target.
 */
using System.Text.Json.Nodes;
using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>
/// Client or server dies in the middle of each step of the main road: before the server has heard of it, or after it has
/// done it and before the client knows. The answer that never arrived says what the player must own afterwards.
/// </summary>
[Collection(WholeGame.Name)]
public sealed class AccidentTests : IDisposable
{
    /// <summary>
    /// Thrown out of the middle of a step to leave the client there. Its own type keeps Cut from
    /// swallowing real failures.
    /// </summary>
    sealed class Killed : Exception;

    /// <summary>
    /// Played in this order by one player: the chest in slot 0 must be started and unlocked before
    /// it can be opened. The name is what the proxy sees as the call's name or action.
    /// </summary>
    static readonly (string Call, Action<Gamer> Do)[] steps =
    [
        ("StartUnlockLockedChest", gamer => gamer.Unlock(0)),
        ("QuickUnlockChest", gamer => gamer.Await<string?>(done => gamer.Chests.QuickUnlockChest(0, false, done))),
        ("OpenUnlockedChest", gamer => gamer.Open(0)),
        ("LevelUpConsumeShard", gamer => gamer.LevelUp(gamer.Player.GetPlayerUnits()[0].id)),
        ("ClaimArenaRewards", gamer => gamer.Claim(gamer.FindReward()!.Value)),
        ("ClaimFreeChest", gamer => gamer.Await<bool>(done => gamer.Player.freeChest!.Claim(false, (_, _) => done(true)))),
        ("CompleteEvent", gamer => gamer.Attack()),
    ];

    readonly string folder = Directory.CreateTempSubdirectory("zarkona-accidents-").FullName;
    readonly StandingClock clock = new();
    readonly FaultyProxy proxy = new();
    IDisposable? server;
    Gamer gamer = null!;

    public void Dispose()
    {
        // The client goes first, then the server, the proxy and last the folder they use. Client
        // and server may be null if a test fails early.
        gamer?.Dispose();
        server?.Dispose();
        proxy.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    string Players => Path.Combine(folder, "players");

    /// <summary>All that the server keeps of a player, but for when it last wrote.</summary>
    static string Belongings(PlayerData player) =>
        FullSerializerUtil.Serialize(player).Replace(TimeUtil.DateTimeToString(player.updatedAt ?? default), "");

    /// <summary>
    /// The old server must let go of the data folder before the next one opens it. The new address
    /// goes to the proxy, so the client notices nothing but the break.
    /// </summary>
    void RestartServer()
    {
        server?.Dispose();
        var started = LocalServer.Start(new()
        {
            DataFolder = Players, Clock = clock, BuildPassword = ServerProcess.BuildPassword, SkipTutorial = true,
            Newcomers = new() { Trophies = 120, Gold = 1000, CardsOfEach = 20, Chests = [ChestTypes.Silver] },
        });
        (server, proxy.Server) = (started, started.Address);
    }

    /// <summary>
    /// Like RestartServer, but the server runs in a process of its own, with the shipped files.
    /// </summary>
    void RestartServerProcess()
    {
        server?.Dispose();
        var started = new ServerProcess(Players, Paths.Shipped);
        (server, proxy.Server) = (started, started.Address);
    }

    void RestartClient()
    {
        // The new client gets the same device folder and so finds whatever the last one had
        // stored.
        gamer?.Dispose();
        gamer = new(Path.Combine(folder, "device"), proxy.Address, ServerProcess.BuildPassword);
    }

    /// <summary>Takes a step whose call meets a fault, and lets the accident happen right then. Returns the player of the lost answer.</summary>
    PlayerData? Cut(string call, Fault fault, Action<Gamer> step, Action accident)
    {
        // The proxy's callbacks hand the lost reply over through the task, and the flag makes sure
        // that only one call is broken.
        var (isBroken, reached) = (0, new TaskCompletionSource<string?>());
        proxy.Withheld = reply => reached.TrySetResult(reply);
        proxy.Break = exchange =>
        {
            // Other calls pass, and so does each later try of this one: the exchange gives 0 only
            // to the first match, which alone meets the fault.
            if (exchange.Name != call && exchange.Action != call || Interlocked.Exchange(ref isBroken, 1) == 1)
                return Fault.None;
            // The server never hears of this call, so there is no reply to wait for and null takes
            // its place.
            if (fault == Fault.Unavailable)
                reached.SetResult(null);
            return fault;
        };
        // The accident happens here, within the step, and not in the proxy's callback: only so can
        // Killed travel up through the step to the catch below.
        gamer.Meanwhile = () =>
        {
            if (!reached.Task.IsCompleted)
                return;
            // Cleared first, because the accident may throw or run the client further, and it must
            // happen only once.
            gamer.Meanwhile = null;
            accident();
        };
        try
        {
            step(gamer);
        }
        catch (Killed)
        {
            RestartClient();
        }
        // Without this check, a step that never sent the call would leave the next line waiting
        // forever for the result.
        Assert.True(reached.Task.IsCompleted, call + " was never sent");
        return JsonNode.Parse(reached.Task.Result ?? "{}")!["updatedPlayerData"] is { } told ? PlayerData.FromWholeJson(told.ToJsonString()) : null;
    }

    PlayerData? KillClient(string call, Fault fault, Action<Gamer> step) => Cut(call, fault, step, () => throw new Killed());

    /// <summary>The client sends the call again by itself; it must end as the first time, in the client and on the server.</summary>
    void KillServer(string call, Action<Gamer> step, Action restart)
    {
        // The first value is taken before the step runs, as declarators are evaluated in order.
        string before = Belongings(gamer.Player), granted = Belongings(Cut(call, Fault.HalfReply, step, restart)!);
        Assert.NotEqual(before, granted);
        Assert.Equal(granted, Belongings(gamer.Player));
        // So far only the client's own state was compared; now it fetches the player again, to
        // compare what the server holds.
        gamer.Await<bool>(done => AccountManager.Instance!.UpdatePlayerData(() => done(true)));
        Assert.Equal(granted, Belongings(gamer.Player));
    }

    [Fact]
    public void A_client_that_dies_comes_back_to_what_the_server_had_granted()
    {
        RestartServer();
        RestartClient();
        foreach (var (call, step) in steps)
        {
            string before = Belongings(gamer.Player), granted = Belongings(KillClient(call, Fault.NoReply, step)!);
            Assert.NotEqual(before, granted);
            // The gamer is a new one by now, so this is what it got from the server after its
            // start.
            Assert.Equal(granted, Belongings(gamer.Player));
        }
        // The battle was counted once, and is no reason to count a left one.
        gamer.Search();
        var battle = Assert.Single(gamer.History());
        // 120 trophies from the start plus the change of a single battle: had it counted twice,
        // the sum would be off.
        Assert.Equal((false, 120 + battle.GetMyScoreDelta()), (battle.jsonData.isAbandoned, gamer.Arena.GetMmr()));
    }

    [Fact]
    public void A_battle_that_was_left_counts_as_abandoned_once_it_had_begun()
    {
        RestartServer();
        RestartClient();
        // A battle has begun once the server has handled EnterGame. So losing only the answer to
        // EnterGame counts as begun, but a call that never reached the server does not.
        foreach (var (call, fault, isBegun) in new[]
        {
            ("StartFindGame", Fault.NoReply, false), ("EnterGame", Fault.Unavailable, false),
            ("EnterGame", Fault.NoReply, true), ("CompleteEvent", Fault.Unavailable, true),
        })
        {
            var (found, battles) = (gamer.Search().json.targetDesc!, gamer.History().Count);
            KillClient(call, fault, gamer => gamer.Attack());
            var (next, history) = (gamer.Search().json.targetDesc!, gamer.History());
            // If it had not begun, the search offers the same opponent and the history stays as it
            // was. Otherwise there is a new opponent and one battle more, and the loss is taken
            // off the trophies.
            Assert.Equal((isBegun, battles + (isBegun ? 1 : 0)), (next.id != found.id, history.Count));
            Assert.Equal(found.mmrPlayer - (isBegun ? found.mmrLoss : 0), next.mmrPlayer);
            Assert.All(history, battle => Assert.True(battle.jsonData.isAbandoned && !battle.IsMyVictory()));
            gamer.Until(gamer.Arena.IsInit, "the trophies");
            Assert.Equal((int)next.mmrPlayer, gamer.Arena.GetMmr());
        }
    }

    [Fact]
    public void A_server_that_stops_does_nothing_twice_when_it_is_asked_again()
    {
        RestartServer();
        RestartClient();
        foreach (var (call, step) in steps)
            KillServer(call, step, RestartServer);
        Assert.False(Assert.Single(gamer.History()).jsonData.isAbandoned);
    }

    [Fact]
    public void A_battle_outlives_a_server_whose_process_is_killed_at_its_entry_and_at_its_end()
    {
        RestartServerProcess();
        RestartClient();
        // This accident does not throw, so the same gamer sends EnterGame again, gets in and can
        // fight on in the next line.
        Cut("EnterGame", Fault.HalfReply, gamer => gamer.Enter(gamer.Search()), RestartServerProcess);
        KillServer("CompleteEvent", gamer => gamer.Fight(), RestartServerProcess);
        Assert.False(Assert.Single(gamer.History()).jsonData.isAbandoned);
    }
}
