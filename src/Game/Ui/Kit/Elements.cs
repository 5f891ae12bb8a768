using Orvane.Engine;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>How the five elements look. Everybody who shows one asks here, so that colour, shape and glyph always agree.</summary>
public static class Elements
{
    public const int Count = 5;

    const string Letters = "RGBYP";

    static readonly Color[] colors = [Color.Hex(0xF0483E), Color.Hex(0x3FC451), Color.Hex(0x2F9BF5), Color.Hex(0xFFC22E), Color.Hex(0xA24BEA)];
    static readonly Dictionary<string, Sprite?[]> pictures = [];

    /// <summary>From 0 to 4 in the order of the element wheel.</summary>
    public static int IndexOf(TileElement element) => Math.Clamp(System.Numerics.BitOperations.TrailingZeroCount((uint)element), 0, Count - 1);

    public static TileElement At(int index) => (TileElement)(1 << index);

    public static char LetterOf(TileElement element) => Letters[IndexOf(element)];

    public static Color ColorOf(TileElement element) => colors[IndexOf(element)];

    /// <summary>The element's picture of a kind, such as "BasicTile", "Element" or "Glyph".</summary>
    public static Sprite? Picture(string kind, TileElement element) =>
        (pictures.TryGetValue(kind, out var all) ? all : pictures[kind] = Find(kind))[IndexOf(element)];

    static Sprite?[] Find(string kind) => [.. Letters.Select(letter => Look.Tile($"{kind}_{letter}"))];

    /// <summary>The element that an asset's name ends with, as in "BasicTile_R".</summary>
    public static TileElement Of(string asset) => At(Letters.IndexOf(asset[^1]));
}
