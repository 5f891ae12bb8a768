namespace Orvane.Zarkona.Model;

/// <summary>The search for possible moves: swaps of side neighbours that make a line of three.</summary>
public sealed partial class MatchBoardData
{
    /// <summary>
    /// The moves of a cell with its right and its upper neighbour, in the order in which they were found.
    /// Moves are listed cell by cell in that order too: the computer player breaks ties by it.
    /// </summary>
    enum MovesOfCell : byte { None, Right, Up, RightUp, UpRight }

    readonly int[] moveKeys;
    readonly MovesOfCell[] movesOfKey;
    int moveKeyCount, moveCount;

    /// <summary>At least the wanted number of moves when there are so many; some more may come along.</summary>
    public List<(VecInt2 from, VecInt2 to)> FindPossibleMatchMoves(int numToFind)
    {
        var moves = new List<(VecInt2, VecInt2)>();
        FindPossibleMatchMoves(numToFind, moves);
        return moves;
    }

    public void FindPossibleMatchMoves(int numToFind, List<(VecInt2 from, VecInt2 to)> moves)
    {
        moves.Clear();
        SearchMoves(numToFind);
        for (int i = 0; i < moveKeyCount; i++)
        {
            int key = moveKeys[i];
            var (from, right, up) = (positions[key], key + SizeY, key + 1);
            var found = movesOfKey[key];
            if (found is MovesOfCell.Right or MovesOfCell.RightUp)
                moves.Add((from, positions[right]));
            if (found is not MovesOfCell.Right)
                moves.Add((from, positions[up]));
            if (found is MovesOfCell.UpRight)
                moves.Add((from, positions[right]));
        }
    }

    public bool FindPossibleMatchMove(out VecInt2 fromPosition, out VecInt2 toPosition)
    {
        (fromPosition, toPosition) = (default, default);
        SearchMoves(1);
        if (moveCount == 0)
            return false;
        int key = moveKeys[0];
        bool rightFirst = movesOfKey[key] is MovesOfCell.Right or MovesOfCell.RightUp;
        (fromPosition, toPosition) = (positions[key], positions[rightFirst ? key + SizeY : key + 1]);
        return true;
    }

    /// <summary>
    /// Looks at every three cells in a row, then in a column. Where two of them are equal, a third one beside the odd cell makes the line.
    /// </summary>
    void SearchMoves(int numToFind)
    {
        Array.Clear(movesOfKey);
        moveKeyCount = moveCount = 0;

        for (int y = 0; y < SizeY; y++)
            for (int x = 0; x < SizeX - 2; x++)
            {
                if (moveCount >= numToFind)
                    return;
                int cell = x * SizeY + y;
                TileElement a = tiles[cell].element, b = tiles[cell + SizeY].element, c = tiles[cell + 2 * SizeY].element;
                if (a != b && b == c)
                    LookAround(x, y, b, right: false, left: true, above: true, below: true);
                if (a != b && a == c)
                    LookAround(x + 1, y, a, right: false, left: false, above: true, below: true);
                if (b != c && a == b)
                    LookAround(x + 2, y, a, right: true, left: false, above: true, below: true);
            }

        for (int x = 0; x < SizeX; x++)
            for (int y = 0; y < SizeY - 2; y++)
            {
                if (moveCount >= numToFind)
                    return;
                int cell = x * SizeY + y;
                TileElement a = tiles[cell].element, b = tiles[cell + 1].element, c = tiles[cell + 2].element;
                if (a != b && b == c)
                    LookAround(x, y, b, right: true, left: true, above: false, below: true);
                if (a != b && a == c)
                    LookAround(x, y + 1, a, right: true, left: true, above: false, below: false);
                if (b != c && a == b)
                    LookAround(x, y + 2, a, right: true, left: true, above: true, below: false);
            }
    }

    void LookAround(int x, int y, TileElement element, bool right, bool left, bool above, bool below)
    {
        int cell = x * SizeY + y;
        if (above && y < SizeY - 1 && tiles[cell + 1].element == element)
            RecordMove(cell, MovesOfCell.Up);
        if (right && x < SizeX - 1 && tiles[cell + SizeY].element == element)
            RecordMove(cell, MovesOfCell.Right);
        if (below && y > 0 && tiles[cell - 1].element == element)
            RecordMove(cell - 1, MovesOfCell.Up);
        if (left && x > 0 && tiles[cell - SizeY].element == element)
            RecordMove(cell - SizeY, MovesOfCell.Right);
    }

    void RecordMove(int key, MovesOfCell move)
    {
        var known = movesOfKey[key];
        if (known == MovesOfCell.None)
        {
            moveKeys[moveKeyCount++] = key;
            movesOfKey[key] = move;
        }
        else if (known == MovesOfCell.Right && move == MovesOfCell.Up)
            movesOfKey[key] = MovesOfCell.RightUp;
        else if (known == MovesOfCell.Up && move == MovesOfCell.Right)
            movesOfKey[key] = MovesOfCell.UpRight;
        else
            return;
        moveCount++;
    }
}
