using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>What a row of places asks about the heroes that stand in it.</summary>
public interface IUITeamPresets
{
    bool IsLoaded();
    int GetMaxSelectionCount();
    string? GetSelectedId(int index);
    int GetSlotIndex(string? id);

    /// <summary>Where a hero may go; a team index below 0 means every team.</summary>
    IEnumerable<UIAnchor> GetSelectableAnchors(string? toReplaceId, int teamIndex);

    UIAnchor? GetAnchor(int index);
    ICollectible? GetSelection(int index);
    int GetUnitDisplayElements();
    string GetLeader2Label();
    Signal<int> SlotClickEvent();
}

/// <summary>A choice of heroes that can be changed.</summary>
public interface IUIUnitSelectDelegate
{
    bool IsHaveEmptySelection();
    bool IsSelected(string? playerUnitId);
    void RemoveFromSelection(int index);
    bool Swap(int index, string? playerUnitId);
    void SaveSelections();

    /// <summary>With the place, and who stands there now.</summary>
    Signal<int, string?> UnitChangedEvent();

    Signal UnitsSavedEvent();
}
