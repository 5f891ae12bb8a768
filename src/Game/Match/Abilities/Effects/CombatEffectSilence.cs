using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// Stops or frees a unit's skill. It sets a plain flag: of two silences that overlap, the first to end frees the skill,
/// so a silencing buff must replace its own kind.
/// </summary>
public sealed class CombatEffectSilence : CombatEffect
{
    readonly CombatEffect? child;
    readonly int unitId;
    readonly bool isSilenced;

    public CombatEffectSilence(IAbilityContext context, Unit owner, bool isSilenced)
    {
        (unitId, this.isSilenced) = (owner.unitCombatId, isSilenced);
        if (owner.activeAbility != null)
            owner.activeAbility.isSilenced = isSilenced;
        child = owner.buffManager.SetSilenced(context, isSilenced);
    }

    public override IEnumerator? OnPlay(IMatchCombatGameView view)
    {
        view.GetUnitView(unitId)?.SetSilenced(isSilenced);
        return child?.Play(view);
    }
}
