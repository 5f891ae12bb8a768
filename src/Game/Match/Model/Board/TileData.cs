namespace Orvane.Zarkona.Model;

/// <summary>What a cell of the grid holds. Ids run from 0 in the order in which a match makes its tiles.</summary>
public readonly record struct TileData(int id, TileType tileType, TileElement element)
{
    /// <summary>A cell is empty only between the removal of matched tiles and the refill.</summary>
    public static readonly TileData Empty = new(-1, TileType.BasicTile, (TileElement)(-1));

    public bool IsEmpty => id < 0;
}
