using Orvane.Zarkona.MatchCombat;

/// <summary>
/// Takes part of the damage meant for the bearer's neighbours. A buff hears only its own bearer,
/// so each neighbour carries a <see cref="BuffCover"/>; whoever comes to stand beside the bearer gets one.
/// </summary>
public sealed class BuffProtector() : PassiveBuff("ProtectorDes", "guards")
{
    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        base.OnBuffActivate(context);
        return isEnabled ? CoverNeighbours(context) : null;
    }

    public override CombatEffect? OnBuffEnabled(IAbilityContext context) => CoverNeighbours(context);

    public override CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context) => CoverNeighbours(context);

    CombatEffect? CoverNeighbours(IAbilityContext context)
    {
        if (this.GetOwner(context) is not { } owner || owner.GetTeam(context.GetGame()) is not { } team)
            return null;
        CombatEffectSequence? shown = null;
        foreach (var neighbour in team.NeighboursOf(owner))
        {
            if (neighbour.Find<BuffCover>() == null)
                (shown ??= new()).Add(Give.To<BuffCover>(context, neighbour, owner, inc, PERMANENT_TURNS));
        }
        return shown;
    }
}
