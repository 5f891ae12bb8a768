/*
 * Keeps a pool of points in the main number, sized on arrival by the bearer's shield multiplier.
 * Each blow that shields may soak draws on it through Use, which also keeps the shown shield in
 * step. At zero the buff removes itself.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Soaks damage until it is used up. Several add up. The main number is what is left.</summary>
public sealed class BuffShield : SkillBuff
{
    public BuffShield() : base("Shield", "round-shield", BenignType.Benign, 3)
    {
        stackingBehavior = StackingBehavior.AddNew;
        buffPriority = BuffRank.Shield;
    }

    public override Sight Arrival => Sight.Shield;

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        base.OnBuffActivate(context);
        if (this.GetOwner(context) is not { } owner)
            return null;
        // Rounded up and never below zero: 50 points at a multiplier of 0.75 become 38.
        inc = Math.Max(0, Fix64Util.CeilToInt(inc * owner.shieldMul));
        context.GetGame().StatsTrack(GameStatsType.Shield, this.GetCaster(context));
        return Fx.Visual.ModifyShieldView(owner, inc);
    }

    /// <summary>
    /// Takes whatever is left off the view; after depletion that is 0, so nothing is subtracted
    /// twice.
    /// </summary>
    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => Use(context, inc);

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!context.IsDamageTypeMitigatable(damageProperty.dmgType) || !context.IsDamageTypeMitigatableByShield(damageProperty.dmgType))
            return null;
        int incoming = damageContext.GetDmg();
        // A 50 damage blow against 30 points loses 30, lets 20 through and empties the shield.
        int soaked = Math.Min(inc, incoming);
        if (soaked < 1)
            return null;
        damageContext.SetDmg(incoming - soaked, DamageContext.DAMAGE_REASON_SHIELD);
        var shown = Use(context, soaked);
        // Use has already lowered the pool, so this tests what remains after the blow.
        return inc > 0 ? shown : Fx.Control.Sequence(shown, Fx.Buff.Remove(context, this.GetOwner(context)!, uuid, DeactivateReason.Depleted));
    }

    CombatEffect? Use(IAbilityContext context, int amount)
    {
        inc -= amount;
        return amount > 0 && this.GetOwner(context) is { } owner ? Fx.Visual.ModifyShieldView(owner, -amount) : null;
    }
}
