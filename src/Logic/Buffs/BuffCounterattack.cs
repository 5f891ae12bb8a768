/*
 * Passes each hit the bearer takes to Answer with the main number, by default for two turns.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffCounterattack() : SkillBuff("Counterattack", "riposte", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        this.Answer(context, damageContext, damageProperty, inc);
}
