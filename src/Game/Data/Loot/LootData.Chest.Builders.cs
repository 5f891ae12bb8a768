/*
 * Builds loot items of each kind, so that callers need not know which field carries what. Plain
 * amounts fill only the count, heroes, shards and skins put their id in dropType, and dropLvl
 * holds a hero's stars or a chest's arena. Store products use prop1 and prop2 instead.
 */
using Orvane.Mordrel.Market;
using Orvane.Zarkona.Loot;

namespace Orvane.Zarkona;

public sealed partial class LootData
{
    public sealed partial class Chest
    {
        public static Chest ChestGold(int amount) => new(SpecType.GOLD, amount);
        public static Chest ChestGems(int amount) => new(SpecType.GEMS, amount);
        public static Chest ChestTeamXp(int amount) => new(SpecType.TEAM_XP, amount);
        public static Chest ChestQuestPoints(int amount) => new(SpecType.QUEST_POINTS, amount);
        public static Chest ChestBattlePassPoints(int amount) => new(SpecType.BATTLE_PASS_POINTS, amount);
        /// <summary>
        /// The count is a length of time here, not a number of shields.
        /// </summary>
        public static Chest ChestShield(int shieldDuration) => new(SpecType.SHIELD, shieldDuration);
        public static Chest ChestUnitCommon(int numCards) => new(SpecType.UNIT_COMMON, numCards);
        public static Chest ChestUnitRare(int numCards) => new(SpecType.UNIT_RARE, numCards);
        public static Chest ChestUnitEpic(int numCards) => new(SpecType.UNIT_EPIC, numCards);
        public static Chest ChestUnitLegendary(int numCards) => new(SpecType.UNIT_LEGENDARY, numCards);
        /// <summary>
        /// One item is one hero, so several heroes need several items; ConsolidateWith refuses to
        /// add them up.
        /// </summary>
        public static Chest ChestUnit(string starUnitDataID, int starLvl) => new(SpecType.PLAYER_UNIT, 1, starUnitDataID) { dropLvl = starLvl };
        public static Chest ChestUnitShard(StarUnitData unit, int count) => ChestUnitShard(unit.unitID, count);
        public static Chest ChestUnitShard(string starUnitDataID, int count) => new(SpecType.INVENTORY_UNIT_SHARD, count, starUnitDataID);
        public static Chest ChestSkin(string skinId) => new(SpecType.SKIN, 1, skinId);
        public static Chest ChestWatchAd() => new(SpecType.WATCH_AD, 1);
        public static Chest ChestChestOpener(int amount) => new(SpecType.CHEST_OPENER, amount);
        public static Chest ChestPerkNoAd() => new(SpecType.PERK_NO_ADS, 1);
        public static Chest ChestPerkBank(int size) => new(SpecType.PERK_BANK, size);
        /// <summary>
        /// The count is 0 and the perk's own name serves as dropType, so ToUniqueString leaves out
        /// the count and keeps the name.
        /// </summary>
        public static Chest ChestPerkNameHighlight() => new(SpecType.PERK_NAME_HIGHLIGHT, 0, nameof(SpecType.PERK_NAME_HIGHLIGHT));
        /// <summary>
        /// The count holds the days that the perk lasts.
        /// </summary>
        public static Chest ChestPerkInstantSilverChest(int numDays) =>
            new(SpecType.PERK_INSTANT_SILVERCHEST, numDays, nameof(SpecType.PERK_INSTANT_SILVERCHEST));
        public static Chest ChestIAPProduct(string? iapProductIos, string? iapProductAndroid) =>
            new(SpecType.IAP_PRODUCT, 0) { prop1 = iapProductIos, prop2 = iapProductAndroid };
        /// <summary>
        /// Only prop2 is filled, with the product's id; prop1 stays null.
        /// </summary>
        public static Chest ChestIAPProduct(OrvStoreProduct product) => ChestIAPProduct(null, product.productIdentifier);

        /// <exception cref="ArgumentException">No arena gives such a chest.</exception>
        public static Chest ChestArenaChest(ChestTypes chestType, int arenaTier, int dropCount)
        {
            // Searches for the kind whose ToChestTypes gives this chest, and the first match in
            // the order of the enum's values wins. None is barred from matching, so it ends in the
            // exception even if some kind converts to None.
            foreach (var specType in Enum.GetValues<SpecType>())
                if (chestType != ChestTypes.None && specType.ToChestTypes() == chestType)
                    return new(specType, dropCount) { dropLvl = arenaTier };
            throw new ArgumentException("Unsupported Conversion: " + chestType);
        }
    }
}
