using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class ValuesPage
{
    static readonly string[] colors = ["Green", "Red", "Blue", "Gold", "Purple", "Cyan", "Orange"];

    [Scene("gallery/values"), Exhibit("Bars and counters", "Fill them, pay them", "Gold", Tone.Gold)]
    static void Show()
    {
        var page = new Page("Bars and counters");

        var goods = page.Section("Goods", 280);
        var gold = Build.Counter(goods, Look.Thing("Gold"), 8450, () => { }, 560).Place(-330, 70);
        var gems = Build.Counter(goods, Look.Thing("Gems"), 320, () => { }, 560).Place(370, 70);
        Build.Button(goods, Tone.Gold, "+ 1,250 gold", () => gold.Value += 1250, 560, 130).Place(-340, -72);
        Build.Button(goods, Tone.Red, "- 40 gems", () => gems.Value = Math.Max(0, gems.Value - 40), 560, 130).Place(360, -72);

        var bars = page.Section("All colours", 440, Tone.Blue);
        var all = new UIFillBarMulti[colors.Length];
        for (int i = 0; i < colors.Length; i++)
        {
            all[i] = Build.Bar(bars, colors[i], 920, 50).At(0, 1).Place(20, -12 - i * 62);
            all[i].Trailing().Show(i + 2, 9, instant: true);
        }
        Build.Button(bars, Tone.Gold, "Shuffle", () =>
        {
            foreach (var bar in all)
                bar.Show(RandomSource.Shared.Range(0, 10), 9);
        }, 340, 150).At(1, 0.5f);

        var time = page.Section("Time", 300);
        for (int i = 0; i < 4; i++)
        {
            int seconds = 5 + i * 15;
            var timer = Build.Timer(time, 230).Place((i - 1.5f) * 330, 0);
            timer.Run(seconds);
            timer.Ended += () => timer.Delay(0.8, () => timer.Run(seconds));
        }
    }
}
