using System.Diagnostics;
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Bench;

/// <summary>The milliseconds that 99 in 100 frames stay under while the gallery's pager, as heavy as a lobby, is turned to and fro.</summary>
sealed class PagerFrames() : Benchmark("pager_frame_p99_ms")
{
    const int Count = 1200, FramesOfTurn = 30;

    public override double Measure()
    {
        var screen = Screen.Open();
        Scenes.Load("gallery/pager");
        var pager = Scenes.Find<UIScrollPage>()!;
        var times = new List<double>();
        // Each page has been seen before it counts.
        for (int frame = -12 * FramesOfTurn; frame < Count; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            if (frame % FramesOfTurn == 0)
                pager.ScrollTo(Math.Abs((frame / FramesOfTurn & 7) - 4));
            screen.Frame();
            if (frame >= 0)
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return times.Order().ElementAt(Count * 99 / 100);
    }
}
