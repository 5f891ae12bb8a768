/*
 * Plays numbered battles between computer players on several threads and sums how they went. Run
 * gives each worker a tally of its own, so that battles can count without a lock, and merges these
 * into the total under one. Play takes a single battle from its start to game over and then books
 * its result.
 */
namespace Orvane.Zarkona.MatchCombat;

/// <summary>Lets the computer fight itself many times over and adds up how it went.</summary>
public static class Simulation
{
    /// <param name="prepare">May change each battle before it begins.</param>
    public static SimulationTally Run(RandomBattles battles, int count, int threads, Action<ValidatorRequest>? prepare = null)
    {
        var total = new SimulationTally();
        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = threads }, () => new SimulationTally(),
            (number, _, tally) =>
            {
                try
                {
                    var battle = battles.Make(number);
                    prepare?.Invoke(battle);
                    Play(battle, tally);
                }
                catch (Exception error)
                {
                    // Numbers differ between workers, so neither this Add nor the merge meets a
                    // number twice, which would throw.
                    tally.failures.Add(number, error.Message);
                }
                return tally;
            },
            tally =>
            {
                lock (total)
                    total.Add(tally);
            });
        return total;
    }

    static void Play(ValidatorRequest battle, SimulationTally tally)
    {
        var manager = new MatchCombatValidationManager();
        BattleValidator.BeginSimulation(manager, battle);
        BattleWitness.Watch(manager.Game, tally);
        while (!manager.IsGameOver())
        {
            if (BattleValidator.PlayNext(manager) is PlayerActionUseSkill skill)
                tally[manager.Game.GetUnitByCombatId(skill.casterId)!.unitTemplateId].casts++;
        }

        var result = manager.GetGameResult();
        // The result's number is the index, so the enum has to count up from 0 without gaps.
        tally.results[(int)result]++;
        tally.lengths.Add(manager.Game.turnNum - 1);
        // After a tie both calls pass false: a battle for every hero, a win for none.
        Count(battle.botTeam!, result == GameEventGameEnd.Result.BottomSideWin);
        Count(battle.topTeam!, result == GameEventGameEnd.Result.TopSideWin);

        void Count(List<PlayerUnitData?> team, bool hasWon)
        {
            foreach (var hero in team)
            {
                tally[hero!.playerUnitId].battles++;
                tally[hero.playerUnitId].wins += hasWon ? 1 : 0;
            }
        }
    }
}
