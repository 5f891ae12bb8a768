/*
 * Clears the row with the most Yellow tiles.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class ExcaliburActive() : ActiveSkill(RechargeSpeed.Average, "SkillDes", "_A1", nameof(harder), Percent)
{
    public int[] harder = InitSkillStats(10, 7);

    protected override void Cast(SkillCast cast)
    {
        var best = cast.Row(0);
        // Only a strictly higher count wins, so a tie keeps the lower y, and a board without
        // Yellow clears row 0.
        for (int y = 1; y < cast.BoardSize.y; y++)
            if (cast.Count(TileElement.Yellow, cast.Row(y)) > cast.Count(TileElement.Yellow, best))
                best = cast.Row(y);
        cast.Clear(best, cast[harder]);
    }
}
