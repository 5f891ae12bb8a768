/*
 * Passes each combat event to the unit's buffs in list order and joins their answers into one
 * effect. The hook methods only pack their arguments and choose a private Dispatch: one form just
 * asks the buffs, the other hands a number from buff to buff. Hooks named in BusyHooks check the
 * wanted mask first and skip the loop when no buff has cared for them. Both loops run over an
 * array that is replaced rather than written to, so a buff added halfway is not asked until the
 * next event, and one that was removed is skipped.
 */
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>One dispatcher for each hook. They run for every tile that strikes, so they allocate nothing by themselves.</summary>
public sealed partial class BuffManager
{
    /// <summary>
    /// The args stay the same for the whole round, while current is what the buffs before this one
    /// have made of the value. A hook that wants no change must hand current back in changed.
    /// </summary>
    delegate CombatEffect? ValueHook<in TArgs>(Buff buff, TArgs args, int current, out int changed);

    /// <summary>Runs an action on the buffs that are here now; those that an earlier one removes are left out.</summary>
    public CombatEffect? ForEachBuffUnitSafe(Func<Buff, CombatEffect?> action, bool includeSilenced) =>
        Dispatch(action, static (buff, action) => action(buff), includeSilenced);

    /// <summary>
    /// The true lets disabled buffs take part too, so a silenced or sleeping buff still gets its
    /// StartTurn call.
    /// </summary>
    public CombatEffect? OnStartTurn(IAbilityContext context) =>
        Dispatch(context, static (buff, context) => buff.StartTurn(context), true);

    public CombatEffect? OnEndTurn(IAbilityContext context)
    {
        CombatEffectSequence? shown = null;
        CombatEffectSequence.Append(ref shown, Dispatch(context, static (buff, context) => buff.EndTurn(context), true));
        // Runs after the whole EndTurn round, so a buff that expires through this turn's end has
        // still had its EndTurn call. The list is read afresh here, so buffs added during that
        // round are checked as well.
        CombatEffectSequence.Append(ref shown, OnRemoveExpiredBuffs(context));
        return shown;
    }

