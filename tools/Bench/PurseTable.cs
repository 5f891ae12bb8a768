/*
 * Prints console tables that sum up the players handed to the constructor, as medians, averages
 * and shares. Print goes from the first battles to the ends of chosen days, the returns on those
 * days, and whole spans of days. The pairs in means and welcome name a row and say how to read its
 * figure from one player; Median or Average then reduces all players to one cell. The players must
 * have lived through the last day in days and fought FirstBattles battles, since Print looks both
 * up directly.
 */
using System.Globalization;
using Orvane.Server.Tests;

namespace Orvane.Bench;

/// <summary>What the players of the <see cref="PaceTable"/> felt on their way: whether gold and cards ran short in turns.</summary>
sealed class PurseTable(Regular[] players)
{
    /// <summary>As many free battles as a newcomer's first hour has room for.</summary>
    const int ShortEvening = 5;
    const int FirstBattles = 15, ShownOpponents = 3;

    // The ninetieth is a day off.
    static readonly int[] days = [1, 2, 3, 7, 14, 30, 60, 89];
    /// <summary>
    /// Both ends count, so (2, 7) is six days.
    /// </summary>
    static readonly (int First, int Last)[] spans = [(1, 1), (2, 7), (8, 30), (31, 90)];

    /// <summary>
    /// The cast in the last entry keeps the fraction: a level for 150 with 100 a win takes 1.5
    /// wins.
    /// </summary>
    static readonly (string Name, Func<Means, double> Read)[] means =
    [
        ("gold", static means => means.Gold), ("heroes with the cards to grow", static means => means.Ready), ("of them unpaid", static means => means.Unpaid),
        ("cheapest level of the five", static means => means.Cheapest), ("one level for each of them", static means => means.Five),
        ("a win brings", static means => means.Win), ("wins for the cheapest level", static means => (double)means.Cheapest / means.Win),
    ];

    static readonly (string Name, Func<Sitting, double> Read)[] welcome =
    [
        ("chests", static sitting => sitting.Chests), ("gold", static sitting => sitting.Gold.Values.Sum()),
        ("cards", static sitting => sitting.Cards), ("levels", static sitting => sitting.LevelUps),
    ];

    public void Print()
    {
        var battles = Enumerable.Range(0, FirstBattles).ToArray();
        Head("before battle", battles.Select(battle => $"{battle + 1}"));
        foreach (var (name, read) in means)
            Row(name, battles, battle => Median(player => read(player.Purses[battle])));
        Row("own strength", battles, battle => Median(player => player.Meetings[battle].Mine));
        Row("their strength", battles, battle => Median(player => player.Meetings[battle].Theirs));
        // An average, since the median of a yes or no could show nothing but 0 or 100.
        Row("won of 100", battles, battle => players.Average(player => player.Battles[battle].IsWon ? 100 : 0));
        for (int battle = 0; battle < ShownOpponents; battle++)
            Console.WriteLine($"levels in battle {battle + 1}: {string.Join(", ", players.Select(player => player.Meetings[battle].Levels))}");

        Head("at the end of day", days.Select(day => $"{day}"));
        foreach (var (name, read) in means)
            Row(name, days, day => Median(player => read(player.Evenings[day])));
        // A day's levels are split between its morning and its later sitting, so both are added
        // for a player before the median is taken.
        Row("levels on that day", days, day => Median(player => player.Mornings[day].LevelUps + player.Sittings[day].LevelUps));

        Head("on coming back on day", days.Select(day => $"{day}"));
        foreach (var (name, read) in welcome)
            Row(name, days, day => Median(player => read(player.Mornings[day])));
        // A second group that stops after ShortEvening battles on the first day, read with the
        // same welcome figures as the row above, for comparison.
        var shy = PaceTable.Live(days: 2, firstBattles: ShortEvening);
        Console.WriteLine($"on day 2, after {ShortEvening} battles: "
            + string.Join(", ", welcome.Select(each => $"{Number(Middle(shy.Select(player => each.Read(player.Mornings[2]))))} {each.Name}")));

        Head("gold a day, from", spans.Select(span => $"{span.First}-{span.Last}"));
        // Sources are gathered over all days first, so one that pays late still gets its row, with
        // 0 where it paid nothing. The sum of a span is divided by its days: 600 gold in days 2-7
        // shows as 100.
        foreach (string source in players.SelectMany(player => SittingsIn(player, (1, Pace.Days))).SelectMany(sitting => sitting.Gold.Keys).Distinct().Order())
            Row(source, spans, span => players.Average(player => SittingsIn(player, span).Sum(sitting => sitting.Gold.GetValueOrDefault(source)))
                / (span.Last - span.First + 1));

        Head("evenings in 100 with", spans.Select(span => $"{span.First}-{span.Last}"));
        Row("something unpaid", spans, span => Share(span, static means => means.Unpaid > 0));
        Row("more than three unpaid", spans, span => Share(span, static means => means.Unpaid > 3));
        Row("nobody to raise", spans, span => Share(span, static means => means.Ready == 0));
    }

    static IEnumerable<Sitting> SittingsIn(Regular player, (int First, int Last) span) =>
        player.Mornings.Concat(player.Sittings).Where(each => each.Key >= span.First && each.Key <= span.Last).Select(each => each.Value);

    /// <summary>
    /// Pools the evenings of all players and averages 100 or 0, which gives a percentage: 3 of 12
    /// evenings show as 25. A span without evenings would throw.
    /// </summary>
    double Share((int First, int Last) span, Func<Means, bool> isSo) => players.SelectMany(player => player.Evenings)
        .Where(each => each.Key >= span.First && each.Key <= span.Last).Average(each => isSo(each.Value) ? 100 : 0);

    double Median(Func<Regular, double> read) => Middle(players.Select(read));

    /// <summary>
    /// Takes the upper of two middle values, the third of four, so the result is a value that a
    /// player really had. The sequence is walked twice, so readers must not change anything; an
    /// empty one throws.
    /// </summary>
    static double Middle(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);

    static void Head(string title, IEnumerable<string> columns) =>
        Console.WriteLine("\n" + title.PadRight(32) + string.Concat(columns.Select(column => column.PadLeft(7))));

    static void Row<T>(string name, T[] columns, Func<T, double> read) =>
        Console.WriteLine(name.PadRight(32) + string.Concat(columns.Select(column => Number(read(column)).PadLeft(7))));

    /// <summary>
    /// Fewer decimals the larger the value: 12.4 gives 12, 4.56 gives 4.6 and 1.5 gives 1.50, while
    /// a whole 3 stays 3.
    /// </summary>
    static string Number(double value) =>
        value.ToString(value % 1 == 0 || value >= 10 ? "0" : value < 3 ? "0.00" : "0.0", CultureInfo.InvariantCulture);
}
