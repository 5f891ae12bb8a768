/*
 * Draws one exhibit at a chosen size and writes it as a PNG. Take registers the names before it
 * looks one up, and lets frames run before the snapshot. Refuse prints what went wrong and gives
 * 1; success gives 0.
 */
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Zarkona.Desktop;

/// <summary>Draws a scene or template into a file, after a second in which everything has come to its place.</summary>
static class Shot
{
    public static int Take(string name, string file, string size)
    {
        var sides = size.Split('x');
        // Both limits are allowed: 16x8192 passes, while 1080, 15x100 and 10x20x30 are refused.
        if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height) || width is < 16 or > 8192 || height is < 16 or > 8192)
            return Refuse($"\"{size}\" is no size: write for example 1080x1920.");
        Game.Register();
        Stage.Resize(width, height);
        if (!Exhibit.Open(name))
            return Refuse($"There is no scene or template \"{name}\". There are:\n  {string.Join("\n  ", Exhibit.Names)}");
        FrameLoop.Run(1);
        FrameLoop.Update();
        try
        {
            using var picture = Stage.Snapshot(width, height);
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            // A file already there is overwritten.
            File.WriteAllBytes(file, data.Span);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Refuse($"Cannot write {file}: {error.Message}");
        }
        return 0;
    }

    static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
