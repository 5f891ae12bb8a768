using Orvane.Engine;

namespace Orvane;

/// <summary>Holds something that can wait to be let go until nobody touches the game.</summary>
public interface IIdleUnloadable
{
    void IdleUnload();
}

/// <summary>
/// Lets go of what closed screens have loaded, one thing at a time and only while the player rests: letting go costs time,
/// and a screen that was just closed is often opened again.
/// </summary>
public sealed class IdleUnloader : SceneSingleton<IdleUnloader>
{
    readonly ListQueue<IIdleUnloadable> unloadQueue = new();
    bool m_isInit, m_isActive;
    double m_timeTillIdle, m_lastUnload;

    /// <summary>Takes something in; when idle unloading is off or not yet known, it goes at once.</summary>
    public void Queue(IIdleUnloadable? unloadable)
    {
        if (unloadable == null || IsQueued(unloadable))
            return;
        if (!m_isActive)
        {
            unloadable.IdleUnload();
            return;
        }
        OrvDebug.Log("[IdleUnloader] Queued to unload: " + unloadable);
        unloadQueue.Enqueue(unloadable);
    }

    public bool IsQueued(IIdleUnloadable? unloadable) => unloadable != null && unloadQueue.Contains(unloadable);

    /// <summary>It is needed again after all.</summary>
    public void Remove(IIdleUnloadable unloadable) => unloadQueue.Remove(unloadable);

    /// <summary>Reads the settings, once they are there.</summary>
    public void Init()
    {
        if (!m_isInit && AssetSettings.Current is { } settings)
            (m_isInit, m_isActive, m_timeTillIdle) = (true, settings.enableIdleUnload, settings.idleUnloadWaitTime);
    }

    /// <summary>Lets the oldest thing go. What is gone already takes no turn.</summary>
    public void ProcessQueue()
    {
        while (unloadQueue.Count > 0)
        {
            var next = unloadQueue.Dequeue();
            if (next is EngineObject { IsDestroyed: true })
                continue;
            m_lastUnload = Time.Real;
            next.IdleUnload();
            OrvDebug.Log("[IdleUnloader] Unloaded: " + next);
            return;
        }
    }

    protected override void OnUpdate()
    {
        Init();
        if (m_isActive && Time.Real - Math.Max(RawInput.LastInputTime, m_lastUnload) > m_timeTillIdle)
            ProcessQueue();
    }

    /// <summary>What still waits would never get its turn.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        while (unloadQueue.Count > 0)
            ProcessQueue();
    }
}
