#pragma warning disable CS9113 // until the bodies below are written
using System.Collections;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Why a unit's mana changes.</summary>
public enum ManaModReason
{
    /// <summary>
    /// The numbers are written out, so adding or moving a name does not shift the others. None is
    /// also what an unset field holds.
    /// </summary>
    None = 0,
    TileHit = 1,
    TileMatch = 2,
    TurnRegen = 3,
    AbilityCast = 4,
    Ability = 5,
}

public sealed class CombatEffectWait(float seconds) : CombatEffect
{
    /// <summary>
    /// Without a yield this throws as soon as it is called. Play calls it on its own first step, so
    /// the exception comes up there and not where Play was called.
    /// </summary>
    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectDamage : CombatEffect
{
    /// <summary>A tile attack.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit target, IDamageContext damageContext, MatchBoardTile tile, DamageFlags damageFlags) =>
        throw new NotImplementedException();

    /// <summary>Damage of an ability, with the rolls of its type. Answers the damage really done.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit caster, Unit target, int damage, DamageTypes damageType,
        ref int finalDamageDone, DamageProperty? damageProperty, bool noAnimation) => throw new NotImplementedException();

    /// <summary>Damage that was prepared elsewhere; no rolls.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageTypes damageType, DamageProperty? damageProperty) =>
        throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectHeal : CombatEffect
{
    /// <summary>
    /// The signature allows a heal without a caster, but not one without a target.
    /// </summary>
    public CombatEffectHeal(IAbilityContext context, Unit? caster, Unit target, int heal) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectModifyMana : CombatEffect
{
    /// <summary>
    /// Takes no ability context, unlike most constructors here. The delta is signed, so one type
    /// serves gains and losses.
    /// </summary>
    public CombatEffectModifyMana(Unit unit, int delta, ManaModReason reason) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectUpdateMaxHP : CombatEffect
{
    /// <summary>
    /// Takes the new maximum itself, not a difference, where mana and shield take a delta.
    /// </summary>
    public CombatEffectUpdateMaxHP(IAbilityContext context, Unit target, int newMaxLife) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectModifyShield : CombatEffect
{
    public CombatEffectModifyShield(Unit unit, int delta) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectBuffAdd : CombatEffect
{
    public CombatEffectBuffAdd(IAbilityContext context, BuffData buffData, Unit owner, Unit? caster) => throw new NotImplementedException();

    /// <summary>The uuid of the buff that was added.</summary>
    public uint GetBuffId() => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectBuffRemove : CombatEffect
{
    /// <summary>
    /// The entries may be null, so a caller can pass the result of a lookup without testing it
    /// first.
    /// </summary>
    public CombatEffectBuffRemove(IAbilityContext context, Unit target, Buff.DeactivateReason reason, IEnumerable<Buff?> buffsToRemove) =>
        throw new NotImplementedException();

    /// <summary>
    /// Names no target: the buffs are given by uuid alone.
    /// </summary>
    public CombatEffectBuffRemove(IAbilityContext context, Buff.DeactivateReason reason, IEnumerable<uint> buffUUIDs) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectPositionSwap : CombatEffect
{
    /// <summary>
    /// Takes the two slots and not the units in them; the caster is a separate argument and need
    /// not stand in either.
    /// </summary>
    public CombatEffectPositionSwap(IAbilityContext context, Team team, Team.UnitLocation pos1, Team.UnitLocation pos2, Unit caster) =>
        throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}

public sealed class CombatEffectSilence : CombatEffect
{
    /// <summary>
    /// One type for both directions, chosen by the flag.
    /// </summary>
    public CombatEffectSilence(IAbilityContext context, Unit owner, bool set) => throw new NotImplementedException();

    public override IEnumerator OnPlay(IMatchCombatGameView view) => throw new NotImplementedException();
}
