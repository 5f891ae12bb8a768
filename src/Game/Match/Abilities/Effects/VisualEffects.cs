/*
 * Plays the visible and audible side of combat: visual effects, projectiles, sounds and camera
 * shake. The constructors only store ids, prefabs and position contexts; OnPlay looks up objects
 * and positions through the view, so it sees the scene as it is at that moment. Effects that take
 * time are iterators, which hold their caller until a wait ends, while instant ones do their work
 * in the call and return null. Changing or destroying a visual effect finds it by its registry id.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

// These change nothing in the model: they exist to be played.

/// <summary>Shows a visual effect and waits as long as the effect asks for.</summary>
public sealed class CombatEffectSpawnVfx : CombatEffect
{
    readonly IPositionContext position;
    readonly VfxSource source;

    /// <summary>
    /// Each constructor fills either the id or the prefab of the source and leaves the other null.
    /// </summary>
    public CombatEffectSpawnVfx(IPositionContext position, string vfxId, IVfxData?[]? vfxData) =>
        (this.position, source) = (position, new VfxSource(vfxId, null, vfxData));

    public CombatEffectSpawnVfx(IPositionContext position, OrvAssetPrefab prefab, IVfxData?[]? vfxData) =>
        (this.position, source) = (position, new VfxSource(null, prefab, vfxData));

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        // When the source yields no instance, the effect ends at once without a wait.
        if (source.Make(view) is not { } instance)
            yield break;
        Vfx.Place(instance, position.GetPosition(view));
        float wait = Vfx.GetWaitTime(instance);
        // A wait of zero or less finishes in the same step instead of yielding.
        if (wait > 0)
            yield return Wait.Seconds(wait);
    }
}

public sealed class CombatEffectModifyVfx(string registryId, IVfxData?[]? vfxData) : CombatEffect
{
    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        // Null or empty data skips the registry lookup as well.
        if (vfxData is { Length: > 0 })
            Vfx.Process(view, vfxData, view.GetVfxFactory()?.GetRegisteredGameObject(registryId));
        return null;
    }
}

public sealed class CombatEffectDestroyVfx(string registryId) : CombatEffect
{
    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        // A missing factory or an id with no registered object makes this do nothing.
        view.GetVfxFactory()?.GetRegisteredGameObject(registryId)?.Destroy();
        return null;
    }
}

/// <summary>Lets a projectile fly and ends when it hits. Without a source it starts where it stands.</summary>
public sealed class CombatEffectProjectile : CombatEffect
{
    readonly IPositionContext? from;
    readonly IPositionContext to;
    readonly VfxSource source;

    public CombatEffectProjectile(IPositionContext? source, IPositionContext target, string vfxId, IVfxData?[]? vfxData) =>
        (from, to, this.source) = (source, target, new VfxSource(vfxId, null, vfxData));

    public CombatEffectProjectile(IPositionContext? source, IPositionContext target, OrvAssetPrefab prefab, IVfxData?[]? vfxData) =>
        (from, to, this.source) = (source, target, new VfxSource(null, prefab, vfxData));

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        // Both a missing instance and one without an IProjectile component end the effect here,
        // since neither could report a hit.
        if (source.Make(view)?.GetComponent<IProjectile>() is not { } projectile)
            yield break;
        // Set by the callback handed to Initialize. It exists before that call, so a hit reported
        // during Initialize still ends the wait.
        bool hasHit = false;
        if (from != null)
            projectile.Initialize(from.GetPosition(view), to.GetPosition(view), () => hasHit = true);
        else
            projectile.Initialize(to.GetPosition(view), () => hasHit = true);
        yield return Wait.Until(() => hasHit);
    }
}

/// <summary>A sound that comes as an asset of its own.</summary>
public sealed class CombatEffectSpawnSfx(OrvAssetPrefab? prefab) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        // A null prefab plays nothing, but the effect still yields once.
        prefab?.Instantiate();
        yield return null;
    }
}

public sealed class CombatEffectTriggerSfx(string eventName) : CombatEffect
{
    /// <summary>A sound is held back, not lost, while the audio is still starting.</summary>
    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        // Asks again after each yield until the view accepts the sound, so whatever waits for this
        // effect is held up too.
        while (!view.TryPlaySound(eventName))
            yield return null;
    }
}

public sealed class CombatEffectCameraShake(float strength) : CombatEffect
{
    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        // Starts the shake and returns without waiting for it to end.
        view.ShakeCamera(strength);
        return null;
    }
}
