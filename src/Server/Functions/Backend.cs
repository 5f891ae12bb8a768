namespace Orvane.Zarkona.Server;

/// <summary>What all calls share, and the one door through which the world is changed.</summary>
sealed class Backend : IDisposable
{
    [Record("Seed")]
    sealed class WorldSeed
    {
        public long value;
    }

    readonly WaitingLine line;

    public Backend(ServerSettings settings)
    {
        Settings = settings;
        Allowance = new(settings);
        Files = new(settings.ShippedFolder);
        Data = new(settings.ShippedFolder);
        Seasons = new(Data);
        Store = new(settings.DataFolder, settings.Clock);
        line = new(Store);
        Accounts = new(Store);
        Push = new(this);
        Replies = new(Store);
        Seed = Work(call => (call.Records.Find<WorldSeed>(Records.World) ?? DrawSeed(call)).value);
    }

    public ServerSettings Settings { get; }
    public FileLists Files { get; }
    public DataFiles Data { get; }
    public Seasons Seasons { get; }
    public RecordNames RecordNames { get; } = new(typeof(Backend).Assembly.GetTypes());
    public Allowance Allowance { get; }
    public Store Store { get; }
    public Accounts Accounts { get; }
    public PushChannel Push { get; }
    public KeptReplies Replies { get; }

    /// <summary>Drawn once: it makes this world's neighbours and dice.</summary>
    public long Seed { get; }

    /// <summary>
    /// Does work on the world as one transaction, with the records' own rules on the server's clock and data. What it changed
    /// is on the disk, and what it put into the outbox has left, when this returns; after an error neither has happened.
    /// </summary>
    public T Work<T>(Func<Call, T> work)
    {
        var (outbox, result) = Store.Transact(() => Do(work));
        outbox.Send(Push);
        return result;
    }

    /// <summary>The same for those who may be many: they are served in order, and hold no thread while they wait.</summary>
    public async Task<T> WorkInTurn<T>(Func<Call, T> work)
    {
        (Outbox Outbox, T Result) done = (null!, default!);
        await line.Join(() => done = Do(work), () => done.Outbox.Send(Push));
        return done.Result;
    }

    public void Dispose()
    {
        Allowance.Dispose();
        Store.Dispose();
    }

    (Outbox Outbox, T Result) Do<T>(Func<Call, T> work)
    {
        // The time is taken here, so that it never runs backwards from one change to the next.
        var call = new Call(this);
        using var scope = call.Enter();
        var result = work(call);
        call.Records.Save();
        return (call.Outbox, result);
    }

    WorldSeed DrawSeed(Call call)
    {
        var seed = new WorldSeed { value = Settings.Random.Next() };
        call.Records.Add(Records.World, seed);
        return seed;
    }
}
