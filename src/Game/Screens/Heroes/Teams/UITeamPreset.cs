/*
 * Fills a fixed set of slots with the heroes of one team and keeps a summary in step with them.
 * Initialize stores the team source and index and hands over to Reload, which redraws the slots
 * through Show and then rebinds teamInfo; RefreshUnit does the same for a single slot. Clicks
 * leave through onSlotClick, and the listener decides what follows, for instance OpenTooltip.
 * UITeamPresetEditView works apart from this and turns clicks on remove buttons into slot numbers.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>The places of one team, and a summary of it. Whether heroes stand there as cards or as figures is up to the template.</summary>
public sealed class UITeamPreset : Component, IUnloadable
{
    public delegate void SlotClickDelegate(int teamIndex, int slotIndex);

    /// <param name="viewTransform">What bounces when a team comes in.</param>
    /// <param name="optionsMenuTarget">What a menu or a bubble about the hero points at.</param>
    public sealed record SlotData(UIButton button, UIUnitInfo unitInfo, Transform viewTransform, RectTransform optionsMenuTarget);

    public SlotData[] slots = [];
    public UITeamInfo? teamInfo;
    public float slotLoadGapTime = 0.05f;
    public SlotClickDelegate? onSlotClick;

    [NotCopied] ITeamPresets? teamPresets_;
    [NotCopied] FrameTask? reloading;
    int teamIndex_ = -1;

    public void Initialize(ITeamPresets? teamPresets, int teamIndex, bool isAnimated)
    {
        (teamPresets_, teamIndex_) = (teamPresets, teamIndex);
        Reload(isAnimated);
    }

    public void Reload(bool isAnimated)
    {
        // Ends an entrance that is still running from the last load, so that two of them don't
        // move the same transforms.
        reloading?.Stop();
        for (int slot = 0; slot < slots.Length; slot++)
            Show(slot);
        teamInfo?.Initialize(teamPresets_, teamIndex_);
        // The slots are filled by now, so an inactive object misses only the motion.
        if (isAnimated && IsActiveAndEnabled)
            reloading = StartTask(TeamMotion.OneAfterAnother(slots.Select(static slot => slot.viewTransform), slotLoadGapTime));
    }

    /// <summary>Whether a hero stands there.</summary>
    public bool RefreshUnit(int slotIndex)
    {
        if (SlotAt(slotIndex) == null)
            return false;
        bool isTaken = Show(slotIndex);
        // Bound again although the team is the same, because the summary works out its figures
        // only in Initialize.
        teamInfo?.Initialize(teamPresets_, teamIndex_);
        return isTaken;
    }

    /// <summary>
    /// Without a team the index is -1, for which SlotAt gives null, so the answer is false and
    /// nothing is drawn.
    /// </summary>
    public bool RefreshUnit(string unitInstanceId) => RefreshUnit(teamPresets_?.GetPlayerUnitIndex(unitInstanceId, teamIndex_) ?? -1);

    public void SetUnitDisplayElements(int displayElements)
    {
        // Show sets DisplayMode_All whenever it draws a hero, so a choice made here lasts until
        // that slot is next reloaded or refreshed.
        for (int slot = 0; slot < slots.Length; slot++)
            if (HeroAt(slot) != null)
                slots[slot].unitInfo.SetDisplayElements(displayElements);
    }

    public RectTransform? GetSlotOptionsMenuTarget(int slot) => SlotAt(slot)?.optionsMenuTarget;

    public UIButton? GetSlotButton(int slot) => SlotAt(slot)?.button;

    public string? GetSlotUnitId(int slot) => teamPresets_?.GetPlayerUnitId(slot, teamIndex_);

    /// <summary>Shows the bubble of whoever stands in this place.</summary>
    public void OpenTooltip(int slot)
    {
        if (GetSlotOptionsMenuTarget(slot) is { } target && HeroAt(slot) is { } hero)
            ItemTooltips.Open<UIUnitInfo>(UIObjectPoolManager.ObjectType.UnitTooltip, target, info => info.SetUnit(hero));
    }

    public void Unload()
    {
        reloading?.Stop();
        foreach (var slot in slots)
            slot.unitInfo.Unload();
        teamInfo?.Unload();
        (teamPresets_, teamIndex_) = (null, -1);
    }

    protected override void OnCreated()
    {
        // The handler reads teamIndex_ at the click and so reports the team shown at that moment,
        // while index stays that of its own slot. Only slots present when this runs get a handler,
        // so the array has to be filled before.
        foreach (var (index, slot) in slots.Index())
            slot.button.onClick.Add(() => onSlotClick?.Invoke(teamIndex_, index));
    }

    SlotData? SlotAt(int slot) => slots.ElementAtOrDefault(slot);

    PlayerUnitData? HeroAt(int slot) => teamPresets_?.GetPlayerUnit(slot, teamIndex_);

    bool Show(int slot)
    {
        var info = slots[slot].unitInfo;
        if (HeroAt(slot) is not { } hero)
        {
            info.Unload();
            return false;
        }
        info.SetUnit(hero);
        info.SetDisplayElements(UICollectible.DisplayMode_All);
        return true;
    }
}

/// <summary>The buttons that take heroes out of a team while it is being edited.</summary>
public sealed class UITeamPresetEditView : Component, IUnloadable
{
    public delegate void RemoveRequestDelegate(int slotIndex);

    public UIButton[] removeButtons = [];
    public RemoveRequestDelegate? onRemoveRequested;

    public void SetRemoveButton(int slotIndex, bool isActive) => removeButtons.ElementAtOrDefault(slotIndex)?.GameObject.SetActive(isActive);

    public void Unload()
    {
        foreach (var button in removeButtons)
            button.onButtonClick.Remove(OnRemoveClick);
    }

    protected override void OnEnabled()
    {
        // Paired with the removal in Unload, which OnDisabled calls, so that disabling and
        // enabling doesn't leave a button with two handlers.
        foreach (var button in removeButtons)
            button.onButtonClick.Add(OnRemoveClick);
    }

    protected override void OnDisabled() => Unload();

    /// <summary>
    /// A button's place in the array is taken as the slot number, so removeButtons has to run in
    /// slot order.
    /// </summary>
    void OnRemoveClick(UIButton button) => onRemoveRequested?.Invoke(Array.IndexOf(removeButtons, button));
}
