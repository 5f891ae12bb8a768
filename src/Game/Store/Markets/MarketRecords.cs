using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>A deal that lasts a day, a week or a month.</summary>
public sealed class LimitedPurchaseMarketPlaceData
{
    public int version = 1;
    public string? id;
    public DateTimeOffset start;
    public DateTimeOffset end;
    public LimitedPurchaseMarketPlaceItem[]? items;
}

public sealed class LimitedPurchaseMarketPlaceItem
{
    public const int MAX_DISPLAY_LIMIT = 5;

    public string? itemId;
    /// <summary>Purchases left.</summary>
    public int purchaseLimit;
    public LootData.Chest[]? contents;
    public ILimitedPurchaseMarketPlaceCost? cost;
}

/// <summary>What a player has bought of those deals.</summary>
public sealed class LimitedPurchaseMarketRecord
{
    public sealed class MarketRecordEntry
    {
        public string? id;
        public DateTimeOffset end;
        public MarketPurchasedEntry[]? purchased;
    }

    public sealed class MarketPurchasedEntry
    {
        public string? itemId;
        public int numPurchased;
    }

    public MarketRecordEntry[]? daily, weekly, monthly;

    /// <summary>The first entry of that deal decides.</summary>
    public int GetPurchaseCount(string limitedTimeMarketId, string itemId) =>
        Array.Find<MarketRecordEntry>([.. daily ?? [], .. weekly ?? [], .. monthly ?? []], deal => deal.id == limitedTimeMarketId)
            ?.purchased?.FirstOrDefault(item => item.itemId == itemId)?.numPurchased ?? 0;
}

public enum FixedMarketPlaceType { PvP = 0, Event = 1, General = 2, DustMonthly = 3 }

/// <summary>A market whose places each sell their items one after another.</summary>
public class FixedMarketPlace
{
    public string? id;
    public FixedMarketPlaceType type;
    public DateTimeOffset startTime;
    public DateTimeOffset endTime;
    public StringParamLoc? msg;
    public List<FixedMarketSlot>? slots;

    public FixedMarketPlace() { }

    /// <summary>For the tools that write the game's data; in the game only the server says what a market holds.</summary>
    public FixedMarketPlace(DateTimeOffset startTime, DateTimeOffset endTime, StringParamLoc? msg, List<FixedMarketSlot>? slots)
    {
        if (ExporterUtil.IsExporter())
            (this.startTime, this.endTime, this.msg, this.slots) = (startTime, endTime, msg, slots);
    }
}

public sealed class DustMarketData() : FixedMarketPlace(Engine.Device.Clock.GetLocalNow(), Engine.Device.Clock.GetLocalNow(), null, null);

public sealed class FixedMarketSlot
{
    public enum ResetCycle { None = 0, Daily = 1, Monthly = 2 }

    public string? id;
    public FixedMarketItem[]? items;
    public bool isVIP;
    public bool showTimeLimit;
    public ResetMode resetMode;
    public int resetOverride;
}

public sealed class FixedMarketItem : MarketPlaceItem
{
    /// <summary>-1 for no limit.</summary>
    public int maxSellPerReset = -1;
    public int numSellForNextItem = -1;
}

/// <summary>Something of which only the id is known.</summary>
public sealed class MarketItemGeneric(string? id) : IMarketItem
{
    public string? GetId() => id;
    public string? GetName() => null;
    public LootData.Chest? GetItem() => null;
    public LootData.Chest? GetCost() => null;
    public OrvAssetSprite? GetSpriteAsset() => null;
    public StringParamLoc GetTooltipTitle() => "";
    public StringParamLoc GetTooltipDescription() => "";
}
