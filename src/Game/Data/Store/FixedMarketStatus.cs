/*
 * Plain nested records without logic: markets hold slots, and slots hold an item index and two
 * sale counters. Both lists may be null, so check before walking them.
 */
namespace Orvane.Mordrel.Market;

/// <summary>What each of the markets with fixed places offers now.</summary>
public sealed class AllFixedMarketStatus
{
    public List<FixedMarketStatus>? listFixedMarketStatus;
}

public sealed class FixedMarketStatus
{
    public string? id;
    public List<FixedMarketSlotStatus>? listFixedMarketSlotStatus;
    public DateTimeOffset nextRefreshTime;
}

public sealed class FixedMarketSlotStatus
{
    public string? id;
    public int currentItemIndex;
    public int numSellThisReset;
    public int numSellTotal;
}
