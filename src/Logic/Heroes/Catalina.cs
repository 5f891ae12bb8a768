/*
 * Deals three hits, drawing a random enemy anew for each instead of keeping the first one drawn.
 */
using static DynamicTooltip.ValueMode;

public sealed class CatalinaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    const int Stamps = 3;

    public int[] damage = InitSkillStats(115, 12);

    protected override void Cast(SkillCast cast)
    {
        for (int i = 0; i < Stamps; i++)
            cast.Hit(cast.RandomEnemy(), cast[damage]);
    }
}
