/*
 * Hits the target, harder in the last place of its team, and leaves it bleeding for three turns.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class FangActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(bleeding), Percent)
{
    public int[] damage = InitSkillStats(115, 11);
    public int[] bleeding = InitSkillStats(54, 5);

    protected override void Cast(SkillCast cast)
    {
        // The place is measured against the largest team size, not the number of heroes, so a team
        // that stops short of it never takes the stronger hit.
        cast.Hit(cast.Target, cast[damage] * (IsFarRight(cast.Target, cast.Enemies) ? Fitting : 1));
        cast.Give<BuffBleed>(cast.Target, cast.Amount(cast[bleeding]), turns: 3);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => IsFarRight(target, team) ? Fitting : Fix64.One;

    /// <summary>That is where the tooth is.</summary>
    static bool IsFarRight(Unit target, Team team) => team.FindUnitIndex(target.unitCombatId) == Team.MAX_TEAM_SIZE - 1;
}
