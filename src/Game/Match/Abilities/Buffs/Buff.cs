#pragma warning disable CS0067 // until the bodies below are written
using Orvane;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>
/// A change of the rules that one unit carries for some turns or for the whole battle. Its hooks are in the other half
/// of this class; each answers the effect that shows what it did, or none.
/// </summary>
public abstract partial class Buff
{
    /// <summary>Also used as flags: 3 asks for both kinds.</summary>
    public enum BenignType
    {
        None = 0,
        Benign = 1,
        Malign = 2,
    }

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
    public static readonly OrvAssetPrefab DEFAULT_ICON = new("matchcombat/buffs/prefabs", "BuffIconMissing");
    public static readonly OrvAssetPrefab DEFAULT_ICON_MINION = new("matchcombat/buffs/prefabs", "MinionIconMissing");

    public event Action? onBuffEndTurn;
    public event Action<bool>? onBuffEnabled;
    public event Action? onBuffDispelled;

    public int maxTurns = PERMANENT_TURNS;
    public uint uuid;
    public int ownerId = -1;
    public int casterId = -1;
    public int remainingTurns = PERMANENT_TURNS;
    /// <summary>Orders the owner's list: a lower value reacts first.</summary>
    public int buffPriority = 1000;
    public bool isDispellable;
    public bool isSilencable;
    /// <summary>0 is enabled; each disable that was not undone lowers it by one.</summary>
    public int enableCount;
    public OnDeathAction onDeathAction;
    public BenignType benignType;
    public StackingBehavior stackingBehavior;
    public string buffGroup = "";
    public bool isShowTurns;
    public StringParamLoc buffName;
    public StringParamLoc buffDescription;
    public bool isRelic;
    /// <summary>Its icon has been shown, so it may be taken away again.</summary>
    public bool isViewNotifiedAdd;
    public DynamicTooltip.TooltipData[]? buffDesKeyToName;
    public BuffData? originalBuffData;

    public bool isEnabled => enableCount >= 0;

    public void SetUUID(uint uuid) => this.uuid = uuid;
    public void SetOwnerCaster(Unit? owner, Unit? caster) => (ownerId, casterId) = (owner?.unitCombatId ?? -1, caster?.unitCombatId ?? -1);
    public string GetBuffName() => throw new NotImplementedException();
    public string GetBuffGroup() => throw new NotImplementedException();
    public DynamicTooltip GetDynamicTooltip() => throw new NotImplementedException();
    public Type GetRuntimeType() => GetType();
    public DynamicTooltip.TooltipData[] InitBuffDesKeyNames(params object?[] tokens) => throw new NotImplementedException();
    public string GetFieldString(string name) => throw new NotImplementedException();
    public CombatEffect? SetEnabled(IAbilityContext context, bool isEnabled) => throw new NotImplementedException();
    public bool HasExpired() => throw new NotImplementedException();
    public CombatEffect? StartTurn(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? EndTurn(IAbilityContext context) => throw new NotImplementedException();
    public bool IsHidden() => throw new NotImplementedException();
}
