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
    RandomUnitCycleTargeter() { }

    public static RandomUnitCycleTargeter Create(Team team, bool ignoreDead, RandomUtil.Generator generator,
        Func<Unit, bool>? eligible = null, Comparison<Unit>? sort = null) => throw new NotImplementedException();

    public Unit? GetNextUnit() => throw new NotImplementedException();

    public bool HasNext() => throw new NotImplementedException();

    public bool IsNeedInit() => throw new NotImplementedException();
}
