/*
 * Raises the attack of each ally, threefold if the team covers all elements: 40 becomes 120.
 */
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class KingBarrosActive() : ActiveSkill(RechargeSpeed.Fast, "SkillDes", "_A1", nameof(attack), Percent)
{
    public int[] attack = InitSkillStats(40, 4);

    protected override void Cast(SkillCast cast)
    {
        // The bench belongs to the team too.
        var elements = TileElement.None;
        // Elements are flags gathered by or, so doubles change nothing, and fallen heroes count
        // too.
        foreach (var subject in cast.Allies.GetHeroes(ignoreDead: false))
            elements |= subject.element;
        cast.Each(cast.Allies.Everybody(), ally => cast.Give<BuffAttackUp>(ally, cast[attack] * (elements == TileElement.All ? 3 : 1)));
    }
}
