/*
 * Lets an effect name its parent without holding a scene object. Each context looks it up through
 * the view at the moment of the call, and gives null when any step on the way is missing.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Names, in the model's terms, what an effect hangs under; found when the effect is played.</summary>
public interface ISortLayerContext
{
    Transform? GetSortLayerParent(IMatchCombatGameView? gameView);
}

public sealed class TeamSortLayerContext(MatchCombatGame.TeamSide teamSide) : ISortLayerContext
{
    public Transform? GetSortLayerParent(IMatchCombatGameView? gameView) => gameView?.GetTeamView(teamSide)?.Transform;
}

public sealed class UnitSortLayerContext(Unit unit, bool isFront) : ISortLayerContext
{
    /// <summary>
    /// Only the id is kept, not the unit itself.
    /// </summary>
    readonly int unitCombatId = unit.unitCombatId;

    public Transform? GetSortLayerParent(IMatchCombatGameView? gameView) => gameView?.GetUnitView(unitCombatId)?.GetEffectAnchor(isFront);
}

public sealed class RegistrySortLayerContext(string registryId) : ISortLayerContext
{
    public Transform? GetSortLayerParent(IMatchCombatGameView? gameView) =>
        gameView?.GetVfxFactory()?.GetRegisteredGameObject(registryId)?.Transform;
}
