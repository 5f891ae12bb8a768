/*
 * Shows a fill bar in each of seven colours, with a button that gives them all random values, and
 * four matchmaking timers that run towards different moments.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ValuesPage
{
    static readonly string[] colors = ["Green", "Red", "Blue", "Gold", "Purple", "Cyan", "Orange"];

    [Scene("gallery/values"), Exhibit("Bars and timers", "Fill them, watch them", "Gold", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Bars and timers");

        var bars = page.Section("All colours", 440, Tone.Blue);
        var all = new UIFillBarMulti[colors.Length];
        for (int i = 0; i < colors.Length; i++)
        {
            all[i] = Build.Bar(bars, colors[i], 920, 50).At(0, 1).Place(20, -12 - i * 62);
            // The bars start as a staircase, from 2 of 9 for green to 8 of 9 for orange, set at
            // once without a motion.
            all[i].Trailing().Show(i + 2, 9, instant: true);
        }
        Build.Button(bars, Tone.Gold, "Shuffle", () =>
        {
            foreach (var bar in all)
                bar.Show(RandomSource.Shared.Range(0, 10), 9);
        }, 340, 150).At(1, 0.5f);

        var time = page.Section("Time", 120);
        // The timers get end times 8, 23, 38 and 53 seconds from now, by the server's clock.
        for (int i = 0; i < 4; i++)
            UIMatchmakingTimer.Make(time).Place((i - 1.5f) * 330, 0).Initialize(ServerTime.Now.AddSeconds(8 + i * 15));
    }
}
