/*
 * Connects the purchase service of the platform with the game's server. OnInit hands the products
 * to the service, which answers with OnInitialized or OnInitializeFailed. Purchase notes the
 * caller, shows the wait canvas and starts the payment; the service then reports a receipt to
 * ProcessPurchase or a failure to OnPurchaseFailed. Receipts queue up, and OnUpdate delivers the
 * oldest when no call is running. Deliver has the server book it, confirms it with the service and
 * tells the callers.
 */
using Orvane.Engine;
using Orvane.Loot;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;

namespace Orvane.Mordrel.Market;

/// <summary>
/// The one way to the till: it tells prices, starts purchases, and has the server deliver what was paid for, one purchase
/// after another. Each caller hears once how theirs has ended.
/// </summary>
public sealed class OrvStoreSubManager(IPurchaseService service) : MetaSubManager, IStoreListener
{
    public delegate void DoneDelegate(string? error, LootReport[]? lootReports);

    /// <summary>
    /// The wait canvas is shown and hidden by this prefix and the product id, so the key must be
    /// built the same way in Purchase, OnPurchaseFailed and Deliver.
    /// </summary>
    const string InitLock = "Init", DeliveryLock = "Deliver", WaitPrefix = "IAP_PURCHASING_";

    /// <summary>
    /// By product id; several callers of one product are joined in one delegate.
    /// </summary>
    readonly Dictionary<string, DoneDelegate> m_purchaseCallbacks = [];
    /// <summary>
    /// Paid but not yet delivered, oldest first.
    /// </summary>
    readonly List<Receipt> m_successfulPurchases = [];
    readonly Dictionary<string, OrvStoreProduct> m_cachedPricing = [];
    IPurchaseService? m_StoreController;
    int m_storeInitFails;
    /// <summary>
    /// Below any running time, so the first attempt is not held back.
    /// </summary>
    double m_nextInitTime = -1;
    MetaManager m_metaManager = null!;
    PlayerData m_playerData = null!;

    public OrvStoreSubManager() : this(new Till()) { }

    public static OrvStoreSubManager? instance => MetaManager.instance?.GetSubManager<OrvStoreSubManager>();

    public bool IsAvailable(string? productId) => GetProductPricing(productId) != null;

    public OrvStoreProduct? GetProductPricing(string? productId)
    {
        // The service is asked about availability on each call, so a cached price does not keep a
        // withdrawn product on sale. The price itself stays as first read.
        if (productId == null || m_StoreController?.FindProduct(productId) is not { IsAvailable: true } product)
            return null;
        return m_cachedPricing.GetValueOrDefault(productId) ?? (m_cachedPricing[productId] = new(productId, product.Price));
    }

    /// <summary>Never calls back when the purchase cannot begin: who makes the player wait asks <see cref="IsCanPurchase"/> first.</summary>
    public void Purchase(string iapProductId, DoneDelegate? doneCallback)
    {
        if (!IsInit())
            return;
        if (m_StoreController!.FindProduct(iapProductId) is not { IsAvailable: true } product)
        {
            Log.Error("[OrvStoreSubManager] BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase: "
                + iapProductId);
            return;
        }
        OrvDebug.Log($"[OrvStoreSubManager] Purchasing product asychronously: '{product.Id}'");
        // Adding to a missing entry gives just the new callback; adding to an existing one lets
        // both callers hear.
        if (doneCallback != null)
            m_purchaseCallbacks[iapProductId] = m_purchaseCallbacks.GetValueOrDefault(iapProductId) + doneCallback;
        // Callback and canvas are in place before the payment starts, so an answer given within
        // that call finds both.
        MetaManager.ShowPleaseWaitCanvas(WaitPrefix + product.Id);
        m_StoreController.InitiatePurchase(product);
    }

    public bool IsCanPurchase(string? productId) => IsInit() && IsAvailable(productId);

    public void PerformDoneCallback(string productId, string? error, LootReport[]? loots)
    {
        // Removed before it is called, so it runs once, and the callback may start another
        // purchase of the same product.
        if (m_purchaseCallbacks.Remove(productId, out var callback))
            callback(error, loots);
    }

