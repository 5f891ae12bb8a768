/*
 * The active clears tiles drawn from the blue ones, with a levelled number passed to Clear. The
 * passive gives the doer a buff that heals as special tiles go off.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class SelinaActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(harder), Percent)
{
    const int Tiles = 5;

    public int[] harder = InitSkillStats(10, 7);

    protected override void Cast(SkillCast cast) => cast.Clear(cast.Draw(Tiles, cast.TilesOf(TileElement.Blue)), cast[harder]);
}

public sealed class SelinaPassive() : PassiveSkill("_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(35, 4);

    protected override void Cast(SkillCast cast) => cast.Give<BuffApplause>(cast.Doer, cast[heal]);
}

/// <summary>Each special tile that the team sets off heals the weakest.</summary>
public sealed class BuffApplause : SetOffBuff
{
    /// <summary>
    /// Weakest goes by share of life: 50 of 200 comes before 40 of 100.
    /// </summary>
    protected override void Answer(Deed deed) => deed.Heal(deed.Allies.Everybody().Weakest(), inc);
}
