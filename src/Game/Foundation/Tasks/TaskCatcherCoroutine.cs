using System.Collections;

namespace Orvane;

/// <summary>Waits on the game's thread for work done on another one.</summary>
public static class TaskCatcherCoroutine
{
    public static IEnumerator YieldForTask(Task task)
    {
        while (!task.IsCompleted)
            yield return null;
    }

    /// <summary>Hands the result, or what went wrong, to one of the two.</summary>
    public static IEnumerator TaskCoroutine<TResult>(Task<TResult> task, Action<TResult>? onDone, Action<Exception>? onError)
    {
        yield return YieldForTask(task);
        if (task.IsFaulted)
            onError?.Invoke(task.Exception);
        else if (task.IsCanceled)
            onError?.Invoke(new TaskCanceledException());
        else
            onDone?.Invoke(task.Result);
    }
}
