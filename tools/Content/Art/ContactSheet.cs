/*
 * Lays a set of sprites out in rows on a page 1600 pixels wide and writes the page as a PNG with
 * each name under its picture. Draw first has Arrange work out the places and the page height,
 * since the canvas cannot be made until that height is known. Ground then paints the chequered
 * ground, and the sprites go on top.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>Sprites on one page, on a ground that shows both dark and light edges.</summary>
static class ContactSheet
{
    const int Width = 1600, Gap = 18, Caption = 20;

    public static void Draw(IEnumerable<Sprite> sprites, string file)
    {
        var all = sprites.ToList();
        // Large sets of tall pictures get smaller cells: 41 sprites, each over 200 high, are held
        // to 240, while 40 of them may reach 520.
        var cells = Arrange(all, all.Count > 40 && all.All(s => s.Height > 200) ? 240 : 520, out int height);
        // An empty list gives a height of 56 (18 + 0 + 18 + 20), which is raised to 60 here.
        using var image = Bundle.Render(Width, Math.Max(height, 60), canvas =>
        {
            Ground(canvas, height);
            using var font = new SKFont(SKTypeface.Default, 14);
            using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
            foreach (var (sprite, place) in cells)
            {
                if (sprite.Texture.Image is { } texture)
                    canvas.DrawImage(texture, sprite.Rect, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                canvas.DrawText(sprite.Name, place.Left, place.Bottom + 15, SKTextAlign.Left, font, ink);
            }
        });
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var output = File.Create(file);
        data.SaveTo(output);
    }

    static List<(Sprite Sprite, SKRect Place)> Arrange(List<Sprite> sprites, float mostHeight, out int height)
    {
        var cells = new List<(Sprite, SKRect)>();
        float x = Gap, y = Gap, row = 0;
        foreach (var sprite in sprites)
        {
            // Sprites are only shrunk: one of 1000 by 1000 under a limit of 520 gets .52, one of
            // 100 by 100 stays as it is.
            float scale = Math.Min(1, Math.Min(mostHeight / sprite.Height, (Width - 2f * Gap) / sprite.Width));
            float w = sprite.Width * scale, h = sprite.Height * scale, cell = Math.Max(w, sprite.Name.Length * 7.5f);
            // The test on x keeps a cell too wide for the page from leaving an empty row above
            // itself.
            if (x + cell > Width - Gap && x > Gap)
                (x, y, row) = (Gap, y + row + Gap + Caption, 0);
            cells.Add((sprite, SKRect.Create(x, y, w, h)));
            x += cell + Gap;
            row = Math.Max(row, h);
        }
        height = (int)(y + row + Gap + Caption);
        return cells;
    }

    static void Ground(SKCanvas canvas, int height)
    {
        canvas.Clear(Paint.Rgb(0x6A5B94));
        using var other = new SKPaint { Color = Paint.Rgb(0x62538B) };
        for (int y = 0; y < height; y += 20)
            for (int x = y / 20 % 2 * 20; x < Width; x += 40)
                canvas.DrawRect(x, y, 20, 20, other);
    }
}
