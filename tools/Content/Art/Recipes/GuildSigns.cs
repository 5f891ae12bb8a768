using SkiaSharp;

namespace Orvane.Content.Art.Book;

/// <summary>Guild signs are sewn: a piece of cloth, and an emblem that goes on any of them.</summary>
static class GuildSigns
{
    const float Middle = 96;

    public static Recipe[] Recipes => [new("ui/guild/textures.hd", Fill)];

    static void Fill(Bundle bundle)
    {
        (string Name, uint Color, Func<SKPath> Shape)[] cloths =
        [
            ("Round", 0x3E8BE0, () => Shapes.Circle(Middle, 94, 82)),
            ("Square", 0xD8483C, () => Shapes.Box(18, 16, 156, 156, 30)),
            ("Pennant", 0x3FAE54, () => Shapes.Polygon(12, new(22, 14), new(170, 14), new(170, 118), new(96, 182), new(22, 118))),
            ("Patch", 0x8A5BD6, () => Shapes.Regular(Middle, 94, 88, 6, 0, 20)),
            ("Scallop", 0xF0A428, () => Shapes.Together([Shapes.Circle(Middle, 94, 72),
                .. Enumerable.Range(0, 12).Select(i => Shapes.Around(Middle, 94, 68, i * 30)).Select(p => Shapes.Circle(p.X, p.Y, 19))])),
            ("Diamond", 0x23A6A0, () => Shapes.Regular(Middle, 94, 96, 4, 0, 24)),
        ];
        foreach (var (name, color, shape) in cloths)
            bundle.Sprite($"Cloth_{name}", 192, 192, c => Cloth(c, shape(), Paint.Rgb(color), name == "Scallop" ? Shapes.Circle(Middle, 94, 61) : null));
        (string Name, string Figure)[] emblems =
        [
            ("Goose", "1fabf"), ("Soup", "1f372"), ("Broom", "1f9f9"), ("Needle", "1faa1"), ("Thimble", "1f9f5"), ("Lantern", "1f3ee"),
            ("Melon", "1f349"), ("Hat", "1f3a9"), ("Pan", "1f373"), ("Sock", "1f9e6"), ("Bee", "1f41d"), ("Fish", "1f420"),
        ];
        foreach (var (name, figure) in emblems)
            bundle.Sprite($"Emblem_{name}", 192, 192, c => Figure.Of(figure).DrawOutlined(c, Boxed(Figure.Of(figure)), SKColors.White, 5));
        bundle.Sprite("None", 192, 192, c =>
        {
            // A cloth that nobody has dyed yet, with the needle still in it.
            Cloth(c, Shapes.Circle(Middle, 94, 82), Paint.Rgb(0xA9A2C8));
            Figure.Of("1faa1").DrawOutlined(c, SKRect.Inflate(Boxed(Figure.Of("1faa1")), -8, -8), SKColors.White, 4);
        });
    }

    /// <summary>As large as fits a circle of one size, in the middle of the cloth.</summary>
    static SKRect Boxed(Figure figure)
    {
        float height = 132 / MathF.Sqrt(1 + figure.Aspect * figure.Aspect), width = height * figure.Aspect;
        return SKRect.Create(Middle - width / 2, 94 - height / 2, width, height);
    }

    /// <param name="seam">Follows the edge unless it is given one, as scallops would fold it into kinks.</param>
    static void Cloth(SKCanvas canvas, SKPath shape, SKColor color, SKPath? seam = null)
    {
        using (shape)
        {
            canvas.Soft(shape, Paint.Ink.Fade(.55f), 5, 0, 5);
            canvas.Fill(shape, color.Darker(.6f));
            using var felt = shape.Grown(-4);
            var box = felt.Bounds;
            canvas.Fill(felt, Paint.Down(box.Top, box.Bottom, color.Lighter(.28f), color, color.Darker(.2f)));
            canvas.Rim(felt, SKColors.White.Fade(.5f), 3, 0, 5);
            canvas.Rim(felt, color.Darker(.6f).Fade(.5f), 8, 0, -7);
            using var thread = seam ?? shape.Grown(-16);
            canvas.Stitch(thread, SKColors.White.Fade(.75f), 4);
        }
    }
}
