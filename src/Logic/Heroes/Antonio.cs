/*
 * Hits the target first and then each of its neighbours for a somewhat smaller share.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class AntonioActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(beside), Percent)
{
    public int[] damage = InitSkillStats(105, 10);
    public int[] beside = InitSkillStats(95, 10);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage]);
        cast.Each(cast.Enemies.NeighboursOf(cast.Target), neighbour => cast.Hit(neighbour, cast[beside]));
    }

    /// <summary>
    /// A target in the crowd weighs double, because the second half of the skill needs neighbours
    /// to land on.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsInTheCrowd(target) ? Twice : Fix64.One;
}
