/*
 * Gives each ally healing over time, of an amount fixed at the cast; the passive's buff answers
 * the team's Yellow matches with a heal.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class EsperanzaActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(42, 4);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.Give<BuffHealOverTime>(ally, cast.Amount(cast[heal])));
}

public sealed class EsperanzaPassive() : PassiveSkill("_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffGoodSoil>(cast.Doer, cast[heal]);
}

/// <summary>Each Spark match of the team heals the weakest. What a special tile takes along is no match.</summary>
public sealed class BuffGoodSoil : PassiveBuff
{
    public override CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile)
    {
        // The count test also keeps out an empty list, for which All would be true. One tile of
        // another element is enough to end it.
        if (matches.Count < 3 || !matches.All(tile => tile.element == TileElement.Yellow) || !this.IsOnSide(context, matcher))
            return null;
        // Without a deed from the bearer, neither a heal nor a sight follows.
        var harvest = this.ByBearer(context);
        harvest?.Heal(harvest.Allies.Everybody().Weakest(), inc);
        return harvest?.Shown;
    }
}
