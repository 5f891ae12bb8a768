using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The part of the world that a player sees: upright, with the world's origin in its middle.</summary>
public static class Stage
{
    /// <summary>What layouts are drawn for: a portrait screen of 9 to 16.</summary>
    public static readonly Vector2 Reference = new(1536.75f, 2732);

    static readonly DrawContext context = new();

    /// <summary>How much of the world is in view, in canvas units.</summary>
    public static Vector2 Size { get; private set; } = Reference;

    /// <summary>The screen in pixels.</summary>
    public static Vector2 ScreenSize { get; internal set; } = new(720, 1280);

    /// <summary>The point of the world under a pixel of the screen, both y up.</summary>
    public static Vector2 ScreenToWorld(Vector2 pixel) => (pixel - ScreenSize / 2) / PixelsPerUnit;

    public static Vector2 WorldToScreen(Vector2 point) => point * PixelsPerUnit + ScreenSize / 2;

    /// <summary>Adds everything under a pixel of the screen that takes pointers, front-most first.</summary>
    public static void Raycast(Vector2 pixel, List<RaycastHit> into) => DrawList.Raycast(ScreenToWorld(pixel), into);

    static float PixelsPerUnit => Math.Min(ScreenSize.X / Size.X, ScreenSize.Y / Size.Y);

    /// <summary>Draws everything into a picture of its own, without a window.</summary>
    public static SKImage Snapshot(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"No memory for a picture of {width} by {height}.");
        surface.Canvas.Clear(SKColors.Black);
        Draw(surface.Canvas, width, height);
        return surface.Snapshot();
    }

    internal static void Draw(SKCanvas canvas, int width, int height)
    {
        float scale = Math.Min(width / Size.X, height / Size.Y);
        context.Begin(canvas, new Matrix3x2(scale, 0, 0, -scale, width / 2f, height / 2f));
        DrawList.Draw(context);
        canvas.ResetMatrix();
    }
}
