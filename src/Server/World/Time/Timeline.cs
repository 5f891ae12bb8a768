namespace Orvane.Zarkona.Server;

/// <summary>
/// Remembers the days that the world has lived through, so that it knows where it was when its clock went ahead and was set
/// back. Whatever names a later time than now was written in between: see <see cref="Call.PeriodOf(int, Func{DateTimeOffset, Period})"/>.
/// </summary>
[Record("Timeline")]
sealed class Timeline
{
    const int DaysKept = 30;

    static readonly TimeSpan step = TimeSpan.FromMinutes(5);

    /// <summary>The time of the last call: to a few minutes, so that most reads write nothing, but always of the right day.</summary>
    public DateTimeOffset latest;

    /// <summary>The starts of those on which anybody was here, in order.</summary>
    public List<DateTimeOffset> days = [];

    /// <summary>The last one before the clock went ahead; the day on which it was set back when that is not known.</summary>
    public DateTimeOffset lastBeforeLeap;

    public void Note(DateTimeOffset now)
    {
        var today = Calendar.Day(now).Start;
        // In a world that has not kept its time before, whatever lies ahead counts as a leap too.
        bool isSetBack = now < latest || latest == default;
        if (isSetBack)
        {
            days.RemoveAll(day => day > today);
            lastBeforeLeap = days.LastOrDefault(today);
        }
        if (days.LastOrDefault() != today)
            days = [.. days.TakeLast(DaysKept - 1), today];
        else if (!isSetBack && now - latest < step)
            return;
        latest = now;
    }
}
