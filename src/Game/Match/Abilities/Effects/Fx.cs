/*
 * Static builders that turn one call into one CombatEffect, grouped in nested classes by subject.
 * A builder picks the effect type, works out its arguments and returns the effect, which the
 * caller plays, chains with Then or hands to Control. The constructors act at once, so the order
 * in which builders are called is the order in which the rules apply; Control arranges only the
 * display. Results beside the effect, such as the damage done or the uuid of a buff, come back
 * through ref parameters and are set before anything is played. No state is kept here.
 */
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>
/// Builds the effects that abilities, buffs and rules are made of. Building is doing: the model has changed
/// when a builder returns.
/// </summary>
public static class Fx
{
    /// <summary>
    /// The slots are exchanged on return, so calling this twice with the same slots puts the units
    /// back.
    /// </summary>
    public static CombatEffect PositionSwap(IAbilityContext context, Team team, Team.UnitLocation pos1, Team.UnitLocation pos2, Unit caster) =>
        new CombatEffectPositionSwap(context, team, pos1, pos2, caster);

    /// <summary>
    /// With a null caster only the target's buffs are asked about the heal.
    /// </summary>
    public static CombatEffect Heal(IAbilityContext context, Unit? caster, Unit target, int heal) => new CombatEffectHeal(context, caster, target, heal);

    /// <summary>
    /// A gain is scaled by the unit's charge speed in whole numbers: 5 at a speed of 150 gives 7,
    /// while -5 stays -5 before the buffs have their say.
    /// </summary>
    public static CombatEffect ModifyMana(Unit target, int delta, ManaModReason reason) => new CombatEffectModifyMana(target, delta, reason);

    /// <summary>
    /// Expects the new maximum, not the change.
    /// </summary>
    public static CombatEffect ModifyMaxHP(IAbilityContext context, Unit target, int newMaxLife) => new CombatEffectUpdateMaxHP(context, target, newMaxLife);

    /// <summary>
    /// Children are built before they get here, so their changes to the model were made in the
    /// order of the arguments. Sequence and Parallel differ only in what is seen. A single null
    /// child gives null, but no children at all give an empty list effect.
    /// </summary>
    public static class Control
    {
        /// <summary>The only child itself, or a sequence of all that are there.</summary>
        public static CombatEffect? Sequence(params IReadOnlyList<CombatEffect?> children) =>
            children.Count == 1 ? children[0] : Fill(new CombatEffectSequence(), children);

        /// <summary>The only child itself, or all that are there at the same time.</summary>
        public static CombatEffect? Parallel(params IReadOnlyList<CombatEffect?> children) =>
            children.Count == 1 ? children[0] : Fill(new CombatEffectParallel(), children);

        /// <summary>
        /// Delays only the display; the model does not wait.
        /// </summary>
        public static CombatEffect Wait(float seconds) => new CombatEffectWait(seconds);

        /// <summary>
        /// Add passes over null children, so callers can list effects that may not exist. Returning
        /// T keeps the concrete list type, which both callers need as a CombatEffect.
        /// </summary>
        static T Fill<T>(T list, IReadOnlyList<CombatEffect?> children) where T : ICombatEffectList
        {
            for (int i = 0; i < children.Count; i++)
                list.Add(children[i]);
            return list;
        }
    }

    public static class Damage
    {
        /// <summary>
        /// Has no ref for the result: the final damage is written into the caller's damageContext.
        /// </summary>
        public static CombatEffect Tile(IAbilityContext context, Unit target, IDamageContext damageContext, MatchBoardTile tile, DamageFlags damageFlags) =>
            new CombatEffectDamage(context, target, damageContext, tile, damageFlags);

        /// <summary>
        /// Damage from the caster's attack times <paramref name="attackMul"/>, a flat bonus that defence lowers and a true one that it doesn't.
        /// </summary>
        public static CombatEffect AbilityCustom(IAbilityContext context, Unit caster, Unit target, Fix64 attackMul, ref int damageDone,
            int flatBonus = 0, int trueBonus = 0, DamageTypes damageType = DamageTypes.Ability, bool noAnimation = false, DamageProperty? damageProperty = null)
        {
            // Only the share from the attack is multiplied; the two bonuses are added afterwards
            // as they are.
            var damage = context.GetNormalizedDamage(caster.attack.value, target.defense.value, target.lvl) * attackMul;
            // A flat bonus of zero or less counts as 0, whereas a negative trueBonus does lower
            // the damage.
            int flat = flatBonus > 0 ? context.GetNormalizedDamage(flatBonus, target.defense.value, target.lvl) : 0;
            // Rounded up once, after adding: an attack share of 40.2 times 1.5 is 60.3, and with
            // 10 flat after defence and 5 true the 75.3 becomes 76. damageDone is overwritten with
            // what the target really lost to this strike, not added to.
            return new CombatEffectDamage(context, caster, target, Fix64Util.CeilToInt(damage + (trueBonus + flat)), damageType,
                ref damageDone, damageProperty, noAnimation);
        }

