/*
 * Feeds the store's shelves to a recycling scroller as its data source. Reload gathers the shelves
 * that have a size into stocked, binds the scroller the first time and refills it; the counts,
 * sizes and cells it asks for then go by index into stocked. New special offers cause a reload at
 * once in focus, or else at the next focus. Player data decides whether the list or the locked
 * notice is shown.
 */
using Orvane.Engine;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The lobby's store: a list with one shelf for each template. It is shut while a lesson runs.</summary>
public sealed class UIMainPageStore : UIMainPageBase, IScrollerDataSource
{
    public GameObject lockedInfo = null!;
    public RecyclingScroller scroller = null!;
    public UIObjectPool genericLootPool = null!, marketSlotPool = null!;
    public UILootObjectPool dynamicMarketLootPool = null!;

    /// <summary>Templates of sub panels, from the top down. Their identifiers are what <see cref="ScrollTo"/> takes.</summary>
    public ScrollerCellView[] shelves = [];

    // An empty shelf would still leave its gap.
    [NotCopied] ScrollerCellView[]? stocked;
    /// <summary>
    /// Set when the offers are listed anew, and cleared by Reload; OnFocus looks at it to catch up
    /// on what came while the page was out of focus.
    /// </summary>
    bool isNeedReload_;

    public override void Load(UIMainView mainView)
    {
        base.Load(mainView);
        // Load may run more than once, so the handler is taken off first and stays single.
        OrvSpecialOfferSubManager.instance?.onInitialized -= OnSpecialOfferManagerInitialized;
        OrvSpecialOfferSubManager.instance?.onInitialized += OnSpecialOfferManagerInitialized;
        Reload();
    }

    public override void OnFocus()
    {
        base.OnFocus();
        if (isNeedReload_)
            Reload(keepPosition: true);
    }

    public void Reload(bool keepPosition = false)
    {
        // This must come before the scroller is reloaded, since its callbacks read stocked. A
        // shelf without a sub panel compares null with 0, which is false, and is left out.
        stocked = Array.FindAll(shelves, static shelf => shelf.GetComponent<UIMarketSubPanel>()?.GetSize() > 0);
        // Setting the data source makes IsLoaded true, so this block runs on the first pass only.
        // Run again, it would add another visibility handler with each reload.
        if (!IsLoaded())
        {
            scroller.dataSource = this;
            scroller.onCellViewVisibilityChanged.Add(static cell => cell.GetComponent<UIMarketSubPanel>()?.OnVisibilityChanged(cell, cell.active));
            scroller.GetComponent<UIScrollRect>()!.parentScrollRect = MainView?.scrollPage.scrollRect;
        }
        if (keepPosition)
            scroller.ReloadDataKeepingPosition();
        else
            scroller.ReloadData();
        DataManager.instance?.onPlayerDataChanged -= UpdateIsUnlocked;
        DataManager.instance?.onPlayerDataChanged += UpdateIsUnlocked;
        // The event speaks only at the next change, so the present state is applied by hand.
        UpdateIsUnlocked(CurrentPlayer.data);
        isNeedReload_ = false;
    }

    /// <summary>Brings a shelf to the middle; an id that none has leaves the list where it is.</summary>
    public void ScrollTo(string subPanelId)
    {
        // The index counts stocked shelves, not all of them: if the first shelf is empty, the
        // third one has index 1. An empty shelf is not found, just like an unknown id.
        if (Array.FindIndex(stocked ?? [], shelf => shelf.cellIdentifier == subPanelId) is >= 0 and var index)
            scroller.JumpToDataIndex(index, 0.5f, 0.5f, true, scroller.snapTweenType, scroller.snapTweenTime);
    }

    public void UpdateIsUnlocked(PlayerData? playerData)
    {
        // Missing player data or a missing tutorial state counts as unlocked.
        bool isUnlocked = playerData?.tutorialState?.IsBasicTutorialDone() ?? true;
        lockedInfo.SetActive(!isUnlocked);
        scroller.GameObject.SetActive(isUnlocked);
    }

