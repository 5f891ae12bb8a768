using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.Social;

/// <summary>What screens ask: who the player is in the guild, what that allows, and what is new.</summary>
public sealed partial class GuildsSubManager
{
    /// <summary>The profile of the player's guild, for whoever shows it beside their name.</summary>
    public static DbGuild? OwnGuild => instance?.guildInfo?.profile;

    public static bool IsGuildUnlocked() => GetData() != null && GuildsData.IsGuildUnlocked();

    /// <summary>Whether a player's or a guild's name bears the mark of those whom the computer runs.</summary>
    public static bool IsNeighbours(string? name) => name is [.., '*'];

    public static int GetMaxMemberCount() => GetData()?.maxPlayersInGuild ?? 0;

    public bool IsPlayerInGuild() => IsInit() && m_guildInfo != null;
    public bool IsActionAvailable(GuildActions action) => IsPlayerInGuild() && GetData()?.IsCanPerformAction(GetMyRole(), action) == true;
    public bool IsMyGuild(uint gid) => gid != 0 && IdOf(m_guildInfo) == gid;
    public bool IsGuildMate(uint playerUid) => playerUid != 0 && m_guildInfo?.GetGuildMember(playerUid) != null;

    public GuildRoles GetMyRole()
    {
        if (m_guildInfo == null)
            OrvDebug.LogWarning("[GuildsManager] Trying to get my role when I am not in a guild");
        return m_guildInfo?.GetGuildRole(CurrentPlayer.uid) ?? GuildRoles.GuildInitiate;
    }

    /// <summary>The rank that the player may lift somebody to, if any.</summary>
    public GuildRoles? GetPromoteRole(uint playerUid) => RoleOfMate(playerUid) is { } role && GetData() is { } rules
        && rules.GetNextPromoteRole(role) is var next && rules.IsCanPromote(GetMyRole(), role, next) ? next : null;

    public GuildRoles? GetDemoteRole(uint playerUid) => RoleOfMate(playerUid) is { } role && GetData() is { } rules
        && rules.GetNextDemoteRole(role) is var next && rules.IsCanDemote(GetMyRole(), role, next) ? next : null;

    public bool IsCanKick(uint playerUid) => RoleOfMate(playerUid) is { } role && GetData()?.IsCanKick(GetMyRole(), role) == true;

    public Mail? GetGuildInviteMail(uint gid) => MailboxManager.instance is not { } mailbox ? null
        : Enumerable.Range(0, mailbox.GetMailCount()).Select(mailbox.GetMailByIndex)
            .FirstOrDefault(mail => mail?.type == nameof(Mail.MailType.GINVITE) && mail.fromGID == gid);

    public int GetMailCountAfterTime(DateTimeOffset time) => m_mails == null ? 0 : m_mails.Count - 1 - m_mails.FindLastIndex(mail => mail.createdAt <= time);

    /// <summary>Mail, requests for cards and what others have said in the guild's chat.</summary>
    public int GetNumNewMessagesSince(DateTimeOffset time) => !IsPlayerInGuild() ? 0
        : CountAfter(time, m_mails, static mail => mail.createdAt) + CountAfter(time, donations, static request => request.createdAt)
          + CountAfter(time, chat?.GetChatHistory(ChatSubWorker.ChatRoomType.GUILD), static line => line.IsThisPlayer() ? default : line.time);

    public bool IsMailChatMessage(Mail? mail) => mail?.GetMailType() switch
    {
        // By the record alone: a request must not drop out of the chat while the guild is listed anew.
        Mail.MailType.GJOIN => m_guildInfo != null && GetData()?.IsCanPerformAction(GetMyRole(), GuildActions.UseGuildMailbox) == true,
        Mail.MailType.GCLAIMLEADER => true,
        _ => false,
    };

    public ChatMessage? MailToChatMessage(Mail? mail)
    {
        if (!IsMailChatMessage(mail))
            return null;
        var line = new ChatMessage { roomType = ChatSubWorker.ChatRoomType.GUILD };
        line.SetData(mail);
        return line;
    }

    public ChatMessage? DonationToChatMessage(dbGuildDonation? donation)
    {
        if (donation == null || m_guildInfo?.GetMemberPlayerDataSimple(donation.pid) is not { } asker)
            return null;
        var line = new ChatMessage { roomType = ChatSubWorker.ChatRoomType.GUILD };
        line.SetData(donation, asker.playerName);
        return line;
    }

    public dbGuildDonation? GetDonationById(ulong donationId) => donations?.Find(request => request?.id == donationId);

    /// <summary>The lobby asks several times a second, so it allocates nothing.</summary>
    static int CountAfter<T>(DateTimeOffset time, List<T>? items, Func<T, DateTimeOffset> timeOf)
    {
        int count = 0;
        for (int i = 0; i < items?.Count; i++)
            count += timeOf(items[i]) > time ? 1 : 0;
        return count;
    }

    GuildRoles? RoleOfMate(uint playerUid) => playerUid == CurrentPlayer.uid ? null : m_guildInfo?.GetGuildMember(playerUid)?.GetRole();
}
