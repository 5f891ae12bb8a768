using Orvane.Zarkona.MatchCombat;

/// <summary>Long Chopsticks: the front row's tiles heal their hero.</summary>
public sealed class FrontRowLifestealTiles() : Relic("chopsticks", Share)
{
    const int Share = 45;

    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) =>
        IsIn(context, Choice.Front) ? this.Drink(context, damageContext, damageProperty, Share) : null;
}
