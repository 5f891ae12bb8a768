using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.Mordrel.GameStateManagement;

/// <summary>
/// Takes the game from one state to the next by loading and switching sets of scenes, and tells everybody when a change
/// begins and ends. It also keeps the locks that hold the loading screen up.
/// </summary>
public sealed partial class GameStateManager : Component
{
    public const string ASYNC_LOAD_LOCK = "ASYNC_SCENE_LOAD_LOCK";

    const string InitOverrideKey = "GameStateManagerInitGameStateOverride";

    /// <summary>A new scene gets so many frames behind the loading screen to put itself in order.</summary>
    const int QuietFrames = 12;

    SceneSetTransition? m_SceneSetTransition;
    GameState m_CurrentGameState = GameState.Invalid, m_NextGameState = GameState.Invalid;
    int asyncDoneLoadYield = -1;

    public static GameStateManager? instance => MetaManager.instance?.gameStateManager;

    /// <summary>From a forced reload until the lobby or a battle is reached again.</summary>
    public static bool isRestarting { get; private set; }

    /// <summary>Gets the current and the next state, while the old scenes still show.</summary>
    public event Action<GameState, GameState>? onGameStateBeginChange;

    /// <summary>Gets the old and the new state, once the new scenes show.</summary>
    public event Action<GameState, GameState>? onGameStateChanged;

    /// <summary>Gets the old and the new state, when the new state's first screen is open too.</summary>
    public event Action<GameState, GameState>? onGameStateEndChange;

    public bool isGameStateChanging { get; private set; }

    public GameState nextGameState => m_NextGameState;

    public GameState GetGameState() => m_CurrentGameState;

    /// <summary>Starts a change; one that is asked for while another runs is dropped.</summary>
    /// <param name="allowSceneActivation">Without it, the new scenes wait until nothing else is loading.</param>
    public void SetGameState(GameState newGameState, bool allowSceneActivation)
    {
        OrvDebug.Log($"SetGameState(newGameState: {newGameState}, allowSceneActivation: {allowSceneActivation})");
        if (m_NextGameState != m_CurrentGameState || newGameState == m_CurrentGameState || SceneSetConfig.Of(newGameState) is not { } sceneSet)
            return;
        (m_NextGameState, isGameStateChanging) = (newGameState, true);
        LeaveScreens();
        Tell(onGameStateBeginChange, m_CurrentGameState, m_NextGameState);
        if (m_CurrentGameState == GameState.Battle)
            MetaDungeonManager.instance?.ResetAllObjects();
        if (!isAsyncSceneLoadingLock)
        {
            LoadingStart(ASYNC_LOAD_LOCK);
            asyncDoneLoadYield = QuietFrames;
        }
        m_levelLoadTime = 0;
        m_SceneSetTransition = new(sceneSet, OnSceneTransitionFinished, allowSceneActivation);
        StartTask(m_SceneSetTransition.Run());
    }

    /// <summary>Is in a state at once and says so, but touches no scene or screen: for whoever shows a part of the game by itself.</summary>
    public void AssumeGameState(GameState state)
    {
        var old = m_CurrentGameState;
        if (old == state)
            return;
        Tell(onGameStateBeginChange, old, state);
        m_CurrentGameState = m_NextGameState = state;
        Tell(onGameStateChanged, old, state);
        Tell(onGameStateEndChange, old, state);
    }

    /// <summary>Nobody can start in a battle, which would wait for ever to be entered, nor in what is no state.</summary>
    public void InitGameState() => SetGameState(GetInitGameState(true) == GameState.ChooseAccount ? GameState.ChooseAccount : GameState.Main, false);

    /// <summary>What the last forced reload asked for, else what the server or the build says.</summary>
    public GameState GetInitGameState(bool isDeleteOverride)
    {
        string asked = Preferences.Shared.GetString(InitOverrideKey) ?? "";
        if (isDeleteOverride && asked.Length > 0)
            Preferences.Shared.Delete(InitOverrideKey);
        if ((EnumUtil.TryParseEnum<GameState>(asked) ?? EnumUtil.TryParseEnum<GameState>(ClientConfig.config.initialGameState)) is { } state)
            return state;
        return StringToGameState(AppSettings.MetaManagerInitialGameState()) is not GameState.Invalid and var built ? built : GameState.Main;
    }

