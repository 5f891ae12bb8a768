using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Zarkona.Tours;

namespace Orvane.Bench;

/// <summary>
/// The longest frame while a screen, a dialog or a page of the lobby opens for the first time. Every tour is played in a fresh process;
/// between two openings it hurries without drawing. The slowest screens are named on the error stream.
/// </summary>
sealed class ScreenOpenings() : Benchmark("screen_open_ms")
{
    public const string Command = "screen-openings";

    const int FramesOfOpening = 40, Named = 12;

    /// <summary>They take long, and meet only what the tutorial does.</summary>
    static readonly string[] repetitions = ["interrupted", "cut-off"];

    public override double Measure()
    {
        // Where several tours meet a screen the best counts: whatever else the machine does can only make it slower.
        var slowest = Zarkona.Tours.Program.Names.Where(static tour => !tour.StartsWith("monkey", StringComparison.Ordinal) && !repetitions.Contains(tour))
            .SelectMany(Play).GroupBy(static opening => opening.Screen)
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
        bool hasPassed = Zarkona.Tours.Program.Run(tour, new() { Frame = Frame });
        foreach (var (name, milliseconds) in longest)
            Console.WriteLine(FormattableString.Invariant($"{name}\t{milliseconds:0.#}"));
        return hasPassed;

        void Frame()
        {
            long start = Stopwatch.GetTimestamp();
            FrameLoop.Update();
            // What is drawn behind the loading screen is there to be waited for.
            bool isLoading = LoadingScreenManager.instance is not { isLoadingScreenUp: false };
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

    static string? Front() => UIOverlayController.instance?.GetFrontOverlay() is UIMainView lobby ? $"Page {lobby.GetCurrentPageType()}" : Album.Front;

    static IEnumerable<(string Screen, double Milliseconds)> Play(string tour)
    {
        using var process = FreshStart.Begin([Command, tour]);
        string story = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException(story);
        return story.Split('\n').Select(static line => line.Split('\t')).Where(static words => words.Length == 2)
            .Select(static words => (words[0], double.Parse(words[1], CultureInfo.InvariantCulture)));
    }
}
