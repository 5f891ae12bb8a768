using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>
/// The blurred silhouette of a text, for glows and soft shadows. It is painted once, as small as the blur allows,
/// and then costs no more than a picture.
/// </summary>
sealed class SoftShape
{
    const int LargestSide = 2048;

    SKImage? image;
    SKSurface? surface;
    SKRect place;

    public bool IsMade => image != null;

    public void Clear()
    {
        image?.Dispose();
        image = null;
    }

    /// <summary>Gives the canvas to draw the silhouette on.</summary>
    /// <param name="bounds">Where the silhouette can be, without the blur.</param>
    public SKCanvas Begin(SKRect bounds, float softness)
    {
        float sigma = softness / 2;
        float scale = Math.Min(1, 3 / sigma);
        place = bounds;
        place.Inflate(softness * 1.5f, softness * 1.5f);
        int width = Math.Clamp((int)MathF.Ceiling(place.Width * scale), 1, LargestSide);
        int height = Math.Clamp((int)MathF.Ceiling(place.Height * scale), 1, LargestSide);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var blur = SKImageFilter.CreateBlur(sigma, sigma);
        using var layer = new SKPaint { ImageFilter = blur };
        var canvas = surface.Canvas;
        canvas.Scale(width / place.Width, height / place.Height);
        canvas.Translate(-place.Left, -place.Top);
        canvas.SaveLayer(layer);
        return canvas;
    }

    public void End()
    {
        surface!.Canvas.Restore();
        image = surface.Snapshot();
        surface.Dispose();
        surface = null;
    }

    public void Draw(SKCanvas canvas, SKPaint paint, float x, float y)
    {
        var target = place;
        target.Offset(x, y);
        canvas.DrawImage(image, target, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
