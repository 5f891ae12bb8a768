/*
 * Shows the cards of all heroes on one page and times 30 frames one by one. Both figures read the
 * same run, which takes place once, when the first of them is asked for. Run calls Show twice and
 * keeps only the second times, so what the first five cards load is not counted.
 */
using System.Diagnostics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;
using Orvane.Zarkona.Kit;

namespace Orvane.Bench;

/// <summary>Milliseconds to make a card of every hero, all on one screen, and draw them; and the slowest frame while pictures and names follow.</summary>
sealed class CardFrames(string name, Func<double[], double> read) : Benchmark(name)
{
    const int Across = 8, Frames = 30;
    const float CardWidth = 180;

    static readonly Lazy<double[]> run = new(Run);

    public static IEnumerable<Benchmark> Figures =>
        [new CardFrames("cards_first_frame_ms", static times => times[0]), new CardFrames("cards_later_frame_ms", static times => times.Skip(1).Max())];

    public override double Measure() => read(run.Value);

    static double[] Run()
    {
        var screen = Screen.Open();
        Scenes.Register("cards", static () =>
        {
            Page.Quilt();
            SamplePlayer.Join();
        });
        Scenes.Load("cards");
        var heroes = SamplePlayer.Data.GetPlayerUnits();
        var page = Scenes.Find<Quilt>()!.Transform.Parent!;
        // The lobby has shown a team before anybody comes to the collection.
        Show(screen, page, heroes[..5]);
        return Show(screen, page, heroes);
    }

    static double[] Show(Screen screen, Transform page, List<PlayerUnitData> heroes)
    {
        // Starts before the cards are made, so the first time includes making them; the loop
        // restarts it for each later frame.
        long start = Stopwatch.GetTimestamp();
        var shelf = Build.Group(page, "Shelf");
        // Rows of eight, 280 apart: hero 10 stands in column 2 of row 1, at height 720.
        foreach (var (i, hero) in heroes.Index())
            Build.CardAnchor(shelf, CardWidth).Place(Placing.Spread(i % Across, Across, CardWidth + 8), 1000 - i / Across * 280)
                .AddOrGetChild<UIUnit>()!.SetPlayerUnit(hero);
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++, start = Stopwatch.GetTimestamp())
        {
            screen.Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        // Otherwise the first five cards would still be drawn in the second round.
        shelf.GameObject.DestroyNow();
        return times;
    }
}
