namespace Orvane.Zarkona.Model;

/// <summary>Everything that changes single tiles: swaps, the removal of matches, the refill and conversions.</summary>
public sealed partial class MatchBoardData
{
    /// <summary>Swaps two tiles and reports what that matches, or none for an illegal swap. A preview leaves the board as it was.</summary>
    public MatchReport? MoveTile(VecInt2 fromPosition, VecInt2 toPosition, bool isPreview)
    {
        if (!CheckIsValidMove(fromPosition, toPosition))
            return null;
        SwapTiles(fromPosition, toPosition);
        if (isPreview)
        {
            var report = GenerateMatches(isPreview: true);
            SwapTiles(fromPosition, toPosition);
            return report;
        }
        if (OnModelEvent != null)
        {
            var movement = new ModelEventBoardMovement();
            movement.moves.Add(new(fromPosition, toPosition, ModelEventBoardMovement.SPEED_MULT_FAST));
            movement.moves.Add(new(toPosition, fromPosition, ModelEventBoardMovement.SPEED_MULT_FAST));
            OnModelEvent(movement);
        }
        return GenerateMatches(isPreview: false);
    }

    void SwapTiles(VecInt2 a, VecInt2 b)
    {
        int first = a.x * SizeY + a.y, second = b.x * SizeY + b.y;
        var tile = tiles[first];
        Put(first, tiles[second]);
        Put(second, tile);
    }

    /// <summary>Removes the matched tiles, leaves the special tiles that they formed, and answers the number of this pass.</summary>
    public int ResolveMatchReport(MatchReport matchReport, List<VecInt2> mostRecentlyMovedTiles)
    {
        int resolveIndex = nextResolveIndex++;
        var created = new List<(uint, MatchBoardTile)>();
        foreach (var group in matchReport.matchGroups)
        {
            Remove(group.coreMatch);
            Remove(group.absorbedMatch);
            if (group.matchRuleUsed.TileLeftBehind is not { } tileType || group.coreMatch is not [var anchor, ..])
                continue;
            var position = FindPositionForGeneratedTile(group.coreMatch, mostRecentlyMovedTiles);
            int cell = position.x * SizeY + position.y;
            Put(cell, NewTile(tileType, anchor.element));
            created.Add((group.matchGroupId, RecordOf(cell)));
        }
        if (OnModelEvent != null || OnMatchGroupsResolved != null)
        {
            var resolved = new ModelEventBoardResolveMatchGroup(resolveIndex, [.. matchReport.matchGroups], [.. created]);
            OnModelEvent?.Invoke(resolved);
            OnMatchGroupsResolved?.Invoke(resolved);
        }
        return resolveIndex;
    }

    void Remove(MatchBoardTile[]? matched)
    {
        foreach (var tile in matched ?? [])
            Put(tile.position.x * SizeY + tile.position.y, TileData.Empty);
    }

    /// <summary>A special tile appears where the player's or the falling tile completed the shape, else at its first cell.</summary>
    static VecInt2 FindPositionForGeneratedTile(MatchBoardTile[] core, List<VecInt2> recentlyMovedTiles)
    {
        foreach (var position in recentlyMovedTiles)
            foreach (var tile in core)
                if (tile.position == position)
                    return position;
        return core[0].position;
    }

    /// <summary>Closes every column up and fills it with new tiles. Lists the cells that changed: first the fallen tiles, then the new ones.</summary>
    public void RefillBoard(GravityDirection refillDirection, ITileGenerator tileGenerator, List<VecInt2> changed)
    {
        changed.Clear();
        var movement = OnModelEvent == null ? null : new ModelEventBoardDropMovement(DropGapTime, refillDirection);
        int step = refillDirection == GravityDirection.TopToBottom ? 1 : -1;
        for (int x = 0; x < SizeX; x++)
        {
            int target = x * SizeY + (step > 0 ? 0 : SizeY - 1);
            for (int i = 0, cell = target; i < SizeY; i++, cell += step)
            {
                if (tiles[cell].IsEmpty)
                    continue;
                if (cell != target)
                {
                    Put(target, tiles[cell]);
                    Put(cell, TileData.Empty);
                    changed.Add(positions[target]);
                    movement?.moves.Add(new(positions[cell], positions[target]));
                }
                target += step;
            }
        }

        for (int x = 0; x < SizeX; x++)
        {
            List<MatchBoardTile>? drops = null;
            for (int i = 0, cell = x * SizeY + (step > 0 ? 0 : SizeY - 1); i < SizeY; i++, cell += step)
            {
                if (!tiles[cell].IsEmpty)
                    continue;
                Put(cell, NewTile(TileType.BasicTile, tileGenerator.GetNextElement(CurrentAllowedElements)));
                changed.Add(positions[cell]);
                if (movement != null)
                    (drops ??= []).Add(RecordOf(cell));
            }
            if (drops != null)
                movement!.dropsByColumn.Add(new(drops));
        }
        if (movement != null)
            OnModelEvent!(movement);
    }

    /// <summary>Gives tiles another element. With a kind, tiles of other kinds are replaced by new ones.</summary>
    public void TileConvert(VecInt2[] tilePositions, TileElement toElement, TileType? tileType = null)
    {
        var affected = new List<MatchBoardTile>();
        foreach (var position in tilePositions)
        {
            if (TileAt(position) is not { IsEmpty: false } tile)
                continue;
            bool keepsTile = tileType == null || tileType == tile.tileType;
            int cell = position.x * SizeY + position.y;
            Put(cell, keepsTile ? tile with { element = toElement } : NewTile(tileType!.Value, toElement));
            affected.Add(RecordOf(cell));
        }
        OnModelEvent?.Invoke(new ModelEventBoardTileConversion([.. affected]));
    }
}
