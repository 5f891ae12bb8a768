/*
 * Paints the layered surfaces of panels, buttons and sunken fields, and holds the colour sets they
 * are painted with. Draw stacks shrinking boxes and hands the innermost to Face, which fits its
 * gradient to the bounds of whatever path it gets; Button paints its own face, because that one
 * also has to move and dim. Later paint covers earlier paint, so the order of calls is part of the
 * look. Paths made here are disposed here, while a path passed in stays with the caller.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>Three tones that belong together: lit, plain and the edge around them.</summary>
readonly record struct Tone(string Name, SKColor Top, SKColor Bottom, SKColor Edge)
{
    public static readonly Tone Gold = new("Gold", Paint.Rgb(0xFFD84F), Paint.Rgb(0xF5921C), Paint.Rgb(0x7A3406));
    public static readonly Tone Green = new("Green", Paint.Rgb(0x8BE85E), Paint.Rgb(0x2FA836), Paint.Rgb(0x11521C));
    public static readonly Tone Blue = new("Blue", Paint.Rgb(0x76CCFA), Paint.Rgb(0x2B76D0), Paint.Rgb(0x122C5C));
    public static readonly Tone Red = new("Red", Paint.Rgb(0xFF8A66), Paint.Rgb(0xD8342C), Paint.Rgb(0x5C110E));
    public static readonly Tone Purple = new("Purple", Paint.Rgb(0x9A7BF6), Paint.Rgb(0x5434BA), Paint.Rgb(0x1F1254));
    public static readonly Tone Grey = new("Grey", Paint.Rgb(0xB4BFD6), Paint.Rgb(0x6D7A99), Paint.Rgb(0x2C3450));
    public static readonly Tone Dark = new("Dark", Paint.Rgb(0x46377E), Paint.Rgb(0x271C4C), Paint.Rgb(0x120B28));
    public static readonly Tone Light = new("Light", Paint.Rgb(0xFFFFFF), Paint.Rgb(0xD3E0F7), Paint.Rgb(0x2B3F77));
    public static readonly Tone Cream = new("Cream", Paint.Rgb(0xFFF8E6), Paint.Rgb(0xF0DDB8), Paint.Rgb(0x6B4423));

    /// <summary>
    /// Static fields are set in the order they are written, so this list has to stay below the
    /// tones or it would be filled with empty ones. A new tone must be added here by hand.
    /// </summary>
    public static readonly Tone[] All = [Gold, Green, Blue, Red, Purple, Grey, Dark, Light, Cream];
}

/// <summary>The rounded pieces that all panels and buttons are made of.</summary>
static class Plate
{
    /// <summary>A dark outline, a coloured edge that catches light at the top, and a face that falls from light to plain.</summary>
    public static void Draw(SKCanvas canvas, SKRect rect, float radius, Tone tone, float edge = 6)
    {
        using var outer = Shapes.Box(rect, radius);
        canvas.Fill(outer, tone.Edge.Darker(.25f));
        // The rectangle is a struct passed by value, so shrinking it leaves the caller's own
        // untouched.
        rect.Inflate(-3, -3);
        using var rim = Shapes.Box(rect, radius - 3);
        canvas.Fill(rim, Paint.Down(rect.Top, rect.Bottom, Paint.Mix(tone.Edge, tone.Top, .62f), Paint.Mix(tone.Edge, tone.Bottom, .35f)));
        rect.Inflate(-edge, -edge);
        // The radius loses as much as the box does, which keeps the corners parallel: 30 outside
        // gives 27 for the rim and 21 for the face at the default edge.
        using var face = Shapes.Box(rect, radius - 3 - edge);
        Face(canvas, face, tone);
    }

    /// <summary>The lit surface alone, of any shape.</summary>
    public static void Face(SKCanvas canvas, SKPath face, Tone tone)
    {
        var box = face.Bounds;
        canvas.Fill(face, Paint.Down(box.Top, box.Bottom, tone.Top, tone.Bottom));
        canvas.Rim(face, tone.Edge.Fade(.35f), 7, 0, -5);
        canvas.Rim(face, SKColors.White.Fade(.75f), 1.2f, 0, 3.5f);
        canvas.Rim(face, SKColors.White.Fade(.22f), 9, 0, 8);
    }

    /// <summary>A face with a thick lower side, so that it can sink when it is pressed.</summary>
    public static void Button(SKCanvas canvas, SKRect rect, float radius, Tone tone, bool pressed)
    {
        const float Depth = 13;
        // Pressed, the top drops by 9 and the height shrinks by 9, so the lower side stays where
        // it was.
        float sunk = pressed ? Depth - 4 : 0;
        using var whole = Shapes.Box(rect.Left, rect.Top + sunk, rect.Width, rect.Height - sunk, radius);
        canvas.Fill(whole, tone.Edge.Darker(.3f));
        var side = SKRect.Create(rect.Left + 4, rect.Top + 4 + sunk, rect.Width - 8, rect.Height - 8 - sunk);
        using var lip = Shapes.Box(side, radius - 4);
        canvas.Fill(lip, Paint.Down(side.Bottom - 40, side.Bottom, Paint.Mix(tone.Bottom, tone.Edge, .35f), Paint.Mix(tone.Bottom, tone.Edge, .72f)));
        // The face keeps its height and only moves, so the lip showing below it is 13 high at rest
        // and 4 when pressed.
        var top = SKRect.Create(side.Left, side.Top, side.Width, rect.Height - 8 - Depth);
        using var face = Shapes.Box(top, radius - 4);
        var lit = pressed ? tone with { Top = Paint.Mix(tone.Top, tone.Bottom, .45f), Bottom = tone.Bottom.Darker(.08f) } : tone;
        canvas.Fill(face, Paint.Down(top.Top, top.Bottom, lit.Top, lit.Bottom));
        using (var gloss = Shapes.Box(top.Left + 7, top.Top + 6, top.Width - 14, top.Height * .46f, radius - 10))
            canvas.Fill(gloss, Paint.Down(top.Top, top.MidY, SKColors.White.Fade(pressed ? .18f : .42f), SKColors.White.Fade(pressed ? .02f : .10f)));
        canvas.Rim(face, lit.Edge.Fade(.30f), 5, 0, -4);
        canvas.Rim(face, SKColors.White.Fade(pressed ? .35f : .9f), 1, 0, 3);
    }

    /// <summary>A field let into the surface: dark above, a thin light below.</summary>
    public static void Inset(SKCanvas canvas, SKPath shape, SKColor color, float depth = 6)
    {
        canvas.Fill(shape, color);
        // The offsets are the reverse of those in Face: dark goes with the positive one and white
        // with the negative, which makes the shape read as sunken.
        canvas.Rim(shape, Paint.Ink.Fade(.75f), depth, 0, depth);
        canvas.Rim(shape, SKColors.White.Fade(.14f), 1, 0, -2);
    }
}
