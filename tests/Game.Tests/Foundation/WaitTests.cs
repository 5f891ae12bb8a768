/*
 * Steps coroutines by hand, one frame at a time, to see exactly when they call back, pause, stop
 * or hand over a result. The tasks run on host, which Dispose destroys after restoring Time.Scale.
 * Waits are measured by FramesUntilCall, which starts one and runs frames until Call has raised
 * calls.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class WaitTests : IDisposable
{
    sealed class Host : Component;

    readonly Host host = new GameObject("host").AddComponent<Host>();
    int calls;

    public void Dispose()
    {
        Time.Scale = 1;
        host.GameObject.DestroyNow();
    }

    void Call() => calls++;

    static void Frame() => FrameLoop.Run(FrameLoop.Step);

    /// <summary>
    /// Returns 0 if the call came during StartTask itself and 200 if it never came. The counter is
    /// reset first, so one test can measure several waits.
    /// </summary>
    int FramesUntilCall(IEnumerator steps)
    {
        calls = 0;
        host.StartTask(steps);
        int frames = 0;
        for (; calls == 0 && frames < 200; frames++)
            Frame();
        return frames;
    }

    [Fact]
    public void Waits_call_back_when_their_time_has_come()
    {
        // With game time stopped, a wait that depended on it would run into the limit of 200
        // frames.
        Time.Scale = 0;
        int asked = 0;
        Assert.Equal(0, FramesUntilCall(WaitUtil.WaitForFrames(0, Call)));
        Assert.Equal(2, FramesUntilCall(WaitUtil.WaitForFrames(2, Call)));
        Assert.InRange(FramesUntilCall(WaitUtil.WaitForSeconds(1, Call)), 59, 61);
        // The condition is asked once at the start and once in each frame, so the third time falls
        // in frame 2, long before the five seconds are over.
        Assert.Equal(2, FramesUntilCall(WaitUtil.WaitForSecondsInterruptable(5, () => ++asked == 3, Call)));
        // WaitFor goes on waiting while its condition is true; false lets it call at once.
        Assert.Equal(0, FramesUntilCall(WaitUtil.WaitFor(() => false, Call)));
    }

    [Fact]
    public void A_paused_task_goes_on_where_it_was()
    {
        int steps = 0;
        IEnumerator Steps()
        {
            // The counter rises only when the task is resumed after a yield, so it shows how many
            // frames reached it.
            for (; ; steps++)
                yield return null;
        }
        var task = CoroutineController.StartCoroutine(host, Steps(), out var controller);
        Frame();
        Assert.Equal((1, true), (steps, controller.IsRunning()));
        controller.Pause();
        Frame();
        Frame();
        Assert.Equal((1, false), (steps, controller.IsRunning()));
        controller.Resume();
        Frame();
        Assert.Equal(2, steps);
        controller.Pause();
        // Stopping works from the paused state too, and the task is done after the next frame
        // without another step.
        controller.Stop();
        Frame();
        Assert.Equal((2, true), (steps, task.IsDone));

        string Refusal(Action deed) => Assert.Throws<InvalidOperationException>(deed).Message;
        Assert.Equal("Unable to stop coroutine in state: Finished", Refusal(controller.Stop));
        Assert.Equal("Unable to pause coroutine in state: Ready", Refusal(new CoroutineController(Steps()).Pause));
        // An iterator runs no code before its first MoveNext, so the refusal is asked for there.
        Assert.Equal("Unable to start coroutine in state: Finished", Refusal(() => controller.Start().MoveNext()));
        Assert.Equal("routine", Assert.Throws<ArgumentNullException>(() => CoroutineController.StartCoroutine(host, null!, out _)).ParamName);
    }

    [Fact]
    public void Work_elsewhere_ends_in_one_of_two_calls()
    {
        var source = new TaskCompletionSource<int>();
        var heard = new List<object>();
        // Result and error go into the same list, so an extra or missing call would show up in the
        // count below.
        void Wait(Task<int> task) => host.StartTask(TaskCatcherCoroutine.TaskCoroutine(task, r => heard.Add(r), heard.Add));
        Wait(source.Task);
        Frame();
        Assert.Empty(heard);
        source.SetResult(7);
        Frame();
        // Both tasks are over before they are waited for and answer without a frame. Cancelling
        // arrives as a bare TaskCanceledException, a failure wrapped in an AggregateException.
        Wait(Task.FromCanceled<int>(new(true)));
        Wait(Task.FromException<int>(new FormatException()));
        Assert.Collection(heard,
            result => Assert.Equal(7, result),
            error => Assert.IsType<TaskCanceledException>(error),
            error => Assert.IsType<FormatException>(Assert.IsType<AggregateException>(error).InnerException));
    }
}