        /// <summary>
        /// Leaves isMultiTarget at its default, which is what sets it apart from AbilityMultiTarget
        /// for the buffs that read the property.
        /// </summary>
        public static CombatEffect AbilitySingleTarget(IAbilityContext context, Unit caster, Unit target, Fix64 attackMul, ref int damageDone,
            int flatBonus = 0, int trueBonus = 0, DamageTypes damageType = DamageTypes.Ability, bool noAnimation = false) =>
            AbilityCustom(context, caster, target, attackMul, ref damageDone, flatBonus, trueBonus, damageType, noAnimation,
                new DamageProperty { dmgType = damageType });

        /// <summary>
        /// Strikes one target per call, so the caller goes through the targets itself. It must also
        /// add up the damage: after strikes of 30 and 20 on the same variable, damageDone holds 20.
        /// </summary>
        public static CombatEffect AbilityMultiTarget(IAbilityContext context, Unit caster, Unit target, Fix64 attackMul, ref int damageDone,
            int flatBonus = 0, int trueBonus = 0, DamageTypes damageType = DamageTypes.Ability, bool noAnimation = false) =>
            AbilityCustom(context, caster, target, attackMul, ref damageDone, flatBonus, trueBonus, damageType, noAnimation,
                new DamageProperty { dmgType = damageType, isMultiTarget = true });
    }

    /// <summary>
    /// Inside this class the plain name Buff means the class itself, so the game's buff type has to
    /// be written as global::Buff.
    /// </summary>
    public static class Buff
    {
        /// <summary>
        /// Overwrites buffUUID with the uuid of the new buff. It is set on return, so the caller
        /// can keep it for a later Remove without playing the effect.
        /// </summary>
        public static CombatEffect Add(IAbilityContext context, ref uint buffUUID, BuffData buffData, Unit owner, Unit? caster)
        {
            var added = new CombatEffectBuffAdd(context, buffData, owner, caster);
            buffUUID = added.GetBuffId();
            return added;
        }

        /// <summary>
        /// Describes the buff by its type and parameters and leaves the rest to the overload above.
        /// </summary>
        public static CombatEffect Add<T>(IAbilityContext context, ref uint buffUUID, Unit owner, Unit? caster, Dictionary<string, object?> parameters)
            where T : global::Buff => Add(context, ref buffUUID, new BuffData(typeof(T), parameters), owner, caster);

        /// <summary>A uuid that the owner does not carry removes nothing.</summary>
        public static CombatEffect Remove(IAbilityContext context, Unit owner, uint buffUUID, global::Buff.DeactivateReason reason) =>
            new CombatEffectBuffRemove(context, owner, reason, [owner.buffManager.GetBuff(buffUUID)]);

        /// <summary>
        /// The owner is looked up for each uuid, so one call can take buffs off several units.
        /// </summary>
        public static CombatEffect Remove(IAbilityContext context, IReadOnlyList<uint> buffUUIDs, global::Buff.DeactivateReason reason) =>
            new CombatEffectBuffRemove(context, reason, buffUUIDs);

        /// <summary>Removes the owner's dispellable buffs of the given kinds; the kinds are used as flags.</summary>
        public static CombatEffect Dispel(IAbilityContext context, Unit owner, global::Buff.BenignType benignTypes) =>
            new CombatEffectBuffRemove(context, owner, global::Buff.DeactivateReason.Dispelled,
                owner.buffManager.GetBuffsByBenignTypes(benignTypes).FindAll(buff => buff.isDispellable));
    }

    /// <summary>
    /// Most of these only tell the view something when played; ModifyShieldView also changes the
    /// unit.
    /// </summary>
    public static class Visual
    {
        /// <summary>
        /// Left out, vfxData is an empty array; an explicit null stays null. The array is passed on
        /// as IVfxData[] but remains a VfxData[], so storing another implementation in it would
        /// throw.
        /// </summary>
        public static CombatEffect SpawnVfx(IPositionContext position, string vfxId, params VfxData[]? vfxData) =>
            new CombatEffectSpawnVfx(position, vfxId, vfxData);

