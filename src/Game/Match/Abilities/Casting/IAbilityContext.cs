using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>
/// What abilities, buffs and rules work with during one step of a battle. All that the step shows is queued
/// under its cast index and played as one block.
/// </summary>
public interface IAbilityContext
{
    MatchCombatGame GetGame();
    IMatchCombatGameView GetView();
    int GetAbilityCastIndex();
    /// <summary>The stream for every choice that matters to the battle.</summary>
    RandomUtil.Generator Random();
    void SetOriginalTargetCombatId(int targetCombatId);
    /// <summary>The unit that the player first picked; 0 when nobody was picked.</summary>
    int GetOriginalTargetCombatId();
    void CastAbility(AbilityInstance ability, Unit caster, Unit target, Team allyTeam, Team enemyTeam);
    void RunCombatEffect(CombatEffect? precastEffects, CombatEffect? castEffects);
    int GetNormalizedDamage(int attack, int defense, int level);
    void GetAbilityDamage(Unit attacker, Unit target, bool isRollHit, bool isRollCrit, IDamageContext damageContext, ref DamageFlags damageFlags);
    int GetElementalDamage(int damage, TileElement attackerElement, TileElement defenderElement);
    bool IsDamageNormalized(DamageTypes damageType);
    bool IsDamageRollHit(DamageTypes damageType);
    bool IsDamageRollCrit(DamageTypes damageType);
    void RollCrit(IDamageContext damageContext);
    bool IsDamageTypeAllowNewEvents(DamageTypes damageType);
    bool IsDamageTypeMitigatable(DamageTypes damageType);
    bool IsDamageTypeMitigatableByShield(DamageTypes damageType);
    bool IsDamageTypeMitigatableByMinion(DamageTypes damageType);
    uint AssignBuffUUID();
    Buff? GetBuff(uint buffUUID);
    CombatEffect NotifyAddBuff(Buff buff);
    CombatEffect NotifyRemoveBuff(Buff buff);
    VecInt2 GetBoardSize();
    /// <summary>The battle tutorial; none when nobody watches.</summary>
    UIBattleSceneTutorial? GetTutorial();
}
