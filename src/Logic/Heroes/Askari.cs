/*
 * Gives every ally a buff that shares damage, while the passive puts a lasting buff on its caster
 * that softens tile damage.
 */
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class AskariActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(less), Percent)
{
    public int[] less = InitSkillStats(29, 4);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.Give<BuffDamageShareTeam>(ally, cast[less]));
}

public sealed class AskariPassive() : PassiveSkill("_A1", nameof(less), Percent)
{
    public int[] less = InitSkillStats(12, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffThickSkin>(cast.Doer, cast[less]);
}

public sealed class BuffThickSkin : PassiveBuff
{
    /// <summary>
    /// Hooks in before the damage is taken, while it can still be lessened. Damage of another type
    /// than Tile passes unchanged.
    /// </summary>
    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        damageProperty.dmgType == DamageTypes.Tile ? Blow.Soften(context, damageContext, damageProperty, inc) : null;
}
