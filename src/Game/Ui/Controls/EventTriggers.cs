/*
 * Passes the events of a button or a toggle on as events of a separate component. When it is
 * enabled, a trigger pairs each signal of its target with its own through Repeat or Listen, and
 * each pairing adds its undoing to stopListening. When it is disabled, that one delegate is run
 * and dropped, so the next enabling starts from nothing and no event is passed on twice.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Repeats the events of a control elsewhere as its own while it is active, so that listeners can come and go with it.</summary>
public abstract class EventRepeater : Component
{
    public readonly Signal onClick = new(), onPress = new(), onRelease = new(), onEnter = new(), onExit = new();
    public readonly Signal onHold = new(), onHoldClick = new(), onHoldRelease = new();

    /// <summary>
    /// Null while nothing is being repeated; otherwise one removal for each listener that was
    /// added.
    /// </summary>
    [NotCopied] Action? stopListening;

    protected void Repeat(params ReadOnlySpan<(Signal From, Signal To)> pairs)
    {
        foreach (var (from, to) in pairs)
            Listen<Action>(from, to.Raise);
    }

    protected void Listen<T>(SignalBase<T> source, T listener) where T : Delegate
    {
        source.Add(listener);
        // The removal captures the same delegate that was added, so source and listener still
        // match even if the target field has been changed since.
        stopListening += () => source.Remove(listener);
    }

    protected override void OnDisabled()
    {
        stopListening?.Invoke();
        stopListening = null;
    }
}

public sealed class UIButtonEventTrigger : EventRepeater
{
    /// <summary>
    /// Read only on enabling, so another target takes effect after the component has been switched
    /// off and on again.
    /// </summary>
    public UIButton? targetButton;

    public readonly Signal onDisabledClick = new();

    protected override void OnEnabled()
    {
        if (targetButton is { IsDestroyed: false } button)
            Repeat((button.onClick, onClick), (button.onPress, onPress), (button.onRelease, onRelease), (button.onEnter, onEnter), (button.onExit, onExit),
                (button.onHold, onHold), (button.onHoldClick, onHoldClick), (button.onHoldRelease, onHoldRelease), (button.onDisabledClick, onDisabledClick));
    }
}

public sealed class UIToggleEventTrigger : EventRepeater
{
    public UIToggle? targetToggle;

    public readonly Signal<bool> onValueChanged = new(), onValueEdited = new();
    public readonly Signal onToggleOn = new(), onToggleOff = new();

    protected override void OnEnabled()
    {
        if (targetToggle is not { IsDestroyed: false } toggle)
            return;
        // These two carry the value along, so they go through Listen with their own delegate type;
        // Repeat takes only signals without a value.
        Listen<Action<bool>>(toggle.onValueChanged, onValueChanged.Raise);
        Listen<Action<bool>>(toggle.onValueEdited, onValueEdited.Raise);
        Repeat((toggle.onClick, onClick), (toggle.onPress, onPress), (toggle.onRelease, onRelease), (toggle.onEnter, onEnter), (toggle.onExit, onExit));
        Repeat((toggle.onHold, onHold), (toggle.onHoldClick, onHoldClick), (toggle.onHoldRelease, onHoldRelease));
        Repeat((toggle.onToggleOn, onToggleOn), (toggle.onToggleOff, onToggleOff));
    }
}
