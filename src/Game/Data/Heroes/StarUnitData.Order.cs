/*
 * Defines the order in which hero templates are listed. Compare settles the cheat monster first,
 * then CompareLoaded weighs the chosen key followed by tier, element, power and id. An exception
 * during that comparison is logged and counts as a tie.
 */
using Orvane.Util;

namespace Orvane.Zarkona;

public partial class StarUnitData
{
    const string CheatMonsterId = "CheatMonsterStarUnitData";

    /// <summary>
    /// Both ids must belong to loaded templates, because Compare reads unitID from each at once.
    /// </summary>
    public static int Compare(string id1, string id2, UnitComparison.SortMethod sortMethod) =>
        Compare(GetByTemplateID(id1)!, GetByTemplateID(id2)!, sortMethod);

    /// <summary>Below 0 when <paramref name="data1"/> comes first. The monster for trying things out is always last.</summary>
    public static int Compare(StarUnitData data1, StarUnitData data2, UnitComparison.SortMethod sortMethod)
    {
        bool isCheat1 = data1.unitID == CheatMonsterId, isCheat2 = data2.unitID == CheatMonsterId;
        // False sorts before true, so the ordinary hero gets -1 and comes first; two cheat
        // monsters tie.
        if (isCheat1 || isCheat2)
            return isCheat1.CompareTo(isCheat2);
        try
        {
            return CompareLoaded(data1, data2, sortMethod);
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning($"[StarUnitData] Compare Bad Data: {data1.unitID} {data2.unitID}\n{error.StackTrace}");
            CommonUtil.TraceLogError("Compare Bad Data", error);
            return 0;
        }
    }

    static int CompareLoaded(StarUnitData data1, StarUnitData data2, UnitComparison.SortMethod sortMethod)
    {
        if (sortMethod is UnitComparison.SortMethod.None or UnitComparison.SortMethod.Default)
            sortMethod = UnitComparison.SortMethod.Rarity;
        // The operands are swapped to put higher tiers first: Legendary against Common compares 0
        // with 3 and gives -1. Power is swapped likewise, while element rises.
        int byTier = data2.tier.CompareTo(data1.tier);
        int byElement = data1.element.CompareTo(data2.element);
        // Both heroes are measured at level 1. This runs for every sort method, so even a rarity
        // sort needs the stats table.
        int byPower = data2.GetCombatPower(1).CompareTo(data1.GetCombatPower(1));
        int first = sortMethod switch
        {
            UnitComparison.SortMethod.Power => byPower,
            UnitComparison.SortMethod.Element => byElement,
            _ => byTier,
        };
        // The chosen key may be tested twice, which changes nothing. The ordinal id comparison
        // keeps heroes with different ids from tying.
        return first != 0 ? first
            : byTier != 0 ? byTier
            : byElement != 0 ? byElement
            : byPower != 0 ? byPower
            : string.CompareOrdinal(data1.unitID, data2.unitID);
    }
}
