using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Util;

/// <summary>
/// After a long time in the background the lobby shows yesterday's news: this fetches today's. A machine that has slept, or
/// whose clock was put right, tells nobody; the device's clock and the game's own have parted then, and all is done as after a pause.
/// </summary>
public sealed class AutoRestartWatcher : Component
{
    const string LoadingLock = "AutoRestartWatcher_OnResume";

    /// <summary>Seconds between two frames that only one of the clocks has seen pass.</summary>
    const double Parted = 5;

    /// <summary>Seconds in the background beyond which everything counts as old.</summary>
    public float secToReload = 300;

    (double Own, DateTimeOffset Device) lastFrame = Now;
    FrameTask? m_refreshCoroutine;

    /// <summary>The player's record is fresh again; services that keep lists of their own fetch them now.</summary>
    public static event Action? onRefreshed;

    static (double Own, DateTimeOffset Device) Now => (Time.Real, Device.Clock.GetUtcNow());

    protected override void OnUpdate()
    {
        var now = Now;
        double passed = now.Own - lastFrame.Own, missed = Math.Abs((now.Device - lastFrame.Device).TotalSeconds - passed);
        // On Windows the game's own clock goes on in sleep. No frame takes that long.
        if (passed > secToReload)
            missed = Math.Max(missed, passed);
        lastFrame = now;
        if (missed > Parted)
            FrameLoop.Post(() =>
            {
                FrameLoop.Pause(true);
                FrameLoop.Pause(false, missed);
            });
    }

    protected override void OnApplicationPause(bool paused)
    {
        lastFrame = Now;
        if (!paused && FrameLoop.SecondsAway > secToReload && GameStateManager.instance?.GetGameState() == GameState.Main)
            Refresh();
    }

    protected override void OnDestroyed()
    {
        if (m_refreshCoroutine != null)
            MetaManager.LoadingEnd(LoadingLock);
    }

    void Refresh()
    {
        try
        {
            OrvDebug.Log("[AutoRestartWatcher] Doing a resume update: " + secToReload);
            if (ABTestManager.Current.isAutoRestartWatcherForceReload && MetaManager.instance != null)
            {
                MetaManager.ForceReloadGame();
                return;
            }
            if (m_refreshCoroutine != null)
                return;
            var task = StartTask(OnResumeUpdate());
            m_refreshCoroutine = task.IsDone ? null : task;
        }
        catch (Exception error)
        {
            Log.Error("[AutoRestartWatcher] Exception on resume: " + error.Message);
        }
    }

    IEnumerator OnResumeUpdate()
    {
        MetaManager.LoadingStart(LoadingLock);
        bool isFetching = AccountManager.Instance != null;
        AccountManager.Instance?.UpdatePlayerData(() => isFetching = false);
        while (isFetching)
            yield return null;
        onRefreshed?.Invoke();
        MetaManager.LoadingEnd(LoadingLock);
        m_refreshCoroutine = null;
    }
}
