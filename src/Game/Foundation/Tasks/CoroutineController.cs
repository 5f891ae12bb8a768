using System.Collections;
using Orvane.Engine;

namespace Orvane;

public enum CoroutineState
{
    Ready = 0,
    Running = 1,
    Paused = 2,
    Finished = 3,
}

/// <summary>
/// Lets the owner of a task pause, resume and stop it. Each takes effect at the next step;
/// what the task already waits for runs to its end first.
/// </summary>
public sealed class CoroutineController(IEnumerator routine)
{
    readonly IEnumerator _routine = routine;

    public CoroutineState state { get; private set; }

    /// <summary>The task to run in place of the wrapped one.</summary>
    public IEnumerator Start()
    {
        Change("start", CoroutineState.Running, CoroutineState.Ready);
        while (state != CoroutineState.Finished)
        {
            if (state == CoroutineState.Paused)
                yield return null;
            else if (_routine.MoveNext())
                yield return _routine.Current;
            else
                state = CoroutineState.Finished;
        }
    }

    public static FrameTask StartCoroutine(Component component, IEnumerator routine, out CoroutineController controller)
    {
        ArgumentNullException.ThrowIfNull(routine);
        controller = new(routine);
        return component.StartTask(controller.Start());
    }

    public void Pause() => Change("pause", CoroutineState.Paused, CoroutineState.Running);

    public void Resume() => Change("resume", CoroutineState.Running, CoroutineState.Paused);

    public void Stop() => Change("stop", CoroutineState.Finished, CoroutineState.Running, CoroutineState.Paused);

    public bool IsRunning() => state == CoroutineState.Running;

    void Change(string deed, CoroutineState to, params ReadOnlySpan<CoroutineState> from)
    {
        if (!from.Contains(state))
            throw new InvalidOperationException($"Unable to {deed} coroutine in state: {state}");
        state = to;
    }
}
