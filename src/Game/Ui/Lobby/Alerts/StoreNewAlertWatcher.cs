using System.Globalization;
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

    uint lastPopupOfferHash_;
    TreasuryPassState lastPopupTreasuryPassState_;

    static int MarketHash => Zarkona.DynamicMarket.DynamicMarketManager.instance?.GetStoreHash() ?? 0;

    static uint? OffersHash => OrvSpecialOfferSubManager.instance is { Sets.Count: > 0 } offers ? offers.offersHash : null;

    static TreasuryPassManager? Pass => OrvSpecialOfferSubManager.instance?.treasuryPassManager;

    static TreasuryPassState PassState =>
        Pass?.IsUnlocked() != true ? TreasuryPassState.Unavailable : Pass.IsCanBuy() ? TreasuryPassState.Available : TreasuryPassState.Bought;

    static uint SeenOffers => uint.TryParse(Preferences.Shared.GetString(OffersKey), CultureInfo.InvariantCulture, out uint seen) ? seen : 0;

    /// <summary>Gives the bar's button its watcher, its shine, and the teaser, which lies over its name and so covers nothing of a page.</summary>
    public static void On(Component button)
    {
        var icon = button.GameObject.Find("Icon")!.Rect;
        var watcher = On<StoreNewAlertWatcher>(icon);
        watcher.accessBarHighlight = UIAccessBarHighlight.On(icon);
        var teaser = Build.Group(button, "Teaser").FromBottom(48);
        watcher.specialOffersPopup = teaser.GameObject.AddComponent<UIWidget>(static widget =>
            (widget.displayOnAwake, widget.blockRaycasts, widget.easeTime, widget.easeOutTime) = (false, false, 0.2f, 0.15f));
        Build.Tag(teaser, Tone.Red, "Store/NewOffers", Letters.Caption, 256).Popping(watcher.specialOffersPopup);
    }

    public override int IsNew() =>
        TaughtPlayer == null ? DoesNotApply
        : OffersHash is { } offers && offers != SeenOffers ? ALERT_STATE_NEW_OFFERS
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
            Tease(ref lastPopupOfferHash_, OffersHash ?? 0);
        else
            Tease(ref lastPopupTreasuryPassState_, PassState);
    }

    public void UpdateHash()
    {
        if (TaughtPlayer == null || !UIMainView.IsPageInFocus(UIMainView.Page.Store))
            return;
        Preferences.Shared.SetInt(MarketKey, MarketHash);
        Preferences.Shared.SetInt(PassKey, (int)PassState);
        if (SeenOffers != (OffersHash ?? 0))
            Preferences.Shared.SetString(OffersKey, (OffersHash ?? 0).ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnOverlayFocus(UIOverlay focused) => UpdateHash();

    void Tease<T>(ref T last, T now)
    {
        if (!EqualityComparer<T>.Default.Equals(last, now))
            specialOffersPopup?.SetDisplay(true);
        last = now;
    }
}
