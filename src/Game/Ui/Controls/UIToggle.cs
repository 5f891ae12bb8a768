/*
 * Handles a switch that can stand alone or in a UIToggleGroup. A pointer click arrives in
 * OnSubmit, which toggles the value through Set and then raises the click signals. Set is the one
 * path for a change of value: it raises the value signals and has the mark faded to match, while
 * the group may still overrule the request. Presses and holds run through Press, UIHoldable and
 * ButtonRules as for buttons, and OnLateUpdate clears the one-frame flags.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>
/// The switch of every screen: settings, tabs, choices. It has the button's states, holds and events.
/// Screens listen to <see cref="onValueReallyChanged"/>; the other value events also tell of requests that changed nothing.
/// </summary>
public class UIToggle : Toggle, IHoldable, IClickable
{
    public Label? text;
    public string disabledText = "";
    public bool triggerOnNonInteractable, isClickOnHold, isClickOnHoldRelease;
    public float holdTime = -1;

    /// <summary>Seen while it is off, as the mark is while it is on.</summary>
    public Graphic? offGraphic;

    public readonly Signal onPress = new(), onRelease = new(), onClick = new(), onEnter = new(), onExit = new();
    public readonly Signal onHold = new(), onHoldRelease = new(), onDisabledClick = new(), onHoldClick = new(), onToggleOn = new(), onToggleOff = new();

    /// <summary>Every request, with the value that was asked for.</summary>
    public readonly Signal<bool> onValueEdited = new();

    /// <summary>A request that changed nothing, and one that did.</summary>
    public readonly Signal<UIToggle, bool> onToggleValueChanged = new(), onValueReallyChanged = new();

    ButtonState m_buttonState;
    UIToggleGroup? m_ToggleGroup;
    [NotCopied] Press press;

    public Signal<bool> onValueChanged => ValueChanged;

    public bool isOn { get => IsOn; set => Set(value); }

    public ButtonState buttonState
    {
        get => m_buttonState;
        set => ButtonRules.Apply(this, m_buttonState = value);
    }

    public UIToggleGroup? toggleGroup
    {
        get => m_ToggleGroup;
        set
        {
            SetToggleGroup(value, true);
            // Played after joining, since the group may have changed the value by then.
            PlayEffect(true);
        }
    }

    public Animator? anim => GetComponent<Animator>();
    public bool isAnimTransition => anim != null;
    public bool isHeld => press.IsHeld;
    public bool wasHeld => press.WasHeld;
    public bool isDown => press.IsDown;
    public bool isUp => press.IsUp;

    public bool isPressed
    {
        get => press.IsPressed;
        set
        {
            press.IsPressed = value;
            // The animator follows the flag only through this setter, so code that changes the
            // press directly sets isPressed as well.
            anim?.SetBool("IsPressed", value);
        }
    }

    /// <summary>
    /// Narrower than IsCanReceiveInteractEvent: a DisabledAndInteractable toggle without
    /// triggerOnNonInteractable raises no onPress, yet a click still reaches OnSubmit and can say
    /// why it is off.
    /// </summary>
    bool TakesPointer => IsInteractable() || triggerOnNonInteractable && IsPointerInside;

    public void Set(bool value) => Set(value, true);

    /// <summary>
    /// sendCallback matters only for a request that changes nothing; a real change is told either
    /// way.
    /// </summary>
    public override void Set(bool value, bool sendCallback)
    {
        onValueEdited.Raise(value);
        if (value != IsOn)
        {
            // Its group may set it back before this returns.
            base.Set(value, true);
            // Reads IsOn again instead of passing value on. If false was asked for and the group
            // set it back, both calls carry true.
            OnValueChanged(this, IsOn);
            onValueReallyChanged.Raise(this, IsOn);
        }
        else if (sendCallback)
        {
            // OnStart comes this way too, because it asks for the value already there. It reaches
            // these two signals but not onValueReallyChanged.
            ValueChanged.Raise(IsOn);
            onToggleValueChanged.Raise(this, IsOn);
        }
    }

    public void Toggle() => Set(!IsOn);

    public void OnValueChanged(UIToggle toggle, bool value)
    {
        // An inactive toggle jumps to its new look instead of fading.
        PlayEffect(instant: !IsActiveAndEnabled);
        (value ? onToggleOn : onToggleOff).Raise();
    }

    public void PlayEffect(bool instant)
    {
        anim?.SetFloat("IsOn", IsOn ? 1 : 0);
        FadeMark(Mark, IsOn, instant);
        // The off graphic is faded through a canvas group, added if it has none, and runs opposite
        // to the mark.
        if (offGraphic != null)
            FadeMark(offGraphic.GameObject.GetOrAddComponent<CanvasGroup>(), !IsOn, instant);
    }

    /// <summary>
    /// With setMemberValue the toggle leaves its old group and joins newGroup, where null means
    /// none. Without it the toggle stays in its present group and is registered there again;
    /// newGroup then only decides whether that group is notified.
    /// </summary>
    public void SetToggleGroup(UIToggleGroup? newGroup, bool setMemberValue)
    {
        var old = m_ToggleGroup;
        if (old != null && setMemberValue && old != newGroup)
            old.UnregisterToggle(this);
        if (setMemberValue)
            m_ToggleGroup = newGroup;
        if (m_ToggleGroup == null)
            return;
        m_ToggleGroup.RegisterToggle(this);
        // Only an active toggle that comes to a different group makes the group look at its value,
        // and only after it is registered there.
        if (newGroup != null && newGroup != old && IsActiveAndEnabled)
            m_ToggleGroup.NotifyToggleChanged(this);
    }

    public bool IsCanReceiveInteractEvent(PointerEventData? eventData) =>
        ButtonRules.Takes(this, m_buttonState, triggerOnNonInteractable && (eventData == null || IsPointerInside));

    /// <summary>Tells of a click without changing the value.</summary>
    public void OnClick()
    {
        // During a hold this stays silent unless isClickOnHoldRelease is set, as a click by
        // pointer does.
        if ((IsInteractable() || triggerOnNonInteractable) && (!UIHoldable.holdStarted || isClickOnHoldRelease))
            RaiseClick();
    }

    /// <summary>A hold never changes the value.</summary>
    public void OnHold()
    {
        press.Hold(this);
        onHold.Raise();
        onHoldClick.Raise();
        // Raises the click alone, without Toggle, so listeners must not take it for a change of
        // value.
        if (isClickOnHold)
            onClick.Raise();
    }

    public void OnHoldRelease()
    {
        press.IsHeld = false;
        onHoldRelease.Raise();
    }

    public override void OnPointerDown(PointerEventData eventData)
    {
        if (!ButtonRules.IsPrimary(eventData) || !TakesPointer)
            return;
        base.OnPointerDown(eventData);
        press.Begin(this);
        // Begin has already set the flag; this passes it on to the animator.
        isPressed = true;
        onPress.Raise();
    }

    public override void OnPointerUp(PointerEventData eventData)
    {
        if (!ButtonRules.IsPrimary(eventData))
            return;
        base.OnPointerUp(eventData);
        press.End();
        isPressed = false;
        // TakesPointer stands in as the trigger, so a toggle that took the press with
        // triggerOnNonInteractable also tells of its release.
        if (ButtonRules.Answers(this, m_buttonState, TakesPointer))
            onRelease.Raise();
    }

    public override void OnPointerEnter(PointerEventData eventData)
    {
        base.OnPointerEnter(eventData);
        if (!TakesPointer)
            return;
        isPressed |= press.IsStarted;
        onEnter.Raise();
        // The finger brought a running hold along from another control, so this one is held at
        // once.
        if (UIHoldable.holdStarted && !isHeld)
            OnHold();
    }

    public override void OnPointerExit(PointerEventData eventData)
    {
        // Asked before the base call, which may change IsPointerInside, and TakesPointer can
        // depend on that.
        bool isTaken = TakesPointer;
        base.OnPointerExit(eventData);
        isPressed = false;
        if (!isTaken)
            return;
        onExit.Raise();
        if (isHeld)
            OnHoldRelease();
    }

    /// <summary>A click comes here too.</summary>
    public override void OnSubmit(PointerEventData eventData)
    {
        if (!IsCanReceiveInteractEvent(eventData))
            return;
        // Tells of the end of the hold but leaves holdStarted set. The next check then skips the
        // toggling unless isClickOnHoldRelease allows it.
        if (UIHoldable.holdStarted)
            OnHoldRelease();
        if (!UIHoldable.holdStarted || isClickOnHoldRelease)
        {
            // Kept from before Toggle, whose listeners may change buttonState. The reason is then
            // judged by the state in which the click came.
            var state = m_buttonState;
            if (ButtonRules.Clicks(state, triggerOnNonInteractable))
            {
                // Comes before the click signals, so their listeners find the new value.
                Toggle();
                RaiseClick();
            }
            ButtonRules.SayWhyNot(state, disabledText, onDisabledClick);
        }
        UIHoldable.EndHold(this);
    }

    public float GetHoldTime() => holdTime;
    public void SetHoldTime(float newHoldTime) => holdTime = newHoldTime;
    public bool IsClickOnHold() => isClickOnHold;
    public bool IsClickOnHoldRelease() => isClickOnHoldRelease;
    public bool IsHeld() => isHeld;
    public bool WasHeld() => wasHeld;
    public Signal OnHoldEvent() => onHold;
    public Signal OnHoldReleaseEvent() => onHoldRelease;
    public void SetEnabled(bool isEnabled) => Enabled = isEnabled;

    public Signal OnClickEvent() => onClick;
    public Signal OnPressEvent() => onPress;
    public Signal OnReleaseEvent() => onRelease;
    /// <summary>
    /// Asks for the toggle's own Interactable, so a group around it that is switched off does not
    /// count here.
    /// </summary>
    public bool IsDisabled() => m_buttonState != ButtonState.Normal || !IsActiveAndEnabled || !Interactable;
    public IClickableSelectionState GetSelectionState() => IsDisabled() ? IClickableSelectionState.Disabled : (IClickableSelectionState)State;

    /// <summary>Everybody who listens hears how it stands.</summary>
    protected override void OnStart() => Set(IsOn);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // At once, so that the toggle does not appear with a fade from an older look.
        PlayEffect(true);
    }

    protected override void OnUpdate()
    {
        if (press.IsHoldDue(holdTime))
            OnHold();
        // IsHoldOver ends the shared hold first, so listeners to onHoldRelease already find
        // holdStarted false.
        if (press.IsHoldOver(this))
            OnHoldRelease();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // Ends isDown and isUp after the updates of the frame have had the chance to read them.
        press.NextFrame();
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
        // Has to come before Abandon, which clears isHeld; otherwise listeners would miss the end
        // of the hold.
        if (isHeld)
            OnHoldRelease();
        press.Abandon();
        isPressed = false;
    }

    protected override void OnDestroyed()
    {
        // Emptied before the group is told, so nothing the group does in answer reaches a listener
        // of this signal.
        ValueChanged.Clear();
        if (m_ToggleGroup != null)
            m_ToggleGroup.OnToggleDestroy(this);
    }

    void RaiseClick()
    {
        onClick.Raise();
        // A plain click raises this too, so its listeners hear of clicks and holds alike.
        onHoldClick.Raise();
    }
}
