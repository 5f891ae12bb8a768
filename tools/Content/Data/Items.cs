/*
 * Turns cells such as prices and rewards into loot items; both readers go through Row.Parse, so a
 * bad number, an unknown type or a missing word becomes a ContentException that names the table
 * and row.
 */
using System.Globalization;
using Orvane.Zarkona;

namespace Orvane.Content.Data;

/// <summary>Rewards and prices as the tables write them: "200 GOLD", "1 ARENA_CHEST_GIANT", "10 INVENTORY_UNIT_SHARD Vaella".</summary>
static class Items
{
    internal static LootData.Chest Item(this Row row, string column) => row.Parse(column, Parse);

    /// <summary>Several, with semicolons between them.</summary>
    internal static LootData.Chest[] ItemList(this Row row, string column) => row.Parse(column, text => Array.ConvertAll(text.Split(';'), Parse));

    static LootData.Chest Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var specType = Enum.Parse<SpecType>(words[1]);
        string? which = words.Length > 2 ? words[2] : null;
        bool isHero = specType is SpecType.PLAYER_UNIT or SpecType.INVENTORY_UNIT_SHARD;
        // "10 INVENTORY_UNIT_SHARD Vaella" keeps 10 and passes Vaella through Heroes.Id; other
        // types keep the third word as written.
        return new(specType, int.Parse(words[0], CultureInfo.InvariantCulture), isHero && which != null ? Heroes.Id(which) : which);
    }
}
