using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane;

/// <summary>
/// Marks new goods in the market with a badge. New offers, and a treasury pass that has come on sale, light the store's
/// button up and show a teaser, once each. Looking at the store counts as having seen them all.
/// </summary>
public sealed class StoreNewAlertWatcher : NewAlertWatcher
{
    public enum TreasuryPassState { Unavailable = 0, Bought = 1, Available = 2 }

    public const int ALERT_STATE_NEW_MARKET = 1, ALERT_STATE_NEW_OFFERS = 2, ALERT_STATE_NEW_TREASURY_PASS = 3;

    const string MarketKey = "StoreNewAlertWatcherHash", OffersKey = "StoreNewAlertWatcherOffersHash", PassKey = "StoreNewAlertWatcherTreasuryPass";

    public UIAccessBarHighlight? accessBarHighlight;
    public UIWidget? specialOffersPopup;

    Graphic? buttonName;

    uint lastPopupOfferHash_;
    TreasuryPassState lastPopupTreasuryPassState_;

    static int MarketHash => Zarkona.DynamicMarket.DynamicMarketManager.instance?.GetStoreHash() ?? 0;

    static IReadOnlyList<OrvSpecialOfferSet> Offers => OrvSpecialOfferSubManager.instance?.Sets ?? [];

    static TreasuryPassManager? Pass => OrvSpecialOfferSubManager.instance?.treasuryPassManager;

    static TreasuryPassState PassState =>
        Pass?.IsUnlocked() != true ? TreasuryPassState.Unavailable : Pass.IsCanBuy() ? TreasuryPassState.Available : TreasuryPassState.Bought;

    /// <summary>One whose id the store has not shown yet. That others have ended or were bought is no news.</summary>
    static bool HasNewOffers
    {
        get
        {
            string? seen = Preferences.Shared.GetString(OffersKey);
            for (int i = 0; i < Offers.Count; i++)
                if (!IsAmong(seen, Offers[i].id))
                    return true;
            return false;
        }
    }

    /// <summary>Gives the bar's button its watcher, its shine, and the teaser, which takes the place of its name and so covers nothing of a page.</summary>
    public static void On(Component button)
    {
        var icon = button.GameObject.Find("Icon")!.Rect;
        var watcher = On<StoreNewAlertWatcher>(icon);
        watcher.accessBarHighlight = UIAccessBarHighlight.On(icon);
        watcher.buttonName = button.GameObject.Find("Name")!.GetComponent<Graphic>();
        var teaser = Build.Group(button, "Teaser").FromBottom(48);
        watcher.specialOffersPopup = teaser.GameObject.AddComponent<UIWidget>(static widget =>
            (widget.displayOnAwake, widget.blockRaycasts, widget.easeTime, widget.easeOutTime) = (false, false, 0.2f, 0.15f));
        Build.Tag(teaser, Tone.Red, "Store/NewOffers", Letters.Caption, 256).Popping(watcher.specialOffersPopup);
    }

    public override int IsNew() =>
        TaughtPlayer == null ? DoesNotApply
        : HasNewOffers ? ALERT_STATE_NEW_OFFERS
        : PassState == TreasuryPassState.Available && Preferences.Shared.GetInt(PassKey) < (int)PassState ? ALERT_STATE_NEW_TREASURY_PASS
        : MarketHash != Preferences.Shared.GetInt(MarketKey) ? ALERT_STATE_NEW_MARKET : 0;

    public override void UpdateFiveFPS()
    {
        UpdateHash();
        int state = IsNew();
        bool isSpecial = state is ALERT_STATE_NEW_OFFERS or ALERT_STATE_NEW_TREASURY_PASS;
        ShowCount(state == ALERT_STATE_NEW_MARKET ? 1 : 0);
        accessBarHighlight?.SetIsHighlighted(isSpecial);
        if (!isSpecial)
            specialOffersPopup?.SetDisplay(false);
        else if (state == ALERT_STATE_NEW_OFFERS)
            Tease(ref lastPopupOfferHash_, OrvSpecialOfferSubManager.instance!.offersHash);
        else
            Tease(ref lastPopupTreasuryPassState_, PassState);
        buttonName?.Enabled = specialOffersPopup?.IsDisplayed() != true;
    }

    public void UpdateHash()
    {
        if (TaughtPlayer == null || !UIMainView.IsPageInFocus(UIMainView.Page.Store))
            return;
        Preferences.Shared.SetInt(MarketKey, MarketHash);
        Preferences.Shared.SetInt(PassKey, (int)PassState);
        if (HasNewOffers)
            Preferences.Shared.SetString(OffersKey, string.Join(' ', Offers.Select(static set => set.id)));
    }

    protected override void OnOverlayFocus(UIOverlay focused) => UpdateHash();

    // Asked several times a second, so it makes no texts.
    static bool IsAmong(ReadOnlySpan<char> ids, string id)
    {
        foreach (var each in ids.Split(' '))
            if (ids[each].SequenceEqual(id))
                return true;
        return false;
    }

    void Tease<T>(ref T last, T now)
    {
        if (!EqualityComparer<T>.Default.Equals(last, now))
            specialOffersPopup?.SetDisplay(true);
        last = now;
    }
}
