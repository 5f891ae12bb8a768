/*
 * Casting clears tiles drawn from the yellow ones, then hits the target, five times as hard if it
 * is yellow too.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class NetherActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    const int Tiles = 5;

    public int[] damage = InitSkillStats(65, 6);

    protected override void Cast(SkillCast cast)
    {
        cast.Clear(cast.Draw(Tiles, cast.TilesOf(TileElement.Yellow)));
        // 65 becomes 325, enough for Hit to shake the camera if damage is done.
        cast.Hit(cast.Target, cast[damage] * (IsBright(cast.Target) ? Fitting : 1));
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target) => IsBright(target) ? Fitting : Fix64.One;

    static bool IsBright(Unit target) => target.element == TileElement.Yellow;
}
