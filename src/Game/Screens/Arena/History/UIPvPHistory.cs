/*
 * Shows battles in a recycling scroller and serves as that scroller's data source. SetHistory
 * stores the list and reloads; the scroller then asks back for the count, the cell size and each
 * cell, which UIPvPHistoryEntry fills.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.PvP;

/// <summary>A list of battles, or a notice that there were none.</summary>
public sealed class UIPvPHistory : Component, IScrollerDataSource, IUnloadable
{
    public GameObject historyEmptyPanel = null!;
    public RecyclingScroller scroller = null!;
    public UIPvPHistoryEntry entryPrefab = null!;

    [NotCopied] List<PvPHistory>? m_history;
    /// <summary>
    /// Starts true, so a first Reload draws even when no list was set, and shows the empty notice.
    /// </summary>
    bool m_isDirty = true;

    /// <summary>
    /// Always redraws, even for the same list object, whose contents may have changed.
    /// </summary>
    public void SetHistory(List<PvPHistory>? history)
    {
        (m_history, m_isDirty) = (history, true);
        Reload();
    }

    /// <summary>Does nothing for a list that is shown as it is.</summary>
    public void Reload()
    {
        if (m_isDirty)
            UpdateScroller();
        m_isDirty = false;
    }

    public void UpdateScroller()
    {
        // Must be set before ReloadData, which gets its cells from here.
        scroller.dataSource ??= this;
        scroller.ReloadData();
        historyEmptyPanel.SetActive(GetNumberOfCells() < 1);
    }

    public void Unload()
    {
        (m_history, m_isDirty) = (null, true);
        scroller.Unload();
        // An unloaded list does not mean there were no battles, so the notice goes too.
        historyEmptyPanel.SetActive(false);
    }

    public int GetNumberOfCells() => m_history?.Count ?? 0;

    public float GetCellViewSize(int dataIndex) => entryPrefab.cellSize;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        // An index outside the list, as after an unload, gives no cell.
        if (m_history?.ElementAtOrDefault(dataIndex) is not { } battle)
            return null;
        var cell = scroller.GetCellView(entryPrefab);
        cell.SetData(battle);
        return cell;
    }

    internal static UIPvPHistory Make(RectTransform room)
    {
        var list = room.GameObject.AddComponent<UIPvPHistory>();
        list.scroller = Build.RecyclingList(room, Sizes.Gap, Sizes.BelowBand);
        list.entryPrefab = Templates.Build(static () => UIPvPHistoryEntry.Make().GameObject).GetComponent<UIPvPHistoryEntry>()!;
        list.historyEmptyPanel = Build.EmptyState(room, Look.Thing("Nav_Battle"), "MainView/Battle/LogEmpty", "MainView/Battle/LogEmptyAdvice")
            .At(0.5f, 1).Place(0, -Sizes.BelowBand).Arriving().GameObject;
        // Hidden until the first update, so it does not claim there are no battles while they are
        // still being fetched.
        list.historyEmptyPanel.SetActive(false);
        return list;
    }
}
