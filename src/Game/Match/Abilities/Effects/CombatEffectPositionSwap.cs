/*
 * Swaps the units of two slots, with their removedFromBoard flags, while it is built. The buffs of
 * both units then answer with effects, which play together once the view has been told of the
 * swap.
 */
using System.Collections;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Two formation slots of a team exchange their units.</summary>
public sealed class CombatEffectPositionSwap : CombatEffect
{
    readonly Team team;
    readonly Team.UnitLocation pos1;
    readonly Team.UnitLocation pos2;
    readonly CombatEffectParallel after = new();

    public CombatEffectPositionSwap(IAbilityContext context, Team team, Team.UnitLocation pos1, Team.UnitLocation pos2, Unit caster)
    {
        (this.team, this.pos1, this.pos2) = (team, pos1, pos2);
        (pos1.unit, pos2.unit) = (pos2.unit, pos1.unit);
        (pos1.removedFromBoard, pos2.removedFromBoard) = (pos2.removedFromBoard, pos1.removedFromBoard);

        // The slots are already exchanged. If A stood in pos1 and B in pos2, pos1.unit is now B,
        // so B's hook gets pos2, where it was, before pos1, where it is.
        after.Add(pos1.unit.buffManager.OnBuffSwap(context, caster, pos2, pos1));
        after.Add(pos2.unit.buffManager.OnBuffSwap(context, caster, pos1, pos2));
        // Only a caster of the bottom side is counted; one whose team is not found is not.
        if (context.GetGame().GetTeamByUnitCombatId(caster.unitCombatId)?.teamSide == MatchCombatGame.TeamSide.BottomSide)
            context.GetGame().StatsTrack(GameStatsType.Swap, caster);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        view.HandlePositionSwap(team, pos1, pos2);
        yield return after.Play(view);
    }
}
