/*
 * The active hits the living enemies and sets a scorch on each. The passive gives the doer a buff
 * that raises its attack, step by step, as tiles land on it.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class PeleActive() : ActiveSkill(RechargeSpeed.Slow, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(fire), Percent)
{
    public int[] damage = InitSkillStats(60, 6);
    public int[] fire = InitSkillStats(17, 2);

    /// <summary>
    /// Gives the hits and the harmful effects of this cast the look of fire.
    /// </summary>
    protected override Sight Manner => Sight.Fire;

    protected override void Cast(SkillCast cast) => cast.Each(cast.Enemies.Everybody(), enemy =>
    {
        cast.Hit(enemy, cast[damage]);
        // Amount turns the percentage into points of the doer's attack now. An enemy felled by the
        // hit gets no scorch, as Give passes over the fallen.
        cast.Give<BuffScorch>(enemy, cast.Amount(cast[fire]));
    });
}

public sealed class PelePassive() : PassiveSkill("_A1", nameof(most), Percent)
{
    public int[] most = InitSkillStats(24, 4);

    protected override void Cast(SkillCast cast) => cast.Give<BuffOldTemper>(cast.Doer, cast[most]);
}

/// <summary>Each tile that hits the bearer makes its attack stronger. The main number grows up to the one that it was given.</summary>
public sealed class BuffOldTemper : StatBuff
{
    const int EachTile = 3;

    /// <summary>
    /// The ceiling for inc, not the bonus in force.
    /// </summary>
    int most;

    public BuffOldTemper() : base("AttackUpPermanentDes", "burning-eye", BenignType.Benign, PERMANENT_TURNS) => OutlastEverything();

    /// <summary>
    /// Sends the given number to the ceiling, leaving inc free to grow.
    /// </summary>
    protected override void ReadInc(IDictionary<string, object?>? parameters) => DictionaryUtil.ParseOptional(parameters, "inc", ref most);

    protected override void Change(Unit owner, int sign) => owner.attack.additivePercentage += sign * Share;

    public override CombatEffect? OnBuffTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!Blow.IsLandedTile(damageContext, damageProperty) || this.GetOwner(context) is not { } owner)
            return null;
        // Takes the old bonus off before inc changes and puts the new one on after, or the attack
        // would keep a remainder.
        Change(owner, -1);
        // With a ceiling of 28, 27 grows to 28 and stays there.
        inc = Math.Min(most, inc + EachTile);
        Change(owner, 1);
        return null;
    }
}
