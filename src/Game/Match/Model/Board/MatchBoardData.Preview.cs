using System.Numerics;

namespace Orvane.Zarkona.Model;

/// <summary>
/// The quick look at what a swap would match. The computer player previews every possible swap, so the board keeps one bit for each cell
/// and finds lines by shifting. That works for up to 64 cells and the default rules, which match exactly the tiles that lie in lines of three.
/// </summary>
public sealed partial class MatchBoardData
{
    readonly bool usesMasks;
    readonly ulong rowsBelowTopTwo;

    /// <summary>Indexed by <see cref="MaskIndex"/>; the last one is for tiles without element.</summary>
    readonly ulong[] cellsByElement = new ulong[6], linesByElement = new ulong[6];
    ulong specialCells;
    bool masksAreStale = true;

    /// <summary>
    /// Lists the tiles that a legal swap would match, column by column: the same as in <see cref="MoveTile"/>'s preview, without their groups.
    /// </summary>
    public void PreviewMatchedTiles(VecInt2 fromPosition, VecInt2 toPosition, List<MatchBoardTile> matchedTiles)
    {
        matchedTiles.Clear();
        if (!usesMasks)
        {
            if (MoveTile(fromPosition, toPosition, isPreview: true) is { } report)
                foreach (var group in report.matchGroups)
                    matchedTiles.AddRange(group.GetAllMatchedTiles());
            matchedTiles.Sort((a, b) => (a.position.x - b.position.x) * SizeY + a.position.y - b.position.y);
            return;
        }

        RefreshMasks();
        int from = fromPosition.x * SizeY + fromPosition.y, to = toPosition.x * SizeY + toPosition.y;
        int a = MaskIndex(tiles[from].element), b = MaskIndex(tiles[to].element);
        ulong both = 1UL << from | 1UL << to;
        ulong matched = 0;
        for (int i = 0; i < linesByElement.Length; i++)
            matched |= a != b && (i == a || i == b) ? LinesIn(cellsByElement[i] ^ both) : linesByElement[i];

        (tiles[from], tiles[to]) = (tiles[to], tiles[from]);
        if (specialCells != 0)
        {
            bool oneIsSpecial = (specialCells & both) is not 0 and var special && special != both;
            matched = AddAreas(matched, oneIsSpecial ? specialCells ^ both : specialCells);
        }
        for (; matched != 0; matched &= matched - 1)
            matchedTiles.Add(RecordOf(BitOperations.TrailingZeroCount(matched)));
        (tiles[from], tiles[to]) = (tiles[to], tiles[from]);
    }

    /// <summary>Adds what the special tiles among the matched ones take along, and the special tiles among those.</summary>
    ulong AddAreas(ulong matched, ulong waiting)
    {
        Span<int> area = stackalloc int[tiles.Length];
        while ((matched & waiting) is not 0 and var ready)
        {
            waiting &= ~ready;
            for (; ready != 0; ready &= ready - 1)
                foreach (int cell in area[..FindArea(BitOperations.TrailingZeroCount(ready), area)])
                    matched |= 1UL << cell;
        }
        return matched;
    }

    ulong FindLines()
    {
        RefreshMasks();
        ulong lines = 0;
        foreach (ulong ofElement in linesByElement)
            lines |= ofElement;
        return lines;
    }

    void RefreshMasks()
    {
        if (!masksAreStale)
            return;
        masksAreStale = false;
        Array.Clear(cellsByElement);
        specialCells = 0;
        for (int cell = 0; cell < tiles.Length; cell++)
        {
            if (tiles[cell].IsEmpty)
                continue;
            cellsByElement[MaskIndex(tiles[cell].element)] |= 1UL << cell;
            if (tiles[cell].tileType != TileType.BasicTile)
                specialCells |= 1UL << cell;
        }
        for (int i = 0; i < cellsByElement.Length; i++)
            linesByElement[i] = LinesIn(cellsByElement[i]);
    }

    /// <summary>The cells that lie in a line of at least three set ones.</summary>
    ulong LinesIn(ulong cells)
    {
        ulong across = cells & cells >> SizeY & cells >> 2 * SizeY;
        ulong up = cells & cells >> 1 & cells >> 2 & rowsBelowTopTwo;
        return across | across << SizeY | across << 2 * SizeY | up | up << 1 | up << 2;
    }

    ulong MaskOfRowsBelowTopTwo()
    {
        ulong mask = 0;
        for (int cell = 0; cell < Math.Min(64, tiles.Length); cell++)
            if (positions[cell].y < SizeY - 2)
                mask |= 1UL << cell;
        return mask;
    }

    static int MaskIndex(TileElement element) => Math.Min(5, BitOperations.TrailingZeroCount((int)element));
}
