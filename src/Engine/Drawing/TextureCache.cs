using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>A texture at one of its sizes, ready to be drawn from.</summary>
/// <param name="isOwn">Whether nobody else draws from this image.</param>
sealed class TextureLevel(SKImage image, bool isOwn = true) : IDisposable
{
    public SKImage Image { get; } = image;

    public SKShader Shader { get; } = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));

    public Vector2 Size => new(Image.Width, Image.Height);

    public void Dispose()
    {
        Shader.Dispose();
        if (isOwn)
            Image.Dispose();
    }
}

/// <summary>
/// Textures where the drawing happens, on the graphics card or in memory. A picture that is drawn small is taken from
/// a halved copy: it looks calmer than from the original and costs less than letting each pixel choose between copies.
/// </summary>
sealed class TextureCache(GRContext? card) : IDisposable
{
    const int MostLevels = 4;
    const long Patience = 60 * 30;

    sealed class Entry
    {
        public readonly TextureLevel?[] Levels = new TextureLevel?[MostLevels];
        public long UsedIn;
    }

    readonly Dictionary<Texture, Entry> known = [];
    readonly List<Texture> stale = [];
    long frame;

    /// <summary>The copy that fits when this many pixels of the texture share one on the screen; none when the texture is damaged.</summary>
    public TextureLevel? Get(Texture texture, float shrink)
    {
        if (texture.IsDestroyed)
            return null;
        if (!known.TryGetValue(texture, out var entry))
        {
            if (texture.Image == null)
                return null;
            known[texture] = entry = new();
        }
        entry.UsedIn = frame;
        int level = shrink < 1.6f ? 0 : shrink < 3.2f ? 1 : shrink < 6.4f ? 2 : 3;
        return entry.Levels[level] ?? Make(texture, entry, level);
    }

    /// <summary>Once a frame: lets go of what is gone or was not drawn for half a minute.</summary>
    public void Sweep()
    {
        if (++frame % 120 != 0)
            return;
        foreach (var (texture, entry) in known)
            if (texture.IsDestroyed || frame - entry.UsedIn > Patience)
                stale.Add(texture);
        foreach (var texture in stale)
        {
            Free(known[texture]);
            known.Remove(texture);
        }
        stale.Clear();
    }

    public void Dispose()
    {
        foreach (var entry in known.Values)
            Free(entry);
        known.Clear();
    }

    TextureLevel? Make(Texture texture, Entry entry, int level)
    {
        if (level > 0)
        {
            var larger = entry.Levels[level - 1] ?? Make(texture, entry, level - 1);
            return larger == null ? null : entry.Levels[level] = Halved(larger.Image);
        }
        if (texture.Image is not { } image)
            return null;
        return entry.Levels[0] = card == null ? new(image, isOwn: false) : new(image.ToTextureImage(card, false));
    }

    TextureLevel Halved(SKImage image)
    {
        var size = new SKImageInfo(Math.Max(1, image.Width / 2), Math.Max(1, image.Height / 2), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = card == null ? SKSurface.Create(size) : SKSurface.Create(card, true, size);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawImage(image, SKRect.Create(size.Width, size.Height), new SKSamplingOptions(SKFilterMode.Linear), paint);
        return new(surface.Snapshot());
    }

    static void Free(Entry entry)
    {
        foreach (var level in entry.Levels)
            level?.Dispose();
    }
}
