/*
 * Shrinks an incoming blow by the main number's percentage, then divides it among the living
 * members of the bearer's team before it lands.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>Makes each blow smaller and lets the whole team take an equal part of what remains.</summary>
public sealed class BuffDamageShareTeam : SkillBuff
{
    public BuffDamageShareTeam() : base("DamageShareTeamDes", "linked-rings", BenignType.Benign, 2) => buffPriority = BuffRank.Sharing;

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!context.IsDamageTypeAllowNewEvents(damageProperty.dmgType) || !context.IsDamageTypeMitigatable(damageProperty.dmgType)
            || this.GetOwner(context)?.GetTeam(context.GetGame()) is not { } team)
            return null;
        var standing = team.GetAllUnits(ignoreDead: true);
        int damage = damageContext.GetDmg() * (100 - inc) / 100;
        int part = damage / Math.Max(1, standing.Length);
        // The bearer keeps its own part plus the remainder of the division, so nothing is lost:
        // 100 damage at 18 percent leaves 82, four units get 20 each, and the bearer takes 22.
        damageContext.SetDmg(damage - part * (standing.Length - 1), DamageContext.DAMAGE_REASON_COVER);
        var shown = new CombatEffectParallel();
        foreach (var unit in standing)
            if (unit.unitCombatId != ownerId)
                shown.Add(Blow.HandOn(context, damageContext, unit, part));
        return shown;
    }
}
