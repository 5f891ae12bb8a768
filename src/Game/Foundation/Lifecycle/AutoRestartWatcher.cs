using System.Collections;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Zarkona;

namespace Orvane.Util;

/// <summary>After a long time in the background the lobby shows yesterday's news: this fetches today's.</summary>
public sealed class AutoRestartWatcher : Component
{
    const string LoadingLock = "AutoRestartWatcher_OnResume";

    /// <summary>Seconds in the background beyond which everything counts as old.</summary>
    public float secToReload = 300;

    public TimeProvider clock = TimeProvider.System;

    DateTimeOffset pauseTime = DateTimeOffset.MinValue;
    FrameTask? m_refreshCoroutine;

    /// <summary>The player's record is fresh again; services that keep lists of their own fetch them now.</summary>
    public static event Action? onRefreshed;

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            pauseTime = clock.GetUtcNow();
        else if ((clock.GetUtcNow() - pauseTime).TotalSeconds > secToReload && GameStateManager.instance?.GetGameState() == GameState.Main)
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
