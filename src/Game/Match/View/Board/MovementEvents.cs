using System.Collections;
using Orvane.Engine;
using Orvane.Zarkona.Model;
using MoveData = Orvane.Zarkona.Model.ModelEventBoardMovement.MoveData;

namespace Orvane.Zarkona.View;

/// <summary>Tiles change places: the two of a swap, or all of them in a reshuffle.</summary>
public class ViewEventBoardMovement : ViewEvent<ModelEventBoardMovement>
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardMovement model)
    {
        var moves = Find(view, model.moves);
        foreach (var (tile, move) in moves)
            tile.BeginTargetedMovement(move.to, move.speedMult);
        BoardSounds.Play(BoardSounds.Swap);
        yield return Landing([.. moves.Select(static found => found.Tile)]);
    }

    /// <summary>All are looked up before any moves, since a move takes the cell of another.</summary>
    protected static List<(TileView Tile, MoveData Move)> Find(MatchBoardView view, List<MoveData> moves) =>
        [.. from move in moves let tile = view.GetTileView(move.@from) where tile != null select (tile, move)];

    internal static Wait Landing(List<TileView> tiles) => Wait.Until(() => !tiles.Exists(static tile => tile.IsMoving));
}

/// <summary>Tiles close the gaps row by row, and new ones follow. The deeper the gap, the faster it all goes.</summary>
public sealed class ViewEventBoardDropMovement : ViewEventBoardMovement
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardMovement model)
    {
        if (model is not ModelEventBoardDropMovement drop)
            yield break;
        // Which way new tiles come from: 1 is from above.
        int side = drop.gravityDirection == MatchBoardData.GravityDirection.TopToBottom ? 1 : -1;
        float speed = SpeedOf(drop, view.BoardSize.y, side);
        var gap = Wait.Seconds(drop.dropGapTime / speed);
        var falling = new List<TileView>();

        foreach (var row in Find(view, drop.moves).GroupBy(static found => found.Move.from.y).OrderBy(row => row.Key * side).Index())
        {
            if (row.Index > 0)
                yield return gap;
            foreach (var (tile, move) in row.Item)
            {
                tile.BeginTargetedMovement(move.to, speed);
                falling.Add(tile);
            }
        }

        yield return gap;
        foreach (var column in drop.dropsByColumn)
            foreach (var (index, made) in column.tiles.Index())
            {
                if (index > 0)
                    yield return gap;
                var tile = view.CreateTileView(made.position, made.tileType, made.element);
                tile.BeginDropMovement(made.position.y + side * column.tiles.Count, speed);
                falling.Add(tile);
            }
        yield return Landing(falling);
        BoardSounds.Play(BoardSounds.Landing);
    }

    /// <summary>Grows with the square of the way from the edge to where the first tiles land.</summary>
    static float SpeedOf(ModelEventBoardDropMovement drop, int rows, int side)
    {
        int firstRow = drop.moves.Count > 0 ? drop.moves.MinBy(move => move.from.y * side).to.y : rows - 1;
        var landings = drop.dropsByColumn.Where(static column => column.tiles.Count > 0).Select(static column => column.tiles[0].position.y).Append(firstRow);
        int height = side > 0 ? rows - landings.Min() : landings.Max() + 1;
        return Math.Max(1, height * height / 2f);
    }
}

/// <summary>A refused swap: there and back.</summary>
public sealed class ViewEventBoardInvalidMove : ViewEvent<ModelEventBoardInvalidMove>
{
    protected override IEnumerator Play(MatchBoardView view, ModelEventBoardInvalidMove model)
    {
        if (view.GetTileView(model.from) is not { } dragged || view.GetTileView(model.to) is not { } other)
            yield break;
        yield return Exchange(BoardSounds.Swap);
        yield return Exchange(BoardSounds.InvalidMove);

        Wait Exchange(string sound)
        {
            var (here, there) = (dragged.gridPosition, other.gridPosition);
            dragged.BeginTargetedMovement(there, ModelEventBoardMovement.SPEED_MULT_FAST);
            other.BeginTargetedMovement(here, ModelEventBoardMovement.SPEED_MULT_FAST);
            BoardSounds.Play(sound);
            return ViewEventBoardMovement.Landing([dragged, other]);
        }
    }
}
