using System.Runtime.CompilerServices;
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

/// <summary>Pictures by reference: they hold their bundle only while they are active, and appear by themselves once it is downloaded.</summary>
public static partial class Build
{
    /// <summary>Without a height it keeps the sprite's shape; without a width it takes the sprite's own size and pivot.</summary>
    [OverloadResolutionPriority(-1)]
    public static Image Picture(Component parent, OrvAssetSprite? reference, float width = 0, float height = 0)
    {
        var image = Picture(parent, (Sprite?)null, width, height).Named(reference?.spriteAssetName ?? "Picture");
        var fit = width <= 0 ? OrvAssetSpriteRenderer.Fit.Native : height <= 0 ? OrvAssetSpriteRenderer.Fit.Height : OrvAssetSpriteRenderer.Fit.None;
        image.GameObject.AddComponent<OrvAssetSpriteRenderer>(loader => (loader.sprite, loader.fit) = (reference, fit));
        return image;
    }

    /// <summary>Has any image show a picture by reference from now on, and gives back the one before.</summary>
    public static Image Show(this Image image, OrvAssetSprite? reference)
    {
        if (image.GetComponent<OrvAssetSpriteRenderer>() is { } loader)
            loader.SetAndUpdateSprite(reference);
        else
            image.GameObject.AddComponent<OrvAssetSpriteRenderer>(loader => loader.sprite = reference);
        return image;
    }
}
