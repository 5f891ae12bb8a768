/*
 * Draws each level's frame twice, with round corners and with cut ones, as nine-slices with an
 * open middle. Fill picks the outline and the two colours, and Frame turns any such outline into a
 * dark ring with a band of metal on it.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>Hollow frames for hero cards, from the plainest to the rarest; those of shards have cut corners.</summary>
static class Frames
{
    public static void Fill(Bundle bundle)
    {
        (string Name, uint Light, uint Deep)[] levels =
        [
            ("Amateur", 0xE8EDF8, 0x8D99B5), ("Common", 0xA8FFC6, 0x1FA85A), ("Rare", 0xFFF3A0, 0xE8A500), ("Epic", 0xFFC98A, 0xF06A0A),
            ("Master", 0xA6E8FF, 0x1B7FE0), ("Legendary", 0xFBC0FF, 0xB521D8), ("Mythic", 0xFF9DB4, 0xC8123F), ("Celestial", 0xFFFFFF, 0x59D6E8),
        ];
        foreach (var (name, light, deep) in levels)
        {
            // The border of 64 must stay wider than the corners, which end 47 units in, or
            // stretching would distort them.
            bundle.Sprite($"Frame_{name}", 208, 208, c => Frame(c, Shapes.Box(3, 3, 202, 202, 44), Paint.Rgb(light), Paint.Rgb(deep)), SpriteBorder.All(64));
            bundle.Sprite($"Frame_{name}Shard", 208, 208, c => Frame(c, Shapes.Polygon(12, new(44, 3), new(164, 3), new(205, 44), new(205, 164),
                new(164, 205), new(44, 205), new(3, 164), new(3, 44)), Paint.Rgb(light), Paint.Rgb(deep)), SpriteBorder.All(64));
        }
    }

    static void Frame(SKCanvas canvas, SKPath outer, SKColor light, SKColor deep)
    {
        // Takes over the outline and disposes it, so each call needs a path of its own. The dark
        // ring is 17 wide and the metal covers it from 4 to 14, which leaves dark lines of 4
        // outside and 3 inside.
        using (outer)
        using (var hole = outer.Grown(-17))
        using (var ring = outer.Op(hole, SKPathOp.Difference))
        {
            canvas.Fill(ring, deep.Darker(.75f));
            using var inner = outer.Grown(-4);
            using var innerHole = outer.Grown(-14);
            using var metal = inner.Op(innerHole, SKPathOp.Difference);
            canvas.Fill(metal,
                Paint.Stops(new(0, 0), new(208, 208), (0, light), (.3f, deep.Lighter(.25f)), (.5f, light), (.72f, deep), (1, deep.Lighter(.35f))));
            canvas.Rim(metal, SKColors.White.Fade(.8f), .8f, 0, 2);
        }
    }
}
