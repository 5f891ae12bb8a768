/*
 * Pins down when a widget shows and hides, which events it raises in which order, and when it
 * takes input. The helper Widget builds one and ties its four events to words, so that a test can
 * compare a whole sequence as one string from Heard. Its first frame matters: the starting state
 * is told only then, and the helper normally runs that frame and throws its events away before the
 * test begins.
 */
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Game.Tests.Ui.Widgets;

public sealed class UIWidgetTests : WidgetTest
{
    /// <summary>
    /// With seconds at -1 there is no fade. Pass started as false to see the first frame's events;
    /// otherwise Heard empties the record, so that only what the test does is left in it.
    /// </summary>
    UIWidget Widget(bool displayed, float seconds = -1, bool animateAlpha = true, bool started = true)
    {
        var widget = Add<UIWidget>(w => (w.displayOnAwake, w.easeTime, w.easeOutTime, w.animateAlpha) = (displayed, seconds, seconds, animateAlpha));
        Listen((widget.onDisplay, "display"), (widget.onDisplayed, "displayed"), (widget.onHide, "hide"), (widget.onHidden, "hidden"));
        if (started)
            Frames();
        Heard();
        return widget;
    }

    [Theory]
    [InlineData(true, null, "display displayed", true)]
    [InlineData(false, null, "hide hidden", false)]
    [InlineData(false, true, "displayed display", true)]
    [InlineData(true, false, "hidden hide", false)]
    public void The_first_frame_tells_how_it_starts_or_replays_what_was_asked(bool onAwake, bool? asked, string events, bool isActive)
    {
        var widget = Widget(onAwake, started: false);
        if (asked is { } display)
            widget.SetDisplay(display);
        // Before the first frame nothing is told and the object is active even if it is to be
        // hidden. A request made by then is carried out in that frame, with its end told first, in
        // place of the plain start.
        Assert.Equal(("", true), (Heard(), widget.GameObject.IsActive));
        Frames();
        Assert.Equal((events, isActive, isActive), (Heard(), widget.GameObject.IsActive, widget.canvasGroup.BlocksRaycasts));
    }

    [Fact]
    public void Without_a_fade_the_end_is_told_first_and_a_repeat_tells_only_the_end()
    {
        var widget = Widget(false);
        // The first call gives "displayed display" and the repeat only "displayed". Hiding goes
        // the same way.
        widget.Display();
        widget.Display();
        widget.Hide();
        widget.Hide();
        Assert.Equal("displayed display displayed hidden hide hidden", Heard());
    }

    [Theory]
    [InlineData(true, 0.5f)]
    [InlineData(false, 1f)]
    public void A_hide_takes_no_input_from_its_start_and_ends_after_its_time(bool animateAlpha, float halfWay)
    {
        var widget = Widget(true, 0.5f, animateAlpha);
        widget.Hide();
        // Halfway through 0.5 seconds the alpha is about a half, or still 1 where it is not
        // animated. Input is already refused. Another 0.3 seconds pass the end.
        FrameLoop.Run(0.25);
        Assert.Equal(("hide", false, true), (Heard(), widget.canvasGroup.BlocksRaycasts, widget.isAnimating));
        Assert.Equal(halfWay, widget.canvasGroup.Alpha, 0.04f);
        FrameLoop.Run(0.3);
        Assert.Equal(("hidden", false), (Heard(), widget.GameObject.IsActive));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_later_request_takes_the_place_of_a_running_or_waiting_one(bool animateAlpha)
    {
        var widget = Widget(true, 0.5f, animateAlpha);
        widget.Hide();
        FrameLoop.Run(0.4);
        // The first hide has 0.1 seconds to go when the second replaces it, without a second
        // "hide". Display then replaces that one, so "hidden" must not come even after the times
        // of both have passed.
        widget.Hide(0.2f);
        widget.Display();
        FrameLoop.Run(0.4);
        Assert.Equal("hide display", Heard());
        FrameLoop.Run(1);
        Assert.Equal("displayed", Heard());
    }

    [Fact]
    public void A_skipped_wait_ends_the_fade_once_and_a_one_time_callback_goes_with_it()
    {
        var widget = Widget(false, 5);
        widget.SetEaseEndCallback(() => Note("callback"), isOneTime: true);
        widget.Display();
        bool isSkipped = false;
        var wait = Root.StartTask(widget.WaitForDisplayComplete(() => isSkipped));
        Frames(3);
        Assert.False(wait.IsDone);
        // The skip must end the five-second fade within a frame. The later run of six seconds
        // would bring out a second "displayed" if the fade were still going, and the instant hide
        // must neither call the used-up callback nor change easeOutTime.
        isSkipped = true;
        Frames();
        widget.HideInstant();
        FrameLoop.Run(6);
        Assert.Equal((true, "display callback displayed hidden hide", 5), (wait.IsDone, Heard(), widget.easeOutTime));
    }

    [Fact]
    public void One_that_its_listener_shows_again_takes_input()
    {
        var widget = Widget(true);
        // Display runs inside Hide, from its listener. What Hide does must not override it
        // afterwards, or the widget would be visible but deaf to input.
        widget.onHide.Add(() => widget.Display());
        widget.Hide();
        Assert.True(widget.IsDisplayed() && widget.canvasGroup is { BlocksRaycasts: true, Interactable: true, Alpha: 1 });
    }
}
