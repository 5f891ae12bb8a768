using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class ZionActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(525, 52);

    protected override void Cast(SkillCast cast) => cast.Give<BuffCurse>(cast.Target, cast.Amount(cast[damage]));

    /// <summary>Whoever is wounded may be gone before the time is up.</summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target) => target.IsAbove(percentOfLife: 60) ? Twice : Fix64.One;
}
