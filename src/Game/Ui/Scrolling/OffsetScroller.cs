/*
 * Each update adds to one running offset and derives the places of both copies from it, so nothing
 * is wrapped or reset. The copies are made on the first update that finds a template and a sprite.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A background without end: two copies of one sprite that take turns as it drifts sideways.</summary>
public sealed class OffsetScroller : Component
{
    /// <summary>A template with a sprite renderer.</summary>
    public GameObject? spritePrefab;

    public OrvAssetSprite? spriteAsset;

    /// <summary>In widths of the sprite a second.</summary>
    public float autoScrollSpeed;

    readonly SpriteRenderer?[] renderers = new SpriteRenderer?[2];

    public Sprite? sprite => spriteAsset?.GetCacheSprite() ?? spriteAsset?.GetSprite();

    public float autoScrollOffset { get; private set; }

    protected override void OnUpdate()
    {
        // Asks the asset only while the first copy has no sprite of its own.
        if (spritePrefab == null || (renderers[0]?.Sprite ?? sprite) is not { } picture)
            return;
        float width = picture.Size.X;
        autoScrollOffset += Time.Delta * autoScrollSpeed * width;
        // With width 10 and offset 25 this is -3, so slots -3 and -2 lie at -5 and 5.
        int first = (int)MathF.Floor(-autoScrollOffset / width);
        for (int slot = first; slot <= first + 1; slot++)
        {
            // Parity keeps a copy with its slot until that drops out; & 1 also gives 0 or 1 for
            // negative slots, where % could give -1.
            ref var copy = ref renderers[slot & 1];
            if (copy == null)
                copy = MakeCopy(picture);
            copy.Transform.LocalPosition = new(slot * width + autoScrollOffset, 0, 0);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var copy in renderers)
            copy?.GameObject.Destroy();
        spriteAsset?.UnloadCachedSprite();
    }

    SpriteRenderer MakeCopy(Sprite picture)
    {
        var copy = spritePrefab!.Copy(Transform).GetOrAddComponent<SpriteRenderer>();
        (copy.Transform.LocalRotation, copy.Transform.LocalScale, copy.Sprite) = (Quaternion.Identity, Vector3.One, picture);
        return copy;
    }
}
