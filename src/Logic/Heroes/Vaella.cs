using static DynamicTooltip.ValueMode;

public sealed class VaellaActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(heal), Percent)
{
    public int[] damage = InitSkillStats(180, 18);
    public int[] heal = InitSkillStats(95, 10);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage]);
        cast.Heal(cast.Allies.Everybody().Weakest(), cast[heal]);
    }
}
