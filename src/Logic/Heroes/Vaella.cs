/*
 * Hits one enemy, harder if it is their weakest, then heals the weakest ally.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class VaellaActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(heal), Percent)
{
    public int[] damage = InitSkillStats(105, 10);
    public int[] heal = InitSkillStats(95, 10);

    protected override void Cast(SkillCast cast)
    {
        // The factor is worked out before Hit runs, so weakness is judged on the life the target
        // had before this blow.
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsWeakest(cast.Target) ? Fitting : 1));
        cast.Heal(cast.Allies.Everybody().Weakest(), cast[heal]);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsWeakest(target) ? Fitting : Fix64.One;
}
