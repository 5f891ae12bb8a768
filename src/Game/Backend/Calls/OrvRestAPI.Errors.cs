using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;

namespace Orvane;

/// <summary>What the game does about errors that every screen treats alike.</summary>
public sealed partial class OrvRestAPI
{
    const string QueueLocked = "QUEUE_IN_LOCK_MODE";
    const string ErrorLock = "ORV_REST_ERR_HANDLE";

    /// <summary>Reloads spent on errors that nobody knows. It outlives the reloads, so that they come to an end.</summary>
    public static int autoReloadTimes;

    /// <summary>Whether the server never got to judge a call, so that sending it again later may well succeed.</summary>
    public static bool IsPassingError(string error) => error.Contains(QueueLocked) || OrvRestApiUtil.isInternetProblem(error);

    /// <summary>Shows the fitting message or starts the game over; false when the caller has to see to the error.</summary>
    /// <param name="isHandleAll">Also errors that nobody knows: the game starts over by itself, up to
    /// <paramref name="maxAutoRetries"/> times a run. Then the callback has its turn, or the player gets to read of it.</param>
    /// <param name="isHandleLoading">Keeps the loading screen up while the message is open.</param>
    public static bool HandleTypicalErrors(string? error, bool isHandleAll = true, bool isHandleLoading = false, string suffixMsg = "",
        int maxAutoRetries = 3, Action<string>? customErrorCallback = null)
    {
        if (string.IsNullOrEmpty(error))
            return true;
        bool isConflict = OrvRestApiUtil.isConditionalCheckFailedException(error);
        if (isConflict)
            OrvDebug.Log(error);
        Log.Error(isConflict ? "Conditional Update Error" : error);

        bool Reload(string term, string suffix)
        {
            ShowErrorMessageAndForceReload(isHandleLoading, suffix.Length == 0 ? term : (string)(StringParamLoc)term + suffix);
            return true;
        }

        if (error.Contains("SERVER_MAINTENANCE"))
            return Reload("Error/ServerMaintenance", suffixMsg);
        if (error.Contains(QueueLocked))
        {
            Log.Error("[OrvRestAPI] Queue is locked: " + error);
            PopupMessageManager.PopupMessage("Error/ConnectionError", (string)(StringParamLoc)"Error/LockedQueue" + suffixMsg,
                "Word/Ok", mode: UIDialogGeneric.Mode.Error);
            return true;
        }
        if (OrvRestApiUtil.isNoSuchHostKnown(error))
        {
            Log.Error($"[OrvRestAPI] No Such Host is Known: {error} Auto Restarting");
            MetaManager.ForceReloadGame();
            return true;
        }
        if (OrvRestApiUtil.isNoConnection(error) || OrvRestApiUtil.isNoRouteToHost(error))
            return Reload("Error/NoInternet", suffixMsg);
        if (OrvRestApiUtil.isCognitoTokenError(error))
            return Reload("Error/Login", suffixMsg);
        if (isConflict)
            return Reload("Error/ConditionalUpdateError", suffixMsg);
        if (OrvRestApiUtil.isBuildPassMismatch(error))
            return Reload("Build Pass Mismatch, Please Update", "");
        if (OrvRestApiUtil.TermOfRefusal(error) is { } refusal)
            return Reload(refusal, "");
        if (!isHandleAll)
            return false;
        // A new try would cost the player their battle, or what they have yet to read.
        var states = GameStateManager.instance;
        bool isInBattle = states?.GetGameState() == GameState.Battle || states?.nextGameState == GameState.Battle;
        if (!isInBattle && !PopupMessageManager.IsPressDue() && autoReloadTimes < maxAutoRetries)
        {
            autoReloadTimes++;
            MetaManager.ForceReloadGame();
            return true;
        }
        if (customErrorCallback == null)
            return Reload("Error/Misunderstanding", suffixMsg);
        customErrorCallback(error);
        return true;
    }

    /// <summary>The same as <see cref="MetaManager.AskToRestart"/>, which may keep the loading screen up meanwhile.</summary>
    public static void ShowErrorMessageAndForceReload(bool isHandleLoading, StringParamLoc message)
    {
        if (isHandleLoading)
            MetaManager.LoadingStart(ErrorLock);
        MetaManager.AskToRestart(message, before: isHandleLoading ? static () => MetaManager.LoadingEnd(ErrorLock) : null);
    }
}
