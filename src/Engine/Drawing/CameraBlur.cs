using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A blurred picture of what a camera sees, small and taken once: blurring costs as much as drawing, so it is not
/// done anew in every frame. It fades in over the sharp view and then takes its place.
/// </summary>
sealed class CameraBlur(Camera camera)
{
    const float Shrink = 4, Radius = 5, FadeTime = 0.15f;

    readonly SKPaint paint = new();
    DrawContext? takenIn;
    SKImage? picture;
    int content;
    float shown;

    /// <summary>Whether the sharp view can still be seen through it.</summary>
    public bool IsFading => shown < 1;

    public void Draw(DrawContext context, SKCanvas canvas, Matrix3x2 toPixels, SKRect area)
    {
        bool wasFading = IsFading;
        // Without a window nobody watches it fade.
        shown = Time.IsStepped ? 1 : Math.Min(1, shown + Time.UnscaledDelta / FadeTime);
        // What was on the move when the picture was taken has come to rest when the fade ends.
        if (picture == null || takenIn != context || content != Content() || wasFading != IsFading)
            Take(context, toPixels, area);
        paint.Color = SKColors.White.WithAlpha((byte)(shown * 255));
        canvas.ResetMatrix();
        canvas.DrawImage(picture, area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    public void Forget()
    {
        picture?.Dispose();
        picture = null;
        shown = 0;
    }

    void Take(DrawContext context, Matrix3x2 toPixels, SKRect area)
    {
        picture?.Dispose();
        (takenIn, content) = (context, Content());
        int width = Math.Max(1, (int)(area.Width / Shrink)), height = Math.Max(1, (int)(area.Height / Shrink));
        var toSmall = toPixels * Matrix3x2.CreateTranslation(-area.Left, -area.Top) * Matrix3x2.CreateScale(width / area.Width, height / area.Height);
        using var sharp = context.CreateSurface(width, height);
        var target = context.Target;
        Strokes.DrawOnce(context, sharp.Canvas, camera, camera.View * toSmall, width, height);
        context.Target = target;
        using var image = sharp.Snapshot();
        using var soft = context.CreateSurface(width, height);
        using var filter = SKImageFilter.CreateBlur(Radius, Radius, SKShaderTileMode.Clamp, null);
        using var blurring = new SKPaint { ImageFilter = filter };
        soft.Canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), blurring);
        picture = soft.Snapshot();
    }

    /// <summary>Another number when other canvases lie before the camera.</summary>
    public int Content()
    {
        var all = DrawList.Sorted;
        int hash = 17;
        foreach (var thing in all)
            if (thing is Canvas && camera.Sees(thing))
                hash = hash * 31 + RuntimeHelpers.GetHashCode(thing);
        return hash * 31 + Stage.ScreenSize.GetHashCode();
    }
}
