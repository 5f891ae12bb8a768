/*
 * Integer arithmetic for damage and mana, and lookups from a unit or buff to its unit, owner,
 * caster or team by combat id.
 */
namespace Orvane.Zarkona.MatchCombat;

/// <summary>Small lookups and sums that abilities and buffs share.</summary>
public static class UnitExtensions
{
    /// <summary>
    /// Multiplies before it divides, so the fraction is cut off once: 150 percent of 33 is 4950 /
    /// 100 = 49.
    /// </summary>
    public static int GetNormalizedDamageMultiplied(this IAbilityContext context, Unit attacker, Unit target, int percent) =>
        percent * context.GetNormalizedDamage(attacker.attack.value, target.defense.value, target.lvl) / 100;

    /// <summary>
    /// Both shares are cut to whole numbers before the sum: 25% of 150 max, 50% of 75 current and
    /// flat 10 give 10 + 37 + 37 = 84.
    /// </summary>
    public static int GetManaDelta(this Unit unit, int percentOfMax, int percentOfCurrent, int flat) =>
        flat + percentOfMax * unit.manaMax / 100 + percentOfCurrent * unit.mana / 100;

    public static Unit? GetUnit(this IAbilityContext context, int combatId) => context.GetGame().GetUnitByCombatId(combatId);

    public static Team? GetTeam(this Unit unit, MatchCombatGame game) => game.GetTeamByUnitCombatId(unit.unitCombatId);

    public static Team? GetOtherTeam(this Unit unit, MatchCombatGame game)
    {
        var team = game.GetTeamByUnitCombatId(unit.unitCombatId);
        return team == null ? null : team == game.TopSideTeam ? game.BottomSideTeam : game.TopSideTeam;
    }

    public static Unit? GetOwner(this Buff buff, IAbilityContext context) => context.GetUnit(buff.ownerId);

    public static Unit? GetCaster(this Buff buff, IAbilityContext context) => context.GetUnit(buff.casterId);
}
