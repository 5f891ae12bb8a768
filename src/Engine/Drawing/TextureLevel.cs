using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A texture at one of its sizes, ready to be drawn from.</summary>
/// <param name="isOwn">Whether nobody else draws from this image.</param>
sealed class TextureLevel(SKImage image, bool isOwn = true) : IDisposable
{
    public SKImage Image { get; } = image;

    public SKShader Shader { get; } = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));

    /// <summary>Of the whole texture, also where this is only a part of it.</summary>
    public Vector2 Size { get; private set; } = new(image.Width, image.Height);

    /// <summary>Where that part begins.</summary>
    public Vector2 Offset { get; private set; }

    /// <summary>Says that this is only a part of the texture.</summary>
    public TextureLevel As(SKRectI part, Texture of)
    {
        (Size, Offset) = (new(of.Width, of.Height), new(part.Left, part.Top));
        return this;
    }

    public void Dispose()
    {
        Shader.Dispose();
        if (isOwn)
            Image.Dispose();
    }
}

/// <summary>One size of a texture, as far as any thread can make it: its pixels, or their copy on the card where there is a side door.</summary>
/// <param name="Pixels">Neither they nor a copy: the texture's own are to be taken.</param>
readonly record struct RawLevel(int Level, SKAlphaType Alpha, SKImage? Pixels, GRBackendTexture? OnCard)
{
    /// <summary>The full size alone, or all halves from this one down; nothing for a damaged texture.</summary>
    public static List<RawLevel> Of(Texture texture, int largest, SideDoor? door) => texture.WithPixels<List<RawLevel>>(whole =>
    {
        if (largest == 0)
            return [new(0, whole.AlphaType, null, door?.Bring(whole))];
        List<RawLevel> levels = [];
        foreach (var (i, half) in Halving.All(whole).Index())
        {
            var onCard = i + 1 >= largest ? door?.Bring(half) : null;
            if (i + 1 >= largest)
                levels.Add(new(i + 1, half.AlphaType, onCard == null ? half : null, onCard));
            if (i + 1 < largest || onCard != null)
                half.Dispose();
        }
        return levels;
    }) ?? [];

    /// <summary>A part of the full size alone.</summary>
    public static List<RawLevel> Cut(Texture texture, SKRectI place, SideDoor? door) => texture.WithPixels<List<RawLevel>>(whole =>
    {
        using var bitmap = new SKBitmap(new SKImageInfo(place.Width, place.Height, whole.ColorType, whole.AlphaType));
        whole.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, place.Left, place.Top);
        bitmap.SetImmutable();
        var part = SKImage.FromBitmap(bitmap);
        if (door?.Bring(part) is not { } onCard)
            return [new(0, whole.AlphaType, part, null)];
        part.Dispose();
        return [new(0, whole.AlphaType, null, onCard)];
    }) ?? [];

    /// <summary>On the thread that draws, once.</summary>
    public TextureLevel? Finish(Texture texture, GRContext? card)
    {
        if (OnCard != null)
            using (OnCard)
                return new(SKImage.FromAdoptedTexture(card, OnCard, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, Alpha));
        if ((Pixels ?? texture.Image) is not { } image)
            return null;
        if (card == null)
            return new(image, isOwn: Pixels != null);
        using (Pixels)
            return new(image.ToTextureImage(card, false));
    }
}
