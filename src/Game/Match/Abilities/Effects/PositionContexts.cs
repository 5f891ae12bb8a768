#pragma warning disable CS9113 // until the bodies below are written
using System.Numerics;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Names a place in the model's terms; becomes a position in the scene when an effect is played.</summary>
public interface IPositionContext
{
    Vector2 GetPosition(IMatchCombatGameView view);
}

public abstract class PositionContext(Vector2 offset) : IPositionContext
{
    protected readonly Vector2 offset = offset;

    public abstract Vector2 GetPosition(IMatchCombatGameView view);
}

public sealed class LocalPositionContext(Vector2 localPosition = default, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => localPosition + offset;
}

public sealed class RegistryPositionContext(string registryId, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class TeamPositionContext(MatchCombatGame.TeamSide teamSide, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class UnitPositionContext(Unit unit, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class UnitRowPositionContext(MatchCombatGame.TeamSide teamSide, int unitRow, int tileColumn, Vector2 offset = default) : PositionContext(offset)
{
    public UnitRowPositionContext(MatchCombatGame.TeamSide teamSide, int unitRow, Vector2 offset = default) : this(teamSide, unitRow, -1, offset) { }

    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class UnitLocPositionContext(MatchCombatGame.TeamSide teamSide, int unitLocationIndex, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>The offset counts in the board's own space.</summary>
public sealed class BoardPositionContext(Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class TilePositionContext(VecInt2 gridPosition, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class MinionPositionContext(int unitId, uint minionUuid, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => throw new NotImplementedException();
}
