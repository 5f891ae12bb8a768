/*
 * Offers the catalogue's shields in one line of three places. OnInitialize fills the places
 * through Fill, which also notes the slots whose shield has a refresh time; OnPanelUpdate keeps
 * those clocks running and has the shelf filled anew once a time is up. A tap goes through
 * AskToBuy to OnClientPurchaseConfirm, at once if the shield is free, and the answer to the
 * purchase marks the shelf dirty again.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Market;

namespace Orvane.UI.MetaUI;

/// <summary>Shields for gems. One that was bought is grey, and counts down to when it can be had again.</summary>
public sealed class UIMarketShieldSubPanel : UIMarketSubPanelSlots
{
    public OrvAssetPrefab? buyConfirmDialogPrefab = BuyDialogs.Generic;

    readonly List<(UIMarketSlot Slot, DateTimeOffset Until)> slotsOnCooldown_ = [];
    string backIn = "";

    static OrvGeneralStoreSubManager? Shop => OrvGeneralStoreSubManager.instance;

    public static UIMarketShieldSubPanel Make() => Shelf<UIMarketShieldSubPanel>("Shield", "Store/Shields", 3);

    public override void OnSlotButtonClick(string uuid)
    {
        if (Shop?.IsInit() == true)
            AskToBuy(Shop.GetShieldProductByUUID(uuid), buyConfirmDialogPrefab);
    }

    public override void OnClientPurchaseConfirm(string uuid, bool isWatchedAd) => Shop?.Buy(uuid, (error, _, reports) =>
    {
        TellIfRefused(error, reports);
        if (reports != null)
            AudioManagerMeta.PlaySFX(SFX.EventGood);
        SetDirty();
    }, isLoadIcon: true);

    public void OnOrvStoreInitialized() => SetDirty();

    protected override void OnInitialize()
    {
        if (!Follow(Shop))
            return;
        slotsOnCooldown_.Clear();
        // Set before FillSlots, because Fill reads it as the prefix of the clock.
        backIn = ScriptLocalization.Get("MainView/Market/ShieldAvailableTime");
        FillSlots(Shop!.GetShieldProductByIndex, Fill);
        base.OnInitialize();
    }

    protected override void OnPanelUpdate()
    {
        var now = ServerTime.Now;
        foreach (var (slot, until) in slotsOnCooldown_)
        {
            if (until > now)
                slot.SetTimeSpan(backIn, until - now, isOnCooldown: true);
            else
                SetDirty();
        }
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        // The base has just unloaded the anchors that held these slots. An entry kept here would
        // go on writing this shelf's countdown to a slot that has gone back to the pool.
        slotsOnCooldown_.Clear();
    }

    void Fill(UIMarketSlot slot, MarketCatalogItem shield)
    {
        var until = CurrentPlayer.data?.storeState?.GetRefreshAt(shield.uid!);
        if (until != null)
            slotsOnCooldown_.Add((slot, until.Value));
        // Without a refresh time the subtraction gives null and the clock falls back to the
        // shield's own cdSec: 3600 shows as one hour, on a slot that is not grey.
        slot.Initialize(Store, isDynamic: false, shield, shield.uid, shield.GetName(), null, shield.buy, shield.cost, isOnCooldown: until != null,
            timerPrefix: until != null ? backIn : ScriptLocalization.Get("MainView/Market/ShieldCooldownTime"),
            timeSpan: until - ServerTime.Now ?? TimeSpan.FromSeconds(shield.cdSec));
    }
}
