/*
 * Hits one enemy, harder when it is below 40 percent of its life, and pays the bearer for a kill
 * with mana and stealth. The passive's buff notes the cast and the kill in two flags as their
 * events arrive, and settles them when the ability context ends.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class AssassinActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(115, 11);

    protected override void Cast(SkillCast cast) => cast.Hit(cast.Target, cast[damage] * (IsWounded(cast.Target) ? Fitting : 1));

    public override Fix64 GetAiTargetingMultiplier(Unit target) => IsWounded(target) ? Fitting : Fix64.One;

    static bool IsWounded(Unit target) => target.IsBelow(percentOfLife: 40);
}

public sealed class AssassinPassive() : PassiveSkill("_A1", nameof(mana), Percent)
{
    public int[] mana = InitSkillStats(40, 5);

    protected override void Cast(SkillCast cast) => cast.Give<BuffQuietShoes>(cast.Doer, cast[mana]);
}

/// <summary>Rewards a skill that fells somebody, once the cast has emptied the bar. The main number is the share of mana that returns.</summary>
public sealed class BuffQuietShoes : PassiveBuff
{
    /// <summary>
    /// Gathered with |=, so a later hit that fells nobody cannot undo an earlier kill.
    /// </summary>
    bool hasFelled;
    /// <summary>What a relic makes the bearer do hits like a skill, but is none.</summary>
    bool hasCast;

    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        hasCast = this.IsBearersSkill(context, spellCasted);
        return null;
    }

    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty)
    {
        hasFelled |= Blow.IsSkill(damageProperty.dmgType) && target.IsDead();
        return null;
    }

    public override CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context)
    {
        bool isEarned = hasFelled && hasCast;
        // Cleared whether or not anything was earned, or a kill from one context would be paid out
        // in a later one.
        hasFelled = hasCast = false;
        if (!isEarned || this.GetOwner(context) is not { } owner)
            return null;
        var reward = new Deed(context, owner);
        // Multiplied before it is divided: an inc of 40 on a bar of 1000 gives 400.
        reward.GiveMana(owner, owner.manaMax * inc / 100);
        reward.Give<BuffStealth>(owner);
        return reward.Shown;
    }
}
