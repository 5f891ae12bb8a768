/*
 * Carries a move through the board. The grid knows elements, specials and matched marks, while
 * board holds the visible tile of each cell; both count cells row by row and must change together.
 * FindMove picks a swap, Beckon announces it and Swap carries it out. Once matches are marked,
 * SetOffSpecials widens the marks, FlashMatches shows them, LaunchMatches sends the tiles off and
 * Refill closes the gaps. Refill has to come last, because it clears the marks the others read.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>What happens on the board.</summary>
sealed partial class MockBattle
{
    /// <summary>
    /// Delay between one flight and the next: the third to leave waits 0.07.
    /// </summary>
    const float Stagger = 0.035f;

    MockTile TileAt(int column, int row) => board[row * MockGrid.Columns + column];

    /// <summary>The best swap; a board without any is filled anew.</summary>
    (int, int, int, int) FindMove()
    {
        while (true)
        {
            if (grid.FindBestSwap() is { } move)
                return move;
            // A new filling may have no swap either, so the loop looks again.
            grid.Fill();
            foreach (var tile in Tiles)
                tile.Show(Elements.At(grid[tile.Column, tile.Row]), Special.None);
        }
    }

    void Swap((int Column, int Row, int ToColumn, int ToRow) move)
    {
        grid.Swap(move.Column, move.Row, move.ToColumn, move.ToRow);
        MockTile one = TileAt(move.Column, move.Row), other = TileAt(move.ToColumn, move.ToRow);
        // Brings the moving tile to the front, so that it passes over the other.
        one.Transform.SetAsLastSibling();
        one.MoveTo(move.ToColumn, move.ToRow);
        other.MoveTo(move.Column, move.Row);
        // Relies on MoveTo having already set the new Column and Row; both tiles were fetched
        // before, so neither gets lost.
        board[one.Row * MockGrid.Columns + one.Column] = one;
        board[other.Row * MockGrid.Columns + other.Column] = other;
        AudioMixer.Shared.Play("SFX/Gameplay/Bubble/Bounce");
    }

    /// <summary>Shows which tiles are about to change places.</summary>
    void Beckon((int Column, int Row, int ToColumn, int ToRow) move, bool isOn)
    {
        MockTile from = TileAt(move.Column, move.Row), to = TileAt(move.ToColumn, move.ToRow);
        // For neighbours the differences are -1, 0 or 1 and tell the animation which way to lean.
        // Only the tile that starts the swap gets a direction.
        from.Motion.SetFloat("Highlight_LeftRight", move.ToColumn - move.Column);
        from.Motion.SetFloat("Highlight_DownUp", move.ToRow - move.Row);
        from.Motion.SetBool("Highlight_IsOn", isOn);
        to.Motion.SetBool("Highlight_IsOn", isOn);
    }

    /// <summary>A special tile that is matched takes others with it, and those may be special too.</summary>
    void SetOffSpecials()
    {
        bool isMore = true;
        // Goes over the board again until a pass finds nothing, since a special may mark another
        // in a cell already passed.
        while (isMore)
        {
            isMore = false;
            for (int cell = 0; cell < board.Length; cell++)
            {
                int column = cell % MockGrid.Columns, row = cell / MockGrid.Columns;
                var special = grid.SpecialAt(column, row);
                if (!grid.Matched[cell] || special == Special.None)
                    continue;
                isMore = true;
                // Taken away before its neighbours are marked. Each special thus goes off once,
                // and the loop comes to an end.
                grid.SetSpecial(column, row, Special.None);
                // A line clears its whole row, as a reach of all columns covers it from any cell.
                // Other specials clear the cells around them: nine in the open, four in a corner.
                int reach = special == Special.Line ? MockGrid.Columns : 1, rows = special == Special.Line ? 0 : 1;
                for (int y = row - rows; y <= row + rows; y++)
                    for (int x = column - reach; x <= column + reach; x++)
                        if (MockGrid.IsInside(x, y))
                            grid.Matched[y * MockGrid.Columns + x] = true;
                var place = board[cell].Transform.Position;
                // The line's effect plays at x 0, the middle of the board, whichever column held
                // the tile.
                if (special == Special.Line)
                    Sparks.LineBomb.Next(board[cell].Element).PlayAt(0, place.Y);
                else
                    Sparks.CrestBurst.Next().PlayAt(place.X, place.Y);
                AudioMixer.Shared.Play(special == Special.Line ? "SFX/Gameplay/Tiles/SpecialLineBomb" : "SFX/Gameplay/Tiles/SpecialCrest");
                Shaker.Shake(1);
            }
        }
    }

    void FlashMatches()
    {
        // Only reads the marks; must run before LaunchMatches hides the tiles.
        for (int cell = 0; cell < board.Length; cell++)
            if (grid.Matched[cell])
                board[cell].Motion.SetTrigger("Match");
    }

    /// <summary>Sends the matched tiles at the other team; one of a long line stays behind as a special tile.</summary>
    void LaunchMatches((int Column, int Row, int ToColumn, int ToRow) move)
    {
        // Comes first because it unmarks the tile that stays, which the loop would otherwise send
        // away.
        FormSpecial(move);
        int launched = 0;
        for (int cell = 0; cell < board.Length; cell++)
        {
            if (!grid.Matched[cell])
                continue;
            var tile = board[cell];
            var place = tile.Transform.Position;
            Sparks.TileBurst.Next(tile.Element).PlayAt(place.X, place.Y);
            tile.Hide();
            Charge(tile.Element);
            var target = FindTarget(tile.Column);
            // Launch has to make IsFlying true at once, even with a delay, or the next tile would
            // get the same flight.
            var flight = Array.Find(Flights, static f => !f.IsFlying);
            // Without a target or a free flight the tile is still hidden and its charge counted.
            // The counter rises only for real launches, so the delays have no gaps.
            if (target != null && flight != null)
                flight.Launch(tile, target, launched++ * Stagger);
        }
    }

    void FormSpecial((int Column, int Row, int ToColumn, int ToRow) move)
    {
        // Starting at 3 means that only lines of four or more leave a special.
        int best = -1, longest = 3;
        for (int cell = 0; cell < board.Length; cell++)
        {
            int column = cell % MockGrid.Columns, row = cell / MockGrid.Columns;
            if (!grid.Matched[cell])
                continue;
            int length = Math.Max(grid.LineAt(column, row, 1, 0), grid.LineAt(column, row, 0, 1));
            bool isMoved = combo == 1 && (column == move.ToColumn && row == move.ToRow || column == move.Column && row == move.Row);
            // Among equally long lines the first cell wins, unless a swapped tile is in one. In a
            // row of four at columns 2 to 5 with the moved tile at 4, column 2 is chosen first and
            // then gives way to 4. After the first combo step no tile counts as moved.
            if (length > longest || length == longest && length > 3 && isMoved)
                (best, longest) = (cell, length);
        }
        if (best < 0)
            return;
        var tile = board[best];
        // Four in a line make a Crest, five or more a Line.
        var special = longest > 4 ? Special.Line : Special.Crest;
        grid.Matched[best] = false;
        grid.SetSpecial(tile.Column, tile.Row, special);
        tile.Show(tile.Element, special);
        var place = tile.Transform.Position;
        Sparks.SpecialForm.Next().PlayAt(place.X, place.Y);
        AudioMixer.Shared.Play("SFX/Gameplay/Tiles/SpecialForm");
    }

    /// <summary>Closes the gaps: tiles rise during the lower side's turn and fall during the upper one's.</summary>
    void Refill()
    {
        // Walks each column from the end towards which the tiles move, so a tile's new place has
        // always been passed already.
        int up = isBottomTurn ? 1 : -1, last = isBottomTurn ? MockGrid.Rows - 1 : 0;
        for (int column = 0; column < MockGrid.Columns; column++)
        {
            // Here free is the next place to fill. In the lower side's turn, with five rows and 1
            // and 3 matched, row 4 stays, 2 goes to 3, 0 goes to 2, and rows 1 and 0 are left for
            // new tiles.
            int free = last, gone = 0;
            for (int i = 0; i < MockGrid.Rows; i++)
            {
                int row = last - i * up;
                if (grid.Matched[row * MockGrid.Columns + column])
                {
                    gone++;
                    continue;
                }
                if (row != free)
                {
                    grid.Swap(column, row, column, free);
                    // The hidden tile changes places with the moving one and so collects at the
                    // open end, where it is used again.
                    MockTile tile = TileAt(column, row), empty = TileAt(column, free);
                    tile.MoveTo(column, free, column * 0.012f);
                    board[free * MockGrid.Columns + column] = tile;
                    board[row * MockGrid.Columns + column] = empty;
                }
                free -= up;
            }
            for (int i = 0; i < gone; i++)
            {
                int row = free - i * up;
                // A reused tile hasn't been through MoveTo, so its column and row are set by hand.
                var tile = TileAt(column, row);
                (tile.Column, tile.Row) = (column, row);
                grid[column, row] = RandomSource.Shared.Range(0, Elements.Count);
                grid.SetSpecial(column, row, Special.None);
                tile.Show(Elements.At(grid[column, row]), Special.None);
                // Starts as many rows outside as tiles are missing: with two gone, rows 1 and 0
                // come from -1 and -2. Each one starts a little after the one before it.
                tile.DropFrom(row - gone * up, column * 0.012f + i * 0.045f);
            }
        }
        // Old marks would otherwise count as matches in the next round.
        Array.Clear(grid.Matched);
    }
}
