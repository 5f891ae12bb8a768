#pragma warning disable CS9113 // until the bodies below are written
using System.Collections;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

public sealed class AbilityContext(int abilityCastIndex, MatchCombatGame game, IMatchCombatGameView gameView, RandomUtil.Generator randomGenerator)
    : IAbilityContext
{
    int originalTargetCombatId;

    public MatchCombatGame GetGame() => game;
    public IMatchCombatGameView GetView() => gameView;
    public int GetAbilityCastIndex() => abilityCastIndex;
    public RandomUtil.Generator Random() => randomGenerator;
    public void SetOriginalTargetCombatId(int targetCombatId) => originalTargetCombatId = targetCombatId;
    public int GetOriginalTargetCombatId() => originalTargetCombatId;

    public void CastAbility(AbilityInstance ability, Unit caster, Unit target, Team allyTeam, Team enemyTeam) => throw new NotImplementedException();
    public void RunCombatEffect(CombatEffect? precastEffects, CombatEffect? castEffects) => throw new NotImplementedException();

    public int GetNormalizedDamage(int attack, int defense, int level) => game.AttackDamageFormula?.Invoke(attack, defense, level) ?? 0;
    public void GetAbilityDamage(Unit attacker, Unit target, bool isRollHit, bool isRollCrit, IDamageContext damageContext, ref DamageFlags damageFlags) =>
        damageFlags = game.GetAbilityDamage(attacker, target, isRollHit, isRollCrit, damageContext);
    public int GetElementalDamage(int damage, TileElement attackerElement, TileElement defenderElement) =>
        game.ElementalDamageFormula!(damage, attackerElement, defenderElement);
    public bool IsDamageNormalized(DamageTypes damageType) => game.IsDamageNormalized!(damageType);
    public bool IsDamageRollHit(DamageTypes damageType) => game.IsDamageRollHit!(damageType);
    public bool IsDamageRollCrit(DamageTypes damageType) => game.IsDamageRollCrit!(damageType);
    public void RollCrit(IDamageContext damageContext) => game.RollCrit!(damageContext);
    public bool IsDamageTypeAllowNewEvents(DamageTypes damageType) => game.IsDamageTypeAllowNewEvent!(damageType);
    public bool IsDamageTypeMitigatable(DamageTypes damageType) => game.IsDamageTypeMitigatable!(damageType);
    public bool IsDamageTypeMitigatableByShield(DamageTypes damageType) => game.IsDamageTypeMitigatableByShield!(damageType);
    public bool IsDamageTypeMitigatableByMinion(DamageTypes damageType) => game.IsDamageTypeMitigatableByMinion!(damageType);
    public uint AssignBuffUUID() => game.AssignBuffUUID();
    public Buff? GetBuff(uint buffUUID) => game.GetBuff(buffUUID);
    public CombatEffect NotifyAddBuff(Buff buff) => new NotifyAddBuffEffect(buff.GetOwner(this), buff);
    public CombatEffect NotifyRemoveBuff(Buff buff) => new NotifyRemoveBuffEffect(buff.GetOwner(this), buff);
    public VecInt2 GetBoardSize() => game.GetBoardSize?.Invoke() ?? default;
    public UIBattleSceneTutorial? GetTutorial() => (gameView as IBattleTutorialSource)?.GetTutorial();

    /// <summary>Shows a new buff on its owner's card.</summary>
    public sealed class NotifyAddBuffEffect(Unit? owner, Buff buff) : CombatEffect
    {
        public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
    }

    /// <summary>Takes a buff off its owner's card, not before it was shown there.</summary>
    public sealed class NotifyRemoveBuffEffect(Unit? owner, Buff buff) : CombatEffect
    {
        public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
    }
}
