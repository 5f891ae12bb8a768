using Orvane.Zarkona.MatchCombat;

/// <summary>Victory Cake: every enemy who falls heals the team.</summary>
public sealed class KillToHeal() : FallRelic("cake-slice", OfLife)
{
    const int OfLife = 5;

    protected override Team? Watched(Unit owner, MatchCombatGame game) => owner.GetOtherTeam(game);

    protected override void React(Deed deed) => deed.Restore(deed.Doer, deed.Doer.ShareOfLife(OfLife));
}
