using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Gives the particles on its object their picture by reference; when that does not load they keep their own.</summary>
public sealed class UIParticleSystem : Component
{
    public OrvAssetSprite? spriteAsset;

    /// <summary>Leaves the sprite's border out.</summary>
    public bool useInnerUV = true;

    public Texture? mainTexture => Shown?.Texture;

    Sprite? Shown => GetComponent<ParticleSystem>()?.Settings.Sprite;

    /// <summary>Left, bottom, right and top of the picture on its texture.</summary>
    public Vector4 GetUV() => Shown?.UV is { } uv ? new(uv.X, uv.Y, uv.Right, uv.Top) : new(0, 0, 1, 1);

    public void SetSprite(OrvAssetSprite? reference)
    {
        spriteAsset?.UnloadCachedSprite();
        spriteAsset = reference;
        OnCreated();
    }

    protected override void OnCreated()
    {
        if (GetComponent<ParticleSystem>() is { } particles && spriteAsset?.GetSprite() is { } sprite)
            particles.Settings = particles.Settings with { Sprite = useInnerUV && !sprite.Border.IsNone ? InnerOf(sprite) : sprite };
    }

    protected override void OnDestroyed() => spriteAsset?.UnloadCachedSprite();

    static Sprite InnerOf(Sprite sprite)
    {
        var (outer, border) = (sprite.Rect, sprite.Border);
        return new(sprite.Texture, sprite.Name,
            new(outer.Left + (int)border.Left, outer.Top + (int)border.Top, outer.Right - (int)border.Right, outer.Bottom - (int)border.Bottom), sprite.Pivot);
    }
}
