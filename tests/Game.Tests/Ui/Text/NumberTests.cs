/*
 * Checks how numbers turn into text, and how an animated number counts up to a new value. A plain
 * number keeps its old text until the next frame, so the tests set values, run frames and then
 * read. The culture is fixed for each test and restored afterwards, because group and decimal
 * signs depend on it.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Text;

public sealed class NumberTests : WidgetTest
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this still holds the culture from
    /// before the test.
    /// </summary>
    readonly CultureInfo before = CultureInfo.CurrentCulture;

    public NumberTests() => CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

    public override void Dispose()
    {
        CultureInfo.CurrentCulture = before;
        base.Dispose();
    }

    /// <summary>
    /// Thousands are cut and not rounded: 1,099 gives 1k and 1,234,567 gives 1,234.5k. Numbers
    /// below 1,000, negative ones included, stay in full. A format with a wrong index, an open
    /// brace or an unknown letter is shown as it stands.
    /// </summary>
    [Theory]
    [InlineData("{0}", 1234567, false, "1,234,567")]
    [InlineData("{0}", 999, true, "999")]
    [InlineData("{0}", 1099, true, "1k")]
    [InlineData("{0}", 1234567, true, "1,234.5k")]
    [InlineData("{0}", -5000, true, "-5,000")]
    [InlineData("+{0:D5}!", 42, false, "+00042!")]
    [InlineData("{{{0:D3}}}", 12345, true, "{012.3k}")]
    [InlineData("{1}", 3, false, "{1}")]
    [InlineData("{0", 3, false, "{0")]
    [InlineData("{0:Q}", 3, false, "{0:Q}")]
    public void A_number_is_written_in_its_format_after_the_frame(string format, int value, bool inThousands, string read)
    {
        var number = Build.Number(Root, 7);
        (number.format, number.useKiloFormat, number.value) = (format, inThousands, value);
        Assert.Equal("7", number.text.Text);
        Frames();
        Assert.Equal(read, number.text.Text);
    }

    [Fact]
    public void Several_values_fill_their_places_and_a_wrong_place_is_an_error()
    {
        var number = Copied<UITextInt>(root => Build.Number(root, 0, format: "{0}/{1}"));
        number.SetValueCount(2);
        number.SetMultiValue(0, 3);
        number.SetMultiValue(1, 5_000_000_000L);
        // Two values have the indexes 0 and 1, so 2 is reported as an error and leaves the others
        // alone.
        number.SetMultiValue(2, 1);
        Frames();
        Assert.Equal("3/5,000,000,000", number.text.Text);
        // Counts the expected error and takes it out of the list in one go.
        Assert.Equal(1, Errors.RemoveAll(error => error.StartsWith("Invalid index: 2")));
    }

    [Fact]
    public void A_sleeping_one_is_written_when_it_wakes()
    {
        var roman = Add<UITextIntRoman>();
        (roman.isSleeping, roman.value) = (true, 1994);
        Frames();
        // The frames pass the sleeping number by; setting isSleeping to false writes it at once,
        // without another frame.
        Assert.Equal("0", roman.text.Text);
        roman.isSleeping = false;
        Assert.Equal("MCMXCIV", roman.text.Text);
    }

    [Fact]
    public void Counting_makes_nothing_to_collect()
    {
        var number = Build.Chip(Root, Goods.Thing("Gold")).Number;
        long Count()
        {
            long start = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 200; i++)
            {
                number.value = i * 997;
                number.UpdateText();
            }
            return GC.GetAllocatedBytesForCurrentThread() - start;
        }
        // The first round may allocate while code is compiled and buffers grow; only the second is
        // held to zero.
        Count();
        Assert.Equal(0, Count());
    }

    [Fact]
    public void A_short_count_does_not_dawdle_and_a_press_or_a_new_value_ends_a_long_one()
    {
        var number = Build.Number(Root, 0);
        var count = number.GameObject.AddComponent<UITextIntAnim>();
        Listen((count.onValueChangeStart, "start"), (count.onValueChangeEnd, "end"));
        number.value = 3;
        FrameLoop.Run(0.4);
        // While it counts, value gives the number reached so far and not the target.
        Assert.Equal(1, number.value);
        FrameLoop.Run(0.45);
        Assert.Equal((3, "start end"), (number.value, Heard()));

        number.value = 1003;
        FrameLoop.Run(0.75);
        // Half of the way from 3 to 1,003 is 503, so a count of a thousand is still running when
        // the tap ends it.
        Assert.InRange(number.value, 480, 520);
        Finger.Tap(Root);
        Assert.Equal((1003, "start end"), (number.value, Heard()));

        number.value = 0;
        Frames(5);
        number.value = 50;
        Frames();
        // The second value comes while the first count runs. That count ends with its own event,
        // and the number goes straight to 50.
        Assert.Equal((50, "start end start end"), (number.value, Heard()));

        number.value = 900;
        number.GameObject.SetActive(false);
        // A hidden number cannot go on counting, so it takes its final value at once.
        Assert.Equal(900, number.value);
    }

    /// <summary>
    /// 5 is the number from which the count to 6 began, and 40 is set with its callback off. Either
    /// way the running count gets no change event, yet it must stop and not write over the new
    /// value.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(40, false)]
    public void A_count_gives_way_to_a_value_that_raises_no_event(int newValue, bool sendCallback)
    {
        var number = Build.Number(Root, 5).Counting();
        number.value = 6;
        Frames(2);
        number.SetValue(newValue, sendCallback);
        FrameLoop.Run(1);
        Assert.Equal($"{newValue}", number.text.Text);
    }
}
