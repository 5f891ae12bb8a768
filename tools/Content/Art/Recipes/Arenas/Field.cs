/*
 * Paints a summer landscape in five layers: sky, clouds, land, and two near strips that frame it
 * at the top and bottom. Land does most of the work from back to front, with Quilt dressing the
 * two green ridges, then Meadow, then the haystacks and birds that stand on it. Shapes that may
 * run over an edge are drawn inside a clip, and soft shadows go down before the thing that casts
 * them. The random generators are made anew with fixed seeds, so a bake repeats, but one more draw
 * inside a loop shifts everything after it.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Goosefoot Field: the first day of the holidays. The fields are a quilt, and one can see the seams.</summary>
static class Field
{
    static readonly SKColor light = Paint.Rgb(0xFFF2A8);

    public static Recipe Recipe => new("arenas/field/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 900), Sky, detail: .5f);
        bundle.Layer("Drift", Scenery.Part(60, 480), Clouds, detail: .6f);
        bundle.Layer("Far", Scenery.Part(250, Scenery.Height), Land);
        // The flags hang at the top and the grass stands at the bottom, so the near things are cut
        // into two strips and the empty middle needs no texture.
        bundle.Layer("Near_Top", Scenery.Part(0, 420), Flags);
        bundle.Layer("Near", Scenery.Part(1640, Scenery.Height), Edge);
        bundle.Preview();
    }

    static void Sky(SKCanvas canvas)
    {
        Scenery.Sky(canvas, Paint.Rgb(0x58AFEA), Paint.Rgb(0xB6E4F6), light, 1090, 330);
        // The sun has to stand at the same 1090, 330 that the sky was given for its light; move
        // both together.
        Scenery.Sun(canvas, 1090, 330, 52, light);
    }

    static void Clouds(SKCanvas canvas)
    {
        Scenery.Cloud(canvas, 330, 330, 380, SKColors.White, Paint.Rgb(0xB5D6EE), 4, .95f);
        Scenery.Cloud(canvas, 830, 210, 280, SKColors.White, Paint.Rgb(0xBBDCF2), 9, .9f);
        Scenery.Cloud(canvas, 1290, 400, 300, Paint.Rgb(0xFFFBE8), Paint.Rgb(0xD6DFDC), 12, .9f);
        Scenery.Cloud(canvas, 700, 396, 220, SKColors.White, Paint.Rgb(0xC4E2F4), 21, .75f);
    }

    /// <summary>
    /// The order is the depth, and the share of air falls along with it: .42 for the trees on the
    /// far hill, .16 for the near tree, .05 for the birds. A thing put in at another depth needs a
    /// share to match its neighbours.
    /// </summary>
    static void Land(SKCanvas canvas)
    {
        var air = Paint.Rgb(0xCDEBF2);
        using (var mountains = Scenery.Ridge(366, 40, 3))
            Scenery.Hill(canvas, mountains, Paint.Rgb(0x9CCBD8), Paint.Rgb(0xA9D6D4), 200);
        using (var far = Scenery.Ridge(404, 32, 8))
        {
            Scenery.Hill(canvas, far, Paint.Rgb(0xA5D7A0), Paint.Rgb(0x8CC98B), 160);
            Quilt(canvas, far, 360, 74, 24, .34f, 5);
        }
        foreach (var (x, foot, height) in ((float, float, float)[])[(226, 420, 46), (272, 426, 56),
            (560, 404, 40), (940, 428, 52), (990, 430, 44), (1330, 400, 58)])
            Scenery.Put(canvas, "1f333", x, foot, height, air, .42f);
        Scenery.Put(canvas, "1f3e1", 440, 436, 88, air, .26f);
        using (var near = Scenery.Ridge(470, 18, 15))
        {
            Scenery.Hill(canvas, near, Paint.Rgb(0x93D673), Paint.Rgb(0x6FBF5B), 200);
            Quilt(canvas, near, 440, 150, 40, .5f, 11);
        }
        Scenery.Put(canvas, "1f3e0", 1150, 492, 96, air, .18f);
        Scenery.Put(canvas, "1f333", 1232, 500, 120, air, .16f);
        Meadow(canvas);
        Haystack(canvas, 236, 560, 92);
        Haystack(canvas, 150, 584, 128);
        Haystack(canvas, 1262, 610, 134);
        foreach (var (x, foot, height, mirrored) in ((float, float, float, bool)[])[(548, 562, 50, false), (592, 574, 44, false), (1150, 628, 60, true)])
            Scenery.Put(canvas, "1fabf", x, foot, height, air, .05f, mirrored: mirrored);
    }

    /// <summary>Padded patches with a thread around each: the world as it was sewn.</summary>
    static void Quilt(SKCanvas canvas, SKPath hill, float top, float width, float height, float strength, int seed)
    {
        var random = new Random(seed);
        SKColor[] cloth = [Paint.Rgb(0xF4E08A), Paint.Rgb(0x8FD27A), Paint.Rgb(0x5FB35A), Paint.Rgb(0xC7E68A), Paint.Rgb(0xE9C46A), Paint.Rgb(0x7CC98F)];
        // The patches are laid as a plain grid that ignores the ridge line, so the clip is what
        // gives the quilt the shape of the hill.
        canvas.Inside(hill, () =>
        {
            for (int row = 0; row < 9; row++)
                for (float x = -width + row % 2 * width * .4f; x < Scenery.Width + width; x += width)
                {
                    // Rows grow taller towards the viewer, and the squared term keeps them from
                    // colliding. With top 440 and height 40, row 0 ends at 480 and row 1 starts at
                    // 486.4, which leaves a seam where the hill shows through. The lean grows with
                    // the distance from the middle.
                    float h = height * (1 + row * .32f), y = top + row * height + row * row * height * .16f, lean = (x - Scenery.Middle) * .05f;
                    // The lower corners lean 1.9 times as far as the upper ones, so the columns
                    // fan out: a patch 400 right of the middle is shifted by 20 above and by 38
                    // below.
                    using var patch = Shapes.Polygon(width * .04f, new(x + lean, y), new(x + width + lean, y - 3),
                        new(x + width + lean * 1.9f, y + h), new(x + lean * 1.9f, y + h + 3));
                    // One number is drawn for each patch in order, so another width or another
                    // number of cloths changes the whole pattern.
                    var color = cloth[random.Next(cloth.Length)];
                    canvas.Fill(patch, color.Fade(strength));
                    // The two rims have opposite offsets, one dark and one white, so the patch
                    // looks padded. Their widths follow the patch, which keeps far and near quilts
                    // alike.
                    canvas.Rim(patch, Paint.Rgb(0x2E6B3A).Fade(strength * .7f), width * .05f, 0, -width * .03f);
                    canvas.Rim(patch, SKColors.White.Fade(strength * .7f), width * .04f, 0, width * .03f);
                    canvas.Stitch(patch, SKColors.White.Fade(strength + .15f), width * .02f);
                }
        });
    }

    /// <summary>The ground that heroes and board stand on: mown in broad strips that run to the horizon.</summary>
    static void Meadow(SKCanvas canvas)
    {
        const float Top = 512;
        using var meadow = Scenery.Ridge(Top + 14, 13, 31);
        // The shadow goes first and is shifted up by 4, so that it darkens the hill behind the
        // meadow's edge while the fill hides the rest.
        canvas.Soft(meadow, Paint.Rgb(0x2E6B3A, 110), 10, 0, -4);
        canvas.Fill(meadow, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xA4DE72), Paint.Rgb(0x7CC95E), Paint.Rgb(0x4FA452), Paint.Rgb(0x2F7F4B)));
        canvas.Inside(meadow, () =>
        {
            // The row size is 40 where the tiled floors of other scenes pass about .16, so the
            // ground falls into long strips. Only even columns are lightened; the odd ones show
            // the meadow as it is.
            Scenery.Floor(.155f, 40, (strip, column, _, _) =>
            {
                if ((column & 1) == 0)
                    canvas.Fill(strip, Paint.Down(Top - 60, Scenery.Height, Paint.Rgb(0xD6F59A, 70), Paint.Rgb(0xB9EE86, 60)));
            }, Top - 70, 40);
            Scenery.Grain(canvas, meadow, .11f, .03f, .09f, 7);
            // Drawn inside the clip, so that no blade rises above the horizon.
            Tufts(canvas);
        });
        canvas.Rim(meadow, Paint.Rgb(0xF4FFC0, 190), 5, 0, 6);
        Scenery.Beams(canvas, 1150, 250, Paint.Rgb(0xFFF6C0), .20f, 196, 211, 226);
        Scenery.Shade(canvas, 1300, Paint.Rgb(0x0E3B33), .55f);
    }

    static void Tufts(SKCanvas canvas)
    {
        var random = new Random(77);
        for (int i = 0; i < 150; i++)
        {
            // Squaring pulls the tufts towards the viewer: depth runs from 1 to 8, but a draw of
            // .5 gives only 2.75.
            float depth = 1 + MathF.Pow(random.NextSingle(), 2) * 7;
            // The sideways range widens with the depth, from about .5 to either side at depth 1 to
            // about 4 at depth 8, so that the far ground is covered as broadly as the near.
            var p = Scenery.Ground((random.NextSingle() - .5f) * depth * 1.05f, depth);
            // A tuft is 51 high at depth 1 and still almost 11 at depth 8; the added 5 keeps the
            // far ones visible.
            float size = 46 / depth + 5;
            using var tuft = Shapes.Build(b =>
            {
                // Three blades spread from one root, the middle one at full height and the outer
                // ones at three quarters. They are left open, as filling closes them.
                for (int blade = -1; blade <= 1; blade++)
                {
                    b.MoveTo(p.X + blade * size * .22f - size * .09f, p.Y);
                    b.QuadTo(p.X + blade * size * .3f, p.Y - size * .5f, p.X + blade * size * .55f, p.Y - size * (blade == 0 ? 1 : .75f));
                    b.QuadTo(p.X + blade * size * .4f + size * .06f, p.Y - size * .4f, p.X + blade * size * .22f + size * .09f, p.Y);
                }
            });
            canvas.Fill(tuft, Paint.Down(p.Y - size, p.Y, Paint.Rgb(0xCDF28A, 170), Paint.Rgb(0x3F9150, 150)));
            // 30 of the 150 tufts get a flower, half of them cream and half white.
            if (i % 5 == 0)
            {
                using var flower = Shapes.Circle(p.X + size * .6f, p.Y - size * .4f, size * .15f);
                canvas.Fill(flower, i % 10 == 0 ? Paint.Rgb(0xFFF3B8) : SKColors.White);
            }
        }
    }

    static void Haystack(SKCanvas canvas, float x, float foot, float size)
    {
        using var stack = Shapes.Build(b =>
        {
            b.MoveTo(x - size * .56f, foot);
            b.CubicTo(x - size * .66f, foot - size * .5f, x - size * .3f, foot - size * .98f, x, foot - size);
            b.CubicTo(x + size * .3f, foot - size * .98f, x + size * .66f, foot - size * .5f, x + size * .56f, foot);
            b.QuadTo(x, foot + size * .1f, x - size * .56f, foot);
            b.Close();
        });
        using (var ground = Shapes.Oval(x + size * .08f, foot + 2, size * .64f, size * .1f))
            canvas.Soft(ground, Paint.Rgb(0x1E4A2A, 140), size * .05f);
        canvas.Fill(stack, Paint.Across(x - size * .6f, x + size * .6f, Paint.Rgb(0xE2A93E), Paint.Rgb(0xFFE08A), Paint.Rgb(0xF7CB62), Paint.Rgb(0xB97B26)));
        canvas.Inside(stack, () =>
        {
            // The position is the seed, so the stacks differ from one another and yet repeat.
            // Moving a stack also rearranges its straw.
            var random = new Random((int)x);
            for (int i = 0; i < 46; i++)
            {
                float sx = x + (random.NextSingle() - .5f) * size * 1.2f, sy = foot - random.NextSingle() * size;
                using var straw = Shapes.Build(b =>
                {
                    b.MoveTo(sx, sy);
                    // Straws bend away from the middle line: one that starts 50 to the right ends
                    // 10 further out, and one on the line hangs straight. This makes the flat
                    // outline look round.
                    b.QuadTo(sx + (sx - x) * .12f, sy + size * .08f, sx + (sx - x) * .2f, sy + size * .2f);
                });
                canvas.Line(straw, i % 2 == 0 ? Paint.Rgb(0xFFF2B8, 170) : Paint.Rgb(0xA86A1E, 110), size * .018f);
            }
        });
        // The rims follow the straw so that it does not cross the light above or the shade below.
        canvas.Rim(stack, Paint.Rgb(0xFFFBD8, 200), size * .03f, 0, size * .045f);
        canvas.Rim(stack, Paint.Rgb(0x7A4A14, 130), size * .07f, 0, -size * .05f);
    }

    static void Flags(SKCanvas canvas)
    {
        SKColor[] colors = [Paint.Rgb(0xF2463A), Paint.Rgb(0xFFF6E0), Paint.Rgb(0x2C97F6), Paint.Rgb(0xFFBE26), Paint.Rgb(0x3CC250), Paint.Rgb(0xA44BEC)];
        Scenery.Bunting(canvas, new(-30, 132), new(760, -24), 196, 62, colors, Paint.Rgb(0x8A6B4A));
        // The two lines leave the picture at -24, above its top edge, so their inner ends stay
        // hidden. The second takes the colours backwards, so that the lines do not repeat each
        // other.
        Scenery.Bunting(canvas, new(690, -24), new(1470, 150), 190, 62, [.. colors.Reverse()], Paint.Rgb(0x8A6B4A));
    }

    /// <summary>Grass and sunflowers close to the eye, at the corners only.</summary>
    static void Edge(SKCanvas canvas)
    {
        foreach (var (x, foot, height, turn) in ((float, float, float, float)[])[(92, 2180, 300, -8),
            (214, 2236, 250, 6), (1346, 2180, 310, 8), (1226, 2240, 250, -6)])
            Scenery.Put(canvas, "1f33b", x, foot, height, Paint.Rgb(0x0E3B33), .18f, 5, turn: turn, shadow: false);
        var random = new Random(5);
        for (int i = 0; i < 90; i++)
        {
            // Even blades stand on the left and odd ones on the right. Squaring crowds them
            // towards the edge: .5 puts a left blade at 85, and none roots further in than 400.
            float side = random.NextSingle(), x = i % 2 == 0 ? side * side * 420 - 20 : Scenery.Width + 20 - side * side * 420;
            // Blades get shorter towards the middle, from at most 310 at the edge down to 120,
            // which leaves the view open.
            float height = 120 + random.NextSingle() * 190 * (1 - side), lean = (random.NextSingle() - .5f) * 120;
            using var blade = Shapes.Build(b =>
            {
                // The roots lie 10 below the scene, so the cut ends stay out of sight even after
                // the blur.
                b.MoveTo(x - 9, Scenery.Height + 10);
                b.QuadTo(x, Scenery.Height - height * .6f, x + lean, Scenery.Height - height);
                b.QuadTo(x + 12, Scenery.Height - height * .5f, x + 11, Scenery.Height + 10);
                b.Close();
            });
            canvas.Layer(() => canvas.Fill(blade, Paint.Down(Scenery.Height - height, Scenery.Height, Paint.Rgb(0x6FC25C), Paint.Rgb(0x1F5F3F))),
                filter: SKImageFilter.CreateBlur(2, 2));
        }
    }
}
