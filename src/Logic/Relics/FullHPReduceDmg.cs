/*
 * Softens incoming damage while its owner has more than 90 percent of life.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Clean Shirt: whoever is hardly hurt takes less.</summary>
public sealed class FullHPReduceDmg() : Relic("shirt", AboveLife, Less)
{
    const int AboveLife = 90;
    const int Less = 30;

    /// <summary>
    /// Comparing with true also covers a missing owner, for whom nothing is softened.
    /// </summary>
    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        this.GetOwner(context)?.IsAbove(AboveLife) == true ? Blow.Soften(context, damageContext, damageProperty, Less) : null;
}
