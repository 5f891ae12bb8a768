using System.Diagnostics;
using System.Globalization;
using Orvane.Engine;

namespace Orvane.Bench;

/// <summary>A fresh process goes as far as the battle's first picture, and tells how long that took and how much memory it holds when it has settled.</summary>
sealed class FirstFrame(string name, int column) : Benchmark(name)
{
    public const string Command = "first-frame";

    // The better of two: whatever else the machine does can only make it slower.
    static readonly Lazy<double[]> run = new(() => [.. Start().Zip(Start(), Math.Min)]);

    public static IEnumerable<Benchmark> Figures => [new FirstFrame("start_ms", 0), new FirstFrame("memory_mb", 1)];

    public override double Measure() => run.Value[column];

    /// <summary>What the fresh process does.</summary>
    public static void Show()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/battle");
        screen.Frame();
        double milliseconds = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        for (var later = Stopwatch.StartNew(); later.Elapsed.TotalSeconds < 16; Thread.Sleep(10))
            screen.Frame();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{milliseconds} {Environment.WorkingSet / 1e6}"));
    }

    static double[] Start()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
            start.ArgumentList.Add(typeof(FirstFrame).Assembly.Location);
        start.ArgumentList.Add(Command);
        using var process = Process.Start(start)!;
        var figures = process.StandardOutput.ReadToEnd().Split(' ');
        process.WaitForExit();
        return figures.Length == 2
            ? [.. figures.Select(f => double.Parse(f, CultureInfo.InvariantCulture))]
            : throw new InvalidOperationException("The first frame never came.");
    }
}
