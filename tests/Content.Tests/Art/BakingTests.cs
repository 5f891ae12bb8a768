/*
 * Bakes small recipes into a temporary folder and opens the resulting bundles to see what came
 * out. The tests cover the packing of sprites on sheets, which files a repeated bake writes or
 * deletes, and whether the baked fonts have the letters of their languages.
 */
using Orvane.Content.Art;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Content.Tests.Art;

public sealed class BakingTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each one starts with an empty folder and
    /// Dispose removes it.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("baking-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static void Plain(SKCanvas canvas, SKColor color) => canvas.Clear(color);

    [Fact]
    public void Sprites_on_a_sheet_keep_their_own_pixels_up_to_the_edge()
    {
        var random = new Random(5);
        // Filled by the recipe while Bake runs, so it can be read only afterwards.
        var colors = new Dictionary<string, (SKColor Color, int Width, int Height)>();
        var recipe = new Recipe("test/many.hd", bundle =>
        {
            for (int i = 0; i < 220; i++)
            {
                var color = new SKColor((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256));
                int width = random.Next(1, 300), height = random.Next(1, 300);
                colors[$"S{i}"] = (color, width, height);
                bundle.Sprite($"S{i}", width, height, c => Plain(c, color));
            }
        }, "Fonts.cs");
        Baker.Bake([recipe], folder);
        using var baked = BundleFile.Open(Path.Combine(folder, "test", "many.hd"))!;
        // Sides run from 1 to 299, about 150 on average, so 220 sprites cover some 5 million
        // pixels: enough to need a second sheet, while many still share one.
        Assert.InRange(baked.Textures.Count, 2, 4);
        foreach (var (name, (color, width, height)) in colors)
        {
            var sprite = baked.GetSprite(name)!;
            Assert.Equal((width, height), (sprite.Width, sprite.Height));
            using var pixels = sprite.Texture.Image!.PeekPixels();
            var r = sprite.Rect;
            // Right and Bottom lie just outside the sprite. The last two points are its neighbours
            // to the left and right, which must repeat its colour, so that smoothing at the edge
            // mixes in nothing foreign.
            foreach (var (x, y) in ((int, int)[])[(r.Left, r.Top), (r.Right - 1, r.Bottom - 1), (r.Left - 1, r.Top), (r.Right, r.Bottom - 1)])
                Assert.Equal(color, pixels.GetPixelColor(x, y));
        }
    }

    [Fact]
    public void Only_what_is_missing_damaged_or_without_recipe_is_touched()
    {
        Recipe Make(string name) => new(name, b => b.Sprite("A", 4, 4, c => Plain(c, SKColors.Blue)), "Fonts.cs");
        Recipe[] two = [Make("a.hd"), Make("deep/b.hd")];
        Assert.Equal(2, Baker.Bake(two, folder));
        Assert.Equal(0, Baker.Bake(two, folder));

        var other = Path.Combine(folder, "unknown.json");
        File.WriteAllText(other, "{}");
        var damaged = Path.Combine(folder, "deep", "b.hd");
        // Three bytes short, the file still exists, so its presence alone must not count as baked.
        File.WriteAllBytes(damaged, File.ReadAllBytes(damaged)[..^3]);
        Assert.Equal(1, Baker.Bake(two, folder));

        // Without its recipe b.hd goes, while unknown.json, which no recipe ever made, stays.
        Baker.Bake(two[..1], folder);
        Assert.False(File.Exists(damaged));
        Assert.True(File.Exists(other));
    }

    [Theory]
    [InlineData("Title", "Zarkona 0123")]
    [InlineData("Body", "Größe, ça va")]
    [InlineData("Body_Cyrillic", "Привет")]
    [InlineData("Japanese", "こんにちは世界")]
    [InlineData("Korean", "안녕하세요")]
    [InlineData("Greek", "Γειά")]
    public void Fonts_draw_their_script(string name, string text)
    {
        Baker.Bake(Orvane.Content.Art.Book.Fonts.Recipes, folder);
        using var bundle = BundleFile.Open(Path.Combine(folder, "text", "fonts"))!;
        using var font = new SKFont(bundle.GetFont(name)!);
        // False as soon as one character of the text has no glyph.
        Assert.True(font.ContainsGlyphs(text));
    }
}
