/*
 * Shows the heroes as rows in a recycling scroller, for which this class is the data source. Load
 * or Initialize connects the two; Reload fetches the model, counts the rows and either fills the
 * visible ones again or has the scroller reload, and both ways lead to Fill. The data indices run
 * through the rows of owned heroes, then one divider, then the rows of shards, and the methods
 * that turn an id into a row and back rest on that order. Clicks, scrolling and sorting come in
 * through handlers.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using HeroSort = Orvane.Zarkona.HeroCollectionModel.HeroSort;

namespace Orvane.UI.MetaUI;

/// <summary>The grid of heroes: those that the player has, a divider, and those still out there. Only the rows in sight exist.</summary>
public sealed partial class UIHeroCollection : Component, IScrollerDataSource, IUnloadable
{
    public enum CellType { Unit = 0, Divider = 1, UnitShard = 2 }

    public delegate void UnitClickDelegate(string unitInstanceId);

    public delegate void UnitShardClickDelegate(string unitTemplateId);

    public delegate void UnitViewVisibilityChangedDelegate(UICollectionRow row, bool isVisible);

    public bool isShowShards = true;
    public UICollectionHeader header = null!;
    public UICollectionAux aux = null!;
    public UIAnchor anchorSortPanel = null!;
    public float scrollToTopTime = 0.5f;
    public RecyclingScroller scroller = null!;

    /// <summary>The first says how many columns there are.</summary>
    public UICollectionRow unitRowPrefab = null!, shardRowPrefab = null!;

    public ScrollerCellView dividerPrefab = null!;
    public UnitClickDelegate? onUnitClick;
    public UnitShardClickDelegate? onUnitShardClick;
    public UnitViewVisibilityChangedDelegate? onUnitViewVisibilityChanged;

    [NotCopied] HeroCollectionModel? heroesModel_;
    /// <summary>
    /// Set by Reload alone. The layout reads these and not the model, so that it stays the same
    /// between two reloads.
    /// </summary>
    int unitRows, shardRows;

    public int UnitDisplayElements { get; private set; } = UICollectible.DisplayMode_All;

    int Columns => unitRowPrefab.GetColumnCount();

    public void Preload()
    {
        heroesModel_ = HeroCollectionManager.GetUnitModel(reload: true);
        header.sortMethodText.Text = heroesModel_.GetSortMethodName() ?? "";
        header.ascendToggle.isOn = heroesModel_.GetSort().ascending;
    }

    /// <summary>
    /// Does nothing while a data source is set, so a second call does not refresh; after Unload it
    /// builds the list anew.
    /// </summary>
    public void Load()
    {
        if (scroller.dataSource == null)
            Initialize();
    }

    public void Initialize()
    {
        scroller.dataSource = this;
        Reload(keepPosition: false);
    }

    /// <summary>
    /// Fills the visible rows in place if the row counts are unchanged and the position need not
    /// move; otherwise the scroller reloads. With four columns, going from 9 to 11 heroes keeps 3
    /// rows and can take the first way, while going from 12 to 13 adds a row and takes the second.
    /// </summary>
    public void Reload(bool keepPosition)
    {
        Preload();
        var before = (unitRows, shardRows);
        (unitRows, shardRows) = (RowsFor(heroesModel_!.GetUnitsCount()), isShowShards ? RowsFor(heroesModel_.GetFragmentHeroesCount()) : 0);
        // Rows that stay are filled where they are: put aside and fetched again, their portraits would blink.
        if (before == (unitRows, shardRows) && scroller.numberOfCells > 0 && (keepPosition || scroller.scrollPosition == 0))
            GetAllActiveRowViews().OfType<UICollectionRow>().ToList().ForEach(row => Fill(row, row.dataIndex));
        else if (keepPosition)
            scroller.ReloadDataKeepingPosition();
        else
            scroller.ReloadData();
        // Called by hand, as filling in place scrolls nothing and the button to the top must still
        // match the position.
        OnScrolled(scroller.scrollPosition);
    }

    public bool IsLoaded() => scroller.dataSource != null && heroesModel_ != null;

    public void Unload()
    {
        scroller.Unload();
        scroller.dataSource = null;
    }

    public void RefreshUnit(string unitInstanceId) => GetActiveUnitView(unitInstanceId)?.Reload();

    /// <summary>None while the hero is out of sight.</summary>
    public UICollectionUnitView? GetActiveUnitView(string? unitInstanceId) => GetUnitViewIndex(CellType.Unit, unitInstanceId) is var (_, row, column)
        ? (scroller.GetCellViewAtDataIndex(row) as UICollectionRow)?.GetItem(column) as UICollectionUnitView
        : null;

    /// <summary>All three are -1 for a hero who is not listed.</summary>
    public (int Index, int Row, int Column) GetUnitViewIndex(CellType cellType, string? id)
    {
        int index = !IsLoaded() || cellType == CellType.Divider ? -1
            : cellType == CellType.Unit ? heroesModel_!.GetUnitIndex(id) : heroesModel_!.GetFragmentIndex(id);
        // With 3 rows of heroes and four columns, the shard of index 5 lies in row 4 + 5 / 4 = 5,
        // column 1.
        return index < 0 ? (-1, -1, -1) : (index, StartRow(cellType) + index / Columns, index % Columns);
    }

    public void SetUnitDisplayElements(int mask)
    {
        if (UnitDisplayElements == mask)
            return;
        UnitDisplayElements = mask;
        foreach (var row in GetAllActiveRowViews())
            row?.SetUnitDisplayElements(mask);
    }

    /// <summary>None for the divider.</summary>
    public IEnumerable<UICollectionRow?> GetAllActiveRowViews() => scroller.activeCellViews.Select(static view => view as UICollectionRow);

    public void ScrollToTop(Action? onScrollComplete = null) => scroller.JumpToPosition(0, scroller.snapTweenType, scroller.snapTweenTime, onScrollComplete);

    public void ScrollToUnit(string unitInstanceId, bool snap, bool onlyIfInvisible, Action? onScrollComplete) =>
        ScrollTo(CellType.Unit, unitInstanceId, snap, onlyIfInvisible, onScrollComplete);

    /// <param name="snap">At once.</param>
    public void ScrollTo(CellType cellType, string id, bool snap, bool onlyIfInvisible, Action? onScrollComplete)
    {
        // Without a loaded list, or for an id that is not listed, onScrollComplete is not called.
        // It is called at once if onlyIfInvisible is set and the row is already in full view.
        if (!IsLoaded())
            return;
        int row = GetUnitViewIndex(cellType, id).Row;
        if (row < 0)
            OrvDebug.LogWarning("[UIMainPageHeroes] ScrollTo(): Player unit id not found: " + id, this);
        else if (onlyIfInvisible && scroller.IsFullyVisible(row))
            onScrollComplete?.Invoke();
        else
            scroller.MakeVisible(row, scroller.snapTweenType, snap ? 0 : scroller.snapTweenTime, onScrollComplete);
    }

    public void HideSortPanel() => anchorSortPanel.GetChild<UIHeroSortDialog>()?.SetDisplay(false);

    /// <summary>
    /// The divider counts only if rows of shards follow it: 3 and 2 rows give 6 cells, 3 and 0 give
    /// 3.
    /// </summary>
    public int GetNumberOfCells() => unitRows + (shardRows > 0 ? 1 + shardRows : 0);

    public float GetCellViewSize(int dataIndex) => TemplateOf(dataIndex).cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var view = scroller.GetCellView(TemplateOf(dataIndex));
        if (view is UICollectionRow row)
            Fill(row, dataIndex);
        return view;
    }

    /// <summary>
    /// Needs header, aux and scroller to be set by now. The handlers are added here and not in
    /// Initialize, which can run again after an Unload and would add them twice.
    /// </summary>
    protected override void OnCreated()
    {
        header.sortButton.onClick.Add(OnSortButtonClick);
        aux.scrollToTopButton.onClick.Add(() => scroller.JumpToPosition(0, Ease.OutQuart, scrollToTopTime));
        scroller.onScrolled.Add(OnScrolled);
        scroller.onCellViewVisibilityChanged.Add(OnRowVisibilityChanged);
    }

    /// <summary>
    /// Rounds up: with four columns, 9 heroes need (9 + 3) / 4 = 3 rows, and 0 heroes need none.
    /// </summary>
    int RowsFor(int heroes) => Columns > 0 ? (heroes + Columns - 1) / Columns : 0;

    int StartRow(CellType cellType) => cellType == CellType.Unit ? 0 : cellType == CellType.Divider ? unitRows : unitRows + 1;

    ScrollerCellView TemplateOf(int row) => row < unitRows ? unitRowPrefab : row == unitRows ? dividerPrefab : shardRowPrefab;

    void Fill(UICollectionRow row, int dataIndex)
    {
        bool isOwned = dataIndex < unitRows;
        // For data index 5 after 3 rows of heroes this is (5 - 4) * 4 = 4, so the row shows shards
        // 4 to 7.
        int first = (dataIndex - StartRow(isOwned ? CellType.Unit : CellType.UnitShard)) * Columns;
        for (int column = 0; column < Columns; column++)
        {
            // The last row may run past the end of the list. An index without a hero must give
            // null here, and the column is then emptied, since a recycled row can still hold an
            // old cell.
            if ((isOwned ? heroesModel_!.GetUnit(first + column)?.id : heroesModel_!.GetFragmentHero(first + column)?.unitID) is not { } id)
            {
                row.RemoveItem(column);
            }
            else if (row.AddItem<UICollectionCellView>(column, isOwned ? aux.unitViewPool : aux.unitShardViewPool) is { } cell)
            {
                cell.onClick = isOwned ? OnUnitClick : OnUnitShardClick;
                cell.Initialize(this, id);
            }
        }
    }

    /// <summary>
    /// The row is first brought into full view, and only then is the click reported.
    /// </summary>
    void OnUnitClick(string id) => ScrollTo(CellType.Unit, id, snap: false, onlyIfInvisible: true, () => onUnitClick?.Invoke(id));

    void OnUnitShardClick(string id) => ScrollTo(CellType.UnitShard, id, snap: false, onlyIfInvisible: true, () => onUnitShardClick?.Invoke(id));

    void OnRowVisibilityChanged(ScrollerCellView view)
    {
        // Rows of shards have the same class, so the template decides.
        if (view is UICollectionRow row && ReferenceEquals(view.template, unitRowPrefab))
            onUnitViewVisibilityChanged?.Invoke(row, row.active);
    }

    void OnScrolled(float position)
    {
        bool isFarDown = position > scroller.viewportSize / 2;
        // Only on a change, so that further scrolling does not ask for the same state again and
        // again.
        if (aux.scrollToTopPanel.IsDisplayed() != isFarDown)
            aux.scrollToTopPanel.SetDisplay(isFarDown);
    }

    void OnSortButtonClick()
    {
        if (heroesModel_ == null || anchorSortPanel.AddOrGetChild<UIHeroSortDialog>() is not { } dialog)
            return;
        // Loaded before it is displayed: the dialog ignores toggles that change while it is
        // hidden, so that setting them is not taken for a choice.
        dialog.Load(heroesModel_.GetSort());
        dialog.onSortChanged = OnSortChanged;
        dialog.Display();
    }

    void OnSortChanged(HeroSort sort)
    {
        if (!IsLoaded() || sort == heroesModel_!.GetSort())
            return;
        // Must come before Reload, which reads the order back from the model for the header. A new
        // order starts again at the top.
        heroesModel_.SetHeroSort(sort);
        Reload(keepPosition: false);
    }
}
