using System.Globalization;
using Orvane.Hotfix;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Measures what each relic is worth: the same battles once with it on one side and once with it on the other.</summary>
public static class RelicTrial
{
    public static IEnumerable<string> FindRelics() => HotfixLoader.instance.GetReflectionTypes()
        .Where(type => type.IsSubclassOf(typeof(BuffRelic)) && !type.IsAbstract).Select(type => type.Name).Order(StringComparer.Ordinal);

    /// <summary>Answers whether every battle came to an end.</summary>
    public static bool Run(RandomBattles draw, int battles, int threads, TextWriter output)
    {
        int failures = 0;
        output.WriteLine("Wins in 100 that a relic adds");
        foreach (string relic in FindRelics())
        {
            var below = Simulation.Run(draw, battles, threads, battle => battle.playerBuffs = [new(relic)]);
            var above = Simulation.Run(draw, battles, threads, battle => battle.enemyBuffs = [new(relic)]);
            int wins = below.results[(int)GameEventGameEnd.Result.BottomSideWin] + above.results[(int)GameEventGameEnd.Result.TopSideWin];
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {relic,-34}{50.0 * wins / battles - 50,5:0.0}"));
            failures += below.failures.Count + above.failures.Count;
        }
        output.WriteLine($"{2 * battles} battles for each, {failures} without an end");
        return failures == 0;
    }
}
