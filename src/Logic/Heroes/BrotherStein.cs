/*
 * Heals each wounded ally, while one already at full life gets 1500 mana instead, since a heal
 * would be wasted on it.
 */
using static DynamicTooltip.ValueMode;

public sealed class BrotherSteinActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    const int Mana = 1500;

    public int[] heal = InitSkillStats(100, 10);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally =>
    {
        if (ally.life >= ally.lifeMax)
            cast.GiveMana(ally, Mana);
        else
            cast.Heal(ally, cast[heal]);
    });
}
