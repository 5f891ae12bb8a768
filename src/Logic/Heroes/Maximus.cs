/*
 * Casting puts both the taunt and the counterattack on the doer itself; only the counterattack
 * takes a levelled number.
 */
using static DynamicTooltip.ValueMode;

public sealed class MaximusActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(answer), Percent)
{
    public int[] answer = InitSkillStats(100, 10);

    protected override void Cast(SkillCast cast)
    {
        cast.Give<BuffTaunt>(cast.Doer);
        cast.Give<BuffCounterattack>(cast.Doer, cast[answer]);
    }
}
