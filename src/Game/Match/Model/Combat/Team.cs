using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// One side of a match: five slots in two rows before the board's columns, the units that taunt,
/// and the behaviours that decide whom a matched tile hits.
/// </summary>
public sealed class Team
{
    public const int MAX_TEAM_SIZE = 5;

    /// <summary>A formation slot and whoever stands there.</summary>
    public sealed class UnitLocation
    {
        public int index;
        public int row;
        public int columnLeft;
        public int columnRight;
        public required Unit unit;
        /// <summary>The unit is dead and has been taken off the board.</summary>
        public bool removedFromBoard;
    }

    /// <summary>Row, first and last column of each slot. Row 0 is in front and hit first.</summary>
    public static readonly (int row, int columnLeft, int columnRight)[] DefaultFormation =
        [(1, 0, 2), (0, 1, 3), (1, 2, 5), (0, 4, 6), (1, 5, 7)];

    /// <summary>The neighbours of each slot.</summary>
    public static readonly int[][] FormationAdjacency = [[1, 2], [0, 2, 3], [0, 1, 3, 4], [1, 2, 4], [2, 3]];

    public readonly MatchCombatGame.TeamSide teamSide;
    public readonly List<UnitLocation> teamFormation = new(MAX_TEAM_SIZE);
    public readonly bool isAI;
    public readonly HashSet<int> tauntUnits = [];
    public readonly List<ITileTargetingBehavior> targetingBehaviors = [new DefaultTargetingBehavior()];

    public Team(MatchCombatGame.TeamSide teamSide, bool isAI)
    {
        this.teamSide = teamSide;
        this.isAI = isAI;
    }

    public void AddUnit(Unit? unit, int slot) => throw new NotImplementedException();

    public List<UnitLocation> GetTeamFormation() => teamFormation;

    /// <summary>The heroes in slot order, without placeholders.</summary>
    public Unit[] GetAllUnits(bool ignoreDead) => throw new NotImplementedException();

    public Unit? GetRandomUnit(RandomUtil.Generator generator, bool ignoreDead, Func<Unit, bool>? filter = null) => throw new NotImplementedException();

    public IRandomUnitTargeter GetRandomUnitCycleTargeter(RandomUtil.Generator generator, bool ignoreDead,
        Func<Unit, bool>? eligible = null, Comparison<Unit>? sort = null) => throw new NotImplementedException();

    public UnitLocation? FindUnit(int combatId) => throw new NotImplementedException();

    public int FindUnitIndex(int combatId) => throw new NotImplementedException();

    public int FindUnitLocationIndex(UnitLocation location) => teamFormation.IndexOf(location);

    public int GetRow(Unit unit) => throw new NotImplementedException();

    public int GetMaxRow() => throw new NotImplementedException();

    public List<UnitLocation> GetUnitsAtRow(int row, bool includeRemoved) => throw new NotImplementedException();

    /// <summary>The locations that a matched tile hits.</summary>
    public List<UnitLocation> TargetUnitsToHitByTile(MatchBoardTile tile) => throw new NotImplementedException();

    public (bool isHit, int hitsRemaining) ResolveTileTargetingBehavior(MatchBoardTile tile, UnitLocation location, int hitsRemaining) =>
        throw new NotImplementedException();

    public List<UnitLocation> GetNearbyUnits(int combatId, bool excludeSelf, bool includeRemoved) => throw new NotImplementedException();

    public static bool IsNearby(int slotA, int slotB) => throw new NotImplementedException();

    public static int GetLeftMostColumn() => throw new NotImplementedException();

    public static int GetRightMostColumn() => throw new NotImplementedException();

    public void RemoveDeadUnitsFromBoard(List<Unit>? killed) => throw new NotImplementedException();

    public void ReviveDeadUnits(List<Unit>? revived) => throw new NotImplementedException();

    public bool IsAnyUnitAlive() => throw new NotImplementedException();

    public int GetDeadUnitsCount() => throw new NotImplementedException();

    public void SetTaunt(int combatId, bool on) => throw new NotImplementedException();

    public bool CanBePrimaryTarget(int combatId) => throw new NotImplementedException();

    public bool IsHaveTaunt() => throw new NotImplementedException();

    public void AddTargetingBehavior(ITileTargetingBehavior behavior) => throw new NotImplementedException();

    public void RemoveTargetingBehavior(ITileTargetingBehavior behavior) => targetingBehaviors.Remove(behavior);
}
