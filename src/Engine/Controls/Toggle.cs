/*
 * Holds an on/off state and shows it through the opacity of a canvas group. A left click takes the
 * same path as a submit, which flips IsOn and so ends in Set. Set stores the state and starts the
 * mark's change before it raises ValueChanged, so listeners already read the new state.
 */
namespace Orvane.Engine;

/// <summary>A switch, with a mark that is seen while it is on.</summary>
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

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tell: true);
    }

    public virtual void Set(bool value, bool tell)
    {
        // An unchanged value stops here, so a listener that writes the same value back starts no
        // loop.
        if (value == isOn)
            return;
        isOn = value;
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
        // Guards only user input; code can still set IsOn while the toggle is disabled.
        if (IsActiveAndEnabled && IsInteractable())
            IsOn = !IsOn;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark(instant: true);
    }

    protected void FadeMark(CanvasGroup? part, bool isSeen, bool instant)
    {
        if (part == null)
            return;
        // A fade still under way would otherwise keep writing Alpha over the new target.
        Tween.StopAll(part);
        if (instant || MarkFade <= 0)
            part.Alpha = isSeen ? 1 : 0;
        else
            Tween.Fade(part, isSeen ? 1 : 0, MarkFade).Unscaled();
    }

    void ShowMark(bool instant) => FadeMark(mark, isOn, instant);
}
