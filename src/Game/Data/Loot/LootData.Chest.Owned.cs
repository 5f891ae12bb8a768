/*
 * Counts how much of an item a player owns, to show it or to check a price. Shards are counted in
 * the inventory by hero id, and other kinds as resources by their SpecType. Without player data
 * the count is 0.
 */
using Orvane.Zarkona.Inventory;

namespace Orvane.Zarkona;

public sealed partial class LootData
{
    public sealed partial class Chest
    {
        /// <summary>How many of these a player has; the one at this device when nobody is named.</summary>
        public int GetPlayerOwnCount(PlayerData? playerData = null)
        {
            playerData ??= CurrentPlayer.data;
            if (playerData == null)
                return 0;
            return specType == SpecType.INVENTORY_UNIT_SHARD
                ? playerData.GetInventoryItemCount(ItemType.UNIT_SHARD, dropType!)
                : playerData.GetResourceCount(specType);
        }

        public static int GetPlayerOwnCount(string lootName)
        {
            // A hero's id asks for the shards of that hero, not for how many such heroes are
            // owned.
            if (GetLootTemplate(lootName) != null)
                return CurrentPlayer.data?.GetInventoryItemCount(ItemType.UNIT_SHARD, lootName) ?? 0;
            if (TryParseSpecType(lootName, out var specType))
                return CurrentPlayer.data?.GetResourceCount(specType) ?? 0;
            LogUnknown(lootName);
            return 0;
        }

        /// <summary>
        /// Watching an ad costs nothing that is owned, so it can be paid whatever the count.
        /// </summary>
        public bool IsPlayerHasEnough() => specType == SpecType.WATCH_AD || GetPlayerOwnCount() >= dropCount;
    }
}
