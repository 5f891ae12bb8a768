/*
 * Keeps one object pool per kind of battle effect, and a separate register of game objects by
 * name. The constructor builds the pools from a fixed table; after that, callers take instances by
 * pool id, may mark them with a VfxId, and give them back with Release. Marks are looked up among
 * a pool's active instances, while registered names live in their own dictionary and have nothing
 * to do with pool ids. Unload empties both for the next battle but keeps the pools themselves.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>The pools of the effects that every battle needs, and the names under which effects find each other.</summary>
public sealed class MatchCombatVfxFactory : IVfxFactory
{
    const string Tiles = "matchboard/tiles/prefabs", Board = "matchboard/prefabs", Mana = SightKit.ManaBundle, Shared = SightKit.Bundle;

    /// <summary>
    /// One pool for each row. The spreads add a row per letter: 'R' gives the id "LineBombHBurst_R"
    /// with the asset "VFX_LineBombH_R". Ids have to differ, since a later row would replace an
    /// earlier one in the registry.
    /// </summary>
    static readonly (string Id, int Count, string Bundle, string Asset)[] table =
    [
        ("BasicTileProjectile", 5, Tiles, "BasicTile_Projectile"),
        ("UnitTileElement", 3, Board, "VFX_UnitTileElement"),
        ("UnitTileElementMissing", 1, Board, "VFX_UnitTileElementMissing"),
        ("UnitElementStrong", 3, Board, "VFX_ElementStrong"),
        ("UnitElementWeak", 3, Board, "VFX_ElementWeak"),
        ("ManaProjectile", 5, Mana, "Projectile_ManaCharge"),
        ("ManaGain", 5, Mana, "VFX_ManaGain"),
        ("AbilityPreCast", 3, Shared, "VFX_AbilityPreCast"),
        ("AbilityReady", 3, Shared, "VFX_AbilityReady"),
        ("SpecialTileForm", 3, Tiles, "VFX_SpecialTile_Form"),
        ("SpecialTileGather", 3, Tiles, "VFX_SpecialTile_Gather"),
        ("CrestBurst", 1, Tiles, "Vfx_Crest_Burst"),
        .. "RGBYP".Select(letter => ($"LineBombHBurst_{letter}", 1, Tiles, $"VFX_LineBombH_{letter}")),
        ("HealGreen", 5, Shared, "VFX_Heal"),
        .. "RGYP".Select(letter => ($"HitSplash_{letter}", 1, Shared, $"VFX_HitSplash_{letter}")),
    ];

    readonly Dictionary<string, UIObjectPool> poolRegistry_ = [];
    /// <summary>
    /// May still hold objects that have been destroyed, so read it through GetRegisteredGameObject,
    /// which passes over them.
    /// </summary>
    readonly Dictionary<string, GameObject> gameObjectRegistry_ = [];

    public MatchCombatVfxFactory(IMatchCombatGameView gameView)
    {
        var parent = gameView.GetEffectParent();
        foreach (var (id, count, bundle, asset) in table)
            poolRegistry_[id] = GameObject.WithRect(id, parent).AddComponent<UIObjectPool>(pool =>
                (pool.initCount, pool.prefab, pool.activeTransform, pool.inactiveTransform) = (count, new(bundle, asset), parent, parent));
    }

    public GameObject? Create(string poolId) => Create(poolId, null);

    public GameObject? Create(string poolId, string? vfxId)
    {
        // An unknown pool id gives null, which runs through the rest to the caller. Without a
        // vfxId the mark is only looked for, not added, as there would be nothing to write in it.
        var instance = poolRegistry_.GetValueOrDefault(poolId)?.Get();
        // Also when it gets none: it must not answer to the name that it had last time.
        (string.IsNullOrEmpty(vfxId) ? instance?.GetComponent<VfxId>() : instance?.GetOrAddComponent<VfxId>())?.id = vfxId;
        return instance;
    }

    /// <summary>
    /// Searches active instances only, so a spare one that still bears the mark is not mistaken for
    /// a running effect.
    /// </summary>
    public GameObject? GetOrCreate(string poolId, string vfxId) =>
        GetAllCreatedObjects(poolId)?.FirstOrDefault(instance => instance.GetComponent<VfxId>()?.id == vfxId) ?? Create(poolId, vfxId);

    public IEnumerable<GameObject>? GetAllCreatedObjects(string poolId) => poolRegistry_.GetValueOrDefault(poolId)?.GetActiveObjects();

    public void Release(string poolId, GameObject vfxObj) => poolRegistry_.GetValueOrDefault(poolId)?.Release(vfxObj);

    /// <summary>A name that is taken stays with its object, unless that is gone or back in its pool.</summary>
    public void RegisterGameObject(string id, GameObject? gameObject)
    {
        // A holder with no GameObjectPoolChild yields null here, which is not false, so it keeps
        // the name; only isActivated == false gives it up.
        if (gameObject == null)
            OrvDebug.LogWarning($"[MatchCombatVfxFactor].RegisterGameObject: [{id}] is null");
        else if (GetRegisteredGameObject(id) is { } first && first.GetComponent<GameObjectPoolChild>()?.isActivated != false)
            OrvDebug.LogWarning($"[MatchCombatVfxFactor].RegisterGameObject: [{id}] already exists");
        else
            gameObjectRegistry_[id] = gameObject;
    }

    /// <summary>
    /// A dictionary throws on a null key, hence the fallback.
    /// </summary>
    public void UnregisterGameObject(string? id) => gameObjectRegistry_.Remove(id ?? "");

    public GameObject? GetRegisteredGameObject(string id) => gameObjectRegistry_.GetValueOrDefault(id) is { IsDestroyed: false } found ? found : null;

    /// <summary>Ready for the next battle: what was made for this one goes, but the scene's own objects keep their names.</summary>
    public void Unload()
    {
        foreach (var pool in poolRegistry_.Values)
            pool.ReleaseAll();
        // Walks a copy, because entries are removed on the way.
        foreach (var (id, registered) in gameObjectRegistry_.ToList())
        {
            if (registered != null && registered.GetComponent<VfxGameObjectRegistry>() != null)
                continue;
            gameObjectRegistry_.Remove(id);
            // Pooled objects went back above and will be handed out again, so they lose only their
            // name.
            if (registered != null && !IsPooled(registered.Transform))
                registered.Destroy();
        }
    }

    /// <summary>
    /// Climbs the parents, so a named part inside a pooled instance counts as pooled too. Ends with
    /// false above the topmost parent.
    /// </summary>
    static bool IsPooled(Transform? part) => part is not null && (part.GetComponent<GameObjectPoolChild>()?.pool != null || IsPooled(part.Parent));
}
