/*
 * Checks the tutorial's speech bubble (timed and untimed lines, priorities, pauses, replacement
 * and placement) and the highlight that frames a target. The bubble tests work on the one bubble
 * that the constructor takes from the tutorial manager. They hand it lines made by Line, move time
 * on with FrameLoop.Run or Settle, and then read Shown or the bubble's flags. The highlight test
 * builds its own panel and targets instead.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Tutorial;

public sealed class SpeechTests : StageTest
{
    readonly SpeechBubble bubble;

    public SpeechTests() => bubble = MetaTutorialManager.instance!.inlineTutorialManager.GetHeadSpeechBubble();

    /// <summary>
    /// Gives the term of the message rather than its displayed text, and null when the bubble has
    /// no message.
    /// </summary>
    string? Shown => bubble.GetDisplayMessage()?.text.term;

    [Fact]
    public void A_timed_line_goes_by_itself_and_an_untimed_one_by_a_tap()
    {
        // "first" has a clock of one second, while "second" keeps the default of -1 and so has
        // none. That is why five more seconds move the bubble on once and then leave "second"
        // standing.
        bubble.Display(Line("first", 1), Line("second"));
        FrameLoop.Run(1);
        Assert.Equal("first", Shown);
        FrameLoop.Run(5);
        Assert.Equal("second", Shown);

        // The same tap is tried with the flag off and on. "second" is the last line, so ending it
        // must also hide the bubble.
        bubble.isInterruptable = false;
        TapAndSettle();
        Assert.Equal("second", Shown);
        bubble.isInterruptable = true;
        TapAndSettle();
        Assert.False(bubble.isSpeaking || bubble.isDisplayed);
    }

    /// <summary>
    /// The old line keeps the priority that ToMessages gave it. 100 is not enough to cut it short,
    /// and 200 is.
    /// </summary>
    [Theory, InlineData(100, "old"), InlineData(200, "new")]
    public void Only_a_higher_priority_cuts_a_line_short(int priority, string shown)
    {
        bubble.Display(Line("old"));
        Settle();
        bubble.Display(Line("new") with { priority = priority });
        Settle();
        Assert.Equal(shown, Shown);
    }

    [Fact]
    public void A_pause_stops_a_lines_clock()
    {
        bubble.Display(Line("slow", 2));
        FrameLoop.Run(1);
        bubble.Pause();
        FrameLoop.Run(5);
        bubble.Unpause();
        // 1 + 0.8 seconds have counted so far, which is less than the 2 of the line. Had the five
        // paused seconds counted, it would be gone by now.
        FrameLoop.Run(0.8);
        Assert.Equal("slow", Shown);
        FrameLoop.Run(1);
        Assert.False(bubble.isSpeaking);
    }

    /// <summary>Whoever waits for a bubble that hangs, or speaks unseen, would hold the player for ever.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_line_is_seen_at_whatever_moment_the_last_one_was_ended(bool isForced)
    {
        // The old line lasts 0.1 seconds, so a replacement after 1 to 39 frames meets it at
        // different stages of its life, up to well after its end. Each round must leave the bubble
        // silent, or the next would begin with a leftover.
        for (int frames = 1; frames < 40; frames++)
        {
            bubble.Display(Line("old", 0.1f));
            FrameLoop.Run(frames * FrameLoop.Step);
            if (isForced)
                bubble.ForceDisplay(Line("new"));
            else
                bubble.HideAndDisplay(Line("new"));
            FrameLoop.Run(1);
            // The message alone proves little: the bubble could hold "new" while its text or its
            // widget is hidden.
            Assert.True(Shown == "new" && bubble.messageText.GameObject.IsActive && bubble.widget.IsDisplayed(), $"after {frames} frames");
            TapAndSettle();
            Assert.False(bubble.isSpeaking);
        }
    }

    [Theory, InlineData(-1, -1), InlineData(1, 1)]
    public void The_paper_stays_on_the_screen_in_every_corner(int x, int y)
    {
        bubble.Display(Line("Tutorial/Guild/Start"));
        bubble.SetArrowPosition(SpeechBubble.PointerDirection.BotLeft);
        // The stage has its origin in the centre, so its edges lie at 0.5 of its size. At 0.48 the
        // bubble points close to a corner, and the paper has to give way to stay inside.
        bubble.SetPosition(Stage.Size * 0.48f * new System.Numerics.Vector2(x, y));
        Settle();
        var (paper, screen) = (bubble.speechBubbleTransform.GetComponent<Balloon>()!.paper.WorldRect, Rect.Between(-Stage.Size / 2, Stage.Size / 2));
        Assert.True(screen.Contains(paper.Min) && screen.Contains(paper.Max));
    }

    [Fact]
    public void A_highlight_fades_from_target_to_target_and_has_no_border_around_a_small_one()
    {
        var canvas = Meta.metaUiManager!.foregroundCanvas;
        var (large, small) = (Build.Group(canvas, "Large").SetSize(200, 200).Place(0, 500), Build.Group(canvas, "Small").SetSize(20, 20).Place(0, -500));
        var panel = Build.Group(canvas, "Panel").Fill();
        var frame = Build.Group(panel, "Frame");
        var highlight = panel.GameObject.AddComponent<TutorialHighlight>();
        highlight.panelWidget = panel.GameObject.AddComponent<UIWidget>(static widget => (widget.displayOnAwake, widget.easeOutTime) = (false, 0.2f));
        highlight.highlight = frame.GameObject.AddComponent<FollowRectTransform>();
        (highlight.borderGroup, highlight.minSizeForBorderDisplay) = (Build.Group(frame, "Border").GameObject.AddComponent<CanvasGroup>(), new(40, 40));

        highlight.Display(large);
        Settle();
        highlight.Display(small);
        // This is half of the 0.2 seconds the panel takes to fade out, so the frame must still
        // surround the large target with its border. Moving earlier would show a jump. Once
        // settled it surrounds the small one, whose 20 by 20 is below the 40 by 40 that a border
        // needs.
        FrameLoop.Run(0.1);
        Assert.Equal((large.WorldRect, 1f), (frame.WorldRect, highlight.borderGroup.Alpha));
        Settle();
        Assert.Equal((small.WorldRect, 0f, true), (frame.WorldRect, highlight.borderGroup.Alpha, highlight.panelWidget.IsDisplayed()));

        // Hide comes before the display has had a frame to run, and it must win over it.
        highlight.Display(large);
        highlight.Hide();
        Settle();
        Assert.False(highlight.panelWidget.IsDisplayed());
    }

    static FloatMessage.Message Line(string text, float duration = -1) => FloatMessage.ToMessages(duration, text)[0];

    static void TapAndSettle()
    {
        Finger.Tap(default(System.Numerics.Vector2));
        Settle();
    }
}
