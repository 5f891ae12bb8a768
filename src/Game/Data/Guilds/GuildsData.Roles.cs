namespace Orvane.Zarkona;

public sealed partial class GuildsData
{
    const int LowestRank = 100;

    public GuildRoles GetGuildRole(int rank) =>
        intToGuildRoles != null && intToGuildRoles.TryGetValue(rank, out var role) ? role : GuildRoles.GuildInitiate;

    public int GetGuildRank(GuildRoles role) => guildRolesToInt != null && guildRolesToInt.TryGetValue(role, out int rank) ? rank : LowestRank;

    public bool IsCanPerformAction(GuildRoles role, GuildActions action) => rolesToActions?.GetValueOrDefault(role)?.Contains(action) ?? false;

    public bool IsCanKick(GuildRoles kicker, GuildRoles target) =>
        IsCanPerformAction(kicker, GuildActions.Kick) && GetGuildRank(target) < GetGuildRank(kicker);

    public bool IsCanPromote(GuildRoles promoter, GuildRoles current, GuildRoles next)
    {
        if (current != GuildRoles.GuildLeader && next == GuildRoles.GuildLeader && IsCanPerformAction(promoter, GuildActions.TransferLeader))
            return true;
        return IsCanPerformAction(promoter, GuildActions.Promote) && IsBelow(promoter, current, next) && GetGuildRank(next) > GetGuildRank(current);
    }

    public bool IsCanDemote(GuildRoles demoter, GuildRoles current, GuildRoles next) =>
        IsCanPerformAction(demoter, GuildActions.Demote) && IsBelow(demoter, current, next) && GetGuildRank(next) < GetGuildRank(current);

    /// <summary>The rank just above, or the same when there is none.</summary>
    public GuildRoles GetNextPromoteRole(GuildRoles current) => GetNearest(current, 1);

    public GuildRoles GetNextDemoteRole(GuildRoles current) => GetNearest(current, -1);

    GuildRoles GetNearest(GuildRoles current, int direction)
    {
        var (nearest, least) = (current, int.MaxValue);
        foreach (var (role, rank) in guildRolesToInt ?? [])
            if ((rank - GetGuildRank(current)) * direction is > 0 and var distance && distance < least)
                (nearest, least) = (role, distance);
        return nearest;
    }

    /// <summary>How long the leader must be away before somebody of that rank may take over.</summary>
    public int GetSecToClaimLeaderByRole(GuildRoles role)
    {
        foreach (var (allowed, seconds) in minSecToClaimLeader)
            if (allowed == role)
                return seconds;
        return int.MaxValue;
    }

    /// <summary>Whether a member may take over from a leader who was last seen then. A newcomer must have sat there for a while.</summary>
    public bool IsCanClaimLeader(DbGuildMember member, DateTimeOffset leaderSeen, DateTimeOffset now) =>
        GetGuildRole(member.gRank) is not GuildRoles.GuildLeader and var role && (now - leaderSeen).TotalSeconds >= GetSecToClaimLeaderByRole(role)
        && (role != GuildRoles.GuildInitiate || (now - member.createdAt).TotalSeconds >= minInitiateSecToClaimLeader);

    bool IsBelow(GuildRoles ruler, GuildRoles current, GuildRoles next) =>
        GetGuildRank(current) < GetGuildRank(ruler) && GetGuildRank(next) < GetGuildRank(ruler);
}
