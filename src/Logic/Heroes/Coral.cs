/*
 * Heals a single ally, the weakest at the moment of the cast, whatever target was chosen.
 */
using static DynamicTooltip.ValueMode;

public sealed class CoralActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(235, 24);

    protected override void Cast(SkillCast cast) => cast.Heal(cast.Allies.Everybody().Weakest(), cast[heal]);
}
