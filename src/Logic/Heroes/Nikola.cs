/*
 * The active makes bombs out of plain yellow tiles and then clears the special tiles of the whole
 * board. The passive gives the doer a buff that answers special tiles with a hit.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class NikolaActive() : ActiveSkill(RechargeSpeed.VerySlow, "SkillActiveDes", "_A1", nameof(tiles))
{
    public int[] tiles = [1, 1, 1, 1, 2];

    protected override void Cast(SkillCast cast)
    {
        // Leaves special tiles out, so the draw isn't spent on one that is cleared below anyway.
        var plain = cast.TilesOf(TileElement.Yellow).FindAll(cell => !cast.IsSpecial(cell));
        cast.Turn(cast.Draw(cast[tiles], plain), TileElement.Yellow, kind: TileType.LineBombH);
        // Searches the board only after the turning, so the new bombs go too.
        cast.Clear(cast.WholeBoard().FindAll(cast.IsSpecial));
    }
}

public sealed class NikolaPassive() : PassiveSkill("_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffStatic>(cast.Doer, cast[damage]);
}

/// <summary>Each special tile that the team sets off strikes a random enemy.</summary>
public sealed class BuffStatic : SetOffBuff
{
    protected override void Answer(Deed deed) => deed.Hit(deed.RandomEnemy(), inc);
}
