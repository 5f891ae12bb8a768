using System.Numerics;
using Orvane.Engine.Text;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A driver that draws in software translates each new way of drawing when it first meets it, and a new screen has to wait some frames
/// for that. This draws a little of everything where nobody sees it, while the game loads: the driver keeps on the disk what it has
/// translated, and the window finds it there. What is forgotten here only comes late.
/// </summary>
sealed class Rehearsal : IDisposable
{
    const string Known = "Rehearsed";
    const int Side = SideDoor.Side;

    static readonly Vector2[] corners = [new(0, 0), new(Side, 0), new(Side, Side), new(0, 0), new(Side, Side), new(0, Side)];
    static readonly uint[] tints = [.. Enumerable.Repeat(0x80FFFFFF, corners.Length)];

    readonly SideDoor door;
    readonly FontAsset font;
    readonly Task playing;
    GRContext card = null!;
    SKSurface[] surfaces = [];
    volatile bool isOver;

    /// <param name="what">Names this driver and this game: what they know need not be rehearsed again.</param>
    Rehearsal(SideDoor door, FontAsset font, string what)
    {
        (this.door, this.font) = (door, font);
        playing = Task.Factory.StartNew(() =>
        {
            try
            {
                if (!door.DrawApart(Play) || isOver)
                    return;
                Preferences.Shared.SetString(Known, what);
                NativeHeap.Trim();
            }
            catch (Exception error)
            {
                // The game can do without, but nobody else would hear of it.
                Log.Exception(error);
            }
        }, TaskCreationOptions.LongRunning);
    }

    /// <summary>On the thread that draws; none where nothing can be gained.</summary>
    public static Rehearsal? Begin(FontAsset font)
    {
        string what = $"{DriverQueue.Driver} {typeof(Rehearsal).Module.ModuleVersionId}";
        return DriverQueue.IsInSoftware && Preferences.Shared.GetString(Known) != what && SideDoor.Open() is { } door ? new(door, font, what) : null;
    }

    /// <summary>Waits for what is being translated, as the driver must not go away meanwhile.</summary>
    public void Dispose()
    {
        isOver = true;
        playing.Wait();
    }

    /// <param name="window">A surface like the window's. What is drawn aside has pixels of another kind, and so ways of its own.</param>
    void Play(GRContext card, SKSurface? window)
    {
        this.card = card;
        using var aside = SKSurface.Create(card, true, new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        surfaces = window == null ? [aside] : [window, aside];
        // Whether a side is a power of two makes a difference to the driver.
        using SKShader opaque = Picture(SKAlphaType.Opaque, Side - 2), clear = Picture(SKAlphaType.Premul, Side - 2), wide = Picture(SKAlphaType.Premul, Side);
        using var gray = Gray(clear);
        // Shared with all texts of that look, so it is not ours to dispose of.
        var gradient = TextShaders.Create(TextGradient.White, Color.White, new(0, -Side, Side, 0));
        using SKFont small = font.Apart(40), huge = font.Apart(400);
        using var round = new SKRoundRect(new(1, 1, Side - 1, Side - 1), 20);
        using var picture = aside.Snapshot();

        // The driver finds what it has kept only after the same beginning, which is that of the loading screen.
        DrawTriangles(SKBlendMode.Plus, null);
        DrawLetters(small, isSoft: false, null);
        DrawLetters(small, isSoft: true, null);
        DrawLetters(small, isSoft: true, gradient);
        DrawTriangles(SKBlendMode.Src, opaque, isTinted: false);

        DrawPicture(picture, 1);
        DrawPicture(picture, 0.5f);
        Draw(static canvas => canvas.DrawColor(SKColors.Black.WithAlpha(100), SKBlendMode.SrcOver));
        DrawTriangles(SKBlendMode.SrcOver, null);
        foreach (var shader in new[] { clear, wide, gray })
        {
            DrawTriangles(SKBlendMode.SrcOver, shader);
            DrawTriangles(SKBlendMode.SrcOver, shader, isTinted: false);
        }
        foreach (bool isSoft in new[] { false, true })
        {
            DrawLetters(small, isSoft, gradient);
            DrawLetters(small, isSoft, gradient, alpha: 0.5f);
            DrawLetters(small, isSoft, null);
        }
        DrawTriangles(SKBlendMode.Src, null);
        DrawTriangles(SKBlendMode.SrcOver, null, clip: round);
        DrawTriangles(SKBlendMode.SrcOver, clear, isTinted: false, round);
        DrawTriangles(SKBlendMode.SrcOver, clear, clip: round);
        DrawTriangles(SKBlendMode.Plus, null, clip: round);
        DrawTriangles(SKBlendMode.Plus, clear, clip: round);
        DrawTriangles(SKBlendMode.Plus, clear);
        // Letters beyond a certain size are drawn as shapes.
        foreach (var shader in new[] { null, gradient })
        {
            DrawLetters(huge, isSoft: true, shader);
            DrawLetters(huge, isSoft: true, shader, outline: 4);
        }
        DrawLetters(huge, isSoft: true, gradient, alpha: 0.5f);
    }

    void DrawTriangles(SKBlendMode blend, SKShader? shader, bool isTinted = true, SKRoundRect? clip = null) => Draw(canvas =>
    {
        if (clip != null)
            canvas.ClipRoundRect(clip, antialias: true);
        using var paint = new SKPaint { Color = SKColors.White, Shader = shader, BlendMode = blend };
        NativeSkia.DrawTriangles(canvas, corners, corners, isTinted ? tints : [], paint);
    });

    void DrawLetters(SKFont font, bool isSoft, SKShader? shader, float alpha = 1, float outline = 0) => Draw(canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, ColorF = Color.White.WithAlpha(alpha), StrokeWidth = outline };
        paint.Style = outline > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        canvas.Scale(0.9f);
        if (isSoft)
            canvas.Concat(TextPainter.FaintPerspective);
        canvas.DrawText("8", 0, Side, SKTextAlign.Left, font, paint);
    });

    void DrawPicture(SKImage picture, float alpha) => Draw(canvas =>
    {
        using var paint = new SKPaint { ColorF = Color.White.WithAlpha(alpha) };
        canvas.DrawImage(picture, SKRect.Create(Side / 3f, Side / 3f), new SKSamplingOptions(SKFilterMode.Linear), paint);
    });

    void Draw(Action<SKCanvas> draw)
    {
        foreach (var surface in surfaces)
        {
            if (isOver)
                return;
            surface.Canvas.Save();
            draw(surface.Canvas);
            surface.Canvas.Restore();
            card.Flush(submit: true, synchronous: true);
        }
    }

    SKShader Picture(SKAlphaType alpha, int width)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, Side - 2, SKColorType.Rgba8888, alpha));
        using var pixels = bitmap.PeekPixels();
        using var texture = door.Fill(pixels);
        card.ResetContext();
        using var image = SKImage.FromAdoptedTexture(card, texture, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, alpha);
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    static SKShader Gray(SKShader picture)
    {
        var effect = ShaderKind.Of("UI/Grayscale").Effect;
        return effect.ToShader(new SKRuntimeEffectUniforms(effect), new SKRuntimeEffectChildren(effect) { ["picture"] = picture });
    }
}
