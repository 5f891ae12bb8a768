using Orvane.Util;

namespace Orvane.Zarkona.Server;

/// <summary>
/// Records of the players and of the world, each kept as JSON under its owner's number and its <see cref="RecordAttribute"/>.
/// Serves one call: whoever asks for a record may change it, and <see cref="Save"/> writes those that did change.
/// </summary>
sealed class Records(Store store, RecordNames names, DateTimeOffset now)
{
    /// <summary>The owner of what belongs to no player.</summary>
    public const uint World = 0;

    readonly Dictionary<(uint Owner, Type Kind), string?> texts = [];
    readonly Dictionary<(uint Owner, Type Kind), object> lent = [];

    /// <summary>The owner's record; a fresh one, kept once it has changed, when there is none yet.</summary>
    public T Get<T>(uint owner) where T : class, new()
    {
        if (Find<T>(owner) is { } known)
            return known;
        var fresh = new T();
        texts[(owner, typeof(T))] = FullSerializerUtil.Serialize(fresh);
        lent[(owner, typeof(T))] = fresh;
        return fresh;
    }

    public T? Find<T>(uint owner) where T : class
    {
        if (lent.TryGetValue((owner, typeof(T)), out object? known))
            return (T)known;
        if (Read(owner, typeof(T)) is not { } json)
            return null;
        return (T)(lent[(owner, typeof(T))] = FullSerializerUtil.Deserialize<T>(json)!);
    }

    public bool Has<T>(uint owner) where T : class => FindLent<T>(owner) != null || Read(owner, typeof(T)) != null;

    /// <summary>The record if this call has it already, and may have changed it.</summary>
    public T? FindLent<T>(uint owner) where T : class => (T?)lent.GetValueOrDefault((owner, typeof(T)));

    public void Add<T>(uint owner, T record) where T : class => lent[(owner, typeof(T))] = record;

    /// <summary>The record as it was when the call began, or was last saved.</summary>
    public JsonText TextOf<T>(uint owner) where T : class => new(Read(owner, typeof(T)) ?? "null");

    /// <summary>Takes all records back: what is changed in them afterwards is not seen.</summary>
    public void Save()
    {
        foreach (var ((owner, kind), record) in lent)
        {
            string? before = Read(owner, kind);
            string json = record is PlayerData player ? PlayerText.WriteIfChanged(player, before, now) : FullSerializerUtil.Serialize(kind, record);
            if (json == before)
                continue;
            store.Do("INSERT INTO records (owner, kind, json) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET json = excluded.json", owner, names.Of(kind), json);
            texts[(owner, kind)] = json;
            (record as ISearchable)?.Index(store, owner);
        }
        lent.Clear();
    }

    string? Read(uint owner, Type kind)
    {
        if (!texts.TryGetValue((owner, kind), out string? json))
            texts.Add((owner, kind), json = store.Ask<string>("SELECT json FROM records WHERE owner = @0 AND kind = @1", owner, names.Of(kind)));
        return json;
    }
}
