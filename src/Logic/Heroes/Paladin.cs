/*
 * Casting shields the doer and its living neighbours.
 */
using static DynamicTooltip.ValueMode;

public sealed class PaladinActive : ActiveSkill
{
    public int[] shield = InitSkillStats(115, 12);

    public PaladinActive() : base(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(shield), Percent) =>
        abilityName = "Unit/Paladin/SkillActiveName";

    protected override void Cast(SkillCast cast)
    {
        // NeighboursOf leaves out the doer but builds a new list, so adding to it doesn't touch
        // the team.
        var covered = cast.Allies.NeighboursOf(cast.Doer);
        covered.Add(cast.Doer);
        cast.Each(covered, ally => cast.Shield(ally, cast[shield]));
    }
}
