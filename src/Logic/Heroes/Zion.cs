using static DynamicTooltip.ValueMode;

public sealed class ZionActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(410, 41);

    protected override void Cast(SkillCast cast) => cast.Give<BuffCurse>(cast.Target, cast.Amount(cast[damage]));
}
