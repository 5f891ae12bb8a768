/*
 * Paints one stone bowl eight times, once for each row of a table that sets colours, crowd,
 * lanterns and darkness while the shapes stay the same. Recipes turns each row into a recipe whose
 * Fill sends the same row to all four layers. Bowl works from far to near: the arcade, six tiers
 * from the outermost in, then the sand, each covering the middle of what came before. Ring makes
 * the ovals and On finds points along their far side with the same rise formula, so the numbers in
 * the two must change together.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>
/// The Old Bowl: worn stone seats around a floor of sand, and lanterns. The lessons see it empty at dusk;
/// each league sees it at another hour, fuller and with one more row of lanterns.
/// </summary>
static class OldBowl
{
    /// <summary>
    /// Colours are written as 0xRRGGBB. Crowd is the chance, from 0 to 1, that a place is taken;
    /// Lanterns counts ropes, not lamps; Night, also from 0 to 1, darkens arches, hazes the crowd
    /// and strengthens the lamp glow. Several neighbouring values share the type uint, so two
    /// colours in the wrong order still compile.
    /// </summary>
    sealed record Hour(string Bundle, uint Sky, uint Low, uint Stone, uint Sand, uint Light, int Lanterns, float Crowd, uint Air, float Night);

    static readonly Hour[] hours =
    [
        new("colosseum", 0x6B4A8E, 0xE79A86, 0xC98F5A, 0xD9A368, 0xFFD27A, 2, 0, 0x8A5A90, .35f),
        new("league1", 0xF2A7A0, 0xFFE0C0, 0xDDB08A, 0xE8C496, 0xFFE9B8, 1, .5f, 0xF2B8A8, 0),
        new("league2", 0xF7C66B, 0xFFF0C4, 0xDFAE72, 0xEBC688, 0xFFF2B8, 2, .6f, 0xF4CC88, 0),
        new("league3", 0x8CC9EE, 0xE4F5FF, 0xD9BC94, 0xE9D0A2, 0xFFFBE0, 3, .7f, 0xB8DCF0, 0),
        new("league4", 0x58B4A6, 0xD4F0D8, 0xC9B48C, 0xDCC79A, 0xFFF4C8, 4, .75f, 0x8CC8B8, .05f),
        new("league5", 0xE07A4B, 0xFFC98A, 0xC98A5C, 0xDDA46C, 0xFFD890, 5, .8f, 0xE0906A, .12f),
        new("league6", 0x7B5BB5, 0xE8A0C8, 0xA9809C, 0xB98FA0, 0xFFCE8A, 6, .9f, 0x9470B8, .35f),
        new("league7", 0x1B1F3B, 0x4C4A86, 0x6E6A90, 0x7C7596, 0xFFD27A, 7, 1, 0x38386A, .55f),
    ];

    /// <summary>
    /// Each read builds a new array. Every lambda keeps its own row, and nothing is painted until a
    /// bundle is passed to it.
    /// </summary>
    public static Recipe[] Recipes => [.. hours.Select(hour => new Recipe($"arenas/{hour.Bundle}/textures.hd", bundle => Fill(bundle, hour)))];

    /// <summary>
    /// Floor is the height at which the far side of a ring with no rise peaks: centre 1080 less
    /// radius 560. In Ring the shares .16 and .84 add up to 1, so each unit of rise lifts that peak
    /// by exactly one, and a rise of 162 peaks at 358.
    /// </summary>
    const float X = Scenery.Middle, Floor = 520;

    static void Fill(Bundle bundle, Hour hour)
    {
        bundle.Layer("Sky", Scenery.Part(0, 700), c => Sky(c, hour), detail: .5f);
        bundle.Layer("Far", Scenery.Part(150, Scenery.Height), c => Bowl(c, hour));
        bundle.Layer("Near_Top", Scenery.Part(0, 560), c => Lanterns(c, hour));
        bundle.Layer("Near", Scenery.Part(1700, Scenery.Height), c => Edge(c, hour));
        bundle.Preview();
    }

    static void Sky(SKCanvas canvas, Hour hour)
    {
        Scenery.Sky(canvas, Paint.Rgb(hour.Sky), Paint.Rgb(hour.Low), Paint.Rgb(hour.Light), X, 430, 700);
        // Only rows with Night above .3 get stars: colosseum, league6 and league7. They go between
        // the sky and the clouds, so the clouds pass in front.
        if (hour.Night > .3f)
            Scenery.Stars(canvas, 90, 330, 3);
        var shade = Paint.Mix(Paint.Rgb(hour.Sky), Paint.Rgb(hour.Low), .35f);
        Scenery.Cloud(canvas, 260, 270, 420, Paint.Rgb(hour.Low), shade, 5, .7f);
        Scenery.Cloud(canvas, 1140, 236, 380, Paint.Rgb(hour.Low), shade, 8, .7f);
    }

    /// <summary>One ring of the bowl: the far side of an ellipse that closes around the viewer.</summary>
    static SKPath Ring(float rise, float reach) => Shapes.Oval(X, Floor + 560 - rise * .16f, 1040 + reach, 560 + rise * .84f);

    static void Bowl(SKCanvas canvas, Hour hour)
    {
        SKColor stone = Paint.Rgb(hour.Stone), air = Paint.Rgb(hour.Air), light = Paint.Rgb(hour.Light);
        Arcade(canvas, hour, stone, air);
        const int Tiers = 6;
        // One generator serves all tiers. A place uses one number when it is empty and four when
        // it is taken, so a different Crowd value changes the whole pattern, not just how full it
        // is.
        var random = new Random(14);
        // The loop must run downwards. Whole ovals are filled, so a larger tier painted later
        // would bury the smaller ones.
        for (int tier = Tiers; tier >= 1; tier--)
        {
            // Tier 6 peaks at 358 and tier 5 at 385. The riser sits 9 lower than its seat, so of
            // those 27 units 9 remain as lit seat and 18 as dark riser.
            float rise = tier * 27, distance = tier / (float)Tiers;
            var tone = Paint.Mix(stone, air, distance * .35f);
            using var seat = Ring(rise, tier * 30);
            canvas.Fill(seat, tone.Lighter(.26f));
            canvas.Rim(seat, SKColors.White.Fade(.5f), 2, 0, 3);
            using var riser = Ring(rise - 9, tier * 30 - 6);
            canvas.Fill(riser, Paint.Across(0, Scenery.Width, tone.Darker(.42f), tone.Darker(.16f), tone.Darker(.42f)));
            Crowd(canvas, hour, rise, distance, random);
            canvas.Inside(riser, () =>
            {
                for (int i = -14; i <= 14; i++)
                {
                    // Odd tiers are shifted by 2 degrees, about half the 4.1 between joints, so
                    // the joints are staggered like masonry. The lean of i * .7 grows from nothing
                    // in the middle to 9.8 at the ends.
                    var foot = On(rise - 9, i * 4.1f + tier % 2 * 2);
                    using var joint = Shapes.Build(b => { b.MoveTo(foot.X, foot.Y + 2); b.LineTo(foot.X + i * .7f, foot.Y + 19); });
                    canvas.Line(joint, tone.Darker(.6f).Fade(.35f), 2);
                }
            });
        }
        Sand(canvas, hour, light);
    }

    /// <summary>
    /// Turns an angle into a point on the far side of a ring, with 0 degrees at the peak: On(236,
    /// 0) has y 284. The factor 1.35 spreads the points, so 46 degrees already reaches .97 of the
    /// half width.
    /// </summary>
    static SKPoint On(float rise, float degrees)
    {
        float a = degrees * MathF.PI / 180, x = MathF.Sin(a) * 1.35f;
        // Without the limit, angles past about 48 degrees would put a negative number under the
        // root and give NaN. It takes hold from about 47 degrees, which the outermost arches, at
        // 48.6, do reach.
        x = Math.Clamp(x, -.99f, .99f);
        return new(X + x * 1040, Floor + 560 - rise * .16f - MathF.Sqrt(1 - x * x) * (560 + rise * .84f));
    }

    static void Arcade(SKCanvas canvas, Hour hour, SKColor stone, SKColor air)
    {
        var wall = Paint.Mix(stone, air, .42f);
        // Three nested ovals, peaking at 252, 266 and 272, leave a pale band and a thin dark
        // cornice above the wall.
        using var ring = Ring(268, 230);
        canvas.Fill(ring, Paint.Down(250, 420, wall.Lighter(.16f), wall.Darker(.12f)));
        canvas.Rim(ring, SKColors.White.Fade(.5f), 2, 0, 5);
        using (var cornice = Ring(254, 222))
        {
            canvas.Fill(cornice, wall.Darker(.3f));
            using var below = Ring(248, 220);
            canvas.Fill(below, Paint.Down(250, 430, wall, wall.Darker(.2f)));
        }
        for (int i = -9; i <= 9; i++)
        {
            // The middle arch runs from y 284 to 362. Tier 6 peaks at 358 and is painted later, so
            // it hides the arch's foot.
            var p = On(236, i * 5.4f);
            using var arch = Shapes.Build(b =>
            {
                b.MoveTo(p.X - 22, p.Y + 78);
                b.LineTo(p.X - 22, p.Y + 22);
                b.ArcTo(new SKRect(p.X - 22, p.Y, p.X + 22, p.Y + 44), 180, 180, false);
                b.LineTo(p.X + 22, p.Y + 78);
                b.Close();
            });
            // The outline goes first so that the fill covers the part inside the arch and leaves
            // only a border around it.
            canvas.Line(arch, wall.Lighter(.3f), 7);
            canvas.Fill(arch,
                Paint.Down(p.Y, p.Y + 78, Paint.Mix(Paint.Rgb(hour.Sky), Paint.Ink, .35f + hour.Night * .5f), Paint.Mix(Paint.Rgb(hour.Light), wall, .35f)));
            canvas.Rim(arch, Paint.Ink.Fade(.5f), 6, 5, 5);
        }
    }

    /// <summary>Round heads in the seats, dim enough to stay behind the game.</summary>
    static void Crowd(SKCanvas canvas, Hour hour, float rise, float distance, Random random)
    {
        SKColor[] coats = [Paint.Rgb(0xE8695C), Paint.Rgb(0x6CC072), Paint.Rgb(0x5FA8E8), Paint.Rgb(0xF0C054), Paint.Rgb(0xA478DC), Paint.Rgb(0xF2E6D8)];
        SKColor[] skins = [Paint.Rgb(0xF2C8A0), Paint.Rgb(0xC98D62), Paint.Rgb(0x8A5A3E), Paint.Rgb(0xE0AC80)];
        // Gives 60 places to a tier. The range stays within the limit in On even with the shift of
        // up to .6 degrees, so heads do not pile up at the ends.
        for (float degrees = -46; degrees < 46; degrees += 1.55f)
        {
            if (random.NextSingle() > hour.Crowd)
                continue;
            var p = On(rise - 6, degrees + random.NextSingle() * .6f);
            float size = 9.5f - distance * 2;
            // The share of air grows with distance and night: about .34 for the nearest tier in
            // league1, about .66 for the farthest in league7.
            SKColor Seen(SKColor color) => Paint.Mix(color, Paint.Rgb(hour.Air), .30f + distance * .22f + hour.Night * .25f);
            using var coat = Shapes.Box(p.X - size, p.Y - size * .6f, size * 2, size * 2, size * .8f);
            canvas.Fill(coat, Seen(coats[random.Next(coats.Length)]));
            using var head = Shapes.Circle(p.X, p.Y - size * 1.2f, size * .72f);
            canvas.Fill(head, Seen(skins[random.Next(skins.Length)]));
        }
    }

    static void Sand(SKCanvas canvas, Hour hour, SKColor light)
    {
        var sand = Paint.Rgb(hour.Sand);
        using (var wall = Ring(14, 4))
            canvas.Fill(wall,
                Paint.Across(0, Scenery.Width, Paint.Rgb(hour.Stone).Darker(.55f), Paint.Rgb(hour.Stone).Darker(.35f), Paint.Rgb(hour.Stone).Darker(.55f)));
        // This oval peaks at 530 and the wall behind it at 506, so a dark band 24 high shows
        // between seats and sand. The oval also ends near y 1633, and the box is joined to it to
        // carry the floor down to the bottom and out to the sides.
        using var edge = Ring(-10, -8);
        using var low = Shapes.Box(-20, Floor + 500, Scenery.Width + 40, Scenery.Height, 0);
        using var floor = Shapes.Together(edge, low);
        canvas.Fill(floor, Paint.Down(Floor, Scenery.Height, sand.Lighter(.2f), sand, Paint.Mix(sand, Paint.Rgb(hour.Air), .3f).Darker(.12f),
            Paint.Mix(sand, Paint.Rgb(hour.Air), .4f).Darker(.45f)));
        canvas.Rim(floor, Paint.Ink.Fade(.5f), 16, 0, 16);
        canvas.Inside(floor, () =>
        {
            Scenery.Grain(canvas, floor, .07f, .04f, .12f, 4);
            // Rings inlaid in the floor, polished by many feet.
            foreach (var (half, width) in ((float, float)[])[(660, 26), (590, 8)])
            {
                using var ring = Shapes.Oval(X, 1180, half, half * .8f);
                canvas.Line(ring, sand.Darker(.35f).Fade(.4f), width);
                using var lit = ring.Moved(0, 4);
                canvas.Line(lit, SKColors.White.Fade(.16f), width * .3f);
            }
        });
        canvas.Fill(floor, Paint.Round(X, 760, 820, light.Fade(.42f), light.Fade(.16f), light.Fade(0)));
        Scenery.Shade(canvas, 1250, Paint.Mix(Paint.Rgb(hour.Sky), Paint.Ink, .72f), .62f);
    }

    static void Lanterns(SKCanvas canvas, Hour hour)
    {
        var light = Paint.Rgb(hour.Light);
        for (int line = 0; line < hour.Lanterns; line++)
        {
            bool left = line % 2 == 0;
            float drop = 120 + line / 2 * 60;
            SKPoint from = new(left ? -20 : Scenery.Width + 20, drop + 60), to = new(left ? 700 + line * 26 : 740 - line * 26, -20);
            SKPoint At(float t) => new(from.X + (to.X - from.X) * t, from.Y + (to.Y - from.Y) * t + 430 * t * (1 - t));
            using var rope = Shapes.Build(b => { b.MoveTo(from); for (int i = 1; i <= 30; i++) b.LineTo(At(i / 30f)); });
            canvas.Line(rope, Paint.Rgb(0x4A2E2A), 5);
            foreach (float t in (float[])[.3f, .52f, .76f])
            {
                var p = At(t);
                float size = 92 - line * 4;
                using var glow = Shapes.Circle(p.X, p.Y + size * .6f, size * 1.25f);
                // The glow is painted before the lamp so it stays behind it. Its centre strength
                // runs from .5 by day to .775 in league7.
                canvas.Fill(glow, Paint.Round(p.X, p.Y + size * .6f, size * 1.25f, light.Fade(.5f + hour.Night * .5f), light.Fade(.12f), light.Fade(0)));
                Scenery.Put(canvas, "1f3ee", p.X, p.Y + size + 4, size, shadow: false, turn: (t - .5f) * 14);
            }
        }
    }

    /// <summary>Two broken columns at the corners, out of focus.</summary>
    static void Edge(SKCanvas canvas, Hour hour)
    {
        var stone = Paint.Mix(Paint.Rgb(hour.Stone), Paint.Rgb(hour.Air), .3f).Darker(.25f);
        canvas.Layer(() =>
        {
            foreach (var (x, top, half) in ((float, float, float)[])[(196, 1990, 60), (1250, 1950, 64)])
            {
                // The shaft runs 20 past the lower border so that its rounded, blurred end stays
                // out of view.
                using var shaft = Shapes.Polygon(6, new(x - half, Scenery.Height + 20), new(x - half, top + 60), new(x - half * .3f, top + 16),
                    new(x + half * .2f, top + 48), new(x + half, top), new(x + half, Scenery.Height + 20));
                canvas.Fill(shaft, Paint.Across(x - half, x + half, stone.Darker(.35f), stone.Lighter(.3f), stone, stone.Darker(.5f)));
                canvas.Inside(shaft, () =>
                {
                    // Gives six grooves, from -.75 to .75. The limit of .8 leaves room for
                    // rounding, which could otherwise drop the last one.
                    for (float groove = -.75f; groove <= .8f; groove += .3f)
                    {
                        using var line = Shapes.Box(x + groove * half, top, half * .07f, 600, 4);
                        canvas.Fill(line, Paint.Ink.Fade(.28f));
                    }
                });
                canvas.Rim(shaft, SKColors.White.Fade(.5f), 4, 0, 7);
            }
        }, filter: SKImageFilter.CreateBlur(2.5f, 2.5f));
    }
}
