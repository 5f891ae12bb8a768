/*
 * Casting draws from the green tiles and turns them red, handing the levelled number to Turn along
 * with them.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class ScorchActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(harder), Percent)
{
    const int Tiles = 6;

    public int[] harder = InitSkillStats(24, 12);

    protected override void Cast(SkillCast cast) => cast.Turn(cast.Draw(Tiles, cast.TilesOf(TileElement.Green)), TileElement.Red, cast[harder]);
}
