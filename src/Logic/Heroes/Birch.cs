/*
 * Shields the allies of the front row, then starves Blue once for the cast and not once per ally.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class BirchActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(shield), Percent)
{
    public int[] shield = InitSkillStats(290, 29);

    protected override void Cast(SkillCast cast)
    {
        cast.Each(cast.Allies.FrontRow(), ally => cast.Shield(ally, cast[shield]));
        cast.Starve(TileElement.Blue);
    }
}
