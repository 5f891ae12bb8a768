/*
 * Plays random battles in bulk through Simulation.Run and checks that the tally depends on the
 * seed but not on the number of threads, and that it equals the count of battles stepped one by
 * one.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Game.Tests.Validator;

[Collection(SharedState.Name)]
public class SimulationTests
{
    [Fact]
    public void The_same_seed_gives_the_same_report_with_any_number_of_threads()
    {
        string alone = Report(Cast.Battles(), 1), together = Report(Cast.Battles(), 8);
        Assert.Equal(alone, together);
        // Another seed must change the report, or equal reports above would mean little.
        Assert.NotEqual(alone, Report(Cast.Battles(seed: 2), 8));

        static string Report(RandomBattles battles, int threads) => SimulationReport.Write(Simulation.Run(battles, 60, threads));
    }

    [Fact]
    public void Looking_on_changes_nothing()
    {
        var battles = Cast.Battles();
        // Indexed by the numeric value of the game result, in the same order as the tally's own
        // results.
        var results = new int[3];
        for (int number = 0; number < 60; number++)
        {
            var manager = new MatchCombatValidationManager();
            BattleValidator.BeginSimulation(manager, battles.Make(number));
            while (!manager.IsGameOver())
                BattleValidator.PlayNext(manager);
            results[(int)manager.GetGameResult()]++;
        }
        Assert.Equal(results, Simulation.Run(battles, 60, 4).results);
    }

    [Fact]
    public void A_wanted_hero_is_in_every_battle()
    {
        string hero = Cast.Heroes[^1];
        var tally = Simulation.Run(new RandomBattles(1, Cast.Heroes, [hero]), 30, 4);
        Assert.Empty(tally.failures);
        // The hero may stand in one team or in both, so 30 battles count it 30 to 60 times. All
        // heroes together make ten entries a battle, 300 in all.
        Assert.InRange(tally.heroes[hero].battles, 30, 60);
        Assert.Equal(300, tally.heroes.Values.Sum(other => other.battles));
    }
}
