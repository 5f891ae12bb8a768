/*
 * Takes a picture of a named scene without a window: it checks the arguments, sizes the stage,
 * loads the scene, lets its time run and writes a PNG. The result is 0 on success and 1 after a
 * reason on the error stream; Watch goes on drawing only as long as it gets 0.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using SkiaSharp;

namespace Orvane.Zarkona.Gallery;

/// <summary>Draws a scene or template into a file, after some time in which everything has come to its place.</summary>
static class Shot
{
    public const string Tall = "1080x1920", Settled = "1";

    public static int Take(string name, string file, string size = Tall, string after = Settled)
    {
        var sides = size.Split('x');
        if (sides.Length != 2 || !int.TryParse(sides[0], out int width) || !int.TryParse(sides[1], out int height)
            || width is < 16 or > 8192 || height is < 16 or > 8192)
            return Refuse($"\"{size}\" is no size: write for example 1080x1920.");
        // The negated range also turns away NaN, which fails both comparisons. The invariant
        // culture reads "2.5" alike on machines that write a comma.
        if (!double.TryParse(after, CultureInfo.InvariantCulture, out double seconds) || seconds is not (>= 0 and < 3600))
            return Refuse($"\"{after}\" are no seconds: write for example 2.5.");
        // The size comes before the loading, so the scene is built on a stage that already has the
        // picture's shape.
        Stage.Resize(width, height);
        if (Showcase.Find(name) is not { } scene || Scenes.Load(scene) == null)
            return RefuseName(name);
        FrameLoop.Run(seconds);
        FrameLoop.Update();
        // Without an overlay controller the pattern does not match, so a template that is no
        // dialog passes on to its picture.
        if (scene == Showcase.Exhibit && UIOverlayController.instance is { overlayCount: 0 })
            return Refuse($"{name} has closed again, as it had nothing to show: a tour that passes there takes its picture (./tour NAME --shots FOLDER).");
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

    public static int RefuseName(string name) =>
        Refuse($"Scenes and templates:\n  {string.Join("\n  ", Showcase.Names)}\nNone of them is called \"{name}\".");

    static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
