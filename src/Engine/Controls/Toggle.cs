namespace Orvane.Engine;

/// <summary>A switch; in a group switching one on switches the others off.</summary>
public class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    CanvasGroup? mark;
    bool isOn;

    public Signal<bool> ValueChanged { get; } = new();

    /// <summary>Seen while the toggle is on.</summary>
    public CanvasGroup? Mark
    {
        get => mark;
        set
        {
            mark = value;
            ShowMark(instant: true);
        }
    }

    public float MarkFade { get; set; } = 0.1f;

    public ToggleGroup? Group { get; set; }

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    public void Set(bool value, bool tell)
    {
        if (value == isOn || !value && Group is { AllowNone: false } group && group.Current == this)
            return;
        isOn = value;
        if (value)
            Group?.SwitchedOn(this);
        ShowMark(instant: !isRunning);
        if (tell)
            ValueChanged.Raise(value);
    }

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left)
            OnSubmit(eventData);
    }

    public virtual void OnSubmit(PointerEventData eventData)
    {
        if (IsActiveAndEnabled && IsInteractable())
            IsOn = !IsOn;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (isOn)
            Group?.SwitchedOn(this);
        ShowMark(instant: true);
    }

    void ShowMark(bool instant)
    {
        if (mark is not { } shown)
            return;
        float to = isOn ? 1 : 0;
        Tween.StopAll(shown);
        if (instant || MarkFade <= 0)
            shown.Alpha = to;
        else
            Tween.Value(shown, shown.Alpha, to, MarkFade, a => shown.Alpha = a);
    }
}

public sealed class ToggleGroup : Component
{
    /// <summary>Whether the last one may be switched off.</summary>
    public bool AllowNone { get; set; }

    public Toggle? Current { get; private set; }

    internal void SwitchedOn(Toggle toggle)
    {
        var old = Current;
        Current = toggle;
        if (old != null && old != toggle)
            old.IsOn = false;
    }
}
