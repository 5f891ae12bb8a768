using Orvane.Zarkona;

namespace Orvane.Mordrel.Market;

/// <summary>How often a player has bought what can only be bought so often.</summary>
public sealed class StoreState
{
    public StoreItemState[]? itemStates;

    public StoreItemState? GetStoreItemState(string productId) => Array.Find(itemStates ?? [], state => state.uid == productId);

    /// <summary>Always, for a limit of 0 or less.</summary>
    public bool IsCanPurchase(string productId, int maxPurchaseCount) =>
        maxPurchaseCount <= 0 || GetPurchaseCount(productId) < maxPurchaseCount;

    public int GetPurchaseCount(string productId) => GetCurrent(productId)?.purchaseCount ?? 0;
    public DateTimeOffset? GetRefreshAt(string productId) => GetCurrent(productId)?.pruneAt;

    StoreItemState? GetCurrent(string productId) => GetStoreItemState(productId) is { } state && !state.IsExpired() ? state : null;
}

public sealed class StoreItemState
{
    public string? uid;
    public int purchaseCount;
    /// <summary>When counting starts anew.</summary>
    public DateTimeOffset pruneAt;

    public bool IsExpired() => pruneAt <= ServerTime.Now;
}
