using Orvane;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

/// <summary>A summoned companion: adds attack and defence to its owner and soaks damage with its own health.</summary>
public class BuffMinion : Buff
{
    public record struct DamageMitigationResult(int minionHealthDamage, int newMitigatedDamage);

    public string? minionType;
    public int hp = 1;
    public int atk = 1;
    public int def;
    /// <summary>The buff that the minion grants its owner; 0 for none.</summary>
    public uint childBuffId;
    public BuffData? childBuffData;
    public int currentHealth;
    public int maxHealth;
    public OrvAssetPrefab? iconPrefab;

    public virtual DamageMitigationResult CalculateDamageMitigation(IAbilityContext context, TileElement damageSource, DamageTypes damageType, IDamageContext damageContext) =>
        throw new NotImplementedException();

    public virtual CombatEffect? OnBuffPreTakeDamagePostDamageMitigation(IAbilityContext context, TileElement damageSource, DamageTypes damageType,
        IDamageContext damageContext, DamageMitigationResult minionMitigiationResult) => null;
}
