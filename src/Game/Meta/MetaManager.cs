using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// The root of everything around the battles. It drives the services, and keeps what the game as a whole is waiting for.
/// </summary>
public sealed class MetaManager : Component
{
    static readonly HashSet<string> pleaseWaitIds = [];

    readonly List<MetaSubManager> subManagers = [];

    static MetaManager() => RestartHelper.AtEveryRestart(pleaseWaitIds.Clear);

    public static MetaManager? instance { get; private set; }

    public GameStateManager gameStateManager { get; private set; } = null!;

    // What UIStage has made; none in a game without a display.
    public MetaUIManager? metaUiManager { get; set; }
    public UIOverlayController? overlayController { get; set; }
    public UIPlayerStatus? uiPlayerStatus { get; set; }
    public UIWidget? playerStatusOverlay { get; set; }

    /// <summary>Whoever listens takes the restart over, as a host without scenes must; it gets the state to start in.</summary>
    public static event Action<GameState?>? onForceReloadGame;

    /// <summary>Somebody waits for the server or for files, and the player with him.</summary>
    public static bool isShowPleaseWaitCanvas =>
        pleaseWaitIds.Count > 0 || GameStateManager.instance is { isLoading: true } || OrvRestAPI.instance is { hasPendingRequest: true };

    public static void ForceReloadGame() => GameStateManager.ForceReloadGame();

    public static void ForceReloadGame(GameState initGameState) => GameStateManager.ForceReloadGame(initGameState);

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
    public static void LoadingStart(string token) => GameStateManager.instance?.LoadingStart(token);

    public static void LoadingEnd(string token) => GameStateManager.instance?.LoadingEnd(token);

    public static bool HasLock(string token) => GameStateManager.instance?.HasLock(token) ?? false;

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

    protected override void OnCreated()
    {
        instance ??= this;
        gameStateManager = GameObject.GetOrAddComponent<GameStateManager>();
    }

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

    internal static void Restart(GameState? initGameState)
    {
        if (onForceReloadGame is { } host)
            host(initGameState);
        else
            RestartHelper.Restart();
    }
}
