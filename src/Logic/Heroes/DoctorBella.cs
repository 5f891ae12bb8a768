/*
 * Heals the two weakest allies and improves the healing they get. The passive leaves a buff on
 * each ally that hears its wounds and has the caster heal it.
 */
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class DoctorBellaActive() : ActiveSkill(RechargeSpeed.Fast, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    const int Better = 25;

    public int[] heal = InitSkillStats(85, 8);

    protected override void Cast(SkillCast cast)
    {
        var team = cast.Allies.Everybody();
        // The second patient is the weakest once the first is left out. Both are chosen before any
        // healing, so the first heal cannot sway the second choice.
        cast.Each(Choice.These(team.Weakest(), team.Without(team.Weakest()).Weakest()), patient =>
        {
            cast.Heal(patient, cast[heal]);
            cast.Give<BuffHealUp>(patient, Better);
        });
    }
}

public sealed class DoctorBellaPassive() : PassiveSkill("_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(125, 12);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally => cast.Give<BuffHouseCall>(ally, cast[heal]));
}

/// <summary>Calls the doctor when its bearer is badly hurt, once in a battle.</summary>
public sealed class BuffHouseCall : WatchingBuff
{
    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        var patient = this.GetOwner(context);
        // While the watcher is down this returns before UseUp, so the one call is kept for a later
        // wound.
        if (!patient.IsStanding() || !patient.IsBelow(percentOfLife: 30) || ByWatcher(context) is not { } visit)
            return null;
        visit.UseUp(this);
        visit.Heal(patient, inc);
        return visit.Shown;
    }
}
