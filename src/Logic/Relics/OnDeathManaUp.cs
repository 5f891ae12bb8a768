using Orvane.Zarkona.MatchCombat;

/// <summary>Farewell Letter: whoever falls leaves mana to the others.</summary>
public sealed class OnDeathManaUp() : FallRelic("love-letter", OfBar)
{
    const int OfBar = 30;

    protected override Team? Watched(Unit owner, MatchCombatGame game) => owner.GetTeam(game);

    protected override void React(Deed deed) => deed.GiveMana(deed.Doer, deed.Doer.manaMax * OfBar / 100);
}
