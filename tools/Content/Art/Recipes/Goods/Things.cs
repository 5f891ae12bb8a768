/*
 * Draws the square pictures of currencies, navigation, medals and the like, and hands them over as
 * one bundle through the recipe in Recipes. Fill is the entry: most pictures come straight from a
 * table of names and figure codes, those that need a second figure or an outline of their own are
 * put together after it, and Cards adds the hero cards. Button and Card build their pictures from
 * bare shapes. Order matters throughout, as whatever is painted later lies over what came before.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>Everything that can be had, paid or pointed at; the table of things names the pictures of what the game counts.</summary>
static class Things
{
    /// <summary>
    /// Width and height of each sprite here. Many coordinates below, such as 96 for the middle, are
    /// written out for 192 and would not follow a change.
    /// </summary>
    const int Side = 192;

    public static Recipe[] Recipes => [new("ui/things/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        (string Name, string Figure, float Hue)[] figures =
        [
            ("Gold", "1fa99", 0), ("Gems", "1f48e", 0), ("TeamXp", "1f31f", 0), ("QuestPoints", "1f4dc", 0), ("EventPoints", "1f3ab", 0),
            ("BattlePassPoints", "1f396-fe0f", 0), ("Shield", "1f6e1-fe0f", 0), ("ChestOpener", "1f511", 0), ("Skin", "1f457", 0),
            ("Ad", "1f4fa", 0), ("Treasury", "1f3db-fe0f", 0),
            ("NameHighlight", "1f58b-fe0f", 0), ("Trophy", "1f3c6", 0), ("Search", "1f50d", 0),
            ("Nav_Heroes", "1f9d9-1f3fb-200d-2642-fe0f", 0), ("Nav_Battle", "2694-fe0f", 0),
            ("Nav_Social", "1f4ac", 0), ("Nav_Events", "1f3aa", 0),
            ("Quest", "1f5dd-fe0f", 0), ("BattlePass", "1f3c5", 0), ("Mail", "2709-fe0f", 0), ("News", "1f4f0", 0), ("Bell", "1f514", 0), ("Crown", "1f451", 0),
            ("Medal_1", "1f947", 0), ("Medal_2", "1f948", 0), ("Medal_3", "1f949", 0), ("Soup", "1f372", 0), ("Gift", "1f381", 0), ("Megaphone", "1f4e3", 0),
            ("Skull", "1f480", 0), ("Sleep", "1f4a4", 0), ("Draft", "1f0cf", 0), ("Dice", "1f3b2", 0), ("Handshake", "1f91d", 0), ("Hand", "1f446-1f3fb", 0),
            ("Note", "1f4dd", 0), ("Purse", "1f45b", 0),
            ("Door", "1f6aa", 0), ("Chair", "1fa91", 0), ("Globe", "1f30d", 0), ("Plug", "1f50c", 0), ("Flag", "1f3f3-fe0f", 0),
            ("Hourglass", "231b", 0), ("Broom", "1f9f9", 0), ("Thread", "1f9f5", 0), ("Parcel", "1f4e6", 0),
        ];
        foreach (var (name, figure, hue) in figures)
            bundle.Sprite(name, Side, Side, c => Figure.Icon(c, Side, figure, hue));
        foreach (string name in (string[])["Bank", "GoldBank"])
            bundle.Sprite(name, Side, Side, c => Shop.Purse(c, SKRect.Create(18, 10, 156, 170)));
        // The cart is all thin grey wire, which the dark bar would swallow.
        bundle.Sprite("Nav_Store", Side, Side, c => Figure.Of("1f6d2").DrawOutlined(c, SKRect.Create(16, 12, 160, 160), SKColors.White, 5));
        bundle.Sprite("Button", Side, Side, Button);
        bundle.Sprite("AdNotNeeded", Side, Side, c =>
        {
            // The figure goes down first and the mark over its lower right corner. The mark's box
            // ends at 82 + 100 = 182, which leaves 10 units for the white outline before the edge
            // at 192.
            Figure.Icon(c, Side, "1f4fa");
            Figure.Of("2705").DrawOutlined(c, SKRect.Create(82, 82, 100, 100), SKColors.White, 4);
        });
        bundle.Sprite("NoAds", Side, Side, c =>
        {
            Figure.Icon(c, Side, "1f4fa");
            Figure.Of("1f6ab").DrawOutlined(c, SKRect.Create(78, 78, 106, 106), SKColors.White, 4);
        });
        bundle.Sprite("InstantSilver", Side, Side, c =>
        {
            Chest.Fit(c, "Silver", SKRect.Create(Side, Side));
            Figure.Of("23e9").DrawOutlined(c, SKRect.Create(100, 104, 82, 82), SKColors.White, 4);
        });
        Cards(bundle);
    }

    /// <summary>The play money: a coat's button with four holes and a cross of thread.</summary>
    static void Button(SKCanvas canvas)
    {
        var tone = new Tone("Button", Paint.Rgb(0xFFB3C8), Paint.Rgb(0xE0457B), Paint.Rgb(0x6E1238));
        using var rim = Shapes.Circle(96, 94, 82);
        canvas.Soft(rim, Paint.Ink.Fade(.5f), 5, 0, 6);
        canvas.Fill(rim, tone.Edge);
        using var face = rim.Grown(-6);
        Plate.Face(canvas, face, tone);
        using var dish = Shapes.Circle(96, 94, 54);
        Plate.Inset(canvas, dish, Paint.Mix(tone.Bottom, tone.Top, .3f), 5);
        // Each round makes one diagonal: -19 gives holes at (77, 75) and (115, 113), 19 gives
        // (115, 75) and (77, 113). The thread is drawn after its holes so that it runs over them,
        // and the second thread crosses the first.
        foreach (int side in (int[])[-19, 19])
        {
            using var holes = Shapes.Together(Shapes.Circle(96 + side, 75, 11), Shapes.Circle(96 - side, 113, 11));
            canvas.Fill(holes, tone.Edge);
            using var thread = Shapes.Build(line =>
            {
                line.MoveTo(96 + side, 75);
                line.LineTo(96 - side, 113);
            });
            canvas.Line(thread, Paint.Rgb(0xFFF3D6), 9);
        }
    }

    /// <summary>Face-down hero cards: one with the stars of its rarity, or a fan of them for any hero at all.</summary>
    static void Cards(Bundle bundle)
    {
        (string Name, uint Light, uint Deep, int Stars)[] cards =
        [
            ("CardCommon", 0x9BF7B8, 0x239B55, 1), ("CardRare", 0xFFEE8A, 0xE0A000, 2),
            ("CardEpic", 0xFFBE78, 0xE8650A, 3), ("CardLegendary", 0xF8B2FF, 0xA91FCB, 4),
            ("Card", 0x9CC8FF, 0x3A62D0, 0),
        ];
        foreach (var (name, light, deep, stars) in cards)
            bundle.Sprite(name, Side, Side, c =>
            {
                int count = stars == 0 ? 3 : 1;
                for (int i = 0; i < count; i++)
                {
                    c.Save();
                    // Turns about the middle of the bottom edge, (96, 192). The fan's angles are
                    // -15, 0 and 15, so its last card lies on top; a single card leans by -7. Save
                    // and Restore keep the angles from adding up.
                    c.RotateDegrees(count == 1 ? -7 : (i - 1) * 15, Side / 2f, Side);
                    Card(c, new(name, Paint.Rgb(light), Paint.Rgb(deep), Paint.Rgb(deep).Darker(.7f)), count == 1 ? 1 : .84f, stars);
                    c.Restore();
                }
            });
    }

    static void Card(SKCanvas canvas, Tone tone, float size, int stars)
    {
        canvas.Save();
        // Shrinks about a point 20 units below the middle: at .84 the card's top moves from 14 to
        // about 30 and its bottom from 174 to about 165.
        canvas.Scale(size, size, Side / 2f, Side / 2f + 20);
        var rect = SKRect.Create(38, 14, 116, 160);
        using (var shadow = Shapes.Box(rect, 22))
            canvas.Soft(shadow, Paint.Ink.Fade(.5f), 5, 0, 6);
        Plate.Draw(canvas, rect, 22, tone, 6);
        using var oval = Shapes.Circle(96, 94, 38);
        Plate.Inset(canvas, oval, Paint.Mix(tone.Bottom, tone.Edge, .45f), 4);
        using var head = Shapes.Circle(96, 82, 14);
        using var shoulders = Shapes.Box(70, 101, 52, 50, 24);
        // The shoulders reach down to 151 while the oval ends at 132, so they are painted only
        // inside it and look cut off by its edge.
        canvas.Inside(oval, () =>
        {
            canvas.Fill(head, tone.Top);
            canvas.Fill(shoulders, tone.Top);
        });
        for (int i = 0; i < stars; i++)
        {
            // Centres the row on 96 for any count: four stars stand at 61.5, 84.5, 107.5 and
            // 130.5, and a count of zero draws none. The outline goes first, so the white fill
            // covers its inner half.
            using var star = Shapes.Star(96 + (i - (stars - 1) / 2f) * 23, 149, 13, 6.5f, 5, 0, 2);
            canvas.Line(star, tone.Edge, 6);
            canvas.Fill(star, SKColors.White);
        }
        canvas.Restore();
    }
}
