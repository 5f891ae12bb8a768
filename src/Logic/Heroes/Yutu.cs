/*
 * Gives every ally temporary life, sized by the stat table at the skill's level.
 */
using static DynamicTooltip.ValueMode;

public sealed class YutuActive() : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(life), Percent)
{
    public int[] life = InitSkillStats(115, 12);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.GiveTemporaryLife(ally, cast[life]));
}
