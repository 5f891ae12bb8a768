using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Why a unit's mana changes.</summary>
public enum ManaModReason
{
    None = 0,
    TileHit = 1,
    TileMatch = 2,
    TurnRegen = 3,
    AbilityCast = 4,
    Ability = 5,
}

public sealed class CombatEffectModifyMana : CombatEffect
{
    readonly Unit unit;
    readonly int manaDelta;
    readonly CombatEffect? before;
    readonly CombatEffect? after;

    /// <summary>Gains grow and shrink with the unit's charge speed, losses never do.</summary>
    public CombatEffectModifyMana(Unit unit, int delta, ManaModReason reason)
    {
        this.unit = unit;
        if (delta > 0)
            delta = delta * unit.manaChargeSpeed.value / 100;
        before = unit.buffManager.OnBuffPreModifyMana(reason, delta, out manaDelta);
        unit.AddOrRemoveMana(manaDelta);
        after = unit.buffManager.OnBuffModifyMana(reason, manaDelta);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        if (before != null)
            yield return before.Play(view);
        view.HandleUnitModifyMana(unit.unitCombatId, manaDelta);
        if (after != null)
            yield return after.Play(view);
        // The one look at the running battle: whatever happened meanwhile, the bar ends where the model is.
        view.HandleUnitManaSync(unit.unitCombatId, unit.mana);
    }
}
