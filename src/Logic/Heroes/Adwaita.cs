/*
 * Heals each standing member of the caster's team and makes it invulnerable, finishing one ally
 * before the next.
 */
using static DynamicTooltip.ValueMode;

public sealed class AdwaitaActive() : ActiveSkill(RechargeSpeed.VerySlow, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally =>
    {
        cast.Heal(ally, cast[heal]);
        cast.Give<BuffInvulnerable>(ally);
    });
}
