using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Bench;

/// <summary>The battle of the gallery, frame by frame in turn with the bare calls for the same pictures.</summary>
/// <param name="Milliseconds">Of the middle one of all frames.</param>
/// <param name="Ratio">Processor time of the frames for each unit that their bare drawing takes.</param>
/// <param name="AllocatedBytes">No more than this in 19 of 20 frames; the others begin a sound or show something for the first time.</param>
/// <param name="PerSecond">In the best stretch: whatever else the machine does can only make it slower.</param>
sealed record BattleFrames(double Milliseconds, double Ratio, double AllocatedBytes, double PerSecond)
{
    const int Count = 900, Stretch = 30;
    const double AtMostDifferent = 1.5;

    static readonly Lazy<BattleFrames> run = new(Run);

    public static IEnumerable<Benchmark> Figures =>
    [
        new Figure("frame_ms", f => f.Milliseconds), new Figure("frame_ratio", f => f.Ratio),
        new Figure("frame_alloc_bytes", f => f.AllocatedBytes), new Figure("frames_per_second", f => f.PerSecond),
    ];

    sealed class Figure(string name, Func<BattleFrames, double> read) : Benchmark(name)
    {
        public override double Measure() => read(run.Value);
    }

    static BattleFrames Run()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/battle");
        screen.WarmUp(seconds: 120);

        var bare = new BarePicture(screen);
        Action drawFrame = screen.Frame, drawBare = bare.Draw;
        var milliseconds = new double[Count];
        var allocated = new long[Count];
        TimeSpan frames = default, bareFrames = default;
        double different = 0;
        for (int i = 0; i < Count; i++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            frames += Work(drawFrame);
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - bytes;
            bare.Take();
            bareFrames += Work(drawBare);
            if (i % 100 == 50)
                different = Math.Max(different, bare.Difference());
        }
        if (different > AtMostDifferent)
            throw new InvalidOperationException($"The bare pictures differ by {different:0.0} of 255: the ratio would mean nothing.");
        double best = milliseconds.Chunk(Stretch).Min(s => s.Average());
        Array.Sort(milliseconds);
        Array.Sort(allocated);
        return new(milliseconds[Count / 2], frames / bareFrames, allocated[Count * 19 / 20], 1000 / best);
    }

    static TimeSpan Work(Action work)
    {
        var start = Environment.CpuUsage.TotalTime;
        work();
        return Environment.CpuUsage.TotalTime - start;
    }
}
