/*
 * Carries one step of a battle: it ties the game, its view, the random stream and a cast index
 * together for abilities and buffs. CastAbility changes the battle state at once while collecting
 * effects, then RunCombatEffect lets the buffs close the step, queues the effects under the cast
 * index and settles revivals and deaths. Most other members forward to the game, whose rule
 * delegates have to be set before they are used.
 */
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

public sealed partial class AbilityContext(int abilityCastIndex, MatchCombatGame game, IMatchCombatGameView gameView, RandomUtil.Generator randomGenerator)
    : IAbilityContext
{
    int originalTargetCombatId;

    public MatchCombatGame GetGame() => game;

    public IMatchCombatGameView GetView() => gameView;

    public int GetAbilityCastIndex() => abilityCastIndex;

    public RandomUtil.Generator Random() => randomGenerator;

    public void SetOriginalTargetCombatId(int targetCombatId) => originalTargetCombatId = targetCombatId;

    public int GetOriginalTargetCombatId() => originalTargetCombatId;

    /// <summary>
    /// The ability must have a template; AbilityInstance.CanCast checks that, and silence too,
    /// which is not checked here.
    /// </summary>
    public void CastAbility(AbilityInstance ability, Unit caster, Unit target, Team allyTeam, Team enemyTeam)
    {
        CombatTrace.Write($"Casting {ability.abilityID}: from {caster.unitInstanceId} to {target.unitInstanceId}");
        var template = ability.AbilityTemplate!;
        var options = new CastOptions(caster, target, allyTeam, enemyTeam, ability.level);
        var precast = template.PreCast(options, this);

        var effects = new CombatEffectSequence();
        effects.Add(template.CastAnimations(caster));
        // The ability works on a full bar and empties it afterwards; the view shows the bar going down first.
        var cast = template.Cast(options, this);
        effects.Add(Fx.ModifyMana(caster, -caster.manaMax, ManaModReason.AbilityCast));
        effects.Add(cast);
        // Buffs react only after the cast has done its work and the mana is spent, and their
        // effects play last.
        effects.Add(caster.buffManager.OnBuffOwnerAbilityUsed(this, ability));
        RunCombatEffect(precast, effects);
    }

    public void RunCombatEffect(CombatEffect? precastEffects, CombatEffect? castEffects)
    {
        // Stays null when the cast gave nothing or a single effect that is no sequence. A watched
        // battle then gets a fresh sequence, so the buffs' closing reactions have somewhere to go;
        // an unwatched one goes without.
        var effects = castEffects as CombatEffectSequence;
        if (effects == null && gameView.IsWatched)
        {
            effects = new CombatEffectSequence();
            effects.Add(castEffects);
        }
        foreach (var unit in game.TopSideTeam.GetHeroes(true))
            Close(unit);
        foreach (var unit in game.BottomSideTeam.GetHeroes(true))
            Close(unit);

        // The effects are queued before revivals and deaths are resolved, and the buffs have had
        // their closing hook by then. Revivals come before kills. The final call with null comes
        // after both, under the same cast index.
        gameView.OnAbilityCastView(abilityCastIndex, precastEffects, effects);
        game.ResolveUnitRevivedOnAbilityEnd(abilityCastIndex);
        game.ResolveUnitKillOnAbilityEnd(abilityCastIndex);
        gameView.OnPlayAbilityCastGroup(abilityCastIndex, null);

        void Close(Unit unit)
        {
            // Called on a line of its own because the null-conditional Add below would skip
            // evaluating its argument when there is no sequence, and the hook must run in
            // unwatched battles too.
            var reaction = unit.buffManager.OnBuffEndofAbilityContext(this);
            effects?.Add(reaction);
        }
    }

    /// <summary>
    /// Without a formula the damage is 0, whereas the rules below that use the ! operator throw
    /// when their delegate is missing.
    /// </summary>
    public int GetNormalizedDamage(int attack, int defense, int level) => game.AttackDamageFormula?.Invoke(attack, defense, level) ?? 0;

    /// <summary>
    /// The flags passed in are overwritten, not merged.
    /// </summary>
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

    /// <summary>
    /// The owner is looked up when the notice is made, not when it plays.
    /// </summary>
    public CombatEffect NotifyAddBuff(Buff buff) => new NotifyAddBuffEffect(buff.GetOwner(this), buff);

    public CombatEffect NotifyRemoveBuff(Buff buff) => new NotifyRemoveBuffEffect(buff.GetOwner(this), buff);

    public VecInt2 GetBoardSize() => game.GetBoardSize?.Invoke() ?? default;

    public UIBattleSceneTutorial? GetTutorial() => (gameView as IBattleTutorialSource)?.GetTutorial();
}
