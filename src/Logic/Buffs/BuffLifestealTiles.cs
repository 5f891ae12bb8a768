/*
 * Once the bearer has dealt damage, passes the blow and the main number to Drink and returns its
 * effect.
 */
using Orvane.Zarkona.MatchCombat;

public sealed class BuffLifestealTiles() : SkillBuff("LifestealTiles", "fangs", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) =>
        this.Drink(context, damageContext, damageProperty, inc);
}
