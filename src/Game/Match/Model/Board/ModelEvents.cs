namespace Orvane.Zarkona.Model;

/// <summary>Something that happened on the board, for the views to play later. Events are shared: nobody changes them.</summary>
public interface IModelEvent;

/// <summary>A fresh board.</summary>
public sealed class ModelEventBoardInitialization(TileElement[,] initialElements) : IModelEvent
{
    /// <summary>By column and row.</summary>
    public readonly TileElement[,] initialElements = initialElements;
}

/// <summary>Tiles change places: the two of a swap, or all of them in a reshuffle.</summary>
public class ModelEventBoardMovement : IModelEvent
{
    public const float SPEED_MULT_FAST = 10;

    public readonly List<MoveData> moves = [];

    public readonly record struct MoveData(VecInt2 from, VecInt2 to, float speedMult = 1)
    {
        public MoveData(int fromX, int fromY, int toX, int toY, float speedMult = 1)
            : this(new(fromX, fromY), new(toX, toY), speedMult) { }
    }
}

/// <summary>Tiles fall into the gaps and new ones follow.</summary>
public sealed class ModelEventBoardDropMovement(float dropGapTime, MatchBoardData.GravityDirection gravityDirection) : ModelEventBoardMovement
{
    /// <summary>Seconds between one new tile and the next.</summary>
    public readonly float dropGapTime = dropGapTime;

    public readonly MatchBoardData.GravityDirection gravityDirection = gravityDirection;

    /// <summary>One entry for each column that got new tiles.</summary>
    public readonly List<DropData> dropsByColumn = [];

    public readonly record struct DropData(List<MatchBoardTile> tiles);
}

/// <summary>The groups that a look over the board found, possibly none.</summary>
public sealed class ModelEventBoardMarkMatchGroup(MatchReport.MatchGroup[] matchGroups) : IModelEvent
{
    public readonly MatchReport.MatchGroup[] matchGroups = matchGroups;
}

/// <summary>Matched tiles are gone, and some groups left a special tile.</summary>
public sealed class ModelEventBoardResolveMatchGroup(
    int resolveIndex, MatchReport.MatchGroup[] matchGroups, (uint matchGroupId, MatchBoardTile tile)[] tilesCreated) : IModelEvent
{
    /// <summary>Grows with every pass of a board.</summary>
    public readonly int resolveIndex = resolveIndex;

    public readonly MatchReport.MatchGroup[] matchGroups = matchGroups;

    public readonly (uint matchGroupId, MatchBoardTile tile)[] tilesCreated = tilesCreated;

    public MatchBoardTile? GetSpecialTileFormed(uint matchGroupId)
    {
        foreach (var (id, tile) in tilesCreated)
            if (id == matchGroupId)
                return tile;
        return null;
    }
}

public sealed class ModelEventBoardTileConversion(MatchBoardTile[] affectedTiles) : IModelEvent
{
    public readonly MatchBoardTile[] affectedTiles = affectedTiles;
}

/// <summary>A refused swap, so that the player sees it spring back. Made by the board view, not by the board.</summary>
public sealed class ModelEventBoardInvalidMove(VecInt2 from, VecInt2 to) : IModelEvent
{
    public readonly VecInt2 from = from;
    public readonly VecInt2 to = to;
}

public sealed class ModelEventBoardTilePickUp(VecInt2 gridPosition, bool isPickUp) : IModelEvent
{
    public readonly VecInt2 gridPosition = gridPosition;
    public readonly bool isPickUp = isPickUp;
}

public abstract class ModelEventSyncId(int syncId) : IModelEvent
{
    public readonly int syncId = syncId;
}

/// <summary>Start of a change that an effect asked for; the views wait for the end of the same id.</summary>
public sealed class ModelEventSyncIdStart(int syncId) : ModelEventSyncId(syncId);

public sealed class ModelEventSyncIdEnd(int syncId) : ModelEventSyncId(syncId);

/// <summary>After each pass and its refill; carries the pass's resolve index.</summary>
public sealed class ModelEventSyncIdResolve(int syncId) : ModelEventSyncId(syncId);
