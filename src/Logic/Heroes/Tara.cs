/*
 * Brings back the strongest of the fallen, or heals the whole team when nobody has fallen.
 */
using static DynamicTooltip.ValueMode;

public sealed class TaraActive() : ActiveSkill(RechargeSpeed.Slow, "SkillDes", "_A1", nameof(life), Percent, "_B1", nameof(heal), Percent)
{
    public int[] life = InitSkillStats(39, 4);
    public int[] heal = InitSkillStats(135, 14);

    protected override void Cast(SkillCast cast)
    {
        // The pattern fails on null, so one cast either revives a single hero or heals, never
        // both.
        if (cast.Allies.Fallen().Strongest() is { } missed)
            cast.BringBack(missed, cast[life]);
        else
            cast.Each(cast.Allies.Everybody(), ally => cast.Heal(ally, cast[heal]));
    }
}
