/*
 * Casting hits the target, then starves the board of purple tiles through a drought buff on the
 * doer.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class OneEyeClintActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(115, 11);

    protected override void Cast(SkillCast cast)
    {
        // An enemy in place 0 of its team takes five times the percentage: 115 becomes 575.
        cast.Hit(cast.Target, cast[damage] * (IsFarLeft(cast.Target, cast.Enemies) ? Fitting : 1));
        cast.Starve(TileElement.Purple);
    }

    /// <summary>
    /// Uses Cast's own test, so the AI favours that place.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => IsFarLeft(target, team) ? Fitting : Fix64.One;

    /// <summary>That is where his eye is.</summary>
    static bool IsFarLeft(Unit target, Team team) => team.FindUnitIndex(target.unitCombatId) == 0;
}
