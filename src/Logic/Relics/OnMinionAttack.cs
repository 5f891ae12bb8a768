using Orvane.Zarkona.MatchCombat;

/// <summary>Tin Drum: brings a soldier, and sends every minion into the fight at the start of each turn.</summary>
public sealed class OnMinionAttack() : Relic("drum", Soaks, MoreAttack, Damage)
{
    const int Soaks = 150;
    const int MoreAttack = 10;
    const int Damage = 40;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        var call = ByFirst(context);
        call?.Summon<MinionSoldier>(call.Doer, call.Amount(Soaks), MoreAttack);
        return Announce(context, call);
    }

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
    {
        if (this.ByBearer(context) is not { } charge || charge.Doer.GetMinionIds() is not { Count: > 0 } minions)
            return null;
        for (int i = 0; i < minions.Count; i++)
            charge.Hit(charge.RandomEnemy(), Damage);
        return Announce(context, charge);
    }
}
