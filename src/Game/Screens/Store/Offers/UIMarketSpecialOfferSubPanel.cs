/*
 * Stacks the service's offer sets on a store shelf and carries their purchases through. OfferShelf
 * clears and refills itself on each initialisation and tells the scroller when its height has
 * changed; the special offers' panel puts one poster per set into pooled anchors. A tap on a
 * poster reaches OnPurchaseRequested, which asks first for a lone skin and otherwise goes straight
 * to OnClientPurchaseConfirm. The answer to the purchase marks the panel dirty, raises
 * onPurchaseEnded and shows loot or a refusal.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI;

/// <summary>A shelf that is as high as what the offers' service has for it just now.</summary>
public abstract class OfferShelf : UIMarketSubPanel
{
    public UIObjectPool setAnchorPool = null!;

    protected static OrvSpecialOfferSubManager? Offers => OrvSpecialOfferSubManager.instance;

    public void OnSpecialOfferManagerInitialized() => SetDirty();

    protected static T Shelf<T>(string id) where T : OfferShelf, new()
    {
        var root = GameObject.WithRect(id).Rect.SetSize(Sizes.Column, Sizes.StoreSlot).GameObject;
        root.AddComponent<ScrollerCellView>().cellIdentifier = id;
        var shelf = root.AddComponent<T>();
        shelf.setAnchorPool = AnchorStack.Pool(shelf);
        return shelf;
    }

    protected abstract void Fill();

    /// <summary>Shows what was last known, also while the service is asking again: the page is reloaded when it has heard.</summary>
    protected override void OnInitialize()
    {
        // The old posters must go back to the pool first, or a second initialisation would stack
        // new ones over them.
        OnUnload();
        Fill();
        // A refill at the same height leaves the scroller alone; when it differs, the assignment
        // stores the new size before the call reports it.
        if (CellView is { } cell && GetSize() is var size && size != cell.cellSize)
            OnSizeChanged(cell.cellSize = size);
        base.OnInitialize();
    }

    protected override void OnUnload() => setAnchorPool.Clear();
}

/// <summary>The store's special offers, one set below the other.</summary>
public sealed class UIMarketSpecialOfferSubPanel : OfferShelf
{
    public OrvAssetPrefab? skinBuyDialogPrefab = BuyDialogs.UnitSkin;

    /// <summary>After a purchase, however it has ended.</summary>
    public readonly Signal onPurchaseEnded = new();

    readonly List<UISpecialOfferSet> sets = [];

    public static UIMarketSpecialOfferSubPanel Make() => Shelf<UIMarketSpecialOfferSubPanel>("SpecialOffers");

    public static float HeightOf(OrvSpecialOfferSet set, OrvAssetPrefab dress) =>
        AnchorStack.Measure<UISpecialOfferSet>(dress, template => template.GetSize(set.offerRows.Length));

    /// <summary>
    /// Each set brings its height and a gap, and the gap after the last is taken off: heights of
    /// 900 and 700 with a gap of 20 give 1620. Without sets the sum would be minus one gap, hence
    /// the floor of 0.
    /// </summary>
    public override float GetSize() => Math.Max(0, (Offers?.Sets.Sum(static set => HeightOf(set, set.prefab) + Sizes.Gap) ?? 0) - Sizes.Gap);

    public void OnPurchaseRequested(string offerId)
    {
        if (Offers?.GetOfferById(offerId) is not { } offer || offer.IsSoldOut() || Offers.HasOngoingApi())
            return;
        // The list pattern wants exactly one item, so a skin bundled with other things is not
        // asked about here.
        if (offer.GetProductId() == null && offer.buy is [{ specType: SpecType.SKIN } skin])
        {
            var question = OpenConfirmDialog(skinBuyDialogPrefab);
            question?.Initialize(offerId, skin);
            question?.SetCost(offer.cost);
        }
        else if (offer.GetProductId() != null || offer.cost?.CheckPlayerHasEnoughAndPopupStore() != false)
        {
            // An offer without a cost gets here too, since null is not false; a cost that the
            // player can't pay stops at the check.
            OnClientPurchaseConfirm(offerId, isWatchedAd: false);
        }
    }

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd)
    {
        OrvDebug.Log("UIMarketSpecialOfferSubPanel OnConfirmPurchase: " + uuid);
        // Looked up before the purchase, since the service's offers may differ by the time it
        // answers. An error for a known offer shows no text here; an unknown one, or success
        // without loot, shows the refusal.
        bool isKnown = Offers?.GetOfferById(uuid) != null;
        Offers?.Purchase(uuid, (error, reports) =>
        {
            // The answer can come after the panel is gone. Loot is still played then, but the
            // panel and its listeners are left alone.
            if (!IsDestroyed)
            {
                SetDirty();
                onPurchaseEnded.Raise();
            }
            if (error == null && reports is { Length: > 0 })
                LootGainManager.instance?.PlayLootGain(reports);
            else if (error == null || !isKnown)
                MetaUIManager.DisplayErrorFloatingText(ScriptLocalization.Get("Store/Refused"));
        });
    }

    protected override void Fill()
    {
        float top = 0;
        foreach (var set in Offers?.Sets ?? [])
        {
            float height = HeightOf(set, set.prefab);
            // A set whose template is of another kind is skipped without moving top, so the next
            // one takes its place.
            if (setAnchorPool.Put<UISpecialOfferSet>(set.prefab, top, height) is not { } poster)
                continue;
            poster.Initialize(set);
            poster.onPurchaseRequested = OnPurchaseRequested;
            sets.Add(poster);
            top += height + Sizes.Gap;
        }
    }

    protected override void OnPanelUpdate()
    {
        foreach (var poster in sets)
            poster.UpdateTimer();
    }

    protected override void OnUnload()
    {
        // The posters go back to the pool here, so the list must be emptied too, or OnPanelUpdate
        // would go on driving their timers.
        base.OnUnload();
        sets.Clear();
    }
}
