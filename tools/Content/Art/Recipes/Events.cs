/*
 * Makes one bundle of pictures for each event from a tone, a main figure called star, and
 * companion figures called friends. Fill draws the full set, while the leaderboard and the battle
 * pass call Banners directly and get the two halves alone. Banner paints one wide scene that is
 * cut at x 560, and Button and Banner both lay Rays behind their figures. The friends array needs
 * four entries, since Banner reads indexes 0 to 3; Button uses the first two.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>An event's own pictures: its point, its button, the sign in the bar below, and a banner in two halves. The pass has such a banner too.</summary>
static class Events
{
    /// <summary>
    /// Half is the width of one banner sprite; the scene that Banner paints is twice as wide, 1120.
    /// </summary>
    const int Half = 560, Height = 300;

    public static Recipe[] Recipes =>
    [
        Event("goose", Tone.Green, "1fabf", ["1f33f", "1f33c", "1f3aa", "1f388"]),
        Event("sock", Tone.Blue, "1f9e6", ["1f9f6", "1f9f5", "1f9e3", "1faa1"]),
        Event("soup", Tone.Red, "1f372", ["1f955", "1f9c5", "1f956", "1f944"]),
        Event("chimney", Tone.Red, "1f9f9", ["1f9f1", "1f525", "1f3e0", "1f3a9"]),
        Event("umbrella", Tone.Blue, "2614", ["1f438", "1f4a7", "1f462", "1f308"]),
        Event("friends", Tone.Green, "1f9f8", ["1fad6", "1f36a", "1f370", "1f48c"]),
        Event("laundry", Tone.Blue, "1f9fa", ["1f9fc", "1f9fd", "1f455", "1fae7"]),
        Event("bell", Tone.Green, "1f514", ["1f37a", "1f968", "1f9c0", "1f319"]),
        new("meta/leaderboard/textures.hd", bundle => Banners(bundle, Tone.Blue, "1f3c6", ["1f948", "1f949", "1f947", "1f31f"])),
        new("meta/draft/textures.hd", bundle => Fill(bundle, Tone.Purple, "1f0cf", ["1f52e", "1f3b2", "1fa84", "1f511"])),
        new("meta/battlepass/textures.hd", bundle => Banners(bundle, Tone.Red, "1f3c5", ["1f381", "1fa99", "1f48e", "1f31f"])),
    ];

    static Recipe Event(string name, Tone tone, string star, string[] friends) =>
        new($"meta/liveevents/{name}/textures.hd", bundle => Fill(bundle, tone, star, friends));

    static void Fill(Bundle bundle, Tone tone, string star, string[] friends)
    {
        bundle.Sprite("EventPoint", 128, 128, c => Figure.Of(star).DrawOutlined(c, SKRect.Create(12, 10, 104, 104), SKColors.White, 5));
        bundle.Sprite("AccessBar", 192, 192, c => Figure.Icon(c, 192, star));
        bundle.Sprite("MainViewButton", 288, 288, c => Button(c, tone, star, friends));
        Banners(bundle, tone, star, friends);
    }

    static void Banners(Bundle bundle, Tone tone, string star, string[] friends)
    {
        bundle.Sprite("BannerL", Half, Height, c => Banner(c, tone, star, friends));
        // The same scene is painted again, moved left by one half, so that figures, rays and
        // stitching meet at the seam. Both halves must get the same arguments.
        bundle.Sprite("BannerR", Half, Height, c =>
        {
            c.Translate(-Half, 0);
            Banner(c, tone, star, friends);
        });
    }

    static void Button(SKCanvas canvas, Tone tone, string star, string[] friends)
    {
        using var face = Shapes.Circle(144, 144, 118);
        canvas.Soft(face, Paint.Ink.Fade(.55f), 7, 0, 7);
        using (var ring = Shapes.Circle(144, 144, 130))
            canvas.Fill(ring, Paint.Down(14, 274, Paint.Rgb(0xFFF0A8), Paint.Rgb(0xF0A41C), Paint.Rgb(0xB96A0E)));
        canvas.Fill(face, tone.Edge);
        using var inner = Shapes.Circle(144, 144, 112);
        Plate.Face(canvas, inner, tone);
        canvas.Inside(inner, () => Rays(canvas, 144, 150));
        // The friends go first because the star overlaps them: it spans x 70 to 218, while they
        // reach in to 118 and from 172.
        Figure.Of(friends[0]).DrawOutlined(canvas, SKRect.Create(34, 150, 84, 84), Paint.Ink, 2.5f);
        Figure.Of(friends[1]).DrawOutlined(canvas, SKRect.Create(172, 156, 80, 80), Paint.Ink, 2.5f);
        Figure.Of(star).DrawOutlined(canvas, SKRect.Create(70, 52, 148, 158), SKColors.White, 5);
    }

    /// <summary>Both halves at once; the title goes into the calm middle.</summary>
    static void Banner(SKCanvas canvas, Tone tone, string star, string[] friends)
    {
        // The cloth ends at y 284, which leaves 16 pixels below it for the shadow. The face lies 6
        // further in, so a rim in the edge colour remains around it.
        using var cloth = Shapes.Box(6, 10, Half * 2 - 12, Height - 26, 40);
        canvas.Soft(cloth, Paint.Ink.Fade(.5f), 6, 0, 8);
        canvas.Fill(cloth, tone.Edge);
        using var face = Shapes.Box(12, 16, Half * 2 - 24, Height - 38, 34);
        Plate.Face(canvas, face, tone);
        canvas.Inside(face, () => Rays(canvas, Half, Height * .6f));
        using var border = Shapes.Box(26, 30, Half * 2 - 52, Height - 66, 24);
        canvas.Stitch(border, SKColors.White.Fade(.5f), 4);
        (string Figure, float X, float Foot, float Size, float Turn)[] things =
        [
            (friends[0], 250, 262, 130, -8), (friends[1], 70, 262, 96, -10), (star, 160, 266, 206, -4),
            (friends[2], 870, 262, 130, 8), (friends[3], 1046, 170, 110, 12), (star, 962, 266, 190, 6),
        ];
        // Later entries cover earlier ones, so each half lists its star last. The positions leave
        // roughly x 325 to 795 free for the title.
        foreach (var (figure, x, foot, size, turn) in things)
        {
            canvas.Save();
            // Foot is the lower edge before turning, and the turn is about the figure's own
            // centre. The star at x 160 has foot 266 and size 206, so it turns about y 163. Save
            // and Restore keep the turn from adding up over the figures.
            canvas.RotateDegrees(turn, x, foot - size / 2);
            // The white, thicker outline is chosen by comparing names, so a friend with the same
            // name as the star would get it too.
            Figure.Of(figure).DrawOutlined(canvas, SKRect.Create(x - size / 2, foot - size, size, size), figure == star
                ? SKColors.White : Paint.Ink, figure == star ? 5 : 3);
            canvas.Restore();
        }
    }

    /// <summary>
    /// The wedges are 700 long, past the banner's farthest corners, and the gradient never fades
    /// out fully. Callers therefore clip them with Inside.
    /// </summary>
    static void Rays(SKCanvas canvas, float x, float y)
    {
        for (int i = 0; i < 12; i++)
        {
            using var ray = Shapes.Build(b =>
            {
                b.MoveTo(x, y);
                b.LineTo(Shapes.Around(x, y, 700, i * 30 - 6));
                b.LineTo(Shapes.Around(x, y, 700, i * 30 + 6));
                b.Close();
            });
            canvas.Fill(ray, Paint.Round(x, y, 560, SKColors.White.Fade(.3f), SKColors.White.Fade(.06f)));
        }
    }
}
