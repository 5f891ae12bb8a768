using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class VanHelsingActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(190, 19);

    protected override void Cast(SkillCast cast) => cast.Hit(cast.Target, cast[damage] * (IsFresh(cast.Target) ? 3 : 1));

    public override Fix64 GetAiTargetingMultiplier(Unit target) => IsFresh(target) ? Thrice : Fix64.One;

    static bool IsFresh(Unit target) => target.IsAbove(percentOfLife: 70);
}
