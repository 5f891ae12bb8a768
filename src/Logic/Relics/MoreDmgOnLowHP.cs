/*
 * Strengthens the damage its owner deals while that owner is below half life.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Last Match: the badly hurt hit harder.</summary>
public sealed class MoreDmgOnLowHP() : Relic("match-tip", More)
{
    const int More = 25;

    /// <summary>
    /// A missing owner gives null here, which is not true, so the damage stays as it was.
    /// </summary>
    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty) =>
        this.GetOwner(context)?.IsBelow(percentOfLife: 50) == true ? this.StrengthenAny(context, damageContext, dmgProperty, More) : null;
}
