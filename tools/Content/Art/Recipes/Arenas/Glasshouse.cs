/*
 * Paints the inside of a greenhouse in four layers: the vault with the sky behind it, the garden,
 * and blurred fronds above and pots below as near frames. Garden works from back to front, with
 * one Hedge behind and one before the first palms, and Path then covers the feet of both. Ironwork
 * is drawn twice, a broad dark line and a narrow pale one on top. Hedge and Path draw from
 * generators with fixed seeds, so they repeat as long as the number and order of draws stay the
 * same.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>The Glasshouse: warm, green and dripping. The parrots repeat everything, mostly the scores.</summary>
static class Glasshouse
{
    static readonly SKColor leaf = Paint.Rgb(0x2F7D4F), light = Paint.Rgb(0xF4FFE0), air = Paint.Rgb(0xC4EACB),
        frame = Paint.Rgb(0xF0F7EE), iron = Paint.Rgb(0x5C9C88);

    public static Recipe Recipe => new("arenas/glasshouse/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 760), Vault, detail: .75f);
        bundle.Layer("Far", Scenery.Part(200, Scenery.Height), Garden);
        bundle.Layer("Near_Top", Scenery.Part(0, 520), Fronds);
        bundle.Layer("Near", Scenery.Part(1740, Scenery.Height), Pots);
        bundle.Preview();
    }

    static void Vault(SKCanvas canvas)
    {
        Scenery.Sky(canvas, Paint.Rgb(0x84CFC0), Paint.Rgb(0xDDF6DC), light, 820, 300, 800);
        // The clouds have to come before the ironwork, as they are seen through the glass.
        Scenery.Cloud(canvas, 500, 300, 360, SKColors.White, Paint.Rgb(0xC4E8DC), 4, .7f);
        Scenery.Cloud(canvas, 980, 250, 300, SKColors.White, Paint.Rgb(0xC4E8DC), 6, .7f);
        // Ribs meet at the far end; rings tie them together.
        for (int ring = 0; ring < 5; ring++)
        {
            // The arches grow towards the viewer. The first is 250 to each side with its top at
            // 260; the fifth is 670 to each side and peaks at about -68, above the picture.
            float grow = 1 + ring * .42f, half = 250 * grow, top = 330 - 150 * (grow - 1) * 1.3f - 70;
            using var arch = Shapes.Build(b =>
            {
                b.MoveTo(720 - half, 700);
                b.LineTo(720 - half, top + half * .8f);
                // The oval's centre lies at top + half * .8, just where the upright ends, so the
                // half turn from left over the top to right joins both sides without a kink.
                b.ArcTo(new SKRect(720 - half, top, 720 + half, top + half * 1.6f), 180, 180, false);
                b.LineTo(720 + half, 700);
            });
            // The pale line is narrower, so a dark edge remains on both sides: 4.5 pixels on the
            // first arch.
            canvas.Line(arch, iron, 13 + ring * 3);
            canvas.Line(arch, frame, 4 + ring * 1.5f);
        }
        for (int rib = -5; rib <= 5; rib++)
        {
            float turn = rib * 17;
            var near = Shapes.Around(0, 0, 1, turn);
            // The outer point is five times as far as the inner one on both axes, so a rib points
            // straight away from 720, 460. Eleven of them fan out from -85 to 85 degrees.
            using var line = Shapes.Build(b => { b.MoveTo(720 + near.X * 250, 460 + near.Y * 200); b.LineTo(720 + near.X * 1250, 460 + near.Y * 1000); });
            canvas.Line(line, iron, 10);
            canvas.Line(line, frame, 3);
        }
        Scenery.Beams(canvas, 980, -40, SKColors.White, .26f, 176, 192, 208, 224);
    }

    static void Garden(SKCanvas canvas)
    {
        Hedge(canvas, 470, 70, Paint.Mix(Paint.Rgb(0x6FBF7C), air, .45f), 5);
        foreach (var (x, foot, height) in ((float, float, float)[])[(520, 500, 190), (900, 500, 210), (640, 490, 130)])
            Scenery.Put(canvas, "1f334", x, foot, height, air, .4f, shadow: false);
        // This hedge takes less air than the one behind it, .2 against .45, and hides the feet of
        // the distant palms.
        Hedge(canvas, 512, 76, Paint.Mix(Paint.Rgb(0x4DA862), air, .2f), 8);
        foreach (var (x, foot, height, mirrored) in ((float, float, float, bool)[])[(250, 556, 330, false),
            (1180, 560, 350, true), (360, 540, 210, true), (1066, 540, 220, false)])
            Scenery.Put(canvas, "1f334", x, foot, height, air, .14f, mirrored: mirrored);
        Path(canvas);
        foreach (var (figure, x, foot, height, mirrored) in ((string, float, float, float, bool)[])
            [("1fab4", 236, 636, 110, false), ("1f33a", 322, 610, 66, false), ("1fab4", 1226, 640, 116, true),
                ("1f33a", 1130, 612, 62, false), ("1f99c", 430, 560, 74, false), ("1f99c", 1012, 566, 80, true)])
            Scenery.Put(canvas, figure, x, foot, height, air, .06f, mirrored: mirrored);
    }

    /// <summary>Leaves upon leaves.</summary>
    static void Hedge(SKCanvas canvas, float foot, float height, SKColor color, int seed)
    {
        var random = new Random(seed);
        for (int layer = 0; layer < 3; layer++)
            for (float x = -30; x < Scenery.Width + 40; x += height * .42f)
            {
                // Three rows step down from back to front. With foot 512 and height 76 they start
                // at 455, 481 and 507, before chance lowers them by up to 15.
                float r = height * (.36f + random.NextSingle() * .24f), y = foot - height * (.75f - layer * .34f) + random.NextSingle() * height * .2f;
                using var bush = Shapes.Circle(x + random.Next(-9, 9), y, r);
                // The back row mixes in the most light, .5 to .9, and the front row the least, 0
                // to .4, so the hedge is bright on top and deep below.
                var tone = Paint.Mix(color.Darker(.30f), color.Lighter(.18f), (2 - layer) / 2f * .5f + random.NextSingle() * .4f);
                canvas.Fill(bush, Paint.Round(x - r * .2f, y - r * .5f, r * 1.5f, tone.Lighter(.35f), tone, tone.Darker(.3f)));
            }
        // A dark band closes the lower part of the hedge. Bushes that hang below it are covered by
        // what Garden paints next.
        using var hollow = Shapes.Box(-20, foot - height * .2f, Scenery.Width + 40, height * .5f, 0);
        canvas.Fill(hollow, color.Darker(.35f));
    }

    static void Path(SKCanvas canvas)
    {
        const float Top = 524;
        using var ground = Shapes.Box(-20, Top, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Fill(ground, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xE4F2D0), Paint.Rgb(0xA8CFA4), Paint.Rgb(0x5C9478), Paint.Rgb(0x1E4E48)));
        canvas.Inside(ground, () =>
        {
            var random = new Random(18);
            Scenery.Floor(.15f, .15f, (tile, column, row, far) =>
            {
                // The sum is taken before the &, so this is a chessboard: neighbours in a row or a
                // column differ.
                bool dark = (column + row & 1) == 0;
                canvas.Fill(tile, (dark ? Paint.Rgb(0x2F7D5F) : SKColors.White).Fade((dark ? .20f : .13f) * (1 - far * .5f)));
                // The joints thin out from 8 pixels close by to 1 at the far end, and fade as
                // well.
                canvas.Line(tile, Paint.Rgb(0x2C6A4A).Fade(.42f * (1 - far * .7f)), 7 * (1 - far) + 1);
                // One number is drawn for each tile whether moss grows or not; about one in 16
                // gets some.
                if (random.Next(16) == 0)
                {
                    // The moss is measured from the drawn tile, so it shrinks with distance. The
                    // added .5 keeps the blur from vanishing on the flattest tiles.
                    var p = tile.Bounds;
                    using var moss = Shapes.Oval(p.MidX, p.MidY, p.Width * .3f, p.Height * .2f);
                    canvas.Soft(moss, Paint.Rgb(0x7CC46A, 110), p.Height * .07f + .5f);
                }
            }, Top - 50, 20);
            Scenery.Grain(canvas, ground, .07f, .02f, .05f, 5);
        });
        canvas.Fill(ground, Paint.Round(760, Top + 50, 680, light.Fade(.65f), light.Fade(.2f), light.Fade(0)));
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x06302C), .58f);
    }

    /// <summary>
    /// One layer holds the ten fronds, so they are blurred once as a group and their crossings stay
    /// whole. The angles on the right mirror those on the left: 95 becomes 265.
    /// </summary>
    static void Fronds(SKCanvas canvas) => canvas.Layer(() =>
    {
        foreach (var (x, y, turns, length) in ((float, float, float[], float)[])[(60, 30, [95, 115, 135, 155, 175], 400),
            (1380, 30, [185, 205, 225, 245, 265], 400)])
            foreach (float turn in turns)
                Frond(canvas, x, y, turn, length);
    }, filter: SKImageFilter.CreateBlur(1.5f, 1.5f));

    static void Frond(SKCanvas canvas, float x, float y, float turn, float length)
    {
        // The sag grows with the square of t: 22.5 halfway and 90 at the end. Leaflets and stem
        // both take their points from here, which keeps them joined.
        SKPoint At(float t) { var p = Shapes.Around(x, y, length * t, turn); return new(p.X, p.Y + t * t * 90); }
        for (int i = 3; i < 22; i++)
        {
            // The sine makes the leaflets longest near the middle. At length 400 they go from
            // about 62 at the first to 96 and down to about 31 at the last.
            float t = i / 22f, size = length * .24f * MathF.Sin(t * MathF.PI * .82f + .35f);
            var p = At(t);
            foreach (int side in (int[])[-1, 1])
            {
                // The curve leaves at 28 degrees from the stem and ends at 52, so a leaflet bows
                // outwards; its tip hangs by .16 of its size.
                var tip = Shapes.Around(p.X, p.Y, size, turn + side * 52);
                var bend = Shapes.Around(p.X, p.Y, size * .55f, turn + side * 28);
                using var leaflet = Shapes.Build(b =>
                {
                    b.MoveTo(p);
                    b.QuadTo(bend.X, bend.Y, tip.X, tip.Y + size * .16f);
                    b.QuadTo(p.X, p.Y + size * .12f, p.X, p.Y);
                    b.Close();
                });
                canvas.Fill(leaflet, Paint.Stops(p, tip, (0, side > 0 ? Paint.Rgb(0x1E6A42) : leaf), (1, Paint.Rgb(0x7CCB6E))));
            }
        }
        // The stem comes last to cover the points where the leaflets start.
        using var stem = Shapes.Build(b => { b.MoveTo(x, y); for (int i = 1; i <= 12; i++) b.LineTo(At(i / 12f)); });
        canvas.Line(stem, Paint.Rgb(0x9CDB8A), 4);
    }

    static void Pots(SKCanvas canvas)
    {
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1fab4", 170, 2164, 250, 0), ("1f33a", 262, 2180, 110, 0), ("1f33a", 1214, 2176, 120, 0), ("1fab4", 1312, 2164, 260, 0)])
            Scenery.Put(canvas, figure, x, foot, height, Paint.Rgb(0x06302C), .26f, 4, turn: turn);
    }
}
