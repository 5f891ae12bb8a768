using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class NetherActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    const int Tiles = 5;

    public int[] damage = InitSkillStats(65, 6);

    protected override void Cast(SkillCast cast)
    {
        cast.Clear(cast.Draw(Tiles, cast.TilesOf(TileElement.Yellow)));
        cast.Hit(cast.Target, cast[damage]);
    }
}
