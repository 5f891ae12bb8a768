/*
 * Draws a fixed series of triangles, letters and pictures onto one surface, so that the driver
 * meets these ways of drawing before the game needs them. Play prepares the shaders, fonts and
 * clip, then sends one drawing after another through Draw, which asks whether to stop, undoes
 * changes to the canvas and waits for the card. The pictures are filled by OpenGL calls past Skia,
 * so Play has to run on the thread where the card's context is current.
 */
using System.Numerics;
using Orvane.Engine.Text;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A little of everything that the game draws, for a <see cref="Rehearsal"/>.</summary>
sealed class Repertoire(GRContext card, SKSurface surface, SideDoor door, FontAsset font, Func<bool> isOver)
{
    const int Side = SideDoor.Side;

    static readonly Vector2[] corners = [new(0, 0), new(Side, 0), new(Side, Side), new(0, 0), new(Side, Side), new(0, Side)];
    /// <summary>
    /// One tint for each corner. Static fields are set in the order of the text, so this has to
    /// stay below the corners whose length it reads.
    /// </summary>
    static readonly uint[] tints = [.. Enumerable.Repeat(0x80FFFFFF, corners.Length)];

    public void Play()
    {
        // Whether a side is a power of two makes a difference to the driver.
        using SKShader opaque = Picture(SKAlphaType.Opaque, Side - 2, Side - 2), clear = Picture(SKAlphaType.Premul, Side - 2, Side - 2),
            wide = Picture(SKAlphaType.Premul, Side, Side - 2), square = Picture(SKAlphaType.Premul, Side, Side);
        using var gray = Gray(clear);
        // Shared with all texts of that look, so it is not ours to dispose of.
        var gradient = TextShaders.Create(TextGradient.White, Color.White, new(0, -Side, Side, 0));
        using SKFont small = font.Apart(40), huge = font.Apart(400);
        // One pixel inside the surface, from 1 to 127, so that the clip cuts on all four sides.
        using var round = new SKRoundRect(new(1, 1, Side - 1, Side - 1), 20);
        using var pad = SKSurface.Create(card, true, new SKImageInfo(Side - 2, Side - 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var picture = pad.Snapshot();

        // The driver finds what it has kept only after the same beginning, which is that of the loading screen.
        DrawTriangles(SKBlendMode.Plus, null);
        DrawLetters(small, isSoft: false, null);
        DrawLetters(small, isSoft: true, null);
        DrawLetters(small, isSoft: true, gradient);
        DrawTriangles(SKBlendMode.Src, opaque, isTinted: false);

        // Additions belong from here on, as they would change the beginning above.
        DrawPicture(picture, 1);
        DrawPicture(picture, 0.5f);
        DrawPicture(picture, 1, SKFilterMode.Nearest);
        Draw(static canvas => canvas.DrawColor(SKColors.Black.WithAlpha(100), SKBlendMode.SrcOver));
        DrawTriangles(SKBlendMode.SrcOver, null);
        // Sides of 126 by 126, 128 by 126 and 128 by 128 pixels, then the first again through the
        // gray effect; tinted and plain makes eight drawings.
        foreach (var shader in new[] { clear, wide, square, gray })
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
        DrawLetters(small, isSoft: false, gradient, angle: 0.1f);
        DrawTriangles(SKBlendMode.Src, null);
        DrawTriangles(SKBlendMode.SrcOver, null, clip: round);
        DrawTriangles(SKBlendMode.SrcOver, clear, isTinted: false, round);
        DrawTriangles(SKBlendMode.SrcOver, clear, clip: round);
        DrawTriangles(SKBlendMode.Plus, null, clip: round);
        DrawTriangles(SKBlendMode.Plus, clear, clip: round);
        DrawTriangles(SKBlendMode.Plus, clear);
        DrawTriangles(SKBlendMode.Plus, clear, isTinted: false);
        DrawTriangles(SKBlendMode.SrcOver, opaque, isTinted: false);
        DrawTriangles(SKBlendMode.SrcOver, opaque, isTinted: false, round);
        // Letters beyond a certain size are drawn as shapes.
        foreach (var shader in new[] { null, gradient })
        {
            DrawLetters(huge, isSoft: true, shader);
            DrawLetters(huge, isSoft: true, shader, outline: 4);
        }
        DrawLetters(huge, isSoft: true, gradient, alpha: 0.5f);
    }

    /// <summary>
    /// The corners serve as places and as texture coordinates, so a picture lies pixel on pixel;
    /// one of 126 pixels repeats its edge over the last two. Without tints an empty array goes
    /// along.
    /// </summary>
    void DrawTriangles(SKBlendMode blend, SKShader? shader, bool isTinted = true, SKRoundRect? clip = null) => Draw(canvas =>
    {
        if (clip != null)
            canvas.ClipRoundRect(clip, antialias: true);
        using var paint = new SKPaint { Color = SKColors.White, Shader = shader, BlendMode = blend };
        NativeSkia.DrawTriangles(canvas, corners, corners, isTinted ? tints : [], paint);
    });

    /// <summary>
    /// The font is one of a fixed size here and hides the asset that the class was given.
    /// </summary>
    void DrawLetters(SKFont font, bool isSoft, SKShader? shader, float alpha = 1, float outline = 0, float angle = 0) => Draw(canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, ColorF = Color.White.WithAlpha(alpha), StrokeWidth = outline };
        // Skia draws a stroke of width 0 as a hairline, so no outline has to mean filled.
        paint.Style = outline > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        canvas.Scale(0.9f);
        canvas.RotateRadians(angle);
        // What is concatenated last acts on the letter first: perspective, then rotation, then
        // scale.
        if (isSoft)
            canvas.Concat(TextPainter.FaintPerspective);
        canvas.DrawText("8", 0, Side, SKTextAlign.Left, font, paint);
    });

    void DrawPicture(SKImage picture, float alpha, SKFilterMode filter = SKFilterMode.Linear) => Draw(canvas =>
    {
        using var paint = new SKPaint { ColorF = Color.White.WithAlpha(alpha) };
        // About 43 pixels wide for a picture of 126, so it is scaled down and the filter has
        // something to do.
        canvas.DrawImage(picture, SKRect.Create(Side / 3f, Side / 3f), new SKSamplingOptions(filter), paint);
    });

    void Draw(Action<SKCanvas> draw)
    {
        // Asked before each drawing, so a rehearsal that is called off ends after the one under
        // way.
        if (isOver())
            return;
        surface.Canvas.Save();
        draw(surface.Canvas);
        surface.Canvas.Restore();
        // Waits until the drawing is done; otherwise they would pile up and the question above
        // would come too early to save any work.
        card.Flush(submit: true, synchronous: true);
    }

    SKShader Picture(SKAlphaType alpha, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, alpha));
        using var pixels = bitmap.PeekPixels();
        using var texture = door.Fill(pixels);
        // Fill bound textures behind Skia's back, so Skia has to forget what it believed to be
        // bound.
        card.ResetContext();
        // The image takes over the texture, and the shader keeps the image's content alive after
        // both are disposed of here.
        using var image = SKImage.FromAdoptedTexture(card, texture, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, alpha);
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
    }

    static SKShader Gray(SKShader picture)
    {
        var effect = ShaderKind.Of("UI/Grayscale").Effect;
        return effect.ToShader(new SKRuntimeEffectUniforms(effect), new SKRuntimeEffectChildren(effect) { ["picture"] = picture });
    }
}
