/*
 * Paints a roof terrace by moonlight in layers for the bundle named in Recipe. Fill registers sky,
 * roofs, washing lines and baskets, then asks for a preview. Roofs draws two rows of houses and
 * then calls Terrace, which covers their bases. Lines holds the list of washing, while Line works
 * out the curve of the rope and hangs everything from it, with Sheet for the cloths. Houses and
 * floor tones come from Random with fixed seeds, so the picture repeats from run to run.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Moonlit Laundry: a roof terrace at night. Everything is hung out, and nothing is in a hurry to dry.</summary>
static class Laundry
{
    static readonly SKColor night = Paint.Rgb(0x2B2A5E), slate = Paint.Rgb(0x5A56A8), light = Paint.Rgb(0xCFE3FF);

    public static Recipe Recipe => new("arenas/laundry/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), Sky, detail: .5f);
        bundle.Layer("Far", Scenery.Part(200, Scenery.Height), Roofs);
        bundle.Layer("Near_Top", Scenery.Part(0, 560), Lines);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Baskets);
        bundle.Preview();
    }

    /// <summary>
    /// The moon shares its centre, 930 and 330, with the light given to Scenery.Sky; move both
    /// together. Stars come before the moon, so it hides those behind it, and clouds come last to
    /// pass in front.
    /// </summary>
    static void Sky(SKCanvas canvas)
    {
        Scenery.Sky(canvas, night, Paint.Rgb(0x6C68B8), light, 930, 330, 720);
        Scenery.Stars(canvas, 150, 420, 6);
        using var moon = Shapes.Circle(930, 330, 96);
        canvas.Soft(moon, light.Fade(.8f), 44);
        canvas.Fill(moon, Paint.Round(900, 296, 150, SKColors.White, Paint.Rgb(0xF2F6FF), Paint.Rgb(0xB9CCF2)));
        // The craters are not clipped, so they have to fit within the moon's radius of 96. The one
        // reaching farthest, at 966 and 350, ends about 68 from the centre.
        foreach (var (x, y, r) in ((float, float, float)[])[(900, 300, 20), (966, 350, 27), (916, 372, 12), (962, 286, 10)])
        {
            using var crater = Shapes.Circle(x, y, r);
            canvas.Fill(crater, Paint.Rgb(0x9CB2E0, 110));
            canvas.Rim(crater, Paint.Rgb(0x6A80B8, 120), 3, 2, 3);
        }
        Scenery.Cloud(canvas, 420, 360, 420, Paint.Rgb(0x8C8AD0), Paint.Rgb(0x4A4890), 3, .6f);
        Scenery.Cloud(canvas, 1150, 410, 360, Paint.Rgb(0x9C9AE0), Paint.Rgb(0x54529C), 7, .65f);
    }

    static void Roofs(SKCanvas canvas)
    {
        var random = new Random(12);
        // The hazier row goes first, so the nearer one overlaps it. Bases run 40 below foot, to
        // 520 and 570, and end behind the terrace wall, which starts at 504.
        foreach (var (foot, from, to, tone) in ((float, float, float, SKColor)[])[(480, 60, 130, Paint.Rgb(0x54529C)), (530, 70, 150, Paint.Rgb(0x3E3C80))])
            for (float x = -30; x < Scenery.Width; x += 118 + random.Next(40))
            {
                float width = 130 + random.Next(40), height = from + random.Next((int)(to - from));
                using var house = Shapes.Polygon(3, new(x, foot + 40), new(x, foot - height), new(x + width / 2, foot - height - 46),
                    new(x + width, foot - height), new(x + width, foot + 40));
                canvas.Fill(house, Paint.Down(foot - height - 46, foot, tone.Lighter(.16f), tone));
                canvas.Rim(house, light.Fade(.5f), 2, 0, 4);
                // The grid starts from the wall's top left, so bigger houses get more windows. A
                // wall 60 high has one row, and one 130 wide has three columns.
                for (float wy = foot - height + 18; wy < foot - 20; wy += 42)
                    for (float wx = x + 22; wx < x + width - 34; wx += 36)
                    {
                        using var window = Shapes.Box(wx, wy, 16, 22, 3);
                        bool lit = random.Next(3) == 0;
                        // The glow has to be painted before the pane, or it would blur over its
                        // edges. About one window in three is lit.
                        if (lit)
                            canvas.Soft(window, Paint.Rgb(0xFFD890, 150), 7);
                        canvas.Fill(window, lit ? Paint.Rgb(0xFFE0A0) : Paint.Rgb(0x24224E));
                    }
                // The chimney rises 10 above the ridge, and its lower end, 12 above the eaves,
                // lies against the roof slope, so it does not float.
                using var chimney = Shapes.Box(x + width * .68f, foot - height - 56, 18, 44, 2);
                canvas.Fill(chimney, tone.Darker(.1f));
            }
        Terrace(canvas);
    }

    static void Terrace(SKCanvas canvas)
    {
        const float Top = 530;
        using var ground = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, Paint.Rgb(0x9C9AE0), Paint.Rgb(0x7472BE), Paint.Rgb(0x4C4A94), Paint.Rgb(0x24224E)));
        canvas.Inside(ground, () =>
        {
            var random = new Random(4);
            Scenery.Floor(.15f, .15f, (tile, _, _, far) =>
            {
                float tone = random.NextSingle();
                canvas.Fill(tile, (tone > .5f ? light : Paint.Rgb(0x1E1C44)).Fade(MathF.Abs(tone - .5f) * .26f));
                canvas.Line(tile, Paint.Rgb(0x1E1C44).Fade(.30f * (1 - far * .7f)), 5 * (1 - far) + .8f);
            }, Top - 50, 20, .5f);
            Scenery.Grain(canvas, ground, .07f, .02f, .05f, 6);
        });
        // Moonlight goes over the finished tiles but before the wall and props, which therefore
        // keep their own colours until Shade.
        canvas.Fill(ground, Paint.Round(900, Top + 90, 620, light.Fade(.55f), light.Fade(.18f), light.Fade(0)));
        using (var wall = Shapes.Box(-20, Top - 26, Scenery.Width + 40, 40, 6))
        {
            canvas.Soft(wall, Paint.Ink.Fade(.5f), 10, 0, 10);
            canvas.Fill(wall, Paint.Down(Top - 26, Top + 14, Paint.Rgb(0xC4C8F4), Paint.Rgb(0x6A68B4)));
            canvas.Rim(wall, SKColors.White.Fade(.7f), 1.5f, 0, 3);
        }
        Scenery.Put(canvas, "1f9fa", 226, 640, 104, slate, .25f);
        Scenery.Put(canvas, "1fab4", 1230, 624, 96, slate, .3f);
        // The foot at 510 is just below the wall's upper edge at 504, so this figure stands on the
        // wall and has to be drawn after it.
        Scenery.Put(canvas, "1f408-200d-2b1b", 1090, 510, 74, night, .15f, shadow: false);
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x100E2E), .6f);
    }

    /// <summary>Sheets with the moon in them, and whatever else was in the basket.</summary>
    static void Lines(SKCanvas canvas)
    {
        Line(canvas, new(-30, 190), new(1470, 150), 60,
            [("sheet", 130, 230), ("1f9e6", 330, 74), ("1f455", 470, 92), ("1f9e6", 1010, 70), ("sheet", 1230, 210)]);
    }

    /// <summary>
    /// Draws one rope with things hung along it. The loop and At need from.X to be less than to.X,
    /// since equal values would divide by zero.
    /// </summary>
    static void Line(SKCanvas canvas, SKPoint from, SKPoint to, float sag, (string What, float X, float Size)[] things)
    {
        float At(float x)
        {
            // A straight line plus a parabola that is zero at both ends and equals sag in the
            // middle. For x 720 on the rope in Lines, t is .5 and y is 170 + 60 = 230.
            float t = (x - from.X) / (to.X - from.X);
            return from.Y + (to.Y - from.Y) * t + sag * 4 * t * (1 - t);
        }
        // Points come every 30 and the loop adds no final one, so the rope reaches its end when
        // the span is a multiple of 30, as 1500 is here.
        using var rope = Shapes.Build(b => { b.MoveTo(from); for (float x = from.X; x <= to.X; x += 30) b.LineTo(x, At(x)); });
        canvas.Line(rope, Paint.Rgb(0x1E1C44), 6);
        canvas.Line(rope, Paint.Rgb(0xB4B8E8), 3);
        foreach (var (what, x, size) in things)
        {
            float y = At(x);
            if (what == "sheet")
                Sheet(canvas, x, y, size);
            else
                Scenery.Put(canvas, what, x, y + size - 4, size, night, .22f, shadow: false, turn: x % 9 - 4);
            // A sheet gets two pegs near its corners, other things one in the middle. Pegs follow
            // the cloth so they lie on top, and each asks At for its own height because the rope
            // slopes across a sheet.
            foreach (float peg in what == "sheet" ? [x - size * .44f, x + size * .44f] : (float[])[x])
            {
                using var pin = Shapes.Box(peg - 5, At(peg) - 12, 10, 26, 4);
                canvas.Fill(pin, Paint.Rgb(0xE8C48A));
                canvas.Rim(pin, Paint.Rgb(0x6A4A2A), 2, 0, -2);
            }
        }
    }

    /// <summary>
    /// Here y is the rope's height at the sheet's centre. The top edge dips to y + 9 in the middle,
    /// and the outline ends where it began, so Close adds no visible side.
    /// </summary>
    static void Sheet(SKCanvas canvas, float x, float y, float width)
    {
        float height = width * .74f, half = width / 2;
        using var cloth = Shapes.Build(b =>
        {
            b.MoveTo(x - half, y + 2);
            b.QuadTo(x, y + 16, x + half, y + 2);
            b.CubicTo(x + half + 10, y + height * .5f, x + half - 6, y + height * .8f, x + half + 4, y + height);
            b.CubicTo(x + half * .4f, y + height * 1.1f, x - half * .3f, y + height * .88f, x - half - 5, y + height * 1.02f);
            b.CubicTo(x - half + 8, y + height * .7f, x - half - 9, y + height * .4f, x - half, y + 2);
            b.Close();
        });
        canvas.Soft(cloth, Paint.Ink.Fade(.4f), 8, 4, 8);
        canvas.Fill(cloth, Paint.Stops(new(x - half, y), new(x + half, y + height * .3f),
            (0, Paint.Rgb(0xB4C0EE)), (.2f, SKColors.White), (.38f, Paint.Rgb(0xC4D0F4)), (.58f, Paint.Rgb(0xF6F9FF)),
            (.78f, Paint.Rgb(0xAEBBEA)), (1, Paint.Rgb(0xDCE6FF))));
        // A second, translucent pass darkens the cloth downwards. It has to follow the opaque
        // folds, or they would hide it.
        canvas.Fill(cloth, Paint.Down(y, y + height, SKColors.White.Fade(.2f), Paint.Rgb(0x6A68B4, 110)));
    }

    /// <summary>
    /// Washing things flank an open middle. The dark blue mixed in at .32 sets them apart from the
    /// moonlit terrace.
    /// </summary>
    static void Baskets(SKCanvas canvas)
    {
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f9fa", 170, 2160, 210, 0), ("1f9e6", 250, 2170, 90, 20), ("1f9fc", 1218, 2150, 120, -8), ("1faa3", 1310, 2170, 210, 0)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x14123A), .32f, 4, turn: turn);
    }
}
