using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Changes what the life bar shows as shield. Whether it stops any damage is up to the buff behind it.</summary>
public sealed class CombatEffectModifyShield : CombatEffect
{
    readonly int unitId;
    readonly int delta;

    public CombatEffectModifyShield(Unit unit, int delta)
    {
        unit.shield += delta;
        (unitId, this.delta) = (unit.unitCombatId, delta);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        view.HandleUnitModifyShield(unitId, delta);
        yield return null;
    }
}
