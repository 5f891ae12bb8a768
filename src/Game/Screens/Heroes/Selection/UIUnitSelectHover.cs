/*
 * Shows the player's heroes in a recycling scroller and puts the chosen one into a team through
 * BattleUnitsManager. SetData says which team and place are meant, but the list is built only once
 * Load, called on opening, has run; until then the change is remembered as dirty. The scroller
 * asks this overlay for the count, size and content of its cells, and each cell reports a click
 * back to OnUnitSelect. A filter darkens and disables cells without removing them from the list.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A list of the player's heroes over a screen. The one that is chosen takes a place in a team.</summary>
public sealed class UIUnitSelectHover : UIOverlay, IScrollerDataSource
{
    public enum UnitType { Player = 0, Ally = 1 }

    public enum SelectionType { Remove = 0, Swap = 1 }

    /// <summary>Shown while an ally's heroes are not ready.</summary>
    public GameObject? loadingSpinner;

    public RecyclingScroller unitScroller = null!;
    public UIUnitSelectView unitPrefab = null!;

    List<PlayerUnitData> heroes = [];
    Func<StarUnitData, bool>? m_filterFunc;
    UnitType m_unitType;
    int m_battleUnitIndex, m_teamIndex;
    /// <summary>
    /// Dirty means that the data changed after the last build. An unforced Reload needs both loaded
    /// and dirty, so repeated focus costs nothing.
    /// </summary>
    bool m_isLoaded, m_isAllyReady, m_isDirty = true;

    /// <summary>
    /// The name must match the one in the Template attribute on Make.
    /// </summary>
    public static OrvAssetPrefab Prefab => new(Build.TeamsBundle, "Overlay_UnitSelect");

    /// <summary>
    /// Only the cells that the scroller has active now, not one for each hero.
    /// </summary>
    IEnumerable<UIUnitSelectView> Cells => unitScroller.activeCellViews.OfType<UIUnitSelectView>();

    /// <param name="filterFunc">True for those who may not be chosen.</param>
    public void SetData(int teamIndex, UnitType unitType, int battleUnitIndex, string? eventId, DungeonDifficulty eventDifficulty,
        Func<StarUnitData, bool>? filterFunc)
    {
        (m_teamIndex, m_unitType, m_battleUnitIndex, m_isDirty) = (teamIndex, unitType, battleUnitIndex, true);
        SetFilterFunc(filterFunc);
        // Does nothing before Load; the dirty mark set above makes Load build the list.
        Reload(false);
    }

    public void SetFilterFunc(Func<StarUnitData, bool>? filterFunc)
    {
        // Stored as well as handed out, because cells that scroll in later take it from here in
        // GetCellView.
        m_filterFunc = filterFunc;
        foreach (var cell in Cells)
            cell.SetFilterFunc(filterFunc);
    }

    public void SetAllyReady(bool isReady)
    {
        if (m_isAllyReady == isReady)
            return;
        m_isAllyReady = isReady;
        // Forced, since readiness changes the spinner without marking the data dirty.
        Reload(true);
    }

    public void Load()
    {
        m_isLoaded = true;
        Reload(false);
    }

    public void Reload(bool force)
    {
        // Force passes over both marks, so it builds even before Load.
        if (!force && !(m_isLoaded && m_isDirty))
            return;
        loadingSpinner?.SetActive(m_unitType == UnitType.Ally && !m_isAllyReady);
        var model = HeroCollectionManager.GetUnitModel(reload: true);
        // For allies the list is empty. It is replaced before ReloadData, because the scroller's
        // questions are answered from it.
        heroes = m_unitType == UnitType.Player ? [.. Enumerable.Range(0, model.GetUnitsCount()).Select(model.GetUnit).OfType<PlayerUnitData>()] : [];
        unitScroller.dataSource = this;
        unitScroller.ReloadData();
        m_isDirty = false;
    }

    public override void Unload()
    {
        if (!m_isLoaded)
            return;
        // Marked dirty again, so the next Load rebuilds the emptied scroller.
        unitScroller.Unload();
        (m_isLoaded, m_isDirty) = (false, true);
    }

    public bool IsLoaded() => m_isLoaded;

    public List<UIButton> GetAllViewButtons() => [.. Cells.Select(static cell => cell.button)];

    public int GetNumberOfCells() => heroes.Count;

    public float GetCellViewSize(int dataIndex) => unitPrefab.cellSize;

    public ScrollerCellView GetCellView(int dataIndex, int cellIndex)
    {
        var cell = unitScroller.GetCellView(unitPrefab);
        // The hero goes in before the filter, which judges the card standing in the cell. A
        // recycled cell would otherwise be judged by its former hero.
        cell.SetPlayer(SelectionType.Swap, heroes[dataIndex]);
        cell.SetFilterFunc(m_filterFunc);
        // Assigned, not added, so a reused cell still reports a click once.
        cell.onSelect = OnUnitSelect;
        return cell;
    }

    public void OnUnitSelect(SelectionType selectType, string? unitId, string? allyId)
    {
        // Removal passes the place for a player's hero and -1 for an ally. Choosing from an ally
        // list sets no unit.
        if (selectType == SelectionType.Remove)
            BattleUnitsManager.instance.RemoveUnit(m_teamIndex, m_unitType == UnitType.Player ? m_battleUnitIndex : -1);
        else if (m_unitType == UnitType.Player)
            BattleUnitsManager.instance.SetUnit(CurrentPlayer.data?.GetPlayerUnitById(unitId), m_teamIndex, m_battleUnitIndex, false);
        unitScroller.RefreshActiveCellViews();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Load();
    }

    protected override void OnFocus()
    {
        base.OnFocus();
        Reload(false);
    }

    [Template(Build.TeamsBundle, "Overlay_UnitSelect")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<UIUnitSelectHover>(name, "MainView/Heroes/Use", 600);
        frame.Screen.unitScroller = Build.RecyclingList(frame.Room, Sizes.Gap, isVertical: false);
        frame.Screen.unitPrefab = Templates.Build(UIUnitSelectView.Make).GetComponent<UIUnitSelectView>()!;
        return frame.Screen.GameObject;
    }
}

/// <summary>One hero in that list; dark, and deaf to presses, when the list's filter rules them out.</summary>
public sealed class UIUnitSelectView : ScrollerCellView
{
    /// <summary>What choosing it does.</summary>
    public UIUnitSelectHover.SelectionType type = UIUnitSelectHover.SelectionType.Swap;

    public UIButton button = null!;
    public UIAnchor anchorUnit = null!;
    public UIColorTintGroup? selectableTint;

    /// <summary>Gets the kind of choice, the hero's id, and the ally's.</summary>
    public Action<UIUnitSelectHover.SelectionType, string?, string?>? onSelect;

    /// <summary>
    /// Null when the cell holds no hero or stands for removal.
    /// </summary>
    string? m_unitId;
    Func<StarUnitData, bool>? m_filterFunc;

    public void SetPlayer(UIUnitSelectHover.SelectionType type, PlayerUnitData? hero)
    {
        bool isSwap = type == UIUnitSelectHover.SelectionType.Swap;
        m_unitId = isSwap ? hero?.id : null;
        // The complement sets each display bit except Tooltip, so the card shows everything but
        // that.
        if (m_unitId != null)
            anchorUnit.AddOrGetChild<UIUnit>()?.SetPlayerUnit(hero).SetUnitDisplayElements(~(int)ItemDisplayElement.Tooltip);
        else
            anchorUnit.RemoveChild();
        if (isSwap && hero == null)
            OrvDebug.LogWarning("[UIUnitSelectView] Null player unit", this);
    }

    public void SetFilterFunc(Func<StarUnitData, bool>? filterFunc)
    {
        m_filterFunc = filterFunc;
        UpdateSelectableState();
    }

    /// <summary>
    /// Without a filter each cell can be chosen. With one, a cell that has no card is ruled out as
    /// well, since there is no hero to ask about. Must run again whenever the card or the filter
    /// changes.
    /// </summary>
    public void UpdateSelectableState()
    {
        bool isRuledOut = m_filterFunc != null && (anchorUnit.GetChild<UIUnit>()?.unitData is not { } hero || m_filterFunc(hero));
        button.buttonState = isRuledOut ? ButtonState.Disabled : ButtonState.Normal;
        selectableTint?.active = isRuledOut;
    }

    public override void Unload()
    {
        anchorUnit.RemoveChild();
        m_filterFunc = null;
    }

    internal static GameObject Make()
    {
        var root = GameObject.WithRect("HeroCell");
        var cell = root.AddComponent<UIUnitSelectView>();
        cell.anchorUnit = Build.CardAnchor(root.Rect);
        // The width is the same constant as cellSize, which the list returns as the size of each
        // cell; change them together.
        root.Rect.SetSize(Sizes.TeamCard, cell.anchorUnit.GameObject.Rect.Size.Y);
        (cell.button, cell.cellSize) = (cell.Pressable(), Sizes.TeamCard);
        cell.selectableTint = root.AddComponent<UIColorTintGroup>(static tint => (tint.recursive, tint.tintColor) = (true, Look.SoftInk));
        cell.button.onClick.Add(cell.OnClick);
        return root;
    }

    void OnClick() => onSelect?.Invoke(type, m_unitId, null);
}
