using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The buffs of one unit, in the order in which they react. Everybody else calls the dispatchers, never a buff's hook:
/// they keep a failing buff from stopping the others. What the buffs did is answered as one effect, or none.
/// </summary>
public sealed partial class BuffManager(int ownerCombatId)
{
    // Both arrays are replaced, never written to, so that a dispatch under way keeps what it began with.
    Buff[] buffs = [];
    Buff[]? enabledBuffs = [];

    /// <summary>What any buff that was ever here has cared for.</summary>
    BusyHooks wanted;

    public int OwnerCombatId { get; } = ownerCombatId;

    /// <summary>Disabled ones included.</summary>
    public IReadOnlyList<Buff> BuffList => buffs;

    /// <summary>Silencable buffs that are added now start disabled.</summary>
    public bool Silenced { get; private set; }

    /// <summary>How often one of these buffs was asked to react: the measure of what a battle costs.</summary>
    public long TimesAsked { get; private set; }

    Buff[] EnabledBuffs => enabledBuffs ??= Array.FindAll(buffs, buff => buff.isEnabled);

    public Buff? GetBuff(Type buffType, bool isSubclassOk)
    {
        foreach (var buff in buffs)
            if (IsBuffTypeMatching(buff, buffType, isSubclassOk))
                return buff;
        return null;
    }

    public Buff? GetBuff(uint buffUUID)
    {
        foreach (var buff in buffs)
            if (buff.uuid == buffUUID)
                return buff;
        return null;
    }

    public bool HasBuff(Type buffType) => GetBuff(buffType, false) != null;
    public bool HasBuffIncludeChildren(Type buffType) => GetBuff(buffType, true) != null;
    public bool HasDispellableBuff() => Array.Exists(buffs, buff => buff.isDispellable);
    public List<Buff> GetBuffs(Type buffType) => GetBuffs(buffType, false);
    public List<Buff> GetBuffs(Type buffType, bool isSubClassOk) => Select(buff => IsBuffTypeMatching(buff, buffType, isSubClassOk));
    public List<Buff> GetBuffsByBenignTypes(Buff.BenignType benignTypeFlag) => Select(buff => (buff.benignType & benignTypeFlag) != 0);

    /// <summary>The groups of relics end in "_RELIC".</summary>
    public List<Buff> GetBuffsByGroup(string buffGroup) => Select(buff => buff.GetBuffGroup() == buffGroup);

    public IReadOnlyList<Buff> GetAllBuffs() => buffs;
    public List<uint> GetBuffMinionIds() => Select(buff => buff is BuffMinion).ConvertAll(buff => buff.uuid);
    public bool HasMinion(uint uuid) => GetBuff(uuid) is BuffMinion;

    public Buff? GetHighestPriorityBuff()
    {
        Buff? highest = null;
        foreach (var buff in buffs)
            if (highest == null || buff.buffPriority < highest.buffPriority)
                highest = buff;
        return highest;
    }

    /// <summary>How much the computer player wants to aim at the owner: 1 is neutral.</summary>
    public Fix64 GetAiTargetPriority()
    {
        var priority = Fix64.One;
        foreach (var buff in EnabledBuffs)
            priority = buff.GetAiPriorityMultiplier(priority);
        return priority;
    }

    public CombatEffect? AddBuff(IAbilityContext context, Buff toAdd)
    {
        CombatEffectSequence? shown = null;
        if (buffs.Length > 0 && toAdd.stackingBehavior != Buff.StackingBehavior.AddNew)
        {
            var replaced = toAdd.stackingBehavior == Buff.StackingBehavior.ReplaceSelf
                ? GetBuffs(toAdd.GetRuntimeType())
                : GetBuffsByGroup(toAdd.GetBuffGroup());
            CombatEffectSequence.Append(ref shown, RemoveBuffs(context, replaced, Buff.DeactivateReason.Replaced));
        }
        Insert(toAdd);
        try
        {
            CombatEffectSequence.Append(ref shown, context.NotifyAddBuff(toAdd));
            if (Silenced && toAdd.isSilencable)
                CombatEffectSequence.Append(ref shown, toAdd.SetEnabled(context, false));
            CombatEffectSequence.Append(ref shown, toAdd.OnBuffActivate(context));
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning("Buff With Error: " + toAdd.GetRuntimeType().Name);
            CommonUtil.TraceLogError("BuffManager.AddBuff", error);
        }
        CombatEffectSequence.Append(ref shown, OnBuffAddBuff(context, toAdd));
        return shown;
    }

    /// <summary>Takes the buff out and puts it in again where its priority belongs now.</summary>
    public void UpdateBuffPriorityPosition(Buff buff)
    {
        TakeOut(buff);
        Insert(buff);
    }

    /// <summary>Each buff has left the list before it hears of it.</summary>
    public CombatEffect? RemoveBuffs(IAbilityContext context, IEnumerable<Buff?>? buffsToRemove, Buff.DeactivateReason reason)
    {
        CombatEffectSequence? shown = null;
        foreach (var buff in buffsToRemove ?? [])
        {
            if (buff == null || buff.isLeaving || !IsMine(buff))
                continue;
            TakeOut(buff);
            SayGoodbye(context, buff, reason, ref shown);
            CombatEffectSequence.Append(ref shown, OnBuffRemoveBuff(context, buff));
        }
        return shown;
    }

