using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>Fetches all markets with fixed places, and buys what one of their places sells now.</summary>
public sealed class AllFixedMarketManager : SceneSingleton<AllFixedMarketManager>
{
    const string Function = "FixedMarketEvent";

    FixedMarketManager[]? m_Stores;
    Action<string?>? m_RefreshDoneCallbacks;
    bool m_IsRefreshing;

    static AllFixedMarketManager() => RestartHelper.AtEveryRestart(static () => onRefreshed = null);

    /// <summary>Gets the error, if any.</summary>
    public static event Action<string?>? onRefreshed;

    public bool IsInitialized() => m_Stores != null;

    /// <summary>All who ask while a refresh is under way share its answer.</summary>
    public void Refresh(Action<string?>? doneCallback)
    {
        m_RefreshDoneCallbacks += doneCallback;
        if (m_IsRefreshing)
            return;
        m_IsRefreshing = true;
        ServerAction.Send(Function, "GetMarketDataAndUpdateStatus", [], (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            if (Reply.Record<FixedMarketPlace[]>(reply, "fixedMarketPlaceArray") is { } places)
                m_Stores = [.. places.Select(StoreFor)];
            (var waiting, m_RefreshDoneCallbacks) = (m_RefreshDoneCallbacks, null);
            waiting?.Invoke(error);
            onRefreshed?.Invoke(error);
            m_IsRefreshing = false;
        }, isLoadingIcon: true);
    }

    /// <summary>The server lists them in the order of their kinds.</summary>
    public FixedMarketManager? GetStore(FixedMarketPlaceType marketType)
    {
        var store = m_Stores?.ElementAtOrDefault((int)marketType);
        if (store == null && IsInitialized())
            Log.Error("[AllFixedMarketManager] Store not found: " + marketType);
        return store;
    }

    public FixedMarketManager? GetStoreByMarketPlaceId(string? marketPlaceId) =>
        Array.Find(m_Stores ?? [], store => store.FixedMarketPlace?.id == marketPlaceId);

    public void Purchase(string fixedMarketId, string marketSlotId, Action<string?, LootData.Chest[]?>? doneCallback)
    {
        var store = GetStoreByMarketPlaceId(fixedMarketId);
        if (store?.GetSlotById(marketSlotId) == null)
        {
            doneCallback?.Invoke(store == null ? "Item expired" : "Item not found", null);
            Log.Error("[AllFixedMarketManager].Purchase(): " + (store == null ? "Market expired" : "Item slot not found in market"));
            return;
        }
        ServerAction.Send(Function, "Purchase", new() { ["fixedMarketId"] = fixedMarketId, ["fixedMarketSlotId"] = marketSlotId }, (error, reply) =>
        {
            Reply.UpdatePlayer(reply);
            doneCallback?.Invoke(error, Reply.Record<LootData.Chest[]>(reply, "lootGranted"));
        });
    }

    /// <summary>A store stays the same object from one refresh to the next.</summary>
    FixedMarketManager StoreFor(FixedMarketPlace place, int index)
    {
        var store = m_Stores?.ElementAtOrDefault(index) ?? new();
        store.Refresh(place);
        return store;
    }
}
