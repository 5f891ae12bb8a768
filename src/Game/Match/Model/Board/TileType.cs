namespace Orvane.Zarkona.Model;

/// <summary>Every kind but the first is special: matched, it goes off and takes more tiles with it.</summary>
public enum TileType
{
    BasicTile = 0,
    Crest = 1,
    Diamond = 2,
    LineBombH = 3,
    LineBombV = 4,
    Bomb3x3 = 5,
}
