using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// All guilds. Those of the neighbours are worked out on demand, until a player comes to one: then it is written down like
/// any other. A guild in which nobody sits is gone, and its number is never given again.
/// </summary>
sealed class Guilds(Call call)
{
    public Guild? Find(uint gid)
    {
        if (call.Store.Ask<string>("SELECT json FROM guilds WHERE gid = @0", gid) is not { } json)
            return NeighbourGuilds.Has(gid) ? new(NeighbourGuilds.Found(gid, call), call) : null;
        var guild = new Guild(FullSerializerUtil.Deserialize<Charter>(json)!, call);
        return call.Store.Ask<bool>("SELECT 1 FROM members WHERE gid = @0 LIMIT 1", gid) ? guild : null;
    }

    public Guild? Of(Person who) => who.Guild is { } seat ? Find(seat.Guild.uid) : null;

    /// <summary>Those that players have founded, the one with the most members first.</summary>
    public IEnumerable<Guild> OfPlayers() =>
        call.Store.AskAll<uint>("SELECT gid FROM members WHERE gid < @0 GROUP BY gid ORDER BY COUNT(*) DESC, gid", NeighbourGuilds.FirstGid)
        .Select(gid => Find(gid)!);

    /// <summary>Those of the neighbours, the one whose members are nearest to so many trophies first.</summary>
    public IEnumerable<Guild> Near(int trophies) => NeighbourGuilds.Near(trophies).Select(Find).OfType<Guild>();

    public Guild Found(Person founder, DbGuild profile)
    {
        profile.uid = 1 + call.Store.Ask<uint>("SELECT MAX(gid) FROM guilds WHERE gid < @0", NeighbourGuilds.FirstGid);
        profile.createdAt = call.Now;
        var guild = new Guild(new() { profile = profile, nextVisitor = call.Now + Visitors.FirstWait }, call);
        guild.Save();
        guild.Admit(founder, GuildsData.GuildRoles.GuildLeader);
        return guild;
    }
}

/// <summary>What is kept of a guild beside its members.</summary>
sealed class Charter
{
    public DbGuild profile = new();

    /// <summary>When a neighbour will knock, at a guild that a player has founded.</summary>
    public DateTimeOffset nextVisitor;
}

/// <param name="Points">For cards given away here.</param>
sealed record Seat(uint Uid, int Rank, DateTimeOffset Joined, int Points)
{
    public GuildsData.GuildRoles Role => GuildsData.GetData()!.GetGuildRole(Rank);
}

/// <summary>Tells the world who sits where.</summary>
sealed class Seating : IKnowsGuilds
{
    public Membership? Find(Person who, Call call)
    {
        var seats = call.Store.AskRows(static row =>
        {
            var profile = FullSerializerUtil.Deserialize<Charter>(row.GetString(0))!.profile;
            return new Membership(new() { uid = profile.uid, name = profile.name, iconID = profile.iconID }, row.GetInt32(1));
        }, "SELECT json, rank FROM members JOIN guilds USING (gid) WHERE uid = @0", who.Uid);
        if (seats is [var seat])
            return seat;
        // A neighbour who is missing from a guild that is written down has been sent away.
        return who.IsNeighbour && NeighbourGuilds.Of((int)(who.Uid - Neighbour.FirstUid), call) is { } first
            && !call.Store.Ask<bool>("SELECT 1 FROM guilds WHERE gid = @0", first.Guild.uid) ? first : null;
    }
}
