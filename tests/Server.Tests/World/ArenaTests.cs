/*
 * Checks what the arena does around the battles: rewards for steps and promotions, the turn of the
 * seasons, attacks by neighbours, the history and the profiles. A test joins a player in a
 * prepared state, sends calls as the game would and reads single fields out of the replies. Time
 * passes when a test moves Clock.Now, and InWorld reaches the state inside the server.
 * AssertChangesNothing wraps a call that must leave that state as it was.
 */
using Orvane.Loot;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

public sealed class ArenaTests : WorldTest
{
    [Fact]
    public async Task A_step_pays_once_when_it_is_reached()
    {
        var ann = await Join();
        var first = new { seasonId = 0, tier = 1, subTier = 1 };
        var chest = Assert.Single((await ann.Call("Inventory", "ClaimArenaRewards", first)).Read<LootReport[]>("lootReports"));
        Assert.Equal(SpecType.ARENA_CHEST_SILVER, chest.originalChest!.specType);
        // In turn: the step that has just been paid, the next one that her trophies do not reach
        // yet, the paid one under another season's number, and a tier far beyond her.
        foreach (var claim in new[] { first, first with { subTier = 2 }, first with { seasonId = 1 }, first with { tier = 99 } })
            await AssertChangesNothing(() => ann.Call("Inventory", "ClaimArenaRewards", claim));
    }

    [Fact]
    public async Task A_promotion_pays_each_talk_on_the_way_once()
    {
        var ann = await Join(new() { Trophies = 1320, ShowsPromotion = true });
        // She has 1320 trophies, so a promotion at 2000 is refused.
        await AssertChangesNothing(() => ann.Call("ArenaPromotion", keys: new { trophies = 2000 }));
        // A promotion at 1000 pays two talks in one reply, 20 and 30 gems, and what is then
        // remembered is her own 1320 and not the 1000 that was asked for.
        var reply = await ann.Call("ArenaPromotion", keys: new { trophies = 1000 });
        Assert.Equal([20, 30], reply.Read<LootData.Chest[]>("lootsGranted").Select(gems => gems.dropCount));
        Assert.Equal(1320, reply.Read<PlayerData>("updatedPlayerData").pvpPlayerDataObject!.lastPromoteMMR);
        await AssertChangesNothing(() => ann.Call("ArenaPromotion", keys: new { trophies = 1000 }));
    }

    [Fact]
    public async Task A_season_ends_once_however_long_ago_and_the_leagues_pay_anew()
    {
        var ann = await Join(new() { Trophies = 3600 });
        // The shield outlasts the ninety days below, so that attacks by neighbours do not blur the
        // trophies that the season's end leaves.
        InWorld(call => call.Visit(ann.Uid).Standing.shield = call.Now.AddYears(1));
        var old = (await ann.Call("PvPEvent", "List")).Read<ArenaData>("curSeasonData");
        // League steps are claimed under the number of the running season, arena steps under
        // season 0. That is why the first can be paid anew and the second cannot.
        var (league, arena) = (new { old.seasonId, tier = 12, subTier = 1 }, new { seasonId = 0, tier = 1, subTier = 2 });
        await ann.Call("Inventory", "ClaimArenaRewards", league);
        await ann.Call("Inventory", "ClaimArenaRewards", arena);

        Clock.Now += TimeSpan.FromDays(90);
        var list = await ann.Call("PvPEvent", "List");
        var season = list.Read<ArenaData>("curSeasonData");
        // Ninety days pass three season ends, yet the trophies go down from 3600 to 3300 and the
        // highest count stays.
        Assert.Equal((3300, 3600, old.seasonId + 3), (list.Read<int>("mmr"), list.Read<int>("highestMmr"), season.seasonId));
        Assert.True(season.IsActive(Clock.Now));
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimArenaRewards", league));
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimArenaRewards", arena));
        // The same league step pays again as soon as it is claimed under the new season's number.
        Assert.True((await ann.Call("Inventory", "ClaimArenaRewards", league with { seasonId = season.seasonId })).ContainsKey("lootReports"));

        // With a clock that is set back the season goes on as it was, and pays nothing that it has paid.
        Clock.Now -= TimeSpan.FromDays(90);
        // The 3600 are back, so the reset hangs on the season in which the clock stands.
        Assert.Equal(3600, await ann.Trophies());
        await AssertChangesNothing(() => ann.Call("Inventory", "ClaimArenaRewards", league));
    }

