/*
 * Sets a unit's maximum life while it is built and records the life only after that, so the view
 * gets a matching pair even if the update moved both.
 */
using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

public sealed class CombatEffectUpdateMaxHP : CombatEffect
{
    readonly int unitId;
    readonly int newHP;
    readonly int newCurHP;

    public CombatEffectUpdateMaxHP(IAbilityContext context, Unit target, int newMaxHP)
    {
        target.UpdateMaxlife(newMaxHP);
        (unitId, newHP, newCurHP) = (target.unitCombatId, newMaxHP, target.life);
    }

    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        view.HandleUnitModifyMaxHP(unitId, newHP, newCurHP);
        return null;
    }
}
