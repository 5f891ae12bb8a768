using Orvane.Leaderboard;
using Orvane.Util;
using Orvane.Zarkona.Leaderboard;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Those who are ranked together for a season or an event: real players in the order of their coming, and neighbours in the other seats.</summary>
/// <param name="League">Of an event; for a season, the arena in which its players began.</param>
/// <param name="Trophies">Of the first player.</param>
/// <param name="Above">How far above those its neighbours may stand.</param>
sealed record Group(Call Call, long Id, string Kind, int Period, int League, int Trophies, int Above, DateTimeOffset Start, DateTimeOffset End)
{
    const int BelowFirst = 100, AboveFirst = 700, ClimbADay = 90, MiddleSeat = 20;
    static readonly TimeSpan step = TimeSpan.FromHours(2);

    bool IsEvent => Kind == dbLeaderboardGrp.LiveEvents;

    public static BoardsData Rules(Call call) => call.Backend.Data.Own<BoardsData>();

    /// <summary>The player's group of that period, if they have been seated.</summary>
    public static Group? Of(Person who, string kind, int period, Call call) => call.Store.AskRows(
        row => new Group(call, row.GetInt64(0), kind, period, row.GetInt32(1), row.GetInt32(2), row.GetInt32(3),
            DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(4)), DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(5))),
        "SELECT board, league, trophies, above, starts, ends FROM scores CROSS JOIN boards ON boards.id = board WHERE uid = @0 AND kind = @1 AND period = @2",
        who.Uid, kind, period).FirstOrDefault();

    /// <summary>Finds the player a seat unless they have one.</summary>
    public static Group Seat(Person who, string kind, Period period, int league, Call call)
    {
        if (Of(who, kind, period.Number, call) is { } own)
            return own;
        long id = call.Store.Ask<long>(
            "SELECT id FROM boards WHERE kind = @0 AND period = @1 AND league = @2 AND (SELECT count(*) FROM scores WHERE board = boards.id) < @3",
            kind, period.Number, league, BracketsOf(kind, call)[^1].botRank);
        if (id == 0)
        {
            int trophies = who.Standing.trophies, above = AboveFirst;
            // Whoever begins low climbs fast, and shall have somebody to pass for as long as the season lasts.
            if (kind != dbLeaderboardGrp.LiveEvents)
                above = Math.Max(above, (int)((period.End - call.Now).TotalDays * ClimbADay) - trophies);
            id = call.Store.Ask<long>(
                "INSERT INTO boards (kind, period, league, trophies, above, starts, ends) VALUES (@0, @1, @2, @3, @4, @5, @6) RETURNING id",
                kind, period.Number, league, trophies, above, period.Start.ToUnixTimeSeconds(), period.End.ToUnixTimeSeconds());
        }
        call.Store.Do("INSERT INTO scores (board, uid, points, json) VALUES (@0, @1, 0, '{}')", id, who.Uid);
        return Of(who, kind, period.Number, call)!;
    }

    /// <summary>The real players with the most points of all groups of a period.</summary>
    public static List<SoloLeaderboardEntry> BestPlayers(string kind, int period, int count, Call call) => call.Store.AskRows(ReadRow,
        "SELECT json, points FROM boards JOIN scores ON boards.id = board WHERE kind = @0 AND period = @1 ORDER BY points DESC, scores.id LIMIT @2",
        kind, period, count);

    /// <summary>What places win, in chests of the player's arena. In an event, gold grows with how hard a league's neighbours play.</summary>
    public static OrvLeaderboardRank[] BracketsFor(Person who, string kind, int league, Call call)
    {
        double[] paces = Rules(call).leaguePaces;
        double share = kind == dbLeaderboardGrp.LiveEvents ? paces[league] / paces[0] : 1;
        return Array.ConvertAll(BracketsOf(kind, call), bracket =>
            OrvLeaderboardRank.Create(bracket.topRank, bracket.botRank, Array.ConvertAll(bracket.rewards!, Reward)));

        LootData.Chest Reward(LootData.Chest item)
        {
            var reward = RewardFor(who, item);
            if (reward.specType == SpecType.GOLD)
                reward.dropCount = 10 * (int)Math.Round(reward.dropCount * share / 10);
            return reward;
        }
    }

    public static LootData.Chest RewardFor(Person who, LootData.Chest item) => new(item) { dropLvl = item.specType.IsArenaChest() ? who.Arena.tier : 0 };

    public static SoloLeaderboardEntry RowOf(Person who, int points)
    {
        var guild = who.Guild?.Guild;
        return new()
        {
            uid = who.Uid, id = who.Id, playerName = who.Name, isNameHighlighted = who.IsNameHighlighted,
            guildName = guild?.name, guildIconID = guild?.iconID, mmr = (uint)points,
        };
    }

    /// <summary>Of those with equal points, whoever is named first stays ahead.</summary>
    public static SoloLeaderboardEntry[] Ranked(IEnumerable<SoloLeaderboardEntry> rows, int count = int.MaxValue)
    {
        SoloLeaderboardEntry[] ranked = [.. rows.OrderByDescending(static row => row.mmr).Take(count)];
        foreach (var (index, row) in ranked.Index())
            row.rank = (ushort)(index + 1);
        return ranked;
    }

    /// <summary>A hash of what is sent, and never 0.</summary>
    public static uint HashOf<T>(T record) => (uint)StringUtil.StableHash(FullSerializerUtil.Serialize(record)) | 1;

    public int PointsOf(Person who) => Call.Store.Ask<int>("SELECT points FROM scores WHERE board = @0 AND uid = @1", Id, who.Uid);

    /// <summary>Also takes the player's name and guild as they are now. It writes nothing when nothing has changed.</summary>
    public void SetPoints(Person who, int points) => Call.Store.Do(
        "UPDATE scores SET points = @2, json = @3 WHERE board = @0 AND uid = @1 AND (points != @2 OR json != @3)",
        Id, who.Uid, points, FullSerializerUtil.Serialize(RowOf(who, 0)));

    /// <summary>0 for somebody who is not in it.</summary>
    public int RankOf(Person who) => Array.Find(Standings(), row => row.uid == who.Uid)?.rank ?? 0;

    public int Size => BracketsOf(Kind, Call)[^1].botRank;

    /// <summary>What the rank has won, for whoever has had nothing as good here before; else null.</summary>
    public LootData.Chest[]? PrizeOf(Person who, int rank) => Array.Find(BracketsFor(who, Kind, League, Call), bracket => bracket.Holds(rank)) is { } bracket
        && bracket.botRank < Call.Store.Ask<int>("SELECT paid FROM scores WHERE board = @0 AND uid = @1", Id, who.Uid) ? bracket.rewards : null;

    public LootData.Chest[]? TakePrize(Person who, int rank)
    {
        var prize = PrizeOf(who, rank);
        if (prize != null)
            Call.Store.Do("UPDATE scores SET paid = @2 WHERE board = @0 AND uid = @1", Id, who.Uid, rank);
        return prize;
    }

    public DynamicLeaderboardInfo Describe()
    {
        var rows = Standings();
        foreach (var row in rows.Where(static row => Neighbour.Has(row.uid)))
        {
            var known = RowOf(Call.People.Find(row.uid)!, 0);
            (row.id, row.playerName, row.guildName, row.guildIconID) = (known.id, known.playerName, known.guildName, known.guildIconID);
        }
        return new()
        {
            leaderboardEntries = rows,
            dbLeaderboardGrp = new()
            {
                leaderboardId = (uint)Id, leaderboardType = Kind, seasonId = (uint)Period, tier = IsEvent ? (uint)League : 0, numPlayers = (uint)rows.Length,
                createdAt = Start, updatedAt = Call.Now,
            },
        };
    }

    static OrvLeaderboardRank[] BracketsOf(string kind, Call call) =>
        kind == dbLeaderboardGrp.LiveEvents ? Rules(call).eventBrackets : Rules(call).seasonBrackets;

    static SoloLeaderboardEntry ReadRow(Microsoft.Data.Sqlite.SqliteDataReader row)
    {
        var entry = FullSerializerUtil.Deserialize<SoloLeaderboardEntry>(row.GetString(0))!;
        entry.mmr = (uint)row.GetInt32(1);
        return entry;
    }

    /// <summary>In order, the neighbours without their names. From its end on, nothing in it moves.</summary>
    SoloLeaderboardEntry[] Standings()
    {
        var players = Call.Store.AskRows(ReadRow, "SELECT json, points FROM scores WHERE board = @0 ORDER BY id", Id);
        var dice = Call.Dice("group", Id);
        uint[] near = [.. Neighbour.AtHomeAround(Trophies, BelowFirst, Above).OrderBy(_ => dice.Seed())];
        // Which seat a newcomer takes over is chance too, or the group would lose its strongest first.
        var seats = Enumerable.Range(1, Size - 1).OrderBy(_ => dice.Seed()).Take(Size - players.Count);
        return Ranked([.. players, .. seats.Zip(near, (seat, uid) => new SoloLeaderboardEntry { uid = uid, mmr = (uint)PointsOf(seat, uid) })]);
    }

    int PointsOf(int seat, uint neighbour)
    {
        if (!IsEvent)
            return Neighbour.TrophiesAt(neighbour, Call.Now < End ? Call.Now : End.AddSeconds(-1), Call);
        var rules = Rules(Call);
        double final = rules.dailyPoints * (End - Start).TotalDays * Math.Pow((double)seat / MiddleSeat, 1.5) * rules.leaguePaces[League];
        // Their last step is taken before the end, or the rank that pays would be one that nobody has seen or could answer.
        return (int)(final * Math.Clamp(Math.Floor((Call.Now - Start) / step) / ((End - Start) / step - 1), 0, 1));
    }
}
