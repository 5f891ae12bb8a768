using System.Collections;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Takes buffs off their units. What the farewell shows hangs on the effect's chain.</summary>
public sealed class CombatEffectBuffRemove : CombatEffect
{
    public CombatEffectBuffRemove(IAbilityContext context, Unit target, Buff.DeactivateReason reason, IEnumerable<Buff?> buffsToRemove) =>
        Then(target.buffManager.RemoveBuffs(context, buffsToRemove, reason));

    /// <summary>Ids that no longer name a buff are skipped.</summary>
    public CombatEffectBuffRemove(IAbilityContext context, Buff.DeactivateReason reason, IEnumerable<uint> buffUuids)
    {
        CombatEffectSequence? removed = null;
        foreach (uint uuid in buffUuids)
            if (context.GetBuff(uuid) is { } buff && buff.GetOwner(context) is { } owner)
                CombatEffectSequence.Append(ref removed, owner.buffManager.RemoveBuff(context, buff, reason));
        Then(removed);
    }

    public override IEnumerator? OnPlay(IMatchCombatGameView view) => null;
}
