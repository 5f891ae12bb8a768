/*
 * The active alternates between two casts, and a BuffOliversTurn on the doer is its only memory of
 * which comes next. Without the marker it hits and leaves one; with it, it uses the marker up and
 * shields the living allies. The passive works apart from this, healing its bearer as turns end.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class MiloAndOliverActive()
    : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(shield), Percent)
{
    public int[] damage = InitSkillStats(95, 10);
    public int[] shield = InitSkillStats(65, 6);

    protected override void Cast(SkillCast cast)
    {
        if (cast.Doer.Find<BuffOliversTurn>() is { } turn)
        {
            cast.UseUp(turn);
            cast.Each(cast.Allies.Everybody(), ally => cast.Shield(ally, cast[shield]));
        }
        else
        {
            // The target counts itself in HasFlatmate, so the fivefold hit needs a second living
            // enemy of its element: 95 becomes 475.
            cast.Hit(cast.Target, cast[damage] * (HasFlatmate(cast.Target, cast.Enemies) ? Fitting : 1));
            cast.Give<BuffOliversTurn>(cast.Doer);
        }
    }

    /// <summary>
    /// Shares its test with Cast, so change both together.
    /// </summary>
    public override Fix64 GetAiTargetingMultiplier(Unit target, Team team) => HasFlatmate(target, team) ? Fitting : Fix64.One;

    /// <summary>Somebody else of its element still stands.</summary>
    static bool HasFlatmate(Unit target, Team team) => team.Everybody().Only(other => other.element == target.element).Count > 1;
}

public sealed class MiloAndOliverPassive() : PassiveSkill("_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffTakingTurns>(cast.Doer, cast[heal]);
}

/// <summary>Remembers, and shows, that the cat has had his turn.</summary>
public sealed class BuffOliversTurn() : PassiveBuff("OliversTurn", "paw-print");

public sealed class BuffTakingTurns : PassiveBuff
{
    public override CombatEffect? OnBuffEndTurn(IAbilityContext context)
    {
        // At full life it returns null, so nothing is shown either.
        if (this.ByBearer(context) is not { } rest || !rest.Doer.IsBelow(percentOfLife: 100))
            return null;
        rest.Heal(rest.Doer, inc);
        return rest.Shown;
    }
}
