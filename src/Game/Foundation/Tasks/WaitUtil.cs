using System.Collections;
using Orvane.Engine;

namespace Orvane;

/// <summary>Tasks that wait for something and then call back. Seconds are real ones, whatever the time scale.</summary>
public static class WaitUtil
{
    public static IEnumerator WaitForFrames(int numFrames, Action doneCallback)
    {
        for (int i = 0; i < numFrames; i++)
            yield return null;
        doneCallback();
    }

    public static IEnumerator WaitForSeconds(float numSeconds, Action doneCallback) =>
        WaitForSecondsInterruptable(numSeconds, static () => false, doneCallback);

    public static IEnumerator WaitForSecondsInterruptable(float numSeconds, Func<bool> isSkip, Action doneCallback)
    {
        double end = Time.Real + numSeconds;
        while (Time.Real < end && !isSkip())
            yield return null;
        doneCallback();
    }

    public static IEnumerator WaitFor(Func<bool> isWait, Action doneCallback)
    {
        while (isWait())
            yield return null;
        doneCallback();
    }

    /// <summary>Nobody waits for this work, and nobody hears of its failure.</summary>
    public static void FireAndForget(Task task) => task.ContinueWith(static ended => ended.Exception, TaskScheduler.Default);
}
