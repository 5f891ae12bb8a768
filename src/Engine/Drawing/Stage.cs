using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// The part of the world that a player sees: upright, with the world's origin in its middle. It fills the window
/// as long as that is no wider than 3 to 4 and no taller than 9 to 19.5; beyond, black edges remain.
/// </summary>
public static class Stage
{
    const float Lowest = 4f / 3, Tallest = 19.5f / 9;

    /// <summary>What layouts are drawn for: a portrait screen of 9 to 16.</summary>
    public static readonly Vector2 Reference = new(1536.75f, 2732);

    static DrawContext? offScreen;

    /// <summary>For pictures that don't go to the window.</summary>
    internal static DrawContext OffScreen => offScreen ??= new(null);

    /// <summary>Where frames are drawn by a graphics card; none without a window.</summary>
    internal static DrawContext? Window { get; set; }

    public static bool HasWindow => Window != null;

    /// <summary>Raised when the stage has another size.</summary>
    public static event Action? Resized;

    /// <summary>How much of the world is in view, in canvas units: never less than the reference either way.</summary>
    public static Vector2 Size { get; private set; } = Reference;

    /// <summary>The stage in pixels.</summary>
    public static Vector2 ScreenSize { get; private set; } = new(720, 1280);

    public static float PixelsPerUnit => ScreenSize.Y / Size.Y;

    /// <summary>Fits the stage into a window of this many pixels.</summary>
    public static void Resize(int width, int height)
    {
        float tall = Math.Clamp((float)height / width, Lowest, Tallest);
        ScreenSize = width * tall <= height ? new(width, width * tall) : new(height / tall, height);
        var size = tall > Reference.Y / Reference.X ? new Vector2(Reference.X, Reference.X * tall) : new Vector2(Reference.Y / tall, Reference.Y);
        if (size == Size)
            return;
        Size = size;
        Canvas.FillStages();
        Resized?.Invoke();
    }

    /// <summary>The point of the world under a pixel of the screen, both y up, as the main camera sees it.</summary>
    public static Vector2 ScreenToWorld(Vector2 pixel) =>
        Camera.Main is { } camera ? camera.ScreenToWorld(pixel) : (pixel - ScreenSize / 2) / PixelsPerUnit;

    public static Vector2 WorldToScreen(Vector2 point) =>
        Camera.Main is { } camera ? camera.WorldToScreen(point) : point * PixelsPerUnit + ScreenSize / 2;

    /// <summary>Adds everything under a pixel of the screen that takes pointers, front-most first.</summary>
    public static void Raycast(Vector2 pixel, List<RaycastHit> into) => DrawList.Raycast(pixel, into);

    /// <summary>Draws everything into a picture of its own, without a window.</summary>
    public static SKImage Snapshot(int width, int height)
    {
        using var surface = OffScreen.CreateSurface(width, height);
        Draw(OffScreen, surface.Canvas, width, height);
        return surface.Snapshot();
    }

    /// <summary>Writes what is to be seen now into a PNG file, which appears once it is whole. Tasks can wait for it.</summary>
    public static Task Capture(string file)
    {
        var picture = Snapshot((int)ScreenSize.X, (int)ScreenSize.Y);
        return Task.Run(() =>
        {
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(file + ".new", data.Span);
            File.Move(file + ".new", file, overwrite: true);
            picture.Dispose();
        });
    }

    /// <summary>Draws everything that is to be seen, as it is now.</summary>
    public static void Draw(DrawContext context, SKCanvas canvas, int width, int height)
    {
        Plan(context, width, height);
        context.Still?.Compare(context.Strokes.All, width, height);
        Paint(context, canvas, width, height);
    }

    /// <summary>The same for a window's context, unless the picture would be the one that it drew last; tells whether it drew.</summary>
    /// <param name="isShowDue">Whether it is enough for that if an ornament has moved.</param>
    public static bool DrawIfChanged(DrawContext context, SKCanvas canvas, int width, int height, bool isShowDue = true)
    {
        Plan(context, width, height);
        bool hasChanged = context.Still is not { } still
            || (isShowDue || !still.HasOnlyShow(context.Strokes.All, width, height)) && still.Compare(context.Strokes.All, width, height);
        if (hasChanged)
            Paint(context, canvas, width, height);
        else
            context.EndFrame();
        return hasChanged;
    }

    /// <summary>Draws the context's strokes within some rows of the picture, and black beside the stage's area.</summary>
    internal static void PaintRows(DrawContext context, SKCanvas canvas, SKRect area, SKRect rows)
    {
        canvas.Save();
        canvas.ClipRect(rows);
        int done = context.Still?.Draw(canvas) ?? 0;
        if (done == 0)
            canvas.Clear(SKColors.Black);
        canvas.ClipRect(area);
        context.Strokes.Draw(context, canvas, done, rows: rows);
        canvas.Restore();
    }

    static Rect AreaIn(int width, int height)
    {
        var size = Size * Math.Min(width / Size.X, height / Size.Y);
        return new((width - size.X) / 2, (height - size.Y) / 2, size.X, size.Y);
    }

    static void Plan(DrawContext context, int width, int height)
    {
        float scale = Math.Min(width / Size.X, height / Size.Y);
        var toPixels = new Matrix3x2(scale, 0, 0, -scale, width / 2f, height / 2f);
        var (strokes, cameras, area) = (context.Strokes, Camera.All, AreaIn(width, height));
        strokes.Clear();
        if (cameras.Count == 0)
            strokes.AddSeenBy(null, toPixels, area);
        for (int i = 0; i < cameras.Count; i++)
            cameras[i].AddTo(strokes, toPixels, area);
    }

    static void Paint(DrawContext context, SKCanvas canvas, int width, int height)
    {
        var area = AreaIn(width, height);
        var clip = SKRect.Create(area.X, area.Y, area.Width, area.Height);
        canvas.ResetMatrix();
        context.Still?.Refresh(context, context.Strokes, clip);
        if (context.Calm is { } calm)
            calm.Draw(context, canvas, clip, width, height);
        else
            PaintRows(context, canvas, clip, SKRect.Create(width, height));
        context.EndFrame();
    }
}
