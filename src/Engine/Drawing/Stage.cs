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
