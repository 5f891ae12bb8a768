/*
 * Checks the text that TimeUtil makes of a number of seconds in each format, with the unit names
 * in English.
 */
using Format = TimeUtil.TimeSpanFormat;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public class DurationTests
{
    /// <summary>
    /// The closest formats round up: 3541 seconds are 59 minutes and 1 second and show as 60 min.
    /// Mixed does so from some point within the second day: 97200 seconds (27 hours) give 2 d, but
    /// 86580 still 1 d 00:03:00. LettersFull leaves out the seconds once there are days.
    /// </summary>
    [Theory]
    [InlineData(0, Format.LettersClosest, "< 1 min")]
    [InlineData(3541, Format.LettersClosest, "60 min")]
    [InlineData(3600, Format.LettersClosest, "1 h")]
    [InlineData(86401, Format.SingleLetterClosest, "2 d")]
    [InlineData(86401, (Format)9, "2 d")]
    [InlineData(3599, Format.NumericMinute, "59:59")]
    [InlineData(3723, Format.NumericMinute, "01:02:03")]
    [InlineData(86700, Format.NumericMinute, "1 d 00:05:00")]
    [InlineData(97200, Format.Mixed, "2 d")]
    [InlineData(86580, Format.Mixed, "1 d 00:03:00")]
    [InlineData(190981, Format.NumericDay, "2 d 05:03:01")]
    [InlineData(18181, Format.NumericHour, "05:03:01")]
    [InlineData(190981, Format.LettersFull, "2 d 5 h 3 min")]
    [InlineData(61, Format.LettersFull, "1 min 1 s")]
    [InlineData(86460, Format.SingleLetter, "1 d")]
    [InlineData(3660, Format.SingleLetter, "1 h 1 min")]
    [InlineData(-5, Format.SingleLetter, "-5 s")]
    public void Each_format_shows_what_it_should(int seconds, Format format, string expected) =>
        Assert.Equal(expected, TimeUtil.GetTimeSpanString(TimeSpan.FromSeconds(seconds), format));

    /// <summary>
    /// 90061 seconds are 25 hours, 1 minute and 1 second.
    /// </summary>
    [Fact]
    public void Hours_go_on_beyond_a_day() => Assert.Equal("25:01:01", TimeUtil.SecTo24HrFormat(90061));
}
