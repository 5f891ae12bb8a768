/*
 * Strikes the target's whole row; the passive gives its caster a lasting ward sized by a short
 * table of whole numbers.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class AleksandraActive() : ActiveSkill(RechargeSpeed.Slow, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(185, 19);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Enemies.RowOf(cast.Target), enemy => cast.Hit(enemy, cast[damage]));

    /// <summary>
    /// Weighs a target by the size of its row, so a row of three counts three times a row of one.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.RowOf(target).Count;
}

public sealed class AleksandraPassive() : PassiveSkill("_A1", nameof(effects))
{
    public int[] effects = [1, 1, 2, 2, 3];

    protected override void Cast(SkillCast cast) => cast.Give<BuffCalamityWard>(cast.Doer, cast[effects]);
}
