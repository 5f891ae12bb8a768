/*
 * Lets the player pick one icon id of a given type from a scrolling grid. The scroller asks the
 * list for rows, and the list cuts its sorted ids into runs as wide as a row. A tap marks the tile
 * in its row, the row raises onSelected, and the list hands the id to SetValue; UpdateUI goes the
 * other way, from the value to the rows on screen. Rows are reused, so GetCellView refills every
 * column, and a row counts columns while the list counts through the whole grid.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>A grid of all cloths or of all emblems, in which one is chosen.</summary>
public sealed class UIGuildEditIconSelectList : UIValueEdit<string>, IScrollerDataSource
{
    public GuildIconType iconType;
    public RecyclingScroller scroller = null!;
    public UIGuildEditIconSelectRow rowPrefab = null!;

    [NotCopied] List<string>? m_sortedIconIds;

    int Columns => rowPrefab.buttons.Length;

    int SelectedIndex => m_sortedIconIds?.IndexOf(value!) ?? -1;

    public override string? GetInitValue() => GetData()?.GetDefaultIconID(iconType);

    public override void Init()
    {
        if (GetData() is not { } rules)
        {
            Log.Error("[UIGuildEditIconSelectList] Null guilds data");
            return;
        }
        // Built once and then kept, so iconType must be set before the first Init; a later change
        // of it is not picked up. Ordinal order does not depend on the player's language.
        m_sortedIconIds ??= [.. rules.GetIconIDs(iconType)?.Order(StringComparer.Ordinal) ?? Enumerable.Empty<string>()];
        scroller.dataSource ??= this;
        scroller.ReloadData();
        base.Init();
    }

    public override void Unload()
    {
        base.Unload();
        if (scroller != null)
            scroller.Unload();
    }

    public bool IsLoaded() => isInitialized && m_sortedIconIds != null;

    /// <summary>
    /// Division rounded up: with 4 columns, 10 icons give (10 + 3) / 4 = 3 rows, and none give 3 /
    /// 4 = 0.
    /// </summary>
    public int GetNumberOfCells() => ((m_sortedIconIds?.Count ?? 0) + Columns - 1) / Columns;

    public float GetCellViewSize(int dataIndex) => rowPrefab.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var row = scroller.GetCellView(rowPrefab);
        // Filling the chosen tile raises onSelected. A reused row must be silent until it is
        // filled, or drawing it would set the value.
        row.onSelected = null;
        for (int column = 0, first = dataIndex * Columns; column < Columns; column++)
        {
            // Past the last id this gives null, which clears the unused columns of the last row.
            // The chosen index is made relative to the row: with 4 columns, index 9 is column 1 in
            // row 2 (9 - 8), and 9 in row 0, which matches no column.
            if (m_sortedIconIds!.ElementAtOrDefault(first + column) is { } id)
                row.SetData(column, iconType, id, SelectedIndex - first);
            else
                row.RemoveData(column);
        }
        row.onSelected = (_, _, _, id) => SetValue(id);
        return row;
    }

    protected override void UpdateUI()
    {
        int selected = SelectedIndex;
        foreach (var row in scroller.activeCellViews.Cast<UIGuildEditIconSelectRow>())
            for (int column = 0; column < Columns; column++)
                row.SetIsSelected(column, row.dataIndex * Columns + column == selected);
        if (selected >= 0)
            scroller.MakeVisible(selected / Columns, scroller.snapTweenType, scroller.snapTweenTime);
    }
}

/// <summary>One row of such a grid.</summary>
public sealed class UIGuildEditIconSelectRow : ScrollerCellView
{
    public UIButton[] buttons = [];
    public OrvAssetSpriteRenderer[] images = [];
    public GameObject[] highlights = [];

    /// <summary>With the row, the column, and what is shown there.</summary>
    [NotCopied] public Action<int, int, GuildIconType, string?>? onSelected;

    GuildIconType m_iconType;
    int m_selectedIndex = -1;

    /// <summary>
    /// Sized from buttons on first use, so the buttons must be assigned before any data comes.
    /// </summary>
    string?[] Ids => field ??= new string?[buttons.Length];

    /// <param name="selectedIndex">The chosen column; anything else for none.</param>
    public void SetData(int index, GuildIconType iconType, string? id, int selectedIndex)
    {
        if (!Has(index))
        {
            OrvDebug.LogWarning("[UIGUildEditIconSelectRow] Invalid index");
            return;
        }
        (m_iconType, Ids[index], m_selectedIndex) = (iconType, id, selectedIndex);
        UpdateUI(index);
    }

    public void RemoveData(int index)
    {
        if (!Has(index))
            return;
        Ids[index] = null;
        UpdateUI(index);
    }

    public void UpdateUI(int index)
    {
        var picture = GetData()?.GetIconSprite(m_iconType, Ids[index]);
        if (picture is null && Ids[index] != null)
            OrvDebug.LogWarning("[UIGuildEditIconSelectRow] Null sprite asset");
        buttons[index].GameObject.SetActive(picture is not null);
        images[index].SetAndUpdateSprite(picture is null ? null : new OrvAssetSprite(picture));
        SetIsSelected(index, picture is not null && index == m_selectedIndex);
    }

    public void SetIsSelected(int index, bool isSelected)
    {
        if (!Has(index))
            return;
        // The former highlight goes off before the new one comes on, so choosing the same column
        // twice leaves it lit.
        if (isSelected && Has(m_selectedIndex))
            highlights[m_selectedIndex].SetActive(false);
        highlights[index].SetActive(isSelected);
        // With column 2 chosen, switching off 2 gives -1, switching off 1 keeps 2, and switching
        // on 3 gives 3.
        m_selectedIndex = isSelected ? index : m_selectedIndex == index ? -1 : m_selectedIndex;
        if (isSelected)
            onSelected?.Invoke(dataIndex, index, m_iconType, Ids[index]);
    }

    public override void Unload()
    {
        base.Unload();
        // Dropped before the columns are cleared, so that clearing reports nothing.
        onSelected = null;
        for (int column = 0; column < buttons.Length; column++)
            RemoveData(column);
    }

    protected override void OnCreated()
    {
        foreach (var (column, button) in buttons.Index())
            button.onClick.Add(() => SetIsSelected(column, true));
    }

    bool Has(int index) => index >= 0 && index < buttons.Length;
}
