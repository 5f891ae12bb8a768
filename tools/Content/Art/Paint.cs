/*
 * Holds the colour arithmetic, gradients and canvas extensions used to paint shapes. Colours come
 * from Rgb and are varied with Mix, Lighter, Darker and Fade; Down, Across, Stops and Round make
 * shaders that Fill or Line then consume. Soft is the base for shadows and glows, and Rim builds
 * on it with a clip. Methods that change the canvas state restore it after drawing.
 */
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>The brushes that every recipe paints with.</summary>
static class Paint
{
    /// <summary>The darkest colour in the game: outlines, deep shade. Never pure black.</summary>
    public static readonly SKColor Ink = Rgb(0x1A1030);

    /// <summary>
    /// Each cast keeps the lowest eight bits, so 0xF2463A splits into F2, 46 and 3A. Bits above the
    /// red are ignored; alpha comes only from its own argument.
    /// </summary>
    public static SKColor Rgb(uint rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);

    /// <summary>
    /// A share of 0 gives a and 1 gives b; 100 towards 200 at .25 is 125. Nothing clamps the share,
    /// so it must stay between 0 and 1.
    /// </summary>
    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + (b.Red - a.Red) * share),
        (byte)(a.Green + (b.Green - a.Green) * share),
        (byte)(a.Blue + (b.Blue - a.Blue) * share),
        (byte)(a.Alpha + (b.Alpha - a.Alpha) * share));

    /// <summary>
    /// White takes on the colour's own alpha first, so mixing changes the shade but not the
    /// transparency.
    /// </summary>
    public static SKColor Lighter(this SKColor color, float share) => Mix(color, SKColors.White.WithAlpha(color.Alpha), share);

    public static SKColor Darker(this SKColor color, float share) => Mix(color, Ink.WithAlpha(color.Alpha), share);

    /// <summary>
    /// Sets the alpha and does not multiply it: .5 gives 127 whatever it was before, and a second
    /// Fade replaces the first.
    /// </summary>
    public static SKColor Fade(this SKColor color, float alpha) => color.WithAlpha((byte)Math.Clamp(alpha * 255, 0, 255));

    /// <summary>
    /// With no positions given the colours are spread evenly, and beyond top and bottom the end
    /// colours continue.
    /// </summary>
    public static SKShader Down(float top, float bottom, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(0, top), new(0, bottom), colors, null, SKShaderTileMode.Clamp);

    public static SKShader Across(float left, float right, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new(left, 0), new(right, 0), colors, null, SKShaderTileMode.Clamp);

    public static SKShader Stops(SKPoint from, SKPoint to, params (float At, SKColor Color)[] stops) =>
        SKShader.CreateLinearGradient(from, to, [.. stops.Select(s => s.Color)], [.. stops.Select(s => s.At)], SKShaderTileMode.Clamp);

    public static SKShader Round(float x, float y, float radius, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new(x, y), radius, colors, null, SKShaderTileMode.Clamp);

    public static void Fill(this SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Fills with a gradient and lets go of it.</summary>
    public static void Fill(this SKCanvas canvas, SKPath path, SKShader shader, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        // The shader is disposed here, so a caller must make a new one for each call and not keep
        // it.
        using (shader)
        using (var paint = new SKPaint { Shader = shader, IsAntialias = true, BlendMode = blend })
            canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// The stroke is centred on the path, so half the width falls on either side. A blur of 0
    /// leaves the edge crisp.
    /// </summary>
    public static void Line(this SKCanvas canvas, SKPath path, SKColor color, float width, float blur = 0)
    {
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint
        {
            Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round, MaskFilter = soft,
        };
        canvas.DrawPath(path, paint);
    }

    public static void Line(this SKCanvas canvas, SKPath path, SKShader shader, float width)
    {
        using (shader)
        using (var paint = new SKPaint
        {
            Shader = shader, IsAntialias = true, Style = SKPaintStyle.Stroke,
            StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round
        })
            canvas.DrawPath(path, paint);
    }

    /// <summary>A seam: short stitches along the shape.</summary>
    public static void Stitch(this SKCanvas canvas, SKPath seam, SKColor thread, float width)
    {
        // Round caps lengthen each stitch by one width and shorten each gap by as much: at width
        // 2, dashes of 6.4 and gaps of 5 look like 8.4 and 3.
        using var stitches = SKPathEffect.CreateDash([width * 3.2f, width * 2.5f], 0);
        using var paint = new SKPaint
        {
            Color = thread, IsAntialias = true, Style = SKPaintStyle.Stroke,
            StrokeWidth = width, StrokeCap = SKStrokeCap.Round, PathEffect = stitches
        };
        canvas.DrawPath(seam, paint);
    }

    /// <summary>A soft copy of the shape, moved: a shadow when dark, a glow when bright.</summary>
    public static void Soft(this SKCanvas canvas, SKPath path, SKColor color, float blur, float dx = 0, float dy = 0)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = color, IsAntialias = true, MaskFilter = filter };
        canvas.Save();
        canvas.Translate(dx, dy);
        canvas.DrawPath(path, paint);
        canvas.Restore();
    }

    /// <summary>
    /// Light or shade along the inner edge, on the side that (dx, dy) points away from: (0, 4) touches the upper edge.
    /// It is what makes a flat shape look rounded.
    /// </summary>
    public static void Rim(this SKCanvas canvas, SKPath path, SKColor color, float blur, float dx, float dy)
    {
        var far = path.Bounds;
        far.Inflate(200, 200);
        // A large frame with the shape cut out of it casts its soft copy inwards. Moved by (0, 4),
        // its hole sinks by 4 and leaves a strip along the upper edge. The margin of 200 must stay
        // well above any offset and blur used.
        using var around = Shapes.Build(b => b.AddRect(far));
        using var outside = around.Op(path, SKPathOp.Difference);
        canvas.Save();
        // Set before Soft moves the canvas, so the clip stays on the shape while only the frame
        // shifts.
        canvas.ClipPath(path, antialias: true);
        // Soft makes a blur filter in every case, so the blur is kept just above zero.
        canvas.Soft(outside, color, Math.Max(blur, .01f), dx, dy);
        canvas.Restore();
    }

    /// <summary>Everything drawn inside is clipped to the shape.</summary>
    public static void Inside(this SKCanvas canvas, SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        draw();
        canvas.Restore();
    }

    /// <summary>Everything drawn inside becomes one layer that is then blended, blurred or made fainter as a whole.</summary>
    public static void Layer(this SKCanvas canvas, Action draw, float alpha = 1, SKImageFilter? filter = null, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        // The filter is disposed here along with the paint, so the caller hands it over and must
        // not use it again.
        using (filter)
        using (var paint = new SKPaint { Color = SKColors.White.Fade(alpha), ImageFilter = filter, BlendMode = blend })
        {
            // The paint takes effect at Restore, when the finished layer is put down, so
            // overlapping shapes inside do not show through each other when alpha is below 1.
            canvas.SaveLayer(paint);
            draw();
            canvas.Restore();
        }
    }
}
