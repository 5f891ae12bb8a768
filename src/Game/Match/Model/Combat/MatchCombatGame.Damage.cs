using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Formulas and rolls. How many draws each makes is part of every recorded battle.</summary>
public sealed partial class MatchCombatGame
{
    static readonly Fix64 LeastDefenseFactor = Fix64Util.Percent(1);
    static readonly Fix64 GreatestDefenseFactor = Fix64Util.Percent(1000);

    /// <summary>The stats table's plain defence by level, as far as it was asked for; 0 stands for not yet.</summary>
    readonly int[] plainDefense = new int[StarStatsByLevel.MAX_UNIT_LEVEL + 1];

    /// <summary>Attack damage: a defence like that of a plain hero of the target's level leaves it as it is.</summary>
    public int DamageFormulaDMRScaling(int attack, int defense, int targetLevel)
    {
        var options = CombatOptions.attackFormulaOptions;
        int baseline = GetPlainDefense(targetLevel);
        int divisor = Math.Max(defense, 1);
        var factor = Fix64Util.Clamp(Fix64Util.Ratio(baseline, divisor), LeastDefenseFactor, GreatestDefenseFactor);
        var spread = Fix64Util.Range(RandomGenerator, options.randomRangeMin, options.randomRangeMax);
        int damage = Fix64Util.CeilToInt(attack * spread * factor);
        CombatTrace.Write($"  DamageFormula: Atk: {attack} Def: {divisor} BaselineDef: {baseline} DmgMul: {factor} Rng: {spread} Damage: {damage}");
        return damage;
    }

    /// <summary>Only an advantage counts here; tiles weigh a disadvantage by themselves.</summary>
    public int DamageFormulaElemental(int damage, TileElement attacker, TileElement defender) =>
        attacker.IsStrongAgainst(defender)
            ? Fix64Util.CeilToInt(damage * CombatOptions.attackFormulaOptions.elemStrongMultiplier)
            : damage;

    public bool IsDamageTypeNormalized(DamageTypes type) => type is DamageTypes.Tile or DamageTypes.Ability;

    public bool IsDamageTypeRollHit(DamageTypes type) => type is DamageTypes.Tile or DamageTypes.Ability
        or DamageTypes.AbilityIgnoreShield or DamageTypes.AbilityIgnoreMinion or DamageTypes.AbilityIgnoreShieldAndMinion;

    public bool IsDamageTypeRollCrit(DamageTypes type) => type is DamageTypes.Tile;

    public bool IsDamageTypeAllowNewEvents(DamageTypes type) => !CombatOptions.damageTypesNoNewEvent.Contains(type);

    public bool IsDamageTypeCanMitigate(DamageTypes type) => !CombatOptions.damageTypesNotMitigatable.Contains(type);

    public bool IsDamageTypeCanMitigateByShield(DamageTypes type) => !CombatOptions.damageTypesNotMitigatableByShields.Contains(type);

    public bool IsDamageTypeCanMitigateByMinion(DamageTypes type) => !CombatOptions.damageTypesNotMitigatableByMinions.Contains(type);

    /// <summary>Rolls for each attacker that may hit critically. A chance of 5 succeeds on 6 of 100 rolls.</summary>
    public void RollCritical(IDamageContext damageContext)
    {
        var attackers = damageContext.GetAttackers();
        for (int i = 0; i < attackers.Count; i++)
        {
            int chance = attackers[i]?.critChance.value ?? 0;
            if (chance != 0 && chance >= RandomGenerator.Range(0, 100))
            {
                damageContext.UpdateDmg(attackers[i],
                    damageContext.GetDmg(attackers[i]) * CombatOptions.attackFormulaOptions.critDamageMultiplier, DamageContext.DAMAGE_REASON_CRITICAL);
            }
        }
    }

    /// <summary>One roll for all attackers together: they hit as often as they do on average.</summary>
    public bool RollHit(IReadOnlyList<Unit> attackers)
    {
        int sum = 0;
        for (int i = 0; i < attackers.Count; i++)
            sum += attackers[i].hitChance.value;
        return RandomGenerator.Range(0, 100 * attackers.Count) < sum;
    }

    public bool RollDodge(Unit target) => RandomGenerator.Range(0, 100) < target.dodgeChance.value;

    /// <summary>Rolls for an ability's hit and answers whether it missed or was dodged.</summary>
    public DamageFlags GetAbilityDamage(Unit attacker, Unit target, bool isRollHit, bool isRollCrit, IDamageContext damageContext)
    {
        if (isRollHit)
        {
            if (RandomGenerator.Range(0, 100) >= attacker.hitChance.value)
            {
                damageContext.MulDmg(CombatOptions.attackFormulaOptions.missDamageMultiplier, "miss");
                return DamageFlags.Miss;
            }
            if (RollDodge(target))
            {
                damageContext.MulDmg(CombatOptions.attackFormulaOptions.missDamageMultiplier, "dodge");
                return DamageFlags.Dodge;
            }
        }
        if (isRollCrit)
            RollCritical(damageContext);
        return DamageFlags.None;
    }

    int GetPlainDefense(int level)
    {
        int index = Math.Clamp(level, 0, plainDefense.Length - 1);
        if (plainDefense[index] == 0)
            plainDefense[index] = StarStatsByLevel.GetStaticData()!.GetUnitBaseStatDEF(1, level, Fix64.One);
        return plainDefense[index];
    }
}
