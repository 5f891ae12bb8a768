using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>What a hero, or a hero in a costume, is drawn from: a bust on the stage that all of them share, and what it holds.</summary>
sealed partial record Hero(string Id, Element Element, params Touch[] Look)
{
    const float Foot = 240, Tall = 224, Fine = 3;

    SKImage? bust;

    /// <summary>The rendered thing at the lower right.</summary>
    public string? Prop { get; init; }

    public float PropHue { get; init; }

    SKImage Picture => LazyInitializer.EnsureInitialized(ref bust, () => Bundle.Render((int)(256 * Fine), (int)(Foot * Fine), canvas =>
    {
        canvas.Scale(Fine);
        Clay.All(Look)(canvas);
    }));

    /// <summary>The figure with what it holds, as tall as the box and standing on its lower edge.</summary>
    public void Draw(SKCanvas canvas, SKRect box)
    {
        DrawBust(canvas, box.MidX, box.Bottom, box.Height / Tall);
        DrawProp(canvas, box.MidX, box.Bottom, box.Height / Tall);
    }

    public void DrawBust(SKCanvas canvas, float x, float foot, float scale)
    {
        var place = SKRect.Create(x - Clay.Middle * scale, foot - Foot * scale, 256 * scale, Foot * scale);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, scale < Fine / 2 ? SKMipmapMode.Linear : SKMipmapMode.None);
        using var flat = SKColorFilter.CreateBlendMode(Element.Color.Darker(.8f), SKBlendMode.SrcIn);
        using var line = new SKPaint { ColorFilter = flat };
        for (int i = 0; i < 12; i++)
            canvas.DrawImage(Picture, SKRect.Create(Shapes.Around(place.Left, place.Top, Math.Min(3, scale * 1.4f), i * 30), place.Size), smooth, line);
        canvas.DrawImage(Picture, place, smooth);
    }

    public void DrawProp(SKCanvas canvas, float x, float foot, float scale)
    {
        if (Prop != null)
            Figure.Of(Prop, PropHue).DrawOutlined(canvas, SKRect.Create(x + 36 * scale, foot - 72 * scale, 68 * scale, 72 * scale), SKColors.White, 4);
    }

    /// <summary>How far the bust's lower edge reaches to both sides of the stage's middle.</summary>
    public (float Left, float Right) Stance()
    {
        using var pixels = Picture.PeekPixels();
        int[] covered = [.. Enumerable.Range(0, pixels.Width).Where(x => pixels.GetPixelColor(x, (int)((Foot - 14) * Fine)).Alpha > 128)];
        if (covered.Length == 0)
            throw new ContentException($"{Id} has no shoulders.");
        return (covered[0] / Fine - Clay.Middle, covered[^1] / Fine - Clay.Middle);
    }
}
