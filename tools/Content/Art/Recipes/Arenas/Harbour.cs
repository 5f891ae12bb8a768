/*
 * Paints a harbour in layers for the bundle named in Recipe, which passes Fill along as a
 * delegate. Fill registers sky, flying hats, shore with quay, rigging and posts, then asks for a
 * preview. The painters share one set of scene coordinates, which is why the posts stand near y
 * 2000 while the sky ends at 700. Quay calls Shore, Water and Planks from back to front, so later
 * paint hides the lower ends of earlier shapes. Scattered details come from Random with fixed
 * seeds, so an added, removed or reordered draw changes what follows it.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Harbour of Hats: a good wind, many masts, and hats that were somebody's a moment ago.</summary>
static class Harbour
{
    static readonly SKColor sea = Paint.Rgb(0x2E7FA6), light = Paint.Rgb(0xF9F1DC), air = Paint.Rgb(0xC4E2EE);

    public static Recipe Recipe => new("arenas/hats/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c =>
        {
            Scenery.Sky(c, Paint.Rgb(0x4FA3C7), Paint.Rgb(0xCFE9EF), light, 380, 330, 820);
            Scenery.Cloud(c, 260, 330, 460, SKColors.White, Paint.Rgb(0xA9CCDC), 16, .9f);
            Scenery.Cloud(c, 1150, 260, 420, SKColors.White, Paint.Rgb(0xA9CCDC), 18, .9f);
            Scenery.Cloud(c, 760, 372, 260, SKColors.White, Paint.Rgb(0xBBD8E4), 19, .7f);
        }, detail: .5f);
        // The band has to hold what its painter draws. The highest hat has its foot at 236 and is
        // 70 tall, so it starts at 166, and the lowest foot is 420; 130 to 480 leaves room around
        // both for the tilt.
        bundle.Layer("Drift", Scenery.Part(130, 480), Hats);
        bundle.Layer("Far", Scenery.Part(180, Scenery.Height), Quay);
        bundle.Layer("Near_Top", Scenery.Part(0, 420), Rigging);
        bundle.Layer("Near", Scenery.Part(1700, Scenery.Height), Posts);
        bundle.Preview();
    }

    static void Hats(SKCanvas canvas)
    {
        foreach (var (hat, x, y, size, turn) in ((string, float, float, float, float)[])
            [("1f3a9", 430, 300, 62, -22), ("1f452", 660, 236, 70, 16), ("1f9e2", 900, 330, 54, -12),
                ("1f393", 1120, 250, 58, 20), ("1f452", 250, 400, 44, 24), ("1f3a9", 1250, 420, 42, 14)])
            Scenery.Put(canvas, hat, x, y, size, air, .12f, turn: turn, shadow: false);
    }

    /// <summary>
    /// The call order does the masking: the water covers the feet of the land from 424 down, the
    /// planks cover the water from 534 down, and the props and light beams come last so that they
    /// lie on top.
    /// </summary>
    static void Quay(SKCanvas canvas)
    {
        Shore(canvas);
        Water(canvas);
        // Boats run from hazy to clear: a larger distance mixes in more of the air colour. The
        // nearest foot, 508, stays above the quay edge at 534, or the planks would paint over the
        // hull.
        foreach (var (x, foot, height, distance, mirrored) in ((float, float, float, float, bool)[])
            [(560, 446, 70, .45f, false), (900, 450, 84, .4f, true), (330, 498, 170, .16f, false), (1130, 508, 200, .12f, true)])
        {
            // The dark reflection goes down before the boat, so the hull covers its middle. Its
            // centre is .18 of the height above the foot, close to the .2 by which the boat is
            // sunk: for the 200 high boat at foot 508 that is y 472.
            using (var mirror = Shapes.Oval(x, foot - height * .18f, height * .42f, height * .06f))
                canvas.Soft(mirror, Paint.Rgb(0x0E3C58, 110), height * .04f);
            Scenery.Put(canvas, "26f5", x, foot, height, air, distance, mirrored: mirrored, shadow: false, sunk: .2f);
        }
        Planks(canvas);
        Scenery.Put(canvas, "1f3a9", 560, 618, 46, air, .04f, turn: -10);
        Scenery.Put(canvas, "1f6df", 1236, 650, 84, air, .04f);
        Scenery.Put(canvas, "2693", 214, 660, 110, air, .04f, turn: -8);
        Scenery.Beams(canvas, 300, 160, light, .15f, 140, 156, 172);
    }

    static void Shore(SKCanvas canvas)
    {
        // The ridge is painted before both cliffs because it is the farthest land. The cliffs
        // close along y 470, below the water's start at 424, so that no straight lower edge is
        // left showing.
        using (var far = Scenery.Ridge(392, 34, 23))
            Scenery.Hill(canvas, far, Paint.Rgb(0x9CC6CF), Paint.Rgb(0xA8D0D6), 120);
        using (var cliff = Shapes.Build(b =>
        {
            b.MoveTo(-20, 470);
            b.LineTo(-20, 310);
            b.CubicTo(90, 296, 190, 318, 270, 352);
            b.CubicTo(340, 380, 400, 410, 470, 470);
            b.Close();
        }))
            Scenery.Hill(canvas, cliff, Paint.Rgb(0x9DC88E), Paint.Rgb(0xC9B99A), 150);
        using (var cliff = Shapes.Build(b =>
        {
            b.MoveTo(1460, 470);
            b.LineTo(1460, 330);
            b.CubicTo(1360, 316, 1240, 350, 1180, 390);
            b.CubicTo(1130, 420, 1090, 440, 1040, 470);
            b.Close();
        }))
            Scenery.Hill(canvas, cliff, Paint.Rgb(0x9DC88E), Paint.Rgb(0xC9B99A), 150);
        SKColor[] walls = [Paint.Rgb(0xF6D9B0), Paint.Rgb(0xF2A88C), Paint.Rgb(0x9CCFD8), Paint.Rgb(0xF7E7A8), Paint.Rgb(0xE8B4C0)];
        var random = new Random(2);
        foreach (var (from, count, foot) in ((float, int, float)[])[(10, 7, 436), (1150, 7, 440)])
            for (int i = 0; i < count; i++)
            {
                // Both rows climb away from the middle of the scene, and from < 500 picks the
                // direction. On the left, y runs from 387 for the first house to 429 for the
                // seventh; on the right, from 440 to 398. The height is 54 to 99, since Next(46)
                // stops at 45.
                float x = from + i * 41, height = 54 + random.Next(46), y = foot - (from < 500 ? (count - i) * 7 : i * 7);
                var wall = Paint.Mix(walls[random.Next(walls.Length)], air, .3f);
                using var house = Shapes.Polygon(2, new(x, y), new(x, y - height), new(x + 19, y - height - 20), new(x + 38, y - height), new(x + 38, y));
                canvas.Fill(house, Paint.Across(x, x + 38, wall.Lighter(.25f), wall.Darker(.12f)));
                // Houses are 38 wide on a step of 41. The roof sticks out 3 on both sides, so
                // neighbouring roofs overlap by 3 and bridge the gap between the walls.
                using var roof = Shapes.Polygon(2, new(x - 3, y - height + 3), new(x + 19, y - height - 24), new(x + 41, y - height + 3));
                canvas.Fill(roof, Paint.Mix(Paint.Rgb(0xC8553D), air, .32f));
                // Taller houses get more rows of windows: two at height 54, four at 99. Stopping
                // short of y - 12 keeps the 10 high panes off the ground line.
                for (float window = y - height + 14; window < y - 12; window += 20)
                    foreach (float side in (float[])[x + 8, x + 23])
                    {
                        using var pane = Shapes.Box(side, window, 8, 10, 2);
                        canvas.Fill(pane, Paint.Rgb(0x5A7890, 190));
                    }
            }
        Lighthouse(canvas, 1000, 440, 190);
    }

    /// <summary>
    /// Each measure is a share of height, so the tower scales as one piece. The cap ends at 1.04 of
    /// it: with height 190 and foot 440 the tip is near y 242.
    /// </summary>
    static void Lighthouse(SKCanvas canvas, float x, float foot, float height)
    {
        float half = height * .13f;
        using var tower = Shapes.Polygon(3, new(x - half, foot), new(x - half * .62f, foot - height * .8f),
            new(x + half * .62f, foot - height * .8f), new(x + half, foot));
        canvas.Fill(tower, Paint.Across(x - half, x + half, SKColors.White, Paint.Rgb(0xF4F0E8), Paint.Rgb(0xB9C6CE)));
        // The bands are cut as wide as the base and clipped to the tower, which gives them its
        // taper without working out a width for each. Their tops lie at .24, .50 and .76 of the
        // height.
        canvas.Inside(tower, () =>
        {
            for (int i = 0; i < 3; i++)
            {
                using var band = Shapes.Box(x - half, foot - height * (.24f + i * .26f), half * 2, height * .13f, 0);
                canvas.Fill(band, Paint.Across(x - half, x + half, Paint.Rgb(0xF07A66), Paint.Rgb(0xD8503F), Paint.Rgb(0xA03A38)));
            }
        });
        using (var lamp = Shapes.Box(x - half * .55f, foot - height * .92f, half * 1.1f, height * .13f, 3))
            canvas.Fill(lamp, Paint.Rgb(0xFFE9A0));
        using var cap = Shapes.Polygon(3, new(x - half * .85f, foot - height * .91f),
            new(x, foot - height * 1.04f), new(x + half * .85f, foot - height * .91f));
        canvas.Fill(cap, Paint.Rgb(0xC24A3E));
        using var rock = Shapes.Oval(x, foot + 4, half * 2.3f, half * .55f);
        canvas.Fill(rock, Paint.Rgb(0x8C9C9A));
    }

    static void Water(SKCanvas canvas)
    {
        using var water = Shapes.Box(-20, 424, Scenery.Width + 40, 220, 0);
        canvas.Fill(water, Paint.Down(424, 560, Paint.Rgb(0xA9DCE4), Paint.Rgb(0x5FB2C8), sea));
        var random = new Random(6);
        for (int i = 0; i < 130; i++)
        {
            // Squaring depth crowds the waves towards the horizon, where they are also short and
            // thin. A depth of .5 lands at y 458, not halfway down at 488, and is 63 wide.
            float depth = random.NextSingle(), y = 428 + depth * depth * 120, width = 18 + depth * 90, x = random.NextSingle() * Scenery.Width;
            using var wave = Shapes.Oval(x, y, width / 2, 1 + depth * 2.4f);
            // A third of the waves are dark. Opacity peaks at .38 where x is 380, the same x that
            // Fill gives the light in the sky, so the glitter lies under it; move the two
            // together.
            canvas.Fill(wave, (i % 3 == 0 ? Paint.Rgb(0x1E6388) : SKColors.White).Fade(.16f + .22f * (1 - MathF.Abs(x - 380) / Scenery.Width)));
        }
    }

    static void Planks(SKCanvas canvas)
    {
        const float Top = 534;
        using var quay = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        // Painted before the quay itself and shifted 8 up, so the part of the shadow that remains
        // visible falls on the water behind the edge.
        canvas.Soft(quay, Paint.Rgb(0x0A2C44, 170), 12, 0, -8);
        canvas.Fill(quay, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xD9C4A0), Paint.Rgb(0xA98C74), Paint.Rgb(0x6A6274), Paint.Rgb(0x2E3E5E)));
        canvas.Inside(quay, () =>
        {
            // One generator serves the whole floor. Created inside the callback, it would restart
            // and give every plank the same tone.
            var random = new Random(31);
            Scenery.Floor(.092f, .9f, (plank, column, row, far) =>
            {
                float tone = random.NextSingle();
                // The distance from .5 sets the strength, so middling tones almost vanish: .9
                // gives a light tint of .144, .5 gives nothing, and .18 is the ceiling.
                canvas.Fill(plank, (tone > .5f ? Paint.Rgb(0xFFF0D0) : Paint.Rgb(0x3A3048)).Fade(MathF.Abs(tone - .5f) * .36f));
                canvas.Line(plank, Paint.Rgb(0x2A2840).Fade(.42f * (1 - far * .6f)), 5 * (1 - far) + 1);
            }, Top - 70, 24);
            Scenery.Grain(canvas, quay, .13f, .09f, .008f, 3);
        });
        // The beam spans 530 to 547 and is drawn over the quay's edge at 534, hiding the seam with
        // the water.
        using (var beam = Shapes.Box(-20, Top - 4, Scenery.Width + 40, 17, 4))
        {
            canvas.Fill(beam, Paint.Down(Top - 4, Top + 13, Paint.Rgb(0xF2E2C0), Paint.Rgb(0x8A6E58)));
            canvas.Rim(beam, SKColors.White.Fade(.6f), 1, 0, 2);
        }
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x0C1E3C), .58f);
    }

    /// <summary>Signal flags and the corner of a sail overhead.</summary>
    static void Rigging(SKCanvas canvas)
    {
        using (var sail = Shapes.Build(b =>
        {
            b.MoveTo(Scenery.Width + 30, -20);
            b.LineTo(1010, -20);
            b.QuadTo(1200, 90, Scenery.Width + 30, 300);
            b.Close();
        }))
        {
            canvas.Soft(sail, Paint.Ink.Fade(.3f), 10, -4, 10);
            canvas.Fill(sail, Paint.Stops(new(1080, 100), new(1440, 0), (0, Paint.Rgb(0xFFFDF2)), (.5f, Paint.Rgb(0xF2E6CC)), (1, Paint.Rgb(0xD8C8AC))));
            // Seams are fractions of the way across the sail and keep inside it without a clip.
            // For .3 the line starts at x 1139 on the top edge and ends at y 225 on the right,
            // between the sail's own 300 and -20.
            foreach (float seam in (float[])[.3f, .62f])
            {
                using var line = Shapes.Build(b =>
                {
                    b.MoveTo(1010 + 430 * seam, -20);
                    b.QuadTo(1230 + 100 * seam, 80, Scenery.Width + 30, 300 - 250 * seam);
                });
                canvas.Line(line, Paint.Rgb(0xB9A486, 130), 3);
            }
        }
        SKColor[] colors = [Paint.Rgb(0xF2463A), Paint.Rgb(0xFFFDF2), Paint.Rgb(0x2C6FC4), Paint.Rgb(0xFFC83A)];
        Scenery.Bunting(canvas, new(-30, 210), new(900, -30), 70, 52, colors, Paint.Rgb(0x8A6B4A));
    }

    /// <summary>Mooring posts with rope at the corners.</summary>
    static void Posts(SKCanvas canvas) => canvas.Layer(() =>
    {
        foreach (var (x, top, half) in ((float, float, float)[])[(214, 2000, 52), (1236, 1984, 56)])
        {
            using var post = Shapes.Box(x - half, top, half * 2, 500, 22);
            canvas.Fill(post, Paint.Across(x - half, x + half, Paint.Rgb(0x4A3A44), Paint.Rgb(0xA98C78), Paint.Rgb(0x7A6260), Paint.Rgb(0x2E2638)));
            canvas.Rim(post, SKColors.White.Fade(.5f), 4, 0, 8);
            // Four turns lie 19 apart. The dark stroke is 20 wide, so the turns touch, and the 13
            // wide light stroke over it leaves a dark edge of 3.5 on both sides.
            for (int i = 0; i < 4; i++)
            {
                using var rope = Shapes.Build(b =>
                {
                    b.MoveTo(x - half - 5, top + 74 + i * 19);
                    b.QuadTo(x, top + 98 + i * 19, x + half + 5, top + 74 + i * 19);
                });
                canvas.Line(rope, Paint.Rgb(0x5A4232), 20);
                canvas.Line(rope, Paint.Rgb(0xE2C48E), 13);
            }
        }
    }, filter: SKImageFilter.CreateBlur(2.5f, 2.5f));
}
