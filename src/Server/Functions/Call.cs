using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server;

/// <summary>The world at one moment, while one call is answered. Features reach everything they share through it.</summary>
sealed class Call
{
    /// <summary>Being there is written down only so often, so that most reads write nothing.</summary>
    static readonly TimeSpan seenStep = TimeSpan.FromMinutes(5);

    Dice? luck;

    public Call(Backend backend)
    {
        Backend = backend;
        // Times travel and are kept in whole milliseconds.
        Now = DateTimeOffset.FromUnixTimeMilliseconds(backend.Settings.Clock.GetUtcNow().ToUnixTimeMilliseconds());
        Records = new(Store, backend.RecordNames, Now);
        People = new(this);
    }

    public Backend Backend { get; }
    public Store Store => Backend.Store;

    /// <summary>The same moment for the whole call.</summary>
    public DateTimeOffset Now { get; }

    public Records Records { get; private set; }
    public People People { get; private set; }
    public Outbox Outbox { get; private set; } = new();
    public ReplyKeys Reply { get; } = [];
    public Post Post => new(this);
    public ArenaData Season => Backend.Seasons.At(Now).Ladder;
    public WorldData World => Backend.Data.Own<WorldData>();

    /// <summary>For what may come out differently each time.</summary>
    public Dice Luck => luck ??= new(Backend.Settings.Random.NextInt64());

    /// <summary>For what must come out the same again: the same purpose and numbers give the same rolls in this world.</summary>
    public Dice Dice(string purpose, params ReadOnlySpan<long> numbers) => new(Backend.Seed, purpose, numbers);

    /// <summary>The player is here: the records' own rules answer for them, and their world is brought up to now.</summary>
    /// <exception cref="ArgumentException">There is no such player.</exception>
    public Person Visit(uint uid)
    {
        var me = People.Find(uid) is { IsNeighbour: false } found ? found : throw new ArgumentException($"There is no player {uid}.");
        Records.Get<Timeline>(Records.World).Note(Now);
        me.TakeSeat();
        me.CatchUp();
        if (Now - me.Standing.seen >= seenStep)
            me.Standing.seen = Now;
        return me;
    }

    /// <summary>
    /// The period to which a record belongs that names this one. One from the future was written while the clock was ahead:
    /// it counts as of the last period before that, and is closed and filled anew when the next one begins. If the clock
    /// was right then and is wrong now, the record is found as it was when that is mended.
    /// </summary>
    public int PeriodOf(int number, Func<DateTimeOffset, Period> calendar) =>
        number <= calendar(Now).Number ? number : calendar(Records.Get<Timeline>(Records.World).lastBeforeLeap).Number;

    /// <summary>The same for a record that keeps a time.</summary>
    public int PeriodOf(DateTimeOffset time, Func<DateTimeOffset, Period> calendar) => PeriodOf(calendar(time).Number, calendar);

    /// <summary>How long ago that was. A time that lies ahead was written while the clock was, and is long past: nobody waits until it comes.</summary>
    public TimeSpan Since(DateTimeOffset time) => time <= Now ? Now - time : TimeSpan.MaxValue;

    internal ServerScope Enter() => new(Now, Backend.Data.Get);

    /// <summary>Undoes everything so far: rows, records, pushes and the answer.</summary>
    internal void StartOver()
    {
        Store.StartOver();
        Records = new(Store, Backend.RecordNames, Now);
        People = new(this);
        Outbox = new();
        Reply.Clear();
    }
}
