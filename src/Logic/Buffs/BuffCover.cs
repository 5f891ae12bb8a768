/*
 * Splits a blow before it lands, so the bearer keeps one part and the caster gets the other. Both
 * the split and the check at the end of each ability context ask IsProtectorBeside, so cover stops
 * at once when the pair is parted and is then removed.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>The caster, while it stands beside the bearer, takes part of the bearer's damage.</summary>
public sealed class BuffCover : SkillBuff
{
    /// <summary>The protector's name.</summary>
    public string protector = "";

    public BuffCover() : base("Cover", "shield-echoes", BenignType.Benign, 2)
    {
        isDispellable = false;
        buffPriority = BuffRank.Sharing;
        buffDesKeyToName = InitBuffDesKeyNames("_X1", nameof(inc), "_X2", nameof(protector));
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        protector = this.GetCaster(context)?.GetStarUnitData()?.GetName() ?? "";
        return base.OnBuffActivate(context);
    }

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!context.IsDamageTypeAllowNewEvents(damageProperty.dmgType) || !context.IsDamageTypeMitigatable(damageProperty.dmgType)
            || !IsProtectorBeside(context))
            return null;
        int damage = damageContext.GetDmg();
        // Integer division rounds the caster's part down and the bearer keeps the rest: at 30
        // percent, 33 damage splits into 9 and 24.
        int part = damage * inc / 100;
        damageContext.SetDmg(damage - part, DamageContext.DAMAGE_REASON_COVER);
        // IsProtectorBeside has already returned false for a missing caster, so the caster is not
        // null here.
        return Blow.HandOn(context, damageContext, this.GetCaster(context)!, part);
    }

    public override CombatEffect? OnBuffEndOfAbilityContext(IAbilityContext context) =>
        IsProtectorBeside(context) || this.GetOwner(context) is not { } owner ? null : Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Expired);

    /// <summary>
    /// Both positions are looked up in the caster's team, and a dead caster never counts as beside.
    /// </summary>
    bool IsProtectorBeside(IAbilityContext context)
    {
        if (this.GetCaster(context) is not { } caster || caster.IsDead() || caster.GetTeam(context.GetGame()) is not { } team)
            return false;
        return Team.IsNearby(team.FindUnitIndex(casterId), team.FindUnitIndex(ownerId));
    }
}
