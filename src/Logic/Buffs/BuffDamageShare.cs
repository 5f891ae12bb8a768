/*
 * Passes a percentage of the damage on to each neighbour after the bearer has taken it, so the
 * bearer's own loss stays the same.
 */
using Orvane.Zarkona.MatchCombat;

/// <summary>The bearer's neighbours feel part of what it suffers.</summary>
public sealed class BuffDamageShare() : SkillBuff("DamageShareDes", "brick-wall", BenignType.Malign, 2)
{
    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        // Rounded down: 9 damage at 10 percent gives 0, and then nobody is hit.
        int part = damageContext.GetDmg() * inc / 100;
        if (part < 1 || !context.IsDamageTypeAllowNewEvents(damageProperty.dmgType) || this.GetOwner(context)?.GetTeam(context.GetGame()) is not { } team)
            return null;
        var shown = new CombatEffectParallel();
        foreach (var neighbour in team.GetNearbyUnits(ownerId, excludeSelf: true, includeRemoved: false))
            shown.Add(Blow.HandOn(context, damageContext, neighbour.unit, part));
        return shown;
    }
}
