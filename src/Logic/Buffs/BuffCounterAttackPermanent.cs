/*
 * Passes each hit the bearer takes to Answer with the main number, for as long as the passive
 * lasts.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffCounterAttackPermanent() : PassiveBuff("CounterAttackPermanent", "riposte")
{
    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        this.Answer(context, damageContext, damageProperty, inc);
}
