namespace Orvane.Zarkona.Server;

/// <summary>Finds somebody to fight: of about the same trophies, not one of the last few, and no guild mate.</summary>
[Record("Rivals")]
sealed class Rivals
{
    const int Remembered = 5;
    const int Nearest = 10;
    const int PlayersLookedAt = 20;
    /// <summary>How far a real defence may be from the strength of the neighbours around it.</summary>
    const double Fairness = 0.1;

    public int searches;
    public List<uint> met = [];

    /// <summary>Every second search takes a real player, if there is one.</summary>
    public Person Find(Person me, Call call)
    {
        var rival = (searches++ % 2 == 0 ? FindPlayer(me, call) : null) ?? FindNeighbour(me, call.Luck, call);
        met = [.. met.TakeLast(Remembered - 1), rival.Uid];
        return rival;
    }

    public Person FindNeighbour(Person me, Dice dice, Call call)
    {
        var (least, most) = RangeOf(me);
        int mine = me.Standing.trophies;
        return PickFit(me, [.. Neighbour.Between(call, least, most)], dice, call)
            ?? dice.Pick([.. call.People.NeighboursBetween(0, int.MaxValue / 2).OrderBy(other => Math.Abs(other.Standing.trophies - mine))
                .Where(other => IsFit(me, other)).Take(Nearest)]);
    }

    /// <summary>After a defeat somebody easier. The first battle comes before any hero can have grown, so beginners are met until one is won.</summary>
    static (int Least, int Most) RangeOf(Person me)
    {
        int mine = me.Standing.trophies;
        return me.Data.pvpPlayerDataObject switch
        {
            { numWins: 0 } => (mine - 100, Math.Max(5, mine - 40)),
            { isLastAtkWin: true } => (mine - 60, mine + 60),
            _ => (mine - 30, mine),
        };
    }

    Person? FindPlayer(Person me, Call call)
    {
        var (least, most) = RangeOf(me);
        return PickFit(me, call.People.PlayersBetween(least, most, PlayersLookedAt), call.Luck, call, other =>
        {
            // The season may have ended for them, or somebody else may have been there.
            other.CatchUp();
            int trophies = other.Standing.trophies;
            return !other.IsOnline && !other.IsShielded && other.IsPastLessons && trophies >= least && trophies <= most
                && Math.Abs(Lineups.StrengthOf(other.Defence) / NeighbourTeam.StrengthAt(trophies, call) - 1) <= Fairness;
        });
    }

    /// <summary>Looks at as few as it takes.</summary>
    Person? PickFit(Person me, List<uint> choice, Dice dice, Call call, Func<Person, bool>? isWanted = null)
    {
        while (choice.Count > 0)
        {
            uint uid = dice.Pick(choice);
            choice.Remove(uid);
            if (call.People.Find(uid) is { } other && IsFit(me, other) && (isWanted?.Invoke(other) ?? true))
                return other;
        }
        return null;
    }

    bool IsFit(Person me, Person other) =>
        other != me && !met.Contains(other.Uid) && (me.Guild is not { } mine || mine.Guild.uid != other.Guild?.Guild.uid);
}
