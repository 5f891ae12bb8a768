using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Orvane.Content.Art;

/// <summary>How one bundle is made. The file that the recipe stands in belongs to what it is baked from.</summary>
sealed record Recipe(string Bundle, Action<Bundle> Fill, [CallerFilePath] string File = "")
{
    /// <summary>A folder of other recipes that this one draws from, and is baked again with.</summary>
    public string? Uses { get; init; }
}

/// <summary>Takes what a recipe draws: small sprites for shared sheets, big pictures that stand alone, fonts and texts.</summary>
sealed class Bundle
{
    public record struct Drawn(string Name, SKImage Image, Vector2 Pivot, SpriteBorder Border, float PixelsPerUnit, int Quality);

    /// <summary>For <see cref="Drawn.Quality"/>: not a pixel may change.</summary>
    public const int Lossless = 101;

    public List<Drawn> Small { get; } = [];
    public List<Drawn> Alone { get; } = [];
    public List<(string Name, AssetKind Kind, byte[] Bytes)> Others { get; } = [];

    /// <summary>A small picture that shares its texture with others.</summary>
    public void Sprite(string name, int width, int height, Action<SKCanvas> draw, SpriteBorder border = default, Vector2? pivot = null) =>
        Small.Add(new(name, Render(width, height, draw), pivot ?? new(.5f, .5f), border, 100, Lossless));

    /// <summary>A picture with a texture of its own.</summary>
    public void Picture(string name, int width, int height, Action<SKCanvas> draw, int quality = Lossless, Vector2? pivot = null, float pixelsPerUnit = 100) =>
        Alone.Add(new(name, Render(width, height, draw), pivot ?? new(.5f, .5f), default, pixelsPerUnit, quality));

    public void Font(string name, byte[] font) => Others.Add((name, AssetKind.Font, font));

    public void Text(string name, string text) => Others.Add((name, AssetKind.Text, System.Text.Encoding.UTF8.GetBytes(text)));

    public static SKImage Render(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        draw(surface.Canvas);
        return surface.Snapshot();
    }
}
