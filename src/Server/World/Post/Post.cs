using Orvane.Mordrel.Localize;
using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>The players' mail: how a feature says or gives something to somebody who is not looking. An empty mail goes after a month.</summary>
sealed class Post(Call call)
{
    static readonly TimeSpan life = TimeSpan.FromDays(30);

    /// <summary>A word from the game itself.</summary>
    public void Send(Person to, StringParamLoc text, params LootData.Chest[] gifts) =>
        Send(to, new Mail { type = nameof(Mail.MailType.SYS), msg = text, grantChests = gifts });

    /// <summary>Neighbours read no mail.</summary>
    public void Send(Person to, Mail mail)
    {
        if (to.IsNeighbour)
            return;
        mail.createdAt = call.Now;
        // Collecting everything must not throw away what is only there to be read.
        mail.isCanNotAutoClaim |= mail.IsHaveChests() ? 0 : 1;
        mail.ttl = mail.IsHaveChests() ? default : call.Now + life;
        call.Store.Do("DELETE FROM mail WHERE uid = @0 AND expires < @1", to.Uid, call.Now.ToUnixTimeSeconds());
        call.Store.Do("INSERT INTO mail (uid, expires, json) VALUES (@0, @1, @2)",
            to.Uid, mail.IsHaveChests() ? null : mail.ttl.ToUnixTimeSeconds(), FullSerializerUtil.Serialize(mail));
        call.Outbox.Push(to.Uid, "mailbox");
    }

    /// <summary>The newest first.</summary>
    public List<Mail> List(Person owner) => call.Store.AskRows(static row =>
    {
        var mail = FullSerializerUtil.Deserialize<Mail>(row.GetString(1))!;
        mail.id = (ulong)row.GetInt64(0);
        return mail;
    }, "SELECT id, json FROM mail WHERE uid = @0 AND (expires IS NULL OR expires >= @1) ORDER BY id DESC", owner.Uid, call.Now.ToUnixTimeSeconds());

    /// <summary>Takes a mail away and grants what is inside; false when the owner has no such mail.</summary>
    public bool Take(Person owner, ulong id)
    {
        if (call.Store.Ask<string>("SELECT json FROM mail WHERE id = @0 AND uid = @1", (long)id, owner.Uid) is not { } json)
            return false;
        call.Store.Do("DELETE FROM mail WHERE id = @0", (long)id);
        owner.Ledger.Grant(FullSerializerUtil.Deserialize<Mail>(json)!.grantChests ?? []);
        return true;
    }
}
