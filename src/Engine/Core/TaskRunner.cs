using System.Collections;

namespace Orvane.Engine;

/// <summary>Steps all running tasks once a frame, in the order in which they were started.</summary>
static class TaskRunner
{
    static readonly List<RunningTask> running = [];
    static bool hasEnded;

    public static FrameTask Start(Component owner, IEnumerator steps)
    {
        var task = new RunningTask(owner, steps);
        if (!owner.GameObject.IsActive || owner.IsDestroyed)
        {
            Log.Warning($"A task of {owner.GetType().Name} on {owner.GameObject.Name} does not run: the object is not active.", owner);
            task.Stop();
            return task;
        }
        (owner.tasks ??= []).Add(task);
        running.Add(task);
        task.Step();
        return task;
    }

    public static void StopAll(Component owner)
    {
        if (owner.tasks is not { Count: > 0 } tasks)
            return;
        // A "finally" of one may stop others.
        foreach (var task in Enumerable.Reverse(tasks.ToArray()))
            task.Stop();
    }

    public static void Ended(RunningTask task)
    {
        task.Owner.tasks?.Remove(task);
        hasEnded = true;
    }

    public static void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            running[i].StepOncePerFrame();
        // Those who waited for a task that came after them go on in the same frame.
        for (bool isFreed = hasEnded; isFreed;)
        {
            isFreed = false;
            for (int i = 0; i < count; i++)
                if (running[i].IsFreed)
                {
                    running[i].StepOncePerFrame();
                    isFreed = true;
                }
        }
        Sweep();
    }

    public static void StepFrameEnd()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i].WaitsForFrameEnd)
                running[i].Step();
        Sweep();
    }

    static void Sweep()
    {
        if (!hasEnded)
            return;
        running.RemoveAll(static t => t.IsDone);
        hasEnded = false;
    }
}

/// <summary>One task with the tasks nested in it, as a stack: the innermost one is stepped.</summary>
sealed class RunningTask(Component owner, IEnumerator steps) : FrameTask
{
    readonly Stack<IEnumerator> nested = new([steps]);
    object? waitsFor;
    double until;
    long steppedIn = -1;
    bool isStepping;
    bool isDone;

    public Component Owner => owner;

    public override bool IsDone => isDone;

    public bool WaitsForFrameEnd => !isDone && waitsFor == Wait.EndOfFrame;

    /// <summary>The task that it waits for has ended.</summary>
    public bool IsFreed => !isDone && steppedIn != Time.Frame && waitsFor is RunningTask { isDone: true };

    public void StepOncePerFrame()
    {
        if (!isDone && steppedIn != Time.Frame && !WaitsForFrameEnd)
            Step();
    }

    public void Step()
    {
        isStepping = true;
        try
        {
            Advance();
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
            End();
        }
        isStepping = false;
        if (isDone)
            DisposeNested();
    }

    void Advance()
    {
        if (waitsFor != null && waitsFor != Wait.EndOfFrame && IsWaiting())
            return;
        waitsFor = null;
        steppedIn = Time.Frame;
        while (!isDone)
        {
            var inner = nested.Peek();
            if (!inner.MoveNext())
            {
                if (isDone)
                    return;
                (nested.Pop() as IDisposable)?.Dispose();
                if (nested.Count > 0)
                    continue;
                End();
                return;
            }
            if (inner.Current is IEnumerator deeper)
                nested.Push(deeper);
            else if (inner.Current is null || !Begin(inner.Current))
                return;
        }
    }

    public override void Stop()
    {
        if (isDone)
            return;
        End();
        if (!isStepping)
            DisposeNested();
    }

    void End()
    {
        isDone = true;
        TaskRunner.Ended(this);
    }

    // Lets "finally" blocks of a stopped task run; one that is being stepped does so when the step returns.
    void DisposeNested()
    {
        while (nested.Count > 0)
        {
            try
            {
                (nested.Pop() as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    /// <summary>Takes up a wait; true when there is nothing to wait for and the task goes on at once.</summary>
    bool Begin(object wait)
    {
        waitsFor = wait;
        if (wait is Wait { clock: Wait.Clock.Game or Wait.Clock.Real } timed)
            until = (timed.clock == Wait.Clock.Game ? Time.Now : Time.Real) + timed.length;
        if (wait == Wait.EndOfFrame || IsWaiting())
            return false;
        waitsFor = null;
        return true;
    }

    bool IsWaiting() => waitsFor switch
    {
        Wait { clock: Wait.Clock.Game } => Time.Now < until,
        Wait { clock: Wait.Clock.Real } => Time.Real < until,
        Wait { clock: Wait.Clock.Condition } wait => !wait.condition!(),
        FrameTask task => !task.IsDone,
        Task work => !work.IsCompleted,
        _ => false,
    };
}
