/*
 * Measures how many battles the validator gets through per second of processor time, either
 * checking recorded ones or simulating them whole. Each benchmark prepares its 200 battles before
 * BestRate starts to count, so drawing and recording them costs the figure nothing.
 */
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Bench;

/// <summary>Recorded battles of a person against the computer, checked one after the other.</summary>
sealed class Replays() : Benchmark("replays_per_second")
{
    public override double Measure()
    {
        var draw = new RandomBattles(1, RandomBattles.FindHeroes(), []);
        var battles = new ValidatorRequest[200];
        for (int i = 0; i < battles.Length; i++)
        {
            battles[i] = draw.MakeEveryday(i);
            battles[i].botTeamIsAI = false;
            BattleRecorder.Record(battles[i]);
        }
        var validator = new BattleValidator();
        return BestRate(i =>
        {
            // The number i keeps rising through warm-up and runs, so the battles come round again:
            // 450 takes battle 50. A failure ends the benchmark, as a battle broken off early
            // would distort the rate.
            if (!validator.Validate(battles[i % battles.Length]).success)
                throw new InvalidOperationException($"Battle {i % battles.Length} does not repeat.");
        });
    }
}

/// <summary>Whole battles of the computer against itself.</summary>
sealed class Simulations() : Benchmark("simulations_per_second")
{
    public override double Measure()
    {
        var draw = new RandomBattles(1, RandomBattles.FindHeroes(), []);
        var battles = new ValidatorRequest[200];
        for (int i = 0; i < battles.Length; i++)
            battles[i] = draw.Make(i);
        var validator = new BattleValidator();
        return BestRate(i =>
        {
            if (!validator.SimulateGame(battles[i % battles.Length]).success)
                throw new InvalidOperationException($"Battle {i % battles.Length} comes to no end.");
        });
    }
}
