/*
 * Holds one side's heroes as a list in which the index is the place and null is an empty place,
 * and answers the row widget's questions from it. Both SetData methods go through Fill, which pads
 * the list, tells listeners about each place and makes the widget draw. The widget then reads the
 * heroes back through GetSelection, so the list must change before a redraw. Only a row of the
 * player's own heroes listens for changes of player data, and Unload or destruction ends that.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>One side of a battle between players, in a row of places: somebody's heroes as the server describes them, or some of the player's own.</summary>
public class UIPvPUnits : Component, IUITeamPresets, IUIUnitSelectDelegate, IUnloadable
{
    public UIUnitSelect unitSelectWidget = null!;

    public readonly Signal<int> onSlotClick = new();
    public readonly Signal<int, string?> onUnitChanged = new();
    public readonly Signal onUnitsSaved = new();

    /// <summary>Only while it is selectable.</summary>
    public readonly Signal onUnitPress = new(), onUnitRelease = new();

    /// <summary>
    /// Null until the first Fill, which is what IsLoaded tests; Unload empties it but does not make
    /// it null again.
    /// </summary>
    [NotCopied] List<PlayerUnitData?>? m_playerUnits;
    /// <summary>
    /// Gates press and release in PassOn; slot clicks are passed on regardless.
    /// </summary>
    bool m_isSelectable = true;

    public void SetData(IEnumerable<PvPUnitDesc?>? unitList, bool isSelectable)
    {
        m_isSelectable = isSelectable;
        Fill((unitList ?? []).Select(static hero => hero?.GetPlayerUnitData()));
    }

    /// <summary>The player's own heroes; one that is lost leaves the list.</summary>
    public void SetData(PvPDefenders? defenders)
    {
        // The row shown before stays as it was.
        if (defenders?.ids == null)
        {
            Log.Error("[UIPvPUnits] Null defenders", this);
            return;
        }
        Fill(defenders.ids.Select(Owned));
        // Comes after Fill, which removes the handler. However often this is called, one
        // subscription is left.
        DataManager.instance?.onPlayerDataChanged += OnPlayerDataChanged;
    }

    /// <summary>
    /// An empty id is turned away first, because an empty place also yields a null id and would
    /// count as a match.
    /// </summary>
    public int GetPlayerUnitIndex(string? playerUnitId) =>
        string.IsNullOrEmpty(playerUnitId) ? -1 : m_playerUnits?.FindIndex(hero => hero?.id == playerUnitId) ?? -1;

    public virtual void Unload()
    {
        unitSelectWidget.Unload();
        m_playerUnits?.Clear();
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
    }

    public bool IsLoaded() => m_playerUnits != null;
    public int GetMaxSelectionCount() => BattleUnitsManager.GetMaxBattleUnitCount();
    /// <summary>
    /// Looks the hero up again among the player's own, so a hero that the player does not own gives
    /// null here, while GetSelection still returns it.
    /// </summary>
    public string? GetSelectedId(int index) => Owned(m_playerUnits?.ElementAtOrDefault(index)?.id)?.id;
    public int GetSlotIndex(string? id) => GetPlayerUnitIndex(Owned(id)?.id);
    public IEnumerable<UIAnchor> GetSelectableAnchors(string? toReplaceId, int teamIndex) => unitSelectWidget.playerUnitAnchors.Take(GetMaxSelectionCount());
    public UIAnchor? GetAnchor(int index) => IsSlot(index) ? unitSelectWidget.GetUnitAnchor(index) : null;
    public ICollectible? GetSelection(int index) => m_playerUnits?.ElementAtOrDefault(index);
    public int GetUnitDisplayElements() => UICollectible.DisplayMode_All;
    public string GetLeader2Label() => "Leader";
    public Signal<int> SlotClickEvent() => onSlotClick;
    public Signal<int, string?> UnitChangedEvent() => onUnitChanged;
    public Signal UnitsSavedEvent() => onUnitsSaved;
    public bool IsHaveEmptySelection() => m_playerUnits?.Contains(null) ?? true;
    public bool IsSelected(string? playerUnitId) => GetPlayerUnitIndex(playerUnitId) >= 0;
    public void RemoveFromSelection(int index) => Swap(index, null);
    public void SaveSelections() => onUnitsSaved.Raise();

    /// <summary>
    /// Changes one place. The list is written first, since RefreshUI reads the hero back from it,
    /// and listeners hear of it last, when list and card agree. An id that is null or not owned
    /// empties the place; an index outside the list returns false and changes nothing.
    /// </summary>
    public bool Swap(int index, string? playerUnitId)
    {
        if (!IsSlot(index))
            return false;
        m_playerUnits![index] = Owned(playerUnitId);
        unitSelectWidget.RefreshUI(index, true);
        onUnitChanged.Raise(index, playerUnitId);
        return true;
    }

    /// <summary>A row of cards that darken by their <see cref="UIUnitPvP.tintGroup"/>.</summary>
    public static UIPvPUnits Make(Component parent, float cardWidth = Sizes.TeamCard)
    {
        var row = Build.TeamRow(parent, cardWidth, out var places);
        var select = row.GameObject.AddComponent<UIUnitSelect>();
        select.playerSlotButtons = [.. places.Select(static place => place.Hollow.Pressable())];
        select.playerUnitAnchors = [.. places.Select(static place => place.Card)];
        foreach (var anchor in select.playerUnitAnchors)
            (anchor.poolObjectType, anchor.prefab) = (UIObjectPoolManager.ObjectType.None, CardTemplates.PvPCard);
        // The widget is handed over in the callback because OnCreated subscribes to its signals
        // and needs it set.
        return row.GameObject.AddComponent<UIPvPUnits>(made => made.unitSelectWidget = select);
    }

    protected override void OnCreated()
    {
        unitSelectWidget.onSlotClick.Add(onSlotClick.Raise);
        unitSelectWidget.onUnitSlotPress.Add(() => PassOn(onUnitPress));
        unitSelectWidget.onUnitSlotRelease.Add(() => PassOn(onUnitRelease));
    }

    protected override void OnDestroyed() => DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;

    static PlayerUnitData? Owned(string? id) => CurrentPlayer.data?.GetPlayerUnitById(id);

    /// <summary>
    /// Also false while there is no list, since a comparison with a null count is false; Swap
    /// relies on this before it indexes.
    /// </summary>
    bool IsSlot(int index) => index >= 0 && index < m_playerUnits?.Count;

    void PassOn(Signal signal)
    {
        if (m_isSelectable)
            signal.Raise();
    }

    void Fill(IEnumerable<PlayerUnitData?> heroes)
    {
        // Another player's heroes are in nobody's data here, and must not be taken for lost.
        DataManager.instance?.onPlayerDataChanged -= OnPlayerDataChanged;
        // Padded with null up to the team size: two heroes in a team of five give three empty
        // places. A longer list is not cut.
        m_playerUnits = [.. heroes];
        while (m_playerUnits.Count < GetMaxSelectionCount())
            m_playerUnits.Add(null);
        // Goes through a copy, so a listener may call Swap meanwhile without breaking the
        // enumeration.
        foreach (var (index, hero) in m_playerUnits.ToArray().Index())
            onUnitChanged.Raise(index, hero?.id);
        // Assigning the same delegate again does nothing in the widget, so a refill has to ask for
        // the redraw itself. The first assignment draws on its own.
        if (ReferenceEquals(unitSelectWidget.Delegate, this))
            unitSelectWidget.Reload(false);
        unitSelectWidget.Delegate = this;
    }

    /// <summary>
    /// A lost hero becomes null instead of being removed, so the others keep their places. A null
    /// player empties the whole row.
    /// </summary>
    void OnPlayerDataChanged(PlayerData? player)
    {
        for (int index = 0; index < m_playerUnits?.Count; index++)
            if (player?.GetPlayerUnitById(m_playerUnits[index]?.id) == null)
                m_playerUnits[index] = null;
    }
}
