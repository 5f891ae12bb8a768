namespace Orvane.Zarkona.Model;

public sealed class MatchBoardOptions
{
    public int sizeX = 8;
    public int sizeY = 6;
    public bool allowDiagonalMovement;

    /// <summary>The elements that new tiles may have.</summary>
    public TileElement tileElements = TileElement.All;

    /// <summary>Seconds that the view leaves between one falling tile and the next.</summary>
    public float dropGapTime = 0.1f;

    /// <summary>Tried in this order.</summary>
    public MatchRule[] rules = MatchRule.Defaults;

    public static MatchBoardOptions DefaultOptions() => new();
}
