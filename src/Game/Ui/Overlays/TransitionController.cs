/*
 * Keeps a count for each lock name and offers two waits that run as coroutines. A name is in the
 * dictionary only while its count is above zero, so both HasLock checks need no look at the
 * counts.
 */
using System.Collections;
using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>The base of a screen between two others: it counts what it still waits for, by name.</summary>
public class TransitionController : UIOverlay
{
    readonly Dictionary<string, int> m_locks = [];

    public bool HasLock() => m_locks.Count > 0;

    public bool HasLock(string lockName) => m_locks.ContainsKey(lockName);

    public void IncLock(string lockName) => m_locks[lockName] = m_locks.GetValueOrDefault(lockName) + 1;

    /// <summary>
    /// A count of 2 goes back as 1, and a count of 1 stays removed. Releasing a name that is not
    /// held logs an error and changes nothing.
    /// </summary>
    public void DecLock(string lockName)
    {
        if (!m_locks.Remove(lockName, out int count))
            Log.Error("Removing Lock causes negative lock: " + lockName, this);
        else if (count > 1)
            m_locks[lockName] = count - 1;
    }

    public void ClearLocks() => m_locks.Clear();

    /// <summary>Game time, unless it is skipped sooner.</summary>
    public IEnumerator InterruptableWait(float seconds, Func<bool> isSkip, Action doneCallback)
    {
        for (float total = 0; total < seconds && !isSkip(); total += Time.Delta)
            yield return null;
        doneCallback();
    }

    public IEnumerator WaitRealTime(float seconds, Action? doneCallback = null)
    {
        // Unscaled time, so this wait runs on while game time is slowed or stopped.
        for (float total = 0; total < seconds; total += Time.UnscaledDelta)
            yield return null;
        doneCallback?.Invoke();
    }
}
