#pragma warning disable CS9113 // until the bodies below are written
using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

// These effects change nothing in the model: they exist to be played.

public sealed class CombatEffectSpawnVfx : CombatEffect
{
    /// <summary>
    /// The look is named by an id here and given as a prefab in the other overload; the vfxData may
    /// be null in both.
    /// </summary>
    public CombatEffectSpawnVfx(IPositionContext position, string vfxId, IVfxData[]? vfxData) => throw new NotImplementedException();

    public CombatEffectSpawnVfx(IPositionContext position, OrvAssetPrefab prefab, IVfxData[]? vfxData) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectModifyVfx(string registryId, IVfxData[]? vfxData) : CombatEffect
{
    /// <summary>
    /// Throws at the call, which Play makes when it reaches this effect; effects earlier in the
    /// chain have been played by then.
    /// </summary>
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>
/// Needs only the registryId, the same kind of key that CombatEffectModifyVfx takes.
/// </summary>
public sealed class CombatEffectDestroyVfx(string registryId) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>A projectile; the effect ends when it hits. Without a source it starts where it stands.</summary>
public sealed class CombatEffectProjectile : CombatEffect
{
    /// <summary>
    /// The source may be null, the target may not. Fx.Visual has an overload without a source that
    /// passes null here.
    /// </summary>
    public CombatEffectProjectile(IPositionContext? source, IPositionContext target, string vfxId, IVfxData[]? vfxData) => throw new NotImplementedException();

    public CombatEffectProjectile(IPositionContext? source, IPositionContext target, OrvAssetPrefab prefab, IVfxData[]? vfxData) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectSpawnSfx(OrvAssetPrefab prefab) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectTriggerSfx(string eventName) : CombatEffect
{
    /// <summary>
    /// The event goes by name, where CombatEffectSpawnSfx takes a prefab.
    /// </summary>
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectCameraShake(float strength) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectUnitAbilityCastAnim(Unit unit) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectUnitHitAnim(Unit unit, float hitFrameHoldTime) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectUnitStealth(Unit unit, bool isStealth) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectUnitTaunt(Unit unit, bool isTaunt) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

/// <summary>
/// The buffUUID goes with the owner because the health belongs to one buff and not to the unit.
/// </summary>
public sealed class CombatEffectModifyMinionHealth(Unit owner, uint buffUUID, int delta) : CombatEffect
{
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}
