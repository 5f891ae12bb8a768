/*
 * Draws the common pieces of the interface, such as panels, buttons, bars, badges and ribbons,
 * into a single bundle. Fill calls one method for each family, then Signs and Frames, which add
 * their sprites to the same bundle; the families do not depend on each other's order. Colours come
 * mostly from Tone, and the shared look of faces and insets from Plate. Where a sprite has a
 * border, the border has to cover the corners and other details that must not stretch, so sizes,
 * radii and borders should be changed together.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>What every screen is built of. All stretchable pieces are nine-slices, drawn for a screen 1536 wide.</summary>
static class Kit
{
    public static Recipe[] Recipes => [new("ui/kit/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        Panels(bundle);
        Buttons(bundle);
        Bars(bundle);
        Marks(bundle);
        Signs.Fill(bundle);
        Frames.Fill(bundle);
        bundle.Picture("AppIcon", 256, 256, Signs.AppIcon);
    }

    static void Panels(Bundle bundle)
    {
        // One panel and one row for each tone there is, so a new tone in Tone.All brings its own.
        // The borders of 56 and 36 clear the corner radii of 48 and 30.
        foreach (var tone in Tone.All)
        {
            bundle.Sprite($"Panel_{tone.Name}", 200, 200, c => Plate.Draw(c, SKRect.Create(200, 200), 48, tone), SpriteBorder.All(56));
            bundle.Sprite($"Row_{tone.Name}", 112, 112, c => Plate.Draw(c, SKRect.Create(112, 112), 30, tone, 3), SpriteBorder.All(36));
        }
        bundle.Sprite("Inset_Dark", 96, 96, c =>
        {
            using var s = Shapes.Box(0, 0, 96, 96, 28);
            Plate.Inset(c, s, Paint.Rgb(0x1B1236, 235));
        }, SpriteBorder.All(36));
        bundle.Sprite("Inset_Light", 96, 96, c =>
        {
            using var s = Shapes.Box(0, 0, 96, 96, 28);
            Plate.Inset(c, s, Paint.Rgb(0xB9C9E8, 255), 3);
        }, SpriteBorder.All(36));
        bundle.Sprite("Board", 240, 240, Board, SpriteBorder.All(72));
        bundle.Sprite("BoardCell", 180, 180, c =>
        {
            using var s = Shapes.Box(5, 5, 170, 170, 34);
            c.Fill(s, SKColors.White.Fade(.075f));
            c.Rim(s, SKColors.White.Fade(.10f), 2, 0, 2);
        });
        // The box starts at 40 and its corner takes 44 more, so the straight side begins at 84,
        // just where the border ends. The 40 units around it are room for the blur.
        bundle.Sprite("Shadow", 192, 192, c => { using var s = Shapes.Box(40, 40, 112, 112, 44); c.Soft(s, Paint.Ink.Fade(.62f), 15); }, SpriteBorder.All(84));
        bundle.Sprite("Shade_Down", 16, 256, c =>
        {
            using var s = Shapes.Box(0, 0, 16, 256, 0);
            c.Fill(s, Paint.Down(0, 256, Paint.Ink.Fade(0), Paint.Ink.Fade(.9f)));
        });
        bundle.Sprite("Shade_Card", 96, 128, c =>
        {
            // The box starts 40 units above the picture, so its upper corners fall outside: the
            // top edge is square and only the foot is round. That is why a border of 1 is enough
            // at the top.
            using var foot = Shapes.Box(0, -40, 96, 168, 28);
            c.Fill(foot, Paint.Down(0, 128, Paint.Ink.Fade(0), Paint.Ink.Fade(.9f)));
        }, new(32, 1, 32, 32));
        bundle.Sprite("Outline", 128, 128, c => { using var s = Shapes.Box(6, 6, 116, 116, 38); c.Line(s, SKColors.White, 8); }, SpriteBorder.All(48));
        bundle.Sprite("Outline_Glow", 192, 192, c =>
        {
            using var s = Shapes.Box(34, 34, 124, 124, 42);
            c.Line(s, SKColors.White.Fade(.9f), 16, 11);
            c.Line(s, SKColors.White, 7);
        }, SpriteBorder.All(80));
        bundle.Sprite("Bubble", 160, 160, c => Plate.Draw(c, SKRect.Create(160, 160), 56, Tone.Light, 3), SpriteBorder.All(64));
        bundle.Sprite("Bubble_Tail", 72, 56, c =>
        {
            // Both triangles start above the picture, so the tail has no dark line across its top.
            // Its fill is the bottom colour of the tone that Bubble is drawn with, which lets the
            // two join.
            using var tail = Shapes.Polygon(8, new(2, -6), new(70, -6), new(36, 54));
            c.Fill(tail, Tone.Light.Edge.Darker(.25f));
            using var inner = Shapes.Polygon(6, new(9, -9), new(63, -9), new(36, 46));
            c.Fill(inner, Tone.Light.Bottom);
        }, pivot: new(.5f, 1));
    }

    static void Board(SKCanvas canvas)
    {
        // Boxes laid over each other from the outside in, with the corner radius shrinking about
        // as much as the inset (58 at 0, 54 at 4, 42 at 17, 39 at 20) so that the curves stay
        // parallel. The rim shows from 4 to 17, and of the bed only a dark line of 3 is left
        // around the ground.
        using var outer = Shapes.Box(0, 0, 240, 240, 58);
        canvas.Fill(outer, Paint.Rgb(0x150D2C));
        using var rim = Shapes.Box(4, 4, 232, 232, 54);
        canvas.Fill(rim,
            Paint.Stops(new(0, 4), new(0, 236), (0, Paint.Rgb(0xC7AEFF)), (.2f, Paint.Rgb(0x8C6BE0)), (.8f, Paint.Rgb(0x5A3FA8)), (1, Paint.Rgb(0x7A5BD0))));
        canvas.Rim(rim, SKColors.White.Fade(.6f), 1, 0, 3);
        using var bed = Shapes.Box(17, 17, 206, 206, 42);
        canvas.Fill(bed, Paint.Rgb(0x150D2C));
        using var ground = Shapes.Box(20, 20, 200, 200, 39);
        canvas.Fill(ground, Paint.Down(20, 220, Paint.Rgb(0x35276A), Paint.Rgb(0x1D1340)));
        canvas.Rim(ground, Paint.Ink.Fade(.8f), 12, 0, 10);
    }

    static void Buttons(Bundle bundle)
    {
        foreach (var tone in (Tone[])[Tone.Gold, Tone.Green, Tone.Blue, Tone.Red, Tone.Purple, Tone.Grey])
        {
            // Makes the wide and the round button of one state, so that both shapes exist for each
            // tone, at rest and pressed. Only the wide one has a border; the round one is not
            // sliced.
            void Both(string name, Tone look, bool pressed)
            {
                bundle.Sprite($"Button_{name}", 184, 172, c => Plate.Button(c, SKRect.Create(184, 172), 54, look, pressed), new(62, 62, 62, 72));
                bundle.Sprite($"RoundButton_{name}", 152, 160, c => Plate.Button(c, SKRect.Create(152, 160), 50, look, pressed));
            }
            Both(tone.Name, tone, false);
            Both(tone.Name + "_Pressed", tone, true);
        }
        bundle.Sprite("Tab_On", 160, 140, c => Tab(c, Tone.Purple, true), new(56, 56, 56, 20));
        bundle.Sprite("Tab_Off", 160, 140, c => Tab(c, Tone.Dark, false), new(56, 56, 56, 20));
        bundle.Sprite("NavBar_Selected", 160, 220, c =>
        {
            // The plate is 260 high in a picture of 220, so its foot is cut off and the sides run
            // on to the lower edge. The with expression makes a copy, so Tone.Purple keeps its own
            // edge.
            Plate.Draw(c, SKRect.Create(0, 0, 160, 260), 46, Tone.Purple with { Edge = Paint.Rgb(0xC98A1A) }, 5);
        }, new(56, 56, 56, 40));
        bundle.Sprite("Checkbox_Off", 96, 96, c => Box(c, false));
        bundle.Sprite("Checkbox_On", 96, 96, c => Box(c, true));
        bundle.Sprite("Switch_Off", 168, 88, c => Switch(c, Paint.Rgb(0x4A4468)));
        bundle.Sprite("Switch_On", 168, 88, c => Switch(c, Paint.Rgb(0x3FB33C)));
        bundle.Sprite("Knob", 96, 100, Knob);
    }

    static void Tab(SKCanvas canvas, Tone tone, bool on)
    {
        // The plate ends at 200 or lower while the clip stops at 140, which leaves the tab open at
        // the bottom. A tab that is off starts 10 units lower and so looks shorter. Restore lifts
        // the clip again.
        canvas.Save();
        canvas.ClipRect(new(0, 0, 160, 140));
        Plate.Draw(canvas, SKRect.Create(0, on ? 0 : 10, 160, 200), 44, tone, on ? 6 : 3);
        canvas.Restore();
    }

    static void Box(SKCanvas canvas, bool on)
    {
        using var edge = Shapes.Box(2, 2, 92, 92, 28);
        canvas.Fill(edge, Paint.Rgb(0x150D2C));
        using var field = Shapes.Box(7, 7, 82, 82, 23);
        Plate.Inset(canvas, field, on ? Paint.Rgb(0x3FB33C) : Paint.Rgb(0x4A4468), 5);
        if (!on)
            return;
        using var tick = Shapes.Build(b => { b.MoveTo(27, 50); b.LineTo(42, 65); b.LineTo(70, 32); });
        // The dark tick is 2 wider and 4 lower than the white one, so it shows 5 units below it
        // and gives it thickness.
        canvas.Line(tick.Moved(0, 4), Paint.Rgb(0x0F4A18), 15);
        canvas.Line(tick, SKColors.White, 13);
    }

    static void Switch(SKCanvas canvas, SKColor color)
    {
        // Each radius is half the height, 44 of 88 and 38 of 76, which makes full round ends. The
        // knob is a sprite of its own, so the two states differ only in colour.
        using var edge = Shapes.Box(0, 0, 168, 88, 44);
        canvas.Fill(edge, Paint.Rgb(0x150D2C));
        using var field = Shapes.Box(6, 6, 156, 76, 38);
        Plate.Inset(canvas, field, color, 7);
    }

    static void Knob(SKCanvas canvas)
    {
        // Sits above the middle: the ball ends at 88 of 100, which leaves 12 units for the shadow
        // that falls 6 below it.
        using var ball = Shapes.Circle(48, 46, 42);
        canvas.Soft(ball, Paint.Ink.Fade(.6f), 5, 0, 6);
        canvas.Fill(ball, Paint.Rgb(0x2B3F77));
        using var face = Shapes.Circle(48, 46, 37);
        Plate.Face(canvas, face, Tone.Light);
    }

    static void Bars(Bundle bundle)
    {
        // The back's field lies 5 units in on each side, so fills and mark are Height - 10 = 46
        // high to fit it exactly. The upright borders, 27 + 27 of 56 and 22 + 22 of 46, are plain
        // numbers that leave 2 units between them and must be changed along with Height.
        const int Height = 56;
        bundle.Sprite("Bar_Back", 96, Height, c =>
        {
            using var edge = Shapes.Box(0, 0, 96, Height, Height / 2f);
            c.Fill(edge, Paint.Rgb(0x130B27));
            using var field = Shapes.Box(5, 5, 86, Height - 10, Height / 2f - 5);
            Plate.Inset(c, field, Paint.Rgb(0x3D305C), 6);
        }, new(30, 27, 30, 27));
        (string Name, uint Color)[] fills = [("Green", 0x58D840), ("Red", 0xF4483C), ("Blue", 0x36B4FF), ("Gold", 0xFFB92E),
            ("Purple", 0xA95CF2), ("Cyan", 0x3FE0F0), ("White", 0xF4F2FF), ("Orange", 0xFF8A2B)];
        foreach (var (name, rgb) in fills)
            bundle.Sprite($"Bar_{name}", 72, Height - 10, c => BarFill(c, Paint.Rgb(rgb), 72, Height - 10), new(23, 22, 23, 22));
        bundle.Sprite("Bar_Mark", 6, Height - 10, c => { using var m = Shapes.Box(1, 0, 4, Height - 10, 0); c.Fill(m, Paint.Rgb(0x130B27, 130)); });
        foreach (var (name, edge) in ((string, SKColor)[])[("Own", Paint.Rgb(0x2F6BD8)), ("Enemy", Paint.Rgb(0xB0282C))])
            bundle.Sprite($"Bar_Frame_{name}", 112, 72, c =>
            {
                using var outer = Shapes.Box(0, 0, 112, 72, 26);
                c.Fill(outer, Paint.Rgb(0x130B27));
                using var rim = Shapes.Box(4, 4, 104, 64, 22);
                c.Fill(rim, Paint.Down(4, 68, edge.Lighter(.45f), edge.Darker(.2f)));
                c.Rim(rim, SKColors.White.Fade(.6f), 1, 0, 2.5f);
                // Painted dark and not cut out, unlike the middle of the frames for hero cards, so
                // whatever should show in it has to lie on top.
                using var hole = Shapes.Box(10, 10, 92, 52, 17);
                c.Fill(hole, Paint.Rgb(0x1A1130));
            }, SpriteBorder.All(32));
    }

    static void BarFill(SKCanvas canvas, SKColor color, float width, float height)
    {
        using var pill = Shapes.Box(0, 0, width, height, height / 2);
        canvas.Fill(pill, Paint.Stops(new(0, 0), new(0, height), (0, color.Lighter(.38f)), (.5f, color), (1, color.Darker(.28f))));
        // The radius is half the gloss's own height, so its ends are round too: for a height of 46
        // it is 14.72 high with a radius of 7.36.
        using var gloss = Shapes.Box(8, 5, width - 16, height * .32f, height * .16f);
        canvas.Fill(gloss, SKColors.White.Fade(.42f));
    }

    static void Marks(Bundle bundle)
    {
        foreach (var tone in (Tone[])[Tone.Red, Tone.Green, Tone.Gold, Tone.Blue, Tone.Purple])
        {
            // The border of 42 leaves a strip of 4 in the middle, so widening the sprite pulls the
            // disc into a pill with round ends.
            bundle.Sprite($"Badge_{tone.Name}", 88, 88, c =>
            {
                using var ring = Shapes.Circle(44, 43, 40);
                c.Soft(ring, Paint.Ink.Fade(.5f), 3, 0, 3);
                c.Fill(ring, SKColors.White);
                using var face = Shapes.Circle(44, 43, 34);
                Plate.Face(c, face, tone);
            }, SpriteBorder.All(42));
            bundle.Sprite($"Ribbon_{tone.Name}", 360, 132, c => Ribbon(c, tone), new(130, 40, 130, 40));
        }
    }

    /// <summary>A band whose ends fold back and hang behind it.</summary>
    static void Ribbon(SKCanvas canvas, Tone tone)
    {
        // Both ends are drawn with the same left-hand numbers; a scale of -1 about x = 180 mirrors
        // them, so 4 becomes 356. They lie within 96 units of the edge, inside the border of 130,
        // and keep their shape when the ribbon is stretched.
        foreach (int side in (int[])[1, -1])
        {
            canvas.Save();
            canvas.Scale(side, 1, 180, 0);
            using var end = Shapes.Polygon(4, new(4, 32), new(96, 32), new(96, 128), new(4, 128), new(34, 80));
            canvas.Fill(end, tone.Edge.Darker(.2f));
            using var cloth = Shapes.Polygon(3, new(15, 38), new(92, 38), new(92, 122), new(15, 122), new(41, 80));
            canvas.Fill(cloth, Paint.Stops(new(15, 0), new(92, 0), (0, tone.Bottom), (1, Paint.Mix(tone.Bottom, tone.Edge, .6f))));
            using var fold = Shapes.Polygon(1, new(58, 104), new(96, 104), new(96, 128));
            canvas.Fill(fold, tone.Edge.Darker(.35f));
            canvas.Restore();
        }
        // Comes last to cover the inner parts of both ends. It stops at 106 while the ends hang
        // down to 128, and the dark fold shows in between.
        using var band = Shapes.Box(56, 2, 248, 104, 14);
        canvas.Fill(band, tone.Edge.Darker(.25f));
        using var face = Shapes.Box(61, 7, 238, 94, 10);
        Plate.Face(canvas, face, tone);
    }
}
