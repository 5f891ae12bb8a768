using Orvane.Util;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona.Server;

/// <summary>One player's last battles in the arena, attacks and defences. Each side of a battle has a row and an id of its own.</summary>
sealed class History(Person owner, Call call)
{
    public const int Longest = 50;

    const string Rows = "SELECT id, json FROM history WHERE uid = @0";

    /// <summary>What was fought while the clock was ahead comes last, and is the first to go.</summary>
    const string NewestFirst = "ORDER BY at > @1, at DESC, id DESC";

    long Now => call.Now.ToUnixTimeMilliseconds();

    /// <summary>Neighbours keep none.</summary>
    public void Add(PvPHistory battle)
    {
        if (owner.IsNeighbour)
            return;
        call.Store.Do("INSERT INTO history (uid, at, unseen, json) VALUES (@0, @1, @2, @3)",
            owner.Uid, battle.timestamp.ToUnixTimeMilliseconds(), battle.defenderId == owner.Uid, FullSerializerUtil.Serialize(battle));
        call.Store.Do($"DELETE FROM history WHERE id IN (SELECT id FROM history WHERE uid = @0 {NewestFirst} LIMIT -1 OFFSET @2)", owner.Uid, Now, Longest);
    }

    public PvPHistory? Find(ulong id) => Read($"{Rows} AND id = @1", owner.Uid, (long)id).FirstOrDefault();

    public List<PvPHistory> Before(DateTimeOffset time, int count) =>
        Read($"{Rows} AND at < @2 {NewestFirst} LIMIT @3", owner.Uid, Now, time.ToUnixTimeMilliseconds(), Math.Clamp(count, 0, Longest));

    /// <summary>The defences that the player has not been shown yet.</summary>
    public List<PvPHistory> Unseen() => Read($"{Rows} AND unseen {NewestFirst}", owner.Uid, Now);

    public void MarkSeen(long lastId) => call.Store.Do("UPDATE history SET unseen = 0 WHERE uid = @0 AND unseen AND id <= @1", owner.Uid, lastId);

    public void Change(PvPHistory battle) =>
        call.Store.Do("UPDATE history SET json = @2 WHERE uid = @0 AND id = @1", owner.Uid, (long)battle.id, FullSerializerUtil.Serialize(battle));

    List<PvPHistory> Read(string sql, params ReadOnlySpan<object?> values) => call.Store.AskRows(static row =>
    {
        var battle = FullSerializerUtil.Deserialize<PvPHistory>(row.GetString(1))!;
        battle.id = (ulong)row.GetInt64(0);
        return battle;
    }, sql, values);
}
