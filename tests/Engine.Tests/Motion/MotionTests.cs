/*
 * Checks what moves things over time: easing, curves, damping, tweens, animators and frame tasks.
 * Each test has a root with a child named Body, a name that matters because animation clips find
 * their target by it. Frames advances the simulated time by whole steps of FrameLoop, so results
 * depend on the number of frames and not on the speed of the machine. Destroying the root
 * afterwards takes the child along.
 */
using System.Numerics;

namespace Orvane.Engine.Tests;

public sealed class MotionTests : IDisposable
{
    readonly GameObject root = new("root");
    readonly GameObject body;

    public MotionTests() => body = new GameObject("Body", root.Transform);

    public void Dispose() => root.DestroyNow();

    static void Frames(int count) => FrameLoop.Run(count * FrameLoop.Step);

    [Theory]
    [InlineData(Ease.InQuad, 0.25f)]
    [InlineData(Ease.OutQuad, 0.75f)]
    [InlineData(Ease.InOutCubic, 0.5f)]
    [InlineData(Ease.InOutBack, 0.5f)]
    [InlineData(Ease.OutBounce, 0.765625f)]
    public void Eases_start_and_end_where_they_should(Ease ease, float half)
    {
        Assert.Equal(0, Easing.At(ease, 0));
        // OutBounce at one half is 7.5625 * (0.5 - 1.5 / 2.75)² + 0.75 = 0.765625.
        Assert.Equal(half, Easing.At(ease, 0.5f), 4);
        // Just before the end the value must already be near 1, which rules out a jump in the last
        // frame.
        Assert.Equal(1, Easing.At(ease, 0.9999f), 2);
        Assert.Equal(1, Easing.At(ease, 1));
    }

