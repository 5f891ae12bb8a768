using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine.Text;

/// <summary>
/// Draws a text from behind to the front: glow, shadow, outline, the rims of dark words, letters.
/// Letters and outlines are glyphs from Skia's own atlas, so that many texts go to the screen in few steps.
/// </summary>
sealed class TextPainter
{
    const float WordRim = 0.1f, DarkestWithoutRim = 0.6f;

    // A text that grows or turns would need new glyph pictures in every frame. Seen through the faintest
    // perspective, Skia draws it from distance fields instead, which fit every size; ten times faster, a little softer.
    public static readonly SKMatrix FaintPerspective = new(1, 0, 0, 0, 1, 0, 1e-9f, 0, 1);
    static int painters;
    static Vector4 usualShape;

    [ThreadStatic] static SKPaint? sharedPaint;

    readonly GlyphPieces glyphs = new();
    readonly SoftShape glow = new(), shadow = new();

    // Texts that come to rest together get their glyph pictures in different frames.
    readonly int patience = 2 + painters++ % 8;
    int stillFrames;
    Vector4 lastShape;

    public ReadOnlySpan<PlacedSprite> Sprites => glyphs.Sprites;

    /// <summary>It was last drawn as a text in motion is, and has to be drawn on until it is sharp.</summary>
    public bool IsSoft { get; private set; }

    public void Set(in PlacedText text)
    {
        glyphs.Set(text);
        glow.Clear();
        shadow.Clear();
    }

    /// <param name="color">Of letters without a colour of their own.</param>
    /// <param name="tint">Multiplied with everything; outlines only fade with it.</param>
    public void Draw(SKCanvas canvas, TextStyle style, Color color, Color tint)
    {
        float alpha = color.a * tint.a;
        IsSoft = false;
        if (alpha <= 0 || glyphs.Pieces.IsEmpty)
            return;
        var paint = sharedPaint ??= new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        canvas.Save();
        float pixel = Steady(canvas);
        var material = style.Material;
        var drop = new Vector2(0, -material.OutlineDrop);

        // Letters cover most of the outline. Where both are faded it would shine through, so it fades faster.
        float behind = alpha * alpha;
        if (material.GlowColor.a > 0)
            DrawSoft(glow, canvas, paint, Vector2.Zero, material.OutlineWidth + material.GlowSize / 3, material.GlowSize, Faded(material.GlowColor, behind));
        if (material.ShadowColor.a > 0 && material.ShadowSoftness > 0)
            DrawSoft(shadow, canvas, paint, drop + material.ShadowOffset, material.OutlineWidth, material.ShadowSoftness, Faded(material.ShadowColor, behind));
        else if (material.ShadowColor.a > 0)
            DrawAround(canvas, paint, SKPaintStyle.StrokeAndFill, drop + material.ShadowOffset,
                material.OutlineWidth, Faded(material.ShadowColor, behind), pixel);
        if (material.OutlineWidth > 0)
            DrawAround(canvas, paint, SKPaintStyle.Stroke, drop, material.OutlineWidth, Faded(material.OutlineColor, behind), pixel);
        DrawWordRims(canvas, paint, behind);
        DrawLetters(canvas, paint, style, color, tint);
        canvas.Restore();
    }

    static Color Faded(Color color, float alpha) => color.WithAlpha(color.a * alpha);

    /// <summary>Gives the size of a pixel in the text's units when it is upright and keeps its size, else 0.</summary>
    float Steady(SKCanvas canvas)
    {
        var matrix = canvas.TotalMatrix;
        var shape = new Vector4(matrix.ScaleX, matrix.SkewX, matrix.SkewY, matrix.ScaleY);
        // A text that is new is taken to be at rest when it is seen as others at rest are.
        if (shape == lastShape)
            stillFrames++;
        else
            stillFrames = lastShape == default && (shape == usualShape || usualShape == default) ? patience : 0;
        lastShape = shape;
        if (stillFrames == patience)
            usualShape = shape;
        if (stillFrames < patience && canvas.Context != null)
        {
            canvas.Concat(FaintPerspective);
            IsSoft = true;
            return 0;
        }
        if (matrix is not { SkewX: 0, SkewY: 0, ScaleY: > 0 })
            return 0;
        // Moved by whole pixels, a text is drawn from what Skia has kept of it; by less, it is set anew and kept once more.
        if (canvas.Context != null)
            canvas.SetMatrix(matrix with { TransX = MathF.Round(matrix.TransX) });
        return 1 / matrix.ScaleY;
    }

