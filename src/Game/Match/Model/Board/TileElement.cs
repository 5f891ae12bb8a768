namespace Orvane.Zarkona.Model;

/// <summary>A tile or hero carries one element; a mask may hold several.</summary>
[Flags]
public enum TileElement
{
    None = 0,
    Red = 1,
    Green = 2,
    Blue = 4,
    Yellow = 8,
    Purple = 16,
    All = 31,
}
