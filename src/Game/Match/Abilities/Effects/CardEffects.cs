/*
 * Plays changes on a unit's card: the cast and hit animations, stealth, taunt and the health of a
 * minion. Each effect copies unitCombatId when it is built and looks the card up by that id only
 * when it is played, so no view is held in between. Building one leaves the unit as it was; only
 * the view is told, and only in OnPlay.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

// What a hero's card shows. A unit without a card is passed over.

/// <summary>Starts the cast animation and gives it a moment.</summary>
public sealed class CombatEffectUnitAbilityCastAnim(Unit unit) : CombatEffect
{
    /// <summary>
    /// Seconds that the chain pauses after the animation has been started, about a twelfth of a
    /// second.
    /// </summary>
    const float HeadStart = 0.083f;

    readonly int unitId = unit.unitCombatId;

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        view.GetUnitView(unitId)?.PlayAbilityCastAnim();
        // Outside the null check above, so a unit without a card holds up the chain just as long.
        yield return Wait.Seconds(HeadStart);
    }
}

public sealed class CombatEffectUnitHitAnim(Unit unit, float hitFrameHoldTime) : CombatEffect
{
    readonly int unitId = unit.unitCombatId;

    /// <summary>
    /// Hands the card's own animation to Play, which waits for it. Without a card this is null and
    /// Play goes straight on.
    /// </summary>
    public override IEnumerator? OnPlay(IMatchCombatGameView view) => view.GetUnitView(unitId)?.PlayHitAnimation(hitFrameHoldTime);
}

public sealed class CombatEffectUnitStealth(Unit unit, bool isStealth) : CombatEffect
{
    readonly int unitId = unit.unitCombatId;

    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        view.GetUnitView(unitId)?.SetStealth(isStealth);
        return null;
    }
}

public sealed class CombatEffectUnitTaunt(Unit unit, bool isTaunt) : CombatEffect
{
    readonly int unitId = unit.unitCombatId;

    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        view.GetUnitView(unitId)?.SetTaunt(isTaunt);
        // Called after the card has its new state, and also for a unit that has no card.
        view.HandleUnitTargetabilityChanged(unitId);
        return null;
    }
}

public sealed class CombatEffectModifyMinionHealth(Unit owner, uint buffUUID, int delta) : CombatEffect
{
    readonly int unitId = owner.unitCombatId;

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        view.GetUnitView(unitId)?.GetBuffView()?.ModifyMinionHealth(buffUUID, delta);
        // One empty step, taken even if the card or its buff view was missing.
        yield return null;
    }
}
