using Orvane;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.DeepLink;

/// <summary>
/// The line in which popups and other interruptions wait for the player. The lowest priority value goes first, equals in
/// the order in which they came; one that cannot go yet holds up those behind it unless it lets them pass.
/// </summary>
public sealed class DeepLinkManager : SceneSingleton<DeepLinkManager>
{
    const string LoadingLock = "DeepLinkUpdate", WaitId = "DEEP_LINK_READY";

    public static readonly Type[] toSkip = [typeof(DeepLinkConditionNoRestAPIRequests)];
    public static readonly Type[] noSkip = [];

    /// <summary>The next to go stands last.</summary>
    readonly List<DeepLink> deepLinks = [];

    GameStateManager? states;
    UIOverlayController? screens;
    bool isRunning;

    public void InsertDeepLink(DeepLink? toInsert)
    {
        if (toInsert == null)
            return;
        string name = toInsert.GetType().Name;
        OrvDebug.Log("[DeepLinkManager] Inserting: " + name);
        LogQueue("Before");
        if (toInsert.IsEvalOnInsert() && toInsert.IsExecute())
        {
            toInsert.DoAction();
            return;
        }
        if (!toInsert.isCanHaveDuplicates)
            RemoveByDeepLinkId(toInsert.deepLinkId);
        int index = deepLinks.FindIndex(link => link.priority <= toInsert.priority);
        deepLinks.Insert(index < 0 ? deepLinks.Count : index, toInsert);
        OrvDebug.Log(index < 0 ? $"[DeepLinkManager] Added to the end: {name}" : $"[DeepLinkManager] Added at index {index}: {name}");
        LogQueue("After");
    }

    public void RemoveByDeepLinkId(string deepLinkId) => deepLinks.RemoveAll(link => link.deepLinkId == deepLinkId);

    public bool HasDeepLinkOfId(string deepLinkId) => deepLinks.Exists(link => link.deepLinkId == deepLinkId);

    /// <summary>Whether a link of exactly this class waits.</summary>
    public bool HasDeepLink<T>() => deepLinks.Exists(static link => link.GetType() == typeof(T));

    /// <summary>Runs what can run, and says whether there was any.</summary>
    /// <param name="isPreviewOnly">Only says so.</param>
    /// <param name="isSkipAPICheck">Calls to the server that are under way hold nothing back.</param>
    public bool DeepLinksUpdate(bool isPreviewOnly, bool isSkipAPICheck)
    {
        if (isRunning || GameStateManager.instance is { isLoading: true } || UIOverlayController.instance is { isTransitioning: true })
            return false;
        bool hasRun = false;
        while (FindNext(isSkipAPICheck ? toSkip : noSkip) is { } link)
        {
            if (isPreviewOnly)
                return true;
            Run(link);
            hasRun = true;
        }
        return hasRun;
    }

    protected override void OnStart()
    {
        (states, screens) = (GameStateManager.instance, UIOverlayController.instance);
        states?.onGameStateEndChange += OnGameStateEndChange;
        screens?.onFocus.Add(OnOverlayFocus);
    }

    protected override void OnUpdate()
    {
        bool hasRun = DeepLinksUpdate(false, false);
        if (!hasRun && MetaManager.HasLock(LoadingLock))
            MetaManager.LoadingEnd(LoadingLock);
        // Only the server holds the next link back: the player must not begin something else meanwhile.
        if (!hasRun && DeepLinksUpdate(true, true) && StaticDataLoader.IsDoneLoading() && ABTestManager.Current.deepLinkIsShowLoadingOnAPISkips)
            MetaManager.ShowPleaseWaitCanvas(WaitId);
        else
            MetaManager.HidePleaseWaitCanvas(WaitId);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        states?.onGameStateEndChange -= OnGameStateEndChange;
        screens?.onFocus.Remove(OnOverlayFocus);
    }

    DeepLink? FindNext(Type[] toIgnore)
    {
        for (int i = deepLinks.Count - 1; i >= 0; i--)
        {
            if (deepLinks[i].IsExecute(toIgnore))
                return deepLinks[i];
            if (!deepLinks[i].IsSkippable())
                break;
        }
        return null;
    }

    /// <summary>The link stays in the line while it runs, since actions ask whether theirs is there. One that fails leaves it too.</summary>
    void Run(DeepLink link)
    {
        OrvDebug.Log("[DeepLinkManager] Executing: " + link.GetType().Name);
        isRunning = true;
        try
        {
            link.DoAction();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
        isRunning = false;
        deepLinks.Remove(link);
    }

    void OnGameStateEndChange(GameState old, GameState state)
    {
        deepLinks.RemoveAll(link => !link.IsValidInGameState(state));
        if (DeepLinksUpdate(false, false))
            MetaManager.LoadingStart(LoadingLock);
    }

    void OnOverlayFocus(UIOverlay overlay) => deepLinks.RemoveAll(static link => !link.IsValidOnOverlayFocus());

    void LogQueue(string when)
    {
        for (int i = 0; i < deepLinks.Count; i++)
            OrvDebug.Log($"[DeepLinkManager] {when} Insert Queue: {i} {deepLinks[i].GetType().Name}");
    }
}