    /// <summary>
    /// AddBuff calls this after inserting the buff, so an enabled buff also hears of its own
    /// arrival.
    /// </summary>
    public CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff added) =>
        Dispatch((context, added), static (buff, a) => buff.OnBuffAddBuff(a.context, a.added));

    /// <summary>
    /// RemoveBuffs and RemoveBuffNode take the buff out first, so it does not hear of its own
    /// removal here.
    /// </summary>
    public CombatEffect? OnBuffRemoveBuff(IAbilityContext context, Buff removed) =>
        Dispatch((context, removed), static (buff, a) => buff.OnBuffRemoveBuff(a.context, a.removed));

    public CombatEffect? OnBuffPreDealHeal(Unit target, int healAmt, out int finalHealAmt) =>
        Dispatch(target, healAmt, out finalHealAmt,
            static (Buff buff, Unit target, int current, out int changed) => buff.OnBuffPreDealHeal(target, current, out changed));

    /// <summary>
    /// Hands over the original heal beside the running one. With a heal of 100 that the first buff
    /// raises to 120, the second gets heal 100 and current 120; OnBuffPreDealHeal passes only the
    /// running value.
    /// </summary>
    public CombatEffect? OnBuffPreTakeHeal(Unit? caster, int healAmt, out int finalHealAmt) =>
        Dispatch((caster, healAmt), healAmt, out finalHealAmt,
            static (Buff buff, (Unit? caster, int heal) a, int current, out int changed) => buff.OnBuffPreTakeHeal(a.caster, a.heal, current, out changed));

    public CombatEffect? OnBuffDealHeal(IAbilityContext context, Unit target, int healAmt) =>
        Dispatch((context, target, healAmt), static (buff, a) => buff.OnBuffDealHeal(a.context, a.target, a.healAmt));

    public CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int healAmt) =>
        Dispatch((context, caster, healAmt), static (buff, a) => buff.OnBuffTakeHeal(a.context, a.caster, a.healAmt));

    public CombatEffect? OnBuffPreModifyMana(ManaModReason reason, int manaDelta, out int finalManaDelta)
    {
        // Set before the early exit, so the mana change goes through untouched when no buff cares
        // for this hook.
        finalManaDelta = manaDelta;
        return !Wants(BusyHooks.OnBuffPreModifyMana) ? null : Dispatch((reason, manaDelta), manaDelta, out finalManaDelta,
            static (Buff buff, (ManaModReason reason, int delta) a, int current, out int changed) =>
                buff.OnBuffPreModifyMana(a.reason, a.delta, current, out changed));
    }

    public CombatEffect? OnBuffModifyMana(ManaModReason reason, int manaDelta) =>
        !Wants(BusyHooks.OnBuffModifyMana) ? null
        : Dispatch((reason, manaDelta), static (buff, a) => buff.OnBuffModifyMana(a.reason, a.manaDelta));

    public CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance used) =>
        Dispatch((context, used), static (buff, a) => buff.OnBuffOwnerAbilityUsed(a.context, a.used));

    public CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) =>
        !Wants(BusyHooks.OnBuffPreDealDamage) ? null
        : Dispatch((context, target, damageContext, damageProperty),
            static (buff, a) => buff.OnBuffPreDealDamage(a.context, a.target, a.damageContext, a.damageProperty));

    /// <summary>
    /// No number is handed on here: buffs change the shared damageContext, so their order matters.
    /// BuffMinion, for one, lowers the damage with SetDmg, and buffs after it read the lower
    /// figure.
    /// </summary>
    public CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        !Wants(BusyHooks.OnBuffPreTakeDamage) ? null
        : Dispatch((context, damageContext, damageProperty),
            static (buff, a) => buff.OnBuffPreTakeDamage(a.context, a.damageContext, a.damageProperty));

    public CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) =>
        !Wants(BusyHooks.OnBuffDealDamage) ? null
        : Dispatch((context, target, damageContext, damageProperty),
            static (buff, a) => buff.OnBuffDealDamage(a.context, a.target, a.damageContext, a.damageProperty));

    public CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) =>
        !Wants(BusyHooks.OnBuffTakeDamage) ? null
        : Dispatch((context, damageContext, damageProperty),
            static (buff, a) => buff.OnBuffTakeDamage(a.context, a.damageContext, a.damageProperty));

    public CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation pos1, Team.UnitLocation pos2) =>
        Dispatch((context, caster, pos1, pos2), static (buff, a) => buff.OnBuffSwap(a.context, a.caster, a.pos1, a.pos2));

    public CombatEffect? OnBuffEndofAbilityContext(IAbilityContext context) =>
        !Wants(BusyHooks.OnBuffEndOfAbilityContext) ? null
        : Dispatch(context, static (buff, context) => buff.OnBuffEndOfAbilityContext(context));

    public CombatEffect? OnBuffPreMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles) =>
        !Wants(BusyHooks.OnBuffPreMatchTiles) ? null
        : Dispatch((context, matcher, tiles), static (buff, a) => buff.OnBuffPreMatchTiles(a.context, a.matcher, a.tiles));

    public CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher,
        IReadOnlyList<MatchBoardTile> tiles, MatchBoardTile? createdTile) =>
        !Wants(BusyHooks.OnBuffMatchTiles) ? null
        : Dispatch((context, matcher, tiles, createdTile), static (buff, a) => buff.OnBuffMatchTiles(a.context, a.matcher, a.tiles, a.createdTile));

    public CombatEffect? OnBuffTargetSelected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide, Unit target) =>
        Dispatch((context, teamSide, target), static (buff, a) => buff.OnBuffTargetSelected_VisualsOnly(a.context, a.teamSide, a.target));

    public CombatEffect? OnBuffTargetUnselected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide) =>
        Dispatch((context, teamSide), static (buff, a) => buff.OnBuffTargetUnselected_VisualsOnly(a.context, a.teamSide));

    public CombatEffect? OnBuffTargetSelectFail_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide selectorSide, Unit target, string reason) =>
        Dispatch((context, selectorSide, target, reason), static (buff, a) =>
            buff.OnBuffTargetSelectFailed_VisualsOnly(a.context, a.selectorSide, a.target, a.reason));

    /// <summary>
    /// The mask only grows: Insert adds the bits of a buff's class and TakeOut leaves them. A stale
    /// bit costs a needless loop, but a hook that BusyHooksOfClass.Find does not report for a class
    /// may never reach buffs of that class.
    /// </summary>
    bool Wants(BusyHooks hook) => (wanted & hook) != 0;

    /// <summary>
    /// The args travel beside the hook so that static lambdas need to capture nothing, which spares
    /// a new delegate for each call.
    /// </summary>
    CombatEffect? Dispatch<TArgs>(TArgs args, Func<Buff, TArgs, CombatEffect?> hook, bool includeDisabled = false)
    {
        var asked = includeDisabled ? buffs : EnabledBuffs;
        return asked.Length == 0 ? null : Dispatch(asked, args, hook);
    }

    CombatEffect? Dispatch<TArgs>(Buff[] asked, TArgs args, Func<Buff, TArgs, CombatEffect?> hook)
    {
        CombatEffectSequence? shown = null;
        // Counts the whole array up front, including buffs that the loop then skips.
        TimesAsked += asked.Length;
        foreach (var buff in asked)
        {
            // An earlier hook in this round may have taken the buff out, which clears its manager.
            // A buff that was only moved by UpdateBuffPriorityPosition is still ours and is asked
            // once, at its old place.
            if (!IsMine(buff))
                continue;
            try
            {
                // Effects gathered so far survive a later exception, as only the failing buff's
                // answer is lost.
                CombatEffectSequence.Append(ref shown, hook(buff, args));
            }
            catch (Exception error)
            {
                Report("UnitBuffManager Error on Buff: ", buff, error);
            }
        }
        return shown;
    }

    /// <summary>The same, with a value that each buff may change for the next.</summary>
    CombatEffect? Dispatch<TArgs>(TArgs args, int value, out int finalValue, ValueHook<TArgs> hook)
    {
        CombatEffectSequence? shown = null;
        finalValue = value;
        TimesAsked += EnabledBuffs.Length;
        // The array is fetched once. Switching a buff on or off during the loop clears the cache
        // for the next dispatch but does not change who is asked in this one.
        foreach (var buff in EnabledBuffs)
        {
            if (!IsMine(buff))
                continue;
            try
            {
                CombatEffectSequence.Append(ref shown, hook(buff, args, finalValue, out int changed));
                // Taken over only once the hook has returned, so a throwing buff leaves the value
                // as it found it. If the first buff turns 50 into 40 and the second throws, the
                // third starts from 40.
                finalValue = changed;
            }
            catch (Exception error)
            {
                Report("UnitBuffManager Error on Buff: ", buff, error);
            }
        }
        return shown;
    }
}
