using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class ReginaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(shield), Percent)
{
    public int[] shield = InitSkillStats(145, 14);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Castle(), piece => cast.Shield(piece, cast[shield]));
}

public sealed class ReginaPassive() : PassiveSkill("_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(90, 9);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.Give<BuffProtocol>(ally, cast[damage]));
}

/// <summary>Lets the queen strike when its bearer changes places, whoever moves it.</summary>
public sealed class BuffProtocol : WatchingBuff
{
    public override CombatEffect? OnBuffSwap(IAbilityContext context, Unit caster, Team.UnitLocation oldPos, Team.UnitLocation newPos)
    {
        // Both who swap carry one; only one of them tells her.
        var rebuke = oldPos.index < newPos.index ? ByWatcher(context) : null;
        rebuke?.Hit(rebuke.RandomEnemy(), inc);
        return rebuke?.Shown;
    }
}
