/*
 * Checks two animation helpers by stepping the frame loop: the delay, course and resting scale of
 * a simple motion, and the queue that answers animator triggers through callbacks.
 */
using Orvane.Animation;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;

namespace Orvane.Game.Tests.Ui;

[Collection(SharedState.Name)]
public class SmallAnimationTests : OnCanvas
{
    [Theory, InlineData(false), InlineData(true)]
    public void A_simple_motion_waits_runs_and_comes_to_rest(bool isBackwards)
    {
        var anim = Add<AnimSimple>(a => (a.delay, a.animateScale, a.scale, a.defaultScale) = (0.5f, true, Curve.Linear(), new(3)));
        if (isBackwards)
            anim.PlayBackwards();
        // The delay is 0.5 seconds, so at 0.4 the motion still holds its first value. At 0.75 it
        // is a quarter through, and at 1.65 it is over and rests on defaultScale, which is 3, not
        // on the end of the curve.
        FrameLoop.Run(0.4);
        Assert.Equal(isBackwards ? 1 : 0, anim.Transform.LocalScale.X);
        FrameLoop.Run(0.35);
        Assert.Equal(isBackwards ? 0.75f : 0.25f, anim.Transform.LocalScale.X, 0.05f);
        FrameLoop.Run(0.9);
        Assert.Equal((3f, false), (anim.Transform.LocalScale.X, anim.isPlaying));
    }

    [Fact]
    public void A_newer_trigger_skips_the_one_before_and_each_is_answered_once()
    {
        var controller = new AnimatorController().Trigger("Show").Trigger("Hide");
        var (idle, hidden) = (controller.Base.State("Idle"), controller.Base.State("Gone", tag: "Hidden"));
        idle.To(hidden, 0).When("Hide");
        var queue = Add<AnimatorTriggerCallback>(q => q.animator = Add<Animator>(a => a.Controller = controller));
        List<string> heard = [];
        // Both are asked for before a frame runs, so "Show" is passed over. "Hidden" is the tag of
        // the state "Gone", not its name.
        queue.StartTriggerNextFrame("Show", 0, "IsDisplayed", null, how => heard.Add($"Show {how}"));
        queue.StartTriggerNextFrame("Hide", 0, "Hidden", null, how => heard.Add($"Hide {how}"));
        FrameLoop.Run(0.5);
        Assert.Equal(["Show Skipped", "Hide End"], heard);
    }
}
