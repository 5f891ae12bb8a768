/*
 * Heals a unit while it is built and replays the result later. The amount is scaled by the
 * target's healMul, passes through the caster's hook and then the target's, and reaches TakeHeal.
 * The hooks that follow get what TakeHeal answered, not what was asked. OnPlay shows the recorded
 * numbers between the effects of both rounds of hooks.
 */
using System.Collections;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

public sealed class CombatEffectHeal : CombatEffect
{
    readonly Unit target;
    readonly int healed;

    /// <summary>What went to temporary hit points is not on the life bar.</summary>
    readonly int lifeGained;

    readonly CombatEffect? before;
    readonly CombatEffect? after;

    public CombatEffectHeal(IAbilityContext context, Unit? caster, Unit target, int heal)
    {
        this.target = target;
        bool wasDead = target.IsDead();

        // Rounded up, so 15 at a healMul of 0.5 gives 7.5 and asks for 8.
        int asked = Fix64Util.CeilToInt(heal * target.healMul);
        // Stands in for the caster's answer when there is no caster to ask.
        int amount = asked;
        CombatEffectSequence? pre = null, post = null;
        if (caster != null)
            CombatEffectSequence.Append(ref pre, caster.buffManager.OnBuffPreDealHeal(target, asked, out amount));
        CombatEffectSequence.Append(ref pre, target.buffManager.OnBuffPreTakeHeal(caster, amount, out amount));
        int lifeBefore = target.life;
        healed = target.TakeHeal(amount);
        // Measured on the life itself: if TakeHeal answers 30 while life goes from 90 to 100, this
        // is 10.
        lifeGained = target.life - lifeBefore;

        if (caster != null)
            CombatEffectSequence.Append(ref post, caster.buffManager.OnBuffDealHeal(context, target, healed));
        CombatEffectSequence.Append(ref post, target.buffManager.OnBuffTakeHeal(context, caster, healed));
        // wasDead was read before any hook ran, so a unit brought back anywhere on the way is
        // handled as revived.
        if (wasDead && !target.IsDead())
            CombatEffectSequence.Append(ref post, target.buffManager.HandleBuffOwnerRevive(context));
        (before, after) = (pre, post);
        context.GetGame().StatsTrack(GameStatsType.Heal, caster);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        if (before != null)
            yield return before.Play(view);
        view.HandleUnitTakeHeal(target.unitCombatId, healed, lifeGained);
        CombatTrace.Write($"Heal {healed} on {target.unitInstanceId} ({target.unitTemplateId})");
        if (after != null)
            yield return after.Play(view);
    }
}
