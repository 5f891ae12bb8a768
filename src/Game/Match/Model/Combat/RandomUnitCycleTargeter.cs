/*
 * Hands out a team's units one at a time from a shuffled copy. GetNextUnit and HasNext both go
 * through Prepared, which builds the copy when there is none, and so either may draw from the
 * generator. Taking the last unit drops the copy.
 */
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

public interface IRandomUnitTargeter
{
    Unit? GetNextUnit();
    bool HasNext();
}

/// <summary>Gives each unit of a team once, in random order, then shuffles anew.</summary>
public sealed class RandomUnitCycleTargeter : IRandomUnitTargeter
{
    readonly Team team;
    readonly bool isIgnoreDead;
    readonly RandomUtil.Generator generator;
    readonly Func<Unit, bool>? eligibleFunction;
    readonly Comparison<Unit>? sortFunction;
    Unit[]? curUnits;
    int index;

    RandomUnitCycleTargeter(Team team, bool isIgnoreDead, RandomUtil.Generator generator, Func<Unit, bool>? eligible, Comparison<Unit>? sort) =>
        (this.team, this.isIgnoreDead, this.generator, eligibleFunction, sortFunction) = (team, isIgnoreDead, generator, eligible, sort);

    /// <summary>
    /// Mind <paramref name="eligible"/>: the cycle ends before the first unit, in slot order, that it refuses.
    /// </summary>
    public static RandomUnitCycleTargeter Create(Team team, bool ignoreDead, RandomUtil.Generator generator,
        Func<Unit, bool>? eligible = null, Comparison<Unit>? sort = null) => new(team, ignoreDead, generator, eligible, sort);

    public bool IsNeedInit() => curUnits == null;

    public bool HasNext() => index < Prepared().Length;

    public Unit? GetNextUnit()
    {
        var units = Prepared();
        // Reached only when the cycle has no units at all.
        if (index >= units.Length)
            return null;
        var unit = units[index++];
        if (index == units.Length)
            curUnits = null;
        return unit;
    }

    Unit[] Prepared()
    {
        if (curUnits != null)
            return curUnits;
        // The dead are filtered only here, so a unit that dies halfway through the cycle is still
        // given.
        curUnits = team.GetAllUnits(isIgnoreDead);
        int count = 0;
        // Without a function the call yields null, which differs from false, so no unit is
        // refused.
        while (count < curUnits.Length && eligibleFunction?.Invoke(curUnits[count]) != false)
            count++;
        Array.Resize(ref curUnits, count);
        ArrayUtil.Shuffle(curUnits, generator);
        // A stable sort after the shuffle leaves units that compare equal in random order.
        if (sortFunction != null)
            ArrayUtil.StableSort(curUnits, sortFunction);
        index = 0;
        return curUnits;
    }
}
