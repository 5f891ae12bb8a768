using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Every so many of the bearer's tiles that land, a punch follows. The main number counts down to it.</summary>
public sealed class BuffWarukLeftHook() : PassiveBuff("WarukLeftHook", "boxing-glove-surprise")
{
    int tilesBetween;
    int damagePct;

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        DictionaryUtil.ParseOptional(parameters, "damagePct", ref damagePct);
        tilesBetween = inc;
    }

    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (!Blow.IsLandedTile(damageContext, damageProperty) || --inc > 0)
            return null;
        inc = tilesBetween;
        var hook = this.ByBearer(context);
        hook?.Hit(target, damagePct);
        return hook?.Shown;
    }
}
