/*
 * Hits the target past its shield, harder if it is the healthiest, and weakens its shields; the
 * passive makes its caster a protector.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class LadyKnightActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    const int Halved = 50;

    public int[] damage = InitSkillStats(115, 11);

    protected override void Cast(SkillCast cast)
    {
        // The comparison is an argument of the hit, so it is made before the blow can change
        // anyone's life.
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsHealthiest(cast.Target) ? Fitting : 1), DamageTypes.AbilityIgnoreShield);
        cast.Give<BuffShieldDown>(cast.Target, Halved);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsHealthiest(target) ? Fitting : Fix64.One;
}

public sealed class LadyKnightPassive() : PassiveSkill("_A1", nameof(share), Percent)
{
    public int[] share = InitSkillStats(15, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffProtector>(cast.Doer, cast[share]);
}
