/*
 * Keeps the list of special offers and runs their purchase. OnInit fetches the list and Read
 * stores it; SetDirty is how the rest of the class asks for a new one. Purchase predicts the
 * result, has the server check the offer, and then goes to the till for real money or to the
 * server for game money. Server calls go through Send, which holds a lock until the answer is
 * there; GoToTill holds one of its own while the store is at work.
 */
using System.Globalization;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using DoneDelegate = Orvane.Mordrel.Market.OrvStoreSubManager.DoneDelegate;

namespace Orvane.Mordrel.Market;

/// <summary>
/// Knows the player's special offers and treasury pass, and sells both. It asks again after every purchase, when a set has
/// run out, in a new arena, and every five minutes.
/// </summary>
public sealed partial class OrvSpecialOfferSubManager : MetaSubManager
{
    const string Function = "SpecialOffers", NotFound = "Failed To Find Offer";
    const double ListEverySeconds = 300;

    /// <summary>
    /// Holds back the next list after one that failed or that still contained expired sets.
    /// </summary>
    readonly GrowingPause pause = new(1, 30);
    OrvSpecialOfferSet[]? specialOfferSets;
    double m_lastListTime;
    /// <summary>
    /// Whether the pass was unlocked at the last list; OnPlayerDataChanged compares with it.
    /// </summary>
    bool m_cacheHasMonthlyDeals;
    /// <summary>
    /// Below the 0 that TopArenaTier gives without player data.
    /// </summary>
    int lastKnownArenaTier = -1;

    public static OrvSpecialOfferSubManager? instance => MetaManager.instance?.GetSubManager<OrvSpecialOfferSubManager>();

    public float spenderScore { get; private set; }

    /// <summary>Of the sets as they were last read; 0 has the next list read them again.</summary>
    public uint offersHash { get; private set; }

    public IReadOnlyList<OrvSpecialOfferSet> Sets => specialOfferSets ?? [];

    bool HasExpired => Array.Exists(specialOfferSets ?? [], static set => set.IsExpired());

    static int TopArenaTier => CurrentPlayer.data?.arenaProgress?.lifetimeTopTier ?? 0;

    public int GetNumSpecialOfferSets() => Sets.Count;
    public OrvSpecialOfferSet? GetSpecialOfferSetByIndex(int i) => Sets.ElementAtOrDefault(i);
    public OrvSpecialOfferSet? GetSpecialOfferSetById(string? id) => Sets.FirstOrDefault(set => set.id == id);
    public OrvSpecialOffer? GetOfferById(string? offerId) => Sets.Select(set => set.FindOfferById(offerId)).FirstOrDefault(static offer => offer != null);

    /// <summary>The ids of the sets that still have something to buy; none until they are known.</summary>
    public IReadOnlyList<string>? GetOpenSets() =>
        IsInit() ? [.. Sets.Where(static set => !set.IsExpired() && set.IsHasPurchasableOffer()).Select(static set => set.id)] : null;

    /// <summary>The offer counts as bought at once; the next list has the last word.</summary>
    public void Purchase(string offerId, DoneDelegate? doneCallback)
    {
        if (GetOfferById(offerId) is not { } offer)
        {
            doneCallback?.Invoke(NotFound, null);
            return;
        }
        // Changes the offer inside the stored sets. The hash of 0 makes Read take the next list's
        // sets even if the server's hash has not changed, which is how the count of a refused
        // purchase is undone.
        offer.boughtCount++;
        offersHash = 0;
        onInitialized?.Invoke();
        // With a product id the offer is paid in the store, without one in game money. Anything
        // but a clear yes ends in GiveUp.
        ServerPrePurchaseCheck(offer, (error, isCanBuy) =>
        {
            if (isCanBuy && offer.GetProductId() != null)
                PurchaseIAPSpecialOffer(offer, doneCallback);
            else if (isCanBuy)
                ServerNonIapPurchase(offer, doneCallback);
            else
                GiveUp(error, doneCallback);
        });
    }

    /// <summary>
    /// An error leaves the stored sets as they were; the callback hears of it either way.
    /// </summary>
    public void ServerList(Action<bool>? doneCallback) => Send(Function, "list", [], (error, reply) =>
    {
        if (error == null)
            Read(reply);
        doneCallback?.Invoke(error == null);
    }, nameof(ServerList));

    /// <summary>The callback gets an error, or whether the offer is still to be had.</summary>
    public void ServerPrePurchaseCheck(OrvSpecialOffer? offer, Action<string?, bool> doneCallback)
    {
        if (offer == null)
        {
            doneCallback(null, false);
            return;
        }
        Dictionary<string, object?> keys = new() { ["specialOfferId"] = offer.id };
        if (offer.GetProductId() is { } product)
            keys["iapProductId"] = product;
        // A reply without the field, or with anything but true in it, counts as no.
        Send(Function, "prepurchase-check", keys, (error, reply) => doneCallback(error, reply?.GetValueOrDefault("isCanBuy") is true), isLoadingIcon: true);
    }

    public void PurchaseIAPSpecialOffer(OrvSpecialOffer? offer, DoneDelegate? doneCallback)
    {
        // An offer without a product id has no price in real money and is turned away here;
        // ServerNonIapPurchase turns away the opposite kind.
        if (offer?.GetProductId() is { } product)
            GoToTill(product, doneCallback);
        else
            doneCallback?.Invoke(offer == null ? NotFound : "Please Use PurchaseGemsSpecialOffer", null);
    }

