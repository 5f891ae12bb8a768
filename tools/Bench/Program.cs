using System.Globalization;
using Orvane.Bench;
using Orvane.Zarkona.MatchCombat;

Benchmark[] benchmarks = [new Replays(), new Simulations(), new FrameCost(), new FrameRate(), new FrameGarbage()];

BattleData.Load(BattleData.ShippedFolder);
foreach (var benchmark in benchmarks)
{
    // Names on the command line choose; none means all.
    if (args.Length == 0 || args.Contains(benchmark.Name))
        Console.WriteLine($"{benchmark.Name}: {benchmark.Measure().ToString("0.##", CultureInfo.InvariantCulture)}");
}
