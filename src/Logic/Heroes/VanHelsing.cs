/*
 * Hits one enemy, harder while it still has most of its life.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class VanHelsingActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(115, 11);

    protected override void Cast(SkillCast cast) => cast.Hit(cast.Target, cast[damage] * (IsFresh(cast.Target) ? Fitting : 1));

    public override Fix64 GetAiTargetingMultiplier(Unit target) => IsFresh(target) ? Fitting : Fix64.One;

    /// <summary>
    /// Shared by the cast and the AI's targeting, so the 70 percent limit cannot differ between
    /// them.
    /// </summary>
    static bool IsFresh(Unit target) => target.IsAbove(percentOfLife: 70);
}
