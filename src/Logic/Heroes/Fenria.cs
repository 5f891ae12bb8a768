/*
 * Hits one target, harder for each gap beside it.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class FenriaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    const int EachGap = 60;

    public int[] damage = InitSkillStats(225, 22);

    /// <summary>
    /// A gap adds 60 percent of the hit: 225 with two gaps is 225 * 220 / 100 = 495.
    /// </summary>
    protected override void Cast(SkillCast cast) => cast.Hit(cast.Target, cast[damage] * (100 + EachGap * cast.Enemies.GapsBeside(cast.Target)) / 100);

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => 1 + team.GapsBeside(target);
}
