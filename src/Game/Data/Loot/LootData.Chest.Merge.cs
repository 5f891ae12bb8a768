/*
 * Decides when two loot items are the same kind of thing, adds up such items, and matches hero
 * items against heroes. Consolidate runs through a list and uses the other methods: an item joins
 * the first entry of its kind through ConsolidateWith, or else starts a new entry as a copy.
 */
using Orvane.Engine;

namespace Orvane.Zarkona;

public sealed partial class LootData
{
    public sealed partial class Chest
    {
        /// <summary>
        /// The count is left out because it is what gets added up. A null dropType equals an empty
        /// one here, while Equals tells them apart.
        /// </summary>
        public bool IsSameType(Chest other) =>
            specType == other.specType && (dropType ?? "") == (other.dropType ?? "") && dropLvl == other.dropLvl;

        public bool IsSame(Chest other) => IsSameType(other) && dropCount == other.dropCount;

        /// <summary>Amounts add up; every hero stays a thing of its own.</summary>
        public bool IsCanConsolidateWithOtherChest() => specType != SpecType.PLAYER_UNIT;

        public bool IsCanConsolidateWithOtherChest(Chest? other) =>
            other is not null && IsCanConsolidateWithOtherChest() && IsSameType(other);

        public void ConsolidateWith(Chest? other)
        {
            if (IsCanConsolidateWithOtherChest(other))
                dropCount += other!.dropCount;
            else
                Log.Error("[LootData.Chest] Cannot consolidate chests");
        }

        /// <summary>Copies of the items with equal kinds added up; none when there is nothing.</summary>
        public static List<Chest>? Consolidate(IEnumerable<Chest>? items)
        {
            List<Chest>? merged = null;
            foreach (var item in items ?? [])
            {
                // Gold 5, a hero, then gold 7 give gold 12 and the hero, in the order of first
                // appearance. The entries are copies, so adding to them leaves the caller's items
                // as they were.
                if (merged?.Find(entry => entry.IsCanConsolidateWithOtherChest(item)) is { } same)
                    same.ConsolidateWith(item);
                else
                    (merged ??= []).Add(new Chest(item));
            }
            return merged;
        }

        public bool IsMatch(PlayerUnitData? playerUnit, int maxStarLvl)
        {
            if (playerUnit?.GetStarUnitData() is not { } template || specType != SpecType.PLAYER_UNIT)
                return false;
            int starLvl = template.GetStarLvl();
            // The hero's template must have exactly the stars of this item, and a maxStarLvl below
            // 1 sets no limit. With dropLvl 3, a maximum of 2 fails and 0 passes.
            return starLvl == dropLvl && (maxStarLvl < 1 || starLvl <= maxStarLvl) && template.unitID == GetLootTemplate()?.unitID;
        }

        /// <summary>
        /// Compares only ids, not stars; a null exclusion rules out no hero that has an id.
        /// </summary>
        public bool IsMatch(StarUnitData? unitData, string? wildUnitExcludeTemplate) =>
            unitData != null && unitData.unitID != wildUnitExcludeTemplate && specType == SpecType.PLAYER_UNIT && unitData.unitID == dropType;
    }
}
