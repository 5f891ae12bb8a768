using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Three markets with one deal each, of the day, the week and the month. They are empty until somebody asks for a refresh.</summary>
public sealed class LimitedPurchaseDataManager : SceneSingleton<LimitedPurchaseDataManager>
{
    public MarketPlaceData DailyData { get; } = new(MarketPlaceData.Type.Daily);
    public MarketPlaceData WeeklyData { get; } = new(MarketPlaceData.Type.Weekly);
    public MarketPlaceData MonthlyData { get; } = new(MarketPlaceData.Type.Monthly);

    public MarketPlaceData? GetMarketPlace(MarketPlaceData.Type dealType) => dealType switch
    {
        MarketPlaceData.Type.Daily => DailyData,
        MarketPlaceData.Type.Weekly => WeeklyData,
        MarketPlaceData.Type.Monthly => MonthlyData,
        _ => null,
    };

    /// <summary>One market and its present deal.</summary>
    public sealed class MarketPlaceData(MarketPlaceData.Type dealType_)
    {
        public enum Type { Daily = 0, Weekly = 1, Monthly = 2 }

        const string Function = "FixedMarketEvent";

        LimitedPurchaseMarketPlaceData? currentData_;
        IMarketItem[] marketItemsForDeals_ = [];
        Action? OnRefreshDone;
        bool isRefreshing_;

        public bool IsCurrent => currentData_ != null && TimeToRefresh > TimeSpan.Zero;
        public TimeSpan TimeToRefresh => currentData_?.end - ServerTime.Now ?? TimeSpan.FromDays(30);
        public string MarketId => currentData_?.id ?? "";
        public DateTimeOffset? DealStart => currentData_?.start;
        public int MarketItemCount => Items.Length;

        LimitedPurchaseMarketPlaceItem[] Items => currentData_?.items ?? [];

        public IMarketItem? GetMarketItemByIndex(int i) => marketItemsForDeals_.ElementAtOrDefault(i);
        public LootData.Chest? GetMarketItemCost(int i) => GetMarketItemByIndex(i)?.GetCost();
        public bool IsHaveAnyPurchaseLeft() => Items.Any(static item => item.purchaseLimit > 0);

        /// <summary>The server counts the limit itself down.</summary>
        public int GetPurchaseLeft(int i) => GetPurchaseLimit(i);
        public int GetPurchaseLimit(int i) => Items.ElementAtOrDefault(i)?.purchaseLimit ?? 0;
        public int GetPurchaseCount(int i) => 0;
        public int GetPurchasedSubItemCount(int i) => Items.ElementAtOrDefault(i)?.contents?.Length ?? 0;
        public LootData.Chest? GetPurchasedSubItem(int i, int slot) => Items.ElementAtOrDefault(i)?.contents?.ElementAtOrDefault(slot);

        public string GetDealTypeString() =>
            Enum.IsDefined(dealType_) ? dealType_.ToString().ToLowerInvariant() : throw new InvalidOperationException($"Unexpected deal type: {dealType_}");

        /// <summary>All who ask while a refresh is under way share its answer.</summary>
        public void RequestRefresh(Action? onDone)
        {
            OnRefreshDone += onDone;
            if (isRefreshing_)
                return;
            OrvDebug.Log("[LimitedPurchaseDataManager] Refreshing Deals");
            isRefreshing_ = true;
            ServerAction.Send(Function, "ListLimitedTimeDeals", new() { ["dealType"] = GetDealTypeString() }, (_, reply) =>
            {
                if (reply != null && !reply.ContainsKey("upToDate") && reply.ContainsKey("currentData"))
                    Hold(Reply.Record<LimitedPurchaseMarketPlaceData>(reply, "currentData"));
                (var waiting, OnRefreshDone, isRefreshing_) = (OnRefreshDone, null, false);
                waiting?.Invoke();
            }, isLoadingIcon: true);
        }

        /// <param name="onDone">Gets no loot when the purchase has failed.</param>
        /// <param name="onError">For a failure that has no name.</param>
        public void Purchase(string itemId, Action<LootData.Chest[]?>? onDone, Action<Exception>? onError)
        {
            OrvDebug.Log($"[LimitedPurchaseDataManager] Purchasing from market {GetDealTypeString()}: {itemId}");
            OrvRestAPI.InvokeRestAPI(Function,
                new() { ["action"] = "BuyLimitedTimeDeals", ["dealType"] = GetDealTypeString(), ["deal"] = MarketId, ["item"] = itemId }, (error, reply) =>
                {
                    if (error == "")
                    {
                        onError?.Invoke(new InvalidOperationException(error));
                        return;
                    }
                    if (error != null)
                        OrvRestAPI.HandleTypicalErrors(error);
                    else
                        Reply.UpdatePlayer(reply);
                    onDone?.Invoke(error == null ? Reply.Record<LootData.Chest[]>(reply, "lootGranted") : null);
                }, isLoadingIcon: true, mode: OrvRestAPI.Mode.Queue);
        }

        /// <summary>Without a deal it is worth asking again in an hour.</summary>
        void Hold(LimitedPurchaseMarketPlaceData? deal)
        {
            var inAnHour = Engine.Device.Clock.GetLocalNow().AddHours(1);
            currentData_ = deal ?? new() { start = inAnHour, end = inAnHour, items = [] };
            marketItemsForDeals_ =
                [.. Items.Select(item => (IMarketItem?)item.cost?.GetIapProduct() ?? new Item(dealType_, item.itemId, item.cost?.GetBaseCost()))];
        }
    }

    /// <summary>An item of a deal that costs the game's own money.</summary>
    public sealed class Item(MarketPlaceData.Type dealType, string? id_, LootData.Chest? cost_) : IMarketItem
    {
        public MarketPlaceData.Type DealType => dealType;

        public string? GetId() => id_;
        public string? GetName() => id_;
        public LootData.Chest? GetCost() => cost_;
        public LootData.Chest? GetItem() => null;
        public LootData.Chest? GetItemWithBonus() => null;
        public OrvAssetSprite? GetSpriteAsset() => null;
        public int GetBonus() => 0;
        public Rarity.Type GetRarity() => 0;
        public int GetRemainingStockCount() => 0;
        public ResetMode GetStockResetMode() => ResetMode.None;
        public StringParamLoc GetTooltipTitle() => "";
        public StringParamLoc GetTooltipDescription() => "";
        public bool IsAvailable() => true;
        public bool IsDeal() => true;
        public bool IsStockLimited() => true;
        public bool IsBought() => false;
        public bool IsHaveFirstTimeBonus() => false;
        public bool IsHaveTooltip() => false;
        public bool IsVIP() => false;
        public TimeSpan? GetTimeLeft() => TimeSpan.Zero;
    }
}
