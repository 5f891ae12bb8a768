using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Has a say in whom a matched tile hits. No answer leaves the decision to behaviours of lower priority.</summary>
public interface ITileTargetingBehavior
{
    byte GetTargetingBehaviorPriority();
    bool? IsHitUnit(MatchBoardTile tile, Team team, Team.UnitLocation location);
    int? OnHitGetHitsRemaining(MatchBoardTile tile, Team team, Team.UnitLocation hitLocation, int hitsRemaining);
}

/// <summary>A tile hits whoever stands in its column, and only one row.</summary>
public sealed class DefaultTargetingBehavior : ITileTargetingBehavior
{
    public byte GetTargetingBehaviorPriority() => 0;

    public bool? IsHitUnit(MatchBoardTile tile, Team team, Team.UnitLocation location) =>
        !location.removedFromBoard && tile.position.x >= location.columnLeft && tile.position.x <= location.columnRight;

    public int? OnHitGetHitsRemaining(MatchBoardTile tile, Team team, Team.UnitLocation hitLocation, int hitsRemaining) => 0;
}
