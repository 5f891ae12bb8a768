/*
 * Clears the board column before the target, and leaves any harm to what the cleared tiles do.
 */
using static DynamicTooltip.ValueMode;

public sealed class EarthShakerActive() : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(harder), Percent)
{
    public int[] harder = InitSkillStats(16, 8);

    protected override void Cast(SkillCast cast) => cast.Clear(cast.Column(cast.ColumnBefore(cast.Target)), cast[harder]);
}
