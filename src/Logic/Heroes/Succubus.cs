/*
 * Strikes one enemy and makes it share damage, harder when it stands in the crowd.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class SuccubusActive() : ActiveSkill(RechargeSpeed.Slow, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(shared), Percent)
{
    public int[] damage = InitSkillStats(70, 7);
    public int[] shared = InitSkillStats(30, 3);

    protected override void Cast(SkillCast cast)
    {
        // Given before the hit, so the target already bears the buff when the blow lands.
        cast.Give<BuffDamageShare>(cast.Target, cast[shared]);
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsInTheCrowd(cast.Target) ? Fitting : 1));
    }

    /// <summary>
    /// Same test as in Cast; change both together, or the AI will prize the wrong targets.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsInTheCrowd(target) ? Fitting : Fix64.One;
}
