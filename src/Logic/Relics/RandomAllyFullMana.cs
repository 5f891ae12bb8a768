using Orvane.Zarkona.MatchCombat;

/// <summary>Strong Coffee: every few turns somebody's bar fills, the last tenth too.</summary>
public sealed class RandomAllyFullMana() : Relic("coffee-cup", Turns)
{
    const int Turns = 5;

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
    {
        if (OnceEvery(context, Turns)?.Allies.GetRandomUnit(context.Random(), ignoreDead: true) is not { } drinker)
            return null;
        var cup = new Deed(context, drinker);
        cup.FillMana(drinker);
        return Announce(context, cup);
    }
}