    public static GameState StringToGameState(string? str) => str switch
    {
        nameof(GameState.ChooseAccount) => GameState.ChooseAccount,
        nameof(GameState.Main) => GameState.Main,
        nameof(GameState.Battle) => GameState.Battle,
        _ => GameState.Invalid,
    };

    /// <summary>Starts the whole game anew, in the given state if there is one.</summary>
    public static void ForceReloadGame(GameState? initGameState = null)
    {
        OrvDebug.LogWarning("[GameStateManager] Reloading the game " + initGameState);
        if (initGameState is { } state)
            Preferences.Shared.SetString(InitOverrideKey, state.ToString());
        isRestarting = true;
        MetaManager.Restart(initGameState);
    }

    /// <summary>What hangs below it shows and hides with the active scene.</summary>
    public static GameObject? GetSceneRootObject() => SceneSetTransition.FindRoot(Scenes.Active);

    public bool HandleTutorialLoadLevels(bool isFromAccSelection) => false;

    protected override void OnUpdate()
    {
        if (m_SceneSetTransition is { } transition)
        {
            // UpdateProgress adds it again, on purpose: the bar is tuned to scenes that count twice.
            m_levelLoadTime += Time.Delta;
            if (!transition.allowSceneActivation && (loadingLocks.Count == 0 || IsOnlyChangeLoading))
            {
                OrvDebug.Log("[GameStateManager] Update: Nothing else is loading, allowing scenes to activate");
                transition.SetAllowSceneActivationTrue();
            }
            if (transition.isDone)
            {
                OrvDebug.LogFormat("[GameStateManager] Update: sceneSetTransition is done, setting to null. Time so far: {0}", m_levelLoadTime);
                m_SceneSetTransition = null;
            }
        }
        UpdateProgress();
        if (IsOnlyChangeLoading && m_SceneSetTransition == null && --asyncDoneLoadYield < 0)
        {
            OrvDebug.Log("[GameStateManager] Update: asyncDoneLoadYield quiet period is over");
            LoadingEnd(ASYNC_LOAD_LOCK);
        }
    }

    void OnSceneTransitionFinished()
    {
        OrvDebug.Log("[GameStateManager] OnGameStateTransitionFinished()");
        if (SaveController.isLoading)
            MetaDungeonManager.instance?.ResetAllObjects();
        var player = DataManager.instance?.playerData;
        if (player != null)
            CrashReporter.SetUser(player.id, player.playerName);
        var old = m_CurrentGameState;
        var state = m_CurrentGameState = m_NextGameState;
        OrvDebug.Log($"[GameStateManager] Game State Changed [{old}] -> [{state}]");
        isGameStateChanging = false;
        Tell(onGameStateChanged, old, state);
        if (state is GameState.Main or GameState.Battle)
            isRestarting = false;
        if (state == GameState.Main)
            CrashReporter.AddToTab("Debug Context", "playerID", player?.id);
        EnterScreens(state);
        Tell(onGameStateEndChange, old, state);
    }

    static void LeaveScreens()
    {
        MetaUIManager.instance?.OnStartLoadingLevel();
        MetaManager.instance?.overlayController?.ClearOverlays();
        MetaManager.instance?.playerStatusOverlay?.SetDisplay(false);
    }

    static void EnterScreens(GameState state)
    {
        if (MetaManager.instance is not { overlayController: { } overlays } meta)
            return;
        meta.playerStatusOverlay?.SetDisplay(state != GameState.Battle);
        if (state == GameState.Main)
        {
            meta.uiPlayerStatus?.Reset();
            meta.VersionCheck();
            meta.metaUiManager?.PerformUpdates(true, true, true, true, true);
            overlays.ClearOverlays();
            UIOverlayManager.instance?.OpenMainView(true);
        }
        // A message that came up on the way keeps its veil.
        if (overlays.GetFrontOverlay() is not { dimBackground: true })
            overlays.overlayView.DimBackground(false, false);
    }

    /// <summary>A listener that fails must not leave the game between two states.</summary>
    void Tell(Action<GameState, GameState>? listeners, GameState from, GameState to)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(from, to);
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }
    }
}
