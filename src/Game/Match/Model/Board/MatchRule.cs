namespace Orvane.Zarkona.Model;

/// <summary>
/// A shape of equal tiles that counts as a match, and the special tile that it leaves.
/// The shape is tried with its first cell on every cell of a group of equal neighbours.
/// </summary>
public sealed class MatchRule
{
    /// <summary>The cells relative to the first one.</summary>
    public VecInt2[] Pattern { get; }

    /// <summary>Also makes swaps legal that only form a square.</summary>
    public bool IsSquareMatching { get; init; }

    /// <summary>Takes every other tile of the group along that some rule covers.</summary>
    public bool AbsorbRestOfGroup { get; init; }

    public TileType? TileLeftBehind { get; init; }

    public MatchRule(params VecInt2[] cells) => Pattern = Array.ConvertAll(cells, cell => cell - cells[0]);

    static MatchRule PowerUp(TileType tile, params VecInt2[] cells) =>
        new(cells) { AbsorbRestOfGroup = true, TileLeftBehind = tile };

    public static readonly MatchRule LongLineH = PowerUp(TileType.LineBombH, new(0, 0), new(1, 0), new(2, 0), new(3, 0), new(4, 0));
    public static readonly MatchRule LongLineV = PowerUp(TileType.LineBombH, new(0, 0), new(0, 1), new(0, 2), new(0, 3), new(0, 4));
    public static readonly MatchRule CornerShapeLL = PowerUp(TileType.LineBombH, new(0, 0), new(0, 1), new(0, 2), new(1, 2), new(2, 2));
    public static readonly MatchRule CornerShapeLR = PowerUp(TileType.LineBombH, new(0, 2), new(1, 2), new(2, 0), new(2, 1), new(2, 2));
    public static readonly MatchRule CornerShapeUL = PowerUp(TileType.LineBombH, new(0, 0), new(0, 1), new(0, 2), new(1, 0), new(2, 0));
    public static readonly MatchRule CornerShapeUR = PowerUp(TileType.LineBombH, new(0, 0), new(1, 0), new(2, 0), new(2, 1), new(2, 2));
    public static readonly MatchRule TrisectionShapeD = PowerUp(TileType.LineBombH, new(0, 2), new(1, 0), new(1, 1), new(1, 2), new(2, 2));
    public static readonly MatchRule TrisectionShapeL = PowerUp(TileType.LineBombH, new(0, 0), new(0, 1), new(0, 2), new(1, 1), new(2, 1));
    public static readonly MatchRule TrisectionShapeR = PowerUp(TileType.LineBombH, new(0, 1), new(1, 1), new(2, 0), new(2, 1), new(2, 2));
    public static readonly MatchRule TrisectionShapeU = PowerUp(TileType.LineBombH, new(0, 0), new(1, 0), new(1, 1), new(1, 2), new(2, 0));
    public static readonly MatchRule CrossShape = PowerUp(TileType.LineBombH, new(0, 1), new(1, 0), new(1, 1), new(1, 2), new(2, 1));
    public static readonly MatchRule Line4H = PowerUp(TileType.Crest, new(0, 0), new(1, 0), new(2, 0), new(3, 0));
    public static readonly MatchRule Line4V = PowerUp(TileType.Crest, new(0, 0), new(0, 1), new(0, 2), new(0, 3));
    public static readonly MatchRule Match3H = new(new(0, 0), new(1, 0), new(2, 0));
    public static readonly MatchRule Match3V = new(new(0, 0), new(0, 1), new(0, 2));

    /// <summary>Not among the default rules.</summary>
    public static readonly MatchRule SquareToCrest =
        new(new(0, 0), new(0, 1), new(1, 0), new(1, 1)) { IsSquareMatching = true, AbsorbRestOfGroup = true, TileLeftBehind = TileType.Crest };

    /// <summary>Labels the groups of special tiles that go off and of tiles that effects remove; never in a list of rules.</summary>
    public static readonly MatchRule SpecialGroup = new(new VecInt2(0, 0)) { AbsorbRestOfGroup = true };

    /// <summary>The first rule that fits wins.</summary>
    public static readonly MatchRule[] Defaults =
    [
        LongLineH, LongLineV,
        CornerShapeLL, CornerShapeLR, CornerShapeUL, CornerShapeUR,
        TrisectionShapeD, TrisectionShapeL, TrisectionShapeR, TrisectionShapeU, CrossShape,
        Line4H, Line4V,
        Match3H, Match3V,
    ];
}
