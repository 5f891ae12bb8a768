/*
 * Paints a snowy fairground as four cut-outs of one place and a preview made from them. The
 * painters draw in whole-place coordinates and lean on Scenery for hills, figures, perspective and
 * shading. Within the Far layer the order carries the depth: hills, wheel, firs and stalls come
 * first, then the snow that buries the stalls' feet, then the figures that stand on it. The
 * preview is requested last because it is composed from the layers already in the bundle.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Winter Fair: cold noses, warm mugs, and a wheel that goes round for everyone.</summary>
static class WinterFair
{
    static readonly SKColor light = Paint.Rgb(0xFFE1EC), air = Paint.Rgb(0xD4E2F4);

    public static Recipe Recipe => new("arenas/fair/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c =>
        {
            // The glow sits at the middle, behind where the wheel will stand. The clouds' y is
            // their flat foot, and their different seeds give them different heaps.
            Scenery.Sky(c, Paint.Rgb(0x9CBDE6), Paint.Rgb(0xFBDDE8), light, 720, 420, 760);
            Scenery.Cloud(c, 300, 290, 420, SKColors.White, Paint.Rgb(0xC0CFE8), 9, .8f);
            Scenery.Cloud(c, 1180, 250, 360, SKColors.White, Paint.Rgb(0xC0CFE8), 13, .8f);
        }, detail: .5f);
        bundle.Layer("Far", Scenery.Part(130, Scenery.Height), Fair);
        // The wires sag to about y 237 and the bulbs' glow ends some 63 lower, well inside the
        // strip's 470.
        bundle.Layer("Near_Top", Scenery.Part(0, 470), Lights);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Corners);
        bundle.Preview();
    }

    static void Fair(SKCanvas canvas)
    {
        using (var hills = Scenery.Ridge(420, 34, 12))
            Scenery.Hill(canvas, hills, Paint.Rgb(0xD0DEF2), Paint.Rgb(0xB4C8E6), 160);
        // A distance of .28 blends that share of the air's colour over the wheel, which sets it
        // behind the stalls.
        Scenery.Put(canvas, "1f3a1", 720, 500, 300, air, .28f, shadow: false);
        // The four small firs near the wheel get more than .4 of the air's colour, the two large
        // ones at the sides .2, so size and paleness tell the same distance.
        foreach (var (x, foot, height, distance) in ((float, float, float, float)[])
            [(470, 478, 110, .45f), (540, 470, 86, .5f), (930, 474, 100, .46f), (1000, 480, 120, .42f), (300, 510, 190, .2f), (1146, 512, 200, .2f)])
            Fir(canvas, x, foot, height, distance);
        Stall(canvas, 222, 556, 210, Paint.Rgb(0xD8504A));
        Stall(canvas, 1226, 560, 216, Paint.Rgb(0x4A8AC8));
        // The snow's upper line lies between y 525 and 547, while the stalls end at 556 and 560,
        // so painting it now hides their lower edges.
        Snow(canvas);
        Scenery.Put(canvas, "26c4", 402, 606, 110, air, .08f);
        Scenery.Put(canvas, "1f6f7", 1064, 622, 78, air, .08f);
    }

    /// <summary>A fir whose upper sides carry snow.</summary>
    static void Fir(SKCanvas canvas, float x, float foot, float height, float distance)
    {
        Scenery.Put(canvas, "1f332", x, foot, height, air, distance, shadow: false);
        float half = height * .3f;
        // Three caps from the tip down, each wider than the last. For a height of 100 their peaks
        // are 98, 73 and 48 above the foot and their half widths 9, 16.2 and 23.4. They follow
        // from the height alone, so another tree figure would need other shares.
        for (int i = 0; i < 3; i++)
        {
            float y = foot - height * (.98f - i * .25f), wide = half * (.30f + i * .24f);
            using var cap = Shapes.Build(b =>
            {
                b.MoveTo(x, y);
                b.QuadTo(x + wide, y + height * .10f, x + wide * 1.12f, y + height * .17f);
                b.QuadTo(x + wide * .5f, y + height * .12f, x, y + height * .16f);
                b.QuadTo(x - wide * .5f, y + height * .12f, x - wide * 1.12f, y + height * .17f);
                b.QuadTo(x - wide, y + height * .10f, x, y);
                b.Close();
            });
            // Snow on far trees is weaker, so that it does not stand out from their haze: .92
            // close by, .74 at a distance of .45.
            canvas.Fill(cap, SKColors.White.Fade(.92f - distance * .4f));
        }
    }

    static void Stall(SKCanvas canvas, float x, float foot, float width, SKColor cloth)
    {
        // The stall is built from back to front: lit inside, goods, counter, awning, snow. Its
        // measures are shares of this height, which is 199.5 for a width of 210.
        float left = x - width / 2, height = width * .95f;
        using (var inside = Shapes.Box(left + 8, foot - height * .8f, width - 16, height * .8f, 6))
        {
            canvas.Fill(inside, Paint.Down(foot - height * .8f, foot, Paint.Rgb(0xFFDCA0), Paint.Rgb(0xE8A468), Paint.Rgb(0x8A5A4A)));
            canvas.Rim(inside, Paint.Rgb(0x5A3430, 160), 10, 0, 10);
        }
        // The goods stand at .30 of the height and the counter's top is at .32, so the counter
        // painted next hides their lowest edge and they seem to stand behind it.
        foreach (var (figure, offset) in ((string, float)[])[("2615", -.27f), ("1f36a", 0), ("1f9e3", .27f)])
            Scenery.Put(canvas, figure, x + offset * width, foot - height * .30f, width * .22f, air, .05f, shadow: false);
        using (var counter = Shapes.Box(left, foot - height * .32f, width, height * .34f, 6))
        {
            canvas.Fill(counter, Paint.Down(foot - height * .32f, foot, Paint.Rgb(0xC88A5C), Paint.Rgb(0x7A4A3A)));
            canvas.Rim(counter, SKColors.White.Fade(.8f), 1, 0, 6);
        }
        MarketSteps.Awning(canvas, left - 16, foot - height, width + 32, height * .24f, cloth, 7);
        using var cover = Shapes.Build(b =>
        {
            b.MoveTo(left - 20, foot - height + 8);
            b.QuadTo(x, foot - height - 30, left + width + 20, foot - height + 8);
            // The upper edge ran from left to right, so the drips go back from right to left in
            // six equal steps. For a width of 210 a step is about 41.7, and the sixth ends at left
            // - 20, where the path began. Every second drip hangs lower.
            for (int i = 0; i < 6; i++)
            {
                float to = left + width + 20 - (i + 1) * (width + 40) / 6;
                b.QuadTo(to + (width + 40) / 12, foot - height + 22 + i % 2 * 9, to, foot - height + 9);
            }
            b.Close();
        });
        canvas.Fill(cover, Paint.Down(foot - height - 24, foot - height + 28, SKColors.White, Paint.Rgb(0xC8D8F0)));
    }

    static void Snow(SKCanvas canvas)
    {
        const float Top = 524;
        using var ground = Scenery.Ridge(Top + 12, 11, 51);
        // The shadow is shifted 5 upwards so that it falls on the stalls behind the snow.
        canvas.Soft(ground, Paint.Rgb(0x3A5488, 120), 12, 0, -5);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, SKColors.White, Paint.Rgb(0xD2E0F6), Paint.Rgb(0x94AEDA), Paint.Rgb(0x3E5690)));
        canvas.Inside(ground, () =>
        {
            Scenery.Grain(canvas, ground, .05f, .012f, .05f, 3);
            // Drifts and glints share this generator, so changing the number of drifts also moves
            // the glints.
            var random = new Random(29);
            for (int i = 0; i < 40; i++)
            {
                // The power of 1.5 pulls values towards the viewer: a draw of .5 gives a depth of
                // about 3.8 instead of 5.
                float depth = 1 + MathF.Pow(random.NextSingle(), 1.5f) * 8;
                // Ground divides across by depth, so multiplying by depth here cancels it. At each
                // depth the drifts spread 792 to either side of the middle, a little past both
                // edges.
                var p = Scenery.Ground((random.NextSingle() - .5f) * depth * 1.1f, depth);
                using var drift = Shapes.Oval(p.X, p.Y, 300 / depth, 46 / depth);
                canvas.Fill(drift, Paint.Down(p.Y - 46 / depth, p.Y + 46 / depth, SKColors.White.Fade(.34f), Paint.Rgb(0x5A78B4, 26)));
            }
            for (int i = 0; i < 120; i++)
            {
                float depth = 1 + random.NextSingle() * 6;
                var p = Scenery.Ground((random.NextSingle() - .5f) * depth * 1.1f, depth);
                // The size shrinks with depth, but the added .6 keeps the farthest glints above a
                // radius of 1.
                using var glint = Shapes.Circle(p.X, p.Y, 4.2f / depth + .6f);
                canvas.Fill(glint, SKColors.White.Fade(.85f));
            }
        });
        canvas.Rim(ground, SKColors.White, 4, 0, 7);
        canvas.Fill(ground, Paint.Round(720, Top + 50, 680, light.Fade(.6f), light.Fade(.2f), light.Fade(0)));
        // The shade comes after the glow and the glints so that it dims them too; it starts at
        // 1250, far below the figures put on the snow afterwards.
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x16244E), .58f);
    }

    static void Lights(SKCanvas canvas)
    {
        SKColor[] bulbs = [Paint.Rgb(0xFFD25A), Paint.Rgb(0xFF7A6A), Paint.Rgb(0x8CE07A), Paint.Rgb(0x7AC8FF), Paint.Rgb(0xFF9CD0)];
        // The outer ends lie just beyond the sides of the strip and the inner ones 30 above its
        // top, so neither wire shows where it stops.
        foreach (var (from, to, sag) in ((SKPoint, SKPoint, float)[])[(new(-20, 160), new(760, -30), 150), (new(680, -30), new(1460, 170), 150)])
        {
            // A straight line plus a parabola that is 0 at both ends and the full sag at t = .5.
            // The first wire's middle is at 65 + 150 = 215.
            SKPoint At(float t) => new(from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t + sag * 4 * t * (1 - t));
            using var wire = Shapes.Build(b => { b.MoveTo(from); for (int i = 1; i <= 30; i++) b.LineTo(At(i / 30f)); });
            canvas.Line(wire, Paint.Rgb(0x3A4468), 4);
            for (int i = 0; i < 13; i++)
            {
                // The half step centres each bulb in its thirteenth of the wire, which keeps bulbs
                // off the ends.
                var p = At((i + .5f) / 13);
                var color = bulbs[i % bulbs.Length];
                using var glow = Shapes.Circle(p.X, p.Y + 17, 46);
                canvas.Fill(glow, Paint.Round(p.X, p.Y + 17, 46, color.Fade(.6f), color.Fade(0)));
                using var bulb = Shapes.Oval(p.X, p.Y + 17, 11, 15);
                canvas.Fill(bulb, Paint.Round(p.X - 3, p.Y + 11, 19, SKColors.White, color.Lighter(.3f), color));
                // The cap reaches from 3 above the wire to 6 below it. The bulb's top is 2 below
                // the wire, so the cap must follow it to cover the join.
                using var cap = Shapes.Box(p.X - 6, p.Y - 3, 12, 9, 3);
                canvas.Fill(cap, Paint.Rgb(0x3A4468));
            }
        }
    }

    static void Corners(SKCanvas canvas)
    {
        // Foreground pieces in the lower corners: .26 of a dark blue and a blur of 4 make them dim
        // and out of focus, so the middle stays clear.
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f6f7", 170, 2170, 180, -6), ("2615", 266, 2176, 110, 0), ("1f9e4", 1216, 2176, 120, 8), ("1f381", 1316, 2164, 200, 0)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x16244E), .26f, 4, turn: turn);
    }
}
