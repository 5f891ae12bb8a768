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

    public static bool IsLandedTile(IDamageContext damage, DamageProperty property) => property.dmgType == DamageTypes.Tile && HasLanded(damage);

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

    /// <summary>Strengthens whatever the buff's owner deals. What is handed on has been strengthened before.</summary>
    public static CombatEffect? StrengthenAny(this Buff buff, IAbilityContext context, IDamageContext damage, DamageProperty property, int percent)
    {
        if (property.dmgType != DamageTypes.DamageShare && context.IsDamageTypeMitigatable(property.dmgType))
            Strengthen(damage, buff.GetOwner(context), percent);
        return null;
    }

    /// <summary>Makes a blow smaller, at most until nothing is left of it. There is nothing to show.</summary>
    public static CombatEffect? Soften(IAbilityContext context, IDamageContext damage, DamageProperty property, int percent)
    {
        if (context.IsDamageTypeMitigatable(property.dmgType))
            damage.MulDmg(Fix64Util.Percent(Math.Max(0, 100 - percent)), "DAMAGE_REDUCTION");
        return null;
    }

    /// <summary>Leaves 1 life of a blow that would fell the buff's owner, and answers whether it was such a blow.</summary>
    public static bool Survive(this Buff buff, IAbilityContext context, IDamageContext damage)
    {
        if (buff.GetOwner(context) is not { } owner || owner.IsDead() || damage.GetDmg() < owner.life)
            return false;
        damage.SetDmg(owner.life - 1, "NOT_TODAY");
        return true;
    }

    /// <summary>Heals the buff's owner by a share of its own part of a tile's damage.</summary>
    public static CombatEffect? Drink(this Buff buff, IAbilityContext context, IDamageContext damage, DamageProperty property, int percent)
    {
        if (property.dmgType != DamageTypes.Tile || buff.GetOwner(context) is not { } owner || owner.IsDead())
            return null;
        int heal = damage.GetDmg(owner) * percent / 100;
        return heal > 0 ? Fx.Heal(context, owner, owner, heal) : null;
    }

    /// <summary>Strikes back at whoever hit the buff's owner by tile or skill. The answer itself is never answered.</summary>
    public static CombatEffect? Answer(this Buff buff, IAbilityContext context, IDamageContext damage, DamageProperty property, int percent)
    {
        if (property.dmgType != DamageTypes.Tile && !IsSkill(property.dmgType) || !HasLanded(damage))
            return null;
        if (buff.GetOwner(context) is not { } owner || owner.IsDead() || GetStriker(damage, isAlive: true) is not { } striker)
            return null;
        int done = 0;
        var answer = Fx.Damage.AbilityCustom(context, owner, striker, Fix64Util.Percent(percent), ref done, damageType: DamageTypes.Counterattack);
        return Sight.Blow.Thrown(context, owner, striker, answer, isHeard: false);
    }

    /// <summary>Hands a part of a blow on to somebody else. It has been through the defence already and is never handed on again.</summary>
    public static CombatEffect? HandOn(IAbilityContext context, IDamageContext damage, Unit to, int amount) =>
        amount > 0 && !to.IsDead() && GetStriker(damage, isAlive: false) is { } striker
            ? new CombatEffectDamage(context, to, DamageContext.Create(striker, amount), DamageTypes.DamageShare, null)
            : null;
}
