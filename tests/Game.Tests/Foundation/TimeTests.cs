/*
 * Checks how TimeUtil reads the times sent over the wire and writes them back.
 */
namespace Orvane.Game.Tests.Foundation;

public class TimeTests
{
    /// <summary>
    /// The parsed value keeps its offset, but writing turns it into UTC: 03:04 at +01:00 becomes
    /// 02:04. Decimals are cut to three, not rounded, so .6789012 becomes .678.
    /// </summary>
    [Theory]
    [InlineData("2000-01-02T03:04:05Z", "2000-01-02T03:04:05.000+00:00", 0)]
    [InlineData("2000-01-02T03:04:05.6Z", "2000-01-02T03:04:05.600+00:00", 0)]
    [InlineData("2000-01-02T03:04:05.6789012+01:00", "2000-01-02T02:04:05.678+00:00", 60)]
    [InlineData("2000-01-02T03:04:05.678+0100", "2000-01-02T02:04:05.678+00:00", 60)]
    public void Wire_times_keep_their_offset_and_are_written_in_utc(string text, string written, int offset)
    {
        var time = TimeUtil.ParseTime(text)!.Value;
        Assert.Equal(offset, time.Offset.TotalMinutes);
        Assert.Equal(written, TimeUtil.DateTimeToString(time));
    }

    /// <summary>
    /// A time without an offset is refused, and so are eight decimals, one more than the seven that
    /// ticks can hold.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("in a minute")]
    [InlineData("2000-01-02T03:04:05")]
    [InlineData("2000-01-02T03:04:05.67890123Z")]
    public void Unreadable_times_give_no_value(string text) => Assert.Null(TimeUtil.ParseTime(text));
}
