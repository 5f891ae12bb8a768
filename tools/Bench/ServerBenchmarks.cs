using System.Diagnostics;
using Orvane.Engine;
using Orvane.Server.Tests.EndToEnd;
using Orvane.Zarkona.Server;

namespace Orvane.Bench;

/// <summary>The game without a window and a server, both on this machine, as when somebody plays alone.</summary>
sealed class PlayAlone : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarkona-bench-").FullName;
    readonly (string Persistent, string Shipped) before = (Paths.Persistent, Paths.Shipped);
    readonly LocalServer server;

    public PlayAlone() => server = LocalServer.Start(new() { DataFolder = Path.Combine(folder, "players"), CallsPerSecond = 100_000, SkipTutorial = true });

    public HeadlessClient NewRun() => new(Path.Combine(folder, "device"), before.Shipped, server.Address, server.BuildPassword, speed: 1);

    public void Dispose()
    {
        server.Dispose();
        (Paths.Persistent, Paths.Shipped) = before;
        Directory.Delete(folder, recursive: true);
    }
}

/// <summary>Changes that one player makes one after the other, each on the server's disk before the next is sent.</summary>
sealed class Calls() : Benchmark("calls_per_second")
{
    const int PerRun = 200;

    public override double Measure()
    {
        using var alone = new PlayAlone();
        using var client = alone.NewRun();
        client.LogIn();
        double best = 0;
        for (int run = 0; run < 10; run++)
        {
            int done = 0;
            var clock = Stopwatch.StartNew();
            void Next() => client.Accounts.NameChange($"Player {done}", error =>
            {
                if (error != null)
                    throw new InvalidOperationException(error);
                if (++done < PerRun)
                    Next();
            });
            Next();
            client.RunUntil(() => done == PerRun, "all changes");
            best = Math.Max(best, PerRun / clock.Elapsed.TotalSeconds);
        }
        return best;
    }
}

/// <summary>From the first call of a start until the player and all game data are there, in milliseconds.</summary>
sealed class StartCalls() : Benchmark("start_calls_ms")
{
    public override double Measure()
    {
        using var alone = new PlayAlone();
        double best = double.MaxValue;
        for (int run = 0; run < 15; run++)
        {
            using var client = alone.NewRun();
            var clock = Stopwatch.StartNew();
            client.LogIn();
            best = Math.Min(best, clock.Elapsed.TotalMilliseconds);
        }
        return best;
    }
}
