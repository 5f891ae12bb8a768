using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class LadyKnightActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    const int Halved = 50;

    public int[] damage = InitSkillStats(190, 19);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsHealthiest(cast.Target) ? 3 : 1), DamageTypes.AbilityIgnoreShield);
        cast.Give<BuffShieldDown>(cast.Target, Halved);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsHealthiest(target) ? Thrice : Fix64.One;
}

public sealed class LadyKnightPassive() : PassiveSkill("_A1", nameof(share), Percent)
{
    public int[] share = InitSkillStats(15, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffProtector>(cast.Doer, cast[share]);
}