    void DrawSoft(SoftShape shape, SKCanvas canvas, SKPaint paint, Vector2 offset, float width, float softness, Color color)
    {
        float size = glyphs.Pieces[0].Size;
        if (!shape.IsMade)
        {
            var around = glyphs.Bounds;
            around.Inflate(width * size, width * size);
            DrawAround(shape.Begin(around, softness * size), paint, SKPaintStyle.StrokeAndFill, Vector2.Zero, width, Color.White, 0);
            shape.End();
        }
        paint.ColorF = color;
        shape.Draw(canvas, paint, offset.X * size, -offset.Y * size);
    }

    void DrawAround(SKCanvas canvas, SKPaint paint, SKPaintStyle kind, Vector2 offset, float width, Color color, float pixel)
    {
        paint.Style = width > 0 ? kind : SKPaintStyle.Fill;
        paint.ColorF = color;
        foreach (var piece in glyphs.Pieces)
        {
            paint.StrokeWidth = width * 2 * piece.Size;
            // Skia puts the base line on a whole pixel. An offset in whole pixels looks the same at every height.
            float down = -offset.Y * piece.Size;
            DrawPiece(canvas, piece, offset.X * piece.Size, pixel == 0 ? down : MathF.Round(down / pixel) * pixel, paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>Words that markup makes dark stand on white, so that the same colours can be read on paper and on dark plates.</summary>
    void DrawWordRims(SKCanvas canvas, SKPaint paint, float alpha)
    {
        paint.Style = SKPaintStyle.Stroke;
        foreach (var piece in glyphs.Pieces)
        {
            if (piece.Color is not { } own || 0.3f * own.r + 0.59f * own.g + 0.11f * own.b > DarkestWithoutRim)
                continue;
            (paint.StrokeWidth, paint.ColorF) = (WordRim * 2 * piece.Size, Color.White.WithAlpha(own.a * alpha));
            DrawPiece(canvas, piece, 0, 0, paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    void DrawLetters(SKCanvas canvas, SKPaint paint, TextStyle style, Color color, Color tint)
    {
        foreach (var piece in glyphs.Pieces)
        {
            var fill = tint * (piece.Color is { } own ? own.WithAlpha(own.a * color.a) : color);
            if (style.Gradient is { } gradient)
            {
                paint.Shader = ShaderOf(piece, gradient, fill.WithAlpha(1), style.Font!.CapHeight);
                fill = Color.White.WithAlpha(fill.a);
            }
            paint.ColorF = fill;
            DrawPiece(canvas, piece, 0, 0, paint);
        }
        paint.Shader = null;
    }

    static SKShader ShaderOf(GlyphPiece piece, TextGradient gradient, Color color, float capHeight)
    {
        if (piece.Shader == null || piece.ShaderColor != color)
        {
            piece.Shader = TextShaders.Create(gradient, color, new(piece.Left, -capHeight * piece.Size, piece.Right, 0));
            piece.ShaderColor = color;
        }
        return piece.Shader;
    }

    static void DrawPiece(SKCanvas canvas, GlyphPiece piece, float x, float y, SKPaint paint)
    {
        if (piece.Angle == 0 && paint.Shader == null)
        {
            piece.Blob.Draw(canvas, piece.Origin.X + x, piece.Origin.Y + y, paint);
            return;
        }
        canvas.Save();
        canvas.Translate(piece.Origin.X + x, piece.Origin.Y + y);
        canvas.RotateRadians(piece.Angle);
        piece.Blob.Draw(canvas, 0, 0, paint);
        canvas.Restore();
    }
}
