using System.Diagnostics;
using Orvane.Engine;

namespace Orvane.Bench;

/// <summary>The battle of the gallery, frame by frame in turn with the bare calls for the same pictures.</summary>
sealed record BattleFrames(double Milliseconds, double Ratio, double AllocatedBytes, double PerSecond)
{
    const int WarmUp = 400, Count = 600, AtMostDifferent = 2;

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
        var bare = new BarePicture(screen);
        double[] frames = new double[Count], bareFrames = new double[Count];
        long allocated = 0;
        double different = 0;
        for (int i = -WarmUp; i < Count; i++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            double frame = Time(screen.Frame);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            bare.Take();
            double bareFrame = Time(bare.Draw);
            if (i < 0)
                continue;
            (frames[i], bareFrames[i]) = (frame, bareFrame);
            allocated += bytes;
            if (i % 100 == 0)
                different = Math.Max(different, bare.Difference());
        }
        if (different > AtMostDifferent)
            throw new InvalidOperationException($"The bare pictures differ by {different:0.0} of 255: the ratio would mean nothing.");
        double average = frames.Average();
        Array.Sort(frames);
        Array.Sort(bareFrames);
        return new(frames[Count / 2], frames[Count / 2] / bareFrames[Count / 2], (double)allocated / Count, 1000 / average);
    }

    static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
