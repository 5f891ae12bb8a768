/*
 * Turns a rating number into two percentage bonuses on the owner, for defence and mana charge
 * speed, which stay on while the buff is enabled. InitWithParameters reads the rating;
 * OnBuffActivate looks up both multipliers and applies them through OnBuffEnabled, and the disable
 * and deactivate hooks take them off again. These paths share isBonusAdded, so a second enable or
 * disable in a row changes nothing.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;

/// <summary>Raises a computer-led hero's defence and mana speed with the opponent's rating.</summary>
public sealed class BuffMMRSystemStatsUp : Buff
{
    public int mmr;
    public Fix64 defBonusMul;
    public Fix64 manaBonusMul;
    public bool isBonusAdded;

    public override void InitWithParameters(IDictionary<string, object?>? parameters)
    {
        base.InitWithParameters(parameters);
        DictionaryUtil.ParseOptional(parameters, "mmr", ref mmr);
    }

    public void InitBonusMul(int mmr)
    {
        var settings = CombatAISettingsData.GetSettings();
        defBonusMul = Fix64Util.LinearInterpolatePoints(settings.bonusDefenseByMMR, mmr, true);
        manaBonusMul = Fix64Util.LinearInterpolatePoints(settings.bonusManaSpeedByMMR, mmr, true);
    }

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        // Only now, so that the buff's own arrival replaces nothing.
        isDispellable = isSilencable = false;
        stackingBehavior = StackingBehavior.ReplaceGroup;
        // BuffManager puts such a buff to sleep when its owner dies and wakes it on revival,
        // instead of removing it.
        onDeathAction = OnDeathAction.Disable;
        benignType = BenignType.Benign;
        buffGroup = "BUFF_MMR_SYSTEM_DEF_UP";
        InitBonusMul(mmr);
        return OnBuffEnabled(context);
    }

    public override CombatEffect? OnBuffDeactivate(IAbilityContext context, DeactivateReason reason) => OnBuffDisabled(context);

    public override CombatEffect? OnBuffEnabled(IAbilityContext context)
    {
        if (!isBonusAdded)
            AddBonus(context, 1);
        isBonusAdded = true;
        return null;
    }

    public override CombatEffect? OnBuffDisabled(IAbilityContext context)
    {
        if (isBonusAdded)
            AddBonus(context, -1);
        isBonusAdded = false;
        return null;
    }

    /// <summary>
    /// The same multipliers are added and later subtracted, so they must not change while
    /// isBonusAdded is true.
    /// </summary>
    void AddBonus(IAbilityContext context, int sign)
    {
        if (this.GetOwner(context) is not { } owner)
            return;
        owner.defense.additivePercentage += sign * defBonusMul;
        owner.manaChargeSpeed.additivePercentage += sign * manaBonusMul;
    }
}
