using System.Collections.Concurrent;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Pixels that sprites are cut from. A texture from a bundle is decoded when it is first drawn,
/// or earlier on any thread with <see cref="Decode"/>.
/// </summary>
public sealed class Texture : Asset, IDisposable
{
    const int LargeArea = 1_000_000;

    /// <summary>Large ones whose pixels wait to be drawn, which may never happen. The window's <see cref="TextureCache"/> takes them over.</summary>
    internal static readonly ConcurrentQueue<Texture> DecodedAhead = [];

    readonly Func<SKImage?>? load;
    readonly Lock gate = new();
    readonly ConcurrentDictionary<SKRectI, SpriteCover> covers = new(concurrencyLevel: 1, capacity: 1);
    SKImage? image;
    bool tried, wasDecoded, isQueued;

    public Texture(string name, SKImage image)
    {
        Name = name;
        this.image = image;
        tried = true;
        Width = image.Width;
        Height = image.Height;
    }

    public Texture(string name, int width, int height, Func<SKImage?> load)
    {
        Name = name;
        this.load = load;
        Width = width;
        Height = height;
    }

    public string Name { get; }
    public int Width { get; }
    public int Height { get; }

    internal int Area => Width * Height;

    /// <summary>Whether its pixels are read when they are needed, and not handed to it.</summary>
    internal bool IsFromFile => load != null;

    /// <summary>The decoded pixels; none when they are damaged or the texture was destroyed.</summary>
    public SKImage? Image => tried ? image : Decode();

    /// <summary>Whether <see cref="Image"/> answers at once.</summary>
    public bool IsDecoded => tried;

    /// <summary>Whether it has been decoded once. It stays so when the pixels are forgotten, as then the card has them.</summary>
    public bool IsReady => tried || wasDecoded;

    /// <summary>It is seen for a moment and then not for long: only small copies wait for the next time.</summary>
    public bool IsPassing { get; set; }

    /// <summary>Where large sprites lie on it. Their covers are found while the pixels are decoded, and outlive them.</summary>
    internal SKRectI[] LargeSprites { get; init; } = [];

    internal SpriteCover CoverOf(SKRectI rect)
    {
        if (!covers.ContainsKey(rect))
            Decode();
        return covers.GetOrAdd(rect, static (rect, texture) => new(texture.Image, rect), this);
    }

    public SKImage? Decode()
    {
        lock (gate)
        {
            if (!tried && !IsDestroyed)
            {
                image = load!();
                foreach (var rect in LargeSprites)
                    covers.GetOrAdd(rect, static (rect, image) => new(image, rect), image);
            }
            (tried, wasDecoded, isQueued) = (true, true, false);
            return image;
        }
    }

    /// <summary>Has another thread decode it, so that the first frame that shows it needn't wait as long.</summary>
    internal void DecodeAhead()
    {
        if (tried || Interlocked.Exchange(ref isQueued, true))
            return;
        ThreadPool.UnsafeQueueUserWorkItem(static texture =>
        {
            if (texture.Decode() != null && texture.Area >= LargeArea)
                DecodedAhead.Enqueue(texture);
        }, this, preferLocal: false);
    }

    /// <summary>For any thread: nobody can take the pixels away while it works on them. None when there are none.</summary>
    internal T? WithPixels<T>(Func<SKImage, T> work) where T : class
    {
        lock (gate)
            return Decode() is { } pixels ? work(pixels) : null;
    }

    /// <summary>A texture from the bytes of a PNG, WebP or JPEG file; none when they are damaged.</summary>
    public static Texture? FromBytes(string name, ReadOnlySpan<byte> file) => Read(file) is { } image ? new(name, image) : null;

    /// <summary>Decodes straight into the picture's own memory; Skia's shorter way does it into its cache and then copies.</summary>
    internal static SKImage? Read(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
            return null;
        var alpha = codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul;
        using var bitmap = new SKBitmap();
        if (!bitmap.TryAllocPixels(codec.Info.WithColorType(SKImageInfo.PlatformColorType).WithAlphaType(alpha))
            || codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success)
            return null;
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>With pixels of its own, for another thread that must not lose them when this one is destroyed.</summary>
    public Texture Duplicate()
    {
        using var pixels = Image!.PeekPixels();
        return new(Name, SKImage.FromPixelCopy(pixels));
    }

    /// <summary>The bytes of a PNG file; none when there are no pixels. Works on any thread.</summary>
    public byte[]? ToPng()
    {
        using var data = Image?.Encode(SKEncodedImageFormat.Png, 100);
        return data?.ToArray();
    }

    /// <summary>Lets go of the pixels where they can be read again; whoever still draws from them keeps them until then.</summary>
    internal void ForgetPixels()
    {
        lock (gate)
        {
            if (load == null || IsDestroyed)
                return;
            image = null;
            tried = false;
        }
    }

    public override void Destroy() => Dispose();

    /// <summary>Frees the decoded pixels, if they can be decoded again when somebody asks; tells whether it did.</summary>
    public bool FreePixelsNow()
    {
        lock (gate)
        {
            if (load == null || image == null)
                return false;
            tried = false;
            image.Dispose();
            image = null;
            return true;
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            IsDestroyed = true;
            tried = true;
            image?.Dispose();
            image = null;
        }
    }
}
