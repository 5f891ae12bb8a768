using System.Diagnostics;
using System.Globalization;
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Bench;

/// <summary>
/// What a fresh process needs, from its very beginning: to show one frame in an empty window, and to take the real game with
/// its server into the lobby on a second start. Each is the best of a few: whatever else the machine does only slows it.
/// </summary>
sealed class FreshStart(string name, Func<double> measure) : Benchmark(name)
{
    public const string Command = "fresh-start";

    const string Bare = "bare", Lobby = "lobby", Settled = "settled", Swiping = "swiping", Minimised = "minimised";
    const string Resting = "resting", Waiting = "waiting", Began = "BENCH_BEGAN";
    const int Runs = 4;
    const double SecondsToSettle = 12;

    public static IEnumerable<Benchmark> Figures =>
    [
        new FreshStart("bare_window_ms", static () => BestOf(Runs, Bare)),
        new FreshStart("lobby_ms", static () => BestOf(Runs, Lobby)),
        new FreshStart("lobby_frame_p99_ms", static () => BestOf(2, Swiping)),
        new FreshStart("memory_mb", static () => BestOf(1, Settled)),
        new FreshStart("lobby_cpu_percent", static () => BestOf(1, Resting)),
        new FreshStart("battle_cpu_percent", static () => BestOf(1, Waiting)),
        new FreshStart("minimised_cpu_percent", static () => BestOf(1, Minimised)),
    ];

    /// <summary>By the clock that both processes share and nobody sets.</summary>
    static double Age => Stopwatch.GetElapsedTime(long.Parse(Environment.GetEnvironmentVariable(Began)!, CultureInfo.InvariantCulture)).TotalMilliseconds;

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
        bool isMeasured = false;
        if (what == Waiting)
        {
            GameHost.Register(typeof(Page).Assembly);
            GameHost.Run("gallery/battle", window => Watch(window, Scenes.Find<MatchCombatGameManager>()?.BottomSidePlayer is LocalHumanPlayer player
                && player.CanSubmitMoves()));
            return;
        }
        GameHost.Play(skipsLessons: true, watch: window => Watch(window, GameStateManager.instance?.GetGameState() == GameState.Main
            && LoadingScreenManager.instance is { isLoadingScreenUp: false, isWaitScreenUp: false }));

        void Watch(GameWindow window, bool isThere)
        {
            // A new player is asked to accept the terms, and shown around by a hand that most players no longer see.
            ABTestManager.Current.numSoftGuideBattles = ABTestManager.Current.numSoftGuideChests = 0;
            (UIOverlayController.instance?.GetFrontOverlay() as UIPolicyAcceptDialog)?.acceptButton?.OnClick();
            if (isThere)
                arrival ??= Age;
            if (isMeasured || arrival == null || what != Lobby && Age - arrival < SecondsToSettle * 1000)
                return;
            isMeasured = true;
            if (what is Lobby or Settled)
            {
                Print(what == Settled ? Environment.WorkingSet / 1e6 : arrival.Value);
                window.Close();
                return;
            }
            // No frame runs in a minimised window.
            window.SetMinimized(what == Minimised);
            Task.Run(() => Print(ShareOfCore())).ContinueWith(_ => window.Close());
        }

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
    /// <param name="shaders">Where the driver keeps what it has translated, if not in the user's own place.</param>
    public static Process Begin(string[] words, string? data = null, string? shaders = null) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(FreshStart).Assembly.Location, .. words])
        {
            RedirectStandardOutput = true,
            Environment =
            {
                ["ZARKONA_DATA"] = data, ["SDL_VIDEO_DRIVER"] = "offscreen", ["SDL_AUDIO_DRIVER"] = "dummy", ["DOTNET_TieredPGO"] = "0",
                ["MESA_SHADER_CACHE_DIR"] = shaders ?? Environment.GetEnvironmentVariable("MESA_SHADER_CACHE_DIR"),
                [Began] = Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture),
            },
        })!;

    static double BestOf(int runs, string what)
    {
        var folder = Directory.CreateTempSubdirectory("zarkona-bench-");
        try
        {
            // The first start makes the player, accepts the terms and checks every file.
            Start(what is Bare or Waiting ? Bare : Settled, folder);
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
