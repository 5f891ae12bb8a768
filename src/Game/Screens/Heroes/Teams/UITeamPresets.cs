/*
 * Lets the player switch between teams by toggle and shows the chosen one in uiTeamPreset.
 * Initialize takes the selected index from the presets, completes the row of toggles and loads
 * that team. Later a toggle leads to OnToggleOn, which stores the new index, reloads the team with
 * its entrance and then tells onTeamSelectionChanged. Toggle and slot events are heard only while
 * the component is enabled.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A numbered toggle for each of somebody's teams, and the one that is chosen. Storing the choice is left to whoever listens.</summary>
public sealed class UITeamPresets : Component, IUnloadable
{
    public delegate void TeamChangedDelegate(int teamIndex);

    /// <summary>Toggles that stand in it are used; those that are missing are made.</summary>
    public Transform? teamToggleRect;

    public UIToggleGroup teamToggleGroup = null!;
    public OrvAssetPrefab? teamTogglePrefab;
    public UITeamPreset uiTeamPreset = null!;
    public UITeamPreset.SlotClickDelegate? onSlotClick;
    public TeamChangedDelegate? onTeamSelectionChanged;

    [NotCopied] ITeamPresets? teamPresets_;

    public int SelectedTeamIndex { get; private set; } = -1;

    public void Initialize(ITeamPresets teamPresets, bool isAnimated)
    {
        (teamPresets_, SelectedTeamIndex) = (teamPresets, teamPresets.GetSelectedTeamIndex());
        // SelectedTeamIndex is set before this, so if switching the toggle on raises onToggleOn,
        // the handler meets an equal index and returns without a second load or a report of a
        // change.
        InitializeTeamToggles(SelectedTeamIndex);
        uiTeamPreset.Initialize(teamPresets, SelectedTeamIndex, isAnimated);
    }

    public void RefreshUnit(string unitInstanceId) => uiTeamPreset.RefreshUnit(unitInstanceId);

    public void Unload() => uiTeamPreset.Unload();

    protected override void OnEnabled()
    {
        teamToggleGroup.onToggleOn.Add(OnToggleOn);
        uiTeamPreset.onSlotClick += OnSlotClick;
    }

    protected override void OnDisabled()
    {
        teamToggleGroup.onToggleOn.Remove(OnToggleOn);
        uiTeamPreset.onSlotClick -= OnSlotClick;
    }

    void InitializeTeamToggles(int selectedIndex)
    {
        if (teamToggleRect == null)
            return;
        // Starts after the toggles that exist: with 2 in place and 5 teams, i runs over 2, 3 and
        // 4, and the new ones are labelled 3, 4 and 5.
        for (int i = teamToggleRect.Children.Count; i < teamPresets_!.GetMaxTeamCount(); i++)
        {
            if (teamTogglePrefab?.Instantiate<UIToggle>(teamToggleRect) is not { } toggle)
                break;
            toggle.toggleGroup = teamToggleGroup;
            // It has its number twice, for off and for on.
            List<Label> numbers = [];
            toggle.GameObject.GetComponentsInChildren(numbers, includeInactive: true);
            foreach (var number in numbers)
                number.Text = $"{i + 1}";
        }
        teamToggleRect.Children.ElementAtOrDefault(selectedIndex)?.GetComponent<UIToggle>()?.isOn = true;
    }

    void OnToggleOn(UIToggle toggle)
    {
        // The place among its siblings is the team index, so teamToggleRect must hold the toggles
        // in team order with nothing else between them.
        int index = toggle.Transform.SiblingIndex;
        if (teamPresets_ == null || index == SelectedTeamIndex)
            return;
        SelectedTeamIndex = index;
        uiTeamPreset.Initialize(teamPresets_, index, isAnimated: true);
        onTeamSelectionChanged?.Invoke(index);
    }

    void OnSlotClick(int teamIndex, int slotIndex) => onSlotClick?.Invoke(teamIndex, slotIndex);
}
