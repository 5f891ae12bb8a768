using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Where a finger stands with a button or a toggle.</summary>
struct Press
{
    public bool IsStarted, IsPressed, IsDown, IsUp, IsHeld, WasHeld;

    public void Begin(IHoldable control)
    {
        IsStarted = IsPressed = IsDown = true;
        IsHeld = WasHeld = false;
        UIHoldable.StartPotentialHold(control);
    }

    public void End() => (IsStarted, IsPressed, IsUp) = (false, false, true);

    public void Abandon()
    {
        End();
        IsHeld = IsDown = false;
    }

    public void NextFrame() => IsDown = IsUp = false;

    public readonly bool IsHoldDue(float holdTime) => holdTime >= 0 && IsStarted && IsPressed && !IsHeld && Time.Now - UIHoldable.holdStartTime > holdTime;

    /// <summary>A lifted finger ends every hold; true when this control was the held one.</summary>
    public readonly bool IsHoldOver(IHoldable control)
    {
        if (RawInput.PrimaryWentUp)
            UIHoldable.EndHold(control);
        return RawInput.PrimaryWentUp && IsHeld;
    }

    public void Hold<T>(T control) where T : Component, IHoldable
    {
        IsHeld = WasHeld = true;
        UIHoldable.StartHold(control);
        EventSystem.Current?.Selected = control.GameObject;
    }
}

/// <summary>The rules of <see cref="ButtonState"/>, which buttons and toggles share.</summary>
static class ButtonRules
{
    public static void Apply(Selectable control, ButtonState state)
    {
        if (state is ButtonState.Normal or ButtonState.Disabled or ButtonState.DisabledAndInteractable)
            control.Interactable = state == ButtonState.Normal;
    }

    /// <summary>The state that fits a control whose switch was set directly.</summary>
    public static ButtonState Align(Selectable control, ButtonState state, bool triggerOnNonInteractable) => state switch
    {
        ButtonState.Disabled when control.Interactable => ButtonState.Normal,
        ButtonState.Normal when !control.Interactable => triggerOnNonInteractable ? ButtonState.DisabledAndInteractable : ButtonState.Disabled,
        _ => state,
    };

    public static bool Answers(Selectable control, ButtonState state, bool isTriggered) =>
        control.IsActiveAndEnabled && state != ButtonState.Disabled
        && (control.IsInteractable() || state == ButtonState.DisabledAndInteractable || isTriggered);

    /// <summary>A control that only a group around it has switched off takes nothing at all.</summary>
    public static bool Takes(Selectable control, ButtonState state, bool isTriggered) =>
        Answers(control, state, isTriggered) && (!control.Interactable || control.IsInteractable());

    public static bool Clicks(ButtonState state, bool triggerOnNonInteractable) => state != ButtonState.DisabledAndInteractable || triggerOnNonInteractable;

    /// <summary>Lets the reason float up from a control that is off, if it has one.</summary>
    public static void SayWhyNot(ButtonState state, string disabledText, Signal said)
    {
        if (state != ButtonState.DisabledAndInteractable || string.IsNullOrEmpty(disabledText))
            return;
        UIUtil.AddFloatingText(disabledText);
        said.Raise();
    }

    public static bool IsPrimary(PointerEventData? eventData) => eventData is not { Button: not PointerButton.Left };
}
