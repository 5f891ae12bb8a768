/*
 * Hits all enemies with fire, while the passive's buff adds up a bonus over the bearer's own casts
 * and applies it before skill damage is dealt.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class DragonTrainerActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(85, 8);

    protected override Sight Manner => Sight.Fire;

    protected override void Cast(SkillCast cast) => cast.Each(cast.Enemies.Everybody(), enemy => cast.Hit(enemy, cast[damage]));
}

public sealed class DragonTrainerPassive() : PassiveSkill("_A1", nameof(each), Percent)
{
    public int[] each = InitSkillStats(20, 2);

    protected override void Cast(SkillCast cast) => cast.Give<BuffPractice>(cast.Doer, cast[each]);
}

/// <summary>Each use of the bearer's skill makes the next ones stronger. The main number is the sum.</summary>
public sealed class BuffPractice() : PassiveBuff("SpellDamageUp", "teacher")
{
    const int MostCasts = 5;

    /// <summary>
    /// What one cast adds; inc holds the sum so far and starts at 0.
    /// </summary>
    int each;

    /// <summary>
    /// Sends the parameter to the step instead of the sum, or the bearer would have a bonus before
    /// its first cast.
    /// </summary>
    protected override void ReadInc(IDictionary<string, object?>? parameters) => DictionaryUtil.ParseOptional(parameters, "inc", ref each);

    public override CombatEffect? OnBuffOwnerAbilityUsed(IAbilityContext context, AbilityInstance spellCasted)
    {
        // With a step of 20 the sum goes 20, 40, 60, 80, 100 and stays there.
        if (this.IsBearersSkill(context, spellCasted))
            inc = Math.Min(inc + each, MostCasts * each);
        return null;
    }

    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty)
    {
        if (Blow.IsSkill(dmgProperty.dmgType))
            Blow.Strengthen(damageContext, this.GetOwner(context), inc);
        return null;
    }
}
