/*
 * Fights battles through the server and checks that each is settled once and by the server's own
 * replay. Search offers an opponent with a token and the stakes, Enter opens the battle, Play
 * plays it out on the tester's side and Report sends it in; Fight goes through these steps at one
 * stroke. A player who joins without other wishes has 45 trophies and 200 gold, the base of the
 * sums below. Tokens, the history and the clock link the calls, so their order matters.
 */
using System.Text.Json.Nodes;
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class BattleTests : WorldTest
{
    [Fact]
    public async Task A_victory_pays_once_and_what_the_replay_says()
    {
        var ann = await Join(Mighty);
        // The stakes are read before the entry, because the reply at the end has to pay just what
        // the search promised.
        var stakes = (await ann.Search()).json!.targetDesc!;
        var entry = await ann.Enter();
        var battle = ann.Play(entry);
        // The last argument names the report. The same name sent again gets the first reply once
        // more, while another name counts as a new report on a finished battle.
        var end = await ann.Report(entry, battle, "end");

        var (result, player) = (end.Read<PvPResult>("pvpResult"), end.Read<PlayerData>("updatedPlayerData"));
        Assert.Equal((true, stakes.mmrGain, 5), (result.isVictory, result.attackerMMRDelta, result.defenderUnitsLost));
        Assert.Equal(45 + stakes.mmrGain, await ann.Trophies());
        Assert.Equal([LootData.Chest.ChestGold(25)], end.Read<LootData.Chest[]>("lootsGranted"));
        Assert.Equal(("Wood_1", 0), (end.Read<string>("zkChestGranted"), end.Read<int>("chestSlotGranted")));
        // 225 is the 200 gold at the start and the 25 won; the five kills are the opponent's whole
        // team.
        Assert.Equal((225, "Wood_1", 5), (player.GetResourceCount(SpecType.GOLD), player.chestUnlocks!.slots![0]!.lootbox, player.bountyChest!.currentKills));
        Assert.Equal(stakes.id, Assert.Single(await ann.History()).defenderId);

        // A reply that was lost on the way can be fetched again word for word, loot included,
        // without being paid twice.
        Assert.Equal(end.ToJsonString(), (await ann.Report(entry, battle, "end")).ToJsonString());
        var again = await AssertChangesNothing(() => ann.Report(entry, battle));
        // A new report still learns how the battle ended, though it pays nothing.
        Assert.Equal(stakes.mmrGain, again.Read<PvPResult>("pvpResult").attackerMMRDelta);
        var reentry = await ann.Call("Matchmake", "EnterGame", new { dungeonAccessToken = entry.Read<string>("token") });
        Assert.Equal("NO_BATTLE", reentry.Read<string>("errorMessage"));
    }

    [Theory]
    [InlineData("result")]
    [InlineData("cut short")]
    [InlineData("the computer's move")]
    [InlineData("stronger heroes")]
    public async Task A_tampered_battle_wins_nothing_and_the_second_of_a_day_is_lost(string tampering)
    {
        // No chests to begin with, so that the first slot shows whether a false victory was paid
        // with one.
        var ann = await Join(new() { Team = ["Vaella"], Chests = [] });
        // The first battle that fails the replay costs nothing, the second on the same day costs
        // the full loss: 45, then 45 - loss.
        foreach (bool isForgiven in new[] { true, false })
        {
            int loss = (await ann.Search()).json!.targetDesc!.mmrLoss;
            var entry = await ann.Enter();
            // The player's own heroes are overwritten with the opponent's before the battle is
            // played, so its moves belong to a team that the server did not hand out.
            if (tampering == "stronger heroes")
                entry["dungeonData"]!["pvpPlayerUnitDescs"] = entry["dungeonData"]!["pvpUnitDescs"]!.DeepClone();
            var battle = ann.Play(entry);
            if (tampering == "cut short")
                battle.actions = battle.actions![..2];
            // The computer plays the top side. Without its moves the list no longer matches a game
            // in which both sides took their turns.
            if (tampering == "the computer's move")
                battle.actions!.RemoveAll(move => move!.teamSide == MatchCombatGame.TeamSide.TopSide);
            // A win is claimed in all four cases, and in the case "result" this is the whole
            // deceit.
            battle.result = GameEventGameEnd.Result.BottomSideWin;

            var end = await ann.Report(entry, battle);
            var player = end.Read<PlayerData>("updatedPlayerData");
            Assert.False(end.Read<PvPResult>("pvpResult").isVictory);
            Assert.Equal((200, 0, true), (player.GetResourceCount(SpecType.GOLD), player.bountyChest!.currentKills, player.chestUnlocks!.slots![0]!.IsEmpty()));
            Assert.Equal(isForgiven ? 45 : 45 - loss, await ann.Trophies());
        }
    }

    [Fact]
    public async Task Reports_of_one_battle_that_race_each_other_end_it_once()
    {
        var ann = await Join(Mighty);
        var entry = await ann.Enter();
        var battle = ann.Play(entry);
        // Twelve reports under four names, three to each, so that repeated and competing reports
        // run at the same time.
        var ends = await Task.WhenAll(Enumerable.Range(0, 12).Select(i => Task.Run(() => ann.Report(entry, battle, "end " + i % 4))));

        // Several replies may carry loot, but they must be copies of one reply. Two different ones
        // would mean that two names were paid.
        Assert.Single(ends.Where(end => end.ContainsKey("lootsGranted")).DistinctBy(end => end.ToJsonString()));
        // The history has one row, and the trophies moved by that row's amount and no more.
        Assert.Equal(45 + Assert.Single(await ann.History()).jsonData!.attackerMmrDelta, await ann.Trophies());
        Assert.Equal(225, (await ann.Player()).GetResourceCount(SpecType.GOLD));
    }

    [Fact]
    public async Task A_ticket_is_good_only_for_its_owner_and_after_the_entry()
    {
        var (ann, bob) = (await Join(Mighty), await Join(Mighty));
        string token = (await ann.Search()).token;
        // The search has given a token, but nobody has entered yet, so there is no battle to win.
        await AssertChangesNothing(() => ann.Call("CompleteEvent", keys: new { dungeonAccessToken = token, isVictory = true }));
        var entry = await ann.Enter();
        // Bob has a battle of his own, so the refusals below cannot come from his having none.
        await bob.Enter();
        await AssertChangesNothing(() => bob.Report(entry, ann.Play(entry)));
        await AssertChangesNothing(() => bob.Call("Matchmake", "ForfeitGame", new { dungeonAccessToken = token }));
    }

    [Fact]
    public async Task Nobody_gets_around_an_opponent_but_by_one_reroll()
    {
        var ann = await Join();
        var first = await ann.Search();
        Assert.Equal(first.token, (await ann.Search()).token);
        // The one reroll brings another opponent under a new token. The next try is answered with
        // the offer that already stands, so the caller still has something to fight.
        var second = (await ann.Call("Matchmake", "RerollFindGame", new { dungeonAccessToken = first.token })).Read<dbDungeonAccess>("dungeonAccessData");
        Assert.NotEqual(first.target_id, second.target_id);
        var third = await AssertChangesNothing(() => ann.Call("Matchmake", "RerollFindGame", new { dungeonAccessToken = second.token }));
        Assert.Equal(second.token, third.Read<dbDungeonAccess>("dungeonAccessData").token);

        // She enters, leaves the battle and looks for another.
        await ann.Enter();
        var next = await ann.Search();
        // Searching again after the entry gives the battle up: the loss is that of the second
        // opponent, the one who was entered against, and it is not forgiven.
        Assert.Equal(45 - second.json!.targetDesc!.mmrLoss, await ann.Trophies());
        Assert.True(Assert.Single(await ann.History()).jsonData!.isAbandoned);
        Assert.InRange(next.json!.targetDesc!.mmrTarget, 0u, (uint)await ann.Trophies());
    }

    [Fact]
    public async Task A_battle_that_was_left_is_lost_with_the_next_start_of_the_game_and_not_before()
    {
        var ann = await Join(Mighty);
        int loss = (await ann.Search()).json!.targetDesc!.mmrLoss;
        // The tuple is filled from left to right, so the time is taken right after the entry; the
        // history row must bear it.
        var (entry, entered) = (await ann.Enter(), Clock.Now);
        var battle = ann.Play(entry);
        Clock.Now += TimeSpan.FromHours(5);
        // Five hours alone do not end a battle. She may still be playing, or her line may be down.
        Assert.Equal(45, await ann.Trophies());

        // Logging in and asking for the player is what the game does at its start, and this closes
        // the battle that was left open.
        await ann.Client.Login();
        await ann.Client.Player();
        Assert.Equal(45 - loss, await ann.Trophies());
        var row = Assert.Single(await ann.History());
        // The row is dated to the entry, not to the start five hours later that turned it into a
        // defeat.
        Assert.Equal((entered, true, -loss), (row.timestamp, row.jsonData!.isAbandoned, row.jsonData.attackerMmrDelta));
        // The device on which it was left wakes up and reports a victory.
        Assert.False((await AssertChangesNothing(() => ann.Report(entry, battle))).Read<PvPResult>("pvpResult").isVictory);

        // Won in time, and reported when the line is back.
        entry = await ann.Enter();
        battle = ann.Play(entry);
        Clock.Now += TimeSpan.FromHours(5);
        int before = await ann.Trophies();
        // The same five hours, but with no start of the game in between, and the report counts in
        // full.
        Assert.Equal(before + (await ann.Report(entry, battle)).Read<PvPResult>("pvpResult").attackerMMRDelta, await ann.Trophies());
        Assert.True(await ann.Trophies() > before);
    }

    [Fact]
    public async Task A_victory_that_is_still_being_reported_counts_when_the_game_starts_again()
    {
        // Continuations run elsewhere, so the server's thread that sets the result in Mishaps does
        // not go on with the test itself.
        var isReported = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        // Both servers of this test share a data folder apart from that of Folder.Settings; the
        // second one finds the open battle there.
        var settings = Folder.Settings with
        {
            DataFolder = Folder.Players + "2",
            SkipTutorial = true,
            Mishaps = call =>
            {
                // A call is named by its event, a space and its action. CompleteEvent has no
                // action, hence the space at the end. SetResult throws if it is called twice, so
                // just one report may arrive.
                if (call == "CompleteEvent ")
                    isReported.SetResult();
                return Task.FromResult<string?>(null);
            },
        };
        Gamer ann;
        JsonObject entry;
        ValidatorRequest battle;
        // The block disposes of the first server before the second opens the same data.
        using (var before = LocalServer.Start(settings))
        {
            ann = await Gamer.Join(before, Mighty);
            entry = await ann.Enter();
            battle = ann.Play(entry);
        }
        // A server that has just started has seen nobody's token yet.
        using var server = LocalServer.Start(settings);
        ann = new(server, ann.Client.At(server.Address), ann.Uid);
        // The report is not awaited here. Once the server has taken it up, the start of the game
        // is sent after it, which would turn the open battle into a defeat if it did not wait for
        // the report.
        var report = ann.Report(entry, battle);
        await isReported.Task;
        await ann.Client.Player();
        Assert.True((await report).Read<PvPResult>("pvpResult").isVictory);
    }

    [Fact]
    public async Task The_team_is_fixed_by_the_first_entry_and_an_illegal_one_does_not_fight()
    {
        var ann = await Join();
        string[] heroes = [.. (await ann.Player()).playerUnits!.Keys];
        // The heroes by place, with null for an empty one; a shorter team is filled up to five
        // places.
        async Task<string?[]> Fielded(params string?[] team) =>
            [.. (await ann.Enter(team)).Read<MetaDungeonManager.SimpleDungeonData>("dungeonData").pvpPlayerUnitDescs!.Select(hero => hero?.playerUnitId)];

        string?[] alone = [null, "ZionStarUnitData", null, null, null];
        Assert.Equal(alone, await Fielded(null, heroes[4]));
        // One hero in two places is illegal, so the team of the entry before fights again.
        Assert.Equal(alone, await Fielded(heroes[0], heroes[0]));
        var entry = await ann.Enter();
        // Entering a second time with the same token and five other heroes gives back the battle
        // as it was first opened.
        var again = await AssertChangesNothing(() =>
            ann.Call("Matchmake", "EnterGame", new { dungeonAccessToken = entry.Read<string>("token"), unitIds = heroes[..5] }));
        Assert.Equal(entry["dungeonData"]!.ToJsonString(), again["dungeonData"]!.ToJsonString());
    }

    [Fact]
    public async Task Gold_comes_twenty_times_a_day_and_chests_while_there_is_room()
    {
        var ann = await Join(Mighty);
        var ends = new List<(int Loot, string Chest)>();
        for (int battle = 0; battle < 22; battle++)
        {
            // Back to 0 before each battle, so that twenty-odd victories do not lift her to
            // stronger opponents.
            Server.Prepare(ann.Uid, new() { Trophies = 0 });
            if (battle == 21)
                Clock.Now += TimeSpan.FromDays(1);
            var end = await ann.Fight();
            ends.Add((end["lootsGranted"]!.AsArray().Count, TestClient.Text(end, "zkChestGranted")));
        }
        // Twenty paid battles, the 21st without loot, and the 22nd paid again because the clock
        // has gone on by a day.
        Assert.Equal([.. Enumerable.Repeat(1, 20), 0, 1], ends.Select(end => end.Loot));
        // Four chests fill the slots, and the fifth victory gets none.
        Assert.Equal(["Wood_1", "SilverStart_1", "Golden_1", "Wood_1", ""], ends.Select(end => end.Chest).Take(5));
    }

    [Fact]
    public async Task Two_real_players_meet_each_others_defence()
    {
        // Level 6 makes their defence strong enough to be offered to others; at level 1 a player
        // is passed over.
        var even = new Preparation { Trophies = 100, Wins = 1, ArenaHeroesAtLevel = 6 };
        var ann = await Join(even with { Name = "Ann" });
        var bob = await Join(even with { Name = "Bob", Team = ["Coral", "Josie", "Violet", "Zion", "Catalina"] });

        var found = (await ann.Search()).json!.targetDesc!;
        Assert.Equal((bob.Uid, "Bob", "CoralStarUnitData", 6), (found.id, found.playerName, found.units![0]!.playerUnitId, found.units[0]!.lvl));
        // Ann grows mighty after the search, so the opponent was chosen while the two were even.
        Server.Prepare(ann.Uid, Mighty);
        await ann.Fight();

        var news = await bob.Call("PvPEvent", "List");
        var attack = Assert.Single(news.Read<PvPDefendHistory>("defenderHistory").defenderHistory!);
        // Bob falls from 100 to 95 and gets a shield of two hours.
        Assert.Equal((ann.Uid, true, 95), (attack.attackerId, attack.jsonData!.isAttackVictory, news.Read<int>("mmr")));
        Assert.Equal(Clock.Now.AddHours(2), news.Read<DateTimeOffset>("shieldExpireAt"));

        async Task<string> Refusal(Gamer who, ulong historyId) =>
            TestClient.Text(await who.Call("Matchmake", "FindRevengeGame", new { historyId }), "errorMessage");
        // Ann can take revenge neither through Bob's row nor through her own, in which she was the
        // attacker.
        Assert.Equal("NO_BATTLE", await Refusal(ann, attack.id));
        Assert.Equal("NO_BATTLE", await Refusal(ann, Assert.Single(await ann.History()).id));
        InWorld(call => call.Visit(ann.Uid).Standing.shield = call.Now.AddHours(1));
        Assert.Equal("TARGET_SHIELDED", await Refusal(bob, attack.id));
        InWorld(call => call.Visit(ann.Uid).Standing.shield = default);

        var offer = (await bob.Call("Matchmake", "FindRevengeGame", new { historyId = attack.id })).Read<dbDungeonAccess>("dungeonAccessData");
        var entry = await bob.Call("Matchmake", "EnterRevengeGame", new { historyId = attack.id });
        // The offer and the entry have the same board, so looking at a revenge first does not
        // change it.
        Assert.Equal((ann.Uid, offer.json!.boardSeed), (offer.target_id, entry.Read<int>("boardSeed")));
        // Going out to fight costs the one who is shielded an hour: two become one.
        Assert.Equal(Clock.Now.AddHours(1), (await bob.Call("PvPEvent", "List")).Read<DateTimeOffset>("shieldExpireAt"));
        Assert.False((await bob.Fight(entry)).Read<PvPResult>("pvpResult").isVictory);
        // Ann has her gain from the attack and 5 more for holding out against the revenge.
        Assert.Equal(100 + found.mmrGain + 5, await ann.Trophies());
        // Revenge is used up by the attempt, even a lost one.
        Assert.Equal("NO_BATTLE", await Refusal(bob, attack.id));
    }

    [Fact]
    public async Task Whoever_had_found_a_player_before_takes_nothing_from_under_the_shield()
    {
        var bob = await Join(new() { Trophies = 50, ArenaHeroesAtLevel = 6 });
        var crowd = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Join(new() { Trophies = 50, Wins = 1 })));
        foreach (var attacker in crowd)
            Assert.Equal(bob.Uid, (await attacker.Search()).target_id);
        // A second loop, because the first victory puts Bob under his shield: all three must have
        // found him before that.
        foreach (var attacker in crowd)
        {
            Server.Prepare(attacker.Uid, Mighty);
            Assert.True((await attacker.Fight()).Read<PvPResult>("pvpResult") is { isVictory: true, attackerMMRDelta: > 0 });
        }
        // Three attacks stand in his history, but he pays for the first alone, 50 - 5, while each
        // attacker still gains.
        Assert.Equal((3, 45), ((await bob.History()).Count, await bob.Trophies()));
    }

    [Fact]
    public async Task A_server_that_runs_alone_replays_with_the_heroes_skills()
    {
        using var alone = new EndToEnd.ServerProcess(Folder.Players + "2", Folder.Root);
        // The client speaks to the separate process, not to the test's own server, which the Gamer
        // is given as well.
        var ann = new Gamer(Server, await TestClient.Join(alone.Address), 1);
        var entry = await ann.Enter();
        var battle = ann.Play(entry);
        // Without a skill among the moves the replay would prove nothing about skills.
        Assert.Contains(battle.actions!, move => move is PlayerActionUseSkill);
        // Won or lost, the trophies must move. A first battle that fails the replay is forgiven
        // with a change of 0, so 0 here would mean that the two sides disagree.
        Assert.NotEqual(0, (await ann.Report(entry, battle)).Read<PvPResult>("pvpResult").attackerMMRDelta);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(6, true)]
    public async Task Nobody_is_sent_against_a_weak_or_shielded_player(int level, bool isShielded)
    {
        // Level 1 is too weak to be offered. Level 6 would do, so in the second case the shield
        // alone keeps Bob out.
        var (ann, bob) = (await Join(new() { Wins = 1 }), await Join(new() { ArenaHeroesAtLevel = level }));
        if (isShielded)
            InWorld(call => call.Visit(bob.Uid).Standing.shield = call.Now.AddHours(1));
        Assert.NotEqual(bob.Uid, (await ann.Search()).target_id);
    }
}
