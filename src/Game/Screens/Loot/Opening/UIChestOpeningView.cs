using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Loot;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The stage on which loot is revealed: a chest, one page for each item, and a list of all. It may open before the server
/// has said what is in the chest; <see cref="LootGainManager"/> then hands that in.
/// </summary>
public sealed partial class UIChestOpeningView : UIOverlay<UIChestOpeningView>, IPointerDownHandler
{
    public sealed record PagePrefabData(OrvAssetPrefab pagePrefab, SpecType[] specTypes);

    const string Tune = AudioManagerMeta.ChestMusic, WaitId = "UIChestOpeningView.WaitForServerResponse";

    public float pressedAnimSpeed = 1, loadingScreenWaitTime, itemListGapTime;
    public RectTransform itemsContainer = null!;
    public Label itemTitleText = null!;
    public UIChestOpeningPage chestPage = null!, itemListPage = null!;
    public UIZarkonaChest zkChest = null!;
    public UIWidget remainingCountPanel = null!;

    /// <summary>Shown while a press would go on.</summary>
    public UIWidget tapHint = null!;
    public UITextInt remainItemCountText = null!;
    public PagePrefabData[] pagePrefabs = [];
    public UIObjectPool listPool = null!;
    public UIAnchor anchorLuckyDrawPage = null!;

    /// <summary>Without one no lucky draw is offered.</summary>
    public UIButton? luckyDrawButton;
    public UIResource? luckyDrawCost;
    public UIWidget? declineButton;

    // One leaves while the next rises, so there may be two of a kind.
    readonly List<UIChestOpeningItemPage> cacheItemPages_ = [];
    [NotCopied] (LootData.Chest Item, int CountBefore)[]? items;
    [NotCopied] UIChestOpeningPage? curPage_;
    [NotCopied] FrameTask? ceremonyCoroutine_;
    string? title_;
    bool isZarkonaChestInitialized_, isLoadingScreenLoaded_, isHaveLuckyDraw_, isClose_, isPressed;

    [field: NotCopied] public ZarkonaChestClient? ZKChest { get; private set; }

    /// <summary>The ceremony has begun, or has its loot and waits for the view to open, and has not come to its end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Open, or waiting for its turn to open.</summary>
    public bool IsShowing => !IsDestroyed && isWanted;

    /// <summary>Closes a view that will get no loot, if it is still there.</summary>
    public static void Dismiss(UIChestOpeningView? view)
    {
        if (view is { IsShowing: true })
            view.Close();
    }

    /// <param name="chest">Without one the ceremony begins with the first item.</param>
    public void Initialize(ZarkonaChestClient? chest)
    {
        Unload();
        (ZKChest, isZarkonaChestInitialized_) = (chest, true);
        if (chest == null)
            return;
        AudioManagerMeta.SetInterlude(Tune, isOn: true);
        if (chest.chestType != ChestTypes.LuckyDraw)
            zkChest.Initialize(chest);
    }

    /// <param name="initCounts">What the player had of each item; where it ends, that is worked out from the player data.</param>
    public void SetChests(IEnumerable<LootData.Chest>? items, IEnumerable<int>? initCounts, bool isHaveLuckyDraw, string? title)
    {
        int[] counts = [.. initCounts ?? []];
        this.items = items?.Select((item, i) => (item, i < counts.Length ? counts[i] : item.GetPlayerOwnCount() - item.dropCount)).ToArray();
        (isHaveLuckyDraw_, title_) = (isHaveLuckyDraw, title);
        StopWaiting();
        IsPlaying = this.items is { Length: > 0 };
        if (IsPlaying)
            return;
        this.items = null;
        Log.Error("[UIChestOpeningView] Empty player data or chests!", this);
        Dismiss(this);
    }

    /// <summary>Begins the ceremony anew. A view that is still opening does so by itself.</summary>
    public void Play()
    {
        if (openState != OpenState.Opened)
            return;
        ceremonyCoroutine_?.Stop();
        // Not on this object, which a screen that opens over it switches off.
        ceremonyCoroutine_ = UIOverlayController.instance!.StartTask(PlayCeremony());
    }

    public override void Unload()
    {
        base.Unload();
        (items, ZKChest, curPage_) = (null, null, null);
        IsPlaying = isZarkonaChestInitialized_ = isHaveLuckyDraw_ = isClose_ = false;
        foreach (var page in (UIChestOpeningPage[])[chestPage, itemListPage, .. cacheItemPages_])
            page.LeaveAtOnce();
        zkChest.Unload();
        listPool.ReleaseAll();
        anchorLuckyDrawPage.RemoveChild();
        luckyDrawButton?.GameObject.SetActive(false);
        declineButton?.HideInstant();
        remainingCountPanel.HideInstant();
        tapHint.HideInstant();
        itemTitleText.Text = "";
    }

    public void OnPointerDown(PointerEventData eventData) => Press();

    public void OnLuckyDrawClick()
    {
        luckyDrawButton?.buttonState = ButtonState.Disabled;
        // The stage stays behind the ad, so that the wheel follows without a glimpse of the lobby.
        CurrentPlayer.data?.chestUnlocks?.WatchAdForLuckyDrawChest((_, loot) =>
        {
            isClose_ = true;
            LootGainManager.instance?.PlayLootGain(loot);
        });
    }

    public void OnCloseClick() => isClose_ = true;

    protected override void OnOpened()
    {
        base.OnOpened();
        Play();
    }

    protected override void OnClose()
    {
        base.OnClose();
        ceremonyCoroutine_?.Stop();
        StopWaiting();
        AudioManagerMeta.SetInterlude(Tune, isOn: false);
    }

    protected override void OnUpdate()
    {
        if (!RawInput.WentDown(Key.Escape) || !UIOverlayController.instance!.IsFrontOverlay(this))
            return;
        if (declineButton?.IsDisplayed() == true)
            OnCloseClick();
        else
            Press();
    }

    protected override void Detach()
    {
        ceremonyCoroutine_?.Stop();
        StopWaiting();
    }

    void Press()
    {
        isPressed = true;
        curPage_?.SpeedUpAnimation(pressedAnimSpeed);
    }

    void StopWaiting()
    {
        if (isLoadingScreenLoaded_)
            MetaManager.HidePleaseWaitCanvas(WaitId);
        isLoadingScreenLoaded_ = false;
    }

    UIChestOpeningItemPage? PageFor(SpecType specType)
    {
        var entry = Array.Find(pagePrefabs, kind => kind.specTypes.Contains(specType));
        if (cacheItemPages_.Find(page => page.SupportedSpecTypes == entry?.specTypes && !page.GameObject.ActiveSelf) is { } known)
            return known;
        if (entry?.pagePrefab.Instantiate(itemsContainer)?.GetComponent<UIChestOpeningItemPage>() is not { } made)
        {
            Log.Error("[UIChestOpeningView] Chest type not supported: " + specType, this);
            return null;
        }
        made.SupportedSpecTypes = entry.specTypes;
        cacheItemPages_.Add(made);
        return made;
    }
}
