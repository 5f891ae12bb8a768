/*
 * Answers the requests by which people enter and leave guilds: joining, asking, inviting,
 * answering either, and leaving. Most classes here serve two actions and tell them apart by
 * Body.Action. An entry that needs somebody's consent waits as a row of JoinRequests or as a
 * letter of Invitations, and the later answer names it by its mail id. Once all checks have
 * passed, the guild's Admit or Accept takes the newcomer in.
 */
using static Orvane.Social.GuildsSubManager.GUILDERRORS;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Zarkona.Server.Functions;

[Answers("GuildsEvent", "join-request-open"), Answers("GuildsEvent", "join-request-inviteonly")]
sealed class JoinGuild : GuildFunction
{
    /// <summary>So that nobody fills the mail of every guild.</summary>
    const int MostRequests = 20;

    public uint gid;

    protected override void Act()
    {
        var guild = RoomIn(gid);
        bool isAsking = Body.Action == "join-request-inviteonly";
        // The action has to match the guild's mode, so a client cannot walk straight into a guild
        // that wants to be asked first.
        Require(guild.Profile.GetInvMode() == (isAsking ? GuildInvMode.MOD_I : GuildInvMode.MOD_O));
        Demand(Me.Standing.trophies >= guild.Profile.GetMinTrophyInt(), LOWER_THAN_MLV);
        // Counts the open requests to all guilds together: with 19 another may be added, with 20
        // it is refused.
        Require(!isAsking || JoinRequests.Of(Me, Call).Count < MostRequests);
        if (isAsking)
            guild.Requests.Add(Me);
        else
            guild.Admit(Me);
    }
}

[Answers("GuildsEvent", "accept-join-request"), Answers("GuildsEvent", "reject-join-request")]
sealed class AnswerJoinRequest : GuildFunction
{
    public ulong mailID;

    protected override void Act()
    {
        var guild = MyGuildFor(GuildActions.UseGuildMailbox);
        // The id is looked up in this guild's own list only. It is missing when somebody else has
        // answered already, and the caller is told so.
        var asker = Call.People.Find((guild.Requests.List().Find(mail => mail.id == mailID) ?? throw new CallError(ALREADY_PROCESSED)).fromPID)!;
        // Comes before the check for room, so that a full guild can still turn people away.
        if (Body.Action == "reject-join-request")
        {
            guild.Requests.Reject(asker);
            return;
        }
        Demand(!guild.IsFull, AT_MAX_MEMBERS);
        guild.Requests.Accept(asker);
    }
}

/// <summary>An invitation waives the guild's trophies. A neighbour takes it at once.</summary>
[Answers("GuildsEvent", "invite"), Answers("GuildsEvent", "invite-confirm")]
sealed class InviteToGuild : GuildFunction
{
    public string invitedPlayerID = "";

    protected override void Act()
    {
        var guild = MyGuildFor(GuildActions.Invite);
        var guest = Require(Call.People.Find(invitedPlayerID));
        Require(guest.Guild == null);
        Demand(guest.IsNeighbour || guest.Data.teamLvl >= MetaSettingsData.Settings.guildsUnlockTeamLevel, NOT_UNLOCKED);
        Demand(!guild.IsFull, AT_MAX_MEMBERS);
        if (guest.IsNeighbour)
            guild.Admit(guest);
        else
            Invitations.Send(guild, Me, guest, Call);
        Reply["isInvited"] = true;
    }
}

[Answers("GuildsEvent", "invite-accept"), Answers("GuildsEvent", "invite-reject")]
sealed class AnswerInvitation : GuildFunction
{
    public ulong mailID;

    protected override void Act()
    {
        // Searching the caller's own mailbox means that only the reader of a letter can answer it,
        // and the guild's number comes from the letter rather than from the request.
        uint gid = (Invitations.Of(Me, Call).Find(mail => mail.id == mailID) ?? throw new CallError(ALREADY_PROCESSED)).fromGID;
        if (Body.Action == "invite-accept")
            RoomIn(gid).Admit(Me);
        else
            Invitations.Drop(Me, gid, Call);
        Reply["personalMails"] = Call.Post.List(Me);
    }
}

[Answers("GuildsEvent", "leave")]
sealed class LeaveGuild : GuildFunction
{
    protected override void Act() => MyGuildFor(GuildActions.Leave).Dismiss(Me);
}
