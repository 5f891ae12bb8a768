/*
 * Clears red tiles and hits all enemies, while the passive hangs BuffUndertow on the hero, which
 * drains mana from whomever the hero's landed tiles strike.
 */
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using static DynamicTooltip.ValueMode;

public sealed class TritonActive() : ActiveSkill(RechargeSpeed.Slow, "SkillActiveDes", "_A1", nameof(damage), Percent)
{
    const int Tiles = 5;

    public int[] damage = InitSkillStats(20, 3);

    protected override void Cast(SkillCast cast)
    {
        // With fewer than 5 red tiles Draw returns them all, and with none Clear does nothing; the
        // hits below follow either way. Draw removes from the list it is given, here a fresh one
        // from TilesOf.
        cast.Clear(cast.Draw(Tiles, cast.TilesOf(TileElement.Red)));
        cast.Each(cast.Enemies.Everybody(), enemy => cast.Hit(enemy, cast[damage]));
    }
}

public sealed class TritonPassive() : PassiveSkill("_A1", nameof(mana))
{
    public int[] mana = InitSkillStats(60, 10);

    protected override void Cast(SkillCast cast) => cast.Give<BuffUndertow>(cast.Doer, cast[mana]);
}

/// <summary>Each of the bearer's tiles that lands takes mana from whom it hits.</summary>
public sealed class BuffUndertow : PassiveBuff
{
    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty)
    {
        // Null for damage that is no landed tile, which turns both lines below into no-ops.
        var pull = Blow.IsLandedTile(damageContext, damageProperty) ? this.ByBearer(context) : null;
        pull?.TakeMana(target, inc);
        return pull?.Shown;
    }
}
