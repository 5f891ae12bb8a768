using Orvane;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>
/// A rule change that one unit carries for some turns or for the whole battle. Each hook changes the model while it runs
/// and returns the effect that shows the change, or nothing. The logic assembly holds most of the concrete classes.
/// </summary>
public abstract class Buff
{
    /// <summary>The two kinds are used as flags, so 3 means both.</summary>
    [Flags]
    public enum BenignType
    {
        None = 0,
        Benign = 1,
        Malign = 2,
    }

    /// <summary>What a new buff does to those already on the unit.</summary>
    public enum StackingBehavior
    {
        AddNew = 0,
        ReplaceSelf = 1,
        ReplaceGroup = 2,
    }

    public enum DeactivateReason
    {
        Expired = 0,
        Replaced = 1,
        Dispelled = 2,
        Depleted = 3,
        OwnerDead = 4,
    }

    public enum OnDeathAction
    {
        Remove = 0,
        Disable = 1,
    }

    public const int PERMANENT_TURNS = -1;
    public static readonly OrvAssetPrefab DEFAULT_ICON = new(IconBundle, "BuffIconMissing");
    public static readonly OrvAssetPrefab DEFAULT_ICON_MINION = new(IconBundle, "MinionIconMissing");
    /// <summary>Holds the icons of all buffs and minions.</summary>
    public const string IconBundle = "matchcombat/buffs/prefabs";

    /// <summary>Raised by every end of turn, also while disabled.</summary>
    public event Action? onBuffEndTurn;
    /// <summary>Hears the new state.</summary>
    public event Action<bool>? onBuffEnabled;

    /// <summary>For a buff that wants to tell of its dispelling; the rules themselves never do.</summary>
    public Action? onBuffDispelled;

    public int maxTurns = PERMANENT_TURNS;
    /// <summary>Unique within the match.</summary>
    public uint uuid;
    public int ownerId = -1;
    public int casterId = -1;
    public int remainingTurns = PERMANENT_TURNS;
    /// <summary>A lower value acts earlier.</summary>
    public int buffPriority = 1000;
    public bool isDispellable;
    public bool isSilencable;
    /// <summary>0 is enabled; every disable that has not been undone takes one away.</summary>
    public int enableCount { get; private set; }
    public OnDeathAction onDeathAction;
    public BenignType benignType;
    public StackingBehavior stackingBehavior;
    public string buffGroup = "";
    public bool isShowTurns;
    public StringParamLoc? buffName;
    public StringParamLoc? buffDescription;
    public bool isRelic;
    /// <summary>The view has shown the buff; its removal waits for that.</summary>
    public bool isViewNotifiedAdd;
    /// <summary>The description's keys, each with the member that it stands for.</summary>
    public DynamicTooltip.TooltipData[]? buffDesKeyToName;
    public BuffData? originalBuffData;

    // Kept by the manager: where the buff is now, whether its owner's death has disabled it, and whether it is on its way out.
    internal BuffManager? manager;
    internal bool isAsleep;
    internal bool isLeaving;

    DynamicTooltip? dynamicTooltip;

    public bool isEnabled => enableCount >= 0;

