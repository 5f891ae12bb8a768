using System.Diagnostics.CodeAnalysis;
using Orvane.Zarkona.MatchCombat;

/// <summary>Finds the heroes that descriptions speak of. The fallen are meant only by name; of equals it is the one in the first place.</summary>
public static class Choice
{
    public const int Front = 0, Back = 1;

    public static SlotList<Unit> Everybody(this Team team) => team.GetHeroes(ignoreDead: true);

    public static SlotList<Unit> Fallen(this Team team) => team.GetHeroes(ignoreDead: false).Only(unit => unit.IsDead());

    public static SlotList<Unit> FrontRow(this Team team) => team.Everybody().Only(unit => team.GetRow(unit) == Front);

    public static SlotList<Unit> BackRow(this Team team) => team.Everybody().Only(unit => team.GetRow(unit) == Back);

    public static SlotList<Unit> RowOf(this Team team, Unit unit) => team.GetRow(unit) == Front ? team.FrontRow() : team.BackRow();

    public static SlotList<Unit> NeighboursOf(this Team team, Unit unit)
    {
        var found = new SlotList<Unit>();
        foreach (int place in Team.FormationAdjacency[team.FindUnitIndex(unit.unitCombatId)])
            if (team.teamFormation[place] is { removedFromBoard: false, unit: var neighbour } && !neighbour.IsDead())
                found.Add(neighbour);
        return found;
    }

    /// <summary>Neighbouring places in which nobody stands.</summary>
    public static int GapsBeside(this Team team, Unit unit) =>
        Team.FormationAdjacency[team.FindUnitIndex(unit.unitCombatId)].Length - team.NeighboursOf(unit).Count;

    /// <summary>The one with the least share of life.</summary>
    public static Unit? Weakest(this SlotList<Unit> units) => units.Best(IsWeaker);

    /// <summary>The one with the most life.</summary>
    public static Unit? Sturdiest(this SlotList<Unit> units) => units.Best((one, other) => one.life > other.life);

    /// <summary>The one with the least life.</summary>
    public static Unit? Frailest(this SlotList<Unit> units) => units.Best((one, other) => one.life < other.life);

    /// <summary>The one with the highest attack.</summary>
    public static Unit? Strongest(this SlotList<Unit> units) => units.Best((one, other) => one.attack.value > other.attack.value);

    /// <summary>The one with the largest share of mana.</summary>
    public static Unit? Fullest(this SlotList<Unit> units) => units.Best(IsFuller);

    /// <summary>Nobody in its team has a smaller share of life. So it can be with several at once, as with the other three.</summary>
    public static bool IsWeakest(this Team team, Unit unit) => team.Everybody().Only(other => IsWeaker(other, unit)).Count == 0;

    public static bool IsHealthiest(this Team team, Unit unit) => team.Everybody().Only(other => IsWeaker(unit, other)).Count == 0;

    /// <summary>Nobody in its team has a larger share of mana.</summary>
    public static bool IsFullest(this Team team, Unit unit) => team.Everybody().Only(other => IsFuller(other, unit)).Count == 0;

    public static bool IsEmptiest(this Team team, Unit unit) => team.Everybody().Only(other => IsFuller(unit, other)).Count == 0;

    /// <summary>Nobody in its team has more life.</summary>
    public static bool IsSturdiest(this Team team, Unit unit) => team.Everybody().Only(other => other.life > unit.life).Count == 0;

    /// <summary>Nobody in its team has more neighbours.</summary>
    public static bool IsInTheCrowd(this Team team, Unit unit) =>
        team.Everybody().Only(other => team.NeighboursOf(other).Count > team.NeighboursOf(unit).Count).Count == 0;

    public static SlotList<Unit> These(Unit? one, Unit? other)
    {
        var found = new SlotList<Unit>();
        foreach (var unit in (ReadOnlySpan<Unit?>)[one, other])
            if (unit != null)
                found.Add(unit);
        return found;
    }

    public static SlotList<Unit> Without(this SlotList<Unit> units, Unit? left) => units.Only(unit => unit != left);

    public static SlotList<Unit> Only(this SlotList<Unit> units, Func<Unit, bool> isMeant)
    {
        var found = new SlotList<Unit>();
        foreach (var unit in units)
            if (isMeant(unit))
                found.Add(unit);
        return found;
    }

    public static bool IsStanding([NotNullWhen(true)] this Unit? unit) => unit != null && !unit.IsDead();

    public static bool IsAbove(this Unit unit, int percentOfLife) => unit.life * 100L > (long)unit.lifeMax * percentOfLife;

    public static bool IsBelow(this Unit unit, int percentOfLife) => unit.life * 100L < (long)unit.lifeMax * percentOfLife;

    /// <summary>So many percent of its full life, in points.</summary>
    public static int ShareOfLife(this Unit unit, int percent) => (int)(((long)unit.lifeMax * percent + 99) / 100);

    /// <summary>It has a good effect that can be removed.</summary>
    public static bool HasSomethingToLose(this Unit unit) =>
        unit.buffManager.BuffList.Any(buff => buff is { isDispellable: true, benignType: Buff.BenignType.Benign });

    public static T? Find<T>(this Unit unit) where T : Buff => (T?)unit.buffManager.GetBuff(typeof(T), isSubclassOk: false);

    static bool IsWeaker(Unit one, Unit other) => (long)one.life * other.lifeMax < (long)other.life * one.lifeMax;

    static bool IsFuller(Unit one, Unit other) => (long)one.mana * other.manaMax > (long)other.mana * one.manaMax;

    static Unit? Best(this SlotList<Unit> units, Func<Unit, Unit, bool> isBetter)
    {
        Unit? best = null;
        foreach (var unit in units)
            if (best == null || isBetter(unit, best))
                best = unit;
        return best;
    }
}
