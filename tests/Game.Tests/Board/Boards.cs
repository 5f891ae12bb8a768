using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Board;

/// <summary>Boards from pictures: R, G, B, Y, P are elements, dots are yellow and purple in turn, which makes no line. The last line is row 0.</summary>
static class Boards
{
    public static MatchBoardManager Draw(params string[] rows)
    {
        var manager = new MatchBoardManager(new() { sizeX = rows[0].Length, sizeY = rows.Length });
        manager.InitializeBoard(new RandomUtil.Generator(1));
        var elements = new List<TileElement>();
        for (int x = 0; x < rows[0].Length; x++)
            for (int y = 0; y < rows.Length; y++)
                elements.Add(Element(rows[rows.Length - 1 - y][x], x, y));
        manager.TutorialSetBoardLayout(elements);
        return manager;
    }

    static TileElement Element(char letter, int x, int y) => letter switch
    {
        'R' => TileElement.Red,
        'G' => TileElement.Green,
        'B' => TileElement.Blue,
        'Y' => TileElement.Yellow,
        'P' => TileElement.Purple,
        _ => (x + y) % 2 == 0 ? TileElement.Yellow : TileElement.Purple,
    };

    /// <summary>Cells as "xy", for short comparisons.</summary>
    public static string Cells(IEnumerable<VecInt2> cells) => string.Join(' ', cells.Select(cell => $"{cell.x}{cell.y}"));

    public static string Cells(IEnumerable<MatchBoardTile>? tiles) => tiles == null ? "-" : Cells(tiles.Select(tile => tile.position));

    public static MatchBoardManager Seeded(int seed)
    {
        var manager = new MatchBoardManager();
        manager.InitializeBoard(new RandomUtil.Generator(seed));
        return manager;
    }
}
