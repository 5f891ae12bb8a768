/*
 * Paints the board's pictures, one full set for every element in Element.All. Recipes ties the
 * bundle's path to Fill, and Fill registers the sprites with callbacks that draw when given a
 * canvas. The tiles that go off are built in layers: polished metal from Metal at the back, a dark
 * bed, the gem or stone, and its sign on top. Gem and Element supply the body, outline and sign,
 * so these methods mostly decide place, size and order. Most measures are relative to Middle, so
 * tiles and their highlight line up when laid over one another.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>
/// The board's tiles: five elements, and for each the kinds that go off. Highlight and trail are pictures of their
/// own, so that they can move apart from the tile.
/// </summary>
static class Tiles
{
    const int Side = 192;
    /// <summary>
    /// Body is the gem's size on a plain tile. Highlight uses it too, and has to, or the highlight
    /// would not match the tile under it.
    /// </summary>
    const float Middle = Side / 2f, Body = 168;

    static readonly SKColor gold = Paint.Rgb(0xFFC83A);

    public static Recipe[] Recipes => [new("matchboard/tiles/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        foreach (var element in Element.All)
        {
            // The callbacks below capture this variable. Each pass has its own, so a callback run
            // later still paints the right element.
            var e = element;
            bundle.Sprite($"BasicTile_{e.Letter}", Side, Side, c => Gem.Draw(c, e, Middle, Middle - 3, Body));
            bundle.Sprite($"CrestTile_{e.Letter}", Side, Side, c => Crest(c, e));
            // The turn is the way the first arrowhead points, with 0 as up: 90 gives right and
            // left for a row, 0 gives up and down for a column.
            bundle.Sprite($"LineBombH_{e.Letter}", Side, Side, c => LineBreaker(c, e, 90));
            bundle.Sprite($"LineBombV_{e.Letter}", Side, Side, c => LineBreaker(c, e, 0));
            bundle.Sprite($"DiamondTile_{e.Letter}", Side, Side, c => Diamond(c, e));
            bundle.Sprite($"TileHighlight_{e.Letter}", Side, Side, c => Highlight(c, e));
            bundle.Sprite($"TileTrail_{e.Letter}", 128, 320, c => Trail(c, e));
            bundle.Sprite($"Element_{e.Letter}", 112, 112, c => Gem.Draw(c, e, 56, 54, 98));
            bundle.Sprite($"Glyph_{e.Letter}", 112, 112, c => Glyph(c, e));
        }
    }

    /// <summary>Goes off as a plus: a gold cross carries the gem.</summary>
    static void Crest(SKCanvas canvas, Element e)
    {
        // One arm of the cross, pointing to turn. Its tip is 94 from the middle, its shoulders 87
        // at 24 degrees to either side, its foot 40 at 50 degrees. The foot thus lies about 26 out
        // (40 times cos 50), and the open middle is covered by the bed and gem drawn next.
        static SKPath Arm(float turn) => Shapes.Polygon(7,
            Shapes.Around(Middle, Middle, 94, turn),
            Shapes.Around(Middle, Middle, 87, turn + 24),
            Shapes.Around(Middle, Middle, 40, turn + 50),
            Shapes.Around(Middle, Middle, 40, turn - 50),
            Shapes.Around(Middle, Middle, 87, turn - 24));
        // Joined into one outline first, so that Metal puts its edge and its gradient on the whole
        // cross and not on four arms.
        using var cross = Shapes.Together(Arm(0), Arm(90), Arm(180), Arm(270));
        Metal(canvas, cross, gold, 5);
        Set(canvas, e, 142);
        Gem.Draw(canvas, e, Middle, Middle - 3, 142);
    }

    /// <summary>Goes off along its row or column: gold arrowheads point where the blast will run.</summary>
    static void LineBreaker(SKCanvas canvas, Element e, float turn)
    {
        foreach (float side in (float[])[turn, turn + 180])
        {
            // Turns a place measured from the middle, along the arrow and to its right, into
            // canvas coordinates. For side 0, At(56, 62) is (158, 40); for side 180 it is (34,
            // 152). As the points turn and not the canvas, Metal's light falls from above on both
            // arrowheads.
            SKPoint At(float along, float across)
            {
                var p = Shapes.Around(Middle, Middle, along, side);
                var q = Shapes.Around(0, 0, across, side + 90);
                return new(p.X + q.X, p.Y + q.Y);
            }
            using var arrow = Shapes.Polygon(6, At(94, 0), At(56, 62), At(20, 62), At(20, -62), At(56, -62));
            Metal(canvas, arrow, gold, 5);
        }
        Set(canvas, e, 136);
        // The gem is drawn without its sign, then the pale band goes on, and the sign comes last
        // so that the band does not veil it.
        Gem.Draw(canvas, e, Middle, Middle - 3, 136, glyph: false);
        using var band = Shapes.Box(Middle - 70, Middle - 17, 140, 28, 14);
        using var outline = e.Outline(Middle, Middle - 3, 117);
        // The band is made lying flat round (96, 93), so it needs a quarter turn more than the
        // arrows: a turn of 0 makes it upright, and 90 turns it by 180, which leaves it flat.
        band.Transform(SKMatrix.CreateRotationDegrees(turn + 90, Middle, Middle - 3));
        // The outline of 117 is smaller than the gem's 136, so the band stops short of the gem's
        // edge.
        canvas.Inside(outline, () =>
        {
            canvas.Soft(band, SKColors.White.Fade(.9f), 7);
            canvas.Fill(band, SKColors.White.Fade(.65f));
        });
        Gem.Glyph(canvas, e, Middle, Middle - 3, 136);
    }

    /// <summary>The dark bed that keeps a gem apart from the metal around it.</summary>
    static void Set(SKCanvas canvas, Element e, float size)
    {
        // 10 larger than the gem and one unit lower than where the gem is drawn, so a little more
        // of the dark shows below.
        using var bed = e.Outline(Middle, Middle - 2, size + 10);
        canvas.Fill(bed, e.Color.Darker(.78f));
    }

    /// <summary>Takes every tile of its element: a cut stone in a bright star.</summary>
    static void Diamond(SKCanvas canvas, Element e)
    {
        using var star = Shapes.Star(Middle, Middle, 94, 78, 8, 0, 5);
        Metal(canvas, star, Paint.Rgb(0xE9F2FF), 5);
        using var stone = e.Outline(Middle, Middle - 2, 142);
        canvas.Fill(stone, e.Color.Darker(.6f));
        using var cut = e.Outline(Middle, Middle - 2, 134);
        SKColor light = e.Color.Lighter(.7f), deep = e.Color.Darker(.3f);
        // Colours and stops are two lists that must stay equally long. Pairs of one colour with
        // gaps of .01 between them make hard facets, about .16 of the circle each. The light one
        // is split over the seam: .92 to 1 and 0 to .08 are one facet, which is why the list
        // begins and ends with light.
        canvas.Fill(cut, SKShader.CreateSweepGradient(new(Middle, Middle - 2),
            [light, light, deep, deep, e.Color, e.Color, light, light, deep, deep, e.Color, e.Color, light],
            [0, .08f, .09f, .24f, .25f, .40f, .41f, .57f, .58f, .74f, .75f, .91f, .92f]));
        using var table = e.Outline(Middle, Middle - 2, 96);
        canvas.Fill(table,
            Paint.Stops(new(Middle - 30, Middle - 40), new(Middle + 30, Middle + 36), (0, e.Color.Lighter(.6f)), (.45f, e.Color), (1, e.Color.Darker(.25f))));
        canvas.Line(table, SKColors.White.Fade(.65f), 2.5f);
        using var glyph = e.GlyphAt(Middle, Middle - 2, 122);
        Gem.Raised(canvas, glyph, e.Color, 122);
        Gem.Sparkle(canvas, Middle + 44, Middle - 46, 24);
        Gem.Sparkle(canvas, Middle - 50, Middle + 40, 15);
    }

    static void Highlight(SKCanvas canvas, Element e)
    {
        // Same centre and size as the body of the plain tile, so it fits exactly on top.
        using var outline = e.Outline(Middle, Middle - 3, Body);
        canvas.Fill(outline, SKColors.White.Fade(.35f));
        canvas.Rim(outline, SKColors.White, 9, 0, 0);
        canvas.Line(outline, SKColors.White, 5);
    }

    /// <summary>Drawn behind a tile that flies upwards; its head is at the top.</summary>
    static void Trail(SKCanvas canvas, Element e)
    {
        using var tail = Shapes.Polygon(30, new(12, 30), new(64, 6), new(116, 30), new(72, 310), new(56, 310));
        // Tail and core are painted on one layer and blurred together when it is laid down, more
        // along the flight (8) than across it (5).
        canvas.Layer(() =>
        {
            // The colour has faded to nothing at 312, just past the tail's end at 310, so the tail
            // has no hard end.
            canvas.Fill(tail, Paint.Down(0, 312, e.Color.Lighter(.35f).Fade(.9f), e.Color.Fade(.5f), e.Color.Fade(0)));
            using var core = Shapes.Polygon(14, new(42, 30), new(64, 12), new(86, 30), new(66, 240), new(62, 240));
            canvas.Fill(core, Paint.Down(0, 240, SKColors.White.Fade(.9f), SKColors.White.Fade(0)));
        }, filter: SKImageFilter.CreateBlur(5, 8));
    }

    static void Glyph(SKCanvas canvas, Element e)
    {
        using var glyph = e.GlyphAt(56, 56, 176);
        canvas.Fill(glyph, SKColors.White);
    }

    /// <summary>A polished frame of metal under something else.</summary>
    static void Metal(SKCanvas canvas, SKPath path, SKColor color, float edge)
    {
        var box = path.Bounds;
        var dark = color.Darker(.72f);
        // Back to front: shadow, dark edge, metal, then the light and dark rims. The gradient
        // follows the bounds of the path, so a small arrowhead gets the full run of tones just as
        // a large cross does.
        canvas.Soft(path, Paint.Ink.Fade(.6f), 5, 0, 5);
        canvas.Line(path, dark, edge);
        canvas.Fill(path,
            Paint.Stops(new(0, box.Top), new(0, box.Bottom), (0, color.Lighter(.7f)), (.35f, color), (.62f, color.Darker(.25f)), (1, color.Lighter(.2f))));
        canvas.Rim(path, SKColors.White.Fade(.85f), 1.5f, 0, 3);
        canvas.Rim(path, dark.Fade(.5f), 2, 0, -3);
    }
}
