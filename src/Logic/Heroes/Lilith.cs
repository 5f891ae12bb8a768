/*
 * Hits one target, harder for each Purple tile on the board: 295 with ten tiles at 16 makes 455
 * percent.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class LilithActive() : ActiveSkill(RechargeSpeed.Slow, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(eachTile), Percent)
{
    public int[] damage = InitSkillStats(295, 30);
    public int[] eachTile = InitSkillStats(16, 2);

    protected override void Cast(SkillCast cast) =>
        cast.Hit(cast.Target, cast[damage] + cast[eachTile] * cast.Count(TileElement.Purple, cast.WholeBoard()));
}
