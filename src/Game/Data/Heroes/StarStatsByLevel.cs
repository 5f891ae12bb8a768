/*
 * Holds the shared numbers behind hero stats, team cost, ability levels and level-up prices, and
 * the model that carries them. Stat look-ups clamp stars and level into range, multiply in fixed
 * point and round once at the end. Level-up look-ups do not clamp: they report a missing step with
 * -1 or null.
 */
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>
/// The one stats table that all heroes share. A hero's stat is the base of its stars and level, times the game-wide
/// multiplier here, times the hero's own.
/// </summary>
public sealed class StarStatsByLevel
{
    public const int MAX_STARS = 4;
    public const int MAX_UNIT_LEVEL = 20;

    /// <summary>
    /// Indexed by star level - 1, so 3 stars cost 4.
    /// </summary>
    public int[] starLvlToCost = [1, 2, 4, 6];
    public Fix64[][] baseStatsByStars = null!;
    public int[]? minLevelByStars;
    public Fix64 statsMulATK = 100;
    public Fix64 statsMulDEF = 100;
    public Fix64 statsMulHP = 500;
    public int[] lvlToAbilityLvlActive = null!;
    public int[] lvlToAbilityLvlPassive = null!;
    public Fix64 combatPwrMul = 55;
    /// <summary>Row is star level - 1; the entry's index is the level that is left behind.</summary>
    public int[][] shardsNeededToLevelUp = null!;
    public LootData.Chest?[][] shardLevelUpAdditionalCosts = null!;
    public int[][]? teamXpGainLevelUp;

    public static StarStatsByLevel? GetStaticData() => StaticDataService.GetInstanceModel<StarStatsByLevelDataModel>()?.data;

    /// <summary>
    /// Out-of-range input takes the nearest entry: 0 stars reads row 0 and level 25 reads index 19.
    /// The table must therefore have 4 rows of at least 20 levels.
    /// </summary>
    public Fix64 GetBaseStat(int starLvl, int lvl) =>
        baseStatsByStars[Math.Clamp(starLvl, 1, MAX_STARS) - 1][Math.Clamp(lvl, 1, MAX_UNIT_LEVEL) - 1];

    /// <summary>
    /// With a base of 1.5, statsMulHP of 500 and a hero multiplier of 1.2, the result is 900.
    /// </summary>
    public int GetUnitBaseStatHP(int starLvl, int lvl, Fix64 unitHpMul) =>
        Fix64Util.RoundToInt(GetBaseStat(starLvl, lvl) * statsMulHP * unitHpMul);

    public int GetUnitBaseStatATK(int starLvl, int lvl, Fix64 unitAtkMul) =>
        Fix64Util.RoundToInt(GetBaseStat(starLvl, lvl) * statsMulATK * unitAtkMul);

    public int GetUnitBaseStatDEF(int starLvl, int lvl, Fix64 unitDefMul) =>
        Fix64Util.RoundToInt(GetBaseStat(starLvl, lvl) * statsMulDEF * unitDefMul);

    public int GetTeamCost(int starLvl) => Clamped(starLvlToCost, starLvl);
    public int GetAbilityLvlActive(int unitLvl) => Clamped(lvlToAbilityLvlActive, unitLvl);
    public int GetAbilityLvlPassive(int unitLvl) => Clamped(lvlToAbilityLvlPassive, unitLvl);

    /// <summary>-1 when the level cannot be left.</summary>
    public int GetShardsNeededToLevelUp(int starLevel, int level) =>
        HasStep(shardsNeededToLevelUp, starLevel, level) ? shardsNeededToLevelUp[starLevel - 1][level] : -1;

    public LootData.Chest? GetCostNeededToLevelUp(int starLevel, int level) =>
        HasStep(shardLevelUpAdditionalCosts, starLevel, level) ? shardLevelUpAdditionalCosts[starLevel - 1][level] : null;

    /// <summary>
    /// Levels start at 1 and indexes at 0; a level past the end takes the last entry. The table
    /// must not be empty, since Math.Clamp throws when its upper bound is -1.
    /// </summary>
    static int Clamped(int[] table, int lvl) => table[Math.Clamp(lvl - 1, 0, table.Length - 1)];

    /// <summary>
    /// Level is used as the index without subtracting 1, so a row of 20 entries covers levels 0 to
    /// 19 and has no step out of level 20.
    /// </summary>
    static bool HasStep<T>(T[][] table, int starLevel, int level) =>
        starLevel > 0 && level >= 0 && starLevel <= table.Length && level < table[starLevel - 1].Length;
}

public sealed class StarStatsByLevelDataModel : StaticDataModel<StarStatsByLevel>
{
    protected override bool MultithreadNonBlocking => true;

    public override void Reset() => data = new();
}
