using static DynamicTooltip.ValueMode;

public sealed class SuccubusActive() : ActiveSkill(RechargeSpeed.Slow, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(shared), Percent)
{
    public int[] damage = InitSkillStats(225, 22);
    public int[] shared = InitSkillStats(30, 3);

    protected override void Cast(SkillCast cast)
    {
        cast.Give<BuffDamageShare>(cast.Target, cast[shared]);
        cast.Hit(cast.Target, cast[damage]);
    }
}
