using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>One use of a skill: its target, its numbers at the hero's level, and what it does.</summary>
public sealed partial class SkillCast(CastOptions options, IAbilityContext context) : Deed(context, options.caster)
{
    /// <summary>The enemy that was aimed at.</summary>
    public Unit Target => options.target;

    /// <summary>What a stat table says at the skill's level.</summary>
    public int this[int[] table] => table[Math.Clamp(options.abilityLevel, 1, table.Length) - 1];

    /// <summary>The number of one of several things, each as likely as its weight.</summary>
    public int OneOf(params Fix64[] weights) => PlayerAbility.GetRandomIndex(Context.Random(), weights);

    public override void GiveMana(Unit? ally, int amount)
    {
        // The cast has yet to empty the hero's own bar.
        if (ally == Doer && Doer.mana >= Doer.manaMax)
            Give<BuffManaAfterCast>(Doer, amount);
        else
            base.GiveMana(ally, amount);
    }
}
