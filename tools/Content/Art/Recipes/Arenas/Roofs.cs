/*
 * Paints one arena background as five layers: sky, drifting figures, the town with its deck, and
 * tall figures in the lower corners form the depth, from back to front. Town builds the main
 * picture in order: three rows of houses that grow larger and clearer, then the deck that cuts off
 * their lower parts, then the hives that stand on it. The random generators have fixed seeds, so
 * houses and floor come out the same on each run.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Beehive Roofs: drowsy gold above the town. The floor is laid in the bees' own pattern.</summary>
static class Roofs
{
    static readonly SKColor honey = Paint.Rgb(0xF2C14E), wood = Paint.Rgb(0xA66A2C), light = Paint.Rgb(0xFFF6D5), air = Paint.Rgb(0xFFE6A8);

    public static Recipe Recipe => new("arenas/roofs/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c =>
        {
            Scenery.Sky(c, Paint.Rgb(0xF0B840), Paint.Rgb(0xFFE9AE), light, 460, 340, 860);
            Scenery.Sun(c, 460, 330, 60, light);
            Scenery.Cloud(c, 980, 300, 420, Paint.Rgb(0xFFFBEA), Paint.Rgb(0xF4CE84), 5, .85f);
            Scenery.Cloud(c, 250, 400, 300, Paint.Rgb(0xFFFBEA), Paint.Rgb(0xF4CE84), 8, .7f);
        }, detail: .5f);
        bundle.Layer("Drift", Scenery.Part(150, 520), c =>
        {
            // The mirrored flag also flips the turn, so a mirrored figure tilts the opposite way.
            foreach (var (x, y, size, mirrored) in ((float, float, float, bool)[])[(560, 270, 46, false), (700, 380, 34, true),
                (880, 250, 52, true), (1060, 400, 36, false), (360, 330, 32, true)])
                Scenery.Put(c, "1f41d", x, y, size, air, .08f, mirrored: mirrored, turn: mirrored ? 10 : -10, shadow: false);
        });
        bundle.Layer("Far", Scenery.Part(160, Scenery.Height), Town);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), c =>
        {
            foreach (var (x, foot, height, turn) in ((float, float, float, float)[])[(110, 2170, 300, -8),
                (226, 2210, 240, 7), (1340, 2180, 310, 8), (1224, 2214, 230, -6)])
                Scenery.Put(c, "1f33b", x, foot, height, Paint.Rgb(0x3E1E0A), .2f, 4, turn: turn, shadow: false);
        });
        bundle.Preview();
    }

    static void Town(SKCanvas canvas)
    {
        // The last argument seeds the row and also moves its start: seeds 3, 5 and 9 begin at x
        // -39, -25 and 3, which keeps the houses from lining up between rows.
        Row(canvas, 440, 54, .5f, 3);
        Row(canvas, 492, 66, .34f, 5);
        Row(canvas, 566, 84, .14f, 9);
        Deck(canvas);
        foreach (var (x, foot, size) in ((float, float, float)[])[(214, 612, 130), (320, 592, 92), (1236, 620, 140), (1120, 596, 96)])
            Hive(canvas, x, foot, size);
    }

    /// <summary>Gables shoulder to shoulder, each with a chimney.</summary>
    static void Row(SKCanvas canvas, float foot, float height, float distance, int seed)
    {
        var random = new Random(seed);
        SKColor[] roofs = [Paint.Rgb(0xD9683C), Paint.Rgb(0xC08A3A), Paint.Rgb(0xB9543A), Paint.Rgb(0xDD9A46)];
        // The loop has no step of its own because each house chooses its width; x moves on at the
        // end of the body. A height of zero would never advance it.
        for (float x = -60 + seed * 7; x < Scenery.Width + 40;)
        {
            // Widths are 1.35 to 1.95 times the height, so 113 to 164 in the near row. Each house
            // draws width, top and roof colour in that order, and an extra draw here would change
            // all later houses in the row.
            float width = height * (1.35f + random.NextSingle() * .6f), top = foot - height * (1 + random.NextSingle() * .55f), ridge = top - height * .62f;
            SKColor roof = Paint.Mix(roofs[random.Next(roofs.Length)], air, distance), wall = Paint.Mix(Paint.Rgb(0xF7DDA8), air, distance);
            // Only 6% of the row height shows above the ridge. The gable is painted later and
            // hides the rest of the chimney.
            using (var chimney = Shapes.Box(x + width * .7f, ridge - height * .06f, height * .2f, height * .5f, 3))
            {
                canvas.Fill(chimney, Paint.Across(x + width * .7f, x + width * .7f + height * .2f, roof.Lighter(.25f), roof.Darker(.25f)));
            }
            // Three row heights is far more than is seen. The excess fills the space below, where
            // the next row or the deck covers it.
            using (var front = Shapes.Box(x + 4, top - 4, width - 8, height * 3, 3))
                canvas.Fill(front, Paint.Across(x, x + width, wall.Lighter(.3f), wall.Darker(.1f)));
            using (var window = Shapes.Box(x + width * .4f, top + height * .16f, width * .2f, height * .34f, 5))
            {
                canvas.Line(window, wall.Lighter(.6f), 7);
                canvas.Fill(window, Paint.Mix(Paint.Rgb(0x8A6A4A), air, distance));
            }
            using var gable = Shapes.Polygon(6, new(x - 10, top + 8), new(x + width * .16f, ridge), new(x + width * .84f, ridge), new(x + width + 10, top + 8));
            canvas.Fill(gable, Paint.Down(ridge, top, roof.Lighter(.3f), roof.Darker(.08f)));
            canvas.Inside(gable, () =>
            {
                for (float y = ridge + height * .12f; y < top + 8; y += height * .13f)
                {
                    using var course = Shapes.Build(b =>
                    {
                        b.MoveTo(x - 12, y);
                        for (float sx = x - 12; sx < x + width + 20; sx += height * .15f) b.QuadTo(sx + height * .075f,
                            y + height * .07f, sx + height * .15f, y);
                    });
                    canvas.Line(course, roof.Darker(.4f).Fade(.5f), height * .022f);
                }
            });
            canvas.Rim(gable, SKColors.White.Fade(.55f), 2, 0, 4);
            // A step of 98% makes neighbours overlap slightly. The roof lambda reads x itself, not
            // a copy, so this must stay after the last use of x.
            x += width * .98f;
        }
        // Haze follows its row and so veils that row but not the nearer ones: strength .28 for the
        // farthest, about .15 for the nearest.
        Scenery.Haze(canvas, foot, height * .7f, air.Fade(.35f * (distance + .3f)));
    }

    static void Deck(SKCanvas canvas)
    {
        const float Top = 532;
        using var deck = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Soft(deck, Paint.Rgb(0x5A2E0A, 160), 12, 0, -6);
        canvas.Fill(deck, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xF9D884), Paint.Rgb(0xE0A44A), Paint.Rgb(0xA86A30), Paint.Rgb(0x5E3222)));
        canvas.Inside(deck, () =>
        {
            var random = new Random(15);
            float across = .105f, depth = 1;
            for (int row = 0; depth < 26; row++)
            {
                // Rows get deeper with distance, from .1 at depth 1 to .8 at depth 16, which
                // limits how many tiny cells are painted far away.
                float step = .10f * MathF.Pow(depth, .75f);
                // More ground fits in view farther off, so the count to each side grows with
                // depth: 7 at depth 1, 87 at depth 16.
                int columns = (int)(depth * .56f / across) + 2;
                for (int column = -columns; column <= columns; column++)
                {
                    // Odd rows move by half a cell, which lets the points of one row fit between
                    // the cells of the next.
                    float x = (column + row % 2 * .5f) * across;
                    SKPoint At(float dx, float dz) => Scenery.Ground(x + dx * across, depth + dz * step, Top - 46);
                    // A cell spans 1.32 steps from tip to tip, so its far tip reaches into the
                    // next row. The sides at .47 leave a narrow gap between neighbours.
                    using var cell = Shapes.Polygon(1.5f, At(0, -.62f), At(.47f, -.28f), At(.47f, .36f), At(0, .7f), At(-.47f, .36f), At(-.47f, -.28f));
                    float tone = random.NextSingle(), near = 1 / depth;
                    canvas.Fill(cell, (tone > .45f ? Paint.Rgb(0xFFE79A) : Paint.Rgb(0x7A3E12)).Fade(.05f + MathF.Abs(tone - .45f) * .26f));
                    // Lines thin out and fade with depth: width 5 at depth 1, 1.25 at depth 16.
                    canvas.Line(cell, Paint.Rgb(0x6E3A14).Fade(.12f + .22f * near), 1 + 4 * near);
                }
                depth += step;
            }
        });
        // Centred at x 460, under the sun in the sky layer; move both together.
        canvas.Fill(deck, Paint.Round(460, Top + 60, 720, light.Fade(.6f), light.Fade(.2f), light.Fade(0)));
        using (var kerb = Shapes.Box(-20, Top - 12, Scenery.Width + 40, 22, 5))
        {
            canvas.Fill(kerb, Paint.Down(Top - 12, Top + 10, Paint.Rgb(0xFFEBB4), wood));
            canvas.Rim(kerb, SKColors.White.Fade(.7f), 1, 0, 2);
        }
        Scenery.Beams(canvas, 380, 180, light, .18f, 146, 163, 181);
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x3A1808), .58f);
    }

    /// <summary>A skep: coils of straw with a door.</summary>
    static void Hive(SKCanvas canvas, float x, float foot, float size)
    {
        using (var ground = Shapes.Oval(x, foot, size * .5f, size * .08f))
            canvas.Soft(ground, Paint.Rgb(0x5A2E0A, 170), size * .05f);
        const int Coils = 6;
        for (int i = 0; i < Coils; i++)
        {
            // The root rounds the outline into a dome: half the width falls from .44 of the size
            // at the bottom to about .26 at the sixth coil. Coils rise by .15 but are .19 high, so
            // each overlaps the one below.
            float t = i / (float)Coils, half = size * .44f * MathF.Sqrt(1 - t * t * .92f), y = foot - size * .15f * i;
            using var coil = Shapes.Box(x - half, y - size * .18f, half * 2, size * .19f, size * .09f);
            canvas.Line(coil, Paint.Rgb(0x7A4214), size * .03f);
            canvas.Fill(coil, Paint.Across(x - half, x + half, Paint.Rgb(0xD08A2E), Paint.Rgb(0xFFE08A), honey, Paint.Rgb(0xA8641E)));
            canvas.Rim(coil, SKColors.White.Fade(.5f), 1.5f, 0, size * .025f);
        }
        // Comes last because it lies across the two lowest coils, from .03 to .23 of the size
        // above the foot.
        using var door = Shapes.Oval(x, foot - size * .13f, size * .1f, size * .1f);
        canvas.Fill(door, Paint.Rgb(0x4A220A));
    }
}
