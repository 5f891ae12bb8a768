/*
 * Strengthens a blow by the main number before the bearer deals it, but only when IsSkill accepts
 * its damage type.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffSpellDamageUp() : SkillBuff("SpellDamageUp", "spell-book", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty)
    {
        if (Blow.IsSkill(dmgProperty.dmgType))
            Blow.Strengthen(damageContext, this.GetOwner(context), inc);
        return null;
    }
}
