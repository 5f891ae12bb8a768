/*
 * Computes a hero template's stats, power, costs and ability levels by passing its star level and
 * multipliers to the shared StarStatsByLevel table. The table must be loaded before these calls.
 * Methods without a level argument answer for startingLvl.
 */
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona;

public partial class StarUnitData
{
    /// <summary>The level of a new hero of this kind, which the template's own stats answer for.</summary>
    public int GetLevel() => startingLvl;

    public int GetStarLvl() => maxStarLvl;
    public int GetStarLevel() => maxStarLvl;
    public int GetMaxStarLevel() => maxStarLvl;
    /// <summary>
    /// Counts the levels in this star row. Unlike the stat look-ups it does not clamp, so
    /// maxStarLvl must match an existing row.
    /// </summary>
    public int GetMaxLevel() => Table.baseStatsByStars[maxStarLvl - 1].Length;

    public int GetStat(StatType statType) => GetStats(statType, startingLvl);
    public int GetStat(StatType statType, int starLevel) => GetStat(statType);

    public int GetStats(StatType statType, int unitLvl)
    {
        switch (statType)
        {
            case StatType.hp: return Table.GetUnitBaseStatHP(maxStarLvl, unitLvl, hpMul);
            case StatType.atk: return Table.GetUnitBaseStatATK(maxStarLvl, unitLvl, atkMul);
            case StatType.def: return Table.GetUnitBaseStatDEF(maxStarLvl, unitLvl, defMul);
            case StatType.combatPower: return GetCombatPower(unitLvl);
            // An unknown stat is logged and yields 1.
            default:
                Log.Error("[StarUnitData] GetStat invalid type: " + statType);
                return 1;
        }
    }

    /// <summary>
    /// The four multipliers are added, not multiplied together: a base of 2, a sum of 4 and
    /// combatPwrMul of 55 give 440.
    /// </summary>
    public int GetCombatPower(int unitLvl) =>
        Fix64Util.RoundToInt(Table.GetBaseStat(maxStarLvl, unitLvl) * (hpMul + atkMul + defMul + pwrMul) * Table.combatPwrMul);

    /// <summary>
    /// Any slot but the active one counts as passive here, whereas GetAbility returns null for an
    /// unknown slot.
    /// </summary>
    public int GetAbilityLevel(int unitLevel, int abilitySlot) => abilitySlot == PlayerUnitData.ABILITY_SLOT_ACTIVE
        ? Table.GetAbilityLvlActive(unitLevel)
        : Table.GetAbilityLvlPassive(unitLevel);

    public int GetUnitTeamCost() => Table.GetTeamCost(maxStarLvl);
    public int GetShardsNeededToLevelUp(int unitLvl) => Table.GetShardsNeededToLevelUp(maxStarLvl, unitLvl);
    public LootData.Chest? GetCostNeededToLevelUp(int unitLvl) => Table.GetCostNeededToLevelUp(maxStarLvl, unitLvl);

    /// <summary>
    /// Fetched on each use, so no template holds on to an old table after a reload.
    /// </summary>
    static StarStatsByLevel Table => StarStatsByLevel.GetStaticData()!;
}
