using Orvane.Util;
using Orvane.Zarkona.Arena;

namespace Orvane.Zarkona.Server;

/// <summary>Where somebody sits in a guild.</summary>
sealed record Membership(DbGuildSimple Guild, int Rank);

/// <summary>Somebody in the world, for the time of one call. What is changed in a real player's records is saved with the call.</summary>
class Person(Call call, uint uid)
{
    /// <summary>What lists show of a player. They name whole guilds, and to read all heroes of those would hold everybody up.</summary>
    sealed class Face
    {
        public string? id, playerName;
        public int teamLvl;
        public CosmeticsManager? cosmetics;
    }

    Ledger? ledger;
    Face? face;
    bool isCaughtUp;

    public uint Uid => uid;
    public virtual bool IsNeighbour => false;
    public virtual bool IsOnline => call.Backend.Push.IsOnline(uid);

    /// <summary>What the player's own client knows.</summary>
    public virtual PlayerData Data => call.Records.Find<PlayerData>(uid)!;

    public virtual string? Id => Shown.id;

    public virtual string? Name => Shown.playerName;

    public virtual int TeamLevel => Shown.teamLvl;

    public Standing Standing => Own<Standing>();
    public Lineups Teams => Own<Lineups>().BegunFor(Data);
    public Ledger Ledger => ledger ??= new(this, call);
    public History History => new(this, call);

    /// <summary>The arena of the present trophies.</summary>
    public ArenaTier Arena => call.Season.GetArenaTierByTrophy(Standing.trophies)!;

    public bool IsShielded => Standing.shield > call.Now;
    public bool IsNameHighlighted => !IsNeighbour && Shown.cosmetics?.IsHaveNameHighlight() == true;
    public bool IsPastLessons => Data.tutorialState?.IsBasicTutorialDone() ?? true;

    /// <summary>Copies of the heroes whom attackers meet, by place.</summary>
    public List<PlayerUnitData?> Defence => Lineups.Field(Data, Teams.defence);

    public Membership? Guild => Features<IKnowsGuilds>.All.Select(knows => knows.Find(this, call)).FirstOrDefault(seat => seat != null);

    protected Call Call => call;

    Face Shown => call.Records.FindLent<PlayerData>(uid) is { } data
        ? new() { id = data.id, playerName = data.playerName, teamLvl = data.teamLvl, cosmetics = data.cosmetics }
        : face ??= FullSerializerUtil.Deserialize<Face>(call.Records.TextOf<PlayerData>(uid).Json)!;

    /// <summary>What else the server keeps of them, and their client need not know.</summary>
    public virtual T Own<T>() where T : class, new() => call.Records.Get<T>(uid);

    /// <summary>Tells every feature.</summary>
    public virtual void Did(Deed deed) => AsCurrent(() =>
    {
        foreach (var feature in Features<IHears>.All)
            feature.Hear(this, deed, call);
    });

    /// <summary>Happens by itself for the caller; whoever changes another real player does it first.</summary>
    public void CatchUp()
    {
        if (isCaughtUp || IsNeighbour)
            return;
        isCaughtUp = true;
        AsCurrent(() =>
        {
            foreach (var missed in Features<ICatchesUp>.All.SelectMany(feature => feature.CatchUp(this, call)).OrderBy(static missed => missed.At))
                missed.Happen();
        });
    }

    /// <summary>Trophies never fall below none; the answer is by how many they did move.</summary>
    public int AddTrophies(int count)
    {
        var (standing, progress) = (Standing, Data.arenaProgress!);
        int before = standing.trophies;
        int bestTier = call.Season.GetArenaTierByTrophy(standing.highest)!.tier;
        standing.trophies = Math.Max(0, before + count);
        standing.highest = Math.Max(standing.highest, standing.trophies);
        progress.seasonTopMmr = Math.Max(progress.seasonTopMmr, standing.trophies);
        (progress.seasonTopTier, progress.seasonTopSubTier) = StepOf(progress.seasonTopMmr);
        (progress.lifetimeTopTier, progress.lifetimeTopSubTier) = StepOf(standing.highest);
        if (CurrentPlayer.uid == uid)
            TakeSeat();
        for (int tier = bestTier + 1; tier <= progress.lifetimeTopTier; tier++)
            Did(new ReachedArena(tier));
        return standing.trophies - before;
    }

    /// <summary>Makes the records' own rules answer for this person.</summary>
    internal void TakeSeat() => (CurrentPlayer.data, CurrentPlayer.season, CurrentPlayer.trophies) = (Data, call.Season, Standing.trophies);

    void AsCurrent(Action work)
    {
        uint other = CurrentPlayer.uid;
        TakeSeat();
        work();
        if (other != 0)
            call.People.Find(other)!.TakeSeat();
    }

    (int Tier, int SubTier) StepOf(int trophies)
    {
        var arena = call.Season.GetArenaTierByTrophy(trophies)!;
        return (arena.tier, arena.subNodes?.LastOrDefault(step => step.trophies <= trophies)?.subTier ?? 0);
    }
}
