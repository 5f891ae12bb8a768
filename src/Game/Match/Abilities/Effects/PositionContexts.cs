using System.Numerics;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// A place in the scene, named in the model's terms. Effects are built long before they are shown,
/// so they hold one of these; the view turns it into a position at the moment of showing.
/// </summary>
public interface IPositionContext
{
    Vector2 GetPosition(IMatchCombatGameView view);
}

public abstract class PositionContext(Vector2 offset) : IPositionContext
{
    protected readonly Vector2 offset = offset;

    public abstract Vector2 GetPosition(IMatchCombatGameView view);

    protected static Vector2 Flat(Vector3 position) => new(position.X, position.Y);
}

/// <summary>A fixed world position.</summary>
public sealed class LocalPositionContext(Vector2 localPosition = default, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => localPosition + offset;
}

/// <summary>Exactly where a registered scene object stands; the offset counts only while there is no such object.</summary>
public sealed class RegistryPositionContext(string registryId, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) =>
        view.GetVfxFactory()?.GetRegisteredGameObject(registryId) is { } registered ? Flat(registered.Transform.Position) : offset;
}

public sealed class TeamPositionContext(MatchCombatGame.TeamSide teamSide, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => Flat(view.GetTeamPosition(teamSide)) + offset;
}

/// <summary>A unit's card, wherever it stands by then.</summary>
public sealed class UnitPositionContext(Unit unit, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => Flat(view.GetUnitPosition(unit.unitCombatId)) + offset;
}

/// <summary>The height of a team's row, at a board column or in the middle.</summary>
public sealed class UnitRowPositionContext(MatchCombatGame.TeamSide teamSide, int unitRow, int tileColumn, Vector2 offset = default) : PositionContext(offset)
{
    public UnitRowPositionContext(MatchCombatGame.TeamSide teamSide, int unitRow, Vector2 offset = default) : this(teamSide, unitRow, -1, offset) { }

    public override Vector2 GetPosition(IMatchCombatGameView view)
    {
        float x = tileColumn < 0 ? 0 : (view.GetTilePosition?.Invoke(new VecInt2(tileColumn, 0)) ?? default).X;
        return new Vector2(x, view.GetRowPosition(teamSide, unitRow)) + offset;
    }
}

/// <summary>A formation slot, whoever stands there.</summary>
public sealed class UnitLocPositionContext(MatchCombatGame.TeamSide teamSide, int unitLocationIndex, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) =>
        view.GetTeamView(teamSide) is { } team ? Flat(team.GetUnitLocPosition(unitLocationIndex)) + offset : offset;
}

/// <summary>A point in the board's own space, which turns and grows with the board.</summary>
public sealed class BoardPositionContext(Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => Flat(view.GetBoardPosition?.Invoke(new Vector3(offset, 0)) ?? default);
}

public sealed class TilePositionContext(VecInt2 gridPosition, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => Flat(view.GetTilePosition?.Invoke(gridPosition) ?? default) + offset;
}

/// <summary>A minion's icon on its owner's card.</summary>
public sealed class MinionPositionContext(int unitId, uint minionUuid, Vector2 offset = default) : PositionContext(offset)
{
    public override Vector2 GetPosition(IMatchCombatGameView view) => Flat(view.GetMinionPosition(unitId, minionUuid)) + offset;
}
