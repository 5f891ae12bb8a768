/*
 * Plays the first hour of ten beginners against a real server and checks that wins and trophies
 * stay within bounds. Each seed gets its own folder, clock and server, so the evenings do not
 * touch each other. Before a battle the Beginner collects what is free, levels the chosen heroes
 * and then enters with the strongest team the cost allows. Decisions are made on the server's own
 * player data through Look, while actions go through calls as a client would send them.
 */
using Orvane.Zarkona;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.PvP;
using Orvane.Zarkona.Server;

namespace Orvane.Server.Tests;

/// <summary>The tables of chests, levels and rivals meet only in play: a change to any of them, or to a hero, may spoil a beginner's evening.</summary>
public sealed class PaceTests
{
    const int Players = 10;
    /// <summary>What an hour has room for after the lessons.</summary>
    const int Battles = 15;

    /// <summary>A careful player who takes all that is free, fields the strongest five and levels those.</summary>
    sealed class Beginner(Gamer gamer, LocalServer server)
    {
        /// <summary>True for a victory.</summary>
        public async Task<bool> Fight()
        {
            // ToList runs the iterator to its end inside Look. Left lazy, it would read the
            // player's data outside the server's work and while the calls below are changing it.
            foreach (var (action, keys) in Look(player => Offers(player).ToList()))
                await gamer.Call("Inventory", action, keys);
            // The team is chosen anew after each level, since gold, shards and strength have
            // changed. MinBy gives null for an empty sequence of heroes, which ends the loop when
            // nobody can rise.
            while (Look(player => Choose(player).Where(hero => CanRise(player, hero)).MinBy(hero => hero.lvl)) is { } weakest)
                await gamer.Call("PlayerUnit", "LevelUpConsumeShard", new { targetUnitID = weakest.id });
            // Place pairs the heroes, by falling life, with the places, by rising row, and then
            // sorts by place again. Entry i of the array is thus the hero who stands at place i.
            var entry = await gamer.Enter(Look(player => Place(Choose(player))));
            return (await gamer.Fight(entry)).Read<PvPResult>("pvpResult").isVictory;
        }

        T Look<T>(Func<PlayerData, T> look) => server.Backend.Work(call => look(call.Visit(gamer.Uid).Data));

        static IEnumerable<(string, object?)> Offers(PlayerData player)
        {
            // A chest that is ready is opened and one that waits is started; one whose time is
            // running is left alone.
            foreach (var (slot, chest) in player.chestUnlocks!.slots!.Index())
                if (!chest!.IsEmpty() && (chest.CanOpen() || !chest.IsUnlocking()))
                    yield return (chest.CanOpen() ? "OpenUnlockedChest" : "StartUnlockLockedChest", new { slot });
            for (int i = player.freeChest!.GetRefreshedCurrentStock(out _); i > 0; i--)
                yield return ("ClaimFreeChest", null);
            if (player.bountyChest!.IsCanClaim())
                yield return ("ClaimBountyChest", null);
            foreach (var arena in CurrentPlayer.season!.tiers!)
                foreach (var step in arena.subNodes!)
                    if (player.arenaProgress!.IsRewardsUnlocked(arena.tier, step.subTier) && !player.arenaProgress.IsRewardsClaimed(arena.tier, step.subTier))
                        yield return ("ClaimArenaRewards", new { arena.seasonId, arena.tier, step.subTier });
        }

        /// <summary>Those with the most life stand in front.</summary>
        static string?[] Place(List<PlayerUnitData> team) =>
        [
            .. team.OrderByDescending(hero => hero.GetStat(StarUnitData.StatType.hp))
                .Zip(Enumerable.Range(0, team.Count).OrderBy(place => Team.DefaultFormation[place].row))
                .OrderBy(seat => seat.Second).Select(seat => seat.First.id),
        ];

        /// <summary>
        /// A hero without an entry for shards gives a null count, and comparing null with a number
        /// is false, so such a hero cannot rise.
        /// </summary>
        static bool CanRise(PlayerData player, PlayerUnitData hero) => !hero.IsMaxLevel()
            && player.inventory!.shards.GetItemById(hero.playerUnitId)?.Count >= hero.GetShardsNeededToLevelUp()
            && player.GetResourceCount(SpecType.GOLD) >= hero.GetCostNeededToLevelUp()!.dropCount;

        static List<PlayerUnitData> Choose(PlayerData player)
        {
            var team = new List<PlayerUnitData>();
            int cheapest = player.GetPlayerUnits().Min(hero => hero.GetUnitTeamCost());
            // A hero who can rise is judged by the level above, so the team is picked for what it
            // will be after levelling.
            double Promise(PlayerUnitData hero) => Lineups.StrengthOf(hero.GetStarLevel(), hero.lvl + (CanRise(player, hero) ? 1 : 0));
            // The strongest come first, but each must leave enough for the cheapest hero in every
            // place still empty. With a total of 20 and a cheapest cost of 2, the first may cost
            // at most 20 - 4 * 2 = 12.
            foreach (var hero in player.GetPlayerUnits().OrderByDescending(Promise))
                if (team.Count < 5 && team.Append(hero).Sum(each => each.GetUnitTeamCost()) + (4 - team.Count) * cheapest <= player.GetTotalTeamCost())
                    team.Add(hero);
            return team;
        }
    }

    [Fact]
    public async Task The_first_hour_is_mostly_won_and_leads_to_the_third_arena()
    {
        var evenings = new List<(int Wins, int Trophies)>();
        for (int seed = 0; seed < Players; seed++)
        {
            // Disposal goes in reverse order, so the server stops before its folder is removed.
            using var folder = new TestFolder();
            var clock = new StandingClock();
            using var server = LocalServer.Start(folder.Settings with { Clock = clock, Random = new(seed) });
            var gamer = await Gamer.Join(server);
            var beginner = new Beginner(gamer, server);
            int wins = 0;
            // Fifteen battles of 3.5 minutes make 52.5 minutes, time in which chests can ripen
            // between battles.
            for (int battle = 0; battle < Battles; battle++, clock.Now += TimeSpan.FromMinutes(3.5))
                wins += await beginner.Fight() ? 1 : 0;
            evenings.Add((wins, (await gamer.Call("PvPEvent", "List")).Read<int>("highestMmr")));
        }
        // Whole percent of 150 battles, rounded down: 98 victories give 65 and pass, 97 give 64
        // and fail.
        Assert.InRange(100 * evenings.Sum(evening => evening.Wins) / (Players * Battles), 65, 90);
        Assert.InRange(evenings.Average(evening => evening.Trophies), 250, 370);
    }
}
