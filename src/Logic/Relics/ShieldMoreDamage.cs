/*
 * Gives its bearer a shield once, on activation and not again when the buff is merely re-enabled,
 * then looks at the bearer's current shield before each hit.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Dented Lid: everybody begins with a small shield, and whoever has any hits harder.</summary>
public sealed class ShieldMoreDamage() : Relic("metal-plate", OfLife, More)
{
    const int OfLife = 4;
    const int More = 12;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        var deed = this.ByBearer(context);
        deed?.Give<BuffShield>(deed.Doer, deed.Doer.ShareOfLife(OfLife), PERMANENT_TURNS);
        return deed?.Shown;
    }

    /// <summary>
    /// With no owner the comparison is null &gt; 0, which is false, so no bonus is given.
    /// </summary>
    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty) =>
        this.GetOwner(context)?.shield > 0 ? this.StrengthenAny(context, damageContext, dmgProperty, More) : null;
}
