/*
 * Limits how many toggles of a fixed set are on. OnStart gives each toggle a ToggleData that
 * listens to its changes, asks the group's Toggle how it has to stand, and writes the answer back.
 * The group remembers in onToggles which are on, the longest on first.
 */
using Orvane.Engine;

/// <summary>Keeps at most so many of a fixed set of plain toggles on. It tells nobody; for that there is <see cref="Orvane.UI.UIToggleGroup"/>.</summary>
public sealed class ToggleGroupMulti : Component
{
    public sealed class ToggleData(ToggleGroupMulti group, Toggle toggle, int index)
    {
        /// <summary>
        /// True while the group itself writes the toggle, so that the change it causes is not taken
        /// for a new request.
        /// </summary>
        bool dirty;

        public int Index => index;

        public void Toggle(bool value, bool blockSignals)
        {
            dirty |= blockSignals;
            toggle.IsOn = value;
            dirty &= !blockSignals;
        }

        public void OnValueChanged(bool value)
        {
            if (!dirty)
                Toggle(group.Toggle(toggle, value), blockSignals: true);
        }
    }

    public int maxTogglesOn = 1;
    public bool allowSwitchOff, turnOffFirstWhenMax = true;
    public Toggle[] toggles = [];

    readonly List<Toggle> onToggles = [];
    readonly Dictionary<Toggle, ToggleData> toggleList = [];

    /// <summary>Answers how the toggle has to stand.</summary>
    public bool Toggle(Toggle toggle, bool value)
    {
        if (value == onToggles.Contains(toggle))
            return value;
        // Answers true, which means stay on, when this is the last one on and allowSwitchOff is
        // false. Otherwise Remove succeeds and the answer is false.
        if (!value)
            return !allowSwitchOff && onToggles.Count == 1 || !onToggles.Remove(toggle);
        // A limit below 1 counts as 1 here. With a limit of 2 and A, then B on, turning on C
        // switches A off and leaves B and C.
        if (onToggles.Count >= Math.Max(maxTogglesOn, 1))
        {
            if (!turnOffFirstWhenMax)
                return false;
            toggleList[onToggles[0]].Toggle(false, blockSignals: true);
            onToggles.RemoveAt(0);
        }
        onToggles.Add(toggle);
        return true;
    }

    protected override void OnStart()
    {
        foreach (var (index, toggle) in toggles.Index())
        {
            if (toggle.IsOn && onToggles.Count < maxTogglesOn)
                onToggles.Add(toggle);
            else if (toggle.IsOn)
                toggle.IsOn = false;
            // Listening starts only after the surplus toggle was switched off above, so that
            // change is no request to the group.
            toggle.ValueChanged.Add((toggleList[toggle] = new(this, toggle, index)).OnValueChanged);
        }
    }
}
