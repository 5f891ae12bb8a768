/*
 * Composes a trial picture of a battle from baked bundles and writes it as a PNG. Draw opens the
 * bundles, paints the arena's layers around the centre of the picture, and stops there if bare is
 * set. Otherwise it moves the origin and adds the board, 48 tiles and ten heroes in coordinates of
 * a 1080 by 1920 screen. The private Draw places each sprite by its pivot.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>An arena as a battle shows it, with board and heroes in place, to judge whether it carries them.</summary>
static class Mockup
{
    const float Unit = 1080f / 1536;

    static readonly string[] heroes = ["Succubus", "Lilith", "Medusa", "Maximus", "DragonTrainer", "Paladin", "Triton", "Vaella", "BrotherStein", "VanHelsing"];
    /// <summary>
    /// Matched to heroes by index, so both lists must be changed together.
    /// </summary>
    static readonly (float X, float Foot)[] places = [(200, 330), (540, 330), (880, 330), (360, 580),
        (720, 580), (360, 1640), (720, 1640), (200, 1850), (540, 1850), (880, 1850)];

    public static void Draw(string folder, string arena, string file, int width, int height, bool bare)
    {
        using var place = BundleFile.Open(Path.Combine(folder, "arenas", arena, "textures.hd"))
            ?? throw new ContentException($"There is no arena {arena}; bake first.");
        using var tiles = BundleFile.Open(Path.Combine(folder, "matchboard", "tiles", "textures.hd"))!;
        using var kit = BundleFile.Open(Path.Combine(folder, "ui", "kit", "textures.hd"))!;
        using var image = Bundle.Render(width, height, canvas =>
        {
            canvas.Translate(width / 2f, height / 2f);
            // Never shrinks: 1080 by 1920 stays at 1, while 2880 by 2340 is doubled by its width.
            canvas.Scale(Math.Max(width / 1440f, height / 2340f) > 1 ? Math.Max(width / 1440f, height / 2340f) : 1);
            // Listed from back to front; a layer the arena lacks is skipped.
            foreach (var name in (string[])["Sky", "Drift", "Far", "Near_Top", "Near"])
                if (place.GetSprite(name) is { } layer)
                    Draw(canvas, layer, 0, 0, Unit);
            if (bare)
                return;
            // From here (540, 960) is the centre of the picture, whatever its size.
            canvas.Translate(-540, -960);
            // The nine-patch call stretches a whole image, so the board is first cut out of its
            // texture. Only the middle from 72 to 168 stretches; the corners keep their shape.
            using (var board = kit.GetSprite("Board")!.Texture.Image!.Subset(kit.GetSprite("Board")!.Rect))
                canvas.DrawImageNinePatch(board, new(72, 72, 168, 168), new(20, 652, 1060, 1434), SKFilterMode.Linear);
            // The fixed seed repeats the same colours from run to run, so pictures of different
            // arenas can be compared.
            var random = new Random(7);
            // Eight columns by six rows, 126 apart: tile 13 is column 5, row 1, at (729, 854).
            for (int i = 0; i < 48; i++)
                Draw(canvas, tiles.GetSprite($"{(i == 13 ? "CrestTile" : i == 29 ? "LineBombH" : "BasicTile")}_{"RGBYP"[random.Next(5)]}")!,
                    99 + i % 8 * 126, 728 + i / 8 * 126, .68f);
            for (int i = 0; i < heroes.Length; i++)
            {
                using var hero = BundleFile.Open(Path.Combine(folder, "units", $"hero_{heroes[i].ToLowerInvariant()}_zip", "unit_1.hd"))!;
                // Indices 3 to 6 are the four places in the rows next to the board, drawn a little
                // larger.
                Draw(canvas, hero.GetSprite($"Hero_{heroes[i]}_1")!, places[i].X, places[i].Foot, i is 3 or 4 or 5 or 6 ? .44f : .4f);
            }
        });
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var output = File.Create(file);
        data.SaveTo(output);
    }

    /// <summary>With the sprite's pivot at the given place.</summary>
    static void Draw(SKCanvas canvas, Sprite sprite, float x, float y, float scale)
    {
        // A sprite with 100 pixels per unit keeps the given scale; one with 50 is doubled.
        scale *= 100 / sprite.PixelsPerUnit;
        float width = sprite.Width * scale, height = sprite.Height * scale;
        // Pivot Y counts from the bottom while the canvas counts downwards, hence 1 - Y: a pivot Y
        // of 0 sets the sprite's lower edge on y.
        var place = SKRect.Create(x - sprite.Pivot.X * width, y - (1 - sprite.Pivot.Y) * height, width, height);
        canvas.DrawImage(sprite.Texture.Image, sprite.Rect, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
