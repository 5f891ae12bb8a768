/*
 * Turns every other cell of the nearest row Green, those with an even x: 0, 2, 4 and so on.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class GrekkaActive() : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(harder), Percent)
{
    public int[] harder = InitSkillStats(120, 22);

    protected override void Cast(SkillCast cast) => cast.Turn(cast.Row(cast.NearestRow).FindAll(cell => cell.x % 2 == 0), TileElement.Green, cast[harder]);
}
