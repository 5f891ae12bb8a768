namespace Orvane.Mordrel.Market;

public enum ProductType
{
    Consumable,
    Subscription,
}

/// <summary>Why a purchase came to nothing. Callers get the name as their error.</summary>
public enum PurchaseFailureReason
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
}

/// <summary>A product as the place that takes the money knows it.</summary>
public sealed record StoreProduct(string Id, ProductType Type, StorePrice Price, bool IsAvailable = true);

/// <summary>Something that has been paid for. It is told of again at every start until it is confirmed.</summary>
public sealed record Receipt(string ProductId, string TransactionId);

/// <summary>The place that takes the money. It answers its listener, at once or later.</summary>
public interface IPurchaseService
{
    void Initialize(IReadOnlyList<(string Id, ProductType Type)> products, IStoreListener listener);

    StoreProduct? FindProduct(string id);

    void InitiatePurchase(StoreProduct product);

    /// <summary>The purchase is settled, and need not be told of again.</summary>
    void ConfirmPendingPurchase(Receipt receipt);
}

public interface IStoreListener
{
    void OnInitializeFailed(string reason);

    void ProcessPurchase(Receipt receipt);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);

    void OnInitialized(IPurchaseService controller);
}
