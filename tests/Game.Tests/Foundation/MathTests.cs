/*
 * Checks the numeric helpers: rounding, tables, comparisons, colours and curves. Most tests are
 * pure calls with given inputs and results; only the curve test needs a scene object to carry its
 * component.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

public class MathTests
{
    [Fact]
    public void Rounding_goes_up_and_stops_at_the_ends()
    {
        // Halves go towards positive infinity: 2.5 becomes 3, but -2.5 becomes -2. The conversions
        // below stop at the ends of the target type instead of wrapping around.
        Assert.Equal((3, -2), (MathUtil.RoundToInt(2.5f), MathUtil.RoundToInt(-2.5f)));
        Assert.Equal((-3, -3000000000, long.MaxValue, long.MinValue),
            (MathUtil.FloorToLong(-2.5), MathUtil.FloorToLong(-3000000000.5), MathUtil.FloorToLong(1e19), MathUtil.FloorToLong(-1e19)));
        Assert.Equal(int.MaxValue, MathUtil.LongToInt(long.MaxValue));
        Assert.Equal(1.24f, MathUtil.Round(1.235f, 2));
    }

    /// <summary>
    /// Between two points the value is linear: 15 lies halfway from (10, 100) to (20, 200) and
    /// gives 150. Outside the table the nearest end holds, so -5 gives 0 and 50 gives 200.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(2.5f, 25)]
    [InlineData(10, 100)]
    [InlineData(15, 150)]
    [InlineData(50, 200)]
    public void Tables_are_read_between_their_points(float x, float y) =>
        Assert.Equal(y, MathUtil.GetInterpolationValue([new(0, 0), new(10, 100), new(20, 200)], x), 3);

    /// <summary>
    /// The last point not above x decides, so 10 already gives 2 and 19 still does. Below the first
    /// point its value holds.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(10, 2)]
    [InlineData(19, 2)]
    [InlineData(25, 3)]
    public void Steps_hold_until_the_next(int x, int y) =>
        Assert.Equal(y, MathUtil.GetStepFunctionValue([new(0, 1), new(10, 2), new(20, 3)], x));

    [Fact]
    public void Conditions_compare_by_code()
    {
        var codes = Enumerable.Range(0, 7).Select(code => (MathUtil.Comparator)code);
        // The place in each list is the code, from 0 to 6. Code 5 holds for both pairs, codes 2
        // and 6 for neither.
        Assert.Equal([false, true, false, false, true, true, false], codes.Select(code => MathUtil.IsMatchCondition(1, 2, code)));
        Assert.Equal([true, false, false, true, false, true, false], codes.Select(code => MathUtil.IsMatchCondition(2, 2, code)));
    }

    /// <summary>
    /// Hue is a share of the full circle. For 336699 the largest channel is 153 and the smallest
    /// 51: brightness 153/255 = 0.6, saturation 102/153 = 0.6667, hue 210/360 = 0.5833.
    /// </summary>
    [Theory]
    [InlineData(0x00FF00, 1 / 3f, 1, 1)]
    [InlineData(0xFF0000, 0, 1, 1)]
    [InlineData(0xFF0080, 0.9163f, 1, 1)]
    [InlineData(0x336699, 0.5833f, 0.6667f, 0.6f)]
    [InlineData(0x000000, 0, 0, 0)]
    public void Colours_there_and_back(uint rgb, float h, float s, float b)
    {
        var hsb = HSBColor.FromColor(Color.Hex(rgb));
        Assert.Equal((h, s, b), (MathF.Round(hsb.h, 4), MathF.Round(hsb.s, 4), MathF.Round(hsb.b, 4)), new Near());
        Assert.Equal((Color32)Color.Hex(rgb), (Color32)hsb.ToColor());
    }

    [Fact]
    public void A_grey_has_no_hue_to_strengthen() => Assert.Equal(Color.Hex(0x808080), ColorUtil.WithSaturation(Color.Hex(0x808080), 1));

    /// <summary>
    /// Two straight pieces of 10 each make a length of 20. Distance 15 uses up the first and goes 5
    /// up the second, to (10, 5); distances outside 0 to 20 stop at the ends.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(5, 5, 0)]
    [InlineData(15, 10, 5)]
    [InlineData(99, 10, 10)]
    public void A_curve_is_walked_by_distance(float distance, float x, float y)
    {
        var curve = new GameObject("Path").AddComponent<BezierCurve>();
        curve.SetAnchors([new(new(0, 0, 0)), new(new(10, 0, 0)), new(new(10, 10, 0))]);
        Assert.True(Vector3.Distance(new(x, y, 0), BezierCurveUtil.GetPointAtDistance(curve, distance)) < 0.01f);
        Assert.Equal(20, curve.GetLength(), 2);
        Assert.Equal(Vector3.Zero, BezierCurveUtil.GetPointAtDistance(null, distance));
    }

    sealed class Near : IEqualityComparer<(float, float, float)>
    {
        public bool Equals((float, float, float) a, (float, float, float) b) =>
            MathUtil.NearlyEquals(new(a.Item1, a.Item2, a.Item3), new Vector3(b.Item1, b.Item2, b.Item3), 1e-6f);

        /// <summary>
        /// Values within the tolerance count as equal, so they must share a hash; a constant is the
        /// simple way to keep that rule.
        /// </summary>
        public int GetHashCode((float, float, float) value) => 0;
    }
}
