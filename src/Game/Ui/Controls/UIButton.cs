/*
 * Turns pointer events into presses, releases, clicks and holds, as far as ButtonRules lets the
 * button's state take them. Pointer down begins a Press, and OnUpdate makes it a hold once
 * holdTime has passed. A click goes through HandleClick, which either raises the click signals or,
 * for a button that is off, may float its reason up. The running hold is shared by all controls
 * through UIHoldable, so a finger can carry it from one to the next. OnLateUpdate ends the
 * one-frame flags and brings buttonState in line with Interactable.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>
/// The button of every screen. Beyond a click it tells of presses and holds, and while it is off it can still say why.
/// Its screen switches it on and off as it comes and goes.
/// </summary>
public class UIButton : Button, IHoldable, IClickable, IUIOverlayLoadable
{
    public Label? buttonText;
    public Image? buttonImage;

    /// <summary>The term that floats up when it is pressed while <see cref="ButtonState.DisabledAndInteractable"/>.</summary>
    public string disabledText = "";

    /// <summary>It clicks although it looks switched off.</summary>
    public bool triggerOnNonInteractable;

    /// <summary>Seconds until a press is a hold; below 0 never.</summary>
    public float holdTime = -1;

    /// <summary>
    /// The first clicks as soon as the hold begins, the second when it is let go. With neither, a
    /// hold ends without a click.
    /// </summary>
    public bool isClickOnHold, isClickOnHoldRelease;

    public readonly Signal onPress = new(), onRelease = new(), onEnter = new(), onExit = new();
    public readonly Signal onHold = new(), onHoldClick = new(), onHoldRelease = new(), onDisabledClick = new();
    public readonly Signal<UIButton> onButtonClick = new();

    ButtonState m_buttonState;
    [NotCopied] Press press;

    public Signal onClick => Clicked;

    public ButtonState buttonState
    {
        get => m_buttonState;
        // The field is written before Apply touches Interactable, so whatever reacts to that
        // already reads the new state.
        set => ButtonRules.Apply(this, m_buttonState = value);
    }

    public bool isHeld => press.IsHeld;
    public bool wasHeld => press.WasHeld;
    public bool isPressed => press.IsPressed;

    /// <summary>Only in the frame of the press.</summary>
    public bool isDown => press.IsDown;

    /// <summary>Only in the frame of the release.</summary>
    public bool isUp => press.IsUp;

    public bool IsCanReceiveInteractEvent(PointerEventData? eventData) => ButtonRules.Takes(this, m_buttonState, IsTriggeredBy(eventData));

    /// <summary>A click made by code.</summary>
    public void OnClick() => HandleClick(null);

    /// <summary>A release made by code.</summary>
    public void Release() => HandleRelease(null);

    public void OnHold()
    {
        press.Hold(this);
        onHold.Raise();
        if (!isClickOnHold)
            return;
        onHoldClick.Raise();
        RaiseClick();
    }

    public void OnHoldRelease()
    {
        press.IsHeld = false;
        onHoldRelease.Raise();
        if (isClickOnHoldRelease)
            onHoldClick.Raise();
    }

    public override void OnPointerDown(PointerEventData eventData)
    {
        if (!ButtonRules.IsPrimary(eventData) || !IsCanReceiveInteractEvent(eventData))
            return;
        base.OnPointerDown(eventData);
        // Comes before the signal, so a listener to onPress already finds isDown and isPressed
        // true.
        press.Begin(this);
        onPress.Raise();
    }

    public override void OnPointerUp(PointerEventData eventData)
    {
        base.OnPointerUp(eventData);
        if (ButtonRules.IsPrimary(eventData))
            HandleRelease(eventData);
    }

    public override void OnPointerEnter(PointerEventData eventData)
    {
        base.OnPointerEnter(eventData);
        if (!IsCanReceiveInteractEvent(eventData))
            return;
        // A press that began here and slid off counts as pressed again when the finger comes back.
        press.IsPressed |= press.IsStarted;
        onEnter.Raise();
        // A hold under way elsewhere is taken over at once when the finger slides in, without
        // waiting for holdTime.
        if (UIHoldable.holdStarted && !isHeld)
            OnHold();
    }

    public override void OnPointerExit(PointerEventData eventData)
    {
        base.OnPointerExit(eventData);
        // Cleared even if the button takes no events now. IsHoldDue needs it, so no hold begins
        // while the finger is outside.
        press.IsPressed = false;
        if (!IsCanReceiveInteractEvent(eventData))
            return;
        onExit.Raise();
        if (isHeld)
            OnHoldRelease();
    }

    public override void OnPointerClick(PointerEventData eventData)
    {
        // The guard goes by the time in the event, so a press from just after the button appeared
        // is dropped.
        if (ButtonRules.IsPrimary(eventData) && !SecondTapGuard.Ignores(this, eventData.ClickTime))
            HandleClick(eventData);
    }

    public override void OnSubmit(PointerEventData eventData) => OnClick();

    public float GetHoldTime() => holdTime;
    public void SetHoldTime(float newHoldTime) => holdTime = newHoldTime;
    public bool IsClickOnHold() => isClickOnHold;
    public bool IsClickOnHoldRelease() => isClickOnHoldRelease;
    public bool IsHeld() => isHeld;
    public bool WasHeld() => wasHeld;
    public Signal OnHoldEvent() => onHold;
    public Signal OnHoldReleaseEvent() => onHoldRelease;
    public void SetEnabled(bool isEnabled) => Enabled = isEnabled;

    public Signal OnClickEvent() => Clicked;
    public Signal OnPressEvent() => onPress;
    public Signal OnReleaseEvent() => onRelease;
    /// <summary>
    /// DisabledAndInteractable counts as disabled here although it still answers a press.
    /// IsInteractable also takes in a group that switches the button off.
    /// </summary>
    public bool IsDisabled() => m_buttonState != ButtonState.Normal || !IsActiveAndEnabled || !IsInteractable();
    /// <summary>
    /// The cast goes by number, so both enums have to number normal, highlighted and pressed alike.
    /// </summary>
    public IClickableSelectionState GetSelectionState() => IsDisabled() ? IClickableSelectionState.Disabled : (IClickableSelectionState)State;

    public UIOverlayLoader.LoadEvent GetDefaultLoadEvent() => UIOverlayLoader.LoadEvent.OnDisplay;
    public UIOverlayLoader.UnloadEvent GetDefaultUnloadEvent() => UIOverlayLoader.UnloadEvent.OnHidden;
    public void OnOverlayLoad() => Enabled = true;
    public void OnOverlayUnload() => Enabled = false;

    protected override void OnUpdate()
    {
        // With a holdTime of 0.5 and a press at 10.0, the hold begins in the first update after
        // 10.5. IsDisabled keeps a button that is off from starting one.
        if (press.IsHoldDue(holdTime) && !IsDisabled())
            OnHold();
        // IsHoldOver also ends the shared hold, and is true only if this button was held.
        if (RawInput.PrimaryWentUp && !IsDisabled() && press.IsHoldOver(this))
            OnHoldRelease();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        press.NextFrame();
        // Catches Interactable being set directly: a Normal button switched off becomes Disabled,
        // or DisabledAndInteractable if triggerOnNonInteractable is set, and a Disabled one
        // switched on becomes Normal.
        m_buttonState = ButtonRules.Align(this, m_buttonState, triggerOnNonInteractable);
    }

    protected override void OnStateChanged(SelectionState state, bool instant)
    {
        GetComponent<SelectableTransition>()?.PlayStateTransition();
        base.OnStateChanged(state, instant);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Whoever began something on the hold must hear its end. This comes before Abandon, which
        // clears the flag it asks for.
        if (isHeld)
            OnHoldRelease();
        press.Abandon();
    }

    /// <summary>
    /// Without event data the call comes from code, and no pointer has to be inside.
    /// </summary>
    bool IsTriggeredBy(PointerEventData? eventData) => triggerOnNonInteractable && (eventData == null || IsPointerInside);

    void HandleRelease(PointerEventData? eventData)
    {
        // The press ends even when the button no longer answers; only the signal depends on that.
        press.End();
        if (ButtonRules.Answers(this, m_buttonState, IsTriggeredBy(eventData)))
            onRelease.Raise();
    }

    void HandleClick(PointerEventData? eventData)
    {
        if (!IsCanReceiveInteractEvent(eventData))
            return;
        // This clears only the button's own flag. holdStarted stays true, and the next check
        // relies on it to tell the end of a hold from a plain click.
        if (UIHoldable.holdStarted)
            OnHoldRelease();
        if (!UIHoldable.holdStarted || isClickOnHoldRelease)
        {
            // A listener that switches the button off must not make this click a refused one.
            var state = m_buttonState;
            if (ButtonRules.Clicks(state, triggerOnNonInteractable))
                RaiseClick();
            // Does nothing unless the state was DisabledAndInteractable and there is a text. With
            // triggerOnNonInteractable such a button both clicks and says why.
            ButtonRules.SayWhyNot(state, disabledText, onDisabledClick);
        }
        // Last, because the checks above still need to know that a hold was running.
        UIHoldable.EndHold(this);
    }

    void RaiseClick()
    {
        Clicked.Raise();
        onButtonClick.Raise(this);
    }
}
