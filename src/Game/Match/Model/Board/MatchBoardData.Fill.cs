using Orvane.Util;

namespace Orvane.Zarkona.Model;

/// <summary>Whole boards: the first fill, fixed layouts and reshuffles.</summary>
public sealed partial class MatchBoardData
{
    const int ReshuffleAttempts = 10;

    /// <summary>Chance finds a quiet arrangement in about one of fifteen.</summary>
    const int QuietReshuffleAttempts = 200;

    /// <summary>Fills the board without any line and with at least one possible move.</summary>
    public void InitializeBoard(ITileGenerator tileGenerator) => FillBoard(tileGenerator, CurrentAllowedElements);

    void FillBoard(ITileGenerator tileGenerator, TileElement allowed)
    {
        // With fewer elements lines cannot be avoided, and with one there is never a move.
        if (allowed.Count() < 3)
            allowed = TileElement.All;
        int firstId = nextTileId;
        var masks = new TileElement[tiles.Length];
        do
        {
            nextTileId = firstId;
            Array.Fill(masks, allowed);
            for (int cell = 0; cell < tiles.Length; cell++)
            {
                var element = tileGenerator.GetNextElement(masks[cell]);
                Put(cell, NewTile(TileType.BasicTile, element));
                ForbidLines(masks, cell, element);
            }
        }
        while (!FindPossibleMatchMove(out _, out _));
        SendInitialization();
    }

    /// <summary>Two equal neighbours forbid their element to the cell that would make them a line or a square.</summary>
    void ForbidLines(TileElement[] masks, int cell, TileElement element)
    {
        var (x, y) = (positions[cell].x, positions[cell].y);
        bool equalsLeft = x > 0 && tiles[cell - SizeY].element == element;
        bool hasAbove = y < SizeY - 1;
        if (equalsLeft && x < SizeX - 1)
            masks[cell + SizeY] &= ~element;
        if (hasAbove && y > 0 && tiles[cell - 1].element == element)
            masks[cell + 1] &= ~element;
        if (hasAbove && hasSquareRules && equalsLeft && tiles[cell - SizeY + 1].element == element)
            masks[cell + 1] &= ~element;
    }

    /// <summary>Lays out the given elements column by column. Cells beyond the list get no element.</summary>
    public void TutorialSetBoardLayout(IReadOnlyList<TileElement> elements)
    {
        for (int cell = 0; cell < tiles.Length; cell++)
            Put(cell, NewTile(TileType.BasicTile, cell < elements.Count ? elements[cell] : TileElement.None));
        SendInitialization();
    }

    void SendInitialization()
    {
        if (OnModelEvent == null)
            return;
        var elements = new TileElement[SizeX, SizeY];
        for (int cell = 0; cell < tiles.Length; cell++)
            elements[positions[cell].x, positions[cell].y] = tiles[cell].element;
        OnModelEvent(new ModelEventBoardInitialization(elements));
    }

    /// <summary>Mixes the tiles until a move is possible. The new arrangement may hold lines.</summary>
    public void ReshuffleBoard(RandomUtil.Generator generator)
    {
        if (!Reshuffle(generator, ReshuffleAttempts, mustBeQuiet: false))
            OrvDebug.LogWarning($"[ReshuffleBoard] Attempted {ReshuffleAttempts} times without getting a board with matches!");
    }

    /// <summary>
    /// Gives a side that could not move at all a board to play on, and answers whether that was needed.
    /// Nothing is matched by it: tiles are mixed until they lie quiet, or all replaced when that fails.
    /// </summary>
    public bool EnsurePossibleMove(RandomUtil.Generator generator, ITileGenerator tileGenerator)
    {
        if (FindPossibleMatchMove(out _, out _))
            return false;
        if (!Reshuffle(generator, QuietReshuffleAttempts, mustBeQuiet: true))
            FillBoard(tileGenerator, DefaultAllowedElements);
        return true;
    }

    bool Reshuffle(RandomUtil.Generator generator, int attempts, bool mustBeQuiet)
    {
        TileData[] before = [.. tiles];
        var order = new int[tiles.Length];
        for (int i = 0; i < order.Length; i++)
            order[i] = i;

        bool found = false;
        for (int attempt = 0; attempt < attempts && !found; attempt++)
        {
            ArrayUtil.Shuffle(order, generator);
            for (int cell = 0; cell < tiles.Length; cell++)
                Put(cell, before[order[cell]]);
            found = FindPossibleMatchMove(out _, out _) && !(mustBeQuiet && GenerateMatches(isPreview: true).matchGroups.Count > 0);
        }

        if (OnModelEvent != null && (found || !mustBeQuiet))
        {
            var movement = new ModelEventBoardMovement();
            for (int cell = 0; cell < tiles.Length; cell++)
                movement.moves.Add(new(positions[order[cell]], positions[cell], ModelEventBoardMovement.SPEED_MULT_FAST));
            OnModelEvent(movement);
        }
        return found;
    }
}
