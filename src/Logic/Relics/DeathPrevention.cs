using Orvane.Zarkona.MatchCombat;

/// <summary>Second Sandwich: the team shrugs off its first few knock-outs.</summary>
public sealed class DeathPrevention() : Relic("sandwich", Blows)
{
    const int Blows = 3;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        var lunch = this.ByBearer(context);
        lunch?.Give<BuffSecondSandwich>(lunch.Doer, Blows);
        return lunch?.Shown;
    }
}

/// <summary>Leaves 1 life of a blow that would fell the bearer. The main number is how often still, for the whole team together.</summary>
public sealed class BuffSecondSandwich : PassiveBuff
{
    public BuffSecondSandwich() : base("", "sandwich") => (buffDescription, buffPriority) = ("DraftRelic/DeathPreventionBuffDes", BuffRank.LastWord);

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!this.Survive(context, damageContext) || this.ByBearer(context) is not { } bite)
            return null;
        foreach (var ally in bite.Allies.GetHeroes(ignoreDead: false))
            if (ally.Find<BuffSecondSandwich>() is { } sandwich && --sandwich.inc < 1)
                bite.UseUp(sandwich);
        return Sight.Shield.On(context, bite.Doer, bite.Doer.element, bite.Shown);
    }
}
