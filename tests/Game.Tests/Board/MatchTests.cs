/*
 * Checks how the board turns tiles into match groups: which cells form the core, which are
 * absorbed, what special tile is left behind and which area special tiles take. Small drawn boards
 * are evaluated, and the resulting report is compared as text with cells written as column and
 * row. Order counts in these texts, both among the groups and among the cells of each.
 */
using Orvane.Zarkona.Model;

namespace Orvane.Game.Tests.Board;

public class MatchTests
{
    /// <summary>
    /// In the expected texts "-" stands for no list at all and a blank for an empty one. Six reds
    /// starting at 10 show the split: 10 to 50 form the core, 60 is absorbed, and a line bomb
    /// remains. A block two rows high gives two separate lines.
    /// </summary>
    public static TheoryData<string, string> Shapes => new()
    {
        // Rows from top to bottom; expected groups: core | absorbed > tile left behind.
        { "........ .RRR....", "10 20 30 | - >" },
        { "........ .RRRR...", "10 20 30 40 |  > Crest" },
        { "........ .RRRRRR.", "10 20 30 40 50 | 60 > LineBombH" },
        { "........ RRRRRRR.", "00 10 20 30 40 | 50 60 > LineBombH" },
        { ".R.. .R.. .R.. .R.. ....", "11 12 13 14 |  > Crest" },
        { "R... R... R... R... R...", "00 01 02 03 04 |  > LineBombH" },
        { ".... .R.. .RR. ....", "" },
        { ".... RRR. RRR. ....", "01 11 21 | - >; 02 12 22 | - >" },
        { ".... .RR. .RR. .RR.", "10 11 12 | - >; 20 21 22 | - >" },
        { "RRR. RRR. RRR. ....", "01 02 03 13 23 | 11 21 22 12 > LineBombH" },
        { "R... R... RRR. ....", "01 02 03 11 21 |  > LineBombH" },
        { ".R.. RRR. .R.. ....", "02 11 12 13 22 |  > LineBombH" },
        { "...... RRR... ...RRR ......", "02 12 22 | - >; 31 41 51 | - >" },
        { "...... .RRR.. RR.... ......", "12 22 32 | - >" },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Rules_carve_groups(string picture, string expected)
    {
        var board = Boards.Draw(picture.Split(' ')).GetMatchBoardData();
        var report = board.GenerateMatches(isPreview: true);
        // The space left at the end when no tile remains is trimmed, to match the table.
        Assert.Equal(expected, string.Join("; ", report.matchGroups.Select(group =>
            $"{Boards.Cells(group.coreMatch)} | {Boards.Cells(group.absorbedMatch)} > {group.matchRuleUsed.TileLeftBehind}".TrimEnd())));
    }

    [Fact]
    public void Square_rules_make_squares_match_and_count_as_moves()
    {
        var options = new MatchBoardOptions { sizeX = 4, sizeY = 3, rules = [MatchRule.SquareToCrest, .. MatchRule.Defaults] };
        var board = new MatchBoardData(options);
        var (r, g, b, y, p) = (TileElement.Red, TileElement.Green, TileElement.Blue, TileElement.Yellow, TileElement.Purple);
        // Listed column by column from row 0 up, so the first three are column 0. Swapping the red
        // at 21 with the blue at 11 completes a red square in the lower left corner.
        TileElement[] layout = [r, r, g, r, b, y, b, r, g, y, p, b];
        board.TutorialSetBoardLayout(layout);
        Assert.True(board.CheckIsValidMove(new(2, 1), new(1, 1)));
        var report = board.MoveTile(new(2, 1), new(1, 1), isPreview: true)!;
        Assert.Equal("00 01 10 11", Boards.Cells(Assert.Single(report.matchGroups).coreMatch));

        // The same layout without the square rule: the swap makes no line and is refused, so the
        // rules decide which moves are legal.
        var linesOnly = new MatchBoardData(new() { sizeX = 4, sizeY = 3 });
        linesOnly.TutorialSetBoardLayout(layout);
        Assert.False(linesOnly.CheckIsValidMove(new(2, 1), new(1, 1)));
    }

    [Fact]
    public void A_line_bomb_takes_its_row_and_sets_the_next_one_off()
    {
        var manager = Boards.Draw(
            ".....G..",
            "........",
            "RRR..B..",
            "........");
        var board = manager.GetMatchBoardData();
        board.TileConvert([new(0, 1)], TileElement.Red, TileType.LineBombH);
        board.TileConvert([new(5, 1)], TileElement.Blue, TileType.LineBombV);

        var report = board.GenerateMatches(isPreview: true);
        // The red line sets off its row bomb, and that row reaches the column bomb at 51, which
        // takes column 5. The area lists the whole row, but absorbed cells leave out those already
        // matched, so each cell belongs to one group only.
        Assert.Equal(["01 11 21/-/-", "-/31 41 51 61 71/01 11 21 31 41 51 61 71", "-/50 52 53/-"], report.matchGroups.Select(group =>
            $"{Boards.Cells(group.coreMatch)}/{Boards.Cells(group.absorbedMatch)}/{Boards.Cells(group.specialMatch?.area)}"));
        Assert.True(report.IsTileMatched(new(5, 3)) && !report.IsTileMatched(new(4, 3)));
    }

    /// <summary>
    /// The bomb in the corner takes only the four cells on the board. The crest takes its direct
    /// neighbours, and the diamond the other red tile, at 31. The activated tile itself comes first
    /// in each list.
    /// </summary>
    [Theory]
    [InlineData(TileType.Bomb3x3, 0, 0, "00 10 01 11")]
    [InlineData(TileType.Bomb3x3, 1, 1, "11 21 01 12 10 22 02 20 00")]
    [InlineData(TileType.Crest, 1, 0, "10 20 00 11")]
    [InlineData(TileType.Diamond, 1, 0, "10 31")]
    [InlineData(TileType.LineBombV, 1, 0, "10 11 12")]
    public void Special_tiles_take_their_area(TileType kind, int x, int y, string expected)
    {
        var board = Boards.Draw("....", "...R", "....").GetMatchBoardData();
        board.TileConvert([new(x, y)], TileElement.Red, kind);
        var report = board.ActivateSpecialTile(new(x, y))!;
        Assert.Equal(expected, Boards.Cells(Assert.Single(report.matchGroups).absorbedMatch));
        // The red tile at 31 is an ordinary one, so there is nothing to activate and no report.
        Assert.Null(board.ActivateSpecialTile(new(3, 1)));
    }
}
