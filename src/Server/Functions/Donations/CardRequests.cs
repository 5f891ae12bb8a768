using Orvane.Util;
using System.Globalization;

namespace Orvane.Zarkona.Server;

/// <summary>
/// The requests for cards in all guilds. Cards that were given lie in their request until its owner collects them, so a
/// request outlives its owner's seat, and even the guild.
/// </summary>
sealed class CardRequests(Call call)
{
    /// <summary>Those of present members, the oldest first.</summary>
    public List<dbGuildDonation> InGuild(uint gid) => Read("gid = @0 AND uid IN (SELECT uid FROM members WHERE gid = @0)", gid);

    /// <summary>What was asked in a guild that they have left is closed.</summary>
    public List<dbGuildDonation> Of(Person who)
    {
        var own = Read("uid = @0", who.Uid);
        own.ForEach(request => request.isOpen &= request.gid == who.Guild?.Guild.uid);
        return own;
    }

    /// <summary>What a player can give to, and what they have to collect.</summary>
    public List<dbGuildDonation> SeenBy(Person who) =>
    [
        .. (who.Guild is { } seat ? InGuild(seat.Guild.uid) : []).Where(request => request.pid != who.Uid && !request.IsDone())
            .Concat(Of(who).Where(request => !IsSpent(request))).OrderBy(request => request.id),
    ];

    public static bool IsSpent(dbGuildDonation request) => request.IsDone() && request.GetUnclaimedCount() == 0;

    public static uint DonorOf(string key) => uint.Parse(key.AsSpan(1), CultureInfo.InvariantCulture);

    public dbGuildDonation Open(Person who, uint gid, StarUnitData hero, DateTimeOffset at)
    {
        var request = new dbGuildDonation
        {
            pid = who.Uid,
            gid = gid,
            isOpen = true,
            unitId = hero.unitID,
            maxCount = (uint)GuildDonationsManager.GetMaxRequestCount(who.Data, hero),
            createdAt = at,
            updatedAt = at,
            unclaimed = [],
            history = [],
        };
        request.id = (ulong)call.Store.Ask<long>("INSERT INTO requests (gid, uid, json) VALUES (@0, @1, @2) RETURNING id",
            gid, who.Uid, FullSerializerUtil.Serialize(request));
        Hint(request);
        return request;
    }

    /// <summary>Whoever calls has taken the cards from the donor.</summary>
    public void Give(dbGuildDonation request, uint donor, uint count)
    {
        string key = dbGuildDonation.GetJsonKey(donor);
        if (request.IsHistoryExpired(donor))
            request.history![key] = new() { totalDonateCount = request.history.GetValueOrDefault(key)?.totalDonateCount ?? 0, cycleStart = call.Now };
        request.history![key].totalDonateCount += count;
        request.history[key].curDonateCount += count;
        // Neighbours collect nothing.
        if (!Neighbour.Has(request.pid))
            request.unclaimed![key] = request.unclaimed.GetValueOrDefault(key) + count;
        request.isOpen = request.GetTotalCardsReceived() < request.maxCount;
        Keep(request);
        Hint(request);
    }

    /// <summary>One that has nothing more to bring is dropped.</summary>
    public void Keep(dbGuildDonation request)
    {
        request.updatedAt = call.Now;
        if (IsSpent(request))
            Drop(request);
        else
            call.Store.Do("UPDATE requests SET json = @1 WHERE id = @0", (long)request.id, FullSerializerUtil.Serialize(request));
    }

    public void Drop(dbGuildDonation request) => call.Store.Do("DELETE FROM requests WHERE id = @0", (long)request.id);

    public void Hint(dbGuildDonation request) => call.Outbox.PushGuild(request.gid, SocketIO.DataUpdates.DataUpdatesSubWorker.EVT_GUILD_DONATION);

    List<dbGuildDonation> Read(string condition, uint number) => call.Store.AskRows(static row =>
    {
        var request = FullSerializerUtil.Deserialize<dbGuildDonation>(row.GetString(1))!;
        request.id = (ulong)row.GetInt64(0);
        return request;
    }, $"SELECT id, json FROM requests WHERE {condition} ORDER BY id", number);
}