    public override void OnUpdate(MetaManager metaManager, PlayerData? playerData)
    {
        base.OnUpdate(metaManager, playerData);
        // Deliver takes a lock, so the next receipt waits until the server has answered for this
        // one.
        if (m_successfulPurchases is [var oldest, ..] && IsInit() && !HasOngoingApi())
            Deliver(oldest);
    }

    public void OnInitializeFailed(string reason)
    {
        m_storeInitFails++;
        NumApiCallsDec(InitLock, 1);
        m_initState = InitState.ReadyToInit;
        // The wait grows with the square of the failures: 1, 4, 9, 16, 25, then 30 at most. The
        // state is set back above so that another attempt can follow, and IsReadyToInit holds it
        // until this time.
        m_nextInitTime = Time.Now + Math.Min((double)m_storeInitFails * m_storeInitFails, 30);
    }

    public void ProcessPurchase(Receipt receipt)
    {
        // A receipt stays in the list until the server has answered, so one told of again during
        // its delivery is not queued twice.
        if (!m_successfulPurchases.Contains(receipt))
            m_successfulPurchases.Add(receipt);
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        MetaManager.HidePleaseWaitCanvas(WaitPrefix + product.Id);
        OrvDebug.Log($"OnPurchaseFailed: FAIL. Product: '{product.Id}', PurchaseFailureReason: {reason}");
        PerformDoneCallback(product.Id, reason.ToString(), null);
    }

    public void OnInitialized(IPurchaseService controller)
    {
        NumApiCallsDec(InitLock, 1);
        OrvDebug.Log("[OrvStoreSubManager] OnInitialized Done");
        m_StoreController = controller;
        // The manager counts as initialised from here, not from OnInit, because the service
        // answers later.
        base.OnInit(m_metaManager, m_playerData);
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && Time.Now > m_nextInitTime;

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        // Given back by OnInitialized or OnInitializeFailed. Player and manager are kept for the
        // first of these, which has to pass them to the base.
        NumApiCallsInc(InitLock);
        (m_metaManager, m_playerData) = (metaManager, playerData);
        // They may be another player's; the till tells again of those that are not.
        m_successfulPurchases.Clear();
        List<(string Id, ProductType Type)> products = [];
        foreach (var product in OrvStoreData.GetData()?.GetMoneyProducts() ?? [])
        {
            products.Add((product.GetId()!, product.isSubscription ? ProductType.Subscription : ProductType.Consumable));
            OrvDebug.Log($"[OrvStoreSubManager].OnInit Adding {products[^1].Id} as {products[^1].Type}");
        }
        service.Initialize(products, this);
    }

    /// <summary>Nobody waits for what was paid before the game last ended, and those who sold it have listed it as still for sale.</summary>
    static void TellOfLateDelivery()
    {
        OrvSpecialOfferSubManager.instance?.SetDirty();
        BattlePassSubManager.instance?.SetDirty();
    }

    void Deliver(Receipt receipt)
    {
        NumApiCallsInc(DeliveryLock);
        ServerAction.Send("PlayMoney", "buy", new() { ["productId"] = receipt.ProductId, ["transactionId"] = receipt.TransactionId }, (error, reply) =>
        {
            NumApiCallsDec(DeliveryLock, 1);
            // The receipt leaves the queue on an error too, but is then not confirmed to the
            // service.
            m_successfulPurchases.Remove(receipt);
            MetaManager.HidePleaseWaitCanvas(WaitPrefix + receipt.ProductId);
            if (error == null)
            {
                // Confirmed whenever the server has answered without error, even if it goes on to
                // say that nothing was sold.
                m_StoreController!.ConfirmPendingPurchase(receipt);
                Reply.UpdatePlayer(reply);
                // An explicit false means the server refused the sale; a reply without the field
                // counts as bought.
                error = reply?.GetValueOrDefault("isBought") is false ? nameof(PurchaseFailureReason.PaymentDeclined) : null;
                // The player has said yes, and the ware has run out meanwhile or another device has emptied the purse.
                if (error != null)
                    MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Get("Till/NotSold"));
                else if (!m_purchaseCallbacks.ContainsKey(receipt.ProductId))
                    TellOfLateDelivery();
            }
            // Comes last, as the test for a late delivery needs the callback still in its place.
            // Success hands over at least an empty array, an error hands over null.
            PerformDoneCallback(receipt.ProductId, error, error == null ? Reply.Loot(reply) ?? [] : null);
        });
    }
}
