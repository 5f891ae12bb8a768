/*
 * Draws a row of places from whatever delegate it is given, and keeps no heroes of its own.
 * Setting the delegate or calling Reload runs RefreshUI for each place, which shows either a card
 * in the anchor or the empty button; the subclass then adds up power and cost. Buttons and anchors
 * are parallel arrays, so one index means the same place in both. Nothing is drawn until the
 * delegate reports that it is loaded. A separate component lays pooled markers on the anchors that
 * a delegate offers.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A row of places, each a hero's card or a button while it is empty. Who stands in them it asks its <see cref="Delegate"/>.</summary>
public class UIUnitSelect : Component, IUnloadable
{
    public readonly Signal<int> onSlotClick = new();
    public readonly Signal onUnitSlotPress = new(), onUnitSlotRelease = new();

    /// <summary>One for each place, which is the button's parent.</summary>
    public UIButton[] playerSlotButtons = [];

    public UIAnchor[] playerUnitAnchors = [];
    public float slotLoadGapTime = 0.2f;

    [NotCopied] FrameTask? m_reloadCoroutine;
    /// <summary>
    /// Null until SetSlotCount is first called, which then takes all the buttons as the earlier
    /// count.
    /// </summary>
    int? m_unitSlotCount;

    public IUITeamPresets? Delegate
    {
        get;
        set
        {
            // The same delegate again draws nothing, even after its heroes have changed or after
            // Unload; call Reload for that.
            if (field == value)
                return;
            field = value;
            Reload(false);
        }
    }

    /// <summary>The delegate, once it has something to say.</summary>
    protected IUITeamPresets? Source => Delegate?.IsLoaded() == true ? Delegate : null;

    /// <summary>
    /// Counts the anchors that exist, not the number given to SetSlotCount.
    /// </summary>
    public int GetSlotCount() => playerUnitAnchors.Length;

    public UIAnchor? GetUnitAnchor(int index) => playerUnitAnchors.ElementAtOrDefault(index);

    public virtual void Reload(bool isAnimated)
    {
        if (Source == null)
            return;
        // An earlier run of the animation is stopped before the cards under it are replaced.
        m_reloadCoroutine?.Stop();
        // Stats are held back for each place and worked out once after the loop.
        for (int index = 0; index < playerSlotButtons.Length; index++)
            RefreshUI(index, false);
        ReloadStats();
        // An inactive row is still refreshed, only without the motion.
        if (isAnimated && IsActiveAndEnabled)
            m_reloadCoroutine = StartTask(TeamMotion.OneAfterAnother(playerUnitAnchors.Select(static anchor => anchor.GetContainer()!), slotLoadGapTime));
    }

    public virtual void ReloadStats() { }

    /// <summary>Whether a hero stands there; a template that nobody owns does not count.</summary>
    public bool RefreshUI(int index, bool reloadStats)
    {
        // False here means that nothing was touched: the delegate is not loaded, or the place has
        // no anchor.
        if (Source is not { } source || GetUnitAnchor(index) is not { } anchor)
            return false;
        // A place past the delegate's team size is drawn empty without asking who stands there.
        var hero = index < source.GetMaxSelectionCount() ? source.GetSelection(index) as PlayerUnitData : null;
        if (hero == null)
        {
            RemoveUI(index);
        }
        else
        {
            playerSlotButtons.ElementAtOrDefault(index)?.GameObject.SetActive(false);
            anchor.AddOrGetChild<UIUnit>()?.SetPlayerUnit(hero).SetUnitDisplayElements(source.GetUnitDisplayElements());
        }
        if (reloadStats)
            ReloadStats();
        return hero != null;
    }

    /// <summary>
    /// The card goes and the button comes back. A missing anchor is logged but does not keep the
    /// button from being shown.
    /// </summary>
    public void RemoveUI(int index)
    {
        if (GetUnitAnchor(index) is { } anchor)
            anchor.RemoveChild();
        else
            Log.Error($"[UIUnitSelect] anchor[{index}] is null", this);
        if (playerSlotButtons.ElementAtOrDefault(index) is { } button)
            button.GameObject.SetActive(true);
        else
            Log.Error($"playerSlotButton[{index}] is null", this);
    }

    /// <summary>Uses only the first so many places.</summary>
    public void SetSlotCount(int count)
    {
        // Held between 0 and the shorter of the two arrays, so the loop below can index the
        // buttons freely.
        count = AtMost(AtMost(Math.Max(0, count), playerSlotButtons.Length, "slot buttons"), playerUnitAnchors.Length, "anchors");
        int before = m_unitSlotCount ?? playerSlotButtons.Length;
        // Visits only the places that change. From 5 to 3 it hides places 3 and 4 and drops their
        // cards; from 3 to 5 it shows the same two and draws them again. An equal count does
        // nothing.
        for (int index = Math.Min(before, count); index < Math.Max(before, count); index++)
        {
            playerSlotButtons[index].Transform.Parent!.GameObject.SetActive(count > before);
            if (count > before)
                RefreshUI(index, true);
            else
                GetUnitAnchor(index)?.RemoveChild();
        }
        m_unitSlotCount = count;
    }

    public void Unload()
    {
        m_reloadCoroutine?.Stop();
        foreach (var anchor in playerUnitAnchors)
            anchor.RemoveChild();
    }

    protected override void OnCreated()
    {
        // The loop's index is new on each pass, so each handler keeps the number of its own place.
        foreach (var (index, button) in playerSlotButtons.Index())
        {
            button.onClick.Add(() => onSlotClick.Raise(index));
            button.onPress.Add(onUnitSlotPress.Raise);
            button.onRelease.Add(onUnitSlotRelease.Raise);
        }
    }

    int AtMost(int count, int most, string what)
    {
        if (count > most)
            OrvDebug.LogWarning("[UIUnitSelect] Not enough " + what, this);
        return Math.Min(count, most);
    }
}

/// <summary>The row with its heroes' power and cost.</summary>
public sealed class UIUnitSelectTeam : UIUnitSelect
{
    public UITextInt? totalPowerText;

    /// <summary>Gets the cost and what the player may spend.</summary>
    public UITextInt? teamCostText;

    public override void ReloadStats()
    {
        if (Source is not { } source)
            return;
        // Empty places and templates that are not the player's fall out here, so they add neither
        // power nor cost.
        var heroes = Enumerable.Range(0, source.GetMaxSelectionCount()).Select(source.GetSelection).OfType<PlayerUnitData>().ToList();
        totalPowerText?.value = heroes.Sum(static hero => hero.GetStat(StarUnitData.StatType.combatPower));
        // Value 0 is what the team costs and value 1 what the player may spend. Heroes costing 3,
        // 4 and 5 put 12 in the first.
        teamCostText?.SetMultiValue(0, heroes.Sum(static hero => hero.GetUnitTeamCost()));
        teamCostText?.SetMultiValue(1, CurrentPlayer.data?.GetTotalTeamCost() ?? 0);
    }
}

/// <summary>Puts a marker on every place that a hero can go to.</summary>
public sealed class UIUnitSelectMarkers : Component
{
    public GameObjectPool markerPool = null!;

    public void Activate(IUITeamPresets? source, string? toReplaceId)
    {
        if (source == null)
            return;
        // Markers from an earlier call go back first, so none stay on places that are no longer
        // offered.
        Deactivate();
        foreach (var anchor in source.GetSelectableAnchors(toReplaceId, -1))
        {
            // When the pool has no more to give, the remaining places go unmarked.
            if (markerPool.Get()?.Transform is not { } marker)
                return;
            // A pooled marker may still carry its last placement, so its position, angle and scale
            // are reset under the new parent.
            marker.SetParent(anchor.GetContainer());
            (marker.LocalPosition, marker.LocalAngle, marker.LocalScale) = (default, 0, new(1));
        }
    }

    public void Deactivate() => markerPool.ReleaseAll();
}
