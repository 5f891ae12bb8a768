/*
 * Turns each entry of Hero.All and Hero.Costumes into a recipe whose bundle Fill supplies with
 * four pictures. All four draw the same Hero, which renders its bust once and scales that picture,
 * so they differ in place, size and surroundings. OnPlinth measures the bust with Hero.Stance to
 * fit it into the base; Card and Icon share Ground and clip everything to a rounded box.
 */
using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>One bundle a hero and one a costume: the figure on its plinth, the figure alone, the card picture and the small icon.</summary>
static class Heroes
{
    /// <summary>
    /// The base of the plinth just fits: its centre at 488, plus 26 of thickness and 46 of the
    /// oval's half height, makes 560.
    /// </summary>
    const int Width = 512, Height = 560;

    /// <summary>
    /// The path takes the id in lower case and the pictures keep its spelling: Pele gives
    /// units/hero_pele_zip/unit_1.hd with Hero_Pele_1 in it.
    /// </summary>
    public static Recipe[] Recipes =>
    [
        .. Hero.All.Select(hero => new Recipe($"units/hero_{hero.Id.ToLowerInvariant()}_zip/unit_1.hd", bundle => Fill(bundle, $"Hero_{hero.Id}", hero))),
        .. Hero.Costumes.Select(skin => new Recipe($"skins/{skin.Id.ToLowerInvariant()}/unit_1.hd", bundle => Fill(bundle, $"Skin_{skin.Id}", skin))),
    ];

    static void Fill(Bundle bundle, string name, Hero hero)
    {
        bundle.Picture($"{name}_1", Width, Height, c => OnPlinth(c, hero), 92, new(.5f, .08f));
        // 480 / 224 makes the scale about 2.14 and the foot lands at y 504. The stage is then some
        // 549 wide, so about 8 of its units are cut off on either side.
        bundle.Picture($"{name}_Figure", Width, Width, c => hero.Draw(c, SKRect.Create(16, 24, 480, 480)), 92, new(.5f, .02f));
        bundle.Picture($"{name}_Card", 372, 404, c => Card(c, hero), 92);
        bundle.Picture($"{name}_Icon", 160, 160, c => Icon(c, hero), 92);
    }

    /// <summary>A polished round base in the element's colours, with the bust set into it.</summary>
    static void OnPlinth(SKCanvas canvas, Hero hero)
    {
        const float X = Width / 2f, Y = 488, Half = 196, Flat = 46, Thick = 26;
        var color = hero.Element.Color;
        using var top = Shapes.Oval(X, Y, Half, Flat);
        // One outline around the upper oval, the wall and the lower oval, so that shadow, line and
        // fill see a single solid.
        using var body = Shapes.Together(top, Shapes.Box(X - Half, Y, Half * 2, Thick, 0), Shapes.Oval(X, Y + Thick, Half, Flat));
        canvas.Soft(body, Paint.Ink.Fade(.55f), 9, 0, 8);
        // Drawn before the fill, which covers the inner half of the line.
        canvas.Line(body, color.Darker(.85f), 7);
        canvas.Fill(body, Paint.Stops(new(X - Half, 0), new(X + Half, 0), (0, color.Darker(.55f)), (.25f, color), (.42f, color.Lighter(.45f)), (.6f, color),
            (1, color.Darker(.62f))));
        // Angles run clockwise from the right, so 4 to 176 degrees is the front half. The oval
        // sits 7 above the lower edge, and the band follows its curve.
        using (var band = Shapes.Build(b => b.AddArc(new(X - Half, Y + Thick - 7 - Flat, X + Half, Y + Thick - 7 + Flat), 4, 172)))
            canvas.Line(band, Paint.Across(X - Half, X + Half, Paint.Rgb(0xB56A12), Paint.Rgb(0xFFE58A), Paint.Rgb(0xF2A91E), Paint.Rgb(0x8C4A08)), 6);
        canvas.Fill(top, Paint.Round(X, Y - 10, Half, color.Darker(.35f), color.Darker(.1f), color.Lighter(.5f)));
        canvas.Rim(top, SKColors.White.Fade(.7f), 1.5f, 0, -3);

        // The bust disappears behind the front edge of the dip that it is set into.
        const float Dip = Half - 9, DipFlat = Flat - 9;
        using var dip = Shapes.Oval(X, Y, Dip, DipFlat);
        Plate.Inset(canvas, dip, color.Darker(.6f), 6);
        // Everything above the middle of the base is open, and below it only the inside of the
        // dip, so the shoulders end along the dip's front curve.
        using var visible = Shapes.Together(Shapes.Box(-10, -10, Width + 20, Y + 10, 0), dip);
        var (left, right) = hero.Stance();
        // The shoulders get the dip's width less 6, which is 368, but never a scale above 2.1.
        // With a stance of -90 to 110 the scale is 368 / 200 = 1.84, and x moves left by 10 * 1.84
        // = 18.4 to centre the shoulders rather than the stage. The foot lies 2 below the dip, so
        // no gap shows at its edge.
        float scale = Math.Min(2.1f, (Dip * 2 - 6) / (right - left)), x = X - (left + right) / 2 * scale, foot = Y + DipFlat + 2;
        canvas.Inside(visible, () => hero.DrawBust(canvas, x, foot, scale));
        using var lip = Shapes.Build(b => b.AddArc(new(X - Dip, Y - DipFlat, X + Dip, Y + DipFlat), 1, 178));
        canvas.Line(lip, color.Lighter(.55f), 4);
        // Comes after the clip and the lip, so the prop stands in front of the base; it is placed
        // from the base's middle, not from the shifted bust.
        hero.DrawProp(canvas, X, foot, scale);
    }

