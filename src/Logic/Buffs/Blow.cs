using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Questions that several buffs ask about a blow, and the answers that several give to one.</summary>
public static class Blow
{
    public static bool IsSkill(DamageTypes type) => type is >= DamageTypes.Ability and <= DamageTypes.AbilityTrueNotMitigatable;

    /// <summary>Neither missed nor dodged. A blow that a shield stopped has landed all the same.</summary>
    public static bool HasLanded(IDamageContext damage)
    {
        if (damage.GetOriginalDmg() < 1)
            return false;
        var log = damage.GetConsolidatedDamageLog();
        for (int i = 0; i < log.Count; i++)
            if (log[i].reason is "miss" or "dodge")
                return false;
        return true;
    }

    /// <summary>Several heroes can stand behind one tile: this one put most into it. The fallen count only when asked for.</summary>
    public static Unit? GetStriker(IDamageContext damage, bool isAlive)
    {
        Unit? striker = null;
        var attackers = damage.GetAttackers();
        for (int i = 0; i < attackers.Count; i++)
            if (!(isAlive && attackers[i].IsDead()) && (striker == null || damage.GetOriginalDmg(attackers[i]) > damage.GetOriginalDmg(striker)))
                striker = attackers[i];
        return striker;
    }

    /// <summary>Changes only what this attacker puts into the blow.</summary>
    public static void Strengthen(IDamageContext damage, Unit? attacker, int percent)
    {
        if (attacker != null)
            damage.UpdateDmg(attacker, damage.GetDmg(attacker) * Fix64Util.Percent(100 + percent), "DAMAGE_UP");
    }

    /// <summary>Strikes back at whoever hit the buff's owner by tile or skill. The answer itself is never answered.</summary>
    public static CombatEffect? Answer(this Buff buff, IAbilityContext context, IDamageContext damage, DamageProperty property, int percent)
    {
        if (property.dmgType != DamageTypes.Tile && !IsSkill(property.dmgType) || !HasLanded(damage))
            return null;
        if (buff.GetOwner(context) is not { } owner || owner.IsDead() || GetStriker(damage, isAlive: true) is not { } striker)
            return null;
        int done = 0;
        return Fx.Damage.AbilityCustom(context, owner, striker, Fix64Util.Percent(percent), ref done, damageType: DamageTypes.Counterattack);
    }

    /// <summary>Hands a part of a blow on to somebody else. It has been through the defence already and is never handed on again.</summary>
    public static CombatEffect? HandOn(IAbilityContext context, IDamageContext damage, Unit to, int amount) =>
        amount > 0 && !to.IsDead() && GetStriker(damage, isAlive: false) is { } striker
            ? new CombatEffectDamage(context, to, DamageContext.Create(striker, amount), DamageTypes.DamageShare, null)
            : null;
}
