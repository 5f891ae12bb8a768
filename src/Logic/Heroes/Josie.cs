/*
 * Hits the target, harder if it is the fullest of its team, then trades places with a neighbour
 * and heals it.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class JosieActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillDes", "_A1", nameof(damage), Percent, "_B1", nameof(heal), Percent)
{
    public int[] damage = InitSkillStats(105, 10);
    public int[] heal = InitSkillStats(105, 10);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.IsFullest(cast.Target) ? Fitting : 1));
        // Kept from before the swap, which changes who the neighbours are; the heal must reach the
        // same ally.
        var parcel = cast.Allies.NeighboursOf(cast.Doer).Weakest();
        cast.Swap(cast.Doer, parcel);
        cast.Heal(parcel, cast[heal]);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.IsFullest(target) ? Fitting : Fix64.One;
}
