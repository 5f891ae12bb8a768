/*
 * Defines the five signs as fixed records that carry a colour, a function for the outline and a
 * function for the glyph. Outlines are built around a centre from a size, so one sign serves at
 * any scale. GlyphAt turns the raw glyph into a path placed for drawing, which the caller must
 * dispose.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>One of the five signs. Its colour, its outline and its glyph each tell it apart alone.</summary>
sealed record Element(char Letter, string Name, SKColor Color, Func<float, float, float, SKPath> Outline,
    Func<SKPath> Glyph, float GlyphSize, float GlyphLift = 0)
{
    public static readonly Element Ember = new('R', "Red", Paint.Rgb(0xF2463A),
        (x, y, s) => Shapes.Regular(x, y, s * .53f, 6, 30, s * .09f), () => Source.Icon("flame"), .55f, .01f);
    public static readonly Element Leaf = new('G', "Green", Paint.Rgb(0x3CC250),
        (x, y, s) => Shapes.Box(x - s * .45f, y - s * .45f, s * .9f, s * .9f, s * .22f), () => Source.Icon("three-leaves"), .56f);
    public static readonly Element Tide = new('B', "Blue", Paint.Rgb(0x2C97F6),
        (x, y, s) => Shapes.Circle(x, y, s * .49f), () => Source.Icon("drop"), .54f, .02f);
    public static readonly Element Spark = new('Y', "Yellow", Paint.Rgb(0xFFBE26),
        (x, y, s) => Shapes.Regular(x, y, s * .56f, 4, 0, s * .12f), () => Source.Icon("power-lightning"), .50f);
    public static readonly Element Moon = new('P', "Purple", Paint.Rgb(0xA44BEC),
        (x, y, s) => Shapes.Regular(x, y, s * .52f, 8, 22.5f, s * .07f), () => Shapes.Crescent(0, 0, 100), .48f);

    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below the five signs
    /// or it would hold nulls.
    /// </summary>
    public static readonly Element[] All = [Ember, Leaf, Tide, Spark, Moon];

    public SKPath GlyphAt(float x, float y, float size)
    {
        // For Ember at size 100 the box is 55 wide and its centre sits 1 above y.
        float side = size * GlyphSize;
        using var glyph = Glyph();
        return glyph.Fit(SKRect.Create(x - side / 2, y - side / 2 - size * GlyphLift, side, side));
    }
}
