using System.Globalization;
using Orvane.Bench;
using Orvane.Zarkona.MatchCombat;

if (args is [FreshStart.Command, var what])
{
    FreshStart.Run(what);
    return;
}

// Those that start the whole game come last: they read all data anew.
Benchmark[] benchmarks = [new Replays(), new Simulations(), .. BattleFrames.Figures, new BusyFrames(), new WaitingBoard(), new BattleGrowth(),
    .. ListFrames.Figures, new PagerFrames(), new CardCopies(), .. CardFrames.Figures, .. FreshStart.Figures,
    new ServerBattles(), new ChangeCost(), new Crowd(), new Calls(), new StartCalls()];

BattleData.Load(BattleData.ShippedFolder);
foreach (var benchmark in benchmarks)
{
    // Names on the command line choose; none means all.
    if (args.Length == 0 || args.Contains(benchmark.Name))
        Console.WriteLine($"{benchmark.Name}: {benchmark.Measure().ToString("0.##", CultureInfo.InvariantCulture)}");
}
