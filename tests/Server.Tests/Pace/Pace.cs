namespace Orvane.Server.Tests;

/// <summary>The pace that the game is meant to have, and how far the median of a few <see cref="Regular"/> players may be from it.</summary>
static class Pace
{
    public const int Players = 5, Days = 90;
    /// <summary>Fewer battles of a player in a group of arenas say nothing about it.</summary>
    const int LeastBattles = 30;

    public sealed record Figure(string Row, string Column, double Median, double Aim, double Margin)
    {
        public bool IsMissed => Math.Abs(Median - Aim) > Margin;
    }

    static readonly (int Day, Reached Aim)[] aims =
    [
        (1, new(308, 3, 18, 1.25)), (3, new(627, 5, 27, 1.49)), (7, new(946, 7, 32, 1.62)), (14, new(1654, 8, 41, 1.83)),
        (30, new(2587, 11, 48, 2.08)), (60, new(3303, 15, 52, 2.34)), (90, new(3651, 17, 54, 2.44)),
    ];

    static readonly (int First, int Last, int Wins)[] arenas = [(1, 4, 79), (5, 7, 74), (8, 18, 57)];

    /// <summary>For as many days as the players have lived.</summary>
    public static IEnumerable<Figure> Of(IReadOnlyList<Regular> players)
    {
        foreach (var (day, aim) in aims.Where(each => each.Day <= players[0].Days.Count))
        {
            Figure Take(string row, Func<Reached, double> read, double margin) =>
                new(row, $"day {day}", Median(players.Select(player => read(player.Days[day - 1]))), read(aim), margin);
            yield return Take("best trophies", reached => reached.Trophies, 0.2 * aim.Trophies);
            yield return Take("team level", reached => reached.TeamLevel, 2);
            yield return Take("heroes", reached => reached.Heroes, 4);
            yield return Take("strength", reached => reached.Strength, 0.06 * aim.Strength);
        }
        foreach (var (first, last, wins) in arenas)
        {
            var fought = players.Select(player => player.Battles.FindAll(battle => battle.Arena >= first && battle.Arena <= last)).ToList();
            if (Median(fought.Select(battles => (double)battles.Count)) >= LeastBattles)
                yield return new("wins in 100", $"arenas {first}-{last}",
                    Median(fought.Where(battles => battles.Count > 0).Select(battles => battles.Average(battle => battle.IsWon ? 100 : 0))), wins, 8);
        }
    }

    static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}
