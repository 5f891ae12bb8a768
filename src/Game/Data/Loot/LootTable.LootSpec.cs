/*
 * Describes single possible drops and offers short builders for writing loot tables. A LootSpec
 * holds a chance and either an amount between two bounds, a set of ranges, or one fixed item in
 * primaryLoot. The builders check hero ids and stars at once, so a mistake throws while the table
 * is being built. SetDifficulty and its shorthands then mark whole groups, and LootSpecs joins the
 * groups into the list that a LootTable takes.
 */
using System.Numerics;

namespace Orvane.Zarkona;

public partial class LootTable
{
    /// <summary>One thing that may drop.</summary>
    public sealed class LootSpec
    {
        /// <summary>
        /// Allows for rounding in the sum: floats near 100 lie about 0.0000076 apart, so a sum one
        /// step off still passes.
        /// </summary>
        const float Tolerance = 0.00001f;

        public SpecType specType;
        public DungeonDifficulty difficulty;
        public int priority;
        /// <summary>In percent.</summary>
        public float chance;
        public int min;
        public int max;
        public Vector3[]? minMaxRange;
        /// <summary>Which hero, if it must be a certain one.</summary>
        public string? dropType;
        /// <summary>One fixed thing, in place of an amount between two bounds.</summary>
        public LootData.Chest? primaryLoot;

        public LootSpec() { }

        public LootSpec(SpecType specType, int min, int max, float chance, int priority = 0, string? dropType = null)
        {
            this.specType = specType;
            this.min = min;
            this.max = max;
            this.chance = chance;
            this.priority = priority;
            this.dropType = dropType;
        }

        /// <summary>
        /// The amount comes from the item itself, so min and max stay 0.
        /// </summary>
        public LootSpec(LootData.Chest mainItem, float chance) => (primaryLoot, specType, this.chance) = (mainItem, mainItem.specType, chance);

        public LootSpec(SpecType specType, Vector3[] minMaxRange, float chance, string? dropType) : this(specType, 0, 0, chance, 0, dropType) =>
            this.minMaxRange = minMaxRange;

        /// <summary>Adds up the chances, so that a roll below 100 finds its thing by halving.</summary>
        public static LootSpec[] ToBinarySearchSpecs(LootSpec[] flatSpecs)
        {
            // Chances of 20, 30 and 50 become 20, 50 and 100, so a roll of 35 belongs to the
            // second. The specs are overwritten in place, so an array can go through only once: a
            // second pass would add up to 170 and throw.
            float sum = 0;
            foreach (var spec in flatSpecs)
                spec.chance = spec.chance < 0 ? throw new ArgumentException("Chance < 0 : " + spec.chance) : sum += spec.chance;
            // An empty array has the sum 0 and throws here, so the last element below exists.
            if (MathF.Abs(sum - 100) > Tolerance)
                throw new ArgumentException("LootSpec converting to binary search specs cumulative weight not 100: " + sum);
            // Removes the rounding error that the tolerance let through, so that a roll just under
            // 100 still finds the last spec.
            flatSpecs[^1].chance = 100;
            return flatSpecs;
        }
    }

    public static LootSpec LootGold(int min, int max, float chance) => new(SpecType.GOLD, min, max, chance);
    public static LootSpec LootGems(int min, int max, float chance) => new(SpecType.GEMS, min, max, chance);
    public static LootSpec PlayerUnit(int min, int max, float chance, string? hero = null) => new(SpecType.PLAYER_UNIT, min, max, chance, 0, hero);

    /// <summary>
    /// The hero must have a template, or the table cannot be built.
    /// </summary>
    public static LootSpec LootUnitShards(int min, int max, float chance, string hero) => StarUnitData.GetByTemplateID(hero) != null
        ? new(SpecType.INVENTORY_UNIT_SHARD, min, max, chance, 0, hero)
        : throw new ArgumentException("LootUnitShards must drop StarUnit: " + hero);

    /// <summary>A star level below 0 stands for the hero's own.</summary>
    public static LootSpec LootUnit(int starLvl, float chance, string hero)
    {
        if (StarUnitData.GetByTemplateID(hero) == null)
            throw new ArgumentException("LootUnit must drop StarUnit: " + hero);
        // Refused because 0 is neither a star count nor the mark for the default, which is any
        // number below 0.
        if (starLvl == 0)
            throw new ArgumentException("Starlvl 0 is invalid. Use -1 for default level.");
        if (starLvl > StarStatsByLevel.MAX_STARS)
            throw new ArgumentException("Only 1-4 valid starlvl: " + starLvl);
        // A negative level is stored in dropLvl unchanged; it is not turned into the hero's own
        // stars here.
        return new(LootData.Chest.ChestUnit(hero, starLvl), chance);
    }

    /// <summary>
    /// Marks the given specs themselves and returns the same array, so specs shared between two
    /// difficulties would keep only the last one set. LootTable.MergeSpecs replaces by kind and
    /// difficulty, so the marks must be set before merging.
    /// </summary>
    public static LootSpec[] SetDifficulty(DungeonDifficulty difficulty, LootSpec[] items)
    {
        foreach (var item in items)
            item.difficulty = difficulty;
        return items;
    }

    public static LootSpec[] Novice(LootSpec[] items) => SetDifficulty(DungeonDifficulty.Novice, items);
    public static LootSpec[] Journeyman(LootSpec[] items) => SetDifficulty(DungeonDifficulty.Journeyman, items);
    public static LootSpec[] Adventurer(LootSpec[] items) => SetDifficulty(DungeonDifficulty.Adventurer, items);
    public static LootSpec[] Expert(LootSpec[] items) => SetDifficulty(DungeonDifficulty.Expert, items);
    /// <summary>
    /// Keeps the order of the groups and makes a new list, but the specs in it are the same
    /// objects, so LootTable.Consolidate changes their chances for other holders too.
    /// </summary>
    public static List<LootSpec> LootSpecs(params LootSpec[][] items) => [.. items.SelectMany(specs => specs)];
}
