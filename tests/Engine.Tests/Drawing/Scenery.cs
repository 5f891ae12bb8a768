/*
 * Gives drawing tests a canvas, helpers to fill it and a way to read single pixels. The
 * constructor makes the canvas, Add puts images on it or under a given parent, and At draws the
 * stage and returns one colour. Canvases and cameras are noted in a list for Dispose to destroy,
 * which also sets the stage to 720 by 1280.
 */
using SkiaSharp;

namespace Orvane.Engine.Tests;

/// <summary>A canvas to put coloured rectangles on, and a look at the outcome.</summary>
public abstract class Scenery : IDisposable
{
    readonly List<GameObject> things = [];

    protected Scenery() => Canvas = AddCanvas();

    protected Canvas Canvas { get; }

    public virtual void Dispose()
    {
        foreach (var thing in things)
            thing.DestroyNow();
        Stage.Resize(720, 1280);
    }

    protected Canvas AddCanvas()
    {
        var canvas = GameObject.WithRect("canvas");
        things.Add(canvas);
        return canvas.AddComponent<Canvas>();
    }

    protected Camera AddCamera(LayerMask layers, int depth = 0)
    {
        var camera = new GameObject("camera");
        things.Add(camera);
        return camera.AddComponent<Camera>(c => (c.Layers, c.Depth) = (layers, depth));
    }

    protected Image Add(float x, float y, float width, float height, Color color, Component? parent = null)
    {
        var child = GameObject.WithRect("image", (parent ?? Canvas).Transform);
        child.Rect.SetSize(width, height).Place(x, y);
        return child.AddComponent<Image>(i => i.Color = color);
    }

    protected static Texture Texture(params ReadOnlySpan<SKColor> row)
    {
        using var bitmap = new SKBitmap(row.Length * 8, 8);
        for (int i = 0; i < row.Length; i++)
            bitmap.Erase(row[i], new SKRectI(i * 8, 0, i * 8 + 8, 8));
        return new Texture("row", SKImage.FromBitmap(bitmap));
    }

    /// <summary>The colour at a point of the world, seen on a picture with one pixel for four units.</summary>
    protected static SKColor At(float x, float y)
    {
        // Takes a new snapshot on a call, so changes made since the last one are seen. The world's
        // origin lies in the middle and y points up, while pixel rows count downwards: (190, 190)
        // is read at pixel (239, 294).
        using var image = Stage.Snapshot(384, 683);
        using var pixels = image.PeekPixels();
        return pixels.GetPixelColor((int)(192 + x / 4), (int)(341.5f - y / 4));
    }
}
