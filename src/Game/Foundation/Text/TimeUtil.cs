using System.Globalization;
using Orvane.Engine;
using Orvane.Zarkona;

/// <summary>How points in time are written for peers and files, read back, and shown to the player.</summary>
public static partial class TimeUtil
{
    const string WireFormat = @"yyyy-MM-dd\THH:mm:ss.fffzzz";

    static readonly string[] readable =
    [
        @"yyyy-MM-dd\THH:mm:sszzz", @"yyyy-MM-dd\THH:mm:ss.fzzz", @"yyyy-MM-dd\THH:mm:ss.ffzzz", WireFormat,
        @"yyyy-MM-dd\THH:mm:ss.ffffzzz", @"yyyy-MM-dd\THH:mm:ss.fffffzzz", @"yyyy-MM-dd\THH:mm:ss.ffffffzzz",
        @"yyyy-MM-dd\THH:mm:ss.fffffffzzz", "yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm:ss.",
    ];

    /// <summary>Always in UTC, as in 2000-01-02T03:04:05.678+00:00.</summary>
    public static string DateTimeToString(DateTimeOffset dateTime) =>
        dateTime.ToUniversalTime().ToString(WireFormat, CultureInfo.InvariantCulture);

    /// <summary>Keeps the offset as written; a text without one is device time. An unreadable text is logged and gives no value.</summary>
    public static DateTimeOffset? ParseTime(string? dateTimeString)
    {
        try
        {
            return DateTimeOffset.ParseExact(dateTimeString?.Replace("Z", "+0000") ?? "", readable, CultureInfo.InvariantCulture, DateTimeStyles.None);
        }
        catch (Exception error) when (error is FormatException or ArgumentException)
        {
            Log.Error($"{error.Message} Failed Parse: {dateTimeString}");
            return null;
        }
    }

    public static string GetTimeNowServerFormat(int daysOffset) => DateTimeToString(ServerTime.Now.AddDays(daysOffset));

    /// <summary>In the offset that the server wrote.</summary>
    public static DateTimeOffset GetServerTimeNow() => ServerScope.Current?.Now ?? Orvane.ServerTimeSubManager.serverTimeNow;

    /// <summary>Negative for what lies behind.</summary>
    public static TimeSpan GetTimeSpanFromServerNow(DateTimeOffset localTime) => localTime - ServerTime.Now;

    public static DateTimeOffset GetLastMonthUTC() => ServerTime.Now.AddMonths(-1);

    /// <summary>In the device's zone and language.</summary>
    public static string ToLocalTimeString(DateTimeOffset dateTime) => dateTime.ToLocalTime().ToString("MMM dd yyyy HH:mm:ss", CultureInfo.CurrentCulture);

    public static DateTime UnixTimeStampToDateTime(double unixTimeStamp) => DateTime.UnixEpoch.AddSeconds(unixTimeStamp).ToLocalTime();

    /// <summary>Seconds since 1970 by the clock's hands, whatever zone they are meant in.</summary>
    public static long TotalSeconds(DateTime dateTime) => (dateTime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>Weeks count from 1, days from 0.</summary>
    public static int GetWeek(int day) => day / 7 + 1;

    public static int GetSecondsFromDays(int numDays) => numDays * 86400;
}
