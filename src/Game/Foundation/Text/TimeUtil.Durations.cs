using Orvane.Mordrel.Localize;

public static partial class TimeUtil
{
    /// <summary>How a duration is shown; anything else than these is shown as <see cref="LettersClosest"/>.</summary>
    public enum TimeSpanFormat
    {
        /// <summary>2 d 05:03:01, or 05:03:01 within a day.</summary>
        NumericDay = 0,
        NumericHour = 1,

        /// <summary>The largest unit and the next two.</summary>
        LettersFull = 2,

        /// <summary>The largest unit alone, counted up when anything smaller is left.</summary>
        LettersClosest = 3,

        /// <summary>Digits while the hours are 0, else the largest unit.</summary>
        Mixed = 4,

        /// <summary>03:01 within an hour, else as <see cref="NumericDay"/>.</summary>
        NumericMinute = 5,
        SingleLetterClosest = 6,

        /// <summary>The largest unit and, when there is any of it, the next one.</summary>
        SingleLetter = 7,
    }

    public static string GetTimeSpanString(TimeSpan timeSpan, TimeSpanFormat format)
    {
        var (d, h, m, s) = (timeSpan.Days, timeSpan.Hours, timeSpan.Minutes, timeSpan.Seconds);
        return format switch
        {
            TimeSpanFormat.NumericDay or TimeSpanFormat.NumericHour => Digits(d, h, m, s),
            TimeSpanFormat.NumericMinute => d <= 0 && h < 1 ? $"{m:00}:{s:00}" : Digits(d, h, m, s),
            TimeSpanFormat.Mixed => GetTimeSpanString(timeSpan, h >= 1 ? TimeSpanFormat.LettersClosest : TimeSpanFormat.NumericMinute),
            TimeSpanFormat.LettersFull =>
                d >= 1 ? Words((d, Days), (h, Hours), (m, Minutes))
                : h >= 1 ? Words((h, Hours), (m, Minutes), (s, Seconds))
                : m >= 1 ? Words((m, Minutes), (s, Seconds))
                : Words((s, Seconds)),
            TimeSpanFormat.SingleLetter =>
                d >= 1 ? LargestTwo((d, Days), (h, Hours))
                : h >= 1 ? LargestTwo((h, Hours), (m, Minutes))
                : m >= 1 ? LargestTwo((m, Minutes), (s, Seconds))
                : Words((s, Seconds)),
            _ => d >= 1 ? Words((h != 0 || m != 0 || s != 0 ? d + 1 : d, Days))
                : h >= 1 ? Words((m != 0 || s != 0 ? h + 1 : h, Hours))
                : m >= 1 ? Words((s != 0 ? m + 1 : m, Minutes))
                : "< " + Words((1, Minutes)),
        };
    }

    public static string GetTimeSpanStringShort(TimeSpan timeSpan) => GetTimeSpanString(timeSpan, TimeSpanFormat.LettersClosest);

    /// <summary>Hours go on beyond 23.</summary>
    public static string SecTo24HrFormat(int totalSeconds) => $"{totalSeconds / 3600:00}:{totalSeconds % 3600 / 60:00}:{totalSeconds % 60:00}";

    static string Days => ScriptLocalization.Time.TimeSpanDays;
    static string Hours => ScriptLocalization.Time.TimeSpanHours;
    static string Minutes => ScriptLocalization.Time.TimeSpanMinutes;
    static string Seconds => ScriptLocalization.Time.TimeSpanSeconds;

    static string Digits(int d, int h, int m, int s) => (d > 0 ? Words((d, Days)) + " " : "") + $"{h:00}:{m:00}:{s:00}";

    static string LargestTwo((int Number, string) first, (int Number, string) second) => second.Number < 1 ? Words(first) : Words(first, second);

    static string Words(params ReadOnlySpan<(int Number, string Unit)> groups)
    {
        var parameters = new object?[groups.Length * 2];
        for (int i = 0; i < groups.Length; i++)
            (parameters[i * 2], parameters[i * 2 + 1]) = (groups[i].Number, groups[i].Unit);
        return new StringParamLoc($"Time/TimeSpan{groups.Length}", parameters);
    }
}
