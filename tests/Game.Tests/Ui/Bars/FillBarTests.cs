/*
 * Checks the fill bars: stacked segments, easing, the trail behind a loss, tiers, discrete cells
 * and divider marks. Tests set values on a built bar, instantly or with a glide, and compare fill
 * amounts, label texts and the events noted by Listen or Note. Heard returns the notes so far and
 * starts afresh, so each call covers what happened since the last one.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Bars;

public sealed class FillBarTests : WidgetTest
{
    T Two<T>() where T : UIFillBarMulti, new() => Copied<T>(root => Build.Bar<T>(root, 600, 60, "Green", "White").Numbered());

    /// <summary>
    /// Rounded to three decimals so that a fill can be compared exactly within a tuple.
    /// </summary>
    static float Fill(UIFillBarMulti bar, int index = 0) => MathF.Round(bar.fillBarData[index].imageFill!.FillAmount, 3);

    static string Text(UIFillBarMulti bar)
    {
        // Frames run before the label is read, so a text that is refreshed later than its value is
        // still caught.
        Frames();
        return bar.fillBarData[0].valueText!.text.Text;
    }

    [Fact]
    public void Segments_stack_and_one_that_is_empty_can_hide()
    {
        var bar = Two<UIFillBarMulti>().Show(30, 100, instant: true);
        var upper = bar.fillBarData[1];
        (upper.disableOnZero, upper.percentageText) = (true, Build.Number(Root, 0));
        bar.UpdateMaxValue(1, 100, true);
        bar.UpdateValue(1, 29, true);
        // Each segment has a maximum of 100, which makes 200 for the bar. The lower one fills 30 /
        // 200 = 0.15, and the upper one reaches (30 + 29) / 200 = 0.295 because it is stacked on
        // top.
        Assert.Equal((0.15f, 0.295f, "30/100", "29"), (Fill(bar), Fill(bar, 1), Text(bar), upper.percentageText.text.Text));
        // 0.4 is above zero but still counts as empty for disableOnZero.
        bar.UpdateValue(1, 0.4f, true);
        Assert.False(upper.imageFill!.Enabled);
        // Two segments have the indexes 0 and 1. An index of 2 is reported as an error and does
        // not throw.
        bar.UpdateValue(2, 1, true);
        Assert.Equal(1, Errors.RemoveAll(error => error.StartsWith("OnUpdateValue: Index out of bound")));
    }

    [Theory]
    [InlineData("time")]
    [InlineData("skip")]
    [InlineData("off")]
    public void A_glide_ends_once_and_on_the_exact_value(string by)
    {
        var bar = Two<UIFillBarMulti>().Show(0, 10, instant: true);
        Listen((bar.onEasingStart, "start"), (bar.onEasingEnd, "end"));
        bar.UpdateValue(0, 7);
        Frames(3);
        Assert.InRange(Fill(bar), 0.01f, 0.69f);
        // The glide ends by running out, by a wait whose condition is true from the start, or by
        // its object being switched off. The last two must jump to 0.7 at once, without another
        // frame.
        if (by == "time")
            Settle();
        else if (by == "skip")
            Assert.True(Root.StartTask(bar.WaitForEaseComplete(() => true)).IsDone);
        else
            bar.GameObject.SetActive(false);
        Assert.Equal((0.7f, false, "start start end"), (Fill(bar), bar.isEasing, Heard()));
    }

    [Fact]
    public void A_trail_waits_for_the_last_of_several_losses_and_none_shows_for_a_fresh_value()
    {
        var bar = Build.Bar(Root, "Red", 600).Trailing().Show(1, instant: true);
        var trail = bar.GetComponent<UIFillBarMultiDelay>()!.imageFill!;
        // The losses come 0.25 seconds apart and the trail is still full after the third, so a new
        // loss has to renew the wait. With no further loss, one second is enough for it to come
        // down.
        foreach (float left in (float[])[0.8f, 0.5f, 0.2f])
        {
            bar.Show(left);
            FrameLoop.Run(0.25);
            Assert.Equal(1, trail.FillAmount);
        }
        FrameLoop.Run(1);
        Assert.Equal(0.2f, trail.FillAmount);
        // An instant value takes the trail along, or it would show a loss that never happened.
        Assert.Equal(0.1f, bar.Show(0.1f, instant: true).GetComponent<UIFillBarMultiDelay>()!.imageFill!.FillAmount);
    }

    [Fact]
    public void Tiers_show_the_way_within_each_and_stay_full_at_the_top()
    {
        int[] starts = [0, 100, 250];
        var bar = Two<UIFillBarTiers>();
        bar.tierText = Build.Number(Root, 0);
        bar.onTierChanged.Add(tier => Note($"{tier}"));
        // The first function counts the starts up to a value: 180 passes 0 and 100, which gives
        // tier 1. The last argument is the top tier.
        bar.SetValueFunctions(value => starts.Count(start => start <= value) - 1, tier => starts[tier], 2);
        bar.SetOriginalValue(50);
        bar.UpdateValue(0, 180, instant: true);
        // Tier 1 runs from 100 to 250, so 180 reads as 80 of 150, while displayValue keeps the
        // whole 180. The tier text is coloured here, as the original 50 lies in tier 0, and plain
        // again once the value is back in that tier.
        Assert.Equal(("80/150", "1", 180), (Text(bar), Heard(), bar.fillBarData[0].displayValue));
        Assert.StartsWith("<color=", bar.tierText.text.Text);
        bar.UpdateValue(0, 300);
        Settle();
        // The top tier has no next start to measure by, so it shows the span of the tier below it,
        // 250 - 100, as full.
        Assert.Equal(("150/150", 1, "2"), (Text(bar), Fill(bar), Heard()));
        bar.UpdateValue(0, 10, instant: true);
        Assert.Equal(("10/100", "0"), (Text(bar), bar.tierText.text.Text));
    }

    [Fact]
    public void Cells_fill_from_the_left_also_after_their_number_changed()
    {
        var pips = Copied<UIFillBarDiscrete>(root => Build.Pips(root, "Gold", 600));
        // Growing from three cells to five must not upset the order of the children, which is read
        // here from left to right.
        pips.SetMaxValue(3);
        pips.SetMaxValue(5);
        pips.SetValue(2);
        Frames();
        Assert.Equal([true, true, false, false, false], pips.Transform.Children.Select(cell => cell.GetComponent<Toggle>()!.IsOn));
    }

    [Theory]
    [InlineData(0, 10, 3, "3 6 9")]
    [InlineData(0, 10, 10, "")]
    [InlineData(100, 200, 40, "140 180")]
    [InlineData(0, 10, 0, "")]
    public void Dividers_stand_at_even_steps_inside_the_range(int min, int max, int steps, string at)
    {
        var dividers = Build.Dividers(Build.Bar(Root, "Gold", 600));
        // This puts out more marks than any of the cases needs, so those left over must go.
        dividers.Set(0, 20, 3);
        dividers.Set(min, max, steps);
        // A mark's anchor is its share of the bar, turned back into a value here. Steps count from
        // min: 100 to 200 by 40 gives 140 and 180. A mark that would fall on the end is left out,
        // and a step of 0 gives none.
        var places = dividers.dividerPool.GetActiveObjects<Slider>().Select(mark => MathF.Round(min + mark!.Knob!.AnchorMin.X * (max - min)));
        Assert.Equal(at, string.Join(" ", places.Order()));
    }
}
