using Orvane.Server.Tests;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Bench;

/// <summary>
/// Whether it matters to a newcomer which tile they drag: the first hour of as many people, once for each way to play it. The
/// figure is what those win who slide at random. The first battle also counts by itself: it is fought with the heroes as the lessons leave them.
/// </summary>
sealed class FirstHour() : Benchmark("hour")
{
    const int Newcomers = 100;
    const int Together = 20;

    static readonly (string Name, Action<ValidatorRequest>? Lead)[] people =
    [
        ("slides at random", static battle => PlayerTrial.Record(battle, new(PlayerTrial.Slides.Random))),
        ("slides the longest match", static battle => PlayerTrial.Record(battle, new(PlayerTrial.Slides.Longest))),
        ("careful, as in the pace", null),
        ("weighs slides, aims skills", static battle => PlayerTrial.Record(battle, new(PlayerTrial.Slides.Weighed, Aims: true))),
    ];

    public override double Measure()
    {
        Console.WriteLine($"{"",-28}   wins  first   first three  trophies");
        return people.Select(each => Print(each.Name, each.Lead)).ToList()[0];
    }

    static double Print(string name, Action<ValidatorRequest>? lead)
    {
        var players = Enumerable.Range(0, Newcomers / Together)
            .SelectMany(group => PaceTable.Live(Together, days: 1, lead: lead, firstSeed: group * Together)).ToList();
        double wins = players.SelectMany(player => player.Battles).Average(battle => battle.IsWon ? 100 : 0);
        double first = players.Average(player => player.Battles[0].IsWon ? 100 : 0);
        double three = players.Average(player => player.Battles.Take(3).All(battle => battle.IsWon) ? 100 : 0);
        Console.WriteLine($"{name,-28}{wins,7:0.0}{first,7:0}{three,14:0}{players.Average(player => player.Days[0].Trophies),10:0}");
        return wins;
    }
}
