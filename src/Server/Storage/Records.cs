using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Records of the players and of everything else, each kept as JSON under its owner's number and its class's name.
/// Serves one call: whoever asks for a record may change it, and <see cref="Save"/> writes those that did change.
/// </summary>
sealed class Records(Store store, DateTimeOffset now)
{
    readonly Dictionary<(uint Owner, Type Kind), (object Record, string Json)> read = [];

    /// <summary>The owner's record; a fresh one, kept once it has changed, when there is none yet.</summary>
    public T Get<T>(uint owner) where T : class, new()
    {
        if (Find<T>(owner) is { } known)
            return known;
        var fresh = new T();
        read[(owner, typeof(T))] = (fresh, Write(fresh));
        return fresh;
    }

    public T? Find<T>(uint owner) where T : class
    {
        if (read.TryGetValue((owner, typeof(T)), out var known))
            return (T)known.Record;
        if (store.Ask<string>("SELECT json FROM records WHERE owner = @0 AND kind = @1", owner, typeof(T).Name) is not { } json)
            return null;
        var record = FullSerializerUtil.Deserialize<T>(json)!;
        read[(owner, typeof(T))] = (record, json);
        return record;
    }

    public void Add<T>(uint owner, T record) where T : class => read[(owner, typeof(T))] = (record, "");

    /// <summary>The record as it was when the call began, or was last saved.</summary>
    public JsonText TextOf<T>(uint owner) where T : class => new(Find<T>(owner) == null ? "null" : read[(owner, typeof(T))].Json);

    /// <summary>True when anything had changed.</summary>
    public bool Save()
    {
        bool isChanged = false;
        foreach (var ((owner, kind), (record, before)) in read.ToArray())
        {
            string json = Write(record);
            if (json == before)
                continue;
            if (record is PlayerData player)
            {
                // Clients look at heroes and resources anew only when this differs.
                var next = player.updatedAt?.AddMilliseconds(1) ?? now;
                player.updatedAt = now > next ? now : next;
                json = Write(player);
            }
            store.Do("INSERT OR REPLACE INTO records (owner, kind, json) VALUES (@0, @1, @2)", owner, kind.Name, json);
            read[(owner, kind)] = (record, json);
            isChanged = true;
        }
        return isChanged;
    }

    static string Write(object record) =>
        record is PlayerData player ? PlayerText.Write(player) : FullSerializerUtil.Serialize(record.GetType(), record);
}
