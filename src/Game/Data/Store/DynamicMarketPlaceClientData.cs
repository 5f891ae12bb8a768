/*
 * Maps arena tiers to numbers of deals through a table whose index 0 is tier 1, and searches it
 * the other way for the tier that opens a deal.
 */
namespace Orvane.Zarkona.DynamicMarket;

/// <summary>How many daily deals each arena opens.</summary>
public sealed class DynamicMarketPlaceClientData
{
    public int[]? numSlotsByArenaTier;

    public static DynamicMarketPlaceClientData? GetData() => StaticDataService.GetInstanceModel<DynamicMarketClientDataModel>()?.data;

    /// <summary>
    /// Tiers outside the table take its nearest end: with [2, 3, 5], tier 0 gives 2 and tier 9
    /// gives 5.
    /// </summary>
    public int GetNumSlots(int arenaTier) =>
        numSlotsByArenaTier is { Length: > 0 } table ? table[Math.Clamp(arenaTier - 1, 0, table.Length - 1)] : 0;

    /// <summary>The first arena that opens this deal, or -1.</summary>
    public int GetSlotUnlockArenaTier(int slotIndex) =>
        Array.FindIndex(numSlotsByArenaTier ?? [], count => count > slotIndex) is >= 0 and var index ? index + 1 : -1;
}

public sealed class DynamicMarketClientDataModel : StaticDataModel<DynamicMarketPlaceClientData?>
{
    public override void Reset() => data = null;
}
