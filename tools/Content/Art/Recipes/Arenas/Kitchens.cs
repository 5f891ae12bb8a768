/*
 * Paints a kitchen in layers for the bundle named in Recipe: the lit wall, steam, range and floor,
 * the rail with its pans, and food in the corners. Fill registers them in that order and then asks
 * for a preview. Wall, Floor and Rail place things with absolute numbers and leave the shapes to
 * Window, Oven, Shelf, Pot, Pan and Ladle. Some numbers have to agree between painters, as the
 * oven positions in Wall do with the firelight in Floor, and the pots in Floor with the sources in
 * Steam. The copper tone and Shine are shared, so the metal stays alike.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book.Arenas;

/// <summary>Copper Kitchens: hot and hurried. Ovens glow, pans hang in order of size, and the ladles are a choir.</summary>
static class Kitchens
{
    static readonly SKColor brick = Paint.Rgb(0x8C3B1F), copper = Paint.Rgb(0xE0813F), light = Paint.Rgb(0xFFCF8A);

    public static Recipe Recipe => new("arenas/kitchens/textures.hd", Fill);

    static void Fill(Bundle bundle)
    {
        bundle.Layer("Sky", Scenery.Part(0, 760), Wall);
        bundle.Layer("Drift", Scenery.Part(120, 620), Steam, detail: .5f);
        bundle.Layer("Far", Scenery.Part(300, Scenery.Height), Floor);
        bundle.Layer("Near_Top", Scenery.Part(0, 440), Rail);
        bundle.Layer("Near", Scenery.Part(1720, Scenery.Height), Corner);
        bundle.Preview();
    }

    /// <summary>
    /// Works from the back forward: plain gradient, bricks, then window, ovens and shelf. The wall
    /// shape is filled a second time at the end, so the warm light falls on the fittings as well as
    /// on the bricks.
    /// </summary>
    static void Wall(SKCanvas canvas)
    {
        using var wall = Shapes.Box(-20, -20, Scenery.Width + 40, 800, 0);
        canvas.Fill(wall, Paint.Down(0, 560, Paint.Rgb(0x5A2216), Paint.Rgb(0xA34C28), Paint.Rgb(0xB9602F)));
        var random = new Random(8);
        for (int row = 0; row < 20; row++)
            for (int column = -1; column < 15; column++)
            {
                float x = column * 104 + row % 2 * 52, y = row * 38;
                using var stone = Shapes.Box(x + 3, y + 3, 98, 32, 7);
                // Bricks tint the gradient instead of replacing it, at .06 to .18 opacity, so the
                // wall keeps its change of colour from top to bottom.
                canvas.Fill(stone, (random.Next(2) == 0 ? Paint.Rgb(0xE89058) : Paint.Rgb(0x3A120C)).Fade(.06f + random.NextSingle() * .12f));
                canvas.Rim(stone, Paint.Rgb(0xFFC08A).Fade(.16f), 1.5f, 0, 2);
            }
        Window(canvas, 720, 176, 150);
        Oven(canvas, 330, 476, 250);
        Oven(canvas, 1110, 476, 250);
        Shelf(canvas, 560, 880, 416);
        canvas.Fill(wall, Paint.Round(720, 380, 900, light.Fade(.22f), light.Fade(.07f), light.Fade(0)));
    }

    static void Window(SKCanvas canvas, float x, float top, float half)
    {
        using var arch = Shapes.Build(b =>
        {
            b.MoveTo(x - half, top + 190);
            b.LineTo(x - half, top + half * .7f);
            // The rectangle is a square of side 2 * half, centred at top + half * .7, exactly
            // where the left side ends. The half turn therefore meets both sides without a kink.
            // With top 176 and half 150 the crown is at y 131.
            b.ArcTo(new SKRect(x - half, top - half * .3f, x + half, top + half * 1.7f), 180, 180, false);
            b.LineTo(x + half, top + 190);
            b.Close();
        });
        canvas.Soft(arch, light.Fade(.9f), 44);
        // Both frame strokes are centred on the outline, and the fill that follows covers their
        // inner halves. What remains is a 7.5 wide light frame with a dark edge reaching 13 out.
        canvas.Line(arch, Paint.Rgb(0x4A1C10), 26);
        canvas.Line(arch, Paint.Rgb(0xD98A52), 15);
        canvas.Fill(arch, Paint.Down(top - 40, top + 190, Paint.Rgb(0xFFF6DC), Paint.Rgb(0xFFD890), Paint.Rgb(0xFFB45E)));
        // Hills and bars are drawn larger than the opening and clipped to it, so they need not
        // follow the arch.
        canvas.Inside(arch, () =>
        {
            using var hills = Scenery.Ridge(top + 148, 18, 4);
            canvas.Fill(hills, Paint.Rgb(0xF2A45A, 190));
            foreach (float bar in (float[])[-.5f, 0, .5f])
            {
                using var mullion = Shapes.Box(x + bar * half * 1.3f - 4, top - 60, 8, 300, 0);
                canvas.Fill(mullion, Paint.Rgb(0x8A4A26));
            }
            using var cross = Shapes.Box(x - half, top + 84, half * 2, 8, 0);
            canvas.Fill(cross, Paint.Rgb(0x8A4A26));
        });
    }

    /// <summary>A domed brick mouth with a fire in it.</summary>
    static void Oven(SKCanvas canvas, float x, float foot, float width)
    {
        float half = width / 2;
        // Builds the opening, widened by grow at the sides and crown but not at the foot. The
        // arc's centre stays at foot - half * .5 for any grow, so two mouths are concentric. Each
        // call makes a new path that the caller disposes.
        SKPath Mouth(float grow) => Shapes.Build(b =>
        {
            b.MoveTo(x - half * .55f - grow, foot);
            b.LineTo(x - half * .55f - grow, foot - half * .5f);
            b.ArcTo(new SKRect(x - half * .55f - grow, foot - half * 1.05f - grow, x + half * .55f + grow, foot + half * .05f + grow), 180, 180, false);
            b.LineTo(x + half * .55f + grow, foot);
            b.Close();
        });
        using (var hood = Shapes.Polygon(14, new(x - half * 1.05f, foot + 60), new(x - half * .95f, foot - half * 1.25f), new(x - half * .42f,
            foot - half * 1.75f), new(x + half * .42f, foot - half * 1.75f), new(x + half * .95f, foot - half * 1.25f), new(x + half * 1.05f, foot + 60)))
        {
            canvas.Soft(hood, Paint.Rgb(0x2A0C08, 200), 18, 0, 8);
            canvas.Fill(hood, Paint.Across(x - half, x + half, Paint.Rgb(0xA34A26), Paint.Rgb(0xE08A50), Paint.Rgb(0xC06A38), Paint.Rgb(0x7A3018)));
            canvas.Rim(hood, Paint.Rgb(0xFFD8A8, 170), 4, 0, 6);
        }
        // The brick arch is the opening grown by 22. Filling the plain opening over it leaves a
        // surround 22 wide.
        using (var arch = Mouth(22))
            canvas.Fill(arch, Paint.Down(foot - half * 1.3f, foot, Paint.Rgb(0xF2C08A), Paint.Rgb(0xB9683A)));
        using var mouth = Mouth(0);
        canvas.Fill(mouth, Paint.Round(x, foot, half * 1.15f, Paint.Rgb(0xFFF0A0), Paint.Rgb(0xFF9A2E), Paint.Rgb(0xB93414), Paint.Rgb(0x3A0C0A)));
        // The flame stands 6 below the foot and is clipped to the mouth, so it seems to burn
        // inside and not in front of the bricks.
        canvas.Inside(mouth, () => Scenery.Put(canvas, "1f525", x, foot + 6, half * .8f, shadow: false));
        canvas.Rim(mouth, Paint.Rgb(0x2A0806, 190), 9, 0, 9);
        // The glow comes last because it has to spill over the hood and the wall around it. It
        // fades to nothing at its own edge, a radius of 2 * half, so no circle shows.
        using var glow = Shapes.Circle(x, foot - half * .3f, half * 2);
        canvas.Fill(glow, Paint.Round(x, foot - half * .3f, half * 2, Paint.Rgb(0xFFA23E, 110), Paint.Rgb(0xFFA23E, 30), Paint.Rgb(0xFFA23E, 0)));
    }

    static void Shelf(SKCanvas canvas, float left, float right, float y)
    {
        // The food stands at fixed x positions, not relative to left, so moving the shelf means
        // moving these too. Feet go 2 below the shelf line, and the board, painted afterwards,
        // covers them.
        foreach (var (figure, x, size) in ((string, float, float)[])[("1f9c2", 592, 44), ("1fad9", 640, 52),
            ("1f9c5", 690, 40), ("1f336-fe0f", 742, 46), ("1f9c0", 796, 44), ("1f9c4", 846, 40)])
            Scenery.Put(canvas, figure, x, y + 2, size, brick, .18f, shadow: false);
        using var board = Shapes.Box(left, y, right - left, 15, 4);
        canvas.Soft(board, Paint.Rgb(0x2A0C08, 170), 6, 0, 10);
        canvas.Fill(board, Paint.Down(y, y + 15, Paint.Rgb(0xE0A468), Paint.Rgb(0x8A4A26)));
    }

    static void Floor(SKCanvas canvas)
    {
        const float Top = 496;
        // The range runs along the wall; the pots on it never stop.
        using (var range = Shapes.Box(-20, Top - 46, Scenery.Width + 40, 84, 8))
        {
            canvas.Soft(range, Paint.Rgb(0x2A0C08, 190), 14, 0, 10);
            // The stops at .2 and .24 almost touch, which makes a crisp edge instead of a blend:
            // the bright top of the range turns into its dark front between y 467 and 470.
            canvas.Fill(range, Paint.Stops(new(0, Top - 46), new(0, Top + 38), (0, Paint.Rgb(0xF2BE86)),
                (.2f, Paint.Rgb(0xC87440)), (.24f, Paint.Rgb(0x6A2A18)), (1, Paint.Rgb(0x4A1A14))));
            canvas.Rim(range, SKColors.White.Fade(.5f), 1.5f, 0, 3);
        }
        // Painted after the range and with the foot 8 below its upper edge at 450, so the pots
        // stand on the top and not behind it.
        foreach (var (x, size) in ((float, float)[])[(96, 84), (560, 74), (668, 92), (790, 80), (880, 66), (1344, 90)])
            Pot(canvas, x, Top - 38, size);
        using var floor = Shapes.Box(-20, Top + 36, Scenery.Width + 40, Scenery.Height, 0);
        canvas.Fill(floor, Paint.Down(Top, Scenery.Height, Paint.Rgb(0xF0A868), Paint.Rgb(0xD07A48), Paint.Rgb(0x9A4A34), Paint.Rgb(0x4E1E28)));
        canvas.Inside(floor, () =>
        {
            Scenery.Floor(.16f, .17f, (tile, column, row, far) =>
            {
                // Addition binds before &, so this tests whether column + row is even. Column 3,
                // row 3 gives 6 and a dark tile; column 2, row 3 gives 5 and a light one.
                bool dark = (column + row & 1) == 0;
                canvas.Fill(tile, (dark ? Paint.Rgb(0x6A2418) : Paint.Rgb(0xFFDCB0)).Fade((dark ? .28f : .18f) * (1 - far * .6f)));
                canvas.Line(tile, Paint.Rgb(0x4A1812).Fade(.3f * (1 - far * .7f)), 4 * (1 - far) + .8f);
            }, Top - 40, 24);
            Scenery.Grain(canvas, floor, .08f, .02f, .05f, 5);
        });
        // Firelight below the two ovens, at the x values Wall passes to Oven. Filling the floor
        // shape keeps the light off the range.
        foreach (float x in (float[])[330, 1110])
            canvas.Fill(floor, Paint.Round(x, Top + 70, 430, Paint.Rgb(0xFFB45E, 130), Paint.Rgb(0xFFB45E, 40), Paint.Rgb(0xFFB45E, 0)));
        Scenery.Shade(canvas, 1250, Paint.Rgb(0x2A0A18), .6f);
    }

    /// <summary>
    /// Gives round metal its look with a gradient across the width, brightest at .32, left of the
    /// middle. Body and lid of a pot use the same x and half, so their highlights line up.
    /// </summary>
    static SKShader Shine(float x, float half) => Paint.Stops(new(x - half, 0), new(x + half, 0),
        (0, copper.Darker(.45f)), (.18f, copper), (.32f, Paint.Rgb(0xFFE2B8)), (.45f, copper.Lighter(.15f)),
        (.8f, copper.Darker(.25f)), (1, copper.Darker(.55f)));

    static void Pot(SKCanvas canvas, float x, float foot, float size)
    {
        float half = size / 2;
        // Body and lid overlap: the body starts at .72 of the size above the foot, and the lid
        // reaches down to .68. Strokes go under the fills, so the outlines show just outside the
        // shapes.
        using var body = Shapes.Box(x - half, foot - size * .72f, size, size * .74f, size * .16f);
        canvas.Line(body, Paint.Rgb(0x4A1A10), 4);
        canvas.Fill(body, Shine(x, half));
        using var lid = Shapes.Together(Shapes.Box(x - half * 1.08f, foot - size * .8f, size * 1.08f, size * .12f, size * .06f),
            Shapes.Circle(x, foot - size * .86f, size * .08f));
        canvas.Line(lid, Paint.Rgb(0x4A1A10), 4);
        canvas.Fill(lid, Shine(x, half));
    }

    static void Steam(SKCanvas canvas)
    {
        var random = new Random(19);
        canvas.Layer(() =>
        {
            // The sources sit within 12 of five of the pots in Floor. Move a pot and its source
            // has to follow.
            foreach (float source in (float[])[100, 570, 680, 800, 1340])
                for (int i = 0; i < 9; i++)
                {
                    // Puffs climb, widen and fade with rise. The fifth, at .5, sits at y 305 with
                    // radius 51 and opacity .17. Sway is scaled by rise too, so the column starts
                    // straight above its pot, and source shifts the phase so that columns do not
                    // sway alike.
                    float rise = i / 8f, x = source + MathF.Sin(rise * 5 + source) * 34 * rise, radius = 20 + rise * 62;
                    using var puff = Shapes.Circle(x + random.Next(-12, 12), 440 - rise * 270, radius);
                    canvas.Fill(puff, Paint.Round(x, 440 - rise * 270, radius, Paint.Rgb(0xFFF2E0).Fade(.34f * (1 - rise)), Paint.Rgb(0xFFF2E0).Fade(0)));
                }
        }, filter: SKImageFilter.CreateBlur(8, 8));
    }

    /// <summary>Pans and ladles on the rail overhead.</summary>
    static void Rail(SKCanvas canvas)
    {
        using (var rail = Shapes.Box(-20, 96, Scenery.Width + 40, 17, 8))
        {
            canvas.Soft(rail, Paint.Rgb(0x2A0C08, 160), 6, 0, 12);
            canvas.Fill(rail, Paint.Down(96, 113, Paint.Rgb(0xFFE2A8), Paint.Rgb(0xB9682E), Paint.Rgb(0x5A2410)));
        }
        float[] pans = [64, 202, 330, 1110, 1240, 1384];
        for (int i = 0; i < pans.Length; i++)
            Pan(canvas, pans[i], 112, 62 - MathF.Abs(i - 2.5f) * -7, (i % 2 * 2 - 1) * 3);
        foreach (var (x, length) in ((float, float)[])[(430, 150), (478, 132), (526, 116), (914, 116), (962, 132), (1010, 150)])
            Ladle(canvas, x, 112, length);
    }

    static void Pan(SKCanvas canvas, float x, float top, float radius, float turn)
    {
        canvas.Save();
        // Turns about the hanging point on the rail, so the pan swings while its top stays put.
        // Save and Restore have to stay paired, or the tilt would carry over to the next pans and
        // the ladles.
        canvas.RotateDegrees(turn, x, top);
        using var handle = Shapes.Box(x - 8, top, 16, radius * 1.5f, 8);
        canvas.Line(handle, Paint.Rgb(0x3A120C), 5);
        canvas.Fill(handle, Paint.Across(x - 8, x + 8, Paint.Rgb(0x7A6A66), Paint.Rgb(0xD8C8C0), Paint.Rgb(0x5A4A48)));
        // The pan's upper edge is at 1.2 radii and the handle ends at 1.5, so the pan, drawn
        // later, covers the joint.
        float y = top + radius * 2.2f;
        using var pan = Shapes.Circle(x, y, radius);
        canvas.Soft(pan, Paint.Rgb(0x2A0C08, 170), 9, 5, 12);
        canvas.Line(pan, Paint.Rgb(0x3A120C), 6);
        canvas.Fill(pan,
            Paint.Round(x - radius * .35f, y - radius * .4f, radius * 1.6f, Paint.Rgb(0xFFE8C4), copper.Lighter(.15f), copper, copper.Darker(.5f)));
        using var bottom = Shapes.Circle(x, y, radius * .72f);
        canvas.Line(bottom, copper.Darker(.4f).Fade(.6f), 3);
        canvas.Rim(pan, SKColors.White.Fade(.6f), 2, 2, 4);
        canvas.Restore();
    }

    static void Ladle(SKCanvas canvas, float x, float top, float length)
    {
        using var stem = Shapes.Build(b => { b.MoveTo(x, top); b.LineTo(x, top + length); });
        canvas.Line(stem, Paint.Rgb(0x3A120C), 12);
        canvas.Line(stem, Paint.Rgb(0xE8D8CC), 7);
        // The arc starts at the right and runs through the bottom to the left, giving the lower
        // half of a circle of radius 21; Close adds the flat rim.
        using var bowl = Shapes.Build(b => { b.AddArc(new(x - 21, top + length - 16, x + 21, top + length + 26), 0, 180); b.Close(); });
        canvas.Line(bowl, Paint.Rgb(0x3A120C), 5);
        canvas.Fill(bowl, Paint.Across(x - 21, x + 21, Paint.Rgb(0x9A8A84), SKColors.White, Paint.Rgb(0xA89890), Paint.Rgb(0x6A5A58)));
    }

    /// <summary>
    /// Food stands at the two sides and leaves the middle open, from 236 to 1214. Later entries
    /// paint over earlier ones, and the last on each side has the lowest foot, so it stands in
    /// front.
    /// </summary>
    static void Corner(SKCanvas canvas)
    {
        var dusk = Paint.Rgb(0x2A0A18);
        foreach (var (figure, x, foot, height, turn) in ((string, float, float, float, float)[])
            [("1f9c5", 130, 2080, 150, 0), ("1f955", 236, 2150, 170, 20), ("1f35e", 110, 2230, 180, 0), ("1f9c4", 1214, 2150, 140, 0),
                ("1f336-fe0f", 1310, 2090, 160, 10), ("1f956", 1330, 2240, 200, -20)])
            Scenery.Put(canvas, figure, x, foot, height, dusk, .22f, 4, turn: turn);
    }
}
