/*
 * Builds an EffectLootGain on a group of its own, with two pool groups below it for trails and
 * icons. The pools start empty and find their prefab by bundle and template name, the same pair
 * that the Template attributes on LootTrail and LootIcon carry, so those strings must change
 * together.
 */
using Orvane.Engine;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    const string LootGainBundle = "ui/lootgain/prefabs";

    /// <summary>Loot that spills out, hangs for a moment and darts to its counter. It flies over whatever was built before it.</summary>
    public static EffectLootGain LootGain(Component parent)
    {
        var root = Group(parent, "LootGain");
        GameObjectPool Pool(string template) => Group(root, template).GameObject.AddComponent<GameObjectPool>(pool =>
            (pool.initCount, pool.prefab) = (0, new(LootGainBundle, template)));
        var (trails, icons) = (Pool("LootTrail"), Pool("LootIcon"));
        return root.GameObject.AddComponent<EffectLootGain>(effect =>
        {
            (effect.spriteRendererPool, effect.vfxPool) = (icons, trails);
            (effect.durationMinMax, effect.maxSpawnDelay, effect.waitToRelease) = (new(0.7f, 0.95f), 0.25f, 0.6f);
            (effect.spawnRadius, effect.spawnRotateMinMax, effect.handleRotateAngleMax) = (170, new(-25, 25), 70);
            (effect.minScale, effect.maxScale) = (0.85f, 1.15f);
            // Half of the time covers an eighth of the curve (0.5 cubed is 0.125), so icons linger
            // near the start and rush at the end.
            effect.posEase = Curve.Eased(Ease.InCubic);
            // The numbers are pairs of time share and scale: a flight of 0.7 seconds swells to
            // 1.25 after about 0.1 seconds.
            effect.scaleEase = Curve.Through(0, 0.2f, 0.14f, 1.25f, 0.28f, 1, 0.8f, 1, 1, 0.6f);
            effect.alpha = Curve.Steps(0, 0, 0.06f, 1, 1, 1);
        });
    }

    [Template(LootGainBundle, "LootIcon")]
    static GameObject LootIcon()
    {
        var icon = GameObject.WithRect("LootIcon");
        icon.Rect.SetSize(120, 120);
        icon.AddComponent<Image>(static image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        icon.AddComponent<OrvAssetSpriteRenderer>().sprite = new(Look.Thing("Gold"));
        return icon;
    }

    [Template(LootGainBundle, "LootTrail")]
    static GameObject LootTrail()
    {
        var trail = GameObject.WithRect("LootTrail");
        // The sparks loop until the flight stops them. The longest lives 0.55 seconds, within the
        // 0.6 of waitToRelease, so the last can fade before the trail goes back.
        trail.AddComponent<ParticleSystem>(static sparks => (sparks.Material, sparks.Settings) = (Material.Additive, new()
        {
            Sprite = Look.Effect("Spark"), IsLooping = true, StaysInWorld = true, Rate = 70, Life = (0.3f, 0.55f), Speed = (20, 140), Size = (40, 90),
            Color = Look.Gold, SizeOverLife = Curve.Linear(1, 0),
        }));
        return trail;
    }
}
