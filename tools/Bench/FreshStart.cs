using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.Desktop;

namespace Orvane.Bench;

/// <summary>
/// What a fresh process needs, from its very beginning: to show one frame in an empty window, and to take the real game with
/// its server into the lobby on a second start. Each is the best of a few: whatever else the machine does only slows it.
/// </summary>
sealed class FreshStart(string name, Func<double> measure) : Benchmark(name)
{
    public const string Command = "fresh-start";

    const string Bare = "bare", Lobby = "lobby", Settled = "settled", Swiping = "swiping", Minimised = "minimised";
    const int Runs = 4;
    const double SecondsToSettle = 12;

    public static IEnumerable<Benchmark> Figures =>
    [
        new FreshStart("bare_window_ms", static () => BestOf(Runs, Bare)),
        new FreshStart("lobby_ms", static () => BestOf(Runs, Lobby)),
        new FreshStart("lobby_frame_p99_ms", static () => BestOf(2, Swiping)),
        new FreshStart("memory_mb", static () => BestOf(1, Settled)),
        new FreshStart("minimised_cpu_percent", static () => BestOf(1, Minimised)),
    ];

    static double Age => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    public override double Measure() => measure();

    /// <summary>What the fresh process does; it prints its figure.</summary>
    public static void Run(string what)
    {
        (GameWindow.WantedSize, GameWindow.IgnoresFocus) = ((Screen.Width, Screen.Height), true);
        if (what == Swiping)
        {
            Print(LobbyFrames.Measure());
            return;
        }
        if (what == Bare)
        {
            using var window = GameWindow.Open(GameHost.Title);
            window?.Step();
            Print(Age);
            return;
        }
        double? arrival = null;
        GameHost.Play(skipsLessons: true, watch: window =>
        {
            if (GameStateManager.instance?.GetGameState() == GameState.Main
                && LoadingScreenManager.instance is { isLoadingScreenUp: false, isWaitScreenUp: false })
                arrival ??= Age;
            if (window.IsClosed || arrival == null || what != Lobby && Age - arrival < SecondsToSettle * 1000)
                return;
            if (what == Minimised)
            {
                // No frame runs from here on.
                window.SetMinimized(true);
                Task.Run(() => Print(ShareOfCore())).ContinueWith(_ => window.Close());
                return;
            }
            Print(what == Settled ? Environment.WorkingSet / 1e6 : arrival.Value);
            window.Close();
        });

        static void Print(double figure) => Console.WriteLine(figure.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>In percent, of the whole process with its server and its sound.</summary>
    static double ShareOfCore()
    {
        var (before, span) = (Environment.CpuUsage.TotalTime, TimeSpan.FromSeconds(15));
        Thread.Sleep(span);
        return (Environment.CpuUsage.TotalTime - before) / span * 100;
    }

    /// <summary>This program once more, without a screen or loudspeakers, and with the compiler set as the game's own program has it.</summary>
    public static Process Begin(string[] words, string? data = null) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(FreshStart).Assembly.Location, .. words])
        {
            RedirectStandardOutput = true,
            Environment = { ["ZARKONA_DATA"] = data, ["SDL_VIDEO_DRIVER"] = "offscreen", ["SDL_AUDIO_DRIVER"] = "dummy", ["DOTNET_TieredPGO"] = "0" },
        })!;

    static double BestOf(int runs, string what)
    {
        var folder = Directory.CreateTempSubdirectory("zarkona-bench-");
        try
        {
            // The first start makes the player and checks every file.
            Start(what == Bare ? Bare : Lobby, folder);
            return Enumerable.Range(0, runs).Min(_ => Start(what, folder));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static double Start(string what, DirectoryInfo data)
    {
        using var process = Begin([Command, what], data.FullName);
        if (!process.WaitForExit(TimeSpan.FromMinutes(3)))
            process.Kill();
        return double.TryParse(process.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture, out double figure)
            ? figure : throw new InvalidOperationException("The game never got there.");
    }
}
