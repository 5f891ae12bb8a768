/*
 * Paints glossy tile bodies and raised white signs out of stacked fills, shadows and rims. Draw
 * asks an Element for its outline, passes it to Body, and adds the glyph through Glyph and Raised
 * if wanted. Body and Raised take any path and colour, so other shapes can share the look.
 * Measures are fractions of size, and each step paints over the one before, so their order makes
 * the depth.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>The body of a tile: a thick, polished piece with a rim, a raised face and a glyph.</summary>
static class Gem
{
    public static void Draw(SKCanvas canvas, Element element, float x, float y, float size, bool glyph = true)
    {
        using var outline = element.Outline(x, y, size);
        Body(canvas, outline, element.Color, size);
        if (glyph)
            Glyph(canvas, element, x, y, size);
    }

    /// <summary>The sunk shadow, the side, the rim and the face of any outline in any colour.</summary>
    public static void Body(SKCanvas canvas, SKPath outline, SKColor color, float size)
    {
        var box = outline.Bounds;
        // At size 100 the side shows 4.5 below the outline, and the shadow falls 8.55 below, so it
        // reaches out from under the side.
        float depth = size * .045f;
        SKColor side = color.Darker(.62f), rim = color.Darker(.28f);
        canvas.Soft(outline, Paint.Ink.Fade(.55f), size * .035f, 0, depth * 1.9f);
        using (var low = outline.Moved(0, depth))
            canvas.Fill(low, side);
        // A slightly grown copy in the side colour leaves a thin dark edge all round once the rim
        // is painted over it.
        using (var edge = outline.Grown(size * .012f))
            canvas.Fill(edge, side);
        canvas.Fill(outline, Paint.Down(box.Top, box.Bottom, color.Lighter(.42f), rim, color.Darker(.42f)));
        canvas.Rim(outline, SKColors.White.Fade(.75f), size * .008f, 0, size * .018f);

        // The face is drawn in by 7.5 at size 100; the band left uncovered is the rim.
        using var face = outline.Grown(-size * .075f);
        var inner = face.Bounds;
        canvas.Fill(face, Paint.Stops(new(0, inner.Top), new(0, inner.Bottom),
            (0, color.Lighter(.30f)), (.45f, color), (.8f, color.Darker(.14f)), (1, color.Lighter(.10f))));
        // The negative offset puts this shade along the lower edge of the face, opposite the light
        // that is added last.
        canvas.Rim(face, color.Darker(.5f).Fade(.55f), size * .018f, 0, -size * .02f);
        canvas.Inside(face, () =>
        {
            // The centre of this glow lies below the face, so only the clip keeps it from spilling
            // over the rim.
            using var glow = Shapes.Oval(inner.MidX, inner.Bottom + size * .06f, inner.Width * .42f, size * .24f);
            canvas.Fill(glow, Paint.Round(inner.MidX, inner.Bottom, size * .4f, color.Lighter(.6f).Fade(.55f), color.Fade(0)));
            using var gloss = Shapes.Oval(inner.MidX, inner.Top + size * .06f, inner.Width * .56f, inner.Height * .36f);
            canvas.Fill(gloss, Paint.Down(inner.Top, inner.Top + inner.Height * .42f, SKColors.White.Fade(.52f), SKColors.White.Fade(.06f)));
        });
        // Comes after the gloss, which would otherwise veil this thin line of light.
        canvas.Rim(face, SKColors.White.Fade(.55f), size * .006f, 0, size * .014f);
    }

    public static void Glyph(SKCanvas canvas, Element element, float x, float y, float size)
    {
        using var glyph = element.GlyphAt(x, y, size);
        Raised(canvas, glyph, element.Color, size);
    }

    /// <summary>A white sign that stands out of a coloured ground.</summary>
    public static void Raised(SKCanvas canvas, SKPath sign, SKColor ground, float size)
    {
        var dark = ground.Darker(.6f);
        canvas.Soft(sign, dark.Fade(.6f), size * .02f, 0, size * .035f);
        // The stroke is centred on the outline, so the white fill later hides its inner half.
        canvas.Line(sign, dark.Fade(.55f), size * .03f);
        using (var low = sign.Moved(0, size * .022f))
            canvas.Fill(low, dark.Fade(.85f));
        canvas.Fill(sign, Paint.Down(sign.Bounds.Top, sign.Bounds.Bottom, SKColors.White, ground.Lighter(.80f)));
    }

    public static void Sparkle(SKCanvas canvas, float x, float y, float size)
    {
        using var star = Shapes.Star(x, y, size, size * .16f, 4, 0, size * .02f);
        canvas.Soft(star, SKColors.White.Fade(.8f), size * .2f);
        canvas.Fill(star, SKColors.White);
    }
}
