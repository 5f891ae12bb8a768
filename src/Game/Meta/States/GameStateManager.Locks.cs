using Orvane.Engine;
using Orvane.UI.MetaUI.LoadingScreen;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>The counted locks under which long work runs behind the loading screen, and how far its bar has come.</summary>
public sealed partial class GameStateManager
{
    const float ShortestLoad = 10, LongestLoad = 20;

    /// <summary>A token is here only while it is held; the time is when it was first taken.</summary>
    readonly Dictionary<string, (int Count, double Since)> loadingLocks = [];

    float m_levelLoadTime;

    /// <summary>None once the game has started.</summary>
    MetaLoadProgress? metaLoadProgress = new();

    /// <summary>Only taking and giving back locks raises it.</summary>
    public event Action<bool>? onLoadingChanged;

    public bool isLoading => loadingLocks.Count > 0 || m_SceneSetTransition != null || isGameStateChanging;

    public bool isStartingUp => metaLoadProgress != null;

    /// <summary>Seconds for which the player has looked at a loading screen while nothing came on.</summary>
    public float standstill { get; private set; }

    public bool isAsyncSceneLoadingLock => HasLock(ASYNC_LOAD_LOCK);

    /// <summary>How long a load is expected to take, learned from the slow ones, in seconds of which a change of scenes counts each twice.</summary>
    public float minLevelLoadTime { get; private set; } = ShortestLoad;

    /// <summary>What the loading bar shows after start-up, from 0 to 1.</summary>
    public float loadingProgress
    {
        get;
        private set
        {
            field = value;
            Screens?.UpdateProgress(value, 1);
        }
    }

    static LoadingScreenManager? Screens => MetaManager.instance is { startsGame: true } ? LoadingScreenManager.instance : null;

    bool IsOnlyChangeLoading => loadingLocks.Count == 1 && isAsyncSceneLoadingLock;

    /// <summary>For whoever brings a load on: a lock, a scene, an answer, a piece of a file.</summary>
    public static void NoteProgress() => instance?.standstill = 0;

    public bool HasLock(string token) => loadingLocks.ContainsKey(token);

    /// <summary>Who takes a lock twice gives it back twice.</summary>
    public void LoadingStart(string token)
    {
        bool wasLoading = isLoading;
        standstill = 0;
        OrvDebug.Log($"[GameStateManager] OnLoadingStart(token: {token})");
        loadingLocks[token] = loadingLocks.TryGetValue(token, out var held) ? (held.Count + 1, held.Since) : (1, Time.Real);
        OrvDebug.Log("[GameStateManager] LoadingStart: " + DescribeLocks());
        Screens?.SetLoadingScreenDisplay(true);
        TellLoading(wasLoading);
    }

    /// <exception cref="InvalidOperationException">The lock is not held.</exception>
    public void LoadingEnd(string token)
    {
        bool wasLoading = isLoading;
        if (!loadingLocks.TryGetValue(token, out var held))
            throw new InvalidOperationException("Invalid Negative Lock State: " + token);
        standstill = 0;
        OrvDebug.Log($"[GameStateManager] OnLoadingEnd(token: {token}) Time Spend: {Time.Real - held.Since}");
        if (held.Count > 1)
            loadingLocks[token] = (held.Count - 1, held.Since);
        else
            loadingLocks.Remove(token);
        OrvDebug.Log("LoadingEnd: " + DescribeLocks());
        if (loadingLocks.Count == 0)
            OnLastLockGone();
        TellLoading(wasLoading);
    }

    /// <summary>Drops a lock however often it was taken, and tells nobody.</summary>
    public void ClearLock(string token) => loadingLocks.Remove(token);

    /// <summary>A token that nobody holds; it is not taken yet.</summary>
    public string GetUniqueLoadingLockToken(Component requester)
    {
        int number = loadingLocks.Count;
        while (HasLock($"{requester.Name}_{number}"))
            number++;
        return $"{requester.Name}_{number}";
    }

    public void LogLocks() => OrvDebug.LogWarning(DescribeLocks());

    public void SetVersionCheckDone()
    {
        metaLoadProgress?.isVersionCheckDone = true;
        OrvDebug.Log("[GameStateManager].SetVersionCheckDone");
    }

    /// <summary>From now on the bar goes by time, no longer by the steps of start-up.</summary>
    public void OnMetaManagerInitComplete() => metaLoadProgress = null;

    void UpdateProgress()
    {
        standstill = Screens is { isLoadingScreenUp: true } ? standstill + Time.UnscaledDelta : 0;
        if (Screens != null && metaLoadProgress?.UpdateLoadingStatus() == true)
            standstill = 0;
        if (isStartingUp || !isLoading)
            return;
        m_levelLoadTime += Time.Delta;
        loadingProgress = Math.Min(0.9f, m_levelLoadTime / minLevelLoadTime);
    }

    void OnLastLockGone()
    {
        if (m_SceneSetTransition is { } transition)
        {
            OrvDebug.LogWarning("I don't understand how we can get here");
            transition.SetAllowSceneActivationTrue();
        }
        Screens?.SetLoadingScreenDisplay(false);
        if (m_levelLoadTime > minLevelLoadTime)
            minLevelLoadTime = Math.Min(LongestLoad, 0.3f * minLevelLoadTime + 0.7f * m_levelLoadTime);
        // Or the next load that changes no state would begin with this one's bar.
        m_levelLoadTime = loadingProgress = 0;
    }

    void TellLoading(bool wasLoading)
    {
        if (isLoading != wasLoading)
            onLoadingChanged?.Invoke(isLoading);
    }

    string DescribeLocks() => "LoadingLocks: \n" + string.Concat(loadingLocks.Select(held => $"{held.Key}: {held.Value.Count}\n"));
}
