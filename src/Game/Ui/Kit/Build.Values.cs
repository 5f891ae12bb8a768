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

    /// <summary>A ring that empties as time runs, with the seconds in it.</summary>
    public static RadialTimer Timer(Component parent, float size = 220)
    {
        var disk = Picture(parent, Look.Effect("Dot"), size * 1.15f).Named("Timer");
        disk.Color = Look.Ink.WithAlpha(0.85f);
        var track = Picture(disk, Look.Effect("Ring"), size);
        track.Color = Color.White.WithAlpha(0.18f);
        var ring = Picture(disk, Look.Effect("Ring"), size);
        (ring.Color, ring.Fill) = (Look.Gold, FillMode.Clockwise);
        var number = Number(disk, 0, size * 0.34f, "{0}");
        return disk.GameObject.AddComponent<RadialTimer>(timer => (timer.Ring, timer.Number) = (ring, number));
    }
}
