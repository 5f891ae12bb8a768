using System.Text.Json;
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.MetaPopup;

/// <summary>Shows one special offer shortly after the player has arrived in the lobby, but neither often nor the same one twice a day.</summary>
public sealed class MetaPopupSpecialOffers
{
    public sealed class ShownPopUps
    {
        public string? id;

        /// <summary>When it was last shown, in seconds of the server's clock since 1970.</summary>
        public long ts;
    }

    public const string DEEP_LINK_SPECIAL_OFFER_POPUP = "DEEPLINK_SPECIALOFFER_POPUP";

    const string DataKey = "MetaPopupSpecialOffers_Data";
    const long Memory = 5 * 24 * 3600;

    List<ShownPopUps>? shownPopups;
    string? cachedEligibleSpecialOfferId_;
    double lastLoadingEndInMain = -100;

    public MetaPopupSpecialOffers() => Init();

    /// <summary>The sets that have not expired and still have something to buy, in their order; none until they are known.</summary>
    public Func<IReadOnlyList<string>?> getOpenSets { get; set; } = static () => OrvSpecialOfferSubManager.instance?.GetOpenSets();

    static long Now => ServerTime.Now.ToUnixTimeSeconds();

    public void Init()
    {
        try
        {
            shownPopups ??= Preferences.Shared.GetString(DataKey) is { Length: > 0 } kept ? FullSerializerUtil.Deserialize<List<ShownPopUps>>(kept) : null;
        }
        catch (JsonException error)
        {
            OrvDebug.LogWarning("[MetaPopupSpecialOffers] What was shown is forgotten: " + error.Message);
        }
        PruneData();
    }

    public void PruneData() => (shownPopups ??= []).RemoveAll(static shown => shown == null || Now - shown.ts >= Memory);

    public void Save()
    {
        PruneData();
        Preferences.Shared.SetString(DataKey, JsonUtil.Plain.Write(shownPopups));
    }

    public void OnLoadingEndedInMain() => lastLoadingEndInMain = Time.Real;

    public bool IsEnabled() => ClientData.GetABTestValue(ABTestManager.Current.isShowSpecialOfferPopup, ABTestManager.Current.minIsShowSpecialOfferPopupUid);

    public bool IsCanShowSpecialOfferPopup() =>
        Time.Real - lastLoadingEndInMain <= ABTestManager.Current.maxSecToShowPopUpAfterLoading && !string.IsNullOrEmpty(GetSpecialOfferIdToShow());

    public long GetLastShowSpecialOfferTime() => shownPopups!.Select(static shown => shown.ts).DefaultIfEmpty().Max();

    public long GetLastSpecialOfferShowTimeById(string id) => shownPopups!.Find(shown => shown.id == id)?.ts ?? 0;

    /// <summary>Drawn by lot, and then the same for as long as it is on offer.</summary>
    public string? GetSpecialOfferIdToShow()
    {
        var tunables = ABTestManager.Current;
        if (!IsEnabled() || !(DataManager.instance?.playerData?.GetTeamLevel() >= tunables.specialOfferPopupLvl) || getOpenSets() is not { } sets)
            return null;
        if (sets.Contains(cachedEligibleSpecialOfferId_))
            return cachedEligibleSpecialOfferId_;
        if (Now - GetLastShowSpecialOfferTime() < tunables.minSecAnySpecialOfferPopup)
            return null;
        var eligible = sets.Where(id => Now - GetLastSpecialOfferShowTimeById(id) >= tunables.minSecSameSpecialOfferPopup).ToList();
        return eligible.Count == 0 ? null : cachedEligibleSpecialOfferId_ = eligible[RandomSource.Shared.Range(0, eligible.Count)];
    }

    public void HandleShowSpecialOffer()
    {
        if (GetSpecialOfferIdToShow() is not { Length: > 0 } id || MetaPopupSubManager.IsQueued(DEEP_LINK_SPECIAL_OFFER_POPUP))
            return;
        MetaPopupSubManager.Queue(DEEP_LINK_SPECIAL_OFFER_POPUP, () =>
        {
            // It may have run out while the lobby was busy.
            if (OrvSpecialOfferSubManager.instance?.GetSpecialOfferSetById(id) != null)
                UIOverlayManager.instance?.OpenSpecialOfferPopup(id);
            OnSpecialOfferShow(id);
        });
    }

    public void OnSpecialOfferShow(string id)
    {
        (cachedEligibleSpecialOfferId_, lastLoadingEndInMain) = (null, double.NegativeInfinity);
        if (shownPopups!.Find(shown => shown.id == id) is { } known)
            known.ts = Now;
        else
            shownPopups.Add(new() { id = id, ts = Now });
        Save();
    }
}
