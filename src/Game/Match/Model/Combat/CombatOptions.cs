/*
 * Holds the tunable numbers and damage type lists that MatchCombatGame reads when it rolls and
 * scales damage and decides what may reduce it. DefaultOptions fills the collections that the
 * field initializers create, then sets the attack formula as one struct. Changing a number changes
 * the outcome of battles, so both sides of a replay need equal values.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>The numbers that the rules of a match are tuned with. Device and validator use the same ones.</summary>
public sealed class CombatOptions
{
    /// <summary>
    /// A struct, so assigning it to a local, as DamageFormulaDMRScaling does, copies it; writing to
    /// that copy leaves the options as they were.
    /// </summary>
    public struct AttackFormulaOptions
    {
        public Fix64 baseDamageMultiplier;
        public Fix64 tileDamageMultiplier;
        public Fix64 atkPow;
        public Fix64 defPow;
        public Fix64 defBase;
        public Fix64 missDamageMultiplier;
        public Fix64 critDamageMultiplier;
        public Fix64 randomRangeMin;
        public Fix64 randomRangeMax;
        public Fix64 elemStrongMultiplier;
        public Fix64 elemWeakMultiplier;
    }

    public int comboTilesForBonusTurn;
    public int manaSpeedAttacked;
    public int manaSpeedStartOfTurn;
    public int manaSpeedEndOfTurn;
    public int manaSpeedBonusMultiplierNoHit;
    /// <summary>
    /// The defaults hold three tile types only, so a reader has to allow for a missing key.
    /// </summary>
    public Dictionary<TileType, int> manaSpeedMatched = [];
    /// <summary>
    /// The slower the recharge, the larger the maximum: 13500 for VerySlow, 5000 for Fastest.
    /// </summary>
    public Dictionary<PlayerAbility.RechargeSpeed, int> maxManaBySpeed = [];
    /// <summary>
    /// IsDamageTypeAllowNewEvents answers false for the types listed here.
    /// </summary>
    public List<DamageTypes> damageTypesNoNewEvent = [];
    /// <summary>
    /// This list and the next two are looked up separately, and none implies another. A type that
    /// nothing may reduce has to stand in all three, as System does in the defaults.
    /// </summary>
    public List<DamageTypes> damageTypesNotMitigatable = [];
    public List<DamageTypes> damageTypesNotMitigatableByMinions = [];
    public List<DamageTypes> damageTypesNotMitigatableByShields = [];
    public AttackFormulaOptions attackFormulaOptions;

    /// <summary>
    /// Builds a new object with its own collections on each read, so keep the result if you mean to
    /// change it. Formula fields that are not named here keep their default of zero;
    /// missDamageMultiplier is one, so a missed or dodged ability does no damage.
    /// </summary>
    public static CombatOptions DefaultOptions => new()
    {
        comboTilesForBonusTurn = 9999,
        manaSpeedAttacked = 500,
        manaSpeedStartOfTurn = 0,
        manaSpeedEndOfTurn = 750,
        manaSpeedBonusMultiplierNoHit = 33,
        manaSpeedMatched = { [TileType.BasicTile] = 1000, [TileType.Crest] = 1000, [TileType.Diamond] = 1000 },
        maxManaBySpeed =
        {
            [PlayerAbility.RechargeSpeed.VerySlow] = 13500,
            [PlayerAbility.RechargeSpeed.Slow] = 12000,
            [PlayerAbility.RechargeSpeed.Average] = 10000,
            [PlayerAbility.RechargeSpeed.Fast] = 8000,
            [PlayerAbility.RechargeSpeed.VeryFast] = 6500,
            [PlayerAbility.RechargeSpeed.Fastest] = 5000,
        },
        damageTypesNoNewEvent = { DamageTypes.System, DamageTypes.Counterattack, DamageTypes.DamageShare },
        damageTypesNotMitigatable = { DamageTypes.System, DamageTypes.AbilityTrueNotMitigatable },
        damageTypesNotMitigatableByMinions =
        {
            DamageTypes.System, DamageTypes.AbilityTrueNotMitigatable, DamageTypes.AbilityIgnoreMinion, DamageTypes.AbilityIgnoreShieldAndMinion,
        },
        damageTypesNotMitigatableByShields =
        {
            DamageTypes.System, DamageTypes.AbilityTrueNotMitigatable, DamageTypes.AbilityIgnoreShield, DamageTypes.AbilityIgnoreShieldAndMinion,
        },
        attackFormulaOptions = new AttackFormulaOptions
        {
            baseDamageMultiplier = Fix64Util.Percent(16),
            tileDamageMultiplier = Fix64Util.Percent(46),
            critDamageMultiplier = Fix64Util.Percent(200),
            randomRangeMin = Fix64Util.Percent(90),
            randomRangeMax = Fix64Util.Percent(110),
            elemStrongMultiplier = Fix64Util.Percent(150),
            elemWeakMultiplier = Fix64Util.Percent(66),
        },
    };
}
