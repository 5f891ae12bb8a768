/*
 * Holds a side's formation and answers who stands where, who is near whom and who is alive.
 * AddUnit fills the list, and GetNearbyUnits treats a position in it as a slot number, so slots
 * have to be added in order from 0 without gaps, as TeamFactory does. Death takes two steps: life
 * reaches 0, and later RemoveDeadUnitsFromBoard sets the flag that tile targeting reads.
 * ReviveDeadUnits clears that flag once the unit lives again.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// One side of a match: five slots in two rows before the board's columns, the units that taunt,
/// and the behaviours that decide whom a matched tile hits.
/// </summary>
public sealed partial class Team
{
    /// <summary>
    /// Also the fixed capacity of SlotList, and the number of entries that DefaultFormation and
    /// FormationAdjacency need; change them together.
    /// </summary>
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

    public Team(MatchCombatGame.TeamSide teamSide, bool isAI)
    {
        this.teamSide = teamSide;
        this.isAI = isAI;
    }

    public void AddUnit(Unit? unit, int slot)
    {
        // A null unit or a slot outside 0 to 4 is passed over silently. An empty slot needs a
        // placeholder instead, since a skipped one shifts the positions of those after it.
        if (unit == null || slot < 0 || slot >= MAX_TEAM_SIZE)
            return;
        var (row, columnLeft, columnRight) = DefaultFormation[slot];
        teamFormation.Add(new UnitLocation { index = slot, row = row, columnLeft = columnLeft, columnRight = columnRight, unit = unit });
    }

    public List<UnitLocation> GetTeamFormation() => teamFormation;

    /// <summary>The heroes in slot order, without placeholders.</summary>
    public SlotList<Unit> GetHeroes(bool ignoreDead)
    {
        var heroes = new SlotList<Unit>();
        foreach (var location in teamFormation)
        {
            if (location.unit is not UnitMarker && !(ignoreDead && location.unit.IsDead()))
                heroes.Add(location.unit);
        }
        return heroes;
    }

    /// <inheritdoc cref="GetHeroes"/>
    public Unit[] GetAllUnits(bool ignoreDead) => GetHeroes(ignoreDead).ToArray();

    /// <summary>
    /// The generator is asked only when there is a candidate; otherwise the answer is null.
    /// Candidates keep formation order, so in a replay the same draw picks the same unit.
    /// </summary>
    public Unit? GetRandomUnit(RandomUtil.Generator generator, bool ignoreDead, Func<Unit, bool>? filter = null)
    {
        var heroes = GetHeroes(ignoreDead);
        var candidates = new SlotList<Unit>();
        for (int i = 0; i < heroes.Count; i++)
        {
            if (filter == null || filter(heroes[i]))
                candidates.Add(heroes[i]);
        }
        return candidates.Count == 0 ? null : candidates[generator.Range(0, candidates.Count)];
    }

    public IRandomUnitTargeter GetRandomUnitCycleTargeter(RandomUtil.Generator generator, bool ignoreDead,
        Func<Unit, bool>? eligible = null, Comparison<Unit>? sort = null) =>
        RandomUnitCycleTargeter.Create(this, ignoreDead, generator, eligible, sort);

    public UnitLocation? FindUnit(int combatId)
    {
        int index = FindUnitIndex(combatId);
        return index < 0 ? null : teamFormation[index];
    }

    public int FindUnitIndex(int combatId)
    {
        for (int i = 0; i < teamFormation.Count; i++)
        {
            if (teamFormation[i].unit.unitCombatId == combatId)
                return i;
        }
        return -1;
    }

    public int FindUnitLocationIndex(UnitLocation location) => teamFormation.IndexOf(location);

    /// <summary>
    /// Rows start at 0, so -1 marks a unit that is not in this team. The object is compared, not
    /// its id.
    /// </summary>
    public int GetRow(Unit unit)
    {
        foreach (var location in teamFormation)
        {
            if (location.unit == unit)
                return location.row;
        }
        return -1;
    }

    /// <summary>
    /// Needs at least one location, since the first is read before the loop. A full default
    /// formation gives 1.
    /// </summary>
    public int GetMaxRow()
    {
        int max = teamFormation[0].row;
        foreach (var location in teamFormation)
            max = Math.Max(max, location.row);
        return max;
    }

    public List<UnitLocation> GetUnitsAtRow(int row, bool includeRemoved)
    {
        var result = new List<UnitLocation>(MAX_TEAM_SIZE);
        foreach (var location in teamFormation)
        {
            if (location.row == row && (includeRemoved || !location.removedFromBoard))
                result.Add(location);
        }
        return result;
    }

    /// <summary>The unit's own place first, unless it is left out, then its neighbours.</summary>
    public List<UnitLocation> GetNearbyUnits(int combatId, bool excludeSelf, bool includeRemoved)
    {
        var result = new List<UnitLocation>(MAX_TEAM_SIZE);
        int position = FindUnitIndex(combatId);
        if (position < 0)
            return result;
        if (!excludeSelf)
            AddAt(position);
        // The table is indexed by list position: the unit in slot 2 adds 0, 1, 3 and 4, in that
        // order.
        foreach (int neighbour in FormationAdjacency[position])
            AddAt(neighbour);
        return result;

        void AddAt(int index)
        {
            // A team with fewer than five locations lacks some of the neighbours in the table;
            // these are skipped.
            if (index < teamFormation.Count && (includeRemoved || !teamFormation[index].removedFromBoard))
                result.Add(teamFormation[index]);
        }
    }

    /// <summary>
    /// A slot is not its own neighbour. slotB needs no range check, because a number outside the
    /// table is simply not found.
    /// </summary>
    public static bool IsNearby(int slotA, int slotB) =>
        slotA >= 0 && slotA < MAX_TEAM_SIZE && Array.IndexOf(FormationAdjacency[slotA], slotB) >= 0;

    /// <summary>
    /// Relies on the first and last slots of DefaultFormation holding the outermost columns: 0
    /// here, and 7 for the right side.
    /// </summary>
    public static int GetLeftMostColumn() => DefaultFormation[0].columnLeft;

    public static int GetRightMostColumn() => DefaultFormation[^1].columnRight;

    /// <summary>Takes the newly dead off the board. Placeholders count among them the first time.</summary>
    public void RemoveDeadUnitsFromBoard(List<Unit>? killed)
    {
        foreach (var location in teamFormation)
        {
            // Skipping those already flagged reports each death once, until the unit has been put
            // back. With a null list only the flags are set.
            if (location.removedFromBoard || !location.unit.IsDead())
                continue;
            location.removedFromBoard = true;
            killed?.Add(location.unit);
        }
    }

    /// <summary>Puts those back that live again.</summary>
    public void ReviveDeadUnits(List<Unit>? revived)
    {
        // Life has to be raised first, for instance by Unit.Reive; a unit that is still dead stays
        // off the board.
        foreach (var location in teamFormation)
        {
            if (!location.removedFromBoard || location.unit.IsDead())
                continue;
            location.removedFromBoard = false;
            revived?.Add(location.unit);
        }
    }

    /// <summary>
    /// Placeholders are not skipped here, so the answer depends on their reporting themselves dead.
    /// </summary>
    public bool IsAnyUnitAlive()
    {
        foreach (var location in teamFormation)
        {
            if (!location.unit.IsDead())
                return true;
        }
        return false;
    }

    /// <summary>
    /// A hero counts from the moment its life is gone, whether or not it has left the board.
    /// </summary>
    public int GetDeadUnitsCount()
    {
        int count = 0;
        foreach (var location in teamFormation)
        {
            if (location.unit is not UnitMarker && location.unit.IsDead())
                count++;
        }
        return count;
    }
}
