namespace Orvane.Content.Art.Book;

/// <summary>The sign of each class of heroes, on the shape of each element and on a plain disc.</summary>
static class HeroTypes
{
    static readonly (string Name, string Icon)[] types =
    [
        ("RuneSmith", "anvil"), ("Tactician", "chess-knight"), ("Slinger", "slingshot"), ("Paragon", "crested-helmet"),
        ("Starter", "ground-sprout"), ("Basic", "broadsword"),
    ];

    public static Recipe[] Recipes => [new("ui/herotypes/textures.hd", Signs)];

    static void Signs(Bundle bundle)
    {
        var plain = Element.Tide with { Color = Paint.Rgb(0x8C86B8) };
        foreach (var (name, icon) in types)
            foreach (var element in Element.All.Append(plain))
                bundle.Sprite($"HeroType_{name}_{(element == plain ? "" : element.Letter)}", 112, 112,
                    canvas => Gem.Draw(canvas, element with { Glyph = () => Source.Icon(icon) }, 56, 54, 98));
    }
}
