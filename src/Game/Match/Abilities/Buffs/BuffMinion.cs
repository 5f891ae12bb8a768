/*
 * Adds flat attack and defence to the owner and takes hits on its own health before they reach the
 * owner. OnBuffActivate sets the health, applies the bonuses and may add a child buff;
 * OnBuffDeactivate takes the bonuses off and removes the child. In between, OnBuffPreTakeDamage
 * gets the split from CalculateDamageMitigation, writes the rest back to the damage context and
 * removes the minion when its health runs out. Subclasses can change the split or react to it
 * through the two virtual methods.
 */
using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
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

    public BuffMinion()
    {
        benignType = BenignType.Benign;
        // BuffManager inserts a buff ahead of the last one with a higher number, so this decides
        // which buffs see a hit before the minion reduces it.
        buffPriority = 20002;
        buffDescription = "Buff/MinionDes";
        buffDesKeyToName = InitBuffDesKeyNames("_X1", nameof(currentHealth), "_X2", nameof(maxHealth));
    }

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        DictionaryUtil.ParseOptional(parameters, "hp", ref hp);
        DictionaryUtil.ParseOptional(parameters, "atk", ref atk);
        DictionaryUtil.ParseOptional(parameters, "def", ref def);
        DictionaryUtil.ParseOptional(parameters, "childBuffId", ref childBuffId);
        DictionaryUtil.ParseOptional(parameters, "minionType", ref minionType);
        if (parameters != null && parameters.TryGetValue("childBuffData", out var child))
            childBuffData = child as BuffData;
        if (parameters != null && parameters.TryGetValue("iconPrefab", out var icon))
            iconPrefab = icon as OrvAssetPrefab;
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        if (this.GetOwner(context) is not { } owner)
            return null;
        CombatEffect? childAdded = null;
        if (childBuffData != null)
        {
            // The granted buff lives exactly as long as the minion.
            childBuffData.SetIsDispellable(false);
            childBuffData.SetIsSilencable(false);
            childBuffData.SetMaxTurns(PERMANENT_TURNS);
            // The id goes in by ref because OnBuffDeactivate later removes the child by it.
            childAdded = Fx.Buff.Add(context, ref childBuffId, childBuffData, owner, this.GetCaster(context));
        }
        // Must run before the health is set below. The result is rounded up, so hp 5 with a
        // multiplier of 1.5 gives 8; a multiplier of zero or less leaves hp as it is.
        if (owner.minionHPMul > Fix64.Zero)
            hp = Fix64Util.CeilToInt(hp * owner.minionHPMul);
        currentHealth = maxHealth = hp;
        owner.attack.flatBonus += atk;
        owner.defense.flatBonus += def;
        return childAdded;
    }

    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason)
    {
        if (this.GetOwner(context) is not { } owner)
            return null;
        // Subtracts the present atk and def, so code that changes either on a living minion must
        // adjust the owner's bonus as well.
        owner.attack.flatBonus -= atk;
        owner.defense.flatBonus -= def;
        return childBuffId == 0 ? null : Fx.Buff.Remove(context, owner, childBuffId, reason);
    }

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        // Both checks must allow the damage type; otherwise the hit passes on in full and the
        // minion loses no health.
        if (this.GetOwner(context) is not { } owner
            || !context.IsDamageTypeMitigatable(damageProperty.dmgType) || !context.IsDamageTypeMitigatableByMinion(damageProperty.dmgType))
            return null;

        int incoming = damageContext.GetDmg();
        int healthBefore = currentHealth;
        // Has to come before SetDmg, since the split is worked out from the damage still in the
        // context.
        var result = CalculateDamageMitigation(context, damageProperty.damageSource, damageProperty.dmgType, damageContext);
        currentHealth -= result.minionHealthDamage;
        damageContext.SetDmg(result.newMitigatedDamage, DamageContext.DAMAGE_REASON_MINION);
        CombatTrace.Write(
            $"  BuffMinion on {ownerId}({owner.unitTemplateId}) IncDmg: {incoming} vs Shield: {healthBefore} " +
            $" NewDmg: {result.newMitigatedDamage} vs NewShield: {currentHealth}");

        var shown = new CombatEffectSequence();
        shown.Add(Fx.Visual.ModifyMinionHealth(owner, uuid, -result.minionHealthDamage));
        shown.Add(OnBuffPreTakeDamagePostDamageMitigation(context, damageProperty.damageSource, damageProperty.dmgType, damageContext, result));
        // Comes last, so the subclass hook above still runs while a depleted minion is in place.
        if (currentHealth < 1)
            shown.Add(Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted));
        return shown;
    }

    public override OrvAssetPrefab? GetIconPrefab() => iconPrefab;

    /// <summary>How a hit is split between the minion and its owner.</summary>
    public virtual DamageMitigationResult CalculateDamageMitigation(IAbilityContext context,
        TileElement damageSource, DamageTypes damageType, IDamageContext damageContext)
    {
        // Negative damage counts as 0, so a hit cannot raise the minion's health.
        int incoming = Math.Max(0, damageContext.GetDmg());
        // With 4 health left, a hit of 10 is split into 4 for the minion and 6 for the owner; a
        // hit of 3 is soaked whole and leaves 0.
        int soaked = Math.Min(incoming, currentHealth);
        return new(soaked, incoming - soaked);
    }

    /// <summary>
    /// By now the health and the context's damage have both been changed, so the figures of the
    /// split come in the result. It is called even when nothing was soaked.
    /// </summary>
    public virtual CombatEffect? OnBuffPreTakeDamagePostDamageMitigation(IAbilityContext context, TileElement damageSource, DamageTypes damageType,
        IDamageContext damageContext, DamageMitigationResult minionMitigiationResult) => null;
}
