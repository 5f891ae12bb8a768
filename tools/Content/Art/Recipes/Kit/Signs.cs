/*
 * Registers sprites in a Bundle, giving for each a name, a pixel size and a callback that paints
 * it. Fill is the way in for these; AppIcon stands apart and paints straight on the canvas it is
 * given, in a space of 256 by 256. The shapes come from strokes set by hand on a 96 by 96 grid,
 * from icon outlines out of Source that are fitted into a box, or from Shapes. The dark edge goes
 * down before the light shape, so the order of the drawing calls is what leaves a rim showing.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>White signs with a dark edge that go on any button, stars, the lock, and the program's own icon.</summary>
static class Signs
{
    public static void Fill(Bundle bundle)
    {
        // These local functions build a new path at every call, because Stroke disposes of the
        // path it gets. One shared Chevron would be gone after the first of the four arrows.
        SKPath Cross() => Shapes.Build(b => { b.MoveTo(24, 24); b.LineTo(72, 72); b.MoveTo(72, 24); b.LineTo(24, 72); });
        SKPath Plus() => Shapes.Build(b => { b.MoveTo(48, 18); b.LineTo(48, 78); b.MoveTo(18, 48); b.LineTo(78, 48); });
        SKPath Tick() => Shapes.Build(b => { b.MoveTo(18, 50); b.LineTo(40, 72); b.LineTo(78, 26); });
        SKPath Chevron() => Shapes.Build(b => { b.MoveTo(60, 18); b.LineTo(32, 48); b.LineTo(60, 78); });
        SKPath Bars() => Shapes.Build(b => { b.MoveTo(20, 24); b.LineTo(76, 24); b.MoveTo(20, 48); b.LineTo(60, 48); b.MoveTo(20, 72); b.LineTo(42, 72); });
        SKPath Swap() => Shapes.Build(b =>
        {
            b.MoveTo(18, 34); b.LineTo(76, 34); b.MoveTo(60, 18); b.LineTo(76, 34); b.LineTo(62, 46);
            b.MoveTo(78, 64); b.LineTo(20, 64); b.MoveTo(36, 50); b.LineTo(20, 64); b.LineTo(36, 80);
        });
        // Paints one path twice: first in ink with a pen 11 wider, then in its own colour. At the
        // usual width of 16 the ink is 27 wide, which leaves 5.5 of dark on either side.
        void Stroke(string name, Func<SKPath> make, SKColor color, float turn = 0, float width = 16) => bundle.Sprite(name, 96, 96, c =>
        {
            // Turning comes before drawing and goes round the middle of the picture. The chevron
            // points left, so 90 degrees clockwise make it point up, 180 right and 270 down.
            c.RotateDegrees(turn, 48, 48);
            using var path = make();
            c.Line(path, Paint.Ink, width + 11);
            c.Line(path, color, width);
        });
        Stroke("Sign_Close", Cross, SKColors.White);
        Stroke("Sign_Plus", Plus, SKColors.White);
        Stroke("Sign_Tick", Tick, Paint.Rgb(0x7BF05A));
        Stroke("Sign_Sort", Bars, SKColors.White);
        Stroke("Sign_Swap", Swap, SKColors.White);
        Stroke("Arrow_Left", Chevron, SKColors.White);
        Stroke("Arrow_Up", Chevron, SKColors.White, 90);
        Stroke("Arrow_Right", Chevron, SKColors.White, 180);
        Stroke("Arrow_Down", Chevron, SKColors.White, 270);
        // Drawn with few strokes, since they are shown small.
        Stroke("Sign_Info", () => Lines([48, 44, 48, 78], [48, 18, 48, 18.5f]), SKColors.White);
        // Two crossed blades, then two short guards across their lower ends. The thinner pen keeps
        // the four strokes apart.
        Stroke("Sign_Sword", () => Lines([78, 16, 18, 78], [18, 16, 78, 78], [16, 54, 42, 80], [80, 54, 54, 80]), SKColors.White, width: 10);
        Stroke("Sign_Time", () => Shapes.Build(b => { b.AddCircle(48, 48, 34); b.MoveTo(48, 31); b.LineTo(48, 50); b.LineTo(62, 56); }),
            SKColors.White, width: 10);
        // Three rows at y 22, 48 and 74, each a stroke of half a unit as the bullet and a long one
        // as the text.
        Stroke("Sign_Log", () => Lines([18, 22, 18.5f, 22], [40, 22, 78, 22], [18, 48, 18.5f, 48], [40, 48, 78, 48], [18, 74, 18.5f, 74], [40, 74, 66, 74]),
            SKColors.White, width: 13);
        // The four sides and the two halves of the flap are separate strokes that share end
        // points; Lines does not join or close anything.
        Stroke("Sign_Mail", () => Lines([14, 22, 82, 22], [82, 22, 82, 74], [82, 74, 14, 74], [14, 74, 14, 22], [14, 24, 48, 52], [48, 52, 82, 24]),
            SKColors.White, width: 9);
        bundle.Sprite("Clock", 96, 96, Clock);
        (string Name, string Icon)[] icons =
        [
            ("Sign_Settings", "cog"), ("Sign_Search", "magnifying-glass"), ("Sign_Chat", "chat-bubble"),
            ("Sign_Refresh", "clockwise-rotation"), ("Sign_Home", "house"), ("Sign_Music", "musical-notes"),
            ("Sign_Sound", "speaker"), ("Sign_Sound_Off", "speaker-off"), ("Sign_Friends", "three-friends"),
            ("Sign_Edit", "quill-ink"), ("Sign_Bin", "trash-can"), ("Sign_World", "world"), ("Sign_Copy", "papers"),
            ("Sign_Heart", "hearts"), ("Sign_Shield", "checked-shield"),
            ("Sign_Attack", "broadsword"), ("Sign_Defense", "shield"), ("Sign_Life", "hearts"), ("Sign_Mana", "droplets"), ("Sign_Power", "fist"),
        ];
        // The outline is fitted into a box from (11, 10) to (85, 84). Its ink is 10 wide and sits
        // 3 lower, so it reaches 2 above the shape and 8 below, which looks like a small shadow
        // and still ends at 92 of 96.
        foreach (var (name, icon) in icons)
            bundle.Sprite(name, 96, 96, c =>
            {
                using var raw = Source.Icon(icon);
                using var path = raw.Fit(SKRect.Create(11, 10, 74, 74));
                c.Line(path.Moved(0, 3), Paint.Ink, 10);
                c.Fill(path, SKColors.White);
            });
        bundle.Sprite("Sign_Pause", 96, 96, c =>
        {
            // The bars span 22 to 42 and 54 to 74, evenly about the middle. The ink takes 5 from
            // either side of the gap of 12, so 2 stay open.
            using var bars = Shapes.Together(Shapes.Box(22, 16, 20, 62, 8), Shapes.Box(54, 16, 20, 62, 8));
            c.Line(bars.Moved(0, 3), Paint.Ink, 10);
            c.Fill(bars, SKColors.White);
        });
        bundle.Sprite("Star", 96, 96, c => Star(c, Paint.Rgb(0xFFE66B), Paint.Rgb(0xFFA51E), Paint.Rgb(0x7A3A06)));
        bundle.Sprite("Star_Large", 384, 384, c =>
        {
            // Star draws on a grid of 96, and 4 times 96 is 384. Another sprite size needs another
            // scale.
            c.Scale(4);
            Star(c, Paint.Rgb(0xFFE66B), Paint.Rgb(0xFFA51E), Paint.Rgb(0x7A3A06));
        });
        bundle.Sprite("Star_Empty", 96, 96, c =>
        {
            // The same numbers as in Star, so a full star covers the empty one point for point.
            // Change both together.
            using var star = Shapes.Star(48, 50, 42, 22, 5, 0, 7);
            c.Line(star, Paint.Ink.Fade(.9f), 8);
            Plate.Inset(c, star, Paint.Rgb(0x3A2F5E), 4);
        });
        bundle.Sprite("Lock", 112, 128, Lock);
    }

    /// <summary>Straight strokes, each from one point to another.</summary>
    static SKPath Lines(params float[][] strokes) => Shapes.Build(b =>
    {
        foreach (var ends in strokes)
        {
            // A stroke is exactly x, y, x, y; an array with fewer than four numbers throws here.
            b.MoveTo(ends[0], ends[1]);
            b.LineTo(ends[2], ends[3]);
        }
    });

    static void Clock(SKCanvas canvas)
    {
        // Discs of radius 44, 40 and 31 are stacked from the largest to the smallest, so what
        // stays visible of the lower ones are rings of 4 and 9.
        using var edge = Shapes.Circle(48, 48, 44);
        canvas.Fill(edge, Tone.Gold.Edge.Darker(.25f));
        using var brass = Shapes.Circle(48, 48, 40);
        Plate.Face(canvas, brass, Tone.Gold);
        using var dial = Shapes.Circle(48, 48, 31);
        // The gradient runs from 17 to 79, the top and bottom of the dial (48 less and plus 31).
        canvas.Fill(dial, Paint.Down(17, 79, SKColors.White, Paint.Rgb(0xDDE4FF)));
        using var hands = Lines([48, 28, 48, 49], [48, 49, 63, 56]);
        canvas.Line(hands, Paint.Ink, 8);
    }

    static void Star(SKCanvas canvas, SKColor light, SKColor deep, SKColor edge)
    {
        using var star = Shapes.Star(48, 50, 42, 22, 5, 0, 7);
        // The edge lies 2 lower than the star, so more of it shows at the bottom.
        canvas.Line(star.Moved(0, 2), edge, 10);
        Plate.Face(canvas, star, new("", light, deep, edge));
    }

    static void Lock(SKCanvas canvas)
    {
        // Up the left side, half round the top from 180 degrees, and down the right side. The feet
        // end at y 62, ten below the top of the body, which is drawn later and hides them.
        using var bow = Shapes.Build(b => { b.MoveTo(32, 62); b.LineTo(32, 40); b.ArcTo(new SKRect(32, 14, 80, 62), 180, 180, false); b.LineTo(80, 62); });
        canvas.Line(bow, Paint.Ink, 26);
        canvas.Line(bow, Paint.Across(24, 88, Paint.Rgb(0xE9EFFA), Paint.Rgb(0x93A1BE), Paint.Rgb(0xDCE4F4)), 14);
        Plate.Draw(canvas, SKRect.Create(8, 52, 96, 72), 22, Tone.Gold, 3);
        // Together makes the circle and the wedge below it one outline, so the keyhole is filled
        // in one go.
        using var hole = Shapes.Together(Shapes.Circle(56, 82, 10), Shapes.Polygon(2, new(52, 84), new(60, 84), new(64, 106), new(48, 106)));
        canvas.Fill(hole, Paint.Rgb(0x5A2404));
    }

    /// <summary>Four patches, one seam and the first letter.</summary>
    public static void AppIcon(SKCanvas canvas)
    {
        // The cloth lies 6 further in than this box and its corner radius is 6 smaller (52 against
        // 58), which keeps the dark border even round the corners.
        using var whole = Shapes.Box(4, 4, 248, 248, 58);
        canvas.Fill(whole, Paint.Ink);
        using var cloth = Shapes.Box(10, 10, 236, 236, 52);
        // The patches have square corners and cover 0 to 256, beyond the cloth's 10 to 246. Only
        // drawing them inside the cloth gives the icon its round corners.
        canvas.Inside(cloth, () =>
        {
            (float X, float Y, Element Element)[] patches = [(0, 0, Element.Tide), (128, 0, Element.Ember), (0, 128, Element.Leaf), (128, 128, Element.Moon)];
            foreach (var (x, y, element) in patches)
            {
                using var patch = Shapes.Box(x, y, 128, 128, 0);
                canvas.Fill(patch, Paint.Down(y, y + 128, element.Color.Lighter(.25f), element.Color.Darker(.18f)));
                canvas.Rim(patch, element.Color.Darker(.6f).Fade(.6f), 8, 0, 0);
            }
            using var seams = Shapes.Build(b => { b.MoveTo(128, 0); b.LineTo(128, 256); b.MoveTo(0, 128); b.LineTo(256, 128); });
            canvas.Stitch(seams, SKColors.White.Fade(.8f), 5);
        });
        canvas.Rim(cloth, SKColors.White.Fade(.7f), 2, 0, 5);
        // The 200 does not decide how large the letter appears: Fit scales the outline to the box,
        // whose top and bottom, 46 and 202, return in the gradient below.
        using var raw = Source.Letters("Z", 200);
        using var letter = raw.Fit(SKRect.Create(58, 46, 140, 156));
        // From back to front: soft shadow, a darker copy 9 lower that gives the letter thickness,
        // its outline, its face and a thin rim of light. Another order would bury the face.
        canvas.Soft(letter, Paint.Ink.Fade(.8f), 10, 0, 10);
        using (var low = letter.Moved(0, 9))
            canvas.Line(low, Paint.Rgb(0x1E1048), 26);
        canvas.Line(letter, Paint.Rgb(0x3A1E88), 26);
        canvas.Fill(letter, Paint.Down(46, 202, Paint.Rgb(0xFFFBE0), Paint.Rgb(0xFFD24A), Paint.Rgb(0xF28A14)));
        canvas.Rim(letter, SKColors.White, 1, 0, 4);
    }
}
