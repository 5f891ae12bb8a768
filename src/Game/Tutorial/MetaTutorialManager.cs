/*
 * Keeps the set of active lessons, which acts as a lock, and owns the overlay that lessons are
 * drawn on. Lessons enter and leave the set through SetTutorial, and while it holds a name
 * isTutorialLock is true and OnUpdate chooses no lesson. Progress is read from the player's
 * tutorial state and moved on through server calls. OnCreated claims the single instance, OnStart
 * attaches the handlers, and OnDestroyed undoes both.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona.PvP;

namespace Orvane.Zarkona;

/// <summary>
/// Drives the lessons outside the battle. It knows which of them run, which holds back popups and other lessons,
/// owns the layer that they are shown on, and tells the server when one is done.
/// </summary>
public sealed partial class MetaTutorialManager : Component
{
    const string SelectedKey = "SELECT_AFTER_TUTORIAL";

    public OrvAssetPrefab overlayPrefab = InlineTutorialManager.Prefab;

    /// <summary>
    /// A set, so starting the same name twice still needs only one end to release it. The lock
    /// lasts until the last name is gone.
    /// </summary>
    readonly HashSet<string> activeTutorials = [];
    InlineTutorialManager? m_tutorialManager;
    /// <summary>
    /// Kept so that OnDestroyed detaches from the very object that OnStart attached to.
    /// </summary>
    GameStateManager? states;

    public static MetaTutorialManager? instance { get; private set; }

    /// <summary>
    /// Needs a live MetaUIManager whose event system carries the module.
    /// </summary>
    public SelectiveInputModule inputModule => MetaUIManager.instance!.eventSystem.GetComponent<SelectiveInputModule>()!;

    public InlineTutorialManager inlineTutorialManager => GetTutorialManager();

    public bool isTutorialLock => activeTutorials.Count > 0;

    public static void GetTutorialNameAndState(out string? chainName, out string? chainState) =>
        (chainName, chainState) = (CurrentPlayer.data?.tutorialState?.chain, CurrentPlayer.data?.tutorialState?.chainState);

    /// <summary>How many of the first battles lie behind the player.</summary>
    public static void GetTutorialBattleProgress(out int current, out int max)
    {
        // A chain counts when it is done, or when it is the running one and its battle is over.
        // With three chains, the first done and the second past its battle, the result is 2 of 3;
        // before that battle it is 1 of 3. Missing tutorial state counts as all done.
        var (chains, state) = (MetaSettingsData.Settings.startingTutorials ?? [], CurrentPlayer.data?.tutorialState);
        max = chains.Count;
        current = state == null ? max
            : chains.Count(chain => state.IsTutorialDone(chain) || chain == state.chain && !state.IsBeforeBattle());
    }

    /// <summary>It is made when it is first needed.</summary>
    public InlineTutorialManager GetTutorialManager() => m_tutorialManager != null ? m_tutorialManager
        : m_tutorialManager = UIUtil.CreateUI(overlayPrefab.GetPrefab<InlineTutorialManager>()!, Transform);

    public bool IsDoingTutorial() => isTutorialLock;

    /// <summary>
    /// Any active lesson blocks a start, whatever name is asked about.
    /// </summary>
    public bool IsCanStart(string state) => !isTutorialLock;

    public bool isTutorialState(string state) => activeTutorials.Contains(state);

    public void SetTutorial(string state, bool isStart)
    {
        if (isStart)
            activeTutorials.Add(state);
        else
            activeTutorials.Remove(state);
    }

    public void OnGameStateChangeBegin(GameState oldGameState, GameState newGameState)
    {
        // Asks the field and not the property, because the property would create the overlay just
        // to clear it.
        if (m_tutorialManager != null)
            m_tutorialManager.StopPointing();
    }

    public void NotifyServerTutorialNext(bool isShowLoadingIcon, Action? doneCallback = null) =>
        ServerAction.Change("TutorialUpdate", "TutorialNext", [], _ => doneCallback?.Invoke(), isShowLoadingIcon);

    public void NotifyServerTutorialDoneCustom(string customEvent, Action<string?>? doneCallback = null) =>
        ServerAction.Change("TutorialUpdate", "CustomTutorialDone", new() { ["customEvent"] = customEvent }, doneCallback);

    /// <summary>Enters the battle of the running chain. Whoever starts the game with it and gets none comes to the lobby.</summary>
    public void StartTutorialGame() => PvPRestAPI.StartFindGame(static (access, _) =>
    {
        // Without a token the player is sent to the lobby, unless already there or the game is
        // restarting.
        if (access != null)
            MetaDungeonManager.instance?.EnterDungeon(0, new() { dungeonAccessToken = access.token });
        else if (GameStateManager.instance is { } states && states.GetGameState() != GameState.Main && !GameStateManager.isRestarting)
            states.SetGameState(GameState.Main, true);
    });

    /// <summary>
    /// True only with at least two accounts and an ID not yet stored by SetAccountSelected. Without
    /// the auth service the count is null and the comparison is false.
    /// </summary>
    public bool IsNeedToShowAccSelector(string accountID) =>
        OrvAuthService.instance?.GetAllAccounts(false).allAccounts.Count >= 2 && !SelectedAccounts().Contains(accountID);

    /// <summary>
    /// Union keeps each ID once, so selecting an account again does not lengthen the list.
    /// </summary>
    public void SetAccountSelected(string accountID) =>
        Preferences.Shared.SetString(SelectedKey, FullSerializerUtil.Serialize(SelectedAccounts().Union([accountID]).ToArray()));

    protected override void OnCreated()
    {
        if (instance != null)
        {
            Destroy();
            return;
        }
        instance = this;
    }

    protected override void OnStart()
    {
        states = GameStateManager.instance;
        states?.onGameStateBeginChange += OnGameStateChangeBegin;
        StartChoosing();
    }

    protected override void OnDestroyed()
    {
        // A duplicate that OnCreated turned away also comes through here, and must not clear the
        // instance or the handlers of the real one.
        if (!ReferenceEquals(instance, this))
            return;
        instance = null;
        states?.onGameStateBeginChange -= OnGameStateChangeBegin;
        StopChoosing();
        if (m_tutorialManager != null)
            m_tutorialManager.GameObject.Destroy();
    }

    /// <summary>
    /// A missing or empty entry, or one that reads as null, gives an empty list.
    /// </summary>
    static string[] SelectedAccounts() =>
        Preferences.Shared.GetString(SelectedKey) is { Length: > 0 } text ? FullSerializerUtil.Deserialize<string[]>(text) ?? [] : [];
}
