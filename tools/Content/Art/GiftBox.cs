/*
 * Draws a gift parcel, open or closed, in fixed coordinates centred on x = 192. It paints from
 * back to front: shadow, then light and mouth if open, then the body, then bow and lid if closed,
 * and last the seal with its mark. Later parts hide the rough ends of earlier ones, so the order
 * of the steps matters.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>The one chest that is none: a parcel with a question mark for a lock.</summary>
static class GiftBox
{
    public static void Draw(SKCanvas canvas, bool open)
    {
        Chest.Shadow(canvas, 384);
        Tone box = Tone.Purple, ribbon = Tone.Gold;
        if (open)
        {
            // The beam widens upwards to y = -54, so the caller's canvas needs room above zero to
            // show all of it.
            using var light = Shapes.Polygon(20, new(76, 170), new(308, 170), new(370, -54), new(14, -54));
            canvas.Layer(() => canvas.Fill(light, Paint.Down(180, -56, Paint.Rgb(0xFFF6C8, 240), Paint.Rgb(0xFFF0A0, 0))),
                filter: SKImageFilter.CreateBlur(12, 6));
            // Painted before the body, whose top edge at 168 covers the lower part of this oval.
            using var mouth = Shapes.Oval(192, 172, 128, 26);
            canvas.Fill(mouth, Paint.Round(192, 172, 128, SKColors.White, Paint.Rgb(0xFFD45A)));
        }
        Plate.Draw(canvas, SKRect.Create(58, 168, 268, 182), 26, box, 5);
        using (var band = Shapes.Box(166, 172, 52, 174, 0))
            canvas.Fill(band, Paint.Across(166, 218, ribbon.Bottom, ribbon.Top, ribbon.Bottom));
        if (!open)
        {
            foreach (int side in (int[])[1, -1])
            {
                canvas.Save();
                // Mirrors around x = 192, so the loop's outermost 306 lands on 78 in the second
                // pass. Save and Restore keep the flip from reaching the lid.
                canvas.Scale(side, 1, 192, 0);
                using var loop = Shapes.Build(b =>
                {
                    b.MoveTo(196, 118);
                    b.CubicTo(214, 30, 300, 18, 306, 66);
                    b.CubicTo(310, 110, 240, 122, 196, 118);
                    b.Close();
                });
                // The face covers the inner half of this stroke, leaving an edge of 5 outside.
                canvas.Line(loop, ribbon.Edge, 10);
                Plate.Face(canvas, loop, ribbon);
                using var hole = Shapes.Build(b =>
                {
                    b.MoveTo(222, 104);
                    b.CubicTo(232, 62, 278, 48, 282, 72);
                    b.CubicTo(284, 94, 246, 104, 222, 104);
                    b.Close();
                });
                // The hole is a dark fill, not a gap, so nothing behind the bow shows through.
                canvas.Fill(hole, Paint.Mix(ribbon.Bottom, ribbon.Edge, .65f));
                canvas.Restore();
            }
            // The lid runs from 112 to 188, over the loops' lower ends and the body's top at 168.
            Plate.Draw(canvas, SKRect.Create(40, 112, 304, 76), 24, box with { Top = box.Top.Lighter(.25f) }, 5);
            using var band = Shapes.Box(164, 116, 56, 68, 0);
            canvas.Fill(band, Paint.Across(164, 220, ribbon.Bottom, ribbon.Top, ribbon.Bottom));
            // The knot hides where the two loops begin, at 196 and its mirror 188.
            using var knot = Shapes.Circle(192, 108, 23);
            canvas.Line(knot, ribbon.Edge, 8);
            Plate.Face(canvas, knot, ribbon);
        }
        using var seal = Shapes.Circle(192, 254, 62);
        canvas.Soft(seal, Paint.Ink.Fade(.6f), 6, 0, 6);
        Chest.Metal(canvas, seal, Paint.Rgb(0xFFC83A));
        // A radius of 48 inside 62 leaves a metal ring 14 wide.
        using var field = Shapes.Circle(192, 254, 48);
        Plate.Inset(canvas, field, Paint.Rgb(0x4A2CA0), 5);
        using var mark = Source.Letters("?", 94);
        using var fitted = mark.Fit(SKRect.Create(160, 220, 64, 68));
        canvas.Fill(fitted.Moved(0, 3), Paint.Ink.Fade(.7f));
        canvas.Fill(fitted, SKColors.White);
    }
}
