/*
 * Checks the fixed-point number type, which keeps its value as a 64-bit integer in steps of
 * 1/2^32, and the helpers and stats built on it. Basic arithmetic is compared with exact 128-bit
 * integers and powers with doubles, over random inputs; limits, rounding, curves and stats use
 * chosen cases. Results are mostly compared by raw value, so that a deviation of a single step
 * shows.
 */
using System.Text.Json;
using Orvane.Util;

namespace Orvane.Game.Tests.Board;

public class Fix64Tests
{
    /// <summary>
    /// Shared by the tests that need random inputs, so the values each one gets depend on which ran
    /// before.
    /// </summary>
    static readonly RandomUtil.Generator random = new(4711);

    static long RandomRaw()
    {
        // Joins two 32-bit halves; the cast to uint keeps a negative lower half from overwriting
        // the upper one. The shift by 0 to 62 then spreads the results from huge to tiny while
        // keeping the sign, so both overflow and rounding are reached.
        long wide = ((long)random.Range(int.MinValue, int.MaxValue) << 32) | (uint)random.Range(int.MinValue, int.MaxValue);
        return wide >> random.Range(0, 63);
    }

    /// <summary>
    /// Results out of range stop at the nearest limit and don't wrap around.
    /// </summary>
    static long Saturate(Int128 value) => (long)Int128.Clamp(value, long.MinValue, long.MaxValue);

    [Fact]
    public void Arithmetic_agrees_with_wide_integers()
    {
        for (int i = 0; i < 200_000; i++)
        {
            long a = RandomRaw(), b = RandomRaw();
            var (x, y) = (Fix64.FromRaw(a), Fix64.FromRaw(b));
            Assert.Equal(Saturate((Int128)a + b), (x + y).RawValue);
            Assert.Equal(Saturate((Int128)a - b), (x - y).RawValue);
            // The shift rounds products down, also below zero: raw -1 times raw 1 gives raw -1 and
            // not 0.
            Assert.Equal(Saturate((Int128)a * b >> 32), (x * y).RawValue);
            if (b == 0)
                continue;
            Int128 dividend = Int128.Abs(a) << 32, divisor = Int128.Abs(b);
            // Division rounds to the nearest step with halves away from zero, hence the work on
            // magnitudes with the sign put back afterwards. Raw 1 divided by two is half a step,
            // and (2^33 + 2^33) / 2^34 makes it 1.
            Int128 rounded = (2 * dividend + divisor) / (2 * divisor);
            Assert.Equal(Saturate((a < 0) != (b < 0) ? -rounded : rounded), (x / y).RawValue);
        }
    }

    [Fact]
    public void The_ends_of_the_range_hold()
    {
        var least = Fix64.FromRaw(1);
        // The positive counterpart of the minimum is one step above the maximum, so division and
        // negation both have to stop there.
        Assert.Equal(Fix64.MaxValue, Fix64.MinValue / -1);
        Assert.Equal(Fix64.MinValue, Fix64.MinValue / 1);
        Assert.Equal(Fix64.MaxValue, Fix64.MaxValue / least);
        Assert.Equal(Fix64.MinValue, Fix64.MaxValue / -least);
        Assert.Equal(Fix64.MaxValue, -Fix64.MinValue);
        Assert.Equal(Fix64.MaxValue, Fix64.Ceiling(Fix64.MaxValue));
        // In plain long arithmetic the smallest value modulo -1 can overflow, so this pair needs
        // care of its own.
        Assert.Equal(Fix64.Zero, Fix64.MinValue % -least);
        Assert.Throws<DivideByZeroException>(() => Fix64.One / 0);
    }

    /// <summary>
    /// One percent is 42949672.96 steps and rounds up; 16 percent is 687194767.36 and rounds down.
    /// </summary>
    [Theory]
    [InlineData(1, 42949673)]
    [InlineData(16, 687194767)]
    [InlineData(110, 4724464026)]
    [InlineData(200, 8589934592)]
    public void Percent_rounds_to_the_nearest_value(int percent, long raw) => Assert.Equal(raw, Fix64Util.Percent(percent).RawValue);

    [Fact]
    public void Rounding_to_whole_numbers()
    {
        var half = Fix64Util.Ratio(1, 2);
        // One step above two, so the smallest possible fraction already counts.
        Assert.Equal(3, Fix64Util.CeilToInt(Fix64.FromRaw(8589934593)));
        Assert.Equal(-1, Fix64Util.FloorToInt(-half));
        // Exact halves go to the even neighbour: 2.5 to 2, 3.5 to 4. A single step more, as below,
        // rounds up to 3.
        Assert.Equal([2, 4, -2, 0], new[] { 2 + half, 3 + half, -2 - half, -half }.Select(Fix64Util.RoundToInt));
        Assert.Equal(3, Fix64Util.RoundToInt(2 + half + Fix64.FromRaw(1)));
    }

