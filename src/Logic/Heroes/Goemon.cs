/*
 * Steals from the target and hits it, while the passive's buff moves mana to its bearer whenever
 * the team forms a special tile.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class GoemonActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(115, 11);

    protected override void Cast(SkillCast cast)
    {
        // Must be read before the theft, which could take the very thing it looks for and cost the
        // hit its bonus.
        int times = cast.Target.HasSomethingToLose() ? Fitting : 1;
        cast.Steal(cast.Target);
        cast.Hit(cast.Target, cast[damage] * times);
    }

    public override Fix64 GetAiTargetingMultiplier(Unit target) => target.HasSomethingToLose() ? Fitting : Fix64.One;
}

public sealed class GoemonPassive() : PassiveSkill("_A1", nameof(mana))
{
    public int[] mana = InitSkillStats(350, 40);

    protected override void Cast(SkillCast cast) => cast.Give<BuffLightFingers>(cast.Doer, cast[mana]);
}

/// <summary>Each special tile that the team forms moves mana from the fullest enemy to the bearer.</summary>
public sealed class BuffLightFingers : PassiveBuff
{
    public override CombatEffect? OnBuffMatchTiles(IAbilityContext context, MatchCombatGame.TeamSide matcher, IReadOnlyList<MatchBoardTile> matches,
        MatchBoardTile? createdTile)
    {
        if (createdTile == null || !this.IsOnSide(context, matcher) || this.ByBearer(context) is not { } theft)
            return null;
        // The taking runs first, as the argument, and its result is what the bearer gets, so an
        // enemy short of mana yields no more than TakeMana reports.
        theft.GiveMana(theft.Doer, theft.TakeMana(theft.Enemies.Everybody().Fullest(), inc));
        return theft.Shown;
    }
}
