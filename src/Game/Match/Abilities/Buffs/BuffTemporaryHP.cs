/*
 * Soaks up damage for the buff's owner from a pool that is filled on activation and drained before
 * life is touched. OnBuffActivate hands the configured starting amount to AddTemporaryHP, and
 * OnBuffPreTakeDamage spends the pool and passes on what it could not cover. Once the pool is
 * empty, the buff asks for its own removal.
 */
using Orvane;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;

/// <summary>Hit points on top of the owner's life. They take damage of every kind, before life does.</summary>
public sealed class BuffTemporaryHP : Buff
{
    public int startingTempHP;
    public int maxTempHP;
    public int tempHPLeft;

    public BuffTemporaryHP()
    {
        buffName = "TemporaryHP";
        buffDescription = "Buff/TempHP";
        buffDesKeyToName = InitBuffDesKeyNames("_X1", nameof(tempHPLeft), "_X2", nameof(maxTempHP));
        benignType = BenignType.Benign;
        stackingBehavior = StackingBehavior.ReplaceGroup;
        buffGroup = "TemporaryHP";
        buffPriority = 30000;
    }

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        DictionaryUtil.ParseOptional(parameters, "startingTempHP", ref startingTempHP);
    }

    /// <summary>
    /// Raises cap and pool by the same amount, so points already lost stay lost: 20 of 100 with a
    /// bonus of 50 becomes 70 of 150. The cap must not end up below zero, or Math.Clamp throws.
    /// </summary>
    public CombatEffect? AddTemporaryHP(IAbilityContext context, int bonus)
    {
        maxTempHP += bonus;
        tempHPLeft = Math.Clamp(tempHPLeft + bonus, 0, maxTempHP);
        return null;
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context) =>
        this.GetOwner(context) == null ? null : AddTemporaryHP(context, startingTempHP);

    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason)
    {
        tempHPLeft = 0;
        return null;
    }

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        if (this.GetOwner(context) is not { } owner)
            return null;
        // Negative damage counts as zero, so it cannot refill the pool.
        int incoming = Math.Max(0, damageContext.GetDmg());
        int before = tempHPLeft;
        tempHPLeft = Math.Clamp(tempHPLeft - incoming, 0, maxTempHP);
        // Subtracts only what the pool really lost: 30 against 20 leaves 10 damage and an empty
        // pool.
        int left = incoming - (before - tempHPLeft);
        damageContext.SetDmg(left, DamageContext.DAMAGE_REASON_TEMP_HP);
        CombatTrace.Write(
            $"  BuffTemporaryHP on {ownerId}({owner.unitTemplateId}) IncDmg: {incoming} vs TempHP: {before}  NewDmg: {left} vs NewTempHP: {tempHPLeft}");
        return tempHPLeft < 1 ? Fx.Buff.Remove(context, owner, uuid, DeactivateReason.Depleted) : null;
    }

    public override OrvAssetPrefab GetIconPrefab() => new(IconBundle, "BuffIconCounterattack");
}
