using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>How far the unstretched edges of a nine-slice reach into a sprite, in pixels of its texture.</summary>
public readonly record struct SpriteBorder(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => this == default;

    public static SpriteBorder All(float width) => new(width, width, width, width);
}

/// <summary>One picture on a texture. Sprites that share a texture are drawn in one go.</summary>
public sealed class Sprite(Texture texture, string name, SKRectI rect, Vector2 pivot, SpriteBorder border = default, float pixelsPerUnit = 100) : Asset
{
    public Texture Texture { get; } = texture;
    public string Name { get; } = name;

    /// <summary>Where it lies on the texture.</summary>
    public SKRectI Rect { get; } = rect;

    /// <summary>The point it is placed and turned by, as a share of its size; (0, 0) is the lower left corner.</summary>
    public Vector2 Pivot { get; } = pivot;

    public SpriteBorder Border { get; } = border;
    public float PixelsPerUnit { get; } = pixelsPerUnit;

    public int Width => Rect.Width;
    public int Height => Rect.Height;

    /// <summary>A sprite that shows a whole texture.</summary>
    public static Sprite Whole(Texture texture) =>
        new(texture, texture.Name, SKRectI.Create(texture.Width, texture.Height), new(.5f, .5f));

    /// <summary>The texture stays for others.</summary>
    public override void Destroy() => IsDestroyed = true;

    public override string ToString() => Name;
}