    [Fact]
    public void Curves_pass_their_keys_and_go_on_as_told()
    {
        // The numbers are pairs of time and value: (0, 0), (1, 10) and (3, 4). Before the first
        // key and after the last, the outer values hold.
        var curve = Curve.Through(0, 0, 1, 10, 3, 4);
        Assert.Equal([0, 0, 10, 4, 4], new[] { -1f, 0, 1, 3, 9 }.Select(curve.At));
        var line = Curve.Steps(0, 0, 1, 10, 3, 4);
        // Despite its name, Steps joins the keys with straight lines: halfway from 10 to 4 is 7.
        Assert.Equal(5, line.At(0.5f), 4);
        Assert.Equal(7, line.At(2), 4);
        var loop = new Curve(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1)) { Wrap = CurveWrap.PingPong };
        // The curve runs from 0 to 1 and back. 1.25 is 0.25 into the way back, giving 0.75, and
        // -0.25 is mirrored to 0.25.
        Assert.Equal(0.75f, loop.At(1.25f), 4);
        Assert.Equal(0.25f, loop.At(-0.25f), 4);
    }

    [Fact]
    public void Damping_arrives_without_overshoot()
    {
        float at = 0, speed = 0;
        for (int i = 0; i < 120; i++)
        {
            // Speed is carried from call to call, so it must outlive the loop body. 120 calls make
            // two seconds, ten times the smoothing time.
            at = Smooth.Damp(at, 100, ref speed, 0.2f, 1f / 60);
            Assert.InRange(at, 0, 100);
        }
        Assert.Equal(100, at, 1);
    }

    [Fact]
    public void A_tween_ends_exactly_once_and_where_it_was_sent()
    {
        int done = 0;
        Tween.MoveLocal(body.Transform, new Vector3(10, 0, 0), 0.1).OnComplete(() => done++);
        // Adds 100 so that a wrongly called end could not be mistaken for the other tween's.
        var halted = Tween.MoveLocal(root.Transform, new Vector3(10, 0, 0), 1).OnComplete(() => done += 100);
        Frames(3);
        Assert.InRange(body.Transform.LocalPosition.X, 1, 9.9f);
        halted.Stop();
        Frames(10);
        // Compared without tolerance: the last step must land on the target itself.
        Assert.Equal(10, body.Transform.LocalPosition.X);
        Assert.Equal(1, done);

        var last = Tween.Scale(body.Transform, 2, 5).OnComplete(() => done++);
        last.Complete();
        Assert.Equal((2, 2f), (done, body.Transform.LocalScale.X));

        var together = Tween.Value(null, 0, 1, 1, _ => { }).With(Tween.Call(2, () => done += 10)).With(Tween.Call(3, () => done += 10));
        together.Complete();
        // Completing the group also runs the calls joined to it that were due at 2 and 3 seconds:
        // 2 + 10 + 10.
        Assert.Equal(22, done);

        // The target goes while the tween is still waiting out its delay, so its setter must not
        // be called even once.
        Tween.Value(body, 0, 1, 0.01, _ => Assert.Fail("The target is gone.")).After(0.02);
        body.DestroyNow();
        Frames(5);
    }

    /// <summary>
    /// Idle lifts Body by 2 in a loop, Hit shoves it by 10 times TeamSide and tags the owner at 0.1
    /// seconds, and Away switches it off. Hit returns to Idle by itself at its end with a blend of
    /// 0.1 seconds, while the other ways need their parameter and switch at once.
    /// </summary>
    static AnimatorController Hero()
    {
        var controller = new AnimatorController().Float("TeamSide").Bool("IsAway").Trigger("Hit");
        var idle = controller.Base.State("Idle", new Clip(1).Move("Body", AnimatedProperty.Y, Curve.Constant(2)).Loop(), "Calm");
        var hit = controller.Base.State("Hit", new Clip(0.2f)
            .Move("Body", AnimatedProperty.X, Curve.Constant(10), by: "TeamSide")
            .At(0.1f, static owner => owner.Tag += "ouch"));
        var away = controller.Base.State("Away", new Clip(1).Move("Body", AnimatedProperty.Active, Curve.Constant(0)));
        idle.To(hit, 0).When("Hit");
        hit.To(idle, 0.1f);
        idle.To(away, 0).When("IsAway");
        away.To(idle, 0).When("IsAway", false);
        return controller;
    }

    [Fact]
    public void An_animator_walks_its_states_and_leaves_what_it_does_not_move_at_rest()
    {
        body.Transform.LocalPosition = new(5, 1, 0);
        var animator = root.AddComponent<Animator>();
        animator.Controller = Hero();
        Frames(1);
        // Clip values are added to the position at rest: 1 + 2 = 3 for y, and x stays 5.
        Assert.Equal(new Vector3(5, 3, 0), body.Transform.LocalPosition);
        Assert.Equal(("Idle", "Calm"), (animator.CurrentState(), animator.CurrentTag()));

        animator.SetFloat("TeamSide", -1);
        animator.SetTrigger("Hit");
        // Setting an unknown parameter must pass without an exception.
        animator.SetTrigger("NoSuchParameter");
        Frames(2);
        Assert.Equal("Hit", animator.CurrentState());
        // 5 + 10 * -1 = -5. Hit does not move y, so it falls back to its rest of 1.
        Assert.Equal(new Vector3(-5, 1, 0), body.Transform.LocalPosition);
        Frames(14);
        Assert.Equal("Idle", animator.CurrentState());
        Assert.Equal("ouch", root.Tag);
        // Sixteen frames in, the blend back is under way: the state already counts as Idle, but x
        // is still between -5 and 5.
        Assert.InRange(body.Transform.LocalPosition.X, -4.9f, 4.9f);
        Frames(10);
        Assert.Equal(new Vector3(5, 3, 0), body.Transform.LocalPosition);

        animator.SetBool("IsAway", true);
        Frames(2);
        Assert.False(body.ActiveSelf);
        animator.SetBool("IsAway", false);
        Frames(2);
        // Idle says nothing about Active, so leaving Away has to bring back the value at rest.
        Assert.True(body.ActiveSelf);

        Assert.True(animator.Has("TeamSide", AnimatorParameter.Float));
        Assert.False(animator.Has("TeamSide", AnimatorParameter.Bool));
        // A state may be named with its layer in front, and the change shows without a frame.
        animator.Play("Base Layer.Hit");
        Assert.Equal("Hit", animator.CurrentState());
    }

    [Fact]
    public void A_trigger_plays_the_state_that_is_on_once_more_and_is_then_spent()
    {
        var controller = new AnimatorController().Trigger("Hit").Bool("IsHurt");
        var idle = controller.Base.State("Idle", new Clip(1).Loop());
        var hit = controller.Base.State("Hit", new Clip(0.2f));
        controller.Base.Any.To(hit, 0).When("Hit");
        controller.Base.Any.To(hit, 0).When("IsHurt");
        hit.To(idle, 0);
        var animator = root.AddComponent<Animator>();
        animator.Controller = controller;
        animator.SetTrigger("Hit");
        Frames(8);
        animator.SetTrigger("Hit");
        // The clip lasts about 12 frames. 16 after the first trigger it would be over, so still
        // being in Hit proves the restart.
        Frames(8);
        Assert.Equal("Hit", animator.CurrentState());
        Frames(8);
        // 16 frames after the second trigger Hit has ended. A trigger that was not spent would
        // have started it again.
        Assert.Equal("Idle", animator.CurrentState());

        animator.SetBool("IsHurt", true);
        Frames(8);
        // IsHurt stays true, yet must not restart the state it leads to in each frame. Progress
        // would then stay near 0 instead of reaching about 8 / 12.
        Assert.True(animator.CurrentProgress() > 0.5f);
    }

    [Fact]
    public void An_effect_that_puts_itself_away_at_its_end_plays_anew_where_it_is_placed_next()
    {
        var controller = new AnimatorController();
        controller.Base.State("Burst", new Clip(0.1f)
            .Move("", AnimatedProperty.X, Curve.Linear(0, 30, 0.1f))
            .At(0.1f, static owner => owner.SetActive(false)));
        root.AddComponent<Animator>().Controller = controller;
        for (int place = 100; place < 300; place += 100)
        {
            root.SetActive(true);
            // Placed after being switched on, so the new place has to be taken as the rest the
            // clip adds to. Four frames are about two thirds of 0.1 seconds: 20 of 30.
            root.Transform.LocalPosition = new(place, 0, 0);
            Frames(4);
            Assert.InRange(root.Transform.LocalPosition.X, place + 15, place + 25);
            Frames(4);
            Assert.False(root.ActiveSelf);
            // Once off, the object is back exactly where it was placed. Leftover movement would
            // otherwise add up with each use.
            Assert.Equal(place, root.Transform.LocalPosition.X);
        }
    }

    [Fact]
    public void A_copied_animator_moves_the_copy()
    {
        var template = Templates.Build(() =>
        {
            var top = new GameObject("top");
            _ = new GameObject("Body", top.Transform);
            top.AddComponent<Animator>().Controller = Hero();
            return top;
        });
        var copy = template.Copy();
        Frames(1);
        // The copy must look up Body among its own children. The template is not played and keeps
        // y = 0.
        Assert.Equal(2, copy.Find("Body")!.Transform.LocalPosition.Y);
        Assert.Equal(0, template.Find("Body")!.Transform.LocalPosition.Y);
        copy.DestroyNow();
    }

    [Fact]
    public void Completing_a_tween_of_something_destroyed_calls_nobody()
    {
        var tween = Tween.Scale(body.Transform, 2, 1).OnComplete(() => Assert.Fail("called"));
        body.DestroyNow();
        tween.Complete();
        // The tween counts as done although its callback was passed over, so whoever waits for it
        // is not held up.
        Assert.True(tween.IsDone);
    }

    [Fact]
    public void All_tasks_end_with_their_object_even_when_one_stops_another()
    {
        var owner = body.Transform;
        var first = owner.StartTask(Forever(null));
        // The inner task starts first and is handed to the outer one, whose finally block stops
        // it. Switching the body off thus ends a task while the owner's tasks are being ended, and
        // the first task must not be skipped.
        owner.StartTask(Forever(owner.StartTask(Forever(null))));
        body.SetActive(false);
        Assert.True(first.IsDone);

        static System.Collections.IEnumerator Forever(FrameTask? other)
        {
            // An iterator runs its finally block on disposal only if it has been entered before.
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                other?.Stop();
            }
        }
    }
}
