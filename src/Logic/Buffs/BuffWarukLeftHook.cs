using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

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
        if (damageProperty.dmgType != DamageTypes.Tile || !Blow.HasLanded(damageContext) || --inc > 0)
            return null;
        inc = tilesBetween;
        int done = 0;
        return target.IsDead() || this.GetOwner(context) is not { } owner ? null
            : Fx.Damage.AbilitySingleTarget(context, owner, target, Fix64Util.Percent(damagePct), ref done);
    }
}