        public static CombatEffect SpawnVfx(IPositionContext position, OrvAssetPrefab prefab, params VfxData[]? vfxData) =>
            new CombatEffectSpawnVfx(position, prefab, vfxData);

        public static CombatEffect ModifyVfx(string registryId, params VfxData[]? vfxData) => new CombatEffectModifyVfx(registryId, vfxData);

        public static CombatEffect DestroyVfx(string registryId) => new CombatEffectDestroyVfx(registryId);

        /// <summary>
        /// Expects a source; the overload without one is for projectiles that have none.
        /// </summary>
        public static CombatEffect Projectile(IPositionContext source, IPositionContext target, string vfxId, params VfxData[]? vfxData) =>
            new CombatEffectProjectile(source, target, vfxId, vfxData);

        public static CombatEffect Projectile(IPositionContext source, IPositionContext target, OrvAssetPrefab prefab, params VfxData[]? vfxData) =>
            new CombatEffectProjectile(source, target, prefab, vfxData);

        /// <summary>A projectile that starts where it stands.</summary>
        public static CombatEffect Projectile(IPositionContext target, OrvAssetPrefab prefab, params VfxData[]? vfxData) =>
            new CombatEffectProjectile(null, target, prefab, vfxData);

        public static CombatEffect CameraShake(float strength) => new CombatEffectCameraShake(strength);

        /// <summary>
        /// Adds delta to the unit's shield while it is built, despite its place among the visuals.
        /// A negative delta takes shield away, and nothing here stops it at 0.
        /// </summary>
        public static CombatEffect ModifyShieldView(Unit target, int delta) => new CombatEffectModifyShield(target, delta);

        /// <summary>
        /// Sets the look of the card only; the unit's own state is not touched.
        /// </summary>
        public static CombatEffect SetUnitStealthState(Unit target, bool isStealth) => new CombatEffectUnitStealth(target, isStealth);

        /// <summary>
        /// Also tells the view that the unit's targetability has changed, which the stealth effect
        /// does not.
        /// </summary>
        public static CombatEffect SetUnitTauntState(Unit target, bool isTaunt) => new CombatEffectUnitTaunt(target, isTaunt);

        public static CombatEffect UnitAbilityCastAnim(Unit target) => new CombatEffectUnitAbilityCastAnim(target);

        public static CombatEffect UnitHitAnim(Unit target, float hitFrameHoldTime) => new CombatEffectUnitHitAnim(target, hitFrameHoldTime);

        /// <summary>
        /// Reaches the buff through the target's card, so without a card or a buff view nothing is
        /// shown.
        /// </summary>
        public static CombatEffect ModifyMinionHealth(Unit target, uint buffUUID, int delta) => new CombatEffectModifyMinionHealth(target, buffUUID, delta);
    }

    public static class Audio
    {
        public static CombatEffect TriggerSfx(string eventName) => new CombatEffectTriggerSfx(eventName);
    }

    /// <summary>
    /// These builders hand the caller's own list of positions to the effect without copying it.
    /// </summary>
    public static class Board
    {
        /// <summary>Changes elements and keeps the kinds of the tiles.</summary>
        public static CombatEffect ConvertTile(IAbilityContext context, List<VecInt2> positions, TileElement element) =>
            new CombatEffectBoardTileConvert(context, positions, element);

        public static CombatEffect ForcedMatch(IAbilityContext context, List<VecInt2> positions) => new CombatEffectBoardTileElimination(context, positions);

        /// <summary>
        /// The multipliers are Fix64, like the other factors in these rules, and not floats.
        /// </summary>
        public static CombatEffect SetTileDamageMul(IAbilityContext context, List<VecInt2> positions, Fix64 multiplier) =>
            new CombatEffectBoardTileDamageMul(context, positions, multiplier);

        public static CombatEffect SetTileAttackerManaMul(IAbilityContext context, List<VecInt2> positions, Fix64 multiplier) =>
            new CombatEffectBoardAttackerManaMul(context, positions, multiplier);

        public static CombatEffect SetTileDefenderManaMul(IAbilityContext context, List<VecInt2> positions, Fix64 multiplier) =>
            new CombatEffectBoardDefenderManaMul(context, positions, multiplier);
    }

    public static class Tutorial
    {
        /// <summary>
        /// Passes the array on as it is, without checking its length.
        /// </summary>
        public static CombatEffect ForceBoardLayout(IAbilityContext context, TileElement[] elements) => new CombatEffectForceBoardLayout(context, elements);
    }
}
