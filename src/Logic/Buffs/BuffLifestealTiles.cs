using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Counts only the bearer's own part of a tile's damage.</summary>
public sealed class BuffLifestealTiles() : SkillBuff("LifestealTiles", "fangs", BenignType.Benign, 2)
{
    public override CombatEffect? OnBuffDealDamage(IAbilityContext context, Unit target, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (damageProperty.dmgType != DamageTypes.Tile || this.GetOwner(context) is not { } owner || owner.IsDead())
            return null;
        int heal = damageContext.GetDmg(owner) * inc / 100;
        return heal > 0 ? Fx.Heal(context, owner, owner, heal) : null;
    }
}
