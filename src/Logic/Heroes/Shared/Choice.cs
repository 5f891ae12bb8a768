using Orvane.Zarkona.MatchCombat;

/// <summary>Finds the heroes that descriptions speak of. The fallen are never meant; of equals it is the one in the first place.</summary>
public static class Choice
{
    public static SlotList<Unit> Everybody(this Team team) => team.GetHeroes(ignoreDead: true);

    /// <summary>The one with the least share of life.</summary>
    public static Unit? Weakest(this SlotList<Unit> units)
    {
        Unit? weakest = null;
        foreach (var unit in units)
            if (weakest == null || (long)unit.life * weakest.lifeMax < (long)weakest.life * unit.lifeMax)
                weakest = unit;
        return weakest;
    }

    public static SlotList<Unit> RowOf(this Team team, Unit unit)
    {
        int row = team.GetRow(unit);
        var found = new SlotList<Unit>();
        foreach (var other in team.Everybody())
            if (team.GetRow(other) == row)
                found.Add(other);
        return found;
    }

    public static SlotList<Unit> NeighboursOf(this Team team, Unit unit)
    {
        var found = new SlotList<Unit>();
        foreach (var location in team.GetNearbyUnits(unit.unitCombatId, excludeSelf: true, includeRemoved: false))
            if (!location.unit.IsDead())
                found.Add(location.unit);
        return found;
    }

    public static bool IsAbove(this Unit unit, int percentOfLife) => unit.life * 100L > (long)unit.lifeMax * percentOfLife;

    public static bool IsBelow(this Unit unit, int percentOfLife) => unit.life * 100L < (long)unit.lifeMax * percentOfLife;
}