    /// <summary>The offers are listed anew every few minutes, which must not take the player to the top.</summary>
    public void OnSpecialOfferManagerInitialized()
    {
        // The flag is set before the focus check; Reload clears it, and out of focus it stays for
        // OnFocus.
        isNeedReload_ = true;
        if (IsInFocus)
            Reload(keepPosition: true);
    }

    public bool IsLoaded() => ReferenceEquals(scroller.dataSource, this);

    /// <summary>
    /// Before the first Reload there are no cells. The two methods below need an index under this
    /// count.
    /// </summary>
    public int GetNumberOfCells() => stocked?.Length ?? 0;

    public float GetCellViewSize(int dataIndex) => stocked![dataIndex].GetComponent<UIMarketSubPanel>()?.GetSize() ?? 0;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        // The entry in stocked serves as the template, and the scroller hands back a view made
        // from it. That view may have been in use before, so its panel is initialised on every
        // call.
        var shelf = scroller.GetCellView(stocked![dataIndex]);
        shelf?.GetComponent<UIMainPageSubPanel>()?.Initialize(this);
        return shelf;
    }

    /// <summary>Hands out copies of one of the store's templates.</summary>
    internal static UIObjectPool Pool(Component owner, string asset) => Build.Group(owner, asset).GameObject.AddComponent<UIObjectPool>(pool =>
        (pool.prefab, pool.initCount, pool.inactiveTransform, pool.useCanvasGroup) = (new(UIMarketSlot.Bundle, asset), 0, pool.Transform, false));

    protected override void OnDestroyed()
    {
        // Handlers left on the managers would still be called after the page is gone.
        DataManager.instance?.onPlayerDataChanged -= UpdateIsUnlocked;
        OrvSpecialOfferSubManager.instance?.onInitialized -= OnSpecialOfferManagerInitialized;
    }

    [Template(UIMainView.Bundle, "Page_Store")]
    static GameObject Make(string name)
    {
        var (page, room) = Build.LobbyPage<UIMainPageStore>(name);
        // The order here is the order on the page, as Reload filters the shelves without sorting
        // them.
        page.shelves =
        [
            Shelf(UIMarketSpecialOfferSubPanel.Make), Shelf(UIMarketMonthlyOfferSubPanel.Make),
            Shelf(UIMarketDailyDealSubPanel.Make), Shelf(UIMarketChestSubPanel.Make), Shelf(UIMarketGemsSubPanel.Make),
            Shelf(UIMarketGoldSubPanel.Make), Shelf(UIMarketShieldSubPanel.Make),
        ];
        page.scroller = Build.RecyclingList(room, Sizes.Gap, Sizes.BelowBand);
        page.lockedInfo = Build.EmptyPage(room, Look.Piece("Lock"), "MainView/Pages/StoreLocked", "MainView/Market/CompleteTraining")
            .Named("Locked").GameObject;
        (page.genericLootPool, page.marketSlotPool) = (Pool(page, UIMarketItem.Asset), Pool(page, UIMarketSlot.Asset));
        // One pool of heaps serves both gold and gems below, while hero shards have a pool of
        // their own.
        var heaps = Pool(page, UIMarketSlot.HeapAsset);
        page.dynamicMarketLootPool = page.GameObject.AddComponent<UILootObjectPool>(loot => loot.mappings =
            [new(SpecType.GOLD, heaps), new(SpecType.GEMS, heaps), new(SpecType.INVENTORY_UNIT_SHARD, Pool(page, UIMarketSlot.CardsAsset))]);
        return page.GameObject;
    }

    /// <param name="build">Makes an object with a <see cref="ScrollerCellView"/> and a sub panel.</param>
    static ScrollerCellView Shelf(Func<UIMarketSubPanel> build) => Templates.Build(() => build().GameObject).GetComponent<ScrollerCellView>()!;
}
