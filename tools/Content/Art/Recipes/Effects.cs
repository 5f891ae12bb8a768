/*
 * Draws the small sprites for particles and glows, in three groups that Fill runs one after the
 * other: lights, rings and things. Each sprite is painted by a callback onto a canvas of the size
 * given beside its name, and its coordinates are pixels of that canvas. Ball and Ray are the
 * shared painters for round glows and pointed rays. Most shapes stop short of the canvas edge or
 * fade to nothing there, which avoids a hard cut around the picture.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>Small pictures for particles, beams and glows. The white ones take any tint.</summary>
static class Effects
{
    public static Recipe[] Recipes => [new("ui/effects/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        Lights(bundle);
        Rings(bundle);
        Things(bundle);
    }

    static void Lights(Bundle bundle)
    {
        var white = SKColors.White;
        // The second 128 is the radius, not a y position. The colours run from the middle
        // outwards, and the last is fully clear, so the glow ends without a rim.
        bundle.Sprite("Glow", 256, 256, c => Ball(c, 128, 128, white, white.Fade(.55f), white.Fade(.18f), white.Fade(.04f), white.Fade(0)));
        bundle.Sprite("Dot", 64, 64, c => Ball(c, 32, 31, white, white, white.Fade(.75f), white.Fade(0)));
        bundle.Sprite("Flare", 256, 256, c =>
        {
            Ball(c, 128, 90, white.Fade(.8f), white.Fade(.2f), white.Fade(0));
            // Ray points both ways from the middle, so four entries give eight points: long ones
            // at 0 and 90 degrees, short ones on the diagonals.
            foreach (var (turn, length) in ((float, float)[])[(0, 124), (90, 124), (45, 70), (135, 70)])
                Ray(c, 128, 128, length, 9, turn);
        });
        bundle.Sprite("Spark", 96, 96, c =>
        {
            Ball(c, 48, 40, white.Fade(.7f), white.Fade(.15f), white.Fade(0));
            using var star = Shapes.Star(48, 48, 45, 7, 4, 0, 1);
            c.Fill(star, white);
        });
        bundle.Sprite("Streak", 48, 256, c =>
        {
            // The outline is widest at y 56 and tapers to a narrow tail. It keeps 6 pixels free on
            // either side, which gives the blur room to spread.
            using var line = Shapes.Polygon(10, new(24, 2), new(42, 56), new(26, 254), new(22, 254), new(6, 56));
            c.Layer(() => c.Fill(line, Paint.Down(0, 256, white, white.Fade(.7f), white.Fade(0))), filter: SKImageFilter.CreateBlur(2.5f, 2.5f));
        });
        bundle.Sprite("Beam", 96, 64, c =>
        {
            using var band = Shapes.Box(0, 0, 96, 64, 0);
            // The colours change only from top to bottom and the box fills the full width, so the
            // beam can be stretched or repeated sideways without a seam.
            c.Fill(band, Paint.Down(0, 64, white.Fade(0), white.Fade(.35f), white, white, white.Fade(.35f), white.Fade(0)));
        });
        bundle.Sprite("Rays", 640, 640, c =>
        {
            for (int i = 0; i < 12; i++)
            {
                // Wedges are 12 degrees wide and start every 30, which leaves gaps of 18; i = 1
                // covers 24 to 36. Their outer ends at 460 lie beyond the corners, about 453 away,
                // so the visible end comes from the gradient, which is clear at 318.
                using var ray = Shapes.Build(b =>
                {
                    b.MoveTo(320, 320);
                    b.LineTo(Shapes.Around(320, 320, 460, i * 30 - 6));
                    b.LineTo(Shapes.Around(320, 320, 460, i * 30 + 6));
                    b.Close();
                });
                c.Fill(ray, Paint.Round(320, 320, 318, white.Fade(.85f), white.Fade(.4f), white.Fade(0)));
            }
        });
        bundle.Sprite("Cone", 256, 512, c =>
        {
            using var cone = Shapes.Polygon(4, new(104, 4), new(152, 4), new(250, 506), new(6, 506));
            // The blur is 6 across and 2 down, which softens the slanted sides more than the two
            // ends.
            c.Layer(() => c.Fill(cone, Paint.Down(0, 512, white.Fade(.8f), white.Fade(.25f), white.Fade(0))), filter: SKImageFilter.CreateBlur(6, 2));
        });
        bundle.Sprite("Vignette", 256, 256, c =>
        {
            using var all = Shapes.Box(0, 0, 256, 256, 0);
            // The radius of 182 just passes the corners, about 181 from the middle, so the darkest
            // ink falls there and the centre stays clear.
            c.Fill(all, Paint.Round(128, 128, 182, Paint.Ink.Fade(0), Paint.Ink.Fade(0), Paint.Ink.Fade(.35f), Paint.Ink.Fade(.9f)));
        });
    }

    static void Rings(Bundle bundle)
    {
        var white = SKColors.White;
        bundle.Sprite("Ring", 256, 256, c => { using var r = Shapes.Circle(128, 128, 112); c.Line(r, white.Fade(.5f), 16, 6); c.Line(r, white, 8); });
        bundle.Sprite("Ring_Soft", 256, 256, c =>
        {
            using var ring = Shapes.Circle(128, 128, 127);
            // Colours and positions pair up by index and must stay equal in number. The ring is
            // clear up to radius 70, strongest near 112, where Ring has its line, and clear again
            // at 127.
            c.Fill(ring, SKShader.CreateRadialGradient(new(128, 128), 127, [white.Fade(0), white.Fade(0), white.Fade(.9f), white.Fade(0)],
                [0, .55f, .88f, 1], SKShaderTileMode.Clamp));
        });
        bundle.Sprite("Ground_Ring", 320, 128, c => { using var r = Shapes.Oval(160, 64, 142, 48); c.Line(r, white.Fade(.55f), 14, 6); c.Line(r, white, 6); });
        bundle.Sprite("Ground_Shadow", 256, 96, c => { using var r = Shapes.Oval(128, 48, 96, 26); c.Soft(r, Paint.Ink.Fade(.75f), 10); });
        bundle.Sprite("Target", 256, 256, c =>
        {
            using var ring = Shapes.Circle(128, 128, 84);
            // The whole mark is drawn in ink first and then in narrower white. With both colours
            // in one pass, the ink of the ticks would cut across the white ring. Widths of 22 and
            // 12 leave 5 pixels of ink on each side of the ring.
            for (int pass = 0; pass < 2; pass++)
            {
                var color = pass == 0 ? Paint.Ink : white;
                c.Line(ring, color, pass == 0 ? 22 : 12);
                for (int i = 0; i < 4; i++)
                {
                    using var tick = Shapes.Build(b => { b.MoveTo(Shapes.Around(128, 128, 62, i * 90)); b.LineTo(Shapes.Around(128, 128, 112, i * 90)); });
                    c.Line(tick, color, pass == 0 ? 24 : 13);
                }
            }
        });
    }

    static void Things(Bundle bundle)
    {
        var white = SKColors.White;
        bundle.Sprite("Smoke", 192, 192, c =>
        {
            (float X, float Y, float R)[] puffs = [(96, 108, 52), (56, 112, 32), (138, 114, 34), (72, 74, 36), (122, 72, 32)];
            // The puffs overlap, so opacity and blur go on the layer around them. Set on each
            // circle, they would make the overlaps denser and show the seams.
            c.Layer(() =>
            {
                foreach (var (x, y, r) in puffs)
                {
                    using var puff = Shapes.Circle(x, y, r);
                    // The gradient's centre sits up and to the left of the puff's own, so the
                    // shade gathers at the lower right. For r = 52 it moves by 15.6 and 26.
                    c.Fill(puff, Paint.Round(x - r * .3f, y - r * .5f, r * 1.5f, white, white, Paint.Rgb(0xB9B4CC)));
                }
            }, .8f, SKImageFilter.CreateBlur(7, 7));
        });
        bundle.Sprite("Puff", 128, 128, c => Ball(c, 64, 60, white.Fade(.75f), white.Fade(.6f), white.Fade(.3f), white.Fade(0)));
        void Leaf(string name, SKColor light, SKColor deep) => bundle.Sprite(name, 80, 80, c =>
        {
            c.RotateDegrees(38, 40, 40);
            using var leaf = Shapes.Build(b => { b.MoveTo(40, 4); b.CubicTo(66, 22, 62, 56, 40, 74); b.CubicTo(18, 56, 14, 22, 40, 4); });
            c.Fill(leaf, Paint.Across(16, 64, light, deep));
            // The vein ends at y 76, two pixels past the leaf's tip, and so shows as a short
            // stalk.
            using var vein = Shapes.Build(b => { b.MoveTo(40, 12); b.LineTo(40, 76); });
            c.Line(vein, deep.Darker(.35f).Fade(.7f), 2.5f);
        });
        Leaf("Leaf", Paint.Rgb(0xA6F06A), Paint.Rgb(0x2FA03A));
        Leaf("Petal", Paint.Rgb(0xFFD6E8), Paint.Rgb(0xF27FB0));
        // The canvas is 16 larger than the icon, leaving 8 on each side for the soft glow: size 80
        // gives 96, and 160 gives 176.
        void Tinted(string name, string icon, float size = 80) => bundle.Sprite(name, (int)size + 16, (int)size + 16, c =>
        {
            using var raw = Source.Icon(icon);
            using var path = raw.Fit(SKRect.Create(8, 8, size, size));
            c.Soft(path, white.Fade(.45f), 3);
            c.Fill(path, white);
        });
        Tinted("Flame", "flame");
        Tinted("Drop", "drop");
        Tinted("Snowflake", "snowflake-2");
        Tinted("Feather", "feather");
        Tinted("Heart", "hearts");
        Tinted("Shard", "crystal-growth");
        Tinted("Claw", "triple-scratches", 160);
        Tinted("Slash", "quick-slash", 160);
        bundle.Sprite("Confetti", 40, 56, c => { using var s = Shapes.Box(8, 6, 24, 44, 4); c.Fill(s, Paint.Down(6, 50, white, white, Paint.Rgb(0xD0D0DC))); });
        bundle.Sprite("Soap", 96, 96, c =>
        {
            using var ball = Shapes.Circle(48, 48, 42);
            // Opacity grows towards the rim, so the middle of the bubble stays almost see-through.
            c.Fill(ball, Paint.Round(48, 48, 42, white.Fade(.05f), white.Fade(.08f), white.Fade(.5f)));
            c.Line(ball, white.Fade(.8f), 2.5f);
            using var light = Shapes.Oval(34, 30, 9, 6);
            c.Fill(light, white);
        });
    }

    /// <summary>
    /// One number serves as both x and y of the centre, so this suits square canvases with the glow
    /// in the middle.
    /// </summary>
    static void Ball(SKCanvas canvas, float middle, float radius, params SKColor[] colors)
    {
        using var ball = Shapes.Circle(middle, middle, radius);
        canvas.Fill(ball, Paint.Round(middle, middle, radius, colors));
    }

    /// <summary>
    /// Length and width are measured from the centre, so 124 and 9 give a ray 248 long and 18
    /// across. The corners are visited in order around the shape, which keeps the outline from
    /// crossing itself.
    /// </summary>
    static void Ray(SKCanvas canvas, float x, float y, float length, float width, float turn)
    {
        using var ray = Shapes.Build(b =>
        {
            b.MoveTo(Shapes.Around(x, y, length, turn));
            b.LineTo(Shapes.Around(x, y, width, turn + 90));
            b.LineTo(Shapes.Around(x, y, length, turn + 180));
            b.LineTo(Shapes.Around(x, y, width, turn - 90));
            b.Close();
        });
        canvas.Fill(ray, Paint.Round(x, y, length, SKColors.White, SKColors.White.Fade(.5f), SKColors.White.Fade(0)));
    }
}
