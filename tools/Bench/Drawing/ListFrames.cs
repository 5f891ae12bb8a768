using System.Diagnostics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;

namespace Orvane.Bench;

/// <summary>A list of 1,000 rows and one of 20, flung up and down at one speed, in turns so that the machine's mood hits both alike.</summary>
/// <param name="Milliseconds">Of the middle one of the long list's frames.</param>
/// <param name="Ratio">To the middle one of the short list's.</param>
sealed record ListFrames(double Milliseconds, double Ratio)
{
    const int Turns = 12, FramesOfTurn = 40;
    const float Speed = 5000;

    static readonly Lazy<ListFrames> run = new(Run);

    public static IEnumerable<Benchmark> Figures => [new Figure("list_frame_ms", f => f.Milliseconds), new Figure("list_frame_ratio", f => f.Ratio)];

    sealed class Figure(string name, Func<ListFrames, double> read) : Benchmark(name)
    {
        public override double Measure() => read(run.Value);
    }

    static ListFrames Run()
    {
        var screen = Screen.Open();
        Scenes.Register("lists", static () => Build.Backdrop(GameObject.WithRect("Canvas").AddComponent<Canvas>()));
        Scenes.Load("lists");
        var canvas = Scenes.Find<Canvas>()!;
        RecyclingScroller[] lists = [Ranks.Make(canvas, 1000), Ranks.Make(canvas, 20)];
        List<double>[] times = [[], []];
        // The first two turns are for the compiler.
        for (int turn = -2; turn < Turns; turn++)
        {
            int which = turn & 1;
            lists[which].GameObject.SetActive(true);
            lists[1 - which].GameObject.SetActive(false);
            for (int frame = 0; frame < FramesOfTurn; frame++)
            {
                Fling(lists[which]);
                long start = Stopwatch.GetTimestamp();
                screen.Frame();
                if (turn >= 0)
                    times[which].Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
        return new(Middle(times[0]), Middle(times[0]) / Middle(times[1]));

        static double Middle(List<double> all) => all.Order().ElementAt(all.Count / 2);
    }

    static void Fling(RecyclingScroller list)
    {
        bool isBack = list.scrollPositionFactor >= 1 || list.scrollRect.Velocity.Y < 0 && list.scrollPosition > 0;
        list.scrollRect.Velocity = new(0, isBack ? -Speed : Speed);
    }
}
