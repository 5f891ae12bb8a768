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
    public GuildRoles GetNextPromoteRole(GuildRoles current) =>
        guildRolesToInt?.Where(role => role.Value > GetGuildRank(current)).OrderBy(role => role.Value).Select(role => (GuildRoles?)role.Key).FirstOrDefault() ?? current;

    public GuildRoles GetNextDemoteRole(GuildRoles current) =>
        guildRolesToInt?.Where(role => role.Value < GetGuildRank(current)).OrderByDescending(role => role.Value).Select(role => (GuildRoles?)role.Key).FirstOrDefault() ?? current;

    /// <summary>How long the leader must be away before somebody of that rank may take over.</summary>
    public int GetSecToClaimLeaderByRole(GuildRoles role)
    {
        foreach (var (allowed, seconds) in minSecToClaimLeader)
            if (allowed == role)
                return seconds;
        return int.MaxValue;
    }

    bool IsBelow(GuildRoles ruler, GuildRoles current, GuildRoles next) =>
        GetGuildRank(current) < GetGuildRank(ruler) && GetGuildRank(next) < GetGuildRank(ruler);
}
