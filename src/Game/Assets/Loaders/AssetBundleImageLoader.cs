using Orvane.Engine;

namespace Orvane;

/// <summary>Shows a sprite by its reference as long as its object lives, seen or not.</summary>
public sealed class AssetBundleImageLoader : Component
{
    public OrvAssetSprite? spriteAsset;

    [NotCopied] Sprite? loaded;

    protected override void OnStart() => Show(loaded = spriteAsset?.GetSprite());

    protected override void OnDestroyed()
    {
        Show(null);
        spriteAsset?.UnloadSprite(loaded);
    }

    void Show(Sprite? sprite)
    {
        if (GetComponent<Image>() is { } image)
            image.Sprite = sprite;
        if (GetComponent<SpriteRenderer>() is { } renderer)
            renderer.Sprite = sprite;
    }
}
