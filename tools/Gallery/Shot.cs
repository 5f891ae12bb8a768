using System.Globalization;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Zarkona.Gallery;

/// <summary>Draws a scene or template into a file, after some time in which everything has come to its place.</summary>
static class Shot
{
    public static int Take(string name, string file, string size = "1080x1920", string after = "1")
    {
        var sides = size.Split('x');
        if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height)
            || width is < 16 or > 8192 || height is < 16 or > 8192)
            return Refuse($"\"{size}\" is no size: write for example 1080x1920.");
        if (!double.TryParse(after, CultureInfo.InvariantCulture, out double seconds) || seconds is not (>= 0 and < 3600))
            return Refuse($"\"{after}\" are no seconds: write for example 2.5.");
        Stage.Resize(width, height);
        if (!Showcase.Open(name))
            return Refuse($"There is no scene or template \"{name}\". There are:\n  {string.Join("\n  ", Showcase.Names)}");
        FrameLoop.Run(seconds);
        FrameLoop.Update();
        try
        {
            using var picture = Stage.Snapshot(width, height);
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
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
