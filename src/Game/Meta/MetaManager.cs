using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;

namespace Orvane;

/// <summary>
/// The root of everything around the battles. It starts the game, drives the services in their order, and keeps what the
/// game as a whole is waiting for. A service that fails never keeps those after it from their work.
/// </summary>
public sealed partial class MetaManager : Component
{
    static bool m_isAppQuitting;
    static RandomUtil.Generator? generator;

    readonly List<MetaSubManager> subManagers = [];
    readonly Dictionary<Type, MetaSubManager> subManagerDict = [];

    static MetaManager() => RestartHelper.AtEveryRestart(static () =>
    {
        pleaseWaitIds.Clear();
        (FrameNum, generator, m_isAppQuitting, isPlayerAtTill, isPlayerAtPoster) = (0, null, false, false, false);
    });

    public static MetaManager? instance { get; private set; }

    /// <summary>Grows by one before the services have their turn.</summary>
    public static uint FrameNum { get; private set; }

    public static bool isRestarting => GameStateManager.isRestarting;

    /// <summary>What others have taken down already is no surprise now.</summary>
    public static bool isAppQuitting => m_isAppQuitting || isRestarting;

    /// <summary>Dice for all that no replay depends on.</summary>
    public static RandomUtil.Generator nonCombatRandomGenerator => generator ??= new(RandomSource.Shared.State);

    public GameStateManager gameStateManager { get; private set; } = null!;

    // What UIStage has made; none in a game without a display.
    public MetaUIManager? metaUiManager { get; set; }
    public UIOverlayController? overlayController { get; set; }
    public UIPlayerStatus? uiPlayerStatus { get; set; }
    public UIWidget? playerStatusOverlay { get; set; }

    /// <summary>Whoever listens takes the restart over, as a host without scenes must; it gets the state to start in.</summary>
    public static event Action<GameState?>? onForceReloadGame;

    public static void ForceReloadGame() => GameStateManager.ForceReloadGame();

    public static void ForceReloadGame(GameState initGameState) => GameStateManager.ForceReloadGame(initGameState);

    /// <summary>Says why the game cannot go on as it is, and stays until it is pressed. Then the game starts over.</summary>
    /// <param name="before">Done with the press, while everything still stands.</param>
    public static void AskToRestart(StringParamLoc why, string button = "Word/Reload", StringParamLoc title = default, Action? before = null,
        string? requesterId = null, UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Error) =>
        PopupMessageManager.PopupMessage(title, why, button, requesterId: requesterId, mode: mode, isBinding: true, acceptedCallback: () =>
        {
            before?.Invoke();
            ForceReloadGame();
        });

    /// <summary>Loading locks are counted: who takes one twice gives it back twice.</summary>
    public static void LoadingStart(string token) => GameStateManager.instance?.LoadingStart(token);

    public static void LoadingEnd(string token) => GameStateManager.instance?.LoadingEnd(token);

    public static bool HasLock(string token) => GameStateManager.instance?.HasLock(token) ?? false;

    /// <summary>Services run in the order in which they are added.</summary>
    public void AddSubManager(MetaSubManager service)
    {
        subManagers.Add(service);
        subManagerDict.TryAdd(service.GetType(), service);
    }

    /// <summary>The service of exactly this class.</summary>
    public T? GetSubManager<T>() where T : MetaSubManager => (T?)subManagerDict.GetValueOrDefault(typeof(T));

    protected override void OnCreated()
    {
        if (instance != null && instance != this)
        {
            Enabled = false;
            GameObject.Destroy();
            return;
        }
        instance = this;
        gameStateManager = GameObject.GetOrAddComponent<GameStateManager>();
        if (startsGame)
            PrepareStartUp();
    }

    protected override void OnEnabled() => ForEach(static (service, _) => service.OnEnable());

    protected override void OnStart()
    {
        if (!startsGame)
            return;
        ForEach(static (service, _) => service.OnStart());
        StartTask(WaitForLoadToComplete());
    }

    protected override void OnUpdate()
    {
        FrameNum++;
        ForEach(static (service, manager) => service.OnUpdate(manager, DataManager.instance?.playerData));
    }

    protected override void OnApplicationPause(bool paused)
    {
        OrvDebug.Log(paused ? "..... Pausing ......" : "..... Resuming .....");
        if (!paused)
            VersionCheck();
        ForEach(paused ? static (service, _) => service.OnApplicationPause() : static (service, _) => service.OnApplicationResume(),
            paused ? "OnApplicationPause" : "OnApplicationResume");
    }

    protected override void OnApplicationQuit()
    {
        OrvDebug.Log("..... Quiting .....");
        m_isAppQuitting = true;
    }

    protected override void OnDisabled() => ForEach(static (service, _) => service.OnDisable());

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
        ForEach(static (service, _) => service.OnDestroy());
    }

    internal static void Restart(GameState? initGameState)
    {
        if (onForceReloadGame is { } listener)
            listener(initGameState);
        else
            RestartHelper.Restart();
    }

    void ForEach(Action<MetaSubManager, MetaManager> work, [System.Runtime.CompilerServices.CallerMemberName] string step = "")
    {
        foreach (var service in subManagers)
            Try(service, work, step);
    }

    bool Try(MetaSubManager service, Action<MetaSubManager, MetaManager> work, string step)
    {
        try
        {
            work(service, this);
            return true;
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning($"[MetaManager].{step} Encountered Error ManagerType: {service.GetType().Name} error: {error.Message}");
            Log.Exception(error, this);
            return false;
        }
    }
}
