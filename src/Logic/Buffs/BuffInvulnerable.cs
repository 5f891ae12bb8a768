using Orvane.Zarkona.MatchCombat;

public sealed class BuffInvulnerable : SkillBuff
{
    // The computer player looks for this group when it weighs its swaps.
    public BuffInvulnerable() : base("Invulnerable", "turtle-shell", BenignType.Benign, 2) => buffGroup = "Invulnerable";

    public override Sight Arrival => Sight.Shield;

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (damageProperty.dmgType != DamageTypes.System)
            damageContext.SetDmg(0, "INVULNERABLE");
        return null;
    }
}
