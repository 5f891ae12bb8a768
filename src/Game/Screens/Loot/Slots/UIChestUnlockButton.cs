/*
 * Draws one slot's chest in one of three dresses: locked, opening or opened. A Make method builds
 * each dress with only some of the optional parts, and the Init method of the same state fills
 * those that exist. InitOpening also starts a countdown, which OnPanelUpdate carries on through
 * UpdateTickDown until it raises OnTickDownEnd. Unload ends the countdown before the button is put
 * to other use.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>A chest in its slot. There is a dress for each of its states, and each has only the parts that it needs.</summary>
public sealed class UIChestUnlockButton : UIMainPageSubPanel, IUnloadable
{
    const float Inner = Sizes.Quarter - Sizes.Margin;

    public UIButton button = null!;
    public UIZarkonaChest? uiChest;
    public UITimer? unlockTimer;
    public UITextInt? gemCostText, chestOpenerCountText;

    /// <summary>The first while this lock could be started, the second while it must wait for another.</summary>
    public GameObject? unlockNowPanel, waitingPanel;
    public GameObject? adsReduceTimePanel, chestOpenerPanel;
    public readonly Signal OnTickDownEnd = new();

    /// <summary>
    /// True only while a running clock is left to finish; it also keeps OnTickDownEnd from being
    /// raised again for the same countdown.
    /// </summary>
    bool isTickingDown_;
    DateTimeOffset tickDownEnds_;
    /// <summary>
    /// Zero or more is the price itself, so 0 reads as "Free"; a negative number leaves the price
    /// to the seconds that remain.
    /// </summary>
    int gemCostOverride;

    /// <summary>
    /// The timer gets the full length of the lock and stands still. Without player data the chest
    /// counts as waiting.
    /// </summary>
    public void InitLocked(ZarkonaChestClient chestClient)
    {
        InitOpened(chestClient);
        unlockTimer?.SetTimeSpan(TimeSpan.FromSeconds(chestClient.unlockSec));
        bool canStart = CurrentPlayer.data?.chestUnlocks?.CanUnlockMore() == true;
        unlockNowPanel?.SetActive(canStart);
        waitingPanel?.SetActive(!canStart);
    }

    public void InitOpening(ZarkonaChestClient chestClient, DateTimeOffset openAt, bool isCanUseAds)
    {
        InitOpened(chestClient);
        (isTickingDown_, gemCostOverride) = (chestClient.isTickDown, chestClient.quickUnlockGemCostOverride);
        // A chest that does not tick gets an end that lies its whole unlockSec ahead. The clock is
        // then written once and stays, because OnPanelUpdate passes it by.
        tickDownEnds_ = isTickingDown_ ? openAt : ServerTime.Now.AddSeconds(chestClient.unlockSec);
        adsReduceTimePanel?.SetActive(isCanUseAds);
        // Fills clock and price at once instead of a frame later. If openAt has already passed,
        // OnTickDownEnd is raised from within this call, so listeners must be attached before it.
        UpdateTickDown(gemCostOverride);
    }

    public void InitOpened(ZarkonaChestClient chestClient)
    {
        uiChest?.Initialize(chestClient);
        ChestOpener.ShowOpeners(chestOpenerPanel, chestOpenerCountText);
    }

    public void UpdateTickDown(int quickUnlockGemCostOverride)
    {
        // An end in the past counts as 0 seconds. The clock rounds up while the price takes the
        // exact rest: with 59.2 seconds left it shows 60, and it reaches 0 only when the wait is
        // over.
        double seconds = Math.Max(0, (tickDownEnds_ - ServerTime.Now).TotalSeconds);
        unlockTimer?.SetTimeSpan(TimeSpan.FromSeconds(Math.Ceiling(seconds)));
        gemCostText?.ShowPrice(quickUnlockGemCostOverride >= 0 ? quickUnlockGemCostOverride : ChestUnlockManager.GemsFor(seconds));
        if (seconds > 0 || !isTickingDown_)
            return;
        // Cleared before the signal, because a listener may set this same button up again and
        // start a new countdown, which a later reset would stop.
        isTickingDown_ = false;
        OnTickDownEnd.Raise();
    }

    public void Unload()
    {
        // A button at rest in its pool must not go on counting and report an end.
        isTickingDown_ = false;
        uiChest?.Unload();
        unlockTimer?.Unload();
    }

    protected override void OnPanelUpdate()
    {
        if (isTickingDown_)
            UpdateTickDown(gemCostOverride);
    }

    internal static UIChestUnlockButton MakeLocked()
    {
        var chest = Timed(Tone.Dark);
        chest.unlockNowPanel = Build.Tag(chest.button, Tone.Blue, "Chest/Unlock", maxWidth: Inner).FromBottom(58).GameObject;
        chest.waitingPanel = Build.Note(chest.button, "Chest/Waiting", Letters.Body, maxWidth: Inner).FromBottom(54).GameObject;
        return chest;
    }

    internal static UIChestUnlockButton MakeOpening()
    {
        var chest = Timed(Tone.Blue);
        chest.gemCostText = Build.Amount(chest.button, Goods.Thing("Gems"), maxWidth: Inner).FromBottom(54).Number;
        chest.adsReduceTimePanel = AdSign.Make(chest.button, 84).FromLeft(58, -56).GameObject;
        return chest;
    }

    internal static UIChestUnlockButton MakeOpened()
    {
        var chest = Dress(Tone.Green);
        // Moved to the first place among its siblings so that it is drawn behind the plate.
        Build.Glow(chest).Transform.SetAsFirstSibling();
        Build.Rays(Build.Window(chest.button), Color.White.WithAlpha(0.5f), 560).Place(0, 30);
        chest.uiChest = ChestTemplates.Picture(chest.button, 280).Size(Inner + Sizes.Gap, 280).Place(0, 44);
        chest.uiChest.GameObject.AddComponent<Animator>().Controller = SideChest.Hopping(atOnce: true);
        Build.Title(chest.button, "Chest/Open", Letters.Heading, Inner).FromBottom(62);
        return chest;
    }

    /// <summary>
    /// The common part of the locked and opening dresses, which both need a clock and the count of
    /// chest openers.
    /// </summary>
    static UIChestUnlockButton Timed(Tone tone)
    {
        var chest = Dress(tone);
        chest.uiChest = ChestTemplates.Picture(chest.button, 236).Size(Inner + Sizes.Gap, 236).Place(0, 2);
        chest.unlockTimer = Build.Clock(chest.button, Letters.Caption).FromTop(52);
        var openers = Build.Chip(chest.button, Goods.Thing("ChestOpener"), Letters.Caption).Right(14, -52);
        (chest.chestOpenerPanel, chest.chestOpenerCountText) = (openers.GameObject, openers.Number);
        return chest;
    }

    /// <summary>
    /// Leaves uiChest unset, as each dress puts in a picture of its own size.
    /// </summary>
    static UIChestUnlockButton Dress(Tone tone)
    {
        var root = GameObject.WithRect("Chest").Rect.Fill().Arriving();
        var plate = Build.Panel(root, tone, 0, 0).Fill().Pressable();
        return root.GameObject.AddComponent<UIChestUnlockButton>(chest => chest.button = plate);
    }
}
