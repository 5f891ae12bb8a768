namespace Orvane.Zarkona.Model;

/// <summary>A tile as the board shows it to everybody else.</summary>
public struct MatchBoardTile
{
    public int tileId;
    public VecInt2 position;
    public TileType tileType;
    public TileElement element;

    public readonly bool IsValid => position.x >= 0 && position.y >= 0;
}
