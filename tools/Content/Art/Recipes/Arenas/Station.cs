/*
 * Paints a railway platform below a glowing volcano as five cut-outs of one place, followed by a
 * small preview. Fill hands each painter to Scenery.Layer, which shifts the canvas, so the
 * painters work in the coordinates of the whole 1440 by 2340 place and must keep their subject
 * within the strip given to Scenery.Part. The layers are registered from the sky forward, and the
 * preview comes last because it is put together from the layers the bundle holds at that moment.
 * The random generators have fixed seeds, so a rebuild places stars, smoke and slab tones as
 * before.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Cinder Station: the last train before the volcano gets up. It has been patient so far.</summary>
static class Station
{
    /// <summary>
    /// Shared by the painters: light colours the sky's glow, the windows and the lamps, while air
    /// is what Scenery.Put blends over a figure in proportion to its distance.
    /// </summary>
    static readonly SKColor iron = Paint.Rgb(0x3A2E39), ember = Paint.Rgb(0xA23B3B), light = Paint.Rgb(0xFFB35C), air = Paint.Rgb(0xC8605A);

    public static Recipe Recipe => new("arenas/station/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        // Half detail stores this 1472 by 700 strip as 736 by 350 pixels. Layer halves the pixels
        // per unit as well, so it still covers the same part of the place.
        bundle.Layer("Sky", Scenery.Part(0, 700), Sky, detail: .5f);
        bundle.Layer("Drift", Scenery.Part(60, 520), Smoke, detail: .5f);
        bundle.Layer("Far", Scenery.Part(160, Scenery.Height), Platform);
        // The strip must reach below the lowest thing in Roof: the front arch ends at y 400 and
        // its stroke adds 13.
        bundle.Layer("Near_Top", Scenery.Part(0, 430), Roof);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Luggage);
        bundle.Preview();
    }

    static void Sky(SKCanvas canvas)
    {
        // The sun's glow is centred at x 760, behind the crater, so the volcano painted later
        // stands dark against it.
        Scenery.Sky(canvas, Paint.Rgb(0x5A3048), Paint.Rgb(0xE06A4C), light, 760, 360, 700);
        Scenery.Stars(canvas, 50, 260, 4);
        using (var mountains = Scenery.Ridge(420, 30, 9))
            Scenery.Hill(canvas, mountains, Paint.Rgb(0x9A4450), Paint.Rgb(0x7A3446), 200);
        // The crater's lip runs from x 690 to 834 at y 262 and sags to 272 in its middle. The lava
        // and the glowing rim below repeat these numbers, so move them together.
        using var volcano = Shapes.Build(b =>
        {
            b.MoveTo(410, 560);
            b.CubicTo(560, 500, 640, 380, 690, 262);
            b.QuadTo(760, 282, 834, 262);
            b.CubicTo(890, 380, 970, 500, 1120, 560);
            b.Close();
        });
        // The gradient runs sideways from 480 to 1060. Its brightest stop, .38, falls at about x
        // 700, near the crater's left edge, which leaves the right flank in shade.
        canvas.Fill(volcano, Paint.Stops(new(480, 0), new(1060, 0), (0, Paint.Rgb(0x7A3A4E)),
            (.38f, Paint.Rgb(0xB0545A)), (.6f, Paint.Rgb(0x74344A)), (1, Paint.Rgb(0x4E2640))));
        // The streams start at y 262, above the sagging lip, so they are clipped to the mountain
        // to keep their tops from sticking out.
        canvas.Inside(volcano, () =>
        {
            foreach (var (x, width, length) in ((float, float, float)[])[(722, 15, 120), (764, 22, 210), (806, 13, 90)])
            {
                using var stream = Shapes.Build(b =>
                {
                    b.MoveTo(x, 262);
                    b.CubicTo(x - 14, 262 + length * .4f, x + 22, 262 + length * .6f, x + 4, 262 + length);
                });
                // The broad, dimmer stroke goes first and stays visible as a glow on both sides of
                // the narrow bright one.
                canvas.Line(stream, Paint.Rgb(0xFF7A2E, 170), width * 1.7f, 9);
                canvas.Line(stream, Paint.Down(262, 262 + length, Paint.Rgb(0xFFF0A0), Paint.Rgb(0xFF9A3A), Paint.Rgb(0xE0402A)), width);
            }
        });
        // Painted outside the clip, so that its glow can spill into the sky, and last, so that it
        // covers the tops of the streams.
        using var rim = Shapes.Oval(762, 268, 72, 13);
        canvas.Soft(rim, Paint.Rgb(0xFFB35C), 22, 0, -8);
        canvas.Fill(rim, Paint.Rgb(0xFFE08A));
    }

    static void Smoke(SKCanvas canvas)
    {
        var random = new Random(6);
        canvas.Layer(() =>
        {
            for (int i = 0; i < 22; i++)
            {
                // The column climbs, widens and sways more the higher it gets. The first puff sits
                // near (764, 246) with radius 22; the last has rise 1, so it is at about x 696
                // before the jitter, y 96, with radius 96.
                float rise = i / 21f, x = 764 + MathF.Sin(rise * 4) * 90 * rise + random.Next(-14, 14), y = 246 - rise * 150, r = 22 + rise * 74;
                using var puff = Shapes.Circle(x, y, r);
                // The gradient's centre lies half a radius below the puff's own, which warms the
                // side facing the crater. The warm tone fades from .5 to .15 on the way up.
                canvas.Fill(puff, Paint.Round(x - r * .1f, y + r * .5f, r * 1.4f, Paint.Rgb(0xFFB27A).Fade(.5f * (1 - rise * .7f)),
                    Paint.Rgb(0x8A5264).Fade(.55f * (1 - rise * .6f)), Paint.Rgb(0x5A3450, 0)));
            }
        }, filter: SKImageFilter.CreateBlur(6, 6));
    }

    static void Platform(SKCanvas canvas)
    {
        // The trains go before the ground, whose shadow is shifted 6 upwards and so falls on their
        // lower edge. The last argument says which way the carriages trail: 1 to the left, -1 to
        // the right.
        Train(canvas, 250, 528, 1);
        Train(canvas, 1190, 528, -1);
        const float Top = 532;
        using var ground = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Soft(ground, Paint.Ink.Fade(.6f), 12, 0, -6);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xE08A66), Paint.Rgb(0xA65A56), Paint.Rgb(0x6A3C4C), Paint.Rgb(0x2E2032)));
        canvas.Inside(ground, () =>
        {
            // One tone is drawn per slab in the order Floor visits them, so another slab size or
            // stagger deals the tones out anew.
            var random = new Random(23);
            // The horizon given here is 50 above the platform's edge, so the slabs do not shrink
            // to nothing on it. At depth 22 they lie at 482 + 1918 / 22, about y 569, just below
            // the bright edge strip.
            Scenery.Floor(.17f, .13f, (slab, _, _, far) =>
            {
                float tone = random.NextSingle();
                // A tone of .5 leaves the slab as it is; the further from it, the stronger the
                // light or dark wash. A tone of .9 gives the light colour at .104, and the limit
                // is .13.
                canvas.Fill(slab, (tone > .5f ? Paint.Rgb(0xFFC08A) : Paint.Rgb(0x2A1626)).Fade(MathF.Abs(tone - .5f) * .26f));
                // Joints thin out with distance, from 5.8 in the nearest row. The added .8 keeps
                // the far ones from vanishing.
                canvas.Line(slab, Paint.Rgb(0x2A1626).Fade(.30f * (1 - far * .7f)), 5 * (1 - far) + .8f);
            }, Top - 50, 22, .5f);
            Scenery.Grain(canvas, ground, .09f, .02f, .05f, 8);
        });
        using (var edge = Shapes.Box(-20, Top, Scenery.Width + 40, 20, 3))
            canvas.Fill(edge, Paint.Down(Top, Top + 20, Paint.Rgb(0xFFE8A8), Paint.Rgb(0xD9963A)));
        // Filling the ground's own shape keeps this pool of light off the trains, and coming after
        // the edge strip it warms that too.
        canvas.Fill(ground, Paint.Round(760, Top + 70, 640, light.Fade(.55f), light.Fade(.18f), light.Fade(0)));
        foreach (float x in (float[])[226, 1222])
            Lamp(canvas, x, 650, 250);
        Scenery.Put(canvas, "1f9f3", 296, 640, 74, air, .1f);
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x180E1E), .6f);
    }

    /// <summary>Carriages with lit windows, and the engine at the inner end.</summary>
    static void Train(SKCanvas canvas, float x, float foot, int side)
    {
        for (int i = 0; i < 2; i++)
        {
            // Carriages are 250 wide and set 262 apart, which leaves a gap of 12. For x 250 and
            // side 1 the first starts at 250 - 150 - 125 = -25 and ends at 225, just short of the
            // engine's centre at 296.
            float left = x - side * (150 + i * 262) - 125;
            using var car = Shapes.Box(left, foot - 128, 250, 122, 18);
            canvas.Fill(car, Paint.Down(foot - 128, foot, Paint.Rgb(0xD2584C), ember, Paint.Rgb(0x6A2434)));
            canvas.Rim(car, Paint.Rgb(0xFFD0A0, 190), 2, 0, 5);
            for (int window = 0; window < 4; window++)
            {
                using var pane = Shapes.Box(left + 22 + window * 54, foot - 104, 40, 44, 8);
                canvas.Soft(pane, light.Fade(.8f), 8);
                canvas.Fill(pane, Paint.Down(foot - 104, foot - 60, Paint.Rgb(0xFFF0C0), Paint.Rgb(0xFFB860)));
            }
            using var band = Shapes.Box(left, foot - 48, 250, 9, 0);
            canvas.Fill(band, Paint.Rgb(0xFFC870));
        }
        // The engine follows the carriages so that it overlaps them. Its foot is 4 lower, on the
        // platform's edge at 532, and mirroring by side makes the two trains reflections of each
        // other.
        Scenery.Put(canvas, "1f682", x + side * 46, foot + 4, 148, air, .08f, mirrored: side > 0, shadow: false);
    }

    /// <summary>
    /// Measured upwards from the foot: a lamp at 650 with height 250 has its globe at y 400. The
    /// glow washes over the pole, and the globe then hides the pole's tip.
    /// </summary>
    static void Lamp(SKCanvas canvas, float x, float foot, float height)
    {
        using (var pole = Shapes.Together(Shapes.Box(x - 6, foot - height, 12, height, 5), Shapes.Box(x - 18, foot - 18, 36, 18, 6)))
            canvas.Fill(pole, Paint.Across(x - 12, x + 14, Paint.Rgb(0x2A1E2C), Paint.Rgb(0x8A6A76), Paint.Rgb(0x2A1E2C)));
        using var glow = Shapes.Circle(x, foot - height, 130);
        canvas.Fill(glow, Paint.Round(x, foot - height, 130, light.Fade(.75f), light.Fade(.2f), light.Fade(0)));
        using var globe = Shapes.Circle(x, foot - height, 25);
        canvas.Fill(globe, Paint.Round(x, foot - height, 27, SKColors.White, Paint.Rgb(0xFFE8B0), light));
    }

    /// <summary>Iron arches with glass between them.</summary>
    static void Roof(SKCanvas canvas)
    {
        // The arches peak at y 0 and y 90. Their ends at x -30 and 1470 lie outside the strip, so
        // the cut ends of the strokes are not seen.
        foreach (float y in (float[])[60, 150])
        {
            using var arch = Shapes.Build(b =>
            {
                b.MoveTo(-30, y + 250);
                b.CubicTo(180, y + 20, 480, y - 60, 720, y - 60);
                b.CubicTo(960, y - 60, 1260, y + 20, 1470, y + 250);
            });
            canvas.Line(arch, iron.Darker(.3f), 26);
            canvas.Line(arch, Paint.Down(y - 60, y + 240, Paint.Rgb(0x8A5A64), Paint.Rgb(0x4A3040)), 15);
        }
        // The parabola roughly follows the upper arch: y is 1 in the middle and about 60 halfway
        // out. Each rib drops 90 from there because the arches are 90 apart.
        for (int i = -8; i <= 8; i++)
        {
            float t = i / 8f, x = 720 + t * 730, y = 1 + t * t * 238;
            using var rib = Shapes.Build(b => { b.MoveTo(x, y - 2); b.LineTo(x, y + 90); });
            canvas.Line(rib, iron.Darker(.2f), 7);
        }
        Clock(canvas, 470, 330, 50);
    }

    static void Clock(SKCanvas canvas, float x, float y, float radius)
    {
        // The hanger runs down to the clock's centre, so y must be more than 40; the dial then
        // covers its lower end.
        using (var hanger = Shapes.Box(x - 6, 40, 12, y - 40, 3))
            canvas.Fill(hanger, iron);
        Dial(canvas, x, y, radius, Paint.Rgb(0xFFF4DC), iron);
    }

    /// <summary>A clock's face, ten past ten.</summary>
    internal static void Dial(SKCanvas canvas, float x, float y, float radius, SKColor face, SKColor metal)
    {
        // Sizes are shares of the radius, so the dial can be drawn at any scale. The plate's .86
        // leaves a metal ring of .14 around it.
        using var rim = Shapes.Circle(x, y, radius);
        canvas.Soft(rim, face.Fade(.55f), radius * .3f);
        canvas.Fill(rim, Paint.Down(y - radius, y + radius, metal.Lighter(.5f), metal.Darker(.2f)));
        using var plate = Shapes.Circle(x, y, radius * .86f);
        canvas.Fill(plate, Paint.Round(x, y, radius * .86f, SKColors.White, face, Paint.Mix(face, metal, .2f)));
        for (int hour = 0; hour < 12; hour++)
        {
            using var mark = Shapes.Build(b =>
            {
                // Every third mark starts further in, at .6 instead of .68, and so is longer.
                b.MoveTo(Shapes.Around(x, y, radius * (hour % 3 == 0 ? .6f : .68f), hour * 30));
                b.LineTo(Shapes.Around(x, y, radius * .76f, hour * 30));
            });
            canvas.Line(mark, metal.Darker(.3f), radius * .06f);
        }
        // Turns are degrees clockwise from the top. The short hand at 305 is ten hours of 30 plus
        // 5 for ten minutes; the long one at 60 is ten minutes of 6.
        foreach (var (turn, length, width) in ((float, float, float)[])[(305, .42f, .09f), (60, .62f, .065f)])
        {
            // The negative radius starts the hand a little behind the centre, which gives it a
            // tail.
            using var hand = Shapes.Build(b => { b.MoveTo(Shapes.Around(x, y, -radius * .1f, turn)); b.LineTo(Shapes.Around(x, y, radius * length, turn)); });
            canvas.Line(hand, metal.Darker(.4f), radius * width);
        }
        using var pin = Shapes.Circle(x, y, radius * .08f);
        canvas.Fill(pin, Paint.Rgb(0xE8A83A));
    }

    /// <summary>
    /// Distance is used here to darken, not to push away: .3 of a near-black tint, with a blur of
    /// 4, makes these pieces a dim foreground. They stand at the sides, partly beyond the 180 to
    /// 1260 that is seen on every screen.
    /// </summary>
    static void Luggage(SKCanvas canvas)
    {
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f9f3", 160, 2160, 230, -4), ("1f45c", 254, 2180, 120, 0), ("1f392", 1226, 2176, 150, 0), ("1f9f3", 1322, 2164, 240, 5)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x180E1E), .3f, 4, turn: turn);
    }
}
