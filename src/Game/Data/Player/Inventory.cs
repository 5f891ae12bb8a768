using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.Inventory;

public enum ItemType
{
    UNIT_SHARD = 0,
}

/// <summary>A stack of equal things.</summary>
public abstract class InventoryItem
{
    public abstract ItemType ItemType { get; }
    public abstract string InventoryId { get; }
    public abstract int Count { get; set; }
}

/// <summary>Cards of one hero.</summary>
public sealed class InventoryItemUnitShard : InventoryItem
{
    /// <summary>The hero template's id.</summary>
    public string unit = null!;
    public int count;

    public override ItemType ItemType => ItemType.UNIT_SHARD;
    public override string InventoryId => unit;
    public override int Count { get => count; set => count = value; }
}

public interface IItemTypeManager
{
    InventoryItem? GetItemById(string id);
    void InvalidateCache();
}

/// <summary>All stacks of one kind.</summary>
public class ItemTypeManager<T> : IItemTypeManager where T : InventoryItem
{
    public List<T>? items = [];

    Dictionary<string, T>? byId;

    public InventoryItem? GetItemById(string id) => (byId ??= Index()).GetValueOrDefault(id);
    public void InvalidateCache() => byId = null;

    Dictionary<string, T> Index()
    {
        var index = new Dictionary<string, T>();
        foreach (var item in items ?? [])
        {
            if (index.TryAdd(item.InventoryId, item))
                continue;
            foreach (var each in items!)
                OrvDebug.Log($"ItemTypeManager Item: {each.InventoryId} {each.Count}");
            Log.Error("Duplicated Item: " + item.InventoryId);
        }
        return index;
    }
}

public sealed class InventoryManagerUnitShard : ItemTypeManager<InventoryItemUnitShard>;

/// <summary>The things that a player has in stacks.</summary>
public sealed class Inventory
{
    public InventoryManagerUnitShard shards = new();

    public IItemTypeManager? GetItemTypeManager(ItemType type) => type == ItemType.UNIT_SHARD ? shards : null;
    public int GetItemCount(ItemType type, string id) => GetItemTypeManager(type)?.GetItemById(id)?.Count ?? 0;

    /// <summary>Takes over the cards that the server lists; a text that lists none of that kind changes nothing.</summary>
    public void Deserialize(string value, JsonMapper serializer) => serializer.ReadInto(this, value);
}
