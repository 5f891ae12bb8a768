/*
 * Softens the blows against a team the more of its heroes have fallen. The master buff, when
 * activated, gives each standing unit of its owner's team a buff of its own. That one notes how
 * many heroes stand at its activation and, before damage is taken, compares this with how many
 * stand now.
 */
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.MatchCombat.CombatEffectLibrary;
using Orvane.Zarkona.Model;

/// <summary>Gives its owner's whole team a <see cref="BuffTutorialDeathPrevention"/>.</summary>
public sealed class BuffTutorialDeathPreventionMaster : BuffTutorialBase
{
    public override CombatEffect? OnBuffActivate(IAbilityContext context) =>
        Fx.Control.Parallel(Array.ConvertAll(context.GetGame().GetTeamByUnitCombatId(ownerId)!.GetAllUnits(true), hero =>
            Give<BuffTutorialDeathPrevention>(context, hero, this.GetOwner(context), "isDispellable", false, "isSilencable", false, "maxTurns", -1)));
}

/// <summary>The more heroes a newcomer has lost, the less the others take.</summary>
public sealed class BuffTutorialDeathPrevention : BuffTutorialBase
{
    public int numUnits;

    public BuffTutorialDeathPrevention() => (stackingBehavior, buffGroup) = (StackingBehavior.ReplaceGroup, nameof(BuffTutorialDeathPrevention));

    public override CombatEffect? OnBuffActivate(IAbilityContext context)
    {
        numUnits = CountStanding(context);
        return null;
    }

    public override CombatEffect? OnBuffPreTakeDamage(IAbilityContext context, IDamageContext damageContext, DamageProperty damageProperty)
    {
        int lost = numUnits - CountStanding(context);
        // Whole-number fifths of the first count: of 5 heroes, 1 lost cuts 25 percent, 2 cut 35, 3
        // cut 50 and 4 cut 66.
        int cut = lost == 0 ? 0 : lost * 5 <= numUnits ? 25 : lost * 5 <= numUnits * 2 ? 35 : lost * 5 <= numUnits * 3 ? 50 : 66;
        // System damage keeps its full weight.
        if (damageProperty.dmgType != DamageTypes.System)
            damageContext.MulDmg(Fix64.One - Fix64Util.Percent(cut), "TutorialDeathPrevention");
        return null;
    }

    int CountStanding(IAbilityContext context) => context.GetGame().GetTeamByUnitCombatId(ownerId)!.GetHeroes(true).Count;
}
