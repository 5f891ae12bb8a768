using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Toggles of which only so many are on at a time; as it comes, exactly one. It remembers in which order they were switched on.</summary>
public class UIToggleGroup : Component
{
    /// <summary>Listens to one member, and knows the group's own changes from those that came from outside.</summary>
    public sealed class ToggleData
    {
        public readonly UIToggle toggle;

        readonly UIToggleGroup group;
        bool dirty, prevIsOn;

        public ToggleData(UIToggleGroup group, UIToggle toggle)
        {
            (this.group, this.toggle, prevIsOn) = (group, toggle, toggle.isOn);
            toggle.ValueChanged.Add(OnValueChanged);
        }

        public void Destroy() => toggle.ValueChanged.Remove(OnValueChanged);

        public void Toggle(bool value, bool blockSignals)
        {
            dirty |= blockSignals;
            toggle.Set(value, true);
            dirty &= !blockSignals;
        }

        public void OnValueChanged(bool value)
        {
            if (value == prevIsOn)
                return;
            prevIsOn = value;
            if (dirty)
            {
                group.onToggleValueChanged.Raise(toggle, value);
                return;
            }
            dirty = true;
            group.InternalToggle(toggle, toggle.isOn);
            group.onToggleValueChanged.Raise(toggle, toggle.isOn);
            (toggle.isOn ? group.onToggleOn : group.onToggleOff).Raise(toggle);
            dirty = false;
        }
    }

    public int maxTogglesOn = 1;

    /// <summary>Whether the last one may be switched off.</summary>
    public bool allowSwitchOff;

    /// <summary>When one too many is switched on, the earliest goes off; otherwise the new one does.</summary>
    public bool turnOffFirstWhenMax = true;

    /// <summary>Every change of a member.</summary>
    public readonly Signal<UIToggle, bool> onToggleValueChanged = new();

    /// <summary>Only changes that came from outside the group.</summary>
    public readonly Signal<UIToggle> onToggleOn = new(), onToggleOff = new();

    readonly List<UIToggle> onToggles = [];
    readonly List<ToggleData> members = [];
    bool prevAllowSwitchOff;

    public IEnumerable<UIToggle> GetAllToggles() => members.Select(static member => member.toggle);

    /// <summary>The earliest first.</summary>
    public IReadOnlyList<UIToggle> GetAllOnToggles() => onToggles;

    public UIToggle? GetFirstOnToggle() => onToggles.Count > 0 ? onToggles[0] : null;

    public bool AnyTogglesOn() => onToggles.Count > 0;

    public int GetOnToggleCount() => onToggles.Count;

    public void RegisterToggle(UIToggle toggle)
    {
        if (Find(toggle) == null)
            members.Add(new(this, toggle));
        InternalToggle(toggle, toggle.isOn);
    }

    /// <summary>It is switched off, unless it is the last one and has to stay on; either way it no longer counts.</summary>
    public void UnregisterToggle(UIToggle toggle)
    {
        if (onToggles.Contains(toggle))
            InternalToggle(toggle, false);
        OnToggleDestroy(toggle);
    }

    public void UnregisterAllToggles()
    {
        foreach (var member in members.ToArray())
            UnregisterToggle(member.toggle);
    }

    public void OnToggleDestroy(UIToggle toggle)
    {
        if (Find(toggle) is not { } member)
            return;
        onToggles.Remove(toggle);
        member.Destroy();
        members.Remove(member);
    }

    public void ValidateToggleIsInGroup(UIToggle? toggle)
    {
        if (toggle == null || Find(toggle) == null)
            throw new ArgumentException($"UIToggle {toggle?.Name} is not part of UIToggleGroup {Name}");
    }

    public void NotifyToggleChanged(UIToggle toggle)
    {
        ValidateToggleIsInGroup(toggle);
        InternalToggle(toggle, toggle.isOn);
    }

    public void SetAllTogglesOff()
    {
        if (!allowSwitchOff)
            throw new InvalidOperationException("allowSwitchOff is not true, cannot turn off all toggles");
        foreach (var toggle in onToggles.ToArray())
            toggle.Set(false, true);
    }

    /// <summary>Sets a member as far as the group's rules allow.</summary>
    public void InternalToggle(UIToggle toggle, bool value)
    {
        bool isListed = onToggles.Contains(toggle);
        if (value && !isListed)
            value = MakeRoomFor(toggle);
        else if (!value && isListed && (allowSwitchOff || onToggles.Count > 1))
            onToggles.Remove(toggle);
        else
            value = isListed;
        Find(toggle)?.Toggle(value, blockSignals: true);
    }

    protected override void OnStart() => prevAllowSwitchOff = allowSwitchOff;

    protected override void OnLateUpdate()
    {
        if (prevAllowSwitchOff && !allowSwitchOff && onToggles.Count == 0 && members.Count > 0)
            members[0].toggle.Set(true, true);
        prevAllowSwitchOff = allowSwitchOff;
    }

    bool MakeRoomFor(UIToggle toggle)
    {
        if (onToggles.Count >= Math.Max(maxTogglesOn, 1))
        {
            if (!turnOffFirstWhenMax)
                return false;
            var earliest = onToggles[0];
            Find(earliest)?.Toggle(false, blockSignals: true);
            onToggles.Remove(earliest);
        }
        onToggles.Add(toggle);
        return true;
    }

    ToggleData? Find(UIToggle toggle) => members.Find(member => ReferenceEquals(member.toggle, toggle));
}
