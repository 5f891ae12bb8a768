/*
 * Plays the game from the client's side against a LocalServer in the same process, under a clock
 * that moves when a test moves it. Serve starts the server and Play opens a gamer on one fixed
 * device folder, so a second Play is the same player coming back. The long test repeats FightOnce
 * and Grow until the third arena, then skips three days and answers an attack with a revenge. The
 * other two follow the socket through a server restart and through a change of identity.
 */
using Orvane.SocketIO;
using Orvane.Zarkona;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests.EndToEnd;

/// <summary>What every player does, by the game's own services and over real sockets.</summary>
[Collection(WholeGame.Name)]
public sealed class MainRoadTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-road-").FullName;
    readonly StandingClock clock = new();
    /// <summary>
    /// Filled by Serve, which a test must call before Play; Dispose relies on it too.
    /// </summary>
    LocalServer server = null!;

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The server shares this clock and gets a fixed random seed, so that time and luck are under
    /// the test's control.
    /// </summary>
    void Serve(Preparation? newcomers = null) =>
        server = LocalServer.Start(new()
        {
            DataFolder = Path.Combine(folder, "players"), Clock = clock, Random = new(7), Newcomers = newcomers, SkipTutorial = true,
        });

    Gamer Play() => new(Path.Combine(folder, "device"), server.Address, server.BuildPassword);

    /// <summary>
    /// Gives the fielded unit ids as one string, so that two teams can be compared with a plain
    /// equality, order included.
    /// </summary>
    static string Team() => string.Join(' ', BattleUnitsManager.instance.GetAllUnitIds(-1, true, 5));

    [Fact]
    public void A_new_player_climbs_into_the_third_arena_is_attacked_while_away_and_takes_revenge()
    {
        Serve();
        string team;
        int trophies;
        using (var gamer = Play())
        {
            // Noted before the first battle, to show after the climb that heroes were gained and
            // the team was changed.
            var (heroes, firstTeam) = (gamer.Player.GetPlayerUnitCount(), Team());
            // Ends on the arena level, not on a number of battles; the limit of 60 turns a climb
            // that stalls into a failure instead of an endless loop.
            for (int battles = 0; gamer.Arena.GetArenaLevel() < 3; battles++)
            {
                Assert.True(battles < 60, "The climb goes nowhere");
                FightOnce(gamer);
                if (!gamer.Chests.HasFreeSlot())
                    Grow(gamer);
            }
            Grow(gamer);
            Assert.True(gamer.Player.GetPlayerUnitCount() > heroes && gamer.Player.teamLvl > 1 && gamer.Player.arenaProgress!.IsRewardsClaimed(2, 1));
            Assert.NotEqual(firstTeam, team = Team());
            trophies = gamer.Arena.GetMmr();
        }

        // Long enough for the login to run out, too.
        clock.Now += TimeSpan.FromDays(3);
        using var back = Play();
        Assert.Equal(team, Team());
        var attacks = back.Arena.GetDefendHistory()!;
        // Attacks during the absence have already changed the trophies, so the old count plus
        // their total must give the new one: 500 with a total of -20 would be 480.
        Assert.Equal(trophies + attacks.GetMyMMRDelta(), back.Arena.GetMmr());
        PvPRestAPI.AckDefenderHistory(attacks);
        // Asks the server again after the receipt, as the list held by the client would not show
        // whether the server took it.
        Assert.Empty(back.Await<PvPDefendHistory?>(done => back.Arena.ServerGetDefendHistory((_, unseen) => done(unseen)))!.defenderHistory!);

        // Picks a battle that qualifies for revenge, since online and shielded ones may be in the
        // history too.
        var insult = back.History().First(battle => battle.IsAbleToRevenge() && !battle.isOnline && !battle.isShielded);
        Assert.Equal(insult.attackerId, back.Await<dbDungeonAccess?>(done => PvPRestAPI.FindRevengeGame(insult.id, (_, found, _) => done(found)))!.target_id);
        back.EnterRevenge(insult.id);
        var result = back.Fight().pvpResult!;
        var history = back.History();
        // The newest battle comes first in the history, so the revenge is expected at index 0.
        Assert.Equal((PvPHistory.AttackType.YourRevenge, insult.attackerId, result.attackerMMRDelta),
            (history[0].GetAttackType(), history[0].GetTargetPlayerId(), history[0].GetMyScoreDelta()));
        Assert.True(history.Single(battle => battle.id == insult.id).jsonData.isRevenged);
    }

    [Fact]
    public void A_player_in_the_lobby_hears_of_an_attack_without_asking_also_after_the_server_was_gone()
    {
        Serve(new() { Trophies = 200 });
        using var gamer = Play();
        gamer.Until(gamer.Socket.GetWorker<AnalyticsIOSubWorker>()!.IsConnected, "the socket");
        // The port and password are carried over to the next server, because the running gamer
        // keeps the address and password it was built with.
        int port = new Uri(server.Address).Port;
        string password = server.BuildPassword;
        server.Dispose();
        // The lost connection must be noticed before a new server starts, or the later wait for a
        // connection could be met by the old socket.
        gamer.Until(() => !gamer.Socket.IsConnected(), "the socket's end");
        server = LocalServer.Start(new()
        {
            DataFolder = Path.Combine(folder, "players"), Clock = clock, Port = port, BuildPassword = password, SkipTutorial = true,
        });
        // Changes the trophies from 200 to 210 on the server's side, so that a client showing 210
        // must have fetched its state again.
        server.Prepare(gamer.Player.uid, new() { Trophies = 210 });
        gamer.Until(gamer.Socket.GetWorker<AnalyticsIOSubWorker>()!.IsConnected, "the next socket");
        gamer.Until(() => gamer.Arena.IsInit() && gamer.Arena.GetMmr() == 210, "what changed while no hint could come");
        Assert.Null(gamer.Arena.GetDefendHistory());

        // Nobody has heard of the player for most of a day, in which at least one neighbour tries.
        clock.Now += TimeSpan.FromHours(23.9);
        // The ping tells the server that the player is there and asks for no history; the news has
        // to follow by itself.
        gamer.Socket.GetWorker<AnalyticsIOSubWorker>()!.SendSessionPing();
        gamer.Until(() => gamer.Arena.GetDefendHistory() != null, "the news");
        Assert.Equal(210 + gamer.Arena.GetDefendHistory()!.GetMyMMRDelta(), CurrentPlayer.trophies);
    }

    [Fact]
    public void A_socket_that_the_server_takes_for_somebody_elses_is_closed()
    {
        Serve();
        using var gamer = Play();
        var worker = gamer.Socket.GetWorker<AnalyticsIOSubWorker>()!;
        gamer.Until(worker.IsConnected, "the socket");
        // The client now claims a uid that differs from that of its login, and SetDirty makes the
        // socket introduce itself again with it.
        gamer.Player.uid++;
        gamer.Socket.SetDirty();
        gamer.Until(() => gamer.Socket.socketManager == null, "the refusal");
        Assert.False(worker.IsConnected() || gamer.Socket.IsInit());
    }

    static void FightOnce(Gamer gamer)
    {
        // Read before the battle, as the checks below compare against them and a won chest may
        // take the last free slot.
        var (trophies, gold, hadRoom) = (gamer.Arena.GetMmr(), gamer.Player.GetResourceCount(SpecType.GOLD), gamer.Chests.HasFreeSlot());
        var found = gamer.Search();
        gamer.Enter(found);
        var result = gamer.Fight();
        bool isWon = result.pvpResult!.isVictory;
        // The search result states both stakes beforehand. With 100 trophies, a gain of 30 and a
        // loss of 20, a victory must give 130 and a defeat 80.
        Assert.Equal(trophies + (isWon ? found.json.targetDesc!.mmrGain : -found.json.targetDesc!.mmrLoss), gamer.Arena.GetMmr());
        Assert.Equal(gold + Count(result.lootsGranted!, SpecType.GOLD), gamer.Player.GetResourceCount(SpecType.GOLD));
        // A chest needs both a victory and a slot that was free before the battle; otherwise its
        // id is null, and the slot lookup below must give null too.
        Assert.Equal(isWon && hadRoom, result.zarkonaChestId != null);
        Assert.Equal(result.zarkonaChestId, gamer.Chests.GetSlot(result.chestSlotGranted)?.lootbox);
    }

    /// <summary>Opens the chests, walks the path, levels whom the cards allow and fields the strongest.</summary>
    void Grow(Gamer gamer)
    {
        // Claiming one reward can bring up the next, so the search is repeated until it finds
        // none. The assertion stops the loop if a claim fails.
        while (gamer.FindReward() is { } reward)
            Assert.True(gamer.Claim(reward));
        // The slot numbers are fixed here, since opening a chest empties its slot and would change
        // the selection.
        int[] full = [.. Enumerable.Range(0, gamer.Chests.slots!.Count).Where(slot => gamer.Chests.GetSlot(slot)?.IsEmpty() == false)];
        foreach (int slot in full)
            gamer.Unlock(slot);
        // Jumps to the moment when the last of the chests is ready. Appending the present time
        // keeps Max from failing when there are no chests, and keeps the clock from going back.
        clock.Now = full.Select(slot => gamer.Chests.GetSlot(slot)!.unlockAt!.Value).Append(clock.Now).Max();
        gamer.LookAtTheClock();
        foreach (int slot in full)
        {
            int gold = gamer.Player.GetResourceCount(SpecType.GOLD);
            var loot = gamer.Open(slot);
            Assert.NotEmpty(loot);
            Assert.Equal((gold + Count(loot, SpecType.GOLD), true), (gamer.Player.GetResourceCount(SpecType.GOLD), gamer.Chests.GetSlot(slot)!.IsEmpty()));
        }

        List<PlayerUnitData> Strongest() => DataManager.instance!.GetPlayerUnits(new(HeroCollectionModel.HeroSort.Sort.Power, false), []);
        // The list is built anew for each step, because a level-up changes a hero's power and may
        // use up what the next one needs.
        while (Strongest().Find(gamer.CanLevelUp) is { } hero)
        {
            gamer.LevelUp(hero.id);
            Assert.Equal(hero.lvl + 1, gamer.Player.GetPlayerUnitById(hero.id)!.lvl);
        }
        // Takes the five strongest, which requires at least five heroes, and keeps the present
        // team if their cost is over the limit.
        if (Strongest()[..5] is var team && team.Sum(hero => hero.GetUnitTeamCost()) <= BattleUnitsManager.instance.GetMaxTeamCost())
            gamer.Field(team);
        // The hours of waiting have brought attacks.
        gamer.Arena.SetDirty();
        gamer.Until(gamer.Arena.IsInit, "the trophies");
        PvPRestAPI.AckDefenderHistory(gamer.Arena.GetDefendHistory());
        // The receipt is sent without a callback, so the empty queue is the sign that it has gone
        // through.
        gamer.Until(() => OrvRestAPI.instance!.isAPIQueueEmpty, "the receipt");
    }

    static int Count(LootData.Chest[] loot, SpecType kind) => loot.Where(item => item.specType == kind).Sum(item => item.dropCount);
}
