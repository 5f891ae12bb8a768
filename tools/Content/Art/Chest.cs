/*
 * Paints treasure chests on a canvas from a table of looks, in units of a chest 384 high. Fit
 * finds a look by name, scales it into a box and calls Closed or Open. Both work from back to
 * front, so the order of calls decides what covers what: Closed sets the lid on the body and the
 * lock on both, while Open paints lid, light and contents first and hides their lower parts behind
 * the body. Horizontal positions are mostly measured from the two sides, so a wider look stretches
 * in the middle and keeps its corners.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>
/// One silhouette for all: a trunk with a rounded lid and a big lock. Wood, metal and emblem tell them apart.
/// Each comes closed, and open with light inside.
/// </summary>
static class Chest
{
    /// <summary>
    /// A Lock of 0 means none was chosen, and the plate takes the wood's colour, so pure black
    /// cannot be asked for. Emblem is a function because Lock disposes of the path it gets and
    /// needs a fresh one for every drawing.
    /// </summary>
    public sealed record Look(string Name, uint Wood, uint Metal, Func<SKPath> Emblem, float Width = 384, bool Magic = false, bool Gem = false, uint Lock = 0);

    /// <summary>
    /// Of a closed chest. An open one needs 64 more at the top for its raised lid.
    /// </summary>
    public const float Height = 384;

    /// <summary>
    /// Fit looks the names up, and Closed and Lid test for "SuperMagical" and "King" to add
    /// sparkles and a crown, so a renamed look must be changed there too.
    /// </summary>
    public static readonly Look[] Looks =
    [
        new("Wood", 0xB9824A, 0xD9BE8C, () => Source.Icon("linden-leaf"), Lock: 0x7FB84A),
        new("Silver", 0x7F9CC0, 0xDCE6F2, () => Source.Icon("drop")),
        new("SilverStart", 0x7F9CC0, 0xDCE6F2, () => Source.Icon("drop"), Lock: 0x57B86A),
        new("Golden", 0xF2B632, 0xFFE9A0, () => Source.Icon("sun"), Lock: 0xE88A12),
        new("Crown", 0xC8403A, 0xFFC83A, () => Source.Icon("crown")),
        new("Giant", 0x7A4E2D, 0x8D97A6, () => Source.Icon("boar"), Width: 640),
        new("Magical", 0x8A5BD6, 0xE3E8F8, () => Shapes.Crescent(0, 0, 100), Magic: true),
        new("SuperMagical", 0x3D2C86, 0xCFD8FF, () => Shapes.Crescent(0, 0, 100), Magic: true, Lock: 0x6C5BE8),
        new("Rare", 0xF0C01E, 0xFFF3B0, () => Shapes.Regular(0, 0, 50, 6, 0, 6), Gem: true, Lock: 0xFFD21E),
        new("Epic", 0xF07E1E, 0xFFD9A8, () => Shapes.Regular(0, 0, 50, 6, 0, 6), Gem: true, Lock: 0xFF8A1E),
        new("Legendary", 0xC23BE0, 0xF9CDFF, () => Shapes.Regular(0, 0, 50, 6, 0, 6), Gem: true, Lock: 0xE24BFF),
        new("King", 0xF4EFE6, 0xFFC83A, () => Source.Icon("lion"), Lock: 0xD8402E),
    ];

    /// <summary>A chest fitted into a box: closed, or open with something in it.</summary>
    public static void Fit(SKCanvas canvas, string name, SKRect box, Action? contents = null)
    {
        // An unknown name throws here.
        var look = Looks.First(l => l.Name == name);
        // The tighter side decides, and 3% is added, so the chest's frame slightly exceeds the
        // box. Wood in a box of 192 by 192 gets 0.5 * 1.03 = 0.515 closed, and 192 / 448 * 1.03,
        // about 0.44, open.
        float height = contents == null ? Height : Height + 64, scale = Math.Min(box.Width / look.Width, box.Height / height) * 1.03f;
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(scale);
        // Canvas steps act on the drawing in reverse: first the chest's middle goes to the origin,
        // 4 units higher than centred, then it is scaled, then moved to the middle of the box.
        canvas.Translate(-look.Width / 2, -height / 2 - 4);
        // Contents alone choose the open form; for an open and empty chest, pass an action that
        // draws nothing.
        if (contents == null)
            Closed(canvas, look);
        else
            Open(canvas, look, contents);
        canvas.Restore();
    }

    public static void Closed(SKCanvas canvas, Look look)
    {
        Shadow(canvas, look.Width);
        if (look.Magic)
            Halo(canvas, look);
        Body(canvas, look);
        Lid(canvas, look);
        Lock(canvas, look, 226);
        // These spots are fixed for the width of 384 and do not follow look.Width.
        if (look.Name == "SuperMagical")
            foreach (var (x, y, size) in ((float, float, float)[])[(60, 60, 22), (330, 40, 28), (352, 150, 16), (30, 170, 14), (200, 24, 15)])
                Gem.Sparkle(canvas, x, y, size);
    }

    /// <summary>
    /// Leaves the canvas shifted by 64, so a caller that draws on must save and restore around it,
    /// as Fit does. The shift brings the top of the lid from -42 to 22.
    /// </summary>
    public static void Open(SKCanvas canvas, Look look, Action? contents = null)
    {
        canvas.Translate(0, 64);
        Shadow(canvas, look.Width);
        float left = 34, right = look.Width - 34;
        var wood = Paint.Rgb(look.Wood);
        // The lid stands behind, seen from its hollow side.
        using (var lid = Shapes.Build(b =>
        {
            b.MoveTo(left + 4, 176);
            b.CubicTo(left - 8, 20, left + 50, -42, left + 92, -42);
            b.LineTo(right - 92, -42);
            b.CubicTo(right - 50, -42, right + 8, 20, right - 4, 176);
            b.Close();
        }))
        {
            Metal(canvas, lid, Paint.Rgb(look.Metal));
            using var hollow = lid.Grown(-20);
            canvas.Fill(hollow, Paint.Down(-30, 180, wood.Darker(.35f), wood.Darker(.75f)));
            canvas.Rim(hollow, Paint.Ink.Fade(.7f), 14, 0, 12);
        }
        // The glowing opening is centred on y 176, the body's upper edge, so the body painted
        // later covers its lower half.
        using (var inside = Shapes.Oval(look.Width / 2, 176, look.Width / 2 - 44, 40))
        {
            canvas.Fill(inside, Paint.Round(look.Width / 2, 176, look.Width / 2 - 44, SKColors.White, Paint.Rgb(0xFFF0A0), Paint.Rgb(0xFFB52E)));
            canvas.Soft(inside, Paint.Rgb(0xFFE27A, 200), 26, 0, -14);
            // The beam widens upwards, from 70 off each side at the opening to 20 off at the top,
            // and fades out completely on the way.
            using var beam = Shapes.Polygon(20, new(70, 176), new(look.Width - 70, 176), new(look.Width - 20, -50), new(20, -50));
            canvas.Layer(() => canvas.Fill(beam, Paint.Down(180, -56, Paint.Rgb(0xFFF6C8, 220), Paint.Rgb(0xFFF0A0, 0))),
                filter: SKImageFilter.CreateBlur(12, 6));
        }
        // Drawn in the chest's own units, in front of the light but behind the body: what reaches
        // below y 176 seems to sit inside.
        contents?.Invoke();
        Body(canvas, look);
        // Lower than the 226 of a closed chest, because the plate would otherwise stick up over
        // the open edge at 176.
        Lock(canvas, look, 250);
    }

    public static void Shadow(SKCanvas canvas, float width)
    {
        using var ground = Shapes.Oval(width / 2, 352, width / 2 - 44, 17);
        canvas.Soft(ground, Paint.Ink.Fade(.7f), 9);
    }

    /// <summary>
    /// Must come before body and lid, which leave just its soft edge showing around them.
    /// </summary>
    static void Halo(SKCanvas canvas, Look look)
    {
        using var all = Shapes.Box(38, 44, look.Width - 76, 300, 70);
        canvas.Soft(all, Paint.Rgb(look.Wood).Lighter(.35f).Fade(.9f), 17);
    }

    /// <summary>
    /// The front is a trapezoid, 8 units narrower on each side at the bottom. Planks and shading
    /// are clipped to it and may overshoot; straps and foot come after the clip and lie on top.
    /// </summary>
    static void Body(SKCanvas canvas, Look look)
    {
        float left = 42, right = look.Width - 42, top = 176, bottom = 350;
        var wood = Paint.Rgb(look.Wood);
        using var box = Shapes.Polygon(18, new(left, top), new(right, top), new(right - 8, bottom), new(left + 8, bottom));
        canvas.Line(box, wood.Darker(.85f), 11);
        canvas.Fill(box, Paint.Stops(new(0, top), new(0, bottom), (0, wood.Darker(.28f)), (.3f, wood), (.75f, wood.Darker(.12f)), (1, wood.Darker(.42f))));
        canvas.Inside(box, () =>
        {
            Planks(canvas, left, right, [226, 284], wood);
            using var sides = Shapes.Box(left, top, right - left, bottom - top, 0);
            canvas.Fill(sides, Paint.Stops(new(left, 0), new(right, 0), (0, Paint.Ink.Fade(.42f)),
                (.14f, Paint.Ink.Fade(0)), (.86f, Paint.Ink.Fade(0)), (1, Paint.Ink.Fade(.48f))));
            // Reaches from y 146 to 188, but the clip keeps what lies below 176: a dark band under
            // the lid.
            canvas.Soft(Shapes.Box(left - 20, top - 30, right - left + 40, 42, 0), Paint.Ink.Fade(.75f), 8);
        });
        // The second strap subtracts the inset and the strap's own width of 34, so both stand
        // equally far from their side: at width 384 they cover 76-110 and 274-308.
        foreach (float x in (float[])[left + 34, right - 34 - 34])
            Strap(canvas, look, x, top + 2, bottom + 3, 0);
        using var foot = Shapes.Box(left + 3, bottom - 24, right - left - 6, 27, 11);
        Metal(canvas, foot, Paint.Rgb(look.Metal));
        Rivets(canvas, look, left + 22, right - 22, bottom - 11, 7);
    }

    /// <summary>
    /// Reaches down to 196, 20 past the body's upper edge, so it has to be painted after the body
    /// to close the gap. The rounded corners take 104 units each; the flat top between them is what
    /// grows with the width.
    /// </summary>
    static void Lid(SKCanvas canvas, Look look)
    {
        float left = 30, right = look.Width - 30, top = 48, bottom = 196;
        var wood = Paint.Rgb(look.Wood);
        using var lid = Shapes.Build(b =>
        {
            b.MoveTo(left, bottom);
            b.CubicTo(left - 4, 106, left + 34, top, left + 104, top);
            b.LineTo(right - 104, top);
            b.CubicTo(right - 34, top, right + 4, 106, right, bottom);
            b.Close();
        });
        canvas.Line(lid, wood.Darker(.85f), 11);
        canvas.Fill(lid, Paint.Stops(new(0, top), new(0, bottom), (0, wood.Lighter(.25f)), (.22f, wood.Lighter(.5f)), (.5f, wood), (1, wood.Darker(.4f))));
        canvas.Inside(lid, () =>
        {
            Planks(canvas, left, right, [84, 130], wood);
            using var sides = Shapes.Box(left, top, right - left, bottom - top, 0);
            canvas.Fill(sides, Paint.Stops(new(left, 0), new(right, 0), (0, Paint.Ink.Fade(.45f)),
                (.17f, Paint.Ink.Fade(0)), (.83f, Paint.Ink.Fade(0)), (1, Paint.Ink.Fade(.5f))));
            using var light = Shapes.Box(left + 70, top + 13, right - left - 140, 13, 6);
            canvas.Soft(light, SKColors.White.Fade(.6f), 4);
        });
        // They start 4 above the lid's top and are drawn outside the clip, so that they can stand
        // out from the wood.
        foreach (float x in (float[])[left + 46, right - 46 - 34])
            Strap(canvas, look, x, top - 4, bottom, 8);
        using var rim = Shapes.Box(left - 6, bottom - 26, right - left + 12, 31, 12);
        Metal(canvas, rim, Paint.Rgb(look.Metal));
        Rivets(canvas, look, left + 12, right - 12, bottom - 11, 8);
        if (look.Name == "King")
            Crest(canvas, look);
    }

    /// <summary>
    /// The crown's box ends at y 62 and the lid begins at 48, so the two overlap by up to 14 and
    /// the crown seems to rest on it.
    /// </summary>
    static void Crest(SKCanvas canvas, Look look)
    {
        using var raw = Source.Icon("crown");
        using var crown = raw.Fit(SKRect.Create(look.Width / 2 - 62, 0, 124, 62));
        Metal(canvas, crown, Paint.Rgb(look.Metal));
    }

    static void Planks(SKCanvas canvas, float left, float right, float[] seams, SKColor wood)
    {
        foreach (float y in seams)
        {
            using var seam = Shapes.Build(b => { b.MoveTo(left, y + 3); b.QuadTo((left + right) / 2, y - 4, right, y + 3); });
            canvas.Line(seam, wood.Darker(.6f).Fade(.75f), 5);
            using var lit = seam.Moved(0, 4);
            canvas.Line(lit, SKColors.White.Fade(.28f), 2.5f);
        }
    }

    /// <summary>
    /// The callers place the right strap by this width of 34; change it in all three places
    /// together.
    /// </summary>
    static void Strap(SKCanvas canvas, Look look, float x, float top, float bottom, float corner)
    {
        using var strap = Shapes.Box(x, top, 34, bottom - top, corner);
        Metal(canvas, strap, Paint.Rgb(look.Metal));
    }

    /// <summary>
    /// Paints any shape as metal, the dark outline first so that the fill lies over its inner part.
    /// The gradient spans the shape's own bounds and leans right by 0.3 of its height, about 8
    /// units for the foot of 27.
    /// </summary>
    public static void Metal(SKCanvas canvas, SKPath path, SKColor color)
    {
        var box = path.Bounds;
        canvas.Line(path, color.Darker(.82f), 7);
        canvas.Fill(path, Paint.Stops(new(box.Left, box.Top), new(box.Left + box.Height * .3f, box.Bottom),
            (0, color.Lighter(.55f)), (.45f, color), (.75f, color.Darker(.3f)), (1, color.Darker(.08f))));
        canvas.Rim(path, SKColors.White.Fade(.8f), 1, 1.5f, 3);
        canvas.Rim(path, color.Darker(.7f).Fade(.5f), 2, 0, -3);
    }

    /// <summary>
    /// Spreads them evenly with one on each end, so count must be at least 2. On a body 384 wide
    /// the 7 rivets run from 64 to 320, about 43 apart; a wider chest spaces them further.
    /// </summary>
    static void Rivets(SKCanvas canvas, Look look, float left, float right, float y, int count)
    {
        var metal = Paint.Rgb(look.Metal);
        for (int i = 0; i < count; i++)
        {
            float x = left + (right - left) * i / (count - 1);
            using var hole = Shapes.Circle(x, y + 1, 4.6f);
            canvas.Fill(hole, metal.Darker(.65f));
            using var head = Shapes.Circle(x - .5f, y - .5f, 3.4f);
            canvas.Fill(head, metal.Lighter(.6f));
        }
    }

    /// <summary>
    /// Centred on y. Looks wider than 400 get a plate 1.2 times as large. A gem look gets a
    /// six-sided stone in a metal setting instead and returns before the plate and its emblem.
    /// </summary>
    static void Lock(SKCanvas canvas, Look look, float y)
    {
        float x = look.Width / 2, size = look.Width > 400 ? 1.2f : 1;
        var metal = Paint.Rgb(look.Metal);
        var field = look.Lock != 0 ? Paint.Rgb(look.Lock) : Paint.Rgb(look.Wood);
        if (look.Gem)
        {
            using var setting = Shapes.Regular(x, y, 66, 6, 0, 10);
            canvas.Soft(setting, Paint.Ink.Fade(.6f), 6, 0, 6);
            Metal(canvas, setting, metal);
            using var stone = Shapes.Regular(x, y, 48, 6, 0, 7);
            Gem.Body(canvas, stone, field, 84);
            Gem.Sparkle(canvas, x + 22, y - 24, 20);
            return;
        }
        // The right half and the left mirror each other around x; a change to one curve needs the
        // same in the other.
        using var plate = Shapes.Build(b =>
        {
            b.MoveTo(x - 56 * size, y - 54 * size);
            b.QuadTo(x, y - 70 * size, x + 56 * size, y - 54 * size);
            b.CubicTo(x + 64 * size, y + 20 * size, x + 38 * size, y + 56 * size, x, y + 70 * size);
            b.CubicTo(x - 38 * size, y + 56 * size, x - 64 * size, y + 20 * size, x - 56 * size, y - 54 * size);
            b.Close();
        });
        canvas.Soft(plate, Paint.Ink.Fade(.65f), 6, 0, 7);
        Metal(canvas, plate, metal);
        using var inner = plate.Grown(-12);
        canvas.Fill(inner, Paint.Down(y - 50, y + 56, field.Darker(.25f), field.Darker(.5f)));
        canvas.Rim(inner, Paint.Ink.Fade(.7f), 4, 0, 4);
        using var raw = look.Emblem();
        // Emblems come in whatever size their source has, so they are fitted to the plate here and
        // Looks need not care about scale.
        using var emblem = raw.Fit(SKRect.Create(x - 33 * size, y - 38 * size, 66 * size, 70 * size));
        if (look.Magic)
            canvas.Soft(emblem, Paint.Rgb(0xFFF6C8), 9);
        // A dark copy 3 units lower, painted first, sets the pale emblem off from the plate.
        using (var low = emblem.Moved(0, 3))
            canvas.Fill(low, Paint.Ink.Fade(.7f));
        canvas.Fill(emblem, Paint.Down(y - 38, y + 36, SKColors.White, Paint.Rgb(0xFFE9A8)));
    }
}