    [Fact]
    public async Task What_a_league_still_owes_at_the_seasons_end_comes_by_mail()
    {
        var ann = await Join(new() { Trophies = 3299 });
        InWorld(call => call.Visit(ann.Uid).Standing.shield = call.Now.AddYears(1));
        var season = (await ann.Call("PvPEvent", "List")).Read<ArenaData>("curSeasonData");
        // One league step and one arena step are taken by hand; the mail below must hold neither,
        // but just the league's remainder.
        await ann.Call("Inventory", "ClaimArenaRewards", new { season.seasonId, tier = 12, subTier = 2 });
        await ann.Call("Inventory", "ClaimArenaRewards", new { seasonId = 0, tier = 1, subTier = 1 });

        Clock.Now += TimeSpan.FromDays(90);
        await ann.Trophies();
        // Single also proves that one mail with chests comes, although the ninety days span
        // several seasons. Mail without chests is left out of the count.
        var owed = Assert.Single(InWorld(call => call.Post.List(call.Visit(ann.Uid))), mail => mail.IsHaveChests());
        Assert.Equal([(SpecType.ARENA_CHEST_MAGICAL, 1), (SpecType.GEMS, 30)], owed.grantChests!.Select(item => (item.specType, item.dropCount)));
    }

    [Fact]
    public async Task Neighbours_attack_those_who_are_away_and_each_attack_is_shown_once()
    {
        var (ann, beginner) = (await Join(new() { Trophies = 400 }), await Join());
        Clock.Now += TimeSpan.FromDays(10);
        // The beginner was away as long as Ann and has no attacks to see, so neighbours spare a
        // player with so few trophies.
        Assert.False((await beginner.Call("PvPEvent", "List")).ContainsKey("defenderHistory"));

        // Catching up must outlast the refusal of the call that brought it about.
        await ann.Call("Inventory", "OpenUnlockedChest", new { slot = 3 });
        var list = await ann.Call("PvPEvent", "List");
        var unseen = list.Read<PvPDefendHistory>("defenderHistory");
        Assert.InRange(unseen.defenderHistory!.Count, 4, 7);
        // Ten days away bring no more than three days' worth of attacks, 4 to 7 of them.
        Assert.All(unseen.defenderHistory, attack => Assert.InRange(attack.timestamp, Clock.Now.AddDays(-3), Clock.Now));
        // The trophies must be the sum of what the history shows: 400 plus each attack's change,
        // which is negative where she lost.
        Assert.Equal(400 + unseen.defenderHistory.Sum(attack => attack.jsonData!.defenderMmrDelta), list.Read<int>("mmr"));

        // Acknowledging takes the group and the check time from the list itself; without it the
        // same attacks would be shown again and spoil the assertion after the loop.
        await ann.Call("PvPEvent", "AckDefenderHistory", new { unseen.groupId, unseen.defenderHistoryCheckTime });
        // A whole day in steps of four minutes, two to a round, which makes 360 visits. Somebody
        // who is seen that often is not away, so no new attack may come.
        for (int minutes = 0; minutes < 24 * 60; minutes += 8)
        {
            Clock.Now += TimeSpan.FromMinutes(4);
            InWorld(call => call.Visit(ann.Uid));
            Clock.Now += TimeSpan.FromMinutes(4);
            InWorld(call => call.Visit(ann.Uid));
        }
        Assert.False((await ann.Call("PvPEvent", "List")).ContainsKey("defenderHistory"));

        // First throws if the neighbours won none of their attacks, so the test relies on at least
        // one defeat.
        var lost = unseen.defenderHistory.First(attack => attack.jsonData!.isAttackVictory);
        Server.Prepare(ann.Uid, Mighty);
        var found = await ann.Search();
        var end = await ann.Fight(await ann.Call("Matchmake", "EnterRevengeGame", new { historyId = lost.id }));
        // Revenge is fought beside the ordinary search: the opponent found before it still waits
        // under the same token.
        Assert.Equal(found.token, (await ann.Search()).token);
        Assert.True(end.Read<PvPResult>("pvpResult").isVictory);
        Assert.True((await ann.History()).Single(battle => battle.id == lost.id).jsonData!.isRevenged);
    }

