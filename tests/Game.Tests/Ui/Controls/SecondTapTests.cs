/*
 * Checks that a button which has just appeared, or has just been uncovered, ignores presses for a
 * moment, so that a tap meant for something else buys nothing. Callbacks count purchases in
 * bought, and the tests vary how much time passes before the finger comes down.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Controls;

public sealed class SecondTapTests : StageTest
{
    int bought;

    [Fact]
    public void A_yes_that_comes_up_under_the_finger_takes_no_press_that_began_too_early()
    {
        PopupMessageManager.PopupMessage("Soup", "More?", "Yes", acceptedCallback: () => bought++);
        FrameLoop.Run(0.3);
        // The press begins 0.3 seconds after the message was asked for, and its release comes long
        // after. The beginning decides, so nothing is bought and the message stays open for a
        // proper tap.
        Finger.Press(Finger.PlaceOf(Finger.Find<UIButton>("Accept")));
        Settle();
        Finger.Release();
        Settle();
        Assert.Equal((0, 1), (bought, Overlays.overlayCount));

        Finger.Tap("Accept");
        Settle();
        Assert.Equal(1, bought);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_price_is_deaf_for_a_moment_when_it_is_uncovered_or_takes_the_place_of_something_else(bool isUncovered)
    {
        var screen = Create(static () =>
        {
            var made = Build.Overlay<UIOverlay>("Stall");
            Build.DeedButton(made, Tone.Gold, "Word/Buy", Goods.Thing("Gems")).Named("Buy");
            return made;
        });
        Overlays.OpenOverlay(screen);
        Settle();
        var button = Finger.Find<UIButton>("Buy");
        button.onClick.Add(() => bought++);
        // The message covers the stall and is closed instantly below, which lays the button bare.
        // In the other case the button itself goes off and on again.
        if (isUncovered)
            PopupMessageManager.PopupMessage("Soup", "More?", "Yes");
        else
            button.GameObject.SetActive(false);
        Settle();

        if (isUncovered)
            Overlays.CloseOverlayInstant(Overlays.GetFrontOverlay()!);
        button.GameObject.SetActive(true);
        FrameLoop.Run(0.2);
        Finger.Tap(button);
        Assert.Equal(0, bought);

        Settle();
        // Once the moment has passed, two taps in a row both count. The wait belongs to the
        // appearance, not to the click before.
        Finger.Tap(button);
        Finger.Tap(button);
        Assert.Equal(2, bought);
    }
}
