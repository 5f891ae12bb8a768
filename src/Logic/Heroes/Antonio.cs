using static DynamicTooltip.ValueMode;

public sealed class AntonioActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(beside), Percent)
{
    public int[] damage = InitSkillStats(170, 17);
    public int[] beside = InitSkillStats(65, 6);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage]);
        cast.Each(cast.Enemies.NeighboursOf(cast.Target), neighbour => cast.Hit(neighbour, cast[beside]));
    }
}
