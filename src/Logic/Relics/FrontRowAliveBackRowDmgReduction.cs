using Orvane.Zarkona.MatchCombat;

/// <summary>Big Friends: the back row takes less while somebody stands in front.</summary>
public sealed class FrontRowAliveBackRowDmgReduction() : Relic("three-friends", Less)
{
    const int Less = 20;

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        IsIn(context, Choice.Back) && context.GetGame().GetTeamByUnitCombatId(ownerId)!.FrontRow().Count > 0
            ? Blow.Soften(context, damageContext, damageProperty, Less)
            : null;
}