    /// <summary>The picture of a hero card: the element's ground, light from behind, the figure, and a dark foot for the name.</summary>
    static void Card(SKCanvas canvas, Hero hero)
    {
        using var card = Shapes.Box(0, 0, 372, 404, 40);
        canvas.Inside(card, () =>
        {
            Ground(canvas, hero.Element, 372, 404);
            hero.Draw(canvas, SKRect.Create(0, 40, 372, 364));
            using var foot = Shapes.Box(0, 270, 372, 134, 0);
            // Painted over the figure and its prop, so both sink into the dark towards the lower
            // edge.
            canvas.Fill(foot, Paint.Down(270, 404, Paint.Ink.Fade(0), hero.Element.Color.Darker(.86f).Fade(.95f)));
        });
    }

    static void Icon(SKCanvas canvas, Hero hero)
    {
        using var card = Shapes.Box(0, 0, 160, 160, 34);
        canvas.Inside(card, () =>
        {
            Ground(canvas, hero.Element, 160, 160);
            // The bust is larger than the icon: at .9 with its foot at 214, the stage shows from
            // about y 2 to 180, and eyes at 88 come to about 77, close to the middle. There is no
            // prop.
            hero.DrawBust(canvas, 80, 214, .9f);
        });
    }

    static void Ground(SKCanvas canvas, Element element, float width, float height)
    {
        var color = element.Color;
        using var all = Shapes.Box(0, 0, width, height, 0);
        canvas.Fill(all, Paint.Down(0, height, color.Lighter(.42f), color, color.Darker(.45f)));
        // Ten rays, 36 degrees apart and 14 wide. Their light is gone at .7 of the height, before
        // they end at the full height, so no outer edge shows.
        for (int i = 0; i < 10; i++)
        {
            using var ray = Shapes.Build(b =>
            {
                b.MoveTo(width / 2, height * .45f);
                b.LineTo(Shapes.Around(width / 2, height * .45f, height, i * 36 - 7));
                b.LineTo(Shapes.Around(width / 2, height * .45f, height, i * 36 + 7));
                b.Close();
            });
            canvas.Fill(ray, Paint.Round(width / 2, height * .45f, height * .7f, SKColors.White.Fade(.3f), SKColors.White.Fade(0)));
        }
        using var sign = element.Outline(width / 2, height * .44f, width * .82f);
        canvas.Line(sign, SKColors.White.Fade(.22f), width * .035f);
        canvas.Fill(all, Paint.Round(width / 2, height * .4f, width * .55f, SKColors.White.Fade(.5f), SKColors.White.Fade(0)));
    }
}
