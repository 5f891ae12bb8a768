/*
 * Changes the ranks within a guild: kicking, promoting, demoting, and claiming the lead. The first
 * three find the other member through Mate, ask Rules whether the two ranks allow the step, and
 * only then change the guild. ClaimLead has no other member to name and compares the caller with
 * the present leader instead.
 */
using static Orvane.Social.GuildsSubManager.GUILDERRORS;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Something done to another member, by the same rules that decide which buttons a client shows.</summary>
abstract class RankFunction : GuildFunction
{
    /// <summary>
    /// Refuses a uid that has no seat in the caller's guild, and the caller's own, so the functions
    /// built on it never act on oneself or on strangers.
    /// </summary>
    protected (Person Who, GuildRoles Role) Mate(uint uid)
    {
        var seat = Require(MyGuild.SeatOf(uid));
        Require(uid != Me.Uid);
        return (Call.People.Find(uid)!, seat.Role);
    }

    /// <summary>
    /// Enum.Parse alone would also take numbers such as "3" and lists parted by commas, so the text
    /// must first be exactly one of the names.
    /// </summary>
    protected static GuildRoles RoleNamed(string name) => Enum.GetNames<GuildRoles>().Contains(name) ? Enum.Parse<GuildRoles>(name) : throw new Refusal();
}

[Answers("GuildsEvent", "kick")]
sealed class KickMember : RankFunction
{
    public uint kickedPlayerID;

    protected override void Act()
    {
        var (guild, (mate, role)) = (MyGuild, Mate(kickedPlayerID));
        Demand(Rules.IsCanKick(MyRole, role), INSUFFICIENT_RANK);
        guild.Dismiss(mate);
        guild.Notify(mate, "Mail/GuildKicked");
    }
}

/// <summary>There is one leader, so lifting somebody that far hands the guild over.</summary>
[Answers("GuildsEvent", "promote"), Answers("GuildsEvent", "transfer-leader")]
sealed class PromoteMember : RankFunction
{
    public uint promotedPlayerID;
    public string promotedRole = "";

    protected override void Act()
    {
        var (mate, role) = Mate(promotedPlayerID);
        // A transfer ignores promotedRole, but it passes the same check as a promotion to leader.
        var next = Body.Action == "promote" ? RoleNamed(promotedRole) : GuildRoles.GuildLeader;
        Demand(Rules.IsCanPromote(MyRole, role, next), INSUFFICIENT_RANK);
        if (next == GuildRoles.GuildLeader)
            MyGuild.HandOver(mate);
        else
            MyGuild.SetRole(mate, next);
    }
}

[Answers("GuildsEvent", "demote")]
sealed class DemoteMember : RankFunction
{
    public uint demotedPlayerID;
    public string demotedRole = "";

    protected override void Act()
    {
        var ((mate, role), next) = (Mate(demotedPlayerID), RoleNamed(demotedRole));
        Demand(Rules.IsCanDemote(MyRole, role, next), INSUFFICIENT_RANK);
        MyGuild.SetRole(mate, next);
    }
}

/// <summary>Takes over from a leader who has stayed away.</summary>
[Answers("GuildsEvent", "afk-leader-transfer")]
sealed class ClaimLead : GuildFunction
{
    protected override void Act()
    {
        var guild = MyGuild;
        // The first seat is taken to be the leader's, so this relies on the order of Seats. The
        // time in that member's entry is weighed against the present.
        Demand(Rules.IsCanClaimLeader(guild.Member(guild.SeatOf(Me.Uid)!), guild.Member(guild.Seats[0]).updatedAt, Now), INSUFFICIENT_RANK);
        guild.HandOver(Me);
    }
}
