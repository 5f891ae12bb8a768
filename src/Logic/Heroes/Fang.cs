using static DynamicTooltip.ValueMode;

public sealed class FangActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(bleeding), Percent)
{
    public int[] damage = InitSkillStats(180, 18);
    public int[] bleeding = InitSkillStats(54, 5);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage]);
        cast.Give<BuffBleed>(cast.Target, cast.Amount(cast[bleeding]), turns: 3);
    }
}
