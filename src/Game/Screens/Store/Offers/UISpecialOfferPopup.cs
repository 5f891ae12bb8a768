/*
 * Shows a single offer set, found by its id, as an overlay and closes itself when there is no more
 * reason to show it. Initialize looks the set up, makes its poster and sizes the sheet to it. Taps
 * go to a store panel component on the same object, whose onPurchaseEnded leads back to Leave.
 * OnUpdate drives the poster's clock and watches for expiry.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One set of offers in front of the lobby. It goes after a purchase, however that has ended, and when the set runs out.</summary>
public sealed class UISpecialOfferPopup : UIOverlay<UISpecialOfferPopup>
{
    const string Asset = "Overlay_SpecialOffer";

    public UIAnchor setAnchor = null!;

    /// <summary>Never shown; it asks and buys as it does in the store.</summary>
    public UIMarketSpecialOfferSubPanel specialOfferPanelData = null!;

    RectTransform sheet = null!;
    string? specialOfferId_;
    [NotCopied] OrvSpecialOfferSet? shown;
    [NotCopied] UISpecialOfferSet? poster;

    public static OrvAssetPrefab Prefab => new(OrvSpecialOffer.Bundle, Asset);

    public void Initialize(string? specialOfferId)
    {
        // The id outlives Unload, so that the set can be looked up afresh when the offers' service
        // is initialised again.
        specialOfferId_ = specialOfferId;
        Unload();
        shown = OrvSpecialOfferSubManager.instance?.GetSpecialOfferSetById(specialOfferId);
        setAnchor.SetPrefab(shown?.popupPrefab);
        // The test for a set comes first, so no poster is made without one. Either failure is
        // logged with its own reason and closes the popup.
        if (shown == null || (poster = setAnchor.AddOrGetChild<UISpecialOfferSet>()) == null)
        {
            Log.Error($"[UISpecialOfferPopup].Initialize: {(shown == null ? "OrvSpecialOfferSet not found" : "Invalid UI for OrvSpecialOfferSet")}: "
                + specialOfferId, this);
            Leave();
            return;
        }
        sheet.SetSize(Sizes.Column, poster.GetSize(shown.offerRows.Length));
        poster.Fill().Initialize(shown);
        // Set after Initialize on purpose: the poster's Unload, which Initialize runs for a null
        // set, clears this callback.
        poster.onPurchaseRequested = OnPurchaseRequested;
    }

    public void OnPurchaseRequested(string offerId) => specialOfferPanelData.OnPurchaseRequested(offerId);

    public void OnSpecialOfferManagerInitialized() => Initialize(specialOfferId_);

    public override void Unload()
    {
        setAnchor.RemoveChild();
        (shown, poster) = (null, null);
    }

    protected override void OnUpdate()
    {
        poster?.UpdateTimer();
        // Expiry closes the popup only while it has the focus. If the set runs out behind another
        // dialog, the popup goes on the first update after the focus is back.
        if (isInFocus && shown?.IsExpired() == true)
            Leave();
    }

    void Leave()
    {
        // A purchase, expiry and a failed lookup can each ask to leave, possibly one after
        // another; a popup that is already unwanted is not closed again.
        if (isWanted)
            Close();
    }

    [Template(OrvSpecialOffer.Bundle, Asset)]
    static GameObject Make()
    {
        var screen = Build.Overlay<UISpecialOfferPopup>(Asset);
        (screen.closeOnBackgroundClick, screen.statusDisplay) = (true, UIPlayerStatus.GetDefaultStatusDisplay());
        screen.sheet = Build.Group(screen, "Sheet").SetSize(Sizes.Column, Sizes.StoreSlot).Popping(screen.widget);
        screen.setAnchor = Build.Anchor(screen.sheet).Fill();
        Build.Ribbon(screen.sheet, Tone.Purple, "Offer/Title", 1000).FromTop(-84);
        screen.specialOfferPanelData = screen.GameObject.AddComponent<UIMarketSpecialOfferSubPanel>();
        screen.specialOfferPanelData.onPurchaseEnded.Add(screen.Leave);
        return screen.ClosedBy(Build.Button(screen.sheet, Tone.Blue, "Ad/NotNow").FromBottom(-Sizes.Small)).GameObject;
    }
}
