/*
 * Keeps the letters that wait for an answer on the way into a guild. A request to join is a row in
 * the table knocks, which List turns into a Mail each time it is read, with the row's id as the
 * mail's id. An invitation is a real mail in the player's box, found by its type and its fromGID.
 * Changes to either push an event, so that clients know to look again.
 */
using Orvane.Mordrel.Localize;
using static Orvane.SocketIO.DataUpdates.DataUpdatesSubWorker;

namespace Orvane.Zarkona.Server;

/// <summary>A guild's mail: those who have asked to join it, each once.</summary>
sealed class JoinRequests(Guild guild, Call call)
{
    /// <summary>The oldest first.</summary>
    public List<Mail> List() => call.Store.AskRows(static row => (Id: row.GetInt64(0), Uid: (uint)row.GetInt64(1), At: row.GetInt64(2)),
        "SELECT id, uid, at FROM knocks WHERE gid = @0 ORDER BY id", guild.Gid).ConvertAll(knock =>
    {
        // The name is looked up on reading and not kept with the knock, so the letter shows the
        // present one.
        string? name = call.People.Find(knock.Uid)!.Name;
        return new Mail
        {
            id = (ulong)knock.Id,
            type = nameof(Mail.MailType.GJOIN),
            gid = guild.Gid,
            fromPID = knock.Uid,
            playerName = name,
            msg = new StringParamLoc("Mail/GuildKnock", (object?[])[name]),
            createdAt = DateTimeOffset.FromUnixTimeMilliseconds(knock.At),
        };
    });

    /// <summary>The guilds that somebody has asked, each with the time.</summary>
    public static List<(uint Gid, DateTimeOffset At)> Of(Person who, Call call) => call.Store.AskRows(
        static row => ((uint)row.GetInt64(0), DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(1))),
        "SELECT gid, at FROM knocks WHERE uid = @0 ORDER BY id", who.Uid);

    /// <summary>
    /// RETURNING yields the guilds whose rows have just gone, so exactly those are told, and nobody
    /// is when there was no request.
    /// </summary>
    public static void Withdraw(Person who, Call call)
    {
        foreach (uint gid in call.Store.AskAll<uint>("DELETE FROM knocks WHERE uid = @0 RETURNING gid", who.Uid))
            call.Outbox.PushGuild(gid, EVT_GUILD_MAILBOX);
    }

    public bool Has(Person who) => Of(who, call).Exists(knock => knock.Gid == guild.Gid);

    /// <summary>
    /// A repeated request is ignored by the insert and keeps its first time, which the neighbours'
    /// waiting time is measured from. No row is changed then, and so nothing is pushed.
    /// </summary>
    public void Add(Person who)
    {
        if (call.Store.Do("INSERT OR IGNORE INTO knocks (gid, uid, at) VALUES (@0, @1, @2)", guild.Gid, who.Uid, call.Now.ToUnixTimeMilliseconds()) > 0)
            call.Outbox.PushGuild(guild.Gid, EVT_GUILD_MAILBOX);
    }

    public void Accept(Person who)
    {
        guild.Admit(who);
        guild.Notify(who, "Mail/GuildAccepted");
    }

    /// <summary>
    /// Removes the row of this one guild; requests to others stay open.
    /// </summary>
    public void Reject(Person who)
    {
        call.Store.Do("DELETE FROM knocks WHERE gid = @0 AND uid = @1", guild.Gid, who.Uid);
        call.Outbox.PushGuild(guild.Gid, EVT_GUILD_MAILBOX);
        guild.Notify(who, "Mail/GuildRejected");
    }

    /// <summary>
    /// Quiet, unlike Reject: neither the guild nor those who asked are told.
    /// </summary>
    public void Clear() => call.Store.Do("DELETE FROM knocks WHERE gid = @0", guild.Gid);
}

/// <summary>An invitation is nothing but a letter in its reader's mailbox.</summary>
static class Invitations
{
    public static List<Mail> Of(Person who, Call call) => call.Post.List(who).FindAll(static mail => mail.type == nameof(Mail.MailType.GINVITE));

    public static bool Has(Person who, uint gid, Call call) => Of(who, call).Exists(mail => mail.fromGID == gid);

    /// <summary>Never a second one from the same guild.</summary>
    public static void Send(Guild guild, Person from, Person to, Call call)
    {
        if (!Has(to, guild.Gid, call))
            call.Post.Send(to, new Mail
            {
                type = nameof(Mail.MailType.GINVITE),
                fromGID = guild.Gid,
                fromPID = from.Uid,
                playerName = from.Data.playerName,
                msg = new StringParamLoc("Mail/GuildInvitation", (object?[])[guild.Profile.name]),
            });
    }

    /// <summary>Takes back all that a guild has sent.</summary>
    public static void Recall(uint gid, Call call)
    {
        // DISTINCT, because one Drop per reader removes all invitations from the guild. The query
        // matches any mail with this fromGID, but Drop takes only the invitations among them.
        foreach (uint uid in call.Store.AskAll<uint>("SELECT DISTINCT uid FROM mail WHERE json_extract(json, '$.fromGID') = @0", gid))
            Drop(call.People.Find(uid)!, gid, call);
    }

    public static void Drop(Person who, uint gid, Call call)
    {
        // Of builds a new list, so taking mails out of the box does not disturb the loop.
        foreach (var mail in Of(who, call).Where(mail => mail.fromGID == gid))
        {
            call.Post.Take(who, mail.id);
            call.Outbox.Push(who.Uid, EVT_MAILBOX);
        }
    }
}
