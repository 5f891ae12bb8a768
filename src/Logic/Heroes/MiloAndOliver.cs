using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class MiloAndOliverActive()
    : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(shield), Percent)
{
    public int[] damage = InitSkillStats(235, 24);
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
            cast.Hit(cast.Target, cast[damage]);
            cast.Give<BuffOliversTurn>(cast.Doer);
        }
    }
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
        if (this.ByBearer(context) is not { } rest || !rest.Doer.IsBelow(percentOfLife: 100))
            return null;
        rest.Heal(rest.Doer, inc);
        return rest.Shown;
    }
}
