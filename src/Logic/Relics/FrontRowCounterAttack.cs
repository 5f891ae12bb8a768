/*
 * Answers damage its owner has taken, as long as that owner stands in the front row.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Cactus Coat: the front row answers every hit.</summary>
public sealed class FrontRowCounterAttack() : Relic("cactus", Damage)
{
    const int Damage = 15;

    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        IsIn(context, Choice.Front) ? this.Answer(context, damageContext, damageProperty, Damage) : null;
}
