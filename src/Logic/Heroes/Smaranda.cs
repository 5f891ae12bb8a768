/*
 * Pairs a team cleanse and heal with a lasting buff: the passive puts BuffBitterMedicine on its
 * own hero, and that buff then answers each skill its bearer uses with poison.
 */
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class SmarandaActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(70, 7);

    protected override void Cast(SkillCast cast) => cast.Each(cast.Allies.Everybody(), ally =>
    {
        // Malign buffs go first, so the heal meets an ally already rid of them.
        cast.Remove(ally, Buff.BenignType.Malign);
        cast.Heal(ally, cast[heal]);
    });
}

public sealed class SmarandaPassive() : PassiveSkill("_A1", nameof(poison), Percent)
{
    public int[] poison = InitSkillStats(30, 3);

    protected override void Cast(SkillCast cast) => cast.Give<BuffBitterMedicine>(cast.Doer, cast[poison]);
}

/// <summary>Each use of the bearer's skill poisons two enemies.</summary>
public sealed class BuffBitterMedicine : PassiveBuff
{
    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        // Other units' skills are passed over, and so is a moment when no deed can be made for the
        // bearer.
        if (!this.IsBearersSkill(context, spellCasted) || this.ByBearer(context) is not { } dose)
            return null;
        dose.Each(dose.RandomEnemies(2), enemy => dose.Give<BuffPoison>(enemy, dose.Amount(inc)));
        return dose.Shown;
    }
}
