/*
 * Checks what a button raises and how it looks through taps, holds, state changes, fading screens
 * and transitions. Button builds one whose events each write a word to a shared log, and Heard
 * returns these words in order and empties the log. Input goes through Finger where the whole path
 * from press to click matters, while a direct OnClick tests the button's own rules.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Controls;

public sealed class UIButtonTests : WidgetTest
{
    /// <summary>
    /// The frames at the end let the button start up before a test touches it.
    /// </summary>
    UIButton Button()
    {
        var button = Copied<UIButton>(root => Build.Button(root, Tone.Green, "Word/Free"));
        Listen((button.onPress, "press"), (button.onRelease, "release"), (button.onClick, "click"), (button.onDisabledClick, "refused"),
            (button.onHold, "hold"), (button.onHoldClick, "holdClick"), (button.onHoldRelease, "holdRelease"));
        button.onButtonClick.Add(_ => Note("buttonClick"));
        Frames();
        return button;
    }

    /// <summary>
    /// A plainly disabled button stays silent even with triggerOnNonInteractable set. One that is
    /// disabled but interactable is refused, and with that flag it clicks first and is refused as
    /// well.
    /// </summary>
    [Theory]
    [InlineData(ButtonState.Normal, false, "press release click buttonClick")]
    [InlineData(ButtonState.Disabled, true, "")]
    [InlineData(ButtonState.DisabledAndInteractable, false, "press release refused")]
    [InlineData(ButtonState.DisabledAndInteractable, true, "press release click buttonClick refused")]
    public void A_tap_raises_what_its_state_allows(ButtonState state, bool triggers, string events)
    {
        var button = Button();
        (button.buttonState, button.triggerOnNonInteractable, button.disabledText) = (state, triggers, "Word/Off");
        Finger.Tap(button);
        Assert.Equal(events, Heard());
        // The floating text belongs to the refusal alone. It must be back in its pool after 1.6
        // seconds, as the pool is asked for active objects only.
        Assert.Equal(events.Contains("refused") ? "Off" : null, Floating()?.text!.Text);
        FrameLoop.Run(1.6);
        Assert.Null(Floating());

        static EffectFloatingText? Floating() =>
            SingletonObject.GetSingleton<UIObjectPool>(UIUtil.FLOATING_TEXT_POOL_ID)!.GetActiveObject<EffectFloatingText>(0);
    }

    [Theory]
    [InlineData(false, false, "press hold", "release holdRelease")]
    [InlineData(true, false, "press hold holdClick click buttonClick", "release holdRelease")]
    [InlineData(false, true, "press hold", "release holdRelease holdClick click buttonClick")]
    public void The_click_that_ends_a_hold_counts_only_when_it_should(bool onHold, bool onRelease, string held, string released)
    {
        var button = Button();
        (button.holdTime, button.isClickOnHold, button.isClickOnHoldRelease) = (0.3f, onHold, onRelease);
        Finger.Press(Finger.PlaceOf(button));
        // holdTime is 0.3 seconds, so the press by itself is not yet a hold. The following second
        // takes it well past that.
        Assert.False(button.isHeld);
        FrameLoop.Run(1);
        Assert.Equal(held, Heard());
        Finger.Release();
        // holdStarted is static, so a value left at true would outlive this button. wasHeld stays
        // true after the release, and callers can tell a hold from a tap by it.
        Assert.Equal((released, false, true), (Heard(), UIHoldable.holdStarted, button.wasHeld));
    }

    [Fact]
    public void A_hold_ends_with_the_finger_even_when_its_button_has_gone()
    {
        var button = Button();
        // With a holdTime of 0 the hold begins within the press, with no frame in between. A
        // button switched off before the finger lifts gets no release event, but the hold must
        // still be closed.
        button.holdTime = 0;
        Finger.Press(Finger.PlaceOf(button));
        button.GameObject.SetActive(false);
        Finger.Release();
        Assert.Equal(("press hold holdRelease", false), (Heard(), UIHoldable.holdStarted));
    }

    [Fact]
    public void One_that_switches_itself_off_in_its_click_is_not_refused_and_keeps_its_scale()
    {
        var button = Button().Scaled(0.6f);
        button.disabledText = "Word/Off";
        // The click handler disables the button in the middle of its own tap. That tap was allowed
        // when it began, so no refusal may follow, and the press effect has to return to 0.6, not
        // to 1.
        button.onClick.Add(() => button.buttonState = ButtonState.DisabledAndInteractable);
        Finger.Tap(button);
        Settle();
        Assert.Equal("press release click buttonClick", Heard());
        Assert.Equal(0.6f, button.Transform.LocalScale.X, 0.001f);
    }

    [Fact]
    public void The_state_follows_a_switch_that_was_set_directly()
    {
        var button = Button();
        // Set past buttonState on purpose. The state and the picture catch up in the next frames.
        button.Interactable = false;
        Frames();
        Assert.Equal((ButtonState.Disabled, "Button_Grey"), (button.buttonState, button.buttonImage!.Sprite!.Name));
        // The tone is changed while the button is still grey, so red can show only once it is
        // interactable again.
        button.Toned(Tone.Red).Interactable = true;
        Frames();
        Assert.Equal((ButtonState.Normal, "Button_Red"), (button.buttonState, button.buttonImage.Sprite.Name));
    }

    [Fact]
    public void On_a_screen_that_fades_away_it_keeps_its_colour_but_does_not_click()
    {
        var button = Button();
        // Fading out takes a second, so after a few frames the screen is still visible. The button
        // must refuse the click without turning grey in view of the player.
        var screen = button.Transform.Parent!.GameObject.AddComponent<UIWidget>(w => w.easeOutTime = 1);
        Frames();
        screen.Hide();
        Frames();
        button.OnClick();
        Assert.Equal(("", "Button_Green"), (Heard(), button.buttonImage!.Sprite!.Name));
    }

    [Fact]
    public void A_transition_dresses_each_state_and_takes_all_back_when_it_goes()
    {
        var button = Button();
        var (group, grey) = (Add<CanvasGroup>(), new Material("UI/Grayscale"));
        var look = button.GameObject.AddComponent<SelectableTransition>(t =>
        {
            // The list of groups holds a null, which the transition has to pass over. The two
            // kinds of transition are flags and work side by side.
            t.transitionMaterial.AddTargetGraphic(button.buttonImage);
            (t.transitionAlpha.targetCanvasGroups, t.transitionMaterial.disabled) = ([group, null], grey);
            t.transition = SelectableTransition.Transition.CanvasGroupAlpha | SelectableTransition.Transition.MaterialSwap;
        });
        button.buttonState = ButtonState.Disabled;
        Settle();
        Assert.Equal((0.5f, grey), (group.Alpha, button.buttonImage!.Material));
        // Switching the component off restores alpha and material at once, with no frame run
        // before the check.
        look.Enabled = false;
        Assert.Equal((1, Material.Default), (group.Alpha, button.buttonImage.Material));
    }

    [Fact]
    public void A_trigger_repeats_only_while_it_is_on()
    {
        var button = Button();
        var trigger = Add<UIButtonEventTrigger>(t => t.targetButton = button);
        Listen((trigger.onClick, "again"));
        button.OnClick();
        trigger.Enabled = false;
        button.OnClick();
        // "again" stands between "click" and "buttonClick" because the trigger answers the
        // button's onClick after the listener added earlier. The second click has no "again", as
        // the trigger was off by then.
        Assert.Equal("click again buttonClick click buttonClick", Heard());
    }

    [Fact]
    public void A_press_on_what_is_still_arriving_costs_it_nothing_of_its_size()
    {
        var button = Copied<UIButton>(static root => Build.Button(root, Tone.Gold, "Word/Free").Arriving());
        for (int visit = 0; visit < 2; visit++)
        {
            // Going off and on starts the arrival anew, and the tap after two frames meets it
            // before it is done. Were the size of that moment taken as the resting size, the
            // button would stay too small, and a second visit could make it worse.
            button.GameObject.SetActive(false);
            button.GameObject.SetActive(true);
            Frames(2);
            Finger.Tap(button);
            FrameLoop.Run(1);
        }
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }
}
