/*
 * Paints an underwater library in layers for the bundle named in Recipe. Fill registers the hall,
 * the fish with their bubbles, the sandy floor, hanging weed and the corner pieces, then asks for
 * a preview. Hall places shelves in pairs from far to near and calls Shelves for each, while Sand
 * clips the light drawn by Ripples to the floor. Random with fixed seeds decides books, bubbles,
 * ripples and weed, so the number and order of draws are part of the picture.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Sunken Library: the books are a little damp and the readers have fins.</summary>
static class Library
{
    static readonly SKColor light = Paint.Rgb(0xD8FFF0);

    public static Recipe Recipe => new("arenas/library/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 760), Hall);
        bundle.Layer("Drift", Scenery.Part(140, 560), Fish);
        bundle.Layer("Far", Scenery.Part(300, Scenery.Height), Sand);
        bundle.Layer("Near_Top", Scenery.Part(0, 460), Weed);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Corners);
        bundle.Preview();
    }

    static void Hall(SKCanvas canvas)
    {
        using var all = Shapes.Box(-20, -20, Scenery.Width + 40, 800, 0);
        canvas.Fill(all, Paint.Down(0, 600, Paint.Rgb(0x1E8A90), Paint.Rgb(0x2FA39A), Paint.Rgb(0x1A7880)));
        canvas.Fill(all, Paint.Round(720, 120, 620, light.Fade(.85f), light.Fade(.3f), light.Fade(0)));
        // Two walls of shelves run towards the light.
        for (int depth = 3; depth >= 0; depth--)
            foreach (int side in (int[])[-1, 1])
            {
                float near = 1 - depth / 4f, x = 720 + side * (190 + near * near * 500), width = 90 + near * 130,
                    height = 210 + near * 260, foot = 470 + near * 84;
                // The last argument is the seed, and depth * 7 + side differs for all eight
                // shelves, so no two repeat the same books.
                Shelves(canvas, x - width / 2, foot - height, width, height, .62f - near * .52f, depth * 7 + side);
            }
        Scenery.Beams(canvas, 720, -60, light, .30f, 152, 166, 180, 194, 208);
    }

    static void Shelves(SKCanvas canvas, float x, float y, float width, float height, float distance, int seed)
    {
        var random = new Random(seed + 50);
        var air = Paint.Rgb(0x58BDB4);
        // Mixes a colour towards the water by distance, so far shelves lose contrast. The frame,
        // backs and covers go through it; the gilt bands fade by opacity instead.
        SKColor Seen(uint color) => Paint.Mix(Paint.Rgb(color), air, distance);
        using (var frame = Shapes.Box(x, y, width, height, 8))
        {
            canvas.Soft(frame, Paint.Rgb(0x06343C, 150), 12, 0, 6);
            canvas.Fill(frame, Paint.Across(x, x + width, Seen(0xA8764A), Seen(0x7A4E34)));
            canvas.Rim(frame, light.Fade(.55f), 2, 0, 5);
        }
        const int Rows = 5;
        // The 16 taken off leaves room for the frame above and below. For a shelf 470 high a row
        // is 90.8, and the last back ends 12 above the frame's bottom.
        float row = (height - 16) / Rows;
        for (int i = 0; i < Rows; i++)
        {
            float top = y + 12 + i * row;
            using (var back = Shapes.Box(x + 8, top, width - 16, row - 8, 3))
                canvas.Fill(back, Paint.Down(top, top + row, Seen(0x0C3A44), Seen(0x175660)));
            uint[] covers = [0xD85A4A, 0xE8B04A, 0x4A8AC8, 0x6AB45A, 0x9A6AC8, 0xE8DCC0, 0x2F7F88];
            for (float book = x + 11; book < x + width - 18;)
            {
                // Thickness follows the shelf's width and height follows the row, so books shrink
                // with distance. Both are drawn before the gap is decided, which gives an empty
                // place a book's width.
                float thick = width * (.045f + random.NextSingle() * .05f), tall = (row - 12) * (.68f + random.NextSingle() * .3f);
                // One place in eight, on average, stays empty. The step at the end of the loop
                // runs either way; inside this block it would close the gaps.
                if (random.Next(8) > 0)
                {
                    var cover = Seen(covers[random.Next(covers.Length)]);
                    // Taking 1 off the thickness leaves a dark line between neighbours. The bottom
                    // is the same for any height, so the books stand level.
                    using var spine = Shapes.Box(book, top + row - 9 - tall, thick - 1, tall, 2);
                    canvas.Fill(spine, Paint.Across(book, book + thick, cover.Lighter(.25f), cover.Darker(.22f)));
                    using var band = Shapes.Box(book, top + row - 9 - tall * .8f, thick - 1, tall * .08f, 0);
                    canvas.Fill(band, Paint.Rgb(0xFFE9A0).Fade(.6f * (1 - distance)));
                }
                book += thick;
            }
        }
    }

    static void Fish(SKCanvas canvas)
    {
        var air = Paint.Rgb(0x58BDB4);
        foreach (var (figure, x, y, size, mirrored) in ((string, float, float, float, bool)[])
            [("1f420", 420, 330, 70, true), ("1f420", 600, 250, 48, true), ("1f421", 980, 380, 58, false),
                ("1f420", 1090, 270, 60, false), ("1f419", 800, 300, 54, false)])
            Scenery.Put(canvas, figure, x, y, size, air, .2f, mirrored: mirrored, shadow: false);
        var random = new Random(8);
        for (int i = 0; i < 46; i++)
        {
            float x = random.NextSingle() * Scenery.Width, y = 150 + random.NextSingle() * 400, r = 3 + random.NextSingle() * 9;
            using var bubble = Shapes.Circle(x, y, r);
            // The gradient is faint in the middle and strongest at the rim, which makes the bubble
            // look hollow. The glint lies up and to the left, about .7 of the radius out at its
            // farthest, so it stays inside.
            canvas.Fill(bubble, Paint.Round(x, y, r, light.Fade(.05f), light.Fade(.12f), light.Fade(.6f)));
            using var glint = Shapes.Circle(x - r * .35f, y - r * .35f, r * .2f);
            canvas.Fill(glint, SKColors.White);
        }
    }

    static void Sand(SKCanvas canvas)
    {
        const float Top = 520;
        using var floor = Scenery.Ridge(Top + 12, 12, 40);
        canvas.Soft(floor, Paint.Rgb(0x06343C, 150), 12, 0, -5);
        canvas.Fill(floor, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xC8E8C8), Paint.Rgb(0x86C4B0), Paint.Rgb(0x3A8A8C), Paint.Rgb(0x0C3E50)));
        // Grain and ripples do not know the uneven top of the sand; the clip keeps them below it.
        canvas.Inside(floor, () =>
        {
            Scenery.Grain(canvas, floor, .09f, .03f, .08f, 9);
            Ripples(canvas, Top);
        });
        canvas.Rim(floor, light.Fade(.8f), 4, 0, 6);
        canvas.Fill(floor, Paint.Round(720, Top + 70, 640, light.Fade(.6f), light.Fade(.2f), light.Fade(0)));
        var air = Paint.Rgb(0x58BDB4);
        // Props are set after the pool of light, so it does not wash them out, and before Shade,
        // which can darken them with the floor.
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f4da", 236, 622, 92, -6), ("1f4d6", 1210, 640, 84, 8), ("1fab8", 316, 590, 84, 0), ("1fab8", 1120, 596, 76, 0),
                ("1f41a", 1276, 668, 50, 0), ("1f4d5", 168, 660, 66, 16)])
            Scenery.Put(canvas, figure, x, foot, height, air, .16f, turn: turn);
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x042430), .6f);
    }

    /// <summary>The net of light that waves throw on the ground.</summary>
    static void Ripples(SKCanvas canvas, float top)
    {
        var random = new Random(21);
        canvas.Layer(() =>
        {
            for (int i = 0; i < 150; i++)
            {
                // The power makes small depths more common: a draw of .5 gives about 3.6, not 5.
                // Depth stays between 1 and 9, so the divisions below cannot meet zero.
                float depth = 1 + MathF.Pow(random.NextSingle(), 1.6f) * 8;
                var p = Scenery.Ground((random.NextSingle() - .5f) * depth * 1.1f, depth, top - 40);
                // Size and stroke shrink with depth, as perspective asks. At depth 2 a wave
                // reaches 125 to either side with a stroke of 5; at 8 it reaches 31 with a stroke
                // of about 2.4.
                float w = 250 / depth, h = 64 / depth;
                using var wave = Shapes.Build(b =>
                {
                    b.MoveTo(p.X - w, p.Y);
                    b.CubicTo(p.X - w * .4f, p.Y - h, p.X - w * .1f, p.Y + h, p.X + w * .3f, p.Y);
                    b.QuadTo(p.X + w * .7f, p.Y - h * .7f, p.X + w, p.Y + h * .3f);
                });
                canvas.Line(wave, light.Fade(.20f), 7 / depth + 1.5f);
            }
        }, filter: SKImageFilter.CreateBlur(1.6f, 1.2f));
    }

    static void Weed(SKCanvas canvas)
    {
        var random = new Random(17);
        canvas.Layer(() =>
        {
            for (int i = 0; i < 16; i++)
            {
                // Fronds alternate between the sides. Those at the very edge are longest, 300 to
                // 400, and those 330 inwards shrink to 150, which frames the view and fits the 460
                // high band.
                float along = random.NextSingle(), x = i % 2 == 0 ? along * 330 : Scenery.Width - along * 330,
                    length = 150 + (1 - along) * 250 * (.6f + random.NextSingle() * .4f), sway = (random.NextSingle() - .5f) * 90;
                using var frond = Shapes.Build(b =>
                {
                    // Both ends of the root lie at -10, above the scene, so the cut edge stays out
                    // of sight. The two sides meet in a point at the tip, and sway bends them in
                    // an S.
                    b.MoveTo(x - 13, -10);
                    b.CubicTo(x - 22 + sway, length * .35f, x + 14 - sway, length * .7f, x + sway * .4f, length);
                    b.CubicTo(x + 26 - sway, length * .7f, x + 14 + sway, length * .35f, x + 15, -10);
                    b.Close();
                });
                canvas.Fill(frond, Paint.Down(0, length, Paint.Rgb(0x0E5A4E), Paint.Rgb(0x2FA06A), Paint.Rgb(0x8CDC90)));
            }
        }, filter: SKImageFilter.CreateBlur(2, 2));
    }

    /// <summary>
    /// The same kinds of figure as on the sand, but larger and mixed with dark water at .34, so
    /// they read as close and shaded. They keep to the sides and leave the middle open.
    /// </summary>
    static void Corners(SKCanvas canvas)
    {
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f4da", 150, 2160, 210, -6), ("1fab8", 248, 2180, 150, 0), ("1fab8", 1230, 2176, 170, 0), ("1f4d6", 1326, 2170, 200, 12)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x042430), .34f, 4, turn: turn);
    }
}
