/*
 * Hits the target, harder if its skill is ready, and silences it.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class JackFrostActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(120, 12);

    protected override Sight Manner => Sight.Frost;

    protected override void Cast(SkillCast cast)
    {
        // Readiness is judged before the silence is given, so the silence cannot cost the hit its
        // bonus.
        cast.Hit(cast.Target, cast[damage] * (cast.Target.IsSkillReady() ? Fitting : 1));
        cast.Give<BuffSilence>(cast.Target);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target) => target.IsSkillReady() ? Fitting : Fix64.One;
}
