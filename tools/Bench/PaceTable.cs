/*
 * Plays out simulated players side by side, each with a seed and a data folder of its own, and
 * compares their medians with the aims. The finished players feed two tables, and the count of
 * missed aims becomes the benchmark's figure. The first-hour benchmark uses the same simulation
 * with fewer days and its own way to play.
 */
using System.Globalization;
using Orvane.Server.Tests;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Bench;

/// <summary>
/// Lets a few regular players live through three months, and prints how far they came beside the aim, then what they felt on the
/// way. The figure is the number of misses.
/// </summary>
sealed class PaceTable() : Benchmark("pace")
{
    public override double Measure()
    {
        var players = Live();
        int misses = Print([.. Pace.Of(players)]);
        new PurseTable(players).Print();
        return misses;
    }

    /// <summary>
    /// Seeds run on from firstSeed, so 20 players from 40 get 40 to 59, and groups called one after
    /// another need not repeat a player.
    /// </summary>
    internal static Regular[] Live(int count = Pace.Players, int days = Pace.Days, int firstBattles = Regular.FirstBattles,
        Action<ValidatorRequest>? lead = null, int firstSeed = 0)
    {
        var folder = Directory.CreateTempSubdirectory("zarkona-bench-");
        try
        {
            var players = Task.WhenAll(Enumerable.Range(firstSeed, count).Select(seed => Task.Run(() => Regular.Live(
                new() { DataFolder = Path.Combine(folder.FullName, $"{seed}"), CallsPerSecond = 100_000 }, seed, days, firstBattles, lead))));
            // Waits for all players, even if one fails, so none is still running when the folder
            // is deleted.
            return players.GetAwaiter().GetResult();
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static int Print(Pace.Figure[] figures)
    {
        Console.WriteLine($"The median of {Pace.Players} players (the aim); ! is beyond the margin.");
        string? head = null;
        foreach (var row in figures.GroupBy(figure => figure.Row))
        {
            // The heading is printed again only when a row's columns differ from those of the row
            // before.
            if (Line("", row.Select(figure => figure.Column)) is var columns && columns != head)
                Console.WriteLine(head = columns);
            Console.WriteLine(Line(row.Key, row.Select(figure => $"{(figure.IsMissed ? "! " : "")}{Number(figure.Median)} ({Number(figure.Aim)})")));
        }
        return figures.Count(figure => figure.IsMissed);
    }

    static string Line(string name, IEnumerable<string> cells) => name.PadRight(14) + string.Concat(cells.Select(cell => cell.PadLeft(15)));

    /// <summary>
    /// Small values keep two decimals: 2.5 becomes 2.50, but 3.4 becomes 3.
    /// </summary>
    static string Number(double value) => value.ToString(value < 3 ? "0.00" : "0", CultureInfo.InvariantCulture);
}
