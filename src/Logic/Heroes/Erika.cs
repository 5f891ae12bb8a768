/*
 * Summons a duck for the weakest ally, and through the passive raises the minion life of the whole
 * team while its bearer is up.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class ErikaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(soaks), Percent)
{
    public int[] soaks = InitSkillStats(240, 24);

    protected override void Cast(SkillCast cast) => cast.Summon<MinionDuck>(cast.Allies.Everybody().Weakest(), cast.Amount(cast[soaks]), moreAttack: 15);
}

public sealed class ErikaPassive() : PassiveSkill("_A1", nameof(more), Percent)
{
    public int[] more = InitSkillStats(10, 5);

    protected override void Cast(SkillCast cast) => cast.Give<BuffSpareParts>(cast.Doer, cast[more]);
}

/// <summary>While the bearer stands, minions come to its team with more life.</summary>
public sealed class BuffSpareParts : StateBuff
{
    /// <summary>
    /// StateBuff supplies the on and off switch but not a passive's lasting nature, so that is set
    /// here.
    /// </summary>
    public BuffSpareParts() : base("", "", BenignType.Benign, PERMANENT_TURNS) => OutlastEverything();

    protected override CombatEffect? Switch(IAbilityContext context, Unit owner, bool isOn)
    {
        // The dead are included both ways, so a hero who falls in between still has the same share
        // taken back.
        foreach (var ally in owner.GetTeam(context.GetGame())!.GetHeroes(ignoreDead: false))
            ally.minionHPMul += (isOn ? 1 : -1) * Fix64Util.Percent(inc);
        return null;
    }
}
