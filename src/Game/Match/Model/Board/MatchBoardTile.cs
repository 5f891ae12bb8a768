namespace Orvane.Zarkona.Model;

/// <summary>A tile as everybody outside the board sees it.</summary>
public struct MatchBoardTile
{
    /// <summary>Stands for an empty cell or one outside the board.</summary>
    public static readonly MatchBoardTile NoTile = new() { position = new(-1, -1) };

    public int tileId;
    public VecInt2 position;
    public TileType tileType;
    public TileElement element;

    public MatchBoardTile(VecInt2 position, TileData tile)
    {
        this.position = position;
        tileId = tile.id;
        tileType = tile.tileType;
        element = tile.element;
    }

    public readonly bool IsValid => position.x >= 0 && position.y >= 0;
}
