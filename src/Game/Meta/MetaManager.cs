using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// The root of everything around the battles. It drives the services, and keeps what the game as a whole is waiting for.
/// </summary>
public sealed class MetaManager : Component
{
    static readonly HashSet<string> pleaseWaitIds = [];
    static readonly Dictionary<string, int> loadingLocks = [];

    readonly List<MetaSubManager> subManagers = [];

    static MetaManager() => RestartHelper.AtEveryRestart(static () =>
    {
        pleaseWaitIds.Clear();
        loadingLocks.Clear();
    });

    public static MetaManager? instance { get; private set; }

    /// <summary>Starts the whole game anew, in the given state if there is one.</summary>
    public static event Action<GameState?>? onForceReloadGame;

    /// <summary>Somebody waits for the server or for files, and the player with him.</summary>
    public static bool isShowPleaseWaitCanvas =>
        pleaseWaitIds.Count > 0 || loadingLocks.Count > 0 || OrvRestAPI.instance is { hasPendingRequest: true };

    public static void ForceReloadGame() => Reload(null);

    public static void ForceReloadGame(GameState initGameState) => Reload(initGameState);

    public static void ShowPleaseWaitCanvas(string id)
    {
        if (pleaseWaitIds.Add(id))
            OrvDebug.Log("MetaManager.ShowPleaseWaitCanvas: " + id);
    }

    public static void HidePleaseWaitCanvas(string id)
    {
        if (pleaseWaitIds.Remove(id))
            OrvDebug.Log("MetaManager.HidePleaseWaitCanvas: " + id);
    }

    public static bool IsPleaseWaiting(string id) => pleaseWaitIds.Contains(id);

    /// <summary>Loading locks are counted: who takes one twice gives it back twice.</summary>
    public static void LoadingStart(string token) => loadingLocks[token] = loadingLocks.GetValueOrDefault(token) + 1;

    public static void LoadingEnd(string token)
    {
        if (!loadingLocks.TryGetValue(token, out int count))
            throw new InvalidOperationException("Invalid Negative Lock State: " + token);
        if (count > 1)
            loadingLocks[token] = count - 1;
        else
            loadingLocks.Remove(token);
    }

    public static bool HasLock(string token) => loadingLocks.ContainsKey(token);

    /// <summary>Services run in the order in which they are added.</summary>
    public void AddSubManager(MetaSubManager service) => subManagers.Add(service);

    /// <summary>The service of exactly this class.</summary>
    public T? GetSubManager<T>() where T : MetaSubManager
    {
        foreach (var service in subManagers)
            if (service.GetType() == typeof(T))
                return (T)service;
        return null;
    }

    protected override void OnCreated() => instance ??= this;

    protected override void OnUpdate() => ForEach(static (service, manager) => service.OnUpdate(manager, DataManager.instance?.playerData));

    protected override void OnApplicationPause(bool paused) =>
        ForEach(paused ? static (service, _) => service.OnApplicationPause() : static (service, _) => service.OnApplicationResume());

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
        ForEach(static (service, _) => service.OnDestroy());
    }

    /// <summary>A service that fails must not keep those after it from their work.</summary>
    void ForEach(Action<MetaSubManager, MetaManager> work)
    {
        foreach (var service in subManagers)
        {
            try
            {
                work(service, this);
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }
    }

    static void Reload(GameState? initGameState)
    {
        OrvDebug.LogWarning("[MetaManager] Reloading the game " + initGameState);
        onForceReloadGame?.Invoke(initGameState);
    }
}
