/*
 * Hits the target, harder in the middle place of its team, then lets the caster and its weakest
 * neighbour dodge.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class IlyanaActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(dodges), Percent)
{
    public int[] damage = InitSkillStats(115, 11);
    public int[] dodges = InitSkillStats(40, 4);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage] * (IsCentreStage(cast.Target, cast.Enemies) ? Fitting : 1));
        cast.Each(Choice.These(cast.Doer, cast.Allies.NeighboursOf(cast.Doer).Weakest()), dancer => cast.Give<BuffDodge>(dancer, cast[dodges]));
    }

    /// <summary>
    /// Shares its test with the cast, so the AI favours whom the skill hurts more. The middle is a
    /// whole-number half: a size of 5 gives index 2.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => IsCentreStage(target, team) ? Fitting : Fix64.One;

    /// <summary>The middle place of its team.</summary>
    static bool IsCentreStage(Unit target, Team team) => team.FindUnitIndex(target.unitCombatId) == Team.MAX_TEAM_SIZE / 2;
}
