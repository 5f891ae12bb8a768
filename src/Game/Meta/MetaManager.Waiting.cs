using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>What the player is made to wait for, and the two watches that notice when a wait does not end.</summary>
public sealed partial class MetaManager
{
    /// <summary>Seconds that a loading screen may stand still, with nothing to read on it, before the player is offered a way out.</summary>
    public const float LongestStandstill = 30;

    static readonly HashSet<string> pleaseWaitIds = [];

    const string StuckMessage = "LOADING_STUCK";

    volatile bool hasDeferredLoadingError;
    float m_pleaseWaitElapsedTime = -1;
    bool m_prevShowPleaseWait, hasToldOfStandstill;

    /// <summary>Those who wait for a purchase are waiting for the player just now, who must not be shown a waiting screen.</summary>
    public static bool isPlayerAtTill { get; set; }

    /// <summary>The same for an ad. Two quick taps can begin both, and the end of one must not bring the waiting screen over the other.</summary>
    public static bool isPlayerAtPoster { get; set; }

    /// <summary>Somebody waits for the server or for files, and the player with them.</summary>
    public static bool isShowPleaseWaitCanvas =>
        pleaseWaitIds.Count > 0 && !isPlayerAtTill && !isPlayerAtPoster
        || GameStateManager.instance is { isLoading: true } || OrvRestAPI.instance is { hasPendingRequest: true };

    /// <summary>Ids are not counted: one hide ends any number of shows.</summary>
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

    /// <summary>Something that was downloaded cannot be read. Any thread may say so; the player hears of it after the next frame.</summary>
    public void ReportDeferredLoadingError() => hasDeferredLoadingError = true;

    protected override void OnLateUpdate()
    {
        if (hasDeferredLoadingError)
        {
            hasDeferredLoadingError = false;
            AskToRestart("Error/DownloadError", "Word/Retry", "Word/Error");
            return;
        }
        bool isWaiting = isShowPleaseWaitCanvas;
        // Only the whole game has these screens, and looking for one that is missing takes long.
        if (startsGame && LoadingScreenManager.instance is { } screens)
        {
            screens.SetWaitScreenDisplay(isWaiting);
            WatchLoading();
            if (ABTestManager.instance?.IsInit() == true)
                WatchWaiting(isWaiting);
        }
    }

    /// <summary>Offers to start over for as long as nothing moves. Who waits to be let into a battle might lose it, and hears of a dead line anyway.</summary>
    void WatchLoading()
    {
        // Whoever reads another message is not waiting.
        if (PopupMessageManager.Open.Count > 0 && !hasToldOfStandstill)
            GameStateManager.NoteProgress();
        bool isAskingForBattle = gameStateManager is { isGameStateChanging: true, nextGameState: GameState.Battle }
            && MetaDungeonManager.instance?.IsReadyForStateChange() == false;
        // On a slow line two tries of one call may pass before anything moves.
        float patience = LongestStandstill + 2 * OrvRestAPI.timeOutTime;
        bool isStuck = gameStateManager.standstill > patience && isVersionCheckDone && !isAskingForBattle;
        if (!isStuck && hasToldOfStandstill)
        {
            hasToldOfStandstill = false;
            PopupMessageManager.CloseDialogsByRequestId(StuckMessage);
        }
        else if (isStuck && PopupMessageManager.Open.Count == 0)
        {
            hasToldOfStandstill = true;
            gameStateManager.LogLocks();
            PopupMessageManager.PopupMessage("Word/Error", "Error/LoadingStuck", "Word/Retry", acceptedCallback: ForceReloadGame,
                isRejectOnClose: false, requesterId: StuckMessage, mode: UIDialogGeneric.Mode.Error);
        }
    }

    /// <summary>Reports once for each unbroken wait.</summary>
    void WatchWaiting(bool isWaiting)
    {
        if (isWaiting != m_prevShowPleaseWait)
        {
            (m_prevShowPleaseWait, m_pleaseWaitElapsedTime) = (isWaiting, isWaiting ? 0 : -1);
            return;
        }
        if (m_pleaseWaitElapsedTime < 0)
            return;
        m_pleaseWaitElapsedTime = PopupMessageManager.IsErrorDialogOpen() || gameStateManager.isLoading ? 0 : m_pleaseWaitElapsedTime + Time.Delta;
        float limit = ABTestManager.Current.loadingIconErrorTimeout;
        if (limit <= 0 || m_pleaseWaitElapsedTime <= limit)
            return;
        m_pleaseWaitElapsedTime = -1;
        bool hasRequests = OrvRestAPI.instance is { hasPendingRequest: true };
        if (hasRequests)
            LogSection("Pending API requests", OrvRestAPI.instance!.LogAPICallQueue);
        if (pleaseWaitIds.Count > 0)
            LogSection("Please Wait IDs", static () => pleaseWaitIds.ToList().ForEach(static id => OrvDebug.LogWarning(id)));
        Log.Error($"[MetaManager] PleaseWaitCanvas is shown more than {limit} seconds: API has Pending request? {hasRequests} "
            + $"GameStateManager.isLoading? {gameStateManager.isLoading} Please Wait count: {pleaseWaitIds.Count}");
    }

    static void LogSection(string title, Action lines)
    {
        const string Dashes = "-----------------------";
        OrvDebug.LogWarning($"{Dashes} {title}: ");
        lines();
        OrvDebug.LogWarning(Dashes);
    }
}
