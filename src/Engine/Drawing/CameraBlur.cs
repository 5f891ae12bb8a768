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
    const float FadeTime = 0.15f;

    /// <summary>How often the picture is halved: on the way, and in the end.</summary>
    const int Smallest = 5, Kept = 2;

    readonly SKPaint paint = new();
    DrawContext? takenIn;
    SKImage? picture;
    int content, closings;
    float shown;
    bool mayLack;

    /// <summary>Whether the sharp view can still be seen through it.</summary>
    public bool IsFading => shown < 1;

    /// <summary>Another number for another picture. The same canvases may look different when a dialog opens over them again.</summary>
    public int LookVersion => HashCode.Combine(Content(), closings);

    public void Draw(DrawContext context, SKCanvas canvas, Matrix3x2 toPixels, SKRect area)
    {
        bool wasFading = IsFading;
        // Without a window nobody watches it fade.
        shown = Time.IsStepped ? 1 : Math.Min(1, shown + Time.UnscaledDelta / FadeTime);
        // What was on the move when the picture was taken has come to rest when the fade ends.
        if (picture == null || mayLack || takenIn != context || content != Content() || wasFading != IsFading)
            Take(context, toPixels, area);
        paint.Color = SKColors.White.WithAlpha((byte)(shown * 255));
        canvas.ResetMatrix();
        canvas.DrawImage(picture, area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    public void Forget()
    {
        picture?.Dispose();
        closings += picture == null ? 0 : 1;
        picture = null;
        shown = 0;
    }

    void Take(DrawContext context, Matrix3x2 toPixels, SKRect area)
    {
        picture?.Dispose();
        (takenIn, content) = (context, Content());
        int halved = Kept;
        picture = Sketch(context, toPixels, area, SizeOf(area, halved));
        // A texture that is still being decoded is not in it, and must not stay away for as long as the blur lasts.
        mayLack = context.StandIns > 0;
        // Halving and doubling again blurs as well as a filter, whose shaders the first dialog would have to wait for.
        while (halved < Smallest)
            Resize(context, SizeOf(area, ++halved));
        while (halved > Kept)
            Resize(context, SizeOf(area, --halved));
    }

    SKImage Sketch(DrawContext context, Matrix3x2 toPixels, SKRect area, (int Width, int Height) size)
    {
        var scale = Matrix3x2.CreateScale(size.Width / area.Width, size.Height / area.Height);
        using var surface = context.CreateSurface(size.Width, size.Height);
        var target = context.Target;
        context.SketchScale = scale.M11;
        Strokes.DrawOnce(context, surface.Canvas, camera, camera.View * toPixels * Matrix3x2.CreateTranslation(-area.Left, -area.Top) * scale,
            size.Width, size.Height);
        (context.Target, context.SketchScale) = (target, null);
        return surface.Snapshot();
    }

    void Resize(DrawContext context, (int Width, int Height) size)
    {
        using var before = picture;
        using var surface = context.CreateSurface(size.Width, size.Height);
        surface.Canvas.DrawImage(before, SKRect.Create(size.Width, size.Height), new SKSamplingOptions(SKFilterMode.Linear));
        picture = surface.Snapshot();
    }

    static (int Width, int Height) SizeOf(SKRect area, int halved) => (Math.Max(1, (int)area.Width >> halved), Math.Max(1, (int)area.Height >> halved));

    /// <summary>Another number when other canvases lie before the camera.</summary>
    int Content()
    {
        var all = DrawList.Sorted;
        int hash = 17;
        foreach (var thing in all)
            if (thing is Canvas && camera.Sees(thing))
                hash = hash * 31 + RuntimeHelpers.GetHashCode(thing);
        return hash * 31 + Stage.ScreenSize.GetHashCode();
    }
}
