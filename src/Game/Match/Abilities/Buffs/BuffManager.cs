using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// The buffs of one unit, in the order in which they react. Everybody else calls the dispatchers here, never a buff's hook.
/// A dispatcher answers all that its buffs did as one effect, or none when nothing happened.
/// </summary>
public sealed class BuffManager(int ownerCombatId)
{
    public int OwnerCombatId { get; } = ownerCombatId;
    public LinkedList<Buff> BuffList { get; } = new();
    /// <summary>Silencable buffs that are added now start disabled.</summary>
    public bool Silenced { get; private set; }

    public Buff? GetBuff(Type buffType, bool isSubclassOk) => throw new NotImplementedException();
    public Buff? GetBuff(uint buffUUID) => throw new NotImplementedException();
    public bool HasBuff(Type buffType) => GetBuff(buffType, false) != null;
    public bool HasBuffIncludeChildren(Type buffType) => GetBuff(buffType, true) != null;
    public bool HasDispellableBuff() => throw new NotImplementedException();
    public List<Buff> GetBuffs(Type buffType) => GetBuffs(buffType, false);
    public List<Buff> GetBuffs(Type buffType, bool isSubClassOk) => throw new NotImplementedException();
    public List<Buff> GetBuffsByBenignTypes(Buff.BenignType benignTypeFlag) => throw new NotImplementedException();
    public List<Buff> GetBuffsByGroup(string buffGroup) => throw new NotImplementedException();
    public LinkedList<Buff> GetAllBuffs() => BuffList;
    public List<uint> GetBuffMinionIds() => throw new NotImplementedException();
    public bool HasMinion(uint uuid) => throw new NotImplementedException();
    public Buff? GetHighestPriorityBuff() => throw new NotImplementedException();
    public Fix64 GetAiTargetPriority() => throw new NotImplementedException();

    public CombatEffect? AddBuff(IAbilityContext context, Buff toAdd) => throw new NotImplementedException();
    public void UpdateBuffPriorityPosition(Buff buff) => throw new NotImplementedException();
    public CombatEffect? RemoveBuffs(IAbilityContext context, IEnumerable<Buff?>? buffsToRemove, Buff.DeactivateReason reason) => throw new NotImplementedException();
    public CombatEffect? RemoveBuff(IAbilityContext context, uint uuid, Buff.DeactivateReason reason) => throw new NotImplementedException();
    public CombatEffect? RemoveBuff(IAbilityContext context, Buff toRemove, Buff.DeactivateReason reason) => RemoveBuff(context, toRemove.uuid, reason);
    public CombatEffect? RemoveBuff(IAbilityContext context, Type buffType, int casterId, Buff.DeactivateReason reason) => throw new NotImplementedException();
    public CombatEffect? RemoveBuffNode(IAbilityContext context, LinkedListNode<Buff>? buffNode, Buff.DeactivateReason reason) => throw new NotImplementedException();
    public CombatEffect? DispellBuffs(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? OnRemoveExpiredBuffs(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? SetSilenced(IAbilityContext context, bool silence) => throw new NotImplementedException();
    public CombatEffect? HandleBuffOwnerDead(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? HandleBuffOwnerRevive(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? ForEachBuffUnitSafe(Func<Buff, CombatEffect?> action, bool includeSilenced) => throw new NotImplementedException();

    public CombatEffect? OnStartTurn(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? OnEndTurn(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? OnBuffAddBuff(IAbilityContext context, Buff added) => throw new NotImplementedException();
    public CombatEffect? OnBuffRemoveBuff(IAbilityContext context, Buff removed) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreDealHeal(Unit target, int healAmt, out int finalHealAmt) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreTakeHeal(Unit? caster, int healAmt, out int finalHealAmt) => throw new NotImplementedException();
    public CombatEffect? OnBuffDealHeal(IAbilityContext context, Unit target, int healAmt) => throw new NotImplementedException();
    public CombatEffect? OnBuffTakeHeal(IAbilityContext context, Unit? caster, int healAmt) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreModifyMana(ManaModReason reason, int manaDelta, out int finalManaDelta) => throw new NotImplementedException();
    public CombatEffect? OnBuffModifyMana(ManaModReason reason, int manaDelta) => throw new NotImplementedException();
    public CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance used) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => throw new NotImplementedException();
    public CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) => throw new NotImplementedException();
    public CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty) => throw new NotImplementedException();
    public CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation pos1, Team.UnitLocation pos2) => throw new NotImplementedException();
    public CombatEffect? OnBuffEndofAbilityContext(IAbilityContext context) => throw new NotImplementedException();
    public CombatEffect? OnBuffPreMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles) => throw new NotImplementedException();
    public CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> tiles, MatchBoardTile? createdTile) => throw new NotImplementedException();
    public CombatEffect? OnBuffTargetSelected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide, Unit target) => throw new NotImplementedException();
    public CombatEffect? OnBuffTargetUnselected_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide teamSide) => throw new NotImplementedException();
    public CombatEffect? OnBuffTargetSelectFail_VisualsOnly(IAbilityContext context, MatchCombatGame.TeamSide selectorSide, Unit target, string reason) => throw new NotImplementedException();
}
