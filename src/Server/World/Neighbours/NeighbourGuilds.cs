namespace Orvane.Zarkona.Server;

/// <summary>The guilds that four of five neighbours sit in from the start: twenty to each, of about the same trophies.</summary>
static class NeighbourGuilds
{
    public const uint FirstGid = 9_000_000;

    const int PerBand = 250;
    const int GuildsPerBand = 10;

    public static Membership? Of(int neighbour, Call call)
    {
        if (NumberOf(neighbour) is not { } guild)
            return null;
        // The one with the most trophies leads.
        var role = MembersOf(guild).Count(other => other > neighbour) switch
        {
            0 => GuildsData.GuildRoles.GuildLeader,
            <= 2 => GuildsData.GuildRoles.GuildColeader,
            <= 7 => GuildsData.GuildRoles.GuildElder,
            _ => GuildsData.GuildRoles.GuildInitiate,
        };
        return new(Describe(guild, call), Rules.GetGuildRank(role));
    }

    /// <summary>The neighbours' numbers.</summary>
    public static IEnumerable<int> MembersOf(int guild) =>
        Enumerable.Range(guild / GuildsPerBand * PerBand, PerBand).Where(neighbour => NumberOf(neighbour) == guild);

    public static DbGuildSimple Describe(int guild, Call call)
    {
        var (world, dice) = (call.World, call.Dice("sign", guild));
        return new()
        {
            uid = FirstGid + (uint)guild,
            name = $"The {world.guildMoods[guild % GuildsPerBand]} {world.guildKinds[guild / GuildsPerBand]}{Neighbour.Mark}",
            iconID = dice.Pick([.. Rules.bgIcons!.Keys]) + Rules.iconDelimiter + dice.Pick([.. Rules.fgIcons!.Keys]),
        };
    }

    static GuildsData Rules => StaticDataService.GetInstanceModel<GuildsDataModel>()!.data;

    static int? NumberOf(int neighbour) => neighbour % 5 == 4 ? null : GuildsPerBand * (neighbour / PerBand) + neighbour / 5 % GuildsPerBand;
}
