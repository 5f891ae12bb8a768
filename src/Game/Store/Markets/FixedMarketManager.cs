using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>One market with fixed places. Whoever comes to show it gives it its status and its slots.</summary>
public sealed class FixedMarketManager
{
    public List<Slot>? slots;

    public FixedMarketPlace? FixedMarketPlace { get; private set; }
    public FixedMarketStatus? FixedMarketStatus { get; set; }

    public void Refresh(FixedMarketPlace? fixedMarketPlace) => FixedMarketPlace = fixedMarketPlace;
    public void Refresh() { }
    public Slot? GetSlotById(string? id) => slots?.Find(slot => slot.id == id);
    public bool IsNeedRefresh() => GetTimeToRefresh() <= TimeSpan.Zero;
    public TimeSpan GetTimeToRefresh() => FixedMarketStatus?.nextRefreshTime - ServerTime.Now ?? TimeSpan.Zero;
    public TimeSpan GetTimeToEnd() => FixedMarketPlace?.endTime - ServerTime.Now ?? TimeSpan.Zero;

    /// <summary>A place of the market as something for sale: the item whose turn it is.</summary>
    public sealed class Slot : IMarketItem
    {
        public string? id;
        public FixedMarketManager? fixedMarketManager;
        public FixedMarketSlot? fixedMarketSlot;
        public FixedMarketSlotStatus? fixedMarketSlotStatus;

        public Slot(FixedMarketManager? fixedMarketManager, string? id) => Refresh(fixedMarketManager, id);

        public void Refresh(FixedMarketManager? fixedMarketManager, string? id)
        {
            (this.fixedMarketManager, this.id) = (fixedMarketManager, id);
            fixedMarketSlotStatus = fixedMarketManager?.FixedMarketStatus?.listFixedMarketSlotStatus?.Find(status => status.id == id);
            if (fixedMarketSlotStatus == null)
                Log.Error("[AllFixedMarketManager] Invalid fixed market manager: " + id);
            else if (fixedMarketManager!.FixedMarketPlace?.slots is not { } places)
                Log.Error("[AllFixedMarketManager] Invalid market slot data: " + id);
            else
                fixedMarketSlot = places.Find(place => place.id == id);
        }

        /// <summary>The last one stays.</summary>
        public FixedMarketItem? GetCurrentItem() => fixedMarketSlot?.items is { } items && fixedMarketSlotStatus is { } status
            ? items.ElementAtOrDefault(Math.Min(status.currentItemIndex, items.Length - 1)) : null;

        public string? GetId() => id;
        public string? GetName() => GetItem()?.GetLootName();
        public LootData.Chest? GetItem() => GetCurrentItem()?.buy;
        public LootData.Chest? GetCost() => GetCurrentItem()?.cost;
        public OrvAssetSprite? GetSpriteAsset() => null;
        public StringParamLoc GetTooltipTitle() => "";
        public StringParamLoc GetTooltipDescription() => "";
        public string? GetMarketPlaceId() => fixedMarketManager?.FixedMarketPlace?.id;
        public int GetBonus() => 0;
        public LootData.Chest? GetItemWithBonus() => GetItem();
        public bool IsBought() => false;
        public bool IsDeal() => false;
        public bool IsHaveFirstTimeBonus() => false;
        public bool IsHaveTooltip() => false;
        public bool IsAvailable() => fixedMarketManager?.IsNeedRefresh() == false;
        public bool IsVIP() => fixedMarketSlot?.isVIP ?? false;
        public Rarity.Type GetRarity() => GetItem()?.GetLootRarity() ?? 0;
        public ResetMode GetStockResetMode() => fixedMarketSlot?.resetMode ?? ResetMode.None;
        public bool IsStockLimited() => (GetCurrentItem() ?? fixedMarketSlot?.items?.LastOrDefault())?.maxSellPerReset > 0;
        public TimeSpan? GetTimeLeft() => fixedMarketSlot?.showTimeLimit == true ? fixedMarketManager?.GetTimeToEnd() : null;

        /// <summary>-1 for no limit.</summary>
        public int GetRemainingStockCount() => GetCurrentItem() is not { } item ? 0 : item.maxSellPerReset == -1 ? -1
            : Math.Max(0, item.maxSellPerReset - GetStockResetMode() switch
            {
                ResetMode.None => fixedMarketSlotStatus!.numSellTotal,
                ResetMode.Reset or ResetMode.Rotate => fixedMarketSlotStatus!.numSellThisReset,
                _ => 0,
            });
    }
}
