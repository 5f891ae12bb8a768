/*
 * Packs pictures into rows from left to right and top to bottom. Pack sorts them, opens a sheet,
 * lets Take place whatever fits and goes on with the rest on a further sheet until nothing is
 * left. Draw then paints a packed sheet, and Placed tells where its pictures lie, without their
 * gutters.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>Lays small pictures side by side on as few textures as they need, the tallest first.</summary>
sealed class Sheet
{
    const int MostSide = 2048;

    /// <summary>Room around each picture, filled with its own edge, so that nothing of a neighbour shows when it is drawn smaller.</summary>
    const int Gutter = 4;

    readonly List<(Bundle.Drawn Picture, SKRectI Place)> placed = [];
    /// <summary>
    /// x and y are the next free corner and row is the height of the row so far, gutters included.
    /// </summary>
    int width, x = 0, y = 0, row = 0;

    public IReadOnlyList<(Bundle.Drawn Picture, SKRectI Place)> Placed => placed;

    public static List<Sheet> Pack(IEnumerable<Bundle.Drawn> pictures)
    {
        var sheets = new List<Sheet>();
        var sorted = pictures.OrderByDescending(p => p.Image.Height).ThenByDescending(p => p.Image.Width).ToList();
        while (sorted.Count > 0)
        {
            double area = sorted.Sum(p => (p.Image.Width + 2.0 * Gutter) * (p.Image.Height + 2 * Gutter));
            int widest = sorted.Max(p => p.Image.Width) + 2 * Gutter;
            // Aims at a square with 8 percent to spare for gaps, but never narrower than the
            // widest picture with its gutters.
            var sheet = new Sheet { width = Math.Clamp((int)Math.Sqrt(area * 1.08), widest, MostSide) };
            // Take is a test that also places the picture. RemoveAll asks it in list order, so the
            // tallest come first, and smaller ones can still fill room that a larger one could not
            // use.
            sorted.RemoveAll(sheet.Take);
            // If an empty sheet took nothing, no later one would either, and the loop would not
            // end.
            if (sheet.placed.Count == 0)
                throw new ContentException($"{sorted[0].Name} is too big for a sheet.");
            sheets.Add(sheet);
        }
        return sheets;
    }

    /// <summary>
    /// The texture is only as large as its contents and the last gutter. It needs at least one
    /// picture, which Pack sees to.
    /// </summary>
    public SKImage Draw() => Bundle.Render(placed.Max(p => p.Place.Right) + Gutter, placed.Max(p => p.Place.Bottom) + Gutter, canvas =>
    {
        foreach (var (picture, place) in placed)
            Draw(canvas, picture.Image, place);
    });

    bool Take(Bundle.Drawn picture)
    {
        int w = picture.Image.Width + 2 * Gutter, h = picture.Image.Height + 2 * Gutter;
        // Starts a new row below the tallest picture of this one. Rows already left are not
        // visited again.
        if (x + w > width)
            (x, y, row) = (0, y + row, 0);
        if (x + w > width || y + h > MostSide)
            return false;
        placed.Add((picture, SKRectI.Create(x + Gutter, y + Gutter, picture.Image.Width, picture.Image.Height)));
        x += w;
        row = Math.Max(row, h);
        return true;
    }

    static void Draw(SKCanvas canvas, SKImage image, SKRectI place)
    {
        // Src replaces the pixels, transparent ones too, instead of blending them.
        using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
        var near = new SKSamplingOptions(SKFilterMode.Nearest);
        float w = image.Width, h = image.Height;
        SKRect at = place;
        void Strip(SKRect from, SKRect to) => canvas.DrawImage(image, from, to, near, copy);
        // The outermost line of pixels on each side is stretched over the 4 pixels of gutter
        // beside it.
        Strip(new(0, 0, w, 1), new(at.Left, at.Top - Gutter, at.Right, at.Top));
        Strip(new(0, h - 1, w, h), new(at.Left, at.Bottom, at.Right, at.Bottom + Gutter));
        Strip(new(0, 0, 1, h), new(at.Left - Gutter, at.Top, at.Left, at.Bottom));
        Strip(new(w - 1, 0, w, h), new(at.Right, at.Top, at.Right + Gutter, at.Bottom));
        Strip(new(0, 0, w, h), at);
    }
}
