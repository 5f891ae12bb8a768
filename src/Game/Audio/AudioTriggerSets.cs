/*
 * Ties sound events to the signals of a widget, dialog, overlay or control on the same object. On
 * creation the base class looks up that component and lets the subclass register through Listen,
 * which ends in Hook. Hook adds the listener and remembers how to remove it, and destruction runs
 * all those removals. When a signal fires, the listener posts its play and stop names to
 * AudioTrigger, which drops empty ones.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Audio;

/// <summary>Sounds that a template hangs on the events of another component of the same object. Without that component they do nothing.</summary>
public abstract class AudioTriggerSet<TElement> : Component where TElement : Component
{
    public class TriggerEvent
    {
        public string? playEvent, stopEvent;

        public void Post()
        {
            AudioTrigger.Play(playEvent);
            AudioTrigger.Stop(stopEvent);
        }
    }

    /// <summary>
    /// Gathers one removal for each Hook and stays null if the component was not found. The
    /// removals belong to this object's listeners, so a copy needs its own.
    /// </summary>
    [NotCopied] Action? removeListeners;

    protected abstract void AddListeners(TElement element);

    protected void Listen(Signal signal, Action post) => Hook(signal, post);

    /// <summary>
    /// The signal's value is dropped. The wrapping lambda is made once and passed to Hook, so
    /// adding and removing use the same delegate.
    /// </summary>
    protected void Listen<T>(Signal<T> signal, Action post) => Hook(signal, _ => post());

    protected override void OnCreated()
    {
        if (GetComponent<TElement>() is { } element)
            AddListeners(element);
    }

    protected override void OnDestroyed() => removeListeners?.Invoke();

    void Hook<TListener>(SignalBase<TListener> signal, TListener listener) where TListener : Delegate
    {
        signal.Add(listener);
        // The closure keeps the very listener that was added, because a newly written lambda would
        // not be equal to it and would not be found.
        removeListeners += () => signal.Remove(listener);
    }
}

public sealed class WidgetAudioTriggers : AudioTriggerSet<UIWidget>
{
    public TriggerEvent onDisplay = new(), onHide = new();

    protected override void AddListeners(UIWidget widget)
    {
        // The lambda reads the field when the signal fires, so a TriggerEvent assigned later is
        // the one that is heard.
        Listen(widget.onDisplay, () => onDisplay.Post());
        Listen(widget.onHide, () => onHide.Post());
    }
}

public sealed class DialogAudioTriggers : AudioTriggerSet<UIDialog>
{
    public TriggerEvent onAccepted = new(), onRejected = new();

    protected override void AddListeners(UIDialog dialog)
    {
        Listen(dialog.onDialogAccepted, () => onAccepted.Post());
        Listen(dialog.onDialogRejected, () => onRejected.Post());
    }
}

public sealed class OverlayAudioTriggers : AudioTriggerSet<UIOverlay>
{
    public TriggerEvent onOpen = new(), onClose = new();

    protected override void AddListeners(UIOverlay overlay)
    {
        Listen(overlay.onOpen, () => onOpen.Post());
        Listen(overlay.onClose, () => onClose.Post());
    }
}

/// <summary>A control that cannot be used has other sounds.</summary>
public sealed class SelectableAudioTriggers : AudioTriggerSet<Selectable>
{
    /// <summary>
    /// Hides the base class's type of the same name in order to add the names for a control that is
    /// disabled.
    /// </summary>
    public new sealed class TriggerEvent : AudioTriggerSet<Selectable>.TriggerEvent
    {
        public string? disabledPlayEvent, disabledStopEvent;
    }

    public TriggerEvent onClick = new(), onPress = new(), onRelease = new(), onHold = new(), onHoldRelease = new();

    protected override void AddListeners(Selectable control)
    {
        // A control that is both IClickable and a Button is hooked through the interface only, so
        // one click is not posted twice.
        if (control is IClickable clickable)
        {
            Listen(clickable.OnClickEvent(), () => Post(onClick, control));
            Listen(clickable.OnPressEvent(), () => Post(onPress, control));
            Listen(clickable.OnReleaseEvent(), () => Post(onRelease, control));
        }
        else if (control is Button button)
            Listen(button.Clicked, () => Post(onClick, control));
        // Tested apart from the click branches, since a control can offer holding besides either
        // of them.
        if (control is IHoldable holdable)
        {
            Listen(holdable.OnHoldEvent(), () => Post(onHold, control));
            Listen(holdable.OnHoldReleaseEvent(), () => Post(onHoldRelease, control));
        }
    }

    static void Post(TriggerEvent sounds, Selectable control)
    {
        // Asked at each signal, so a control disabled after creation changes its sounds. There is
        // no fallback: with playEvent set and disabledPlayEvent null, a disabled control plays
        // nothing.
        bool isUsable = control is IClickable clickable ? !clickable.IsDisabled() : control.IsActiveAndEnabled;
        AudioTrigger.Play(isUsable ? sounds.playEvent : sounds.disabledPlayEvent);
        AudioTrigger.Stop(isUsable ? sounds.stopEvent : sounds.disabledStopEvent);
    }
}
