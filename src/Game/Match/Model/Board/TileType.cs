namespace Orvane.Zarkona.Model;

public enum TileType
{
    BasicTile = 0,
    Crest = 1,
    Diamond = 2,
    LineBombH = 3,
    LineBombV = 4,
    Bomb3x3 = 5,
}
