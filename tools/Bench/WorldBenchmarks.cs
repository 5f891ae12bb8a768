using System.Diagnostics;
using Orvane.Server.Tests;
using Orvane.Zarkona.Server;

namespace Orvane.Bench;

/// <summary>A figure of a server that bare clients call over HTTP, each change on its disk before it is answered.</summary>
abstract class ServerBenchmark(string name) : Benchmark(name)
{
    protected virtual int CallsPerSecond => 100_000;

    protected WatchedDisk Disk { get; private set; } = null!;

    public sealed override double Measure()
    {
        string folder = Directory.CreateTempSubdirectory("zarkona-bench-").FullName;
        try
        {
            using var disk = Disk = new(Path.Combine(folder, "players.db"));
            using var server = LocalServer.Start(new()
            {
                DataFolder = folder, CallsPerSecond = CallsPerSecond, StrangerCallsPerSecond = 100_000, Random = new(1), SkipTutorial = true,
            });
            return Task.Run(() => Measure(server, folder)).GetAwaiter().GetResult();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    protected abstract Task<double> Measure(LocalServer server, string folder);

    /// <summary>The milliseconds until a change is answered.</summary>
    protected static async Task<double> Change(TestClient client, int number)
    {
        long start = Stopwatch.GetTimestamp();
        using var answer = await client.Send("NameChange", new() { ["newName"] = $"Player {number}" });
        answer.EnsureSuccessStatusCode();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}

/// <summary>Search, entry and completion with its replay, for one player in the middle of the game. The player's own thinking does not count.</summary>
sealed class ServerBattles() : ServerBenchmark("server_battles_per_second")
{
    const int PerRun = 100;

    protected override async Task<double> Measure(LocalServer server, string folder)
    {
        var gamer = await Gamer.Join(server);
        double best = 0;
        for (int run = 0; run < 12; run++)
        {
            server.Prepare(gamer.Uid, Preparation.FarAdvanced);
            var clock = Stopwatch.StartNew();
            for (int i = 0; i < PerRun; i++)
            {
                var entry = await gamer.Enter();
                clock.Stop();
                var battle = gamer.Play(entry);
                clock.Start();
                if ((await gamer.Report(entry, battle))["pvpResult"]!["defenderMMRDelta"]!.GetValue<int>() == 0)
                    throw new InvalidOperationException("A battle did not count.");
            }
            best = Math.Max(best, PerRun / clock.Elapsed.TotalSeconds);
        }
        return best;
    }
}

/// <summary>How often the disk is flushed for each change that a player makes.</summary>
sealed class ChangeFlushes() : ServerBenchmark("flushes_per_change")
{
    const int Count = 2000;

    protected override async Task<double> Measure(LocalServer server, string folder)
    {
        var client = await TestClient.Join(server.Address);
        int before = Disk.Flushes;
        for (int i = 0; i < Count; i++)
            await Change(client, i);
        return (double)(Disk.Flushes - before) / Count;
    }
}

/// <summary>Milliseconds of processor time for each change that a player makes, with those of the bare client that asks for it.</summary>
sealed class ChangeCost() : ServerBenchmark("change_cpu_ms")
{
    const int PerRun = 500;

    protected override async Task<double> Measure(LocalServer server, string folder)
    {
        var client = await TestClient.Join(server.Address);
        double best = double.MaxValue;
        for (int run = 0; run < 16; run++)
        {
            var before = Environment.CpuUsage.TotalTime;
            for (int i = 0; i < PerRun; i++)
                await Change(client, i);
            best = Math.Min(best, (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / PerRun);
        }
        return best;
    }
}

/// <summary>Fifty players from one address change something without a pause, under the usual limits: the wait of the slowest call in a hundred.</summary>
sealed class Crowd() : ServerBenchmark("fifty_clients_p99_ms")
{
    const int PerRun = 40;

    protected override int CallsPerSecond => new ServerSettings().CallsPerSecond;

    protected override async Task<double> Measure(LocalServer server, string folder)
    {
        var clients = await Task.WhenAll(Enumerable.Range(0, 50).Select(_ => TestClient.Join(server.Address)));
        double best = double.MaxValue;
        for (int run = 0; run < 5; run++)
        {
            double[] waits = new double[clients.Length * PerRun];
            await Task.WhenAll(clients.Select(async (client, place) =>
            {
                for (int i = 0; i < PerRun; i++)
                    waits[place * PerRun + i] = await Change(client, i);
            }));
            best = Math.Min(best, waits.Order().ElementAt(waits.Length * 99 / 100));
        }
        return best;
    }
}

/// <summary>From the sending of a chat line until the last of two hundred connected players has it: the slowest line in a hundred.</summary>
sealed class ChatCrowd() : ServerBenchmark("push_p99_ms")
{
    const int Players = 200, Runs = 3;

    protected override async Task<double> Measure(LocalServer server, string folder)
    {
        var lines = new Line[Players];
        for (int i = 0; i < Players; i++)
        {
            var gamer = await Gamer.Join(server, new() { TeamLevel = 5 });
            lines[i] = await Line.OpenChat(server, gamer.Client);
            await lines[i].Events();
        }
        double best = double.MaxValue;
        for (int run = 0; run < Runs; run++)
        {
            // Each speaks once, and nobody may do so twice in a second.
            await Task.Delay(TimeSpan.FromSeconds(1));
            double[] waits = new double[Players];
            for (int i = 0; i < Players; i++)
            {
                string words = $"Soup number {run}.{i}!";
                var everybody = Task.WhenAll(lines.Select(line => HearOf(line, words)));
                long start = Stopwatch.GetTimestamp();
                await lines[i].Chat("GLOBAL", words);
                await everybody;
                waits[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            best = Math.Min(best, waits.Order().ElementAt(Players * 99 / 100));
        }
        Array.ForEach(lines, line => line.Dispose());
        return best;
    }

    static async Task HearOf(Line line, string words)
    {
        while ((await line.Hear() ?? throw new InvalidOperationException("The server has hung up.")) is var text && !text.Contains(words))
            if (text == "2")
                await line.Say("3");
    }
}
