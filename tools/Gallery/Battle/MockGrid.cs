using Orvane.Engine;

namespace Orvane.Zarkona.Gallery;

/// <summary>What a mock tile does beyond striking when it is matched.</summary>
enum Special { None, Crest, Line }

/// <summary>The few rules that the mock battle needs: lines of three, and which swap makes the most of them.</summary>
sealed class MockGrid
{
    public const int Columns = 8, Rows = 6;

    readonly int[] elements = new int[Columns * Rows];
    readonly Special[] specials = new Special[Columns * Rows];

    /// <summary>Cells that go in this step.</summary>
    public bool[] Matched { get; } = new bool[Columns * Rows];

    public int this[int column, int row]
    {
        get => elements[row * Columns + column];
        set => elements[row * Columns + column] = value;
    }

    public static bool IsInside(int column, int row) => column is >= 0 and < Columns && row is >= 0 and < Rows;

    public Special SpecialAt(int column, int row) => specials[row * Columns + column];

    public void SetSpecial(int column, int row, Special special) => specials[row * Columns + column] = special;

    public void Fill()
    {
        Array.Clear(specials);
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                do
                    this[column, row] = RandomSource.Shared.Range(0, 5);
                while (LineAt(column, row, 1, 0) >= 3 || LineAt(column, row, 0, 1) >= 3);
    }

    public void Swap(int column, int row, int toColumn, int toRow)
    {
        int from = row * Columns + column, to = toRow * Columns + toColumn;
        (elements[from], elements[to]) = (elements[to], elements[from]);
        (specials[from], specials[to]) = (specials[to], specials[from]);
    }

    /// <summary>Marks all lines of three or more and gives how many cells lie on them.</summary>
    public int FindMatches()
    {
        Array.Clear(Matched);
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                if (LineAt(column, row, 1, 0) >= 3 || LineAt(column, row, 0, 1) >= 3)
                    Matched[row * Columns + column] = true;
        int count = 0;
        foreach (bool isMatched in Matched)
            count += isMatched ? 1 : 0;
        return count;
    }

    /// <summary>How many equal tiles lie in one line through a cell.</summary>
    public int LineAt(int column, int row, int stepX, int stepY)
    {
        int length = 1;
        for (int way = -1; way <= 1; way += 2)
            for (int i = 1; IsInside(column + stepX * i * way, row + stepY * i * way) && this[column + stepX * i * way, row + stepY * i * way] == this[column, row]; i++)
                length++;
        return length;
    }

    /// <summary>The swap that clears the most; none on a board without any.</summary>
    public (int Column, int Row, int ToColumn, int ToRow)? FindBestSwap()
    {
        (int, int, int, int)? best = null;
        float most = 0;
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
                for (int way = 0; way < 2; way++)
                {
                    int toColumn = column + (way == 0 ? 1 : 0), toRow = row + (way == 1 ? 1 : 0);
                    if (!IsInside(toColumn, toRow))
                        continue;
                    Swap(column, row, toColumn, toRow);
                    float worth = FindMatches() + RandomSource.Shared.Value() * 1.5f;
                    Swap(column, row, toColumn, toRow);
                    if (worth >= 3 && worth > most)
                        (most, best) = (worth, (column, row, toColumn, toRow));
                }
        Array.Clear(Matched);
        return best;
    }
}
