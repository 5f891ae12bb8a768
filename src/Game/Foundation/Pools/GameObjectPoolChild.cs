using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane;

/// <summary>Ties a copy to its pool, and can give it back by itself after some time.</summary>
public sealed class GameObjectPoolChild : Component, IUnloadable
{
    /// <summary>Seconds of game time that the copy stays out while <see cref="autoRelease"/> is on.</summary>
    public float autoReleaseTime = 1;

    /// <summary>Whether a copy whose time runs goes back at once when the game enters another state.</summary>
    public bool releaseOnGameStateChange;

    internal GameObject? template;

    bool m_autoRelease, m_isActivated;
    FrameTask? m_autoReleaseCoroutine, delayedRelease;

    public Signal onSpawned { get; } = new();
    public Signal onReleased { get; } = new();

    public GameObjectPool? pool { get; set; }

    public bool autoRelease
    {
        get => m_autoRelease;
        set
        {
            if (m_autoRelease == value)
                return;
            m_autoRelease = value;
            CountDown();
        }
    }

    /// <summary>Handed out and not yet given back.</summary>
    public bool isActivated
    {
        get => m_isActivated;
        internal set
        {
            if (m_isActivated == value)
                return;
            m_isActivated = value;
            // A time that still ran would take the copy from its next user.
            delayedRelease?.Stop();
            CountDown();
            GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
            if (value && releaseOnGameStateChange)
                GameStateManager.instance?.onGameStateChanged += OnGameStateChanged;
            if (value)
                onSpawned.Raise();
        }
    }

    public void Release()
    {
        if (pool == null)
            return;
        pool.Release(GameObject);
        onReleased.Raise();
    }

    public void ReleaseWithDelay(float delay)
    {
        delayedRelease?.Stop();
        if (delay > 0)
            delayedRelease = Delay(delay, Release);
        else
            Release();
    }

    public void Unload() => Release();

    protected override void OnDestroyed()
    {
        GameStateManager.instance?.onGameStateChanged -= OnGameStateChanged;
        if (m_isActivated && pool != null)
            pool.OnChildDestroy(this);
    }

    void CountDown()
    {
        m_autoReleaseCoroutine?.Stop();
        m_autoReleaseCoroutine = m_autoRelease && m_isActivated && pool != null && autoReleaseTime > 0
            ? Delay(autoReleaseTime, GiveBack)
            : null;
    }

    void OnGameStateChanged(GameState oldState, GameState newState)
    {
        if (m_autoReleaseCoroutine is { IsDone: false })
            GiveBack();
    }

    void GiveBack()
    {
        if (pool != null)
            pool.Release(GameObject);
    }
}
