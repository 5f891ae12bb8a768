/*
 * Turns three tiles in the target's column purple and makes them strike harder.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class VioletActive() : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(harder), Percent)
{
    const int Tiles = 3;

    public int[] harder = InitSkillStats(27, 11);

    /// <summary>
    /// Skips row 0: for slot index 2 that is column 4, rows 1 to 3.
    /// </summary>
    protected override void Cast(SkillCast cast) => cast.Turn(cast.Column(cast.ColumnBefore(cast.Target)).GetRange(1, Tiles), TileElement.Purple, cast[harder]);
}
