using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Bench;

/// <summary>The real battle, played by the computer on both sides, frame by frame in turn with the bare calls for the same pictures.</summary>
/// <param name="Milliseconds">Of the middle one of all frames.</param>
/// <param name="Ratio">Processor time of the frames for each unit that their bare drawing takes.</param>
/// <param name="PerSecond">In the best stretch: whatever else the machine does can only make it slower.</param>
sealed record BattleFrames(double Milliseconds, double Ratio, double PerSecond)
{
    const int Count = 900, Stretch = 30;
    const double AtMostDifferent = 1.5;

    static readonly Lazy<BattleFrames> run = new(Run);

    public static IEnumerable<Benchmark> Figures =>
        [new Figure("frame_ms", f => f.Milliseconds), new Figure("frame_ratio", f => f.Ratio), new Figure("frames_per_second", f => f.PerSecond)];

    sealed class Figure(string name, Func<BattleFrames, double> read) : Benchmark(name)
    {
        public override double Measure() => read(run.Value);
    }

    static BattleFrames Run()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/battle/auto");
        screen.WarmUp(seconds: 120);

        var bare = new BarePicture(screen);
        Action drawFrame = screen.Frame, drawBare = bare.Draw;
        var milliseconds = new double[Count];
        TimeSpan frames = default, bareFrames = default;
        double different = 0;
        for (int i = 0; i < Count; i++)
        {
            long start = Stopwatch.GetTimestamp();
            frames += Work(drawFrame);
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bare.Take();
            bareFrames += Work(drawBare);
            if (i % 100 == 50)
                different = Math.Max(different, bare.Difference());
        }
        if (different > AtMostDifferent)
            throw new InvalidOperationException($"The bare pictures differ by {different:0.0} of 255: the ratio would mean nothing.");
        double best = milliseconds.Chunk(Stretch).Min(s => s.Average());
        Array.Sort(milliseconds);
        return new(milliseconds[Count / 2], frames / bareFrames, 1000 / best);
    }

    static TimeSpan Work(Action work)
    {
        var start = Environment.CpuUsage.TotalTime;
        work();
        return Environment.CpuUsage.TotalTime - start;
    }
}
