using System.Globalization;
using Orvane.Engine;

/// <summary>How points in time are written for peers and files, and read back.</summary>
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
    public static DateTimeOffset? ParseTime(string dateTimeString)
    {
        try
        {
            return DateTimeOffset.ParseExact(dateTimeString.Replace("Z", "+0000"), readable, CultureInfo.InvariantCulture, DateTimeStyles.None);
        }
        catch (FormatException error)
        {
            Log.Error($"{error.Message} Failed Parse: {dateTimeString}");
            return null;
        }
    }
}
