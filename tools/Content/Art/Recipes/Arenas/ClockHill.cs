/*
 * Paints a night scene in four layers and registers them in a bundle. Fill hands a painter to each
 * layer, and the painters work in the coordinates of the whole scene, not of their slice. Hill
 * carries most of it: it goes from back to front through ridge, towers, nearer ridge and Ground,
 * which in turn lays Inlay into the paving before the light and shade go over it. Nothing is kept
 * between calls but the three colours, and the random numbers have a fixed seed, so they repeat
 * from one bake to the next.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Clock Hill: late and wide awake. The ground is a dial, and everyone on it is an hour.</summary>
static class ClockHill
{
    /// <summary>
    /// The sky, the falling stars, the rims, the dials and the glow on the ground share one light,
    /// so a change to it relights the whole scene. Distant things are mixed towards air.
    /// </summary>
    static readonly SKColor night = Paint.Rgb(0x1E2440), light = Paint.Rgb(0xFFE9A6), air = Paint.Rgb(0x5A548C);

    /// <summary>
    /// The compiler puts the path of this source file into the recipe's File, because the
    /// constructor is called here. Moving the call to a helper elsewhere would tie the recipe to
    /// that file instead.
    /// </summary>
    public static Recipe Recipe => new("arenas/hill/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c =>
        {
            Scenery.Sky(c, night, Paint.Rgb(0x7A6BB0), light, 720, 470, 560);
            Scenery.Stars(c, 240, 430, 31);
            Scenery.Cloud(c, 240, 400, 380, Paint.Rgb(0x8E80C4), Paint.Rgb(0x4A4480), 3, .5f);
            Scenery.Cloud(c, 1230, 380, 340, Paint.Rgb(0x8E80C4), Paint.Rgb(0x4A4480), 5, .5f);
        }, detail: .75f);
        bundle.Layer("Drift", Scenery.Part(60, 480), Falling);
        bundle.Layer("Far", Scenery.Part(150, Scenery.Height), Hill);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Corners);
        bundle.Preview();
    }

    static void Falling(SKCanvas canvas)
    {
        foreach (var (x, y, length) in ((float, float, float)[])[(430, 250, 170), (610, 360, 110), (1040, 270, 190), (880, 200, 120), (1200, 400, 100)])
        {
            // The tail climbs to the right from the head and narrows to 2 pixels: the star at 430,
            // 250 with length 170 ends near 600, 168. The head is painted afterwards and hides the
            // blunt end.
            using var tail = Shapes.Polygon(1, new(x, y), new(x + length, y - length * .48f), new(x + length + 2, y - length * .48f + 2), new(x + 6, y + 8));
            canvas.Fill(tail, Paint.Stops(new(x, y), new(x + length, y - length * .48f), (0, light), (.3f, light.Fade(.5f)), (1, light.Fade(0))));
            using var head = Shapes.Star(x + 2, y + 3, 19, 8, 5, 12, 2);
            canvas.Soft(head, light, 9);
            canvas.Fill(head, Paint.Rgb(0xFFF6D0));
        }
    }

    static void Hill(SKCanvas canvas)
    {
        using (var far = Scenery.Ridge(450, 26, 14))
            Scenery.Hill(canvas, far, Paint.Rgb(0x5E568E), Paint.Rgb(0x4A4478), 140);
        // The towers come after the far ridge and before the near one. Their shafts reach 30 below
        // the foot, to 542 or 550, and the ground that starts at 528 covers those ends.
        Tower(canvas, 720, 512, 150, 300, .12f);
        Tower(canvas, 380, 520, 96, 200, .3f);
        Tower(canvas, 1064, 520, 100, 214, .3f);
        using (var near = Scenery.Ridge(512, 14, 22))
            Scenery.Hill(canvas, near, Paint.Rgb(0x7468AC), Paint.Rgb(0x4E467E), 120);
        Ground(canvas);
        Scenery.Put(canvas, "1f52d", 246, 640, 150, air, .1f);
        Scenery.Put(canvas, "1f52d", 1206, 646, 156, air, .1f, mirrored: true);
        Scenery.Put(canvas, "231b", 1106, 594, 66, air, .12f);
    }

    /// <summary>
    /// The parts are shares of the height and overlap on purpose. With foot 512 and height 300 the
    /// shaft ends at 326, inside a head that spans 260 to 374; the roof starts at 266 and peaks at
    /// 170, so the tower stands 342 tall, more than its height says.
    /// </summary>
    static void Tower(SKCanvas canvas, float x, float foot, float width, float height, float distance)
    {
        var stone = Paint.Mix(Paint.Rgb(0x8A7CC0), air, distance);
        float half = width / 2;
        using (var shaft = Shapes.Polygon(3, new(x - half * .86f, foot + 30), new(x - half * .8f, foot - height * .62f),
            new(x + half * .8f, foot - height * .62f), new(x + half * .86f, foot + 30)))
        {
            canvas.Fill(shaft, Paint.Across(x - half, x + half, stone.Lighter(.25f), stone, stone.Darker(.4f)));
            Scenery.Grain(canvas, shaft, .10f, .03f, .03f, (int)x);
        }
        using (var head = Shapes.Box(x - half, foot - height * .84f, width, height * .38f, 8))
        {
            canvas.Fill(head, Paint.Across(x - half, x + half, stone.Lighter(.38f), stone.Lighter(.1f), stone.Darker(.35f)));
            canvas.Rim(head, light.Fade(.6f), 2, 0, 4);
        }
        using (var roof = Shapes.Polygon(4, new(x - half * 1.2f, foot - height * .82f),
            new(x, foot - height * 1.14f), new(x + half * 1.2f, foot - height * .82f)))
        {
            var tiles = Paint.Mix(Paint.Rgb(0x3E5AA0), air, distance);
            canvas.Fill(roof, Paint.Across(x - half, x + half, tiles.Lighter(.4f), tiles, tiles.Darker(.4f)));
            canvas.Rim(roof, light.Fade(.5f), 2, 0, 4);
        }
        // .65 is the middle of the head, which runs from .84 down to .46 of the height.
        Station.Dial(canvas, x, foot - height * .65f, half * .68f, light, Paint.Rgb(0x6A5A3A));
        for (int i = 0; i < 2; i++)
        {
            // The first window sits at .36 of the height and the second at .16, both under the
            // head.
            using var window = Shapes.Box(x - width * .07f, foot - height * (.36f - i * .2f), width * .14f, height * .11f, width * .07f);
            canvas.Soft(window, light.Fade(.8f), 8);
            canvas.Fill(window, Paint.Rgb(0xFFE0A0));
        }
    }

    static void Ground(SKCanvas canvas)
    {
        const float Top = 528;
        // The box sticks out on both sides and below the scene, so its own borders stay out of the
        // picture.
        using var ground = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Soft(ground, Paint.Ink.Fade(.5f), 12, 0, -5);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xB0A2DC), Paint.Rgb(0x7A6CB4), Paint.Rgb(0x4C447E), Paint.Rgb(0x1C1C3C)));
        canvas.Inside(ground, () =>
        {
            var random = new Random(33);
            Scenery.Floor(.17f, .16f, (slab, _, _, far) =>
            {
                float tone = random.NextSingle();
                // The distance from .5 sets the strength, so light and dark slabs meet at nothing:
                // a tone of .9 gives a light slab at .08, while .5 leaves the paving as it is.
                canvas.Fill(slab, (tone > .5f ? Paint.Rgb(0xE0D4FF) : Paint.Rgb(0x14142E)).Fade(MathF.Abs(tone - .5f) * .2f));
                canvas.Line(slab, Paint.Rgb(0x14142E).Fade(.22f * (1 - far * .7f)), 4 * (1 - far) + .8f);
            }, Top - 50, 20, .5f);
            Scenery.Grain(canvas, ground, .06f, .02f, .05f, 5);
            Inlay(canvas);
        });
        // The glow is painted after the inlay so that it falls on the brass as well.
        canvas.Fill(ground, Paint.Round(720, Top + 60, 640, light.Fade(.5f), light.Fade(.16f), light.Fade(0)));
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x0C0C24), .58f);
    }

    /// <summary>A dial of brass in the paving; the board lies on its middle.</summary>
    static void Inlay(SKCanvas canvas)
    {
        // The ring is flattened to 560 against 700, four fifths, so that it seems to lie on the
        // ground.
        const float X = 720, Y = 1230, Half = 700, Flat = 560;
        var brass = Paint.Rgb(0xF2CE7A);
        foreach (var (grow, width) in ((float, float)[])[(1, 20), (.9f, 6)])
        {
            using var ring = Shapes.Oval(X, Y, Half * grow, Flat * grow);
            canvas.Line(ring, brass.Fade(.42f), width);
            using var low = ring.Moved(0, 5);
            canvas.Line(low, Paint.Rgb(0x14142E, 70), width * .4f);
        }
        for (int hour = 0; hour < 12; hour++)
        {
            // Hour 0 points up, and the cosine is subtracted because y grows downwards. Hour 3 has
            // sine 1 and cosine 0, so its mark runs from 1266 to 1329 at the height of the centre.
            // Hours 0, 3, 6 and 9 get the double width.
            var (sin, cos) = MathF.SinCos(hour * MathF.PI / 6);
            using var mark = Shapes.Build(b =>
            {
                b.MoveTo(X + sin * Half * .78f, Y - cos * Flat * .78f);
                b.LineTo(X + sin * Half * .87f, Y - cos * Flat * .87f);
            });
            canvas.Line(mark, brass.Fade(.5f), hour % 3 == 0 ? 24 : 12);
        }
    }

    static void Corners(SKCanvas canvas)
    {
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f570-fe0f", 168, 2164, 230, 0), ("231b", 264, 2180, 120, 8), ("23f0", 1216, 2176, 140, -8), ("1f570-fe0f", 1318, 2164, 230, 0)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x0C0C24), .3f, 4, turn: turn);
    }
}
