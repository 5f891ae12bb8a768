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

    /// <summary>In milliseconds.</summary>
    const int SweepEvery = 1_000, Patience = 10_000, PixelPatience = 3_000;

    sealed class Entry
    {
        public readonly TextureLevel?[] Levels = new TextureLevel?[MostLevels];
        public readonly long[] UsedAt = new long[MostLevels];
        public long MadeAt;
        public bool HasForgotten, IsDecoding;
    }

    readonly Dictionary<Texture, Entry> known = [];
    readonly List<Texture> stale = [];
    long trimmedAt;
    bool hasFreed;
    long now = Environment.TickCount64, sweptAt;

    /// <summary>Whether a smaller copy was drawn in this frame in place of one that is still being decoded.</summary>
    public bool HasStoodIn { get; private set; }

    /// <summary>The copy that fits when this many pixels of the texture share one on the screen; none when the texture is damaged.</summary>
    public TextureLevel? Get(Texture texture, float shrink)
    {
        if (texture.IsDestroyed)
            return null;
        if (!known.TryGetValue(texture, out var entry))
            known[texture] = entry = new();
        int level = shrink < 1.6f ? 0 : shrink < 3.2f ? 1 : shrink < 6.4f ? 2 : 3;
        entry.UsedAt[level] = now;
        // In memory the original is drawn from, which the texture may have decoded anew.
        if (card == null && level == 0 && entry.Levels[0] is { } original && !ReferenceEquals(original.Image, texture.Image))
            entry.Levels[0] = null;
        if (entry.Levels[level] is { } copy)
            return copy;
        // A smaller copy will do until the pixels are back, rather than a frame that takes too long.
        if (entry.HasForgotten && !texture.IsDecoded && level + 1 < MostLevels && entry.Levels[level + 1] is { } smaller)
        {
            entry.UsedAt[level + 1] = now;
            if (!entry.IsDecoding)
                Task.Run(texture.Decode);
            entry.IsDecoding = HasStoodIn = true;
            return smaller;
        }
        return Make(texture, entry, level);
    }

    /// <summary>Once a frame: lets go of what is gone or was not drawn for some seconds.</summary>
    /// <param name="shown">What is on the screen stays, also when it was not drawn because it lies still: it may move at any moment.</param>
    public void Sweep(ReadOnlySpan<Stroke> shown = default)
    {
        (now, HasStoodIn) = (Environment.TickCount64, false);
        if (now - sweptAt < SweepEvery)
            return;
        sweptAt = now;
        foreach (ref readonly var stroke in shown)
            if (((stroke.Who as Graphic)?.MainTexture ?? (stroke.Who as SpriteRenderer)?.Sprite?.Texture) is { } texture
                && known.TryGetValue(texture, out var entry))
                KeepLatest(entry);
        foreach (var (texture, entry) in known)
            if (texture.IsDestroyed || !Tidy(texture, entry))
                stale.Add(texture);
        foreach (var texture in stale)
        {
            Free(known[texture]);
            known.Remove(texture);
        }
        stale.Clear();
        // Skia keeps what was given back, in case somebody wants one of just that size.
        card?.PurgeUnusedResources(Patience);
        if (hasFreed && now - trimmedAt > Patience)
        {
            (hasFreed, trimmedAt) = (false, now);
            Task.Run(NativeHeap.Trim);
        }
    }

    public void Dispose()
    {
        foreach (var entry in known.Values)
            Free(entry);
        known.Clear();
    }

    void KeepLatest(Entry entry)
    {
        long latest = 0;
        foreach (long at in entry.UsedAt)
            latest = Math.Max(latest, at);
        for (int i = 0; i < MostLevels; i++)
            if (entry.UsedAt[i] == latest)
                entry.UsedAt[i] = now;
    }

    /// <summary>Frees the sizes that nobody draws, and the decoded pixels that the card has a copy of; false when nothing is left.</summary>
    bool Tidy(Texture texture, Entry entry)
    {
        bool isUsed = false;
        for (int i = 0; i < MostLevels; i++)
            if (now - entry.UsedAt[i] <= Patience)
                isUsed = true;
            else if (entry.Levels[i] is { } level)
            {
                level.Dispose();
                entry.Levels[i] = null;
                hasFreed = true;
            }
        if (card != null && !entry.HasForgotten && now - entry.MadeAt > PixelPatience)
        {
            texture.Forget();
            entry.HasForgotten = hasFreed = true;
        }
        return isUsed;
    }

    TextureLevel? Make(Texture texture, Entry entry, int level)
    {
        if (level > 0)
        {
            var larger = entry.Levels[level - 1] ?? Make(texture, entry, level - 1);
            if (larger == null)
                return null;
            entry.Levels[level] = Halved(larger.Image);
            if (entry.UsedAt[level - 1] != now)
            {
                larger.Dispose();
                entry.Levels[level - 1] = null;
            }
            return entry.Levels[level];
        }
        if (texture.Image is not { } image)
            return null;
        (entry.MadeAt, entry.HasForgotten, entry.IsDecoding) = (now, false, false);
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
