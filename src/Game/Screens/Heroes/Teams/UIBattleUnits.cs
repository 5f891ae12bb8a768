/*
 * Lets the player switch between teams, choose the one that defends, and open a menu on a hero.
 * uiTeamPresets holds the selection on show, while BattleUnitsManager holds what is saved; the
 * handlers here carry changes from one to the other. They are attached only while the component is
 * enabled. Swapping and removing are not done here but passed to whoever listens to the two
 * request delegates.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The player's teams at the top of the Heroes page: which one fights next, and which one others fight against.</summary>
public sealed class UIBattleUnits : Component, IUnloadable
{
    public const float Height = 560;

    public UITeamPresets uiTeamPresets = null!;
    public UIToggle? defenseTeamToggle;

    /// <summary>For a lesson to point at.</summary>
    public Transform? teamCostRect;

    /// <summary>While nobody listens, teams cannot be changed here, and a tap on a hero only shows who it is.</summary>
    public UITeamPreset.SlotClickDelegate? onSwapUnitRequested, onRemoveUnitRequested;

    /// <summary>
    /// Read from the presets on show, not from the store, which learns of a new selection only in
    /// OnTeamSelected.
    /// </summary>
    public int SelectedTeamIndex => uiTeamPresets.SelectedTeamIndex;

    static BattleUnitsManager Store => BattleUnitsManager.instance;

    public void Initialize(bool isAnimated)
    {
        uiTeamPresets.Initialize(Store, isAnimated);
        SyncDefenseTeamToggle();
    }

    public void RefreshUnit(string unitInstanceId) => uiTeamPresets.RefreshUnit(unitInstanceId);

    public void Unload() => uiTeamPresets.Unload();

    public static UIBattleUnits Make(Component parent)
    {
        const float lineY = 176;
        var plate = Build.Patch(parent, Tone.Purple, Sizes.Column, Height).Named("Teams");
        var panel = plate.GameObject.AddComponent<UIBattleUnits>();
        panel.uiTeamPresets = Build.TeamSwitcher(plate, cardsY: -66, lineY);
        panel.defenseTeamToggle = Build.Checkbox(plate, "MainView/Heroes/Defends", false, width: 340).Left(684, lineY);
        // Switched off, it says "this one defends", and that should not look faint.
        panel.defenseTeamToggle.GetComponent<SelectableTransition>()!.transition = default;
        // TeamSwitcher has set teamInfo by now, so this has to come after it.
        panel.teamCostRect = panel.uiTeamPresets.uiTeamPreset.teamInfo!.Transform;
        return panel;
    }

    [Template(UIObjectPoolManager.Bundle, nameof(UIObjectPoolManager.ObjectType.BattleUnitsPanel))]
    static GameObject MakePooled() => Build.Alone(Make).GameObject;

    protected override void OnEnabled()
    {
        // A static event, which would keep this panel alive and called if OnDisabled did not take
        // the handler off again. Keep the two lists of handlers the same.
        BattleUnitsManager.onUnitChanged += OnUnitChanged;
        defenseTeamToggle?.onValueReallyChanged.Add(OnDefenseToggled);
        uiTeamPresets.onTeamSelectionChanged += OnTeamSelected;
        uiTeamPresets.onSlotClick += OnSlotClick;
    }

    protected override void OnDisabled()
    {
        BattleUnitsManager.onUnitChanged -= OnUnitChanged;
        defenseTeamToggle?.onValueReallyChanged.Remove(OnDefenseToggled);
        uiTeamPresets.onTeamSelectionChanged -= OnTeamSelected;
        uiTeamPresets.onSlotClick -= OnSlotClick;
    }

    /// <summary>The defence cannot be switched off, only replaced.</summary>
    void SyncDefenseTeamToggle()
    {
        // If team 2 defends, selecting it shows the toggle on and disabled; selecting team 0 shows
        // it off and free to press.
        bool isDefending = SelectedTeamIndex == Store.GetDefenseTeamIndex();
        defenseTeamToggle?.isOn = isDefending;
        defenseTeamToggle?.buttonState = isDefending ? ButtonState.Disabled : ButtonState.Normal;
    }

    void OnDefenseToggled(UIToggle toggle, bool isOn)
    {
        // Switching off changes nothing in the store, and neither does switching on for the team
        // that already defends, as when the toggle is merely brought in line with the store.
        if (!isOn || SelectedTeamIndex == Store.GetDefenseTeamIndex())
            return;
        Store.SetDefenseTeamIndex(SelectedTeamIndex);
        Store.SaveUnits();
        // After the store has the new index, so that the toggle is now locked for this team.
        SyncDefenseTeamToggle();
    }

    /// <summary>
    /// The toggle can be synced before the store is told, because it goes by the selection in
    /// uiTeamPresets.
    /// </summary>
    void OnTeamSelected(int teamIndex)
    {
        SyncDefenseTeamToggle();
        Store.SetSelectedTeamIndex(teamIndex);
        Store.SaveTeamSelection();
    }

    void OnUnitChanged(int teamIndex, int slot, string? unitId)
    {
        // A negative index also refreshes the team on show. Changes to another team are passed
        // over, as its cards are not the ones displayed.
        if (teamIndex < 0 || teamIndex == SelectedTeamIndex)
            uiTeamPresets.uiTeamPreset.RefreshUnit(slot);
    }

    /// <summary>
    /// With a listener, the menu opens only if the place has both a menu target and a hero, so a
    /// tap on an empty place does nothing.
    /// </summary>
    void OnSlotClick(int teamIndex, int slot)
    {
        var team = uiTeamPresets.uiTeamPreset;
        if (onSwapUnitRequested == null)
            team.OpenTooltip(slot);
        else if (team.GetSlotOptionsMenuTarget(slot) is { } target && Store.GetPlayerUnit(slot, teamIndex) is { } hero)
            HeroMenu.Open("UIBattleUnits_Info", target, hero, () => UIOverlayManager.instance?.OpenUnitInfo(hero, isInteractable: true),
                ("MainView/Heroes/Swap", () => onSwapUnitRequested?.Invoke(teamIndex, slot)),
                ("Word/Remove", () => onRemoveUnitRequested?.Invoke(teamIndex, slot)));
    }
}
