/*
 * Turns a small source picture into a sharpened one of 768 by 768 and draws it in boxes, with or
 * without an outline. Of is the way in: it looks the code and hue up in a shared cache and runs
 * Enlarge on a miss, which scales, sharpens and, if asked, turns the colours. The constructor then
 * measures the visible part, and the drawing methods place only that part. Cached figures are
 * shared, so callers must not dispose their Image.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>A rendered figure made fit for large screens: enlarged, with edges and details drawn tight again, and cropped to what can be seen.</summary>
sealed class Figure
{
    const int Enlarged = 768;
    /// <summary>
    /// The hue is part of the key, so each turned version is a separate figure. Two threads that
    /// miss together may both run Enlarge, but only one result is kept.
    /// </summary>
    static readonly ConcurrentDictionary<(string, float), Figure> known = new();

    Figure(SKImage image)
    {
        Image = image;
        using var pixels = image.PeekPixels();
        Bounds = BoundsOf(pixels);
    }

    public SKImage Image { get; }

    /// <summary>The part with any colour in it.</summary>
    public SKRectI Bounds { get; }

    public float Aspect => (float)Bounds.Width / Bounds.Height;

    /// <param name="hue">Turns all colours around the wheel, in degrees.</param>
    public static Figure Of(string code, float hue = 0) => known.GetOrAdd((code, hue), static key => new(Enlarge(Source.Figure(key.Item1), key.Item2)));

    /// <summary>Draws the visible part into a box, keeping its proportions, standing on the box's lower edge.</summary>
    public SKRect Draw(SKCanvas canvas, SKRect box, SKPaint? paint = null)
    {
        // The smaller ratio wins: visible pixels of 400 by 400 in a box of 100 by 200 are drawn
        // 100 by 100, at the bottom of the box.
        float scale = Math.Min(box.Width / Bounds.Width, box.Height / Bounds.Height);
        float width = Bounds.Width * scale, height = Bounds.Height * scale;
        var place = SKRect.Create(box.MidX - width / 2, box.Bottom - height, width, height);
        canvas.DrawImage(Image, Bounds, place, new SKSamplingOptions(SKFilterMode.Linear, scale < .5f ? SKMipmapMode.Linear : SKMipmapMode.None), paint);
        return place;
    }

    /// <summary>With an even line around it, so that it stands out from what lies behind.</summary>
    public SKRect DrawOutlined(SKCanvas canvas, SKRect box, SKColor line, float width)
    {
        // SrcIn keeps the figure's alpha and replaces its colours, which gives a flat silhouette.
        // The line is made opaque so that overlapping copies do not show as darker patches.
        using var flat = SKColorFilter.CreateBlendMode(line.WithAlpha(255), SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = flat };
        // Twelve silhouettes, 30 degrees apart, together form the line; the figure itself goes
        // over them last.
        for (int i = 0; i < 12; i++)
        {
            var offset = Shapes.Around(0, 0, width, i * 30);
            Draw(canvas, SKRect.Create(box.Left + offset.X, box.Top + offset.Y, box.Width, box.Height), paint);
        }
        return Draw(canvas, box);
    }

    /// <summary>Centred in a square, with an edge and a shadow, as goods are shown.</summary>
    public static void Icon(SKCanvas canvas, float side, string code, float hue = 0)
    {
        var figure = Of(code, hue);
        // The longer side becomes .865 of the square: an aspect of .5 gives .4325 by .865, an
        // aspect of 2 gives .865 by .4325.
        float width = side * .865f * Math.Min(1, figure.Aspect), height = width / figure.Aspect;
        var box = SKRect.Create((side - width) / 2, (side - height) / 2 - 3, width, height);
        using var dark = SKColorFilter.CreateBlendMode(Paint.Ink.Fade(.5f), SKBlendMode.SrcIn);
        using var soft = SKImageFilter.CreateBlur(4, 4);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft };
        // The box already has the figure's proportions, so the shadow is the same size as the
        // figure, 7 lower.
        figure.Draw(canvas, SKRect.Create(box.Left, box.Top + 7, box.Width, box.Height), paint);
        figure.DrawOutlined(canvas, box, Paint.Ink, 3);
    }

    static SKImage Enlarge(SKImage small, float hue)
    {
        SKImage Scaled(float blur) => Bundle.Render(Enlarged, Enlarged, canvas =>
        {
            using var soft = blur == 0 ? null : SKImageFilter.CreateBlur(blur, blur);
            using var paint = new SKPaint { ImageFilter = soft };
            canvas.DrawImage(small, SKRect.Create(Enlarged, Enlarged), new SKSamplingOptions(SKCubicResampler.CatmullRom), paint);
        });
        using var plain = Scaled(0);
        // The blurred copy is what Sharpen compares against to find the detail.
        using var blurred = Scaled(2.6f);
        var result = new byte[Enlarged * Enlarged * 4];
        using (var sharp = plain.PeekPixels())
        using (var soft = blurred.PeekPixels())
            Sharpen(sharp.GetPixelSpan(), soft.GetPixelSpan(), result);
        // Turn also changes saturation and brightness, so a hue of 0 leaves the colours alone
        // while 360 does not.
        if (hue != 0)
            Turn(result, hue);
        return SKImage.FromPixelCopy(new SKImageInfo(Enlarged, Enlarged, SKColorType.Rgba8888, SKAlphaType.Premul), result);
    }

    /// <summary>Adds back the detail that enlarging washed out, and narrows the fringe of half-seen pixels around the outline.</summary>
    static void Sharpen(ReadOnlySpan<byte> plain, ReadOnlySpan<byte> soft, Span<byte> result)
    {
        const float Detail = .5f, Edge = 2.2f;
        for (int i = 0; i < result.Length; i += 4)
        {
            float alpha = plain[i + 3] / 255f;
            // The result starts as zeros, so skipped pixels stay fully clear, and the division by
            // alpha below is never by zero.
            if (alpha == 0)
                continue;
            // Steepens the edge around half alpha: .5 stays .5, anything below about .27 becomes
            // clear and anything above about .73 becomes solid.
            float tight = Math.Clamp((alpha - .5f) * Edge + .5f, 0, 1);
            float softAlpha = Math.Max(soft[i + 3] / 255f, .004f);
            for (int c = 0; c < 3; c++)
            {
                // Colours are stored multiplied by alpha, so they are divided out first and
                // multiplied by the new alpha afterwards. A colour of 120 with 100 around it
                // becomes 130.
                float color = plain[i + c] / alpha, around = soft[i + c] / softAlpha;
                result[i + c] = (byte)(Math.Clamp(color + (color - around) * Detail, 0, 255) * tight);
            }
            result[i + 3] = (byte)(tight * 255);
        }
    }

    static void Turn(Span<byte> pixels, float degrees)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            if (pixels[i + 3] == 0)
                continue;
            new SKColor(pixels[i], pixels[i + 1], pixels[i + 2]).ToHsv(out float hue, out float saturation, out float value);
            // Adding 720 keeps the remainder positive for turns down to -720: hue 10 turned by -30
            // gives 340.
            var turned = SKColor.FromHsv((hue + degrees + 720) % 360, saturation * .9f, Math.Min(96, value * 1.1f));
            (pixels[i], pixels[i + 1], pixels[i + 2]) = (turned.Red, turned.Green, turned.Blue);
        }
    }

    static SKRectI BoundsOf(SKPixmap pixels)
    {
        // The index below relies on rows of exactly 768 pixels, four bytes each, with alpha last.
        var span = pixels.GetPixelSpan();
        int left = Enlarged, top = Enlarged, right = 0, bottom = 0;
        for (int y = 0; y < Enlarged; y++)
            for (int x = 0; x < Enlarged; x++)
                if (span[(y * Enlarged + x) * 4 + 3] > 40)
                {
                    left = Math.Min(left, x);
                    right = Math.Max(right, x + 1);
                    top = Math.Min(top, y);
                    // Right and bottom lie one past the last visible pixel. Rows are read
                    // downwards, so the latest hit is also the lowest.
                    bottom = y + 1;
                }
        return new(left, top, right, bottom);
    }
}
