/*
 * Runs the purchase of the pass from opening to closing. OnOpen sets the height for the season's
 * offers, and OnOpened calls Initialize, which listens for new pass data and puts the season's own
 * content prefab into the anchor. That content reports a press to OnPurchaseRequested, which sends
 * one purchase at a time, plays the loot and closes. Initialize is also the handler of the data
 * event, so it must bear being called repeatedly.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Sells the front row. The season says what it shows below the skin; it closes after every attempt.</summary>
public sealed class UIBattlePassPurchaseDialog : UIOverlay<UIBattlePassPurchaseDialog>
{
    const string Asset = "Overlay_BuyPass";

    public UIUnitInfo skinInfo = null!;
    public UIAnchor anchorContent = null!;
    public float layoutHeightNoElite = 484, layoutHeightElite = 812;

    /// <summary>
    /// True from the request until its answer; presses in between are ignored, so one dialog can't
    /// send two purchases at once.
    /// </summary>
    bool isBuying;

    public static OrvAssetPrefab Prefab => new(UIBattlePassView.Bundle, Asset);

    public UIBattlePassPurchaseContent? content => anchorContent.GetChild<UIBattlePassPurchaseContent>();

    static BattlePassSubManager? Pass => BattlePassSubManager.instance;

    public void InitializeSkinInfo() => skinInfo.ShowFeaturedSkin();

    /// <summary>Again with every list: when the season turns, it is the new pass that would be bought.</summary>
    public void Initialize()
    {
        // Removing first keeps a single registration however often this runs; removing a handler
        // that isn't there does nothing.
        Pass?.onInitialized -= Initialize;
        Pass?.onInitialized += Initialize;
        // Not ready yet: the registration above calls this method again once the data is there.
        if (Pass?.IsInit() != true)
            return;
        if (!Pass.IsSeasonActive)
        {
            Close();
            return;
        }
        InitializeSkinInfo();
        anchorContent.SetPrefab(Pass.battlePassData!.GetPurchaseContentPrefab());
        anchorContent.AddOrGetChild<UIBattlePassPurchaseContent>()?.Initialize(this);
    }

    public void OnPurchaseRequested(bool isElite)
    {
        if (isBuying || Pass is not { } pass)
            return;
        isBuying = true;
        pass.Purchase(isElite, (error, loot) =>
        {
            // Cleared before the outcome is looked at, so a failed purchase releases the lock too.
            isBuying = false;
            if (error == null && loot is { Length: > 0 })
                LootGainManager.instance?.PlayLootGain(loot);
            // The answer may come when the dialog is already gone. The loot above is played by its
            // own manager and doesn't need the dialog.
            if (this != null)
                Close();
        });
    }

    public override void Unload()
    {
        base.Unload();
        anchorContent.Unload();
        skinInfo.Unload();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // A season with an elite bonus has a second price row, hence 812 instead of 484. With no
        // manager or no data the comparison is false and the lower height is used.
        anchorContent.GameObject.Rect.SetHeight(Pass?.battlePassData?.elitePassBonus != null ? layoutHeightElite : layoutHeightNoElite);
        InitializeSkinInfo();
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        Initialize();
    }

    /// <summary>
    /// The manager is reached through a static instance and would go on calling a dialog that is
    /// gone.
    /// </summary>
    protected override void Detach() => Pass?.onInitialized -= Initialize;

    [Template(UIBattlePassView.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIBattlePassPurchaseDialog>(Asset, "BattlePass/FrontRow");
        var (screen, room) = (frame.Screen, frame.Room);
        var stage = Build.Poster(room, 560, 280).Size(Sizes.DialogRoom, 560);
        screen.skinInfo = Build.UnitImage(stage, UIUnitImage.UiType.FullFigure, 490).FromLeft(280);
        (string Sign, string Words)[] perks = [("Gift", "PerkRewards"), ("GoldBank", "PerkBank"), ("NoAds", "PerkNoAds"), ("NameHighlight", "PerkName")];
        foreach (var (i, (sign, words)) in perks.Index())
            Build.Amount(stage, Goods.Thing(sign, $"BattlePass/{words}"), Letters.Label, maxWidth: 560).Left(550, -Placing.Spread(i, perks.Length, 112));
        screen.anchorContent = Build.Anchor(room, width: Sizes.DialogRoom, height: screen.layoutHeightElite);
        return screen.GameObject;
    }
}
