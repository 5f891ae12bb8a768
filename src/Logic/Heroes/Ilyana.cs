using static DynamicTooltip.ValueMode;

public sealed class IlyanaActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(dodges), Percent)
{
    public int[] damage = InitSkillStats(155, 16);
    public int[] dodges = InitSkillStats(40, 4);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage]);
        cast.Each(Choice.These(cast.Doer, cast.Allies.NeighboursOf(cast.Doer).Weakest()), dancer => cast.Give<BuffDodge>(dancer, cast[dodges]));
    }
}