    public void ServerNonIapPurchase(OrvSpecialOffer? offer, DoneDelegate? doneCallback)
    {
        if (offer == null || offer.GetProductId() != null)
            doneCallback?.Invoke(offer == null ? NotFound : "Please use PurchaseIAPSpecialOffer", null);
        else
            Fetch(Function, "non-iap-buy", new() { ["specialOfferId"] = offer.id }, doneCallback);
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        // While a call is running the list is not asked for, so a purchase at the till keeps its
        // prediction until it has ended.
        if (!IsInit() || HasOngoingApi() || GameStateManager.instance?.GetGameState() != GameState.Main)
            return;
        // A list read at 1000 is due again at 1300. The pause applies to expired sets alone, not
        // to age or a new arena tier. Claims are queued in the ticks when no new list is needed.
        if (Time.Real - m_lastListTime >= ListEverySeconds || HasExpired && pause.IsOver || TopArenaTier > lastKnownArenaTier)
            SetDirty();
        else
            QueueClaim();
    }

    /// <summary>
    /// The tutorial test reads the player without a null check of its own and relies on the base
    /// having refused a missing one.
    /// </summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.tutorialState?.IsBasicTutorialDone() == true && pause.IsOver;

    /// <summary>
    /// The base is initialised inside the callback, after a list has arrived. A list with expired
    /// sets still counts, but starts the pause, which keeps OnUpdateFourFPS from asking again at
    /// once on their account.
    /// </summary>
    protected override void OnInit(MetaManager metaManager, PlayerData playerData) => ServerList(isListed =>
    {
        // The game's clock may be a moment ahead of the server's, which then still lists what is over.
        if (isListed && !HasExpired)
            pause.Reset();
        else
            pause.Begin();
        if (isListed)
            base.OnInit(metaManager, playerData);
    });

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        // The pass was unlocked or has run out since the last list, which may change what is on
        // offer.
        if (IsHaveMonthlyDeals() != m_cacheHasMonthlyDeals)
            SetDirty();
    }

    void Read(Dictionary<string, object?>? reply)
    {
        // Read with the invariant culture, so that a decimal point means the same whatever the
        // device's language. A missing or unreadable score is 0.
        spenderScore = float.TryParse(Reply.Text(reply, "spenderScore"), CultureInfo.InvariantCulture, out float score) ? score : 0;
        // Must come before the assignment at the end, whose IsHaveMonthlyDeals looks at the pass
        // just read.
        ReadPass(reply);
        uint hash = (uint)(Reply.Number(reply, "offersHash") ?? 0);
        // With 7 stored and 7 in the reply the sets are kept. After a purchase 0 is stored, so 7
        // has them read again; a reply without a hash counts as 0 and does so too.
        if (hash != offersHash || hash == 0)
        {
            specialOfferSets = Reply.Record<OrvSpecialOfferSet[]>(reply, "specialOfferSets");
            // Sets that could not be read store no hash, so the next reply is tried again.
            offersHash = specialOfferSets == null ? 0 : hash;
        }
        (lastKnownArenaTier, m_lastListTime, m_cacheHasMonthlyDeals) = (TopArenaTier, Time.Real, IsHaveMonthlyDeals());
    }

    /// <param name="error">The player has been told of it; without one the server has said no.</param>
    void GiveUp(string? error, DoneDelegate? done)
    {
        // The prediction was wrong, so a new list is needed. On a plain no, the caller hears after
        // the player has closed the message.
        SetDirty();
        if (error != null)
            done?.Invoke(error, null);
        else
            PopupMessageManager.PopupMessage("Error/PreviouslyPurchased", "Error/PreviouslyPurchasedDes", "Word/Ok",
                closedCallback: () => done?.Invoke("Already Purchased", null), mode: UIDialogGeneric.Mode.Error);
    }

    /// <summary>Nothing is listed meanwhile, which would undo what has been predicted.</summary>
    void GoToTill(string productId, DoneDelegate? done)
    {
        NumApiCallsInc(nameof(GoToTill));
        // Asked first because the store's Purchase does not call back when it cannot begin, and
        // the lock taken above would then stay for good.
        if (OrvStoreSubManager.instance is { } store && store.IsCanPurchase(productId))
            store.Purchase(productId, Leave);
        else
            Leave(nameof(PurchaseFailureReason.PurchasingUnavailable), null);

        // The end of both ways: gives back the lock, asks for a new list, and tells the caller.
        void Leave(string? error, Loot.LootReport[]? reports)
        {
            NumApiCallsDec(nameof(GoToTill), 1);
            SetDirty();
            done?.Invoke(error, reports);
        }
    }

    /// <summary>
    /// Marks the manager dirty on errors too, since the server's state is then uncertain. The pass
    /// is read before the caller is told, so the callback sees the new one.
    /// </summary>
    void Fetch(string function, string action, Dictionary<string, object?> keys, DoneDelegate? done) => Send(function, action, keys, (error, reply) =>
    {
        SetDirty();
        ReadPass(reply);
        done?.Invoke(error, Reply.Loot(reply));
    });

    /// <summary>
    /// When the answer comes the lock goes first and the player record is updated next, so the
    /// callback finds the new record and can start another call under the same lock.
    /// </summary>
    void Send(string function, string action, Dictionary<string, object?> keys, Action<string?, Dictionary<string, object?>?> done, string lockId = "Call",
        bool isLoadingIcon = false)
    {
        NumApiCallsInc(lockId);
        ServerAction.Send(function, action, keys, (error, reply) =>
        {
            NumApiCallsDec(lockId, 1);
            Reply.UpdatePlayer(reply);
            done(error, reply);
        }, isLoadingIcon: isLoadingIcon);
    }
}
