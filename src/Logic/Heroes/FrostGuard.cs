/*
 * Lowers the accuracy of each enemy, then shields the caster alone, once and by the same share
 * however many enemies there are.
 */
using static DynamicTooltip.ValueMode;

public sealed class FrostGuardActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(misses), Percent, "_B1", nameof(shield), Percent)
{
    public int[] misses = InitSkillStats(43, 4);
    public int[] shield = InitSkillStats(125, 12);

    protected override Sight Manner => Sight.Frost;

    protected override void Cast(SkillCast cast)
    {
        cast.Each(cast.Enemies.Everybody(), enemy => cast.Give<BuffAccuracyDown>(enemy, cast[misses]));
        cast.Shield(cast.Doer, cast[shield]);
    }
}
