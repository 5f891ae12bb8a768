using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// Pixels that sprites are cut from. A texture from a bundle is decoded when it is first drawn,
/// or earlier on any thread with <see cref="Decode"/>.
/// </summary>
public sealed class Texture : IDisposable
{
    readonly Func<SKImage?>? load;
    readonly Lock gate = new();
    SKImage? image;
    bool tried;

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
    public bool IsDestroyed { get; private set; }

    /// <summary>The decoded pixels; none when they are damaged or the texture was destroyed.</summary>
    public SKImage? Image => tried ? image : Decode();

    public SKImage? Decode()
    {
        lock (gate)
        {
            if (!tried && !IsDestroyed)
                image = load!();
            tried = true;
            return image;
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
