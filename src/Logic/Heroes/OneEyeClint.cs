using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class OneEyeClintActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(330, 33);

    protected override void Cast(SkillCast cast)
    {
        cast.Hit(cast.Target, cast[damage] * (cast.Enemies.GetRow(cast.Target) == Choice.Back ? 130 : 100) / 100);
        cast.Starve(TileElement.Purple);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => team.GetRow(target) == Choice.Back ? Twice : Fix64.One;
}
