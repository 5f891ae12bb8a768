using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

public sealed class BuffDamageTakenReduction() : SkillBuff("DamageTakenReduction", "checked-shield", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (context.IsDamageTypeMitigatable(damageProperty.dmgType))
            damageContext.MulDmg(Fix64Util.Percent(100 - inc), "DAMAGE_REDUCTION");
        return null;
    }
}
