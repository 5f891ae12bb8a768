using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>What a buff may react to. The base does nothing.</summary>
public abstract partial class Buff
{
    public virtual void InitWithParameters(IDictionary<string, object?>? parameters) => throw new NotImplementedException();
    public virtual void InitValidationEditorOnly() { }
    public virtual DynamicTooltip OnCreateDynamicTooltip() => throw new NotImplementedException();
    /// <summary>Changes how much the computer player wants to aim at the owner.</summary>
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
    public virtual CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted) => null;
    public virtual CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff buffInstance) => null;
    public virtual CombatEffect? OnBuffRemoveBuff(IAbilityContext context, Buff buffInstance) => null;
    public virtual CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty) => null;
    public virtual CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) => null;
    public virtual CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => null;
    public virtual CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => null;
    public virtual CombatEffect? OnBuffPreMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches) => null;
    public virtual CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches, MatchBoardTile? createdTile) => null;
    public virtual CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos) => null;
    public virtual CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context) => null;
    public virtual CombatEffect? OnBuffTargetSelected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide, Unit target) => null;
    public virtual CombatEffect? OnBuffTargetUnselected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide) => null;
    public virtual CombatEffect? OnBuffTargetSelectFailed_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide selectorSide, Unit target, string reason) => null;

    /// <summary>The icon on the owner's card; none hides the buff.</summary>
    public virtual OrvAssetPrefab? GetIconPrefab() => null;
}
