/*
 * Strips the target of benign buffs, hits it and then weakens its healing.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class CaptainRazorActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    const int EachEffect = 100;
    const int Halved = 50;

    public int[] damage = InitSkillStats(300, 30);

    protected override void Cast(SkillCast cast)
    {
        // Comes before the hit because the count feeds it: 300 with two buffs removed makes 300 +
        // 2 * 100 = 500 percent.
        int shaved = cast.Remove(cast.Target, Buff.BenignType.Benign);
        cast.Hit(cast.Target, cast[damage] + shaved * EachEffect);
        cast.Give<BuffHealDown>(cast.Target, Halved);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target) => target.HasSomethingToLose() ? Twice : Fix64.One;
}
