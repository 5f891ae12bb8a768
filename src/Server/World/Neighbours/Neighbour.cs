using System.Globalization;

namespace Orvane.Zarkona.Server;

/// <summary>
/// One of the players whom the computer runs. Each is a function of the world's seed, their number and the day, made when
/// somebody looks and never saved, so battles don't change them. Their names end in a star, which no player may type.
/// </summary>
sealed class Neighbour(Call call, uint uid) : Person(call, uid)
{
    public const uint FirstUid = 9_000_000;
    public const string Mark = "*";

    const int Last = WorldData.Neighbours - 1;
    const int HighestHome = 5600;
    const int WidestSwing = 60;
    /// <summary>Shares no factor with the number of names, so each of them is used once.</summary>
    const int NameStride = 1811;

    readonly Dictionary<Type, object> records = [];
    PlayerData? data;

    public override bool IsNeighbour => true;
    public override bool IsOnline => false;
    public override PlayerData Data => data ??= MakeData();

    // Lists name many neighbours, and need no team of any.
    public override string Id => "n" + Uid;

    public override string Name
    {
        get
        {
            var world = Call.World;
            int name = (int)((NameStride * Number + Call.Backend.Seed) % WorldData.Neighbours);
            // It shifts the first name too: guild mates are fifty numbers apart, and would share four first names.
            int family = name / world.firstNames.Length;
            return $"{world.firstNames[(name + family) % world.firstNames.Length]} {world.lastNames[family]}{Mark}";
        }
    }

    public override int TeamLevel => RollLevel(Call.Dice("person", Number));

    int Number => (int)(Uid - FirstUid);

    public static bool Has(uint uid) => uid is >= FirstUid and <= FirstUid + Last;

    public static uint? UidOf(string id) =>
        id is ['n', .. var digits] && uint.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out uint uid) && Has(uid) ? uid : null;

    /// <summary>Homes rise with the number, so a range of trophies is a range of numbers.</summary>
    public static IEnumerable<uint> Between(Call call, int least, int most)
    {
        for (int number = NumberAt(least - WidestSwing); number <= Math.Min(Last, NumberAt(most + WidestSwing + 1) + 1); number++)
            if (TrophiesOf(number, call) is var trophies && trophies >= least && trophies <= most)
                yield return FirstUid + (uint)number;
    }

    /// <summary>Those whose home is near, and so the same on every day. Beyond the best of them, it is the best.</summary>
    public static IEnumerable<uint> AtHomeAround(int trophies, int below, int above)
    {
        int middle = Math.Min(trophies, HighestHome - above), first = NumberAt(middle - below);
        return Enumerable.Range(first, NumberAt(middle + above) - first + 1).Select(static number => FirstUid + (uint)number);
    }

    public static int TrophiesAt(uint uid, DateTimeOffset time, Call call) => TrophiesOf((int)(uid - FirstUid), call, time);

    /// <summary>Nothing is counted or granted for them.</summary>
    public override void Did(Deed deed) { }

    public override T Own<T>()
    {
        if (!records.TryGetValue(typeof(T), out object? record))
            records.Add(typeof(T), record = typeof(T) == typeof(Standing) ? MakeStanding() : new T());
        return (T)record;
    }

    static int NumberAt(int trophies) => (int)(Last * Math.Sqrt(Math.Max(0, trophies) / (double)HighestHome));

    /// <summary>The trophies around which they rise and fall.</summary>
    public static int HomeOf(int number) => (int)((long)HighestHome * number * number / (Last * Last));

    static int SwingOf(int number) => Math.Min(WidestSwing, HomeOf(number) / 4);

    /// <summary>Up and down around their home, each at a pace of their own.</summary>
    static int TrophiesOf(int number, Call call, DateTimeOffset? time = null)
    {
        var dice = call.Dice("wave", number);
        int days = dice.Between(5, 19);
        int day = Math.Abs(Calendar.Day(time ?? call.Now).Number + dice.Below(days)) % days;
        return HomeOf(number) + SwingOf(number) * (2 * Math.Abs(2 * day - days) - days) / days;
    }

    Standing MakeStanding()
    {
        var dice = Call.Dice("standing", Number);
        int home = HomeOf(Number);
        return new()
        {
            trophies = TrophiesOf(Number, Call),
            highest = home + SwingOf(Number),
            season = Call.Season.seasonId,
            lastSeason = TrophiesOf(Number, Call, Calendar.Season(Call.Now).Start.AddSeconds(-1)),
            kills = 12 + home * 2 / 5 + dice.Below(1 + home / 5),
            donated = Number % 5 == 4 ? 0 : dice.Below(1 + home / 3),
            seen = Call.Now.AddMinutes(-Call.Dice("seen", Number, Call.Now.ToUnixTimeSeconds() / 3600).Between(5, 8 * 60)),
        };
    }

    int RollLevel(Dice dice) => Math.Min(TeamLevelData.MAX_LEVEL, Arena.tier + 1 + dice.Below(3));

    PlayerData MakeData()
    {
        var dice = Call.Dice("person", Number);
        int level = RollLevel(dice);
        var team = new NeighbourTeam(Call, Standing.trophies, level, Call.Dice("team", Number, Calendar.Week(Call.Now).Number)).Make();
        foreach (var (place, hero) in team.Index())
            hero.id = $"n{Uid}-{place}";
        return new()
        {
            uid = Uid,
            id = Id,
            playerName = Name,
            teamLvl = level,
            createdAt = Calendar.Day(Call.Now).Start.AddDays(-1 - HomeOf(Number) / 40 - dice.Below(10)),
            updatedAt = Standing.seen,
            playerUnits = team.ToDictionary(hero => hero.id),
            pvpPlayerDataObject = new() { numWins = Standing.kills / 6 },
            arenaProgress = new() { seasonTopMmr = Standing.highest },
        };
    }
}
