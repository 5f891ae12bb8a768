/*
 * Settles damage to a unit while it is built and replays it later. The three constructors differ
 * in how they fill the damage context and property, then meet in Apply. There the buffs of the
 * attackers and the target speak first, the life is taken, the buffs speak again and a death is
 * handled. What the hooks return is gathered in before and after, which OnPlay plays around the
 * hit. The damage context is shared by all these steps: hooks receive it, Apply writes the final
 * damage into it and OnPlay hands it to the view.
 */
using System.Collections;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Damage to one unit, after everything that the buffs of both sides make of it.</summary>
public sealed class CombatEffectDamage : CombatEffect
{
    /// <summary>
    /// In two of the constructors this is the caller's own object, so the caller sees the damage
    /// that Apply writes back.
    /// </summary>
    readonly IDamageContext damageContext;
    readonly Unit target;
    /// <summary>
    /// Given for a tile, filled in by GetAbilityDamage for a unit's own strike, and left at its
    /// default for prepared damage.
    /// </summary>
    readonly DamageFlags damageFlags;
    readonly bool noAnimation;
    readonly DamageProperty damageProperty;
    /// <summary>
    /// Stays null until a hook returns something to show; the same goes for after.
    /// </summary>
    CombatEffectSequence? before;
    CombatEffectSequence? after;

    /// <summary>A matched tile strikes. Hit and dodge have been rolled; critical hits are rolled here.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit target, IDamageContext damageContext, MatchBoardTile tile, DamageFlags damageFlags)
    {
        this.damageContext = damageContext;
        this.target = target;
        this.damageFlags = damageFlags;
        damageProperty = new DamageProperty { damageSource = tile.element, dmgType = DamageTypes.Tile, tile = tile };
        if (context.IsDamageRollCrit(DamageTypes.Tile))
            context.RollCrit(damageContext);
        Apply(context);
    }

    /// <summary>A unit strikes by itself, with the rolls that the damage type asks for.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit caster, Unit target, int damage, DamageTypes damageType,
        ref int finalDamageDone, DamageProperty? damageProperty, bool noAnimation)
    {
        damageContext = DamageContext.Create(caster, damage);
        this.target = target;
        this.noAnimation = noAnimation;
        this.damageProperty = Describe(damageProperty, damageType);
        // Must come before Apply, which takes its damage from the context that is filled here.
        context.GetAbilityDamage(caster, target, context.IsDamageRollHit(damageType), context.IsDamageRollCrit(damageType),
            damageContext, ref damageFlags);
        Apply(context);
        // Read after Apply, so it is the capped damage. If no buff steps in, a strike of 80 on a
        // unit with 50 life answers 50.
        finalDamageDone = damageContext.GetDmg();
    }

    /// <summary>Damage that has been worked out already, such as a share of somebody else's: nothing is rolled.</summary>
    public CombatEffectDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageTypes damageType, DamageProperty? damageProperty)
    {
        this.damageContext = damageContext;
        this.target = target;
        this.damageProperty = Describe(damageProperty, damageType);
        Apply(context);
    }

    public override IEnumerator OnPlay(IMatchCombatGameView view)
    {
        if (before != null)
            yield return before.Play(view);
        // The view hears of the hit even with noAnimation; only the card's animation is left out.
        view.HandleUnitTakeHit(target.unitCombatId, damageContext, damageProperty.damageSource, damageFlags);
        if (!noAnimation && view.GetUnitView(target.unitCombatId) is { } card)
            yield return card.PlayHitAnimation(0);
        if (after != null)
            yield return after.Play(view);
    }

    static DamageProperty Describe(DamageProperty? given, DamageTypes damageType)
    {
        // Works on a clone, because the next lines overwrite source and type and the caller may
        // use its property again.
        var property = given?.Clone() ?? new DamageProperty();
        property.damageSource = TileElement.None;
        property.dmgType = damageType;
        return property;
    }

    void Apply(IAbilityContext context)
    {
        // Taken before any hook runs, so the traced loss includes what the hooks themselves did to
        // the target.
        int lifeBefore = target.life;
        var attackers = damageContext.GetAttackers();

        // Attackers go before the target, so the target's buffs see the damage as the attackers'
        // buffs left it. An entry in the list may be null and is passed over.
        for (int i = 0; i < attackers.Count; i++)
            CombatEffectSequence.Append(ref before, attackers[i]?.buffManager.OnBuffPreDealDamage(context, target, damageContext, damageProperty));
        CombatEffectSequence.Append(ref before, target.buffManager.OnBuffPreTakeDamage(context, damageContext, damageProperty));

        // Read only now: the buffs may have hurt or even killed the target themselves.
        bool wasDead = target.IsDead();
        // Damage never goes below 0 or above the life that is left: 120 against 80 life becomes
        // 80, and -5 becomes 0. The inner Max keeps the upper bound from falling below 0, for
        // which Math.Clamp would throw.
        int damage = Math.Clamp(damageContext.GetDmg(), 0, Math.Max(0, target.life));
        target.TakeDamage(damage);
        // A target that was dead after the first hooks is not killed again here, so its death
        // handling does not run from this effect.
        bool isKilled = !wasDead && target.IsDead();
        // Written back before the second round of hooks, so that they work with the damage really
        // dealt and not with the amount asked for.
        damageContext.SetDmg(damage, "CombatEffectDamageFinalDamage");

        for (int i = 0; i < attackers.Count; i++)
            CombatEffectSequence.Append(ref after, attackers[i]?.buffManager.OnBuffDealDamage(context, target, damageContext, damageProperty));
        CombatEffectSequence.Append(ref after, target.buffManager.OnBuffTakeDamage(context, damageContext, damageProperty));

        // Asked a second time because the hooks in between may have brought the target back to
        // life.
        if (isKilled && target.IsDead())
        {
            CombatEffectSequence.Append(ref after, target.buffManager.HandleBuffOwnerDead(context));
            // Only a kill without any tile behind it counts as a spell kill. It goes to the first
            // attacker, or to nobody if the list is empty.
            if (damageProperty.dmgType != DamageTypes.Tile && damageProperty.tile == null)
                context.GetGame().StatsTrack(GameStatsType.SpellKill, attackers.Count > 0 ? attackers[0] : null);
        }
        Report(attackers, lifeBefore);
    }

    void Report(IReadOnlyList<Unit> attackers, int lifeBefore)
    {
        // Write checks this too, but leaving here also saves the walk over the attackers.
        if (!CombatTrace.IsOn)
            return;
        CombatTrace.Write(
            $"Dealing {damageContext.GetOriginalDmg()} => {damageContext.GetDmg()} {damageProperty.damageSource}-{damageProperty.dmgType} damage to " +
            $"{target.element} - {target.unitInstanceId} ({target.unitTemplateId}) HP: {lifeBefore}=>{target.life}");
        // OfType drops the null entries that the list may hold.
        foreach (var attacker in attackers.OfType<Unit>())
            CombatTrace.Write($"   Attacker {attacker.unitInstanceId} ({attacker.unitTemplateId}): {damageContext.GetDmg(attacker)}");
    }
}