    public CombatEffect? RemoveBuff(IAbilityContext context, uint uuid, Buff.DeactivateReason reason) => RemoveBuffNode(context, GetBuff(uuid), reason);
    public CombatEffect? RemoveBuff(IAbilityContext context, Buff toRemove, Buff.DeactivateReason reason) => RemoveBuff(context, toRemove.uuid, reason);
    public CombatEffect? RemoveBuff(IAbilityContext context, Type buffType, int casterId, Buff.DeactivateReason reason) =>
        RemoveBuffNode(context, Array.Find(buffs, buff => buff.GetRuntimeType() == buffType && buff.casterId == casterId), reason);

    /// <summary>The buff is still in the list while it hears of its removal.</summary>
    public CombatEffect? RemoveBuffNode(IAbilityContext context, Buff? buff, Buff.DeactivateReason reason)
    {
        if (buff == null || buff.isLeaving)
            return null;
        CombatEffectSequence? shown = null;
        // What a buff does last may kill its owner, who would then send it away a second time.
        buff.isLeaving = true;
        SayGoodbye(context, buff, reason, ref shown);
        buff.isLeaving = false;
        TakeOut(buff);
        CombatEffectSequence.Append(ref shown, OnBuffRemoveBuff(context, buff));
        return shown;
    }

    public CombatEffect? DispellBuffs(IAbilityContext context)
    {
        CombatEffectSequence? shown = null;
        foreach (var buff in buffs)
            if (buff.isDispellable && IsMine(buff))
                CombatEffectSequence.Append(ref shown, RemoveBuffNode(context, buff, Buff.DeactivateReason.Dispelled));
        return shown;
    }

    public CombatEffect? OnRemoveExpiredBuffs(IAbilityContext context) =>
        Array.Exists(buffs, buff => buff.HasExpired())
            ? RemoveBuffs(context, Select(buff => buff.HasExpired()), Buff.DeactivateReason.Expired)
            : null;

    /// <summary>Buffs count their disables: two silences need two ends.</summary>
    public CombatEffect? SetSilenced(IAbilityContext context, bool silence)
    {
        Silenced = silence;
        return Dispatch((context, silence), static (buff, args) => buff.isSilencable ? buff.SetEnabled(args.context, !args.silence) : null, true);
    }

    /// <summary>Some buffs sleep while their owner is down, the others are gone.</summary>
    public CombatEffect? HandleBuffOwnerDead(IAbilityContext context)
    {
        CombatEffectSequence? shown = null;
        var snapshot = buffs;
        foreach (var buff in snapshot)
        {
            // Asleep already: the owner was dead before, and wakes them only once.
            if (buff.onDeathAction != Buff.OnDeathAction.Disable || buff.isAsleep || !IsMine(buff))
                continue;
            SetAsleep(context, buff, true, ref shown);
        }
        foreach (var buff in snapshot)
            if (buff.onDeathAction != Buff.OnDeathAction.Disable && IsMine(buff))
                CombatEffectSequence.Append(ref shown, RemoveBuff(context, buff, Buff.DeactivateReason.OwnerDead));
        return shown;
    }

    public CombatEffect? HandleBuffOwnerRevive(IAbilityContext context)
    {
        CombatEffectSequence? shown = null;
        foreach (var buff in buffs)
            if (buff.isAsleep)
                SetAsleep(context, buff, false, ref shown);
        return shown;
    }

    /// <summary>A buff of this unit has been switched on or off.</summary>
    internal void OnEnabledChanged() => enabledBuffs = null;

    static bool IsBuffTypeMatching(Buff buff, Type targetType, bool isSubclassOk) =>
        isSubclassOk ? targetType.IsInstanceOfType(buff) : buff.GetRuntimeType() == targetType;

    bool IsMine(Buff buff) => buff.manager == this;

    List<Buff> Select(Predicate<Buff> condition)
    {
        var selected = new List<Buff>();
        foreach (var buff in buffs)
            if (condition(buff))
                selected.Add(buff);
        return selected;
    }

    /// <summary>
    /// Looks from the end for a buff of lower rank and stands before it. That is no full sort, but recorded battles count on the order.
    /// </summary>
    void Insert(Buff buff)
    {
        int index = Array.FindLastIndex(buffs, other => other.buffPriority > buff.buffPriority);
        if (index < 0)
            index = buffs.Length;
        buffs = [.. buffs[..index], buff, .. buffs[index..]];
        buff.manager = this;
        wanted |= BusyHooksOfClass.Find(buff);
        enabledBuffs = null;
    }

    void TakeOut(Buff buff)
    {
        if (!IsMine(buff))
            return;
        buffs = Array.FindAll(buffs, other => other != buff);
        buff.manager = null;
        enabledBuffs = null;
    }

    static void SetAsleep(IAbilityContext context, Buff buff, bool isAsleep, ref CombatEffectSequence? shown)
    {
        buff.isAsleep = isAsleep;
        try
        {
            CombatEffectSequence.Append(ref shown, buff.SetEnabled(context, !isAsleep));
        }
        catch (Exception error)
        {
            Report("UnitBuffManager Error on Buff: ", buff, error);
        }
    }

    void SayGoodbye(IAbilityContext context, Buff buff, Buff.DeactivateReason reason, ref CombatEffectSequence? shown)
    {
        try
        {
            CombatEffectSequence.Append(ref shown, buff.OnBuffDeactivate(context, reason));
        }
        catch (Exception error)
        {
            Report("UnitBuffManager Error on RemoveBuffs: ", buff, error);
        }
        CombatEffectSequence.Append(ref shown, context.NotifyRemoveBuff(buff));
    }

    static void Report(string what, Buff buff, Exception error)
    {
        Log.Error(error.ToString());
        CrashReporter.NotifyWithDebugLogs(new InvalidOperationException(what + buff + " Message: " + error.Message, error));
    }
}
