/*
 * The active shields the living ally with the least share of life. The passive's buff notes landed
 * hits in one flag, which the start of a turn reads and then clears.
 */
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class OmomoActive() : ActiveSkill(RechargeSpeed.Average, "SkillActiveDes", "_A1", nameof(shield), Percent)
{
    public int[] shield = InitSkillStats(355, 36);

    protected override void Cast(SkillCast cast) => cast.Shield(cast.Allies.Everybody().Weakest(), cast[shield]);
}

public sealed class OmomoPassive() : PassiveSkill("_A1", nameof(heal), Percent)
{
    public int[] heal = InitSkillStats(40, 4);

    protected override void Cast(SkillCast cast) => cast.Give<BuffUndisturbed>(cast.Doer, cast[heal]);
}

/// <summary>Rewards the bearer at the start of a turn when nothing has hit it since the last one.</summary>
public sealed class BuffUndisturbed : PassiveBuff
{
    const int Mana = 600;

    /// <summary>
    /// True once a hit has landed since the last start of a turn.
    /// </summary>
    bool wasHit;

    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        // Or-ing keeps an earlier hit on record when a later one misses.
        wasHit |= Blow.HasLanded(damageContext);
        return null;
    }

    public override CombatEffect? OnBuffStartTurn(IAbilityContext context)
    {
        // Reads the flag before the next line resets it; null here skips heal, mana and show
        // alike.
        var nap = wasHit ? null : this.ByBearer(context);
        wasHit = false;
        if (nap?.Doer.IsBelow(percentOfLife: 100) == true)
            nap.Heal(nap.Doer, inc);
        // Mana comes even at full life, when the heal is left out.
        nap?.GiveMana(nap.Doer, Mana);
        return nap?.Shown;
    }
}