    [Fact]
    public async Task The_history_keeps_the_last_fifty()
    {
        var ann = await Join();
        uint last = 0;
        Clock.Now += TimeSpan.FromDays(364);
        // Three battles a year ahead and then fifty at the right time make 53, so exactly the
        // three with the later timestamps must be dropped. Sorting by time alone would keep them
        // and lose newer ones.
        for (int i = 0; i < 53; i++)
        {
            // What was fought while the clock was ahead goes first.
            if (i == 3)
                Clock.Now -= TimeSpan.FromDays(364);
            var found = await ann.Search();
            await ann.Call("Matchmake", "ForfeitGame", new { dungeonAccessToken = found.token });
            last = found.target_id;
        }
        // The newest battle stands first, and after 53 forfeits the trophies have stopped at 0
        // instead of going below it.
        Assert.Equal((last, 0), ((await ann.History())[0].defenderId, await ann.Trophies()));
        Assert.Equal(50, Server.Backend.Store.Ask<int>("SELECT count(*) FROM history"));
    }

    [Fact]
    public async Task Every_opponent_has_a_profile_with_the_team_that_was_met()
    {
        var ann = await Join(Preparation.FarAdvanced);
        var met = (await ann.Search()).json!.targetDesc!;
        var profile = (await ann.Call("Social", "GetProfile", new { playerUid = met.id })).Read<Social.PlayerProfile>("playerProfile");
        Assert.Equal((met.playerName, met.mmrTarget), (profile.playerName, profile.mmr));
        // The five places are compared in order, so the profile must show the team as it stood in
        // the search and not merely the same heroes.
        Assert.Equal(met.units!.Select(hero => hero!.playerUnitId), Enumerable.Range(0, 5).Select(place => profile.GetPlayerUnit(place, 0)!.playerUnitId));
        // Despite its name playerID takes the profile's id for getByID, but the player's uid for
        // getByUID below.
        Assert.Equal(met.id, (await ann.Call("PlayerProfileEvent", "getByID", new { playerID = profile.id })).Read<PlayerProfile>("playerProfile").uid);
        var own = (await ann.Call("PlayerProfileEvent", "getByUID", new { playerID = ann.Uid })).Read<PlayerProfile>("playerProfile");
        Assert.Equal("PeleStarUnitData", own.GetPlayerUnit(0, 0)!.playerUnitId);
        // For an unknown uid the reply comes without a profile.
        Assert.False((await ann.Call("Social", "GetProfile", new { playerUid = 77 })).ContainsKey("playerProfile"));
    }

    [Fact]
    public async Task Whoever_loses_the_first_battle_meets_a_beginner_again()
    {
        // Five fresh players, so that a single lucky draw does not pass. Each starts with 45
        // trophies, and the opponent after the defeat has 5 at most.
        for (int newcomer = 0; newcomer < 5; newcomer++)
        {
            var ann = await Join();
            await ann.Call("Matchmake", "ForfeitGame", new { dungeonAccessToken = (await ann.Search()).token });
            Assert.InRange((await ann.Search()).json!.targetDesc!.mmrTarget, 0u, 5u);
        }
    }
}
