using System.Diagnostics;
using System.Globalization;
using Orvane.Bench;
using Orvane.Zarkona.MatchCombat;

if (args is [FreshStart.Command, var what])
{
    FreshStart.Run(what);
    return 0;
}

if (args is [BattleGrowth.Command])
{
    Console.WriteLine(BattleGrowth.Run().ToString(CultureInfo.InvariantCulture));
    return 0;
}

if (args is [ScreenOpenings.Command, var tour])
    return ScreenOpenings.Run(tour) ? 0 : 1;

// The figures of a line are taken together.
IEnumerable<Benchmark>[] all =
[
    [new Replays(), new Simulations()],
    [.. BattleFrames.Figures, new BusyFrames(), new WaitingBoard()],
    [new BattleGrowth()],
    [.. ListFrames.Figures, new PagerFrames(), new CardCopies(), .. CardFrames.Figures],
    FreshStart.Figures,
    [.. ScreenOpenings.Figures],
    [new ServerBattles(), new ChangeFlushes(), new ChangeCost(), new Crowd(), new ChatCrowd()],
    [new Calls(), new StartCalls()],
    [new FirstHour()],
    [new PaceTable()],
];

// Names on the command line choose; none means all.
var lines = all.Select(line => line.Where(benchmark => args.Length == 0 || args.Contains(benchmark.Name)).ToArray()).Where(line => line.Length > 0).ToArray();
if (lines is not [var only])
    return lines.Count(line => !RunApart(line));

BattleData.Load(BattleData.ShippedFolder);
foreach (var benchmark in only)
    Console.WriteLine($"{benchmark.Name}: {benchmark.Measure().ToString("0.##", CultureInfo.InvariantCulture)}");
return 0;

// A process for each line, so that no figure depends on the scenes, data and caches that another has left behind.
static bool RunApart(Benchmark[] line)
{
    using var process = Process.Start("dotnet", [typeof(Benchmark).Assembly.Location, .. line.Select(benchmark => benchmark.Name)]);
    process.WaitForExit();
    return process.ExitCode == 0;
}
