using System.Numerics;
using Orvane.Engine;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>
/// Shows the match board. It owns the tiles, knows where each cell lies, and passes requests between fingers and the player.
/// The model is always ahead of it: what happened there waits in a queue and is played one event at a time.
/// </summary>
public sealed partial class MatchBoardView : Component
{
    public Transform boardTransform = null!;
    public GameObjectPool tilePool = null!;
    public Transform tilesRoot = null!;

    /// <summary>The sparks that a matched tile leaves behind.</summary>
    public GameObjectPool? burstPool;

    public float gridSize;

    /// <summary>Seconds without a touch before the player is shown a swap.</summary>
    public float swapHintWaitTime = 3;

    public Action<VecInt2>? EventRequestActivateTile;

    /// <summary>Gets the direction.</summary>
    public Action<VecInt2>? EventRequestSwapTile;
    public Action<VecInt2>? EventRequestPickUpTile;
    public Action? EventRequestPutDownTile;

    /// <summary>Gets the resolve index of matches that have left the board.</summary>
    public Action<int>? EventPlayResolveMatchGroup;
    public Action<VecInt2, VecInt2>? EventRequestSwapHintStart;
    public Action? EventRequestSwapHintEnd;
    public Func<IVfxFactory?>? GetVfxFactory;

    readonly TileViewSpriteFactory tileViewSpriteFactory = new();
    readonly List<TileView> tileViews = [];
    TileView? heldTile;

    public bool IsDiagonalAllowed { get; private set; }

    /// <summary>Columns and rows.</summary>
    public VecInt2 BoardSize { get; private set; }

    /// <summary>In the tiles' own space.</summary>
    public Rect Bounds => new(gridSize * BoardSize.x / -2, gridSize * BoardSize.y / -2, gridSize * BoardSize.x, gridSize * BoardSize.y);

    public Vector3 GlobalGridSize => boardTransform.ToWorld(new(gridSize)) - boardTransform.Position;

    public IReadOnlyList<TileView> TileViews => tileViews;

    public void ViewSetup(MatchBoardOptions matchBoardOptions)
    {
        (BoardSize, IsDiagonalAllowed) = (new(matchBoardOptions.sizeX, matchBoardOptions.sizeY), matchBoardOptions.allowDiagonalMovement);
        ResetView();
    }

    public Vector3 GetViewPositionForGrid(VecInt2 cell) => new Vector3(cell.x - (BoardSize.x - 1) / 2f, cell.y - (BoardSize.y - 1) / 2f, 0) * gridSize;

    public Vector3 GetGlobalPositionForGrid(VecInt2 cell) => GetBoardPosition(GetViewPositionForGrid(cell));

    public Vector3 GetBoardPosition(Vector3 localOffset) => boardTransform.ToWorld(localOffset);

    public bool IsTilePositionOnBoard(VecInt2 cell) => (uint)cell.x < BoardSize.x && (uint)cell.y < BoardSize.y;

    public TileViewSpriteFactory GetTileViewSpriteFactory() => tileViewSpriteFactory;

    /// <summary>The caller snaps it into its cell or sets it moving.</summary>
    public TileView CreateTileView(VecInt2 cell, TileType tileType, TileElement tileElement)
    {
        var tile = tilePool.Get<TileView>()!;
        tile.Initialize(this);
        tile.SetVisual(tileType, tileElement);
        tile.gridPosition = cell;
        tileViews.Add(tile);
        return tile;
    }

    public TileView? GetTileView(VecInt2 cell)
    {
        foreach (var tile in tileViews)
            if (tile.gridPosition == cell)
                return tile;
        return null;
    }

    public void RemoveTileView(VecInt2 cell)
    {
        if (GetTileView(cell) is not { } tile)
            return;
        tileViews.Remove(tile);
        tilePool.Release(tile);
    }

    public void RemoveAllTileViews()
    {
        tileViews.Clear();
        tilePool.ReleaseAll();
    }

    public void HandlePickUpTile(VecInt2 cell)
    {
        heldTile?.HandlePutDownTile();
        heldTile = GetTileView(cell);
        heldTile?.HandlePickUpTile();
        if (heldTile != null)
            BoardSounds.Play(BoardSounds.PickUp);
    }

    /// <summary>The held tile may have left its cell meanwhile.</summary>
    public void HandlePutDownTile(VecInt2 cell)
    {
        (heldTile ?? GetTileView(cell))?.HandlePutDownTile();
        heldTile = null;
    }

    public void RequestActivateTile(VecInt2 cell) => Relay("Activate", cell, EventRequestActivateTile);

    public void RequestSwapTile(VecInt2 direction) => Relay("Swap", direction, EventRequestSwapTile);

    public void RequestPickUpTile(VecInt2 cell) => Relay("Picked up", cell, EventRequestPickUpTile);

    public void RequestPutDownTile()
    {
        OrvDebug.Log("Put down");
        EventRequestPutDownTile?.Invoke();
    }

    public void RequestDisplaySwapHintStart(VecInt2 from, VecInt2 to) => EventRequestSwapHintStart?.Invoke(from, to);

    public void RequestDisplaySwapHintEnd() => EventRequestSwapHintEnd?.Invoke();

    /// <summary>Shows a refused swap, after all that is still to be shown.</summary>
    public void NotifyInvalidMove(VecInt2 fromPosition, VecInt2 toPosition)
    {
        if (IsTilePositionOnBoard(fromPosition) && IsTilePositionOnBoard(toPosition))
            ModelEventPipe(new ModelEventBoardInvalidMove(fromPosition, toPosition));
    }

    /// <summary>The answer to a slide that comes too early: the tile strains after the finger, and springs back.</summary>
    public void ShakeOff(VecInt2 cell, VecInt2 direction)
    {
        GetTileView(cell)?.PlaySpring(direction.x, direction.y, 1);
        BoardSounds.Play(BoardSounds.InvalidMove);
    }

    static void Relay(string what, VecInt2 value, Action<VecInt2>? hook)
    {
        OrvDebug.Log($"{what} ({value.x}, {value.y})");
        hook?.Invoke(value);
    }
}
