namespace Orvane.Zarkona.Server;

/// <summary>
/// One day, week or season. A record keeps the number that it belongs to, and asks <see cref="Call.PeriodOf(int, Func{DateTimeOffset, Period})"/>
/// whether another has begun since.
/// </summary>
/// <param name="Next">When the next one starts; later than the end for those that take turns.</param>
readonly record struct Period(int Number, DateTimeOffset Start, DateTimeOffset End, DateTimeOffset Next)
{
    /// <summary>What this period offers, of things that come round in turn.</summary>
    public T Pick<T>(IReadOnlyList<T> rows) => rows[(Number % rows.Count + rows.Count) % rows.Count];

    /// <summary>When an earlier one gave way to the one after it.</summary>
    public DateTimeOffset TurnAfter(int earlier) => Start - (Number - earlier - 1) * (Next - Start);
}

/// <summary>All periods are arithmetic from one Monday, numbered from 1. Each stays the present one until its next one starts.</summary>
static class Calendar
{
    static readonly DateTimeOffset firstMonday = new(2024, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static Period Day(DateTimeOffset now) => Find(now, every: 1, lasts: 1);
    public static Period Week(DateTimeOffset now) => Find(now, every: 7, lasts: 7);

    /// <summary>Leagues are known by a number above 0, also on a machine whose clock stands before the first season.</summary>
    public static Period Season(DateTimeOffset now)
    {
        var season = Find(now, every: 28, lasts: 28);
        return season with { Number = Math.Max(1, season.Number) };
    }

    /// <summary>Monday to Wednesday.</summary>
    public static Period Event(DateTimeOffset now) => Find(now, every: 7, lasts: 3);

    /// <summary>Thursday to Sunday.</summary>
    public static Period Draft(DateTimeOffset now) => Find(now, every: 7, lasts: 4, firstDay: 3);

    static Period Find(DateTimeOffset now, int every, int lasts, int firstDay = 0)
    {
        var first = firstMonday.AddDays(firstDay);
        int passed = (int)Math.Floor((now - first).TotalDays / every);
        var start = first.AddDays(passed * every);
        return new(passed + 1, start, start.AddDays(lasts), start.AddDays(every));
    }
}
