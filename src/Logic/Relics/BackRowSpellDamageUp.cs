/*
 * Raises skill damage just before it is dealt, if the relic's owner stands in the back row.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Speaking Trumpet: skills hit harder from the back row.</summary>
public sealed class BackRowSpellDamageUp() : Relic("acoustic-megaphone", More)
{
    const int More = 40;

    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty)
    {
        if (Blow.IsSkill(dmgProperty.dmgType) && IsIn(context, Choice.Back))
            Blow.Strengthen(damageContext, this.GetOwner(context), More);
        // The change is made on damageContext itself, so there is no effect to return.
        return null;
    }
}
