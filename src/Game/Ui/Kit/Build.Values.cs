using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Kit;

/// <summary>What counts and measures.</summary>
public static partial class Build
{
    /// <summary>A red dot with a number, for the corner of whatever has news.</summary>
    public static Label Badge(Component parent, int count, Tone tone = Tone.Red)
    {
        var badge = Picture(parent, Look.Piece($"Badge_{tone}"), 84).At(1, 1).Place(16, 16).Named("Badge");
        badge.Arriving(from: 0.4f);
        return Title(badge, count.ToString(), 48).Fill(8, 8, 8, 8);
    }

    /// <summary>The sign of an element: colour, shape and glyph.</summary>
    public static Image Gem(Component parent, TileElement element, float size) =>
        Picture(parent, Look.Tile($"Element_{element.ToString()[0]}"), size).Named("Gem");

    public static RectTransform Stars(Component parent, int count, float size = 48)
    {
        var row = Group(parent, "Stars").SetSize(count * size, size);
        for (int i = 0; i < count; i++)
            Picture(row, Look.Piece("Star"), size).Place((i - (count - 1) / 2f) * size * 0.92f, 0);
        return row;
    }
}
