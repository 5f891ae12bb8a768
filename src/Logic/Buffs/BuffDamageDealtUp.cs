/*
 * Before the bearer's damage lands, hands it to StrengthenAny with the main number; it returns
 * that call's effect.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDamageDealtUp() : SkillBuff("DamageDealtUp", "crossed-swords", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty) =>
        this.StrengthenAny(context, damageContext, dmgProperty, inc);
}
