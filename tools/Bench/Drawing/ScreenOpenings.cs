using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.Tours;

namespace Orvane.Bench;

/// <summary>
/// The longest frame while a screen, a dialog or a page of the lobby opens for the first time. Every tour is played in a fresh process;
/// between two openings it hurries without drawing. It is played twice, as a driver that draws in software translates each new way of drawing
/// once and keeps that on the disk: first it knows none, then all that the tours have met. The slowest screens are named on the error stream.
/// </summary>
/// <param name="time">Which of the two counts.</param>
sealed class ScreenOpenings(string name, int time) : Benchmark(name)
{
    public const string Command = "screen-openings";

    const string Translated = "(shaders)";
    const int FramesOfOpening = 40, Named = 12;

    /// <summary>They take long, and meet only what the tutorial does.</summary>
    static readonly string[] repetitions = ["interrupted", "cut-off"];

    static readonly Lazy<List<(int Time, string Screen, double Milliseconds)>> all = new(static () =>
    {
        string[] tours = [.. Zarkona.Tours.Program.Names
            .Where(static tour => !tour.StartsWith("monkey", StringComparison.Ordinal) && !repetitions.Contains(tour))];
        var known = Directory.CreateTempSubdirectory("zarkona-bench-");
        try
        {
            return [.. tours.SelectMany(tour => PlayFirst(tour, known)), .. tours.SelectMany(tour => Play(tour, 1, known))];
        }
        finally
        {
            known.Delete(recursive: true);
        }
    });

    public static IEnumerable<Benchmark> Figures =>
        [new ScreenOpenings("first_screen_open_ms", 0), new ScreenOpenings("screen_open_ms", 1), new NewShaders()];

    /// <summary>How many ways of drawing the driver has to translate in play although it has rehearsed, in the tour that meets most.</summary>
    sealed class NewShaders() : Benchmark("shaders_translated_in_play")
    {
        public override double Measure() => all.Value.Where(static found => found is { Time: 0, Screen: Translated })
            .Max(static found => found.Milliseconds);
    }

    public override double Measure()
    {
        // Where several tours meet a screen the best counts: whatever else the machine does can only make it slower.
        var slowest = all.Value.Where(opening => opening.Time == time && opening.Screen != Translated).GroupBy(static opening => opening.Screen)
            .Select(static same => same.MinBy(static opening => opening.Milliseconds)).OrderByDescending(static opening => opening.Milliseconds).ToList();
        Console.Error.WriteLine($"  of {slowest.Count} screens: "
            + string.Join(", ", slowest.Take(Named).Select(static o => $"{o.Screen} {o.Milliseconds:0}")));
        return slowest[0].Milliseconds;
    }

    /// <summary>What the fresh process does; it prints a line for each screen.</summary>
    public static bool Run(string tour)
    {
        var screen = Screen.Open();
        Dictionary<string, double> longest = [];
        string? front = null, timed = null;
        int framesLeft = 0;
        int? translated = null;
        bool hasPassed = Zarkona.Tours.Program.Run(tour, new() { Frame = Frame });
        foreach (var (name, milliseconds) in longest)
            Console.WriteLine(FormattableString.Invariant($"{name}\t{milliseconds:0.#}"));
        Console.WriteLine($"{Translated}\t{(translated == null ? 0 : Shaders() - translated)}");
        return hasPassed;

        void Frame()
        {
            long start = Stopwatch.GetTimestamp();
            FrameLoop.Update();
            // What is drawn behind the loading screen is there to be waited for.
            bool isLoading = LoadingScreenManager.instance is not { isLoadingScreenUp: false };
            if (!isLoading && !screen.IsRehearsing)
                translated ??= Shaders();
            if (Front() is var now && now != front)
                (front, timed, framesLeft) = (now, !isLoading && now != null && longest.TryAdd(now, 0) ? now : null, FramesOfOpening);
            if (framesLeft > 0)
                screen.Draw();
            FrameLoop.End();
            if (framesLeft-- <= 0)
                return;
            if (timed != null && !isLoading)
                longest[timed] = Math.Max(longest[timed], Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Other threads get the time for their pictures that they would have in a window.
            while (Stopwatch.GetElapsedTime(start).TotalSeconds < FrameLoop.Step)
                Thread.Sleep(1);
        }
    }

    static int Shaders() => Directory.GetFiles(Environment.GetEnvironmentVariable("MESA_SHADER_CACHE_DIR")!, "*", SearchOption.AllDirectories).Length;

    static string? Front() => UIOverlayController.instance?.GetFrontOverlay() is UIMainView lobby ? $"Page {lobby.GetCurrentPageType()}" : Album.Front;

    static List<(int Time, string Screen, double Milliseconds)> PlayFirst(string tour, DirectoryInfo known)
    {
        var shaders = Directory.CreateTempSubdirectory("zarkona-bench-");
        try
        {
            List<(int, string, double)> found = [.. Play(tour, 0, shaders)];
            foreach (var file in shaders.EnumerateFiles("*", SearchOption.AllDirectories))
            {
                string place = Path.Combine(known.FullName, Path.GetRelativePath(shaders.FullName, file.FullName));
                Directory.CreateDirectory(Path.GetDirectoryName(place)!);
                file.MoveTo(place, overwrite: true);
            }
            return found;
        }
        finally
        {
            shaders.Delete(recursive: true);
        }
    }

    static IEnumerable<(int Time, string Screen, double Milliseconds)> Play(string tour, int time, DirectoryInfo shaders)
    {
        using var process = FreshStart.Begin([Command, tour], shaders: shaders.FullName);
        string story = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException(story);
        return story.Split('\n').Select(static line => line.Split('\t')).Where(static words => words.Length == 2)
            .Select(words => (time, words[0], double.Parse(words[1], CultureInfo.InvariantCulture)));
    }
}
