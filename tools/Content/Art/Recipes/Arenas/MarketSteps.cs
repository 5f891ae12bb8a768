/*
 * Paints one arena background as four layers of a texture bundle: sky, town, hanging awnings along
 * the top and fruit in the lower corners. Recipe hands Fill to whoever builds the bundle, and Fill
 * gives each layer a vertical slice and a painter. The painters place shapes by their position in
 * the full scene, so numbers can be compared between methods. Later shapes cover earlier ones,
 * which makes the order of calls inside Town the order of depth, from far to near. Distance is
 * shown by mixing a share of the air colour into a paint, and House and Awnings both get their
 * cloth from Awning.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Market Steps: a warm evening among awnings and melons. The donkey has seen it all.</summary>
static class MarketSteps
{
    static readonly SKColor clay = Paint.Rgb(0xC8553D), light = Paint.Rgb(0xFFE8C2), air = Paint.Rgb(0xFFD0A0);

    public static Recipe Recipe => new("arenas/steps/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c =>
        {
            Scenery.Sky(c, Paint.Rgb(0xF09A5A), Paint.Rgb(0xFFDBA6), light, 720, 330, 800);
            Scenery.Cloud(c, 300, 250, 400, Paint.Rgb(0xFFF0D8), Paint.Rgb(0xF2B48A), 6, .8f);
            Scenery.Cloud(c, 1180, 210, 340, Paint.Rgb(0xFFF0D8), Paint.Rgb(0xF2B48A), 10, .8f);
        }, detail: .5f);
        bundle.Layer("Far", Scenery.Part(60, Scenery.Height), Town);
        bundle.Layer("Near_Top", Scenery.Part(0, 400), Awnings);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Melons);
        bundle.Preview();
    }

    static void Town(SKCanvas canvas)
    {
        canvas.Save();
        // Scaling about (720, 434) leaves that point still while the rest shrinks towards it: the
        // gate wall, drawn from x 560 to 880, ends up from 614.4 to 825.6. The Restore below must
        // come before Stairs, whose numbers are in full scene size. The stairs start at y 430, so
        // they cover the feet of the arches, which land near 438.
        canvas.Scale(.66f, .66f, 720, 434);
        Gate(canvas);
        canvas.Restore();
        Stairs(canvas);
        // The two hazier houses (.34) come before the two clearer ones (.14), because the near
        // pair overlaps them: the house at 372 starts at x 287 and the one at 190 reaches 305.
        House(canvas, 372, 506, 170, 196, Paint.Rgb(0xF3C98B), Paint.Rgb(0x5FA8A0), .34f);
        House(canvas, 1072, 506, 176, 186, Paint.Rgb(0xE9A878), Paint.Rgb(0xE0574A), .34f);
        House(canvas, 190, 560, 230, 290, Paint.Rgb(0xE98F63), Paint.Rgb(0xF2B632), .14f);
        House(canvas, 1262, 562, 240, 300, Paint.Rgb(0xF2BE82), Paint.Rgb(0x3E8BC8), .14f);
        // The ground has to follow the stairs and houses. It starts at y 540 and so hides the last
        // stair, which ends at 552, and the feet of the near houses at 560 and 562.
        Square(canvas);
        Scenery.Put(canvas, "1facf", 1130, 640, 130, air, .06f, mirrored: true);
        // The three lower pieces are listed first, so the two at y 606 and 604 are painted over
        // them and seem to rest on top.
        foreach (var (x, y, size) in ((float, float, float)[])[(196, 640, 54), (244, 648, 58), (292, 642, 50), (222, 606, 50), (268, 604, 52)])
            Scenery.Put(canvas, "1f349", x, y, size, air, .05f);
        Scenery.Put(canvas, "1fab4", 392, 606, 82, air, .1f);
        Scenery.Put(canvas, "1f3fa", 1030, 592, 70, air, .14f);
        Scenery.Beams(canvas, 720, 160, light, .16f, 150, 168, 192, 212);
    }

    static void Gate(SKCanvas canvas)
    {
        var wall = Paint.Mix(Paint.Rgb(0xE9AE7C), air, .42f);
        // The box gives the oval straight sides down to y 294. The front wall is painted later
        // from y 262, so it hides the square lower end.
        using (var dome = Shapes.Together(Shapes.Oval(720, 216, 84, 88), Shapes.Box(636, 214, 168, 80, 0)))
        {
            canvas.Fill(dome, Paint.Across(636, 804, Paint.Rgb(0x8CBDB0), Paint.Rgb(0xD8EEDC), Paint.Rgb(0x9CC6B8), Paint.Rgb(0x7FA79E)));
            canvas.Rim(dome, SKColors.White.Fade(.6f), 3, 0, 5);
        }
        using (var tip = Shapes.Box(715, 92, 10, 44, 5))
            canvas.Fill(tip, Paint.Rgb(0xF7D27A));
        using var front = Shapes.Together(Shapes.Box(560, 282, 320, 150, 6), Shapes.Box(580, 262, 280, 40, 8));
        canvas.Fill(front, Paint.Down(262, 430, wall.Lighter(.3f), wall.Darker(.1f)));
        canvas.Rim(front, SKColors.White.Fade(.6f), 2, 0, 4);
        // Half the width is also the radius of the curve, so the straight sides stop at top +
        // half: 350 for the middle arch and 360 for the side ones.
        foreach (var (x, half, top) in ((float, float, float)[])[(720, 44, 306), (622, 24, 336), (818, 24, 336)])
        {
            using var arch = Shapes.Build(b =>
            {
                b.MoveTo(x - half, 440);
                b.LineTo(x - half, top + half);
                b.ArcTo(new SKRect(x - half, top, x + half, top + half * 2), 180, 180, false);
                b.LineTo(x + half, 440);
                b.Close();
            });
            canvas.Fill(arch, Paint.Down(top, 440, Paint.Rgb(0xC88062), Paint.Rgb(0xFFE3B8)));
            canvas.Rim(arch, Paint.Rgb(0x7A3A2A, 130), 7, 6, 6);
        }
    }

    static void Stairs(SKCanvas canvas)
    {
        const int Steps = 9;
        for (int i = 0; i < Steps; i++)
        {
            // The power 1.25 makes steps taller towards the viewer: the first is about 7.8 high,
            // the ninth about 16.7. One step's lower edge uses the same formula as the next one's
            // upper edge, so no gap opens between them. The cast to float matters, since
            // whole-number division would make t zero throughout.
            float t = i / (float)Steps, y = 430 + MathF.Pow(t, 1.25f) * 122, next = 430 + MathF.Pow((i + 1) / (float)Steps, 1.25f) * 122, half = 120 + t * 260;
            var stone = Paint.Mix(Paint.Rgb(0xE8B48C), air, .4f * (1 - t));
            using var tread = Shapes.Polygon(2, new(720 - half, y), new(720 + half, y), new(720 + half + 14, next), new(720 - half - 14, next));
            canvas.Fill(tread, Paint.Down(y, next, stone.Lighter(.42f), stone.Lighter(.2f), stone.Darker(.30f)));
            using var edge = Shapes.Box(720 - half - 8, y + (next - y) * .45f, half * 2 + 16, 2.5f, 1);
            canvas.Fill(edge, SKColors.White.Fade(.55f));
        }
    }

    /// <summary>
    /// Here x is the middle of the house and foot its base line, with everything else measured as a
    /// share of width and height. The distance is the share of air in the paints, from 0 for none
    /// towards 1 for pure air. Width must be above zero, or the loop over the roof grooves never
    /// advances.
    /// </summary>
    static void House(SKCanvas canvas, float x, float foot, float width, float height, SKColor paint, SKColor cloth, float distance)
    {
        float left = x - width / 2, top = foot - height;
        var wall = Paint.Mix(paint, air, distance);
        using (var body = Shapes.Box(left, top, width, height, 4))
        {
            canvas.Fill(body, Paint.Across(left, left + width, wall.Lighter(.2f), wall, wall.Darker(.16f)));
            Scenery.Grain(canvas, body, .10f, .02f, .02f, (int)x);
            canvas.Rim(body, Paint.Rgb(0x7A2E22, 110), 26, 0, -20);
        }
        // The eaves reach 8% of the width beyond either wall and 12 below its top, so the roof
        // must be painted after the body to cover the upper edge.
        using (var roof = Shapes.Polygon(4, new(left - width * .08f, top + 12), new(left + width * .05f, top - height * .13f),
            new(left + width * .95f, top - height * .13f), new(left + width * 1.08f, top + 12)))
        {
            var tiles = Paint.Mix(clay, air, distance);
            canvas.Fill(roof, Paint.Down(top - height * .13f, top + 12, tiles.Lighter(.3f), tiles.Darker(.12f)));
            canvas.Inside(roof, () =>
            {
                for (float tile = left - 30; tile < left + width + 30; tile += width * .07f)
                {
                    // Offsets from the middle shrink to .88 at the ridge and grow to 1.04 at the
                    // eaves, so grooves fan out: one 100 to the right runs from x + 88 to x + 104.
                    // Both ends overshoot the roof and rely on the clip.
                    using var groove = Shapes.Build(b => { b.MoveTo(x + (tile - x) * .88f, top - height * .14f); b.LineTo(x + (tile - x) * 1.04f, top + 14); });
                    canvas.Line(groove, tiles.Darker(.45f).Fade(.5f), width * .016f);
                }
            });
            canvas.Rim(roof, SKColors.White.Fade(.45f), 2, 0, 4);
        }
        float side = width * .2f;
        for (int row = 0; row < 2; row++)
            foreach (float at in (float[])[.27f, .73f])
            {
                // Columns are centred at 27% and 73% of the width, and the rows begin 13% and 40%
                // of the height below the top. For a width of 170 a window is 34 wide, and the
                // first starts 28.9 from the left wall.
                float wx = left + width * at - side / 2, wy = top + height * (.13f + row * .27f);
                if (wy > foot - height * .42f)
                    continue;
                using var frame = Shapes.Box(wx - 4, wy - 4, side + 8, side * 1.4f + 8, 6);
                canvas.Fill(frame, wall.Lighter(.55f));
                using var pane = Shapes.Box(wx, wy, side, side * 1.4f, 4);
                canvas.Fill(pane, Paint.Down(wy, wy + side * 1.4f, Paint.Rgb(0x6A4A5E), Paint.Rgb(0xFFC97A)));
                // A shutter is .4 of a window wide, so starting at -.42 and at 1.02 leaves the
                // same gap of .02 on both sides of the pane.
                foreach (float shutter in (float[])[wx - side * .42f, wx + side * 1.02f])
                {
                    using var board = Shapes.Box(shutter, wy - 1, side * .4f, side * 1.4f + 2, 3);
                    canvas.Fill(board, Paint.Mix(cloth, air, distance).Darker(.1f));
                    canvas.Rim(board, SKColors.White.Fade(.35f), 1, 2, 2);
                }
            }
        // The awning covers 64% to 81% of the height and its shadow falls to about 96%. The stall,
        // from 86% down, is painted afterwards and so stands in front of that shadow. With seven
        // stripes both outer ones take the cloth colour.
        Awning(canvas, left - 12, foot - height * .36f, width + 24, height * .17f, Paint.Mix(cloth, air, distance), 7);
        using var stall = Shapes.Box(left + 8, foot - height * .14f, width - 16, height * .15f, 5);
        canvas.Fill(stall,
            Paint.Down(foot - height * .14f, foot, Paint.Mix(Paint.Rgb(0xB9713E), air, distance), Paint.Mix(Paint.Rgb(0x6E3A22), air, distance)));
        canvas.Rim(stall, SKColors.White.Fade(.4f), 2, 0, 3);
    }

    /// <summary>Striped cloth with a scalloped hem and a shadow under it.</summary>
    internal static void Awning(SKCanvas canvas, float x, float y, float width, float height, SKColor color, int stripes)
    {
        float stripe = width / stripes;
        using (var shadow = Shapes.Box(x + 8, y + height, width - 16, height * .9f, 4))
            canvas.Fill(shadow, Paint.Down(y + height, y + height * 1.9f, Paint.Rgb(0x3A1220, 150), Paint.Rgb(0x3A1220, 0)));
        for (int i = 0; i < stripes; i++)
        {
            // The slope draws the top edges towards the middle: with seven stripes the first
            // shifts right by .06 of a stripe and the last left by about .04. The lower corners
            // stay put, so the hem remains evenly spaced.
            float left = x + i * stripe, slope = stripe * .12f * (i - stripes / 2f) / stripes;
            using var cloth = Shapes.Build(b =>
            {
                b.MoveTo(left + stripe * .06f - slope, y);
                b.LineTo(left + stripe * .94f - slope, y);
                b.LineTo(left + stripe, y + height);
                // The arc begins at the right corner, where the line before it ended, and swings
                // below to the left one, hanging .3 of a stripe under the cloth.
                b.ArcTo(new SKRect(left, y + height - stripe * .3f, left + stripe, y + height + stripe * .3f), 0, 180, false);
                b.Close();
            });
            var tone = i % 2 == 0 ? color : Paint.Rgb(0xFFF4E2);
            canvas.Fill(cloth, Paint.Down(y, y + height + stripe * .3f, tone.Lighter(.3f), tone, tone.Darker(.2f)));
            canvas.Rim(cloth, SKColors.White.Fade(.4f), 1.5f, 0, 3);
        }
    }

    static void Square(SKCanvas canvas)
    {
        const float Top = 540;
        using var ground = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xF2B78C), Paint.Rgb(0xDB8A66), Paint.Rgb(0xB85A48), Paint.Rgb(0x7A3040)));
        canvas.Inside(ground, () =>
        {
            // A fixed seed repeats the same floor on each run. One number is drawn per slab, so
            // changing the number or order of slabs recolours those that follow.
            var random = new Random(9);
            Scenery.Floor(.13f, .13f, (slab, _, _, far) =>
            {
                float tone = random.NextSingle();
                // A tone of .5 leaves the slab unchanged, while values near 0 or 1 darken or
                // lighten it with a strength of up to .17.
                canvas.Fill(slab, (tone > .5f ? Paint.Rgb(0xFFE0BC) : Paint.Rgb(0x8A3038)).Fade(MathF.Abs(tone - .5f) * .34f));
                canvas.Line(slab, Paint.Rgb(0x7A2E2E).Fade(.26f * (1 - far * .7f)), 5 * (1 - far) + .8f);
            }, Top - 60, 18, .5f);
            Scenery.Grain(canvas, ground, .10f, .02f, .05f, 12);
        });
        canvas.Fill(ground, Paint.Round(720, Top + 60, 700, light.Fade(.6f), light.Fade(.2f), light.Fade(0)));
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x3A1230), .6f);
    }

    static void Awnings(SKCanvas canvas)
    {
        canvas.Layer(() =>
        {
            canvas.Save();
            // Turning about the outer edge lowers the inner end, by about 72 at 460 from the side.
            // Save and Restore keep this turn from adding to the mirrored one below, and the
            // shared layer blurs both awnings together.
            canvas.RotateDegrees(9, 0, 100);
            Awning(canvas, -160, 60, 620, 130, Paint.Rgb(0xE0574A), 8);
            canvas.Restore();
            canvas.Save();
            canvas.RotateDegrees(-9, Scenery.Width, 100);
            Awning(canvas, Scenery.Width - 460, 60, 620, 130, Paint.Rgb(0x3FA39A), 8);
            canvas.Restore();
        }, filter: SKImageFilter.CreateBlur(1.5f, 1.5f));
    }

    static void Melons(SKCanvas canvas)
    {
        var dusk = Paint.Rgb(0x3A1230);
        // On each side the feet run from higher to lower, so nearer fruit overlaps what lies
        // behind. The x values stay at or below 240 or at or above 1212, which leaves the middle
        // open.
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f348", 130, 2090, 170, 0), ("1f349", 240, 2150, 170, -12), ("1f34a", 110, 2230, 170, 0),
                ("1f349", 1300, 2090, 190, 14), ("1f348", 1212, 2160, 160, 0), ("1f34e", 1340, 2230, 160, 0)])
            Scenery.Put(canvas, figure, x, foot, height, dusk, .2f, 4, turn: turn);
    }
}
