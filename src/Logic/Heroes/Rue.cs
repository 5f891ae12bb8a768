/*
 * Tiles that land on the doer add to a store in BuffLongMemory, and the next active cast spends it
 * as extra percent on its hit. The passive sets how much each tile adds.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class RueActive() : ActiveSkill(RechargeSpeed.VeryFast, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    public int[] damage = InitSkillStats(200, 20);

    /// <summary>
    /// Forget empties the store even if the hit then misses. Without the buff, nothing is added.
    /// </summary>
    protected override void Cast(SkillCast cast) => cast.Hit(cast.Target, cast[damage] + (cast.Doer.Find<BuffLongMemory>()?.Forget() ?? 0));
}

public sealed class RuePassive() : PassiveSkill("_A1", nameof(each), Percent)
{
    public int[] each = InitSkillStats(12, 1);

    protected override void Cast(SkillCast cast) => cast.Give<BuffLongMemory>(cast.Doer, cast[each]);
}

/// <summary>Keeps a list of the tiles that hit the bearer. The main number is what they add up to.</summary>
public sealed class BuffLongMemory() : PassiveBuff("LongMemory", "scroll-quill")
{
    const int Most = 150;

    /// <summary>
    /// What one tile adds; ReadInc puts the given number here, since inc holds the running sum.
    /// </summary>
    int each;

    /// <summary>Answers what was on the list.</summary>
    public int Forget()
    {
        // Copied first, because the next line wipes it.
        int remembered = inc;
        inc = 0;
        return remembered;
    }

    protected override void ReadInc(IDictionary<string, object?>? parameters) => DictionaryUtil.ParseOptional(parameters, "inc", ref each);

    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (Blow.IsLandedTile(damageContext, damageProperty))
            inc = Math.Min(Most, inc + each);
        return null;
    }
}