    public virtual void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        maxTurns = DictionaryUtil.Parse(parameters, "maxTurns", maxTurns);
        isDispellable = DictionaryUtil.Parse(parameters, "isDispellable", isDispellable);
        isSilencable = DictionaryUtil.Parse(parameters, "isSilencable", isSilencable);
        buffPriority = DictionaryUtil.Parse(parameters, "buffPriority", buffPriority);
        isShowTurns = DictionaryUtil.Parse(parameters, "isShowTurns", isShowTurns);
        remainingTurns = Math.Max(remainingTurns, maxTurns);
        if (DictionaryUtil.Parse(parameters, "onDeathAction", (string?)null) is { } action)
            onDeathAction = EnumUtil.ParseEnum<OnDeathAction>(action);
        isRelic = DictionaryUtil.Parse(parameters, "isRelic", isRelic);
        if (isRelic)
            onDeathAction = OnDeathAction.Disable;
    }

    public virtual void InitValidationEditorOnly() { }

    protected virtual DynamicTooltip OnCreateDynamicTooltip()
    {
        var tooltip = new DynamicTooltip();
        foreach (var data in buffDesKeyToName ?? [])
            tooltip.AddKeyValuePair(data.key, data.valueMode, (_, _) => GetFieldString(data.fieldName));
        return tooltip;
    }

    /// <summary>Makes the owner a more or less attractive target for the computer player. Never answer 0: a side must always find a target.</summary>
    public virtual Fix64 GetAiPriorityMultiplier(Fix64 input) => input;

    public virtual CombatEffect? OnBuffStartTurn(IAbilityContext context) => null;
    public virtual CombatEffect? OnBuffEndTurn(IAbilityContext context) => null;
    public virtual CombatEffect? OnBuffActivate(IAbilityContext context) => null;
    public virtual CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => null;
    public virtual CombatEffect? OnBuffDisabled(IAbilityContext context) => null;
    public virtual CombatEffect? OnBuffEnabled(IAbilityContext context) => null;

    public virtual CombatEffect? OnBuffPreDealHeal(Unit target, int healAmt, out int newHealAmt)
    {
        newHealAmt = healAmt;
        return null;
    }

    public virtual CombatEffect? OnBuffPreTakeHeal(Unit? caster, int origHeal, int curHeal, out int newHeal)
    {
        newHeal = curHeal;
        return null;
    }

    public virtual CombatEffect? OnBuffDealHeal(IAbilityContext context, Unit target, int finalHealAmt) => null;
    public virtual CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int finalHealAmt) => null;

    public virtual CombatEffect? OnBuffPreModifyMana(ManaModReason reason, int origManaDelta, int curManaDelta, out int newManaDelta)
    {
        newManaDelta = curManaDelta;
        return null;
    }

    public virtual CombatEffect? OnBuffModifyMana(ManaModReason reason, int finalManaDelta) => null;

    /// <summary>The owner has cast its skill; its bar is empty by now.</summary>
    public virtual CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted) => null;

    /// <summary>A buff has come to the owner, perhaps this one.</summary>
    public virtual CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff buffInstance) => null;
    public virtual CombatEffect? OnBuffRemoveBuff(IAbilityContext context, Buff buffInstance) => null;

    /// <summary>The owner is about to strike; the damage can still change.</summary>
    public virtual CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty) => null;
    public virtual CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) => null;

    /// <summary>The owner is about to be struck; the damage can still change.</summary>
    public virtual CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => null;
    public virtual CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => null;

    public virtual CombatEffect? OnBuffPreMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches) => null;
    public virtual CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher,
        IReadOnlyList<MatchBoardTile> matches, MatchBoardTile? createdTile) => null;

    /// <summary>The owner has changed places.</summary>
    public virtual CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos) => null;

    /// <summary>A cast or a step of a turn is closing.</summary>
    public virtual CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context) => null;

    public virtual CombatEffect? OnBuffTargetSelected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide, Unit target) => null;
    public virtual CombatEffect? OnBuffTargetUnselected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide) => null;
    public virtual CombatEffect? OnBuffTargetSelectFailed_VisualsOnly(IAbilityContext context,
        MatchCombatGame.TeamSide selectorSide, Unit target, string reason) => null;

    /// <summary>A buff without an icon is shown nowhere.</summary>
    public virtual OrvAssetPrefab? GetIconPrefab() => null;

    public void SetUUID(uint value) => uuid = value;

    public void SetOwnerCaster(Unit? owner, Unit? caster) =>
        (ownerId, casterId) = (owner?.unitCombatId ?? -1, caster?.unitCombatId ?? -1);

    public string GetBuffName() => buffName?.ToString() ?? "";

    public string GetBuffGroup() => isRelic ? buffGroup + "_RELIC" : buffGroup;

    public DynamicTooltip GetDynamicTooltip()
    {
        if (dynamicTooltip == null)
        {
            dynamicTooltip = OnCreateDynamicTooltip();
            string description = CommonUtil.LString(buffDescription?.ToString() ?? "");
            dynamicTooltip.SetDescription(isRelic ? CommonUtil.LString("Buff/Relic").Replace("{0}", description) : description);
        }
        return dynamicTooltip;
    }

    public Type GetRuntimeType() => GetType();

    protected static DynamicTooltip.TooltipData[] InitBuffDesKeyNames(params object?[] tokens) => DynamicTooltip.ParseTokens(tokens);

    /// <summary>The current value of a public member as text; the name itself when there is no such member.</summary>
    public string GetFieldString(string name)
    {
        if (!DynamicTooltip.TryReadMember(this, name, out object? value))
            return name;
        return value switch
        {
            TileElement element => LocalizeUtil.TileElementToLocalizedString(element),
            UnitStatus status => LocalizeUtil.UnitStatusToLocalizedString(status),
            _ => value?.ToString() ?? "",
        };
    }

    public CombatEffect? SetEnabled(IAbilityContext context, bool isEnabled)
    {
        bool wasEnabled = this.isEnabled;
        enableCount = Math.Min(0, enableCount + (isEnabled ? 1 : -1));
        if (this.isEnabled == wasEnabled)
            return null;
        manager?.OnEnabledChanged();
        onBuffEnabled?.Invoke(this.isEnabled);
        return this.isEnabled ? OnBuffEnabled(context) : OnBuffDisabled(context);
    }

    public bool HasExpired() => remainingTurns != PERMANENT_TURNS && remainingTurns < 1;

    public CombatEffect? StartTurn(IAbilityContext context) => isEnabled ? OnBuffStartTurn(context) : null;

    /// <summary>Turns are counted also while the buff is disabled.</summary>
    public CombatEffect? EndTurn(IAbilityContext context)
    {
        if (remainingTurns > 0)
            remainingTurns--;
        onBuffEndTurn?.Invoke();
        return isEnabled ? OnBuffEndTurn(context) : null;
    }

    public bool IsHidden() => !isEnabled || GetIconPrefab() is null;
}
