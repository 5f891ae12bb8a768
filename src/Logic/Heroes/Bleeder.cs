/*
 * Hits two random enemies and leaves them bleeding; the passive lets its bearer drink from the
 * damage it deals.
 */
using Orvane.Zarkona.MatchCombat;
using static DynamicTooltip.ValueMode;

public sealed class BleederActive() : ActiveSkill(RechargeSpeed.Fastest, "SkillActiveDes", "_A1", nameof(damage), Percent, "_B1", nameof(bleeding), Percent)
{
    public int[] damage = InitSkillStats(57, 6);
    public int[] bleeding = InitSkillStats(41, 4);

    protected override void Cast(SkillCast cast) => cast.Each(cast.RandomEnemies(2), enemy =>
    {
        cast.Hit(enemy, cast[damage]);
        // The percentage becomes an amount here, at the cast, so the buff carries a fixed number.
        cast.Give<BuffBleed>(enemy, cast.Amount(cast[bleeding]));
    });
}

public sealed class BleederPassive() : PassiveSkill("_A1", nameof(share), Percent)
{
    public int[] share = InitSkillStats(20, 4);

    protected override void Cast(SkillCast cast) => cast.Give<BuffFinePalate>(cast.Doer, cast[share]);
}

/// <summary>
/// Has a text and an icon, so it is shown, yet like other passives it cannot be dispelled.
/// </summary>
public sealed class BuffFinePalate() : PassiveBuff("LifestealTiles", "wine-glass")
{
    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty) =>
        this.Drink(context, damageContext, damageProperty, inc);
}