    [Fact]
    public void Powers_follow_the_curve()
    {
        for (int i = 0; i < 20_000; i++)
        {
            // Adding one step keeps the base above zero, as a negative base has no real power for
            // most fractional exponents.
            var value = Fix64.FromRaw(Math.Abs(RandomRaw()) + 1);
            var exponent = Fix64Util.Range(random, -3, 3);
            double expected = Math.Clamp(Math.Pow((double)value, (double)exponent), 0, (double)Fix64.MaxValue);
            double actual = (double)Fix64.Pow(value, exponent);
            // The relative part covers large results. The fixed part is slightly more than one
            // step, about 2.3e-10, which is as fine as small results can be.
            Assert.InRange(Math.Abs(actual - expected), 0, expected * 1e-12 + 3e-10);
        }
    }

    [Fact]
    public void Powers_of_zero_and_whole_exponents()
    {
        var threeHalves = Fix64Util.Ratio(3, 2);
        Assert.Equal(Fix64.One, Fix64.Pow(0, 0));
        Assert.Equal(Fix64.Zero, Fix64.Pow(0, threeHalves));
        // Whole exponents must match plain multiplication exactly and also work for a negative
        // base. The fractional one further down is rounded first, as it is only close to 8.
        Assert.Equal(threeHalves * threeHalves, Fix64.Pow(threeHalves, 2));
        Assert.Equal(-27, (int)Fix64.Pow(-3, 3));
        Assert.Equal(Fix64Util.Ratio(1, 4), Fix64.Pow(2, -2));
        Assert.Equal(8, (int)Fix64.Round(Fix64.Pow(4, threeHalves)));
    }

    [Fact]
    public void Seeded_ranges_cost_two_draws_or_none()
    {
        var generator = new RandomUtil.Generator(1);
        // Equal limits leave nothing to choose and cost no roll. Otherwise each value costs two,
        // with the lower limit included and the upper one excluded.
        Assert.Equal(5, Fix64Util.Range(generator, 5, 5));
        Assert.Equal(0, generator.numRolls);
        for (int i = 1; i <= 1000; i++)
        {
            var value = Fix64Util.Range(generator, -2, 3);
            Assert.True(value >= -2 && value < 3);
            Assert.Equal(2 * i, generator.numRolls);
        }
    }

    /// <summary>
    /// Beyond the last point the curve follows the slope of its first segment, so 30 gives 30.
    /// Clamping holds it to that segment's end values, so 30 gives 10 and not the 0 of the last
    /// point.
    /// </summary>
    [Theory]
    [InlineData(5, false, 5)]
    [InlineData(15, false, 5)]
    [InlineData(30, false, 30)]
    [InlineData(30, true, 10)]
    [InlineData(-5, false, -5)]
    [InlineData(-5, true, 0)]
    public void Curves_go_on_along_their_first_segment(int input, bool clamp, int expected)
    {
        (Fix64, Fix64)[] points = [(0, 0), (10, 10), (20, 0)];
        Assert.Equal(expected, Fix64Util.LinearInterpolatePoints(points, input, clamp));
    }

    /// <summary>
    /// An additive percentage of -3 means minus 300 percent: 5 * (1 - 3) = -10. Adding 200 gives
    /// 190, so the lower limit of 0 applies only after the bonus. A maximum of 0 means no upper
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(5, -3, 0, 0, 0)]
    [InlineData(5, -3, 200, 100, 100)]
    [InlineData(5, -3, 200, 0, 190)]
    [InlineData(7, 0, 0, 0, 7)]
    public void Stats_apply_percentages_then_bonus_then_limits(int baseValue, int additive, int flat, int max, int expected) =>
        Assert.Equal(expected, new StatsInt(baseValue) { additivePercentage = additive, flatBonus = flat, maxValue = max });

    [Fact]
    public void Stats_round_down_and_tell_of_every_setting()
    {
        var stat = new StatsInt(7);
        int calls = 0;
        stat.onValueChanged += () => calls++;
        stat.multiplierPercentage = Fix64Util.Percent(50);
        // Setting the value it already has still raises the event, hence two calls. Half of 7 is
        // 3.5, which becomes 3.
        stat.baseValue = 7;
        Assert.Equal((3, 2), (stat.value, calls));
    }

    [Fact]
    public void Json_keeps_every_bit()
    {
        // This raw value needs more digits than a double can hold, so a detour through floating
        // point would show. Unknown properties are skipped when reading.
        var value = Fix64.FromRaw(-6148914691236517205);
        Assert.Equal("""{"rawValue":-6148914691236517205}""", JsonSerializer.Serialize(value));
        Assert.Equal(value, JsonSerializer.Deserialize<Fix64>("""{"other":[1],"rawValue":-6148914691236517205}"""));
        Assert.Equal("1.5", Fix64Util.Ratio(3, 2).ToString());
    }
}
