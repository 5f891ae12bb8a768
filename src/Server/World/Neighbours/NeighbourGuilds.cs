namespace Orvane.Zarkona.Server;

/// <summary>The guilds that four of five neighbours sit in from the start: ten to thirty in each, of about the same trophies.</summary>
static class NeighbourGuilds
{
    public const uint FirstGid = 9_000_000;

    const int PerBand = 250;
    const int GuildsPerBand = 10;
    const int Fewest = 10;
    const int Count = WorldData.Neighbours / PerBand * GuildsPerBand;

    /// <summary>For each pair of guilds in turn: how many of its twenty the second has lost to the first, or the first to the second.</summary>
    static readonly int[] drift = [3, -6, 8, -2, 5, -9, 1, -4, 7, 0, 10, -7, 4];

    static readonly int[][] members = [.. Enumerable.Range(0, Count).Select(guild => MembersOf(guild).Reverse().ToArray())];

    public static bool Has(uint gid) => gid is >= FirstGid and < FirstGid + Count;

    public static Membership? Of(int neighbour, Call call) =>
        NumberOf(neighbour) is { } guild ? new(Describe(guild, call), RankAt(Array.IndexOf(members[guild], neighbour))) : null;

    public static List<Seat> SeatsOf(uint gid) =>
        [.. members[gid - FirstGid].Select(static (neighbour, place) =>
            new Seat(Neighbour.FirstUid + (uint)neighbour, RankAt(place), DateTimeOffset.UnixEpoch, 0))];

    /// <summary>All of them, first the one whose tenth member is nearest to so many trophies; by the middle one they would come sorted by size.</summary>
    public static IEnumerable<uint> Near(int trophies) => Enumerable.Range(0, Count)
        .OrderBy(guild => Math.Abs(Neighbour.HomeOf(members[guild][Fewest - 1]) - trophies)).Select(static guild => FirstGid + (uint)guild);

    /// <summary>Every fourth wants to be asked, and none asks for more than half of what its weakest member has.</summary>
    public static Charter Found(uint gid, Call call)
    {
        int guild = (int)(gid - FirstGid), weakest = Neighbour.HomeOf(members[guild][^1]);
        var sign = Describe(guild, call);
        return new()
        {
            profile = new()
            {
                uid = gid,
                name = sign.name,
                iconID = sign.iconID,
                description = "",
                invMode = guild % 4 == 3 ? nameof(GuildsData.GuildInvMode.MOD_I) : nameof(GuildsData.GuildInvMode.MOD_O),
                region = nameof(GuildsData.GuildRegions.RGN_INTL),
                minTrophy = Enum.GetValues<GuildsData.GuildMinTrophies>().Last(step => GuildsData.ToGuildMinTrophyInt(step) <= weakest / 2).ToString(),
            },
        };
    }

    /// <summary>The neighbours' numbers.</summary>
    public static IEnumerable<int> MembersOf(int guild) =>
        Enumerable.Range(guild / GuildsPerBand * PerBand, PerBand).Where(neighbour => NumberOf(neighbour) == guild);

    public static DbGuildSimple Describe(int guild, Call call)
    {
        var (world, dice) = (call.World, call.Dice("sign", guild));
        // Guilds of one band stand side by side in every list, so their kinds take turns.
        int mood = guild % GuildsPerBand, kind = (guild / GuildsPerBand + mood * 3) % world.guildKinds.Length;
        return new()
        {
            uid = FirstGid + (uint)guild,
            name = $"The {world.guildMoods[mood]} {world.guildKinds[kind]}{Neighbour.Mark}",
            iconID = dice.Pick([.. Rules.bgIcons!.Keys]) + Rules.iconDelimiter + dice.Pick([.. Rules.fgIcons!.Keys]),
        };
    }

    static GuildsData Rules => StaticDataService.GetInstanceModel<GuildsDataModel>()!.data;

    /// <summary>The one with the most trophies leads.</summary>
    static int RankAt(int place) => Rules.GetGuildRank(place switch
    {
        0 => GuildsData.GuildRoles.GuildLeader,
        <= 2 => GuildsData.GuildRoles.GuildColeader,
        <= 7 => GuildsData.GuildRoles.GuildElder,
        _ => GuildsData.GuildRoles.GuildInitiate,
    });

    /// <summary>Only the weakest drift, so nobody who has a rank sits elsewhere than in a world that was saved when all guilds had twenty.</summary>
    static int? NumberOf(int neighbour)
    {
        const int pairs = GuildsPerBand / 2;
        if (neighbour % 5 == 4)
            return null;
        int band = neighbour / PerBand, table = neighbour / 5 % GuildsPerBand, fromWeakest = neighbour % PerBand / (5 * GuildsPerBand) * 4 + neighbour % 5;
        int lost = drift[(band * pairs + table % pairs) % drift.Length] * (table < pairs ? -1 : 1);
        return GuildsPerBand * band + (fromWeakest < lost ? (table + pairs) % GuildsPerBand : table);
    }
}
