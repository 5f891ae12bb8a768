/*
 * Before damage reaches the bearer, hands it to Soften with the main number; it returns that
 * call's effect.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDamageTakenReduction() : SkillBuff("DamageTakenReduction", "checked-shield", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        Blow.Soften(context, damageContext, damageProperty, inc);
}
