using Orvane.Zarkona.MatchCombat;

public sealed class BuffDamageDealtUp() : SkillBuff("DamageDealtUp", "crossed-swords", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffPreDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty dmgProperty)
    {
        // What is handed on has been strengthened before.
        if (dmgProperty.dmgType != DamageTypes.DamageShare && context.IsDamageTypeMitigatable(dmgProperty.dmgType))
            Blow.Strengthen(damageContext, this.GetOwner(context), inc);
        return null;
    }
}
