/*
 * Passes the state of a toggle to a message box and then to onStateChanged, listening only while
 * enabled.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A section that a toggle opens and closes.</summary>
public sealed class UICollapsible : Component
{
    public UIToggle? toggle;
    public UIMessageBox? content;

    public readonly Signal<bool> onStateChanged = new();

    public void OnToggleChanged(UIToggle toggle, bool toggleValue)
    {
        // The content changes first, so listeners find it in its new state.
        content?.SetDisplay(toggleValue);
        onStateChanged.Raise(toggleValue);
    }

    public void SetToggleText(string text) => content?.SetTitle(text);

    public void SetContentText(string text) => content?.SetDescription(text);

    protected override void OnEnabled()
    {
        if (toggle == null)
            return;
        toggle.onValueReallyChanged.Add(OnToggleChanged);
        // Brings the content in line with the toggle at once; listeners hear this too, at each
        // enabling.
        OnToggleChanged(toggle, toggle.isOn);
    }

    /// <summary>
    /// It unhooks from the toggle set at this moment, so exchange that only while disabled.
    /// </summary>
    protected override void OnDisabled() => toggle?.onValueReallyChanged.Remove(OnToggleChanged);
}
