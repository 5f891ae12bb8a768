using Orvane.Engine;
using Orvane.Zarkona.Kit;
using CellType = Orvane.UI.MetaUI.BoardRow.CellType;

namespace Orvane.UI.MetaUI;

/// <summary>Any board as a list that opens at the player's own row. Its rows are made one after the other, so that no frame pays for all.</summary>
public sealed class BoardList : Component, IScrollerDataSource, IUnloadable
{
    public RecyclingScroller scroller = null!;
    public float entryDisplayGapTime = 0.03f;
    /// <summary>Stands in for the rows while the server is asked.</summary>
    public GameObject loadingPanel = null!;

    [Shared] ScrollerCellView entryCell = null!, bracketCell = null!, prevSeasonCell = null!, emptyCell = null!;
    [NotCopied] List<BoardRow>? rows_;
    [NotCopied] OrvAssetSprite? pointSprite_;
    bool isReloadingScroller_;

    public IReadOnlyList<BoardRow> Rows => rows_ ?? [];

    /// <param name="page">Gets the drags that go sideways.</param>
    public void Show(List<BoardRow> rows, UIMainPageBase? page, OrvAssetSprite? pointSprite = null)
    {
        loadingPanel.SetActive(false);
        page?.TakeSwipesOf(scroller);
        // Switched off it makes no cells for the top of the list, which the jump would throw away.
        scroller.Enabled = false;
        (rows_, pointSprite_, isReloadingScroller_, scroller.dataSource) = (rows, pointSprite, true, this);
        scroller.ReloadData();
        if (rows.FindIndex(static row => row.IsOwn) is >= 0 and var own)
            scroller.JumpToDataIndex(own, 0.75f, 0.5f);
        scroller.Enabled = true;
        isReloadingScroller_ = false;
    }

    public void ShowLoading()
    {
        Unload();
        loadingPanel.SetActive(true);
    }

    public void Unload()
    {
        scroller.Unload();
        (rows_, pointSprite_, scroller.dataSource) = (null, null, null);
    }

    public bool IsLoaded() => rows_ != null;

    public int GetNumberOfCells() => rows_?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => rows_![dataIndex].Height;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var row = rows_![dataIndex];
        if (row.Type == CellType.Empty)
        {
            var empty = scroller.GetCellView(emptyCell);
            empty.GameObject.Find("Text")!.GetComponent<LocalizedLabel>()!.Term = row.Words;
            return empty;
        }
        (ScrollerCellView Template, Dictionary<string, object?> Args) kind = row.Type switch
        {
            CellType.Tier => (bracketCell, new() { ["tier"] = row.Bracket, ["isDisplayRanks"] = row.IsDisplayRanks }),
            CellType.PrevSeason => (prevSeasonCell, new() { ["entries"] = row.Best }),
            _ => (entryCell, new() { ["entry"] = row.Entry, ["rank"] = row.Rank, ["pointSprite"] = pointSprite_ }),
        };
        var cell = (DelayLoadCellView)scroller.GetCellView(kind.Template);
        // Counted from the first row in sight: the fortieth must not wait for the thirty-nine above it.
        float delay = isReloadingScroller_ ? entryDisplayGapTime * Math.Max(0, cellIndex - scroller.startCellViewIndex) : 0;
        cell.Load(isReloadingScroller_ ? _ => cell.GetComponent<PopMotion>()!.Arrive() : null, delay, kind.Args);
        return cell;
    }

    /// <summary>Fills its parent from so far down.</summary>
    /// <param name="tuck">It reaches so much higher, for rows to slide under a plate that lies there.</param>
    internal static BoardList Make(Component parent, float top, float tuck = 0)
    {
        var scroller = Build.RecyclingList(parent, Sizes.DenseGap, Sizes.DenseGap).Fill(0, 0, 0, top - tuck);
        scroller.paddingStart += tuck;
        return scroller.GameObject.AddComponent<BoardList>(list =>
        {
            list.scroller = scroller;
            list.loadingPanel = Build.Note(scroller, "MainView/Leaderboard/Loading", Letters.Body).FromTop(240).Arriving(8).GameObject;
            list.loadingPanel.SetActive(false);
            (list.entryCell, list.bracketCell) = (Cell(UILeaderboardEntry.Prefab), Cell(UILeaderboardRank.Prefab));
            list.prevSeasonCell = Cell(UILeaderboardPrevSeason.Prefab);
            list.emptyCell = Templates.Build(static () =>
            {
                var root = GameObject.WithRect("Empty").Rect.SetSize(Sizes.Column, Sizes.RowHeight);
                Build.Hollow(root, Sizes.Column, Sizes.RowHeight);
                Build.Note(root, "", Letters.Body, maxWidth: Sizes.DialogWidth);
                return root.GameObject.AddComponent<ScrollerCellView>().GameObject;
            }).GetComponent<ScrollerCellView>()!;
        });
    }

    static ScrollerCellView Cell(OrvAssetPrefab content) => Templates.Build(() =>
    {
        var root = GameObject.WithRect("Cell").Rect.SetSize(Sizes.Column, Sizes.RowHeight).GameObject;
        var anchor = Build.Anchor(root.Rect).Fill();
        var host = root.AddComponent<UIWidgetLoadDelay>(made => (made.anchorWidget, made.widgetPrefab) = (anchor, content));
        root.AddComponent<PopMotion>(static motion => motion.From = 0.85f);
        root.AddComponent<DelayLoadCellView>(cell => cell.cellViewLoadWidget = host);
        return root;
    }).GetComponent<ScrollerCellView>()!;
}
