/*
 * Runs the start-up load as three parts that finish in any order: game data, account and player
 * data. StartAccountLoad resets the flags, takes the lock and starts the static data loader and
 * the login. Each part sets its flag and calls OnLoadingEnd, which goes on only when all three are
 * set and the lock is held. Player data is requested before a known account's login is answered,
 * so it may have to be fetched a second time. The end raises the events, releases the lock and
 * calls the waiting caller back.
 */
using Orvane;
using Orvane.Util;
using Orvane.Engine;
using Orvane.Zarkona;

/// <summary>
/// Brings a player into the game: the account, the player's data and the game's data, side by side. Beside that it makes
/// the few calls that concern the whole account.
/// </summary>
public sealed partial class AccountManager
{
    public delegate void OnLoadingStartHandler();
    public delegate void OnLoadingEndHandler();
    public delegate void OnLoggedInEvent();

    const string LoadLock = "ACCOUNT_MANAGER";

    /// <summary>
    /// Also marks a load as under way: StartAccountLoad throws while it is set, and OnLoadingEnd
    /// clears it.
    /// </summary>
    Action? loadingDoneCallback;
    bool isStaticDataLoaded;
    bool isAccountLoaded;
    bool isPlayerDataLoaded;
    /// <summary>
    /// Set when the early request brought no data, so that OnLoadingEnd asks again once the login
    /// has succeeded.
    /// </summary>
    bool isNeedAuthenticatedPlayerDataLoad;

    /// <summary>
    /// Restarts clear the instance, so code that runs before the next construction finds null and
    /// not the old manager.
    /// </summary>
    static AccountManager() => RestartHelper.AtEveryRestart(static () => Instance = null);

    public AccountManager()
    {
        if (Instance != null)
            OrvDebug.Log("Overriding AccountManager. Must be in reload process");
        Instance = this;
    }

    public static AccountManager? Instance { get; private set; }

    /// <summary>The build's version.</summary>
    public static string bundleVersion => field is { Length: > 0 } ? field : field = BuildInfo.Get(BuildInfo.Version);

    public event OnLoadingStartHandler? onLoadingStart;
    public event OnLoadingEndHandler? onLoadingEnd;

    /// <summary>Called once, when the player comes in, and then forgotten.</summary>
    public OnLoggedInEvent? onLoggedIn;

    public bool isLoggedIn { get; private set; }

    public bool IsStaticDataLoaded() => isStaticDataLoaded;

    /// <summary>A desktop has no such sign-in, so it always fails.</summary>
    public static void LoginToGameCenter() => OrvDebug.Log("==iOS GC authenticate Failed");

    /// <summary>Asks whether this build may still play; an error may come with the address of an update.</summary>
    public static void CheckVersion(Action<string?, string?> doneCallback) =>
        OrvRestAPI.InitCheckBundle(bundleVersion, OrvAssetBundle.GetPlatformName(), doneCallback);

    /// <param name="isLoadStaticData">Whether to wait for the game's data, which is looked after in any case.</param>
    /// <exception cref="InvalidOperationException">A load is under way.</exception>
    public void StartAccountLoad(bool isLoadStaticData, Action doneCallback)
    {
        OrvDebug.Log("Login start");
        if (loadingDoneCallback != null)
            throw new InvalidOperationException("AccountManager.StartAccountLoad: loadingDoneCallback is not null, you'll override it");
        loadingDoneCallback = doneCallback;
        // Otherwise the flag keeps its value: data loaded earlier goes on counting, but if none
        // was ever loaded, the end still waits for it.
        if (isLoadStaticData)
            isStaticDataLoaded = false;
        isAccountLoaded = isPlayerDataLoaded = isNeedAuthenticatedPlayerDataLoad = false;
        onLoadingStart?.Invoke();
        // The lock must be taken before the requests start, because OnLoadingEnd ignores any part
        // that reports without it.
        MetaManager.LoadingStart(LoadLock);
        OrvDebug.Log("Loading static data");
        var loader = StaticDataLoader.instance ?? throw new InvalidOperationException("Nobody loads the game's data");
        // Set before Load, so that a loader that finishes at once still reports here.
        loader.onLoadAllComplete = OnStaticDataLoaded;
        loader.Load();
        LogInOrCreate();
    }

    void LogInOrCreate()
    {
        var accounts = OrvAuthService.instance ?? throw new InvalidOperationException("Nobody looks after the accounts");
        accounts.Init();
        if (accounts.GetAllAccounts(false).GetCur() is { } current)
        {
            // Not knowing yet whether the old token still counts: if so, the data is here sooner.
            FetchPlayerData(isFirstLoad: false);
            accounts.Login(current.accountID, current.customID, error => OnLoginAnswered(accounts, current, error));
            return;
        }
        // A new account is built in steps: a token, the account made with it, then its choice as
        // the current one. Only then is player data requested, as RequestPlayerData sends the
        // current account's ID.
        accounts.RequestNewAccountToken(token => accounts.RequestNewAuthAccount(token, account =>
        {
            if (account == null)
            {
                Log.Error("Failed to Create new account");
                OrvRestAPI.ShowErrorMessageAndForceReload(false, "Error/LoginCreateAccLater");
                return;
            }
            OrvDebug.Log("New Account: " + account.accountID);
            accounts.SetCurAccount(account.accountID);
            FetchPlayerData(isFirstLoad: true);
            OnAccountLoaded();
        }));
    }

    void OnLoginAnswered(OrvAuthService accounts, OrvAuthService.OrvAuth account, string? error)
    {
        // Looked up again because the account may have been removed while the login was under way.
        bool isKnown = accounts.GetAccount(account.accountID) != null;
        // Tested before the general cases, since this error calls for dropping the stored choice
        // and not for a message. With no current account saved, LogInOrCreate takes the path for a
        // new one.
        if (error?.Contains("ERR_BAD_ACCOUNT_MUST_RESET") == true)
        {
            Log.Error("!! Critical !! [AccountManager] is asking to reset player account");
            if (isKnown)
            {
                Log.Error("!! Critical !! [AccountManager] reseting: " + account.accountID);
                var all = accounts.GetAllAccounts(false);
                all.ClearCur();
                accounts.Save(all, true);
            }
            MetaManager.ForceReloadGame();
        }
        else if (!OrvRestAPI.IsValidErr(error) && isKnown)
        {
            OrvDebug.Log("Login Success: " + account.accountID);
            OnAccountLoaded();
        }
        else
        {
            // Reached by any other error, and by a login without error whose account is no longer
            // known. The account flag stays unset, so the load does not finish from here.
            MetaManager.AskToRestart("Error/ServerMaintenance", mode: UIDialogGeneric.Mode.Alert);
        }
    }

    /// <summary>
    /// The flag tells how to take a reply without data. Errors and unreadable records return
    /// without reporting this part as loaded.
    /// </summary>
    void FetchPlayerData(bool isFirstLoad) => RequestPlayerData((error, reply) =>
    {
        if (OrvRestAPI.IsValidErr(error))
        {
            OrvRestAPI.HandleTypicalErrors(error);
            return;
        }
        string? data = Reply.Text(reply, "playerData");
        if (data == null && isFirstLoad)
            Log.Error("[CRITICAL] The server has no playerData");
        // For a known account, missing data is passed on as false, which leads to a second request
        // after the login. With isFirstLoad it counts as success, so that the request is not
        // repeated without end.
        if (data == null || ReplacePlayerData(data))
            OnLoadPlayerData(data != null || isFirstLoad);
    });

    /// <summary>
    /// The ID is read at the moment of the call, so the current account has to be set beforehand.
    /// </summary>
    static void RequestPlayerData(Action<string?, Dictionary<string, object?>?> doneCallback) =>
        OrvRestAPI.InvokeRestAPI("GetPlayerData", new() { ["playerID"] = OrvAuthService.instance?.GetCurAccountID() }, doneCallback);

    void OnAccountLoaded()
    {
        isAccountLoaded = true;
        OrvDebug.Log("OnLoadingEnd from OnAccountLoaded");
        OnLoadingEnd();
    }

    void OnStaticDataLoaded()
    {
        isStaticDataLoaded = true;
        OrvDebug.Log("Loading End From OnStaticDataLoaded");
        OnLoadingEnd();
    }

    void OnLoadPlayerData(bool isSuccess)
    {
        isPlayerDataLoaded = true;
        if (!isSuccess)
            isNeedAuthenticatedPlayerDataLoad = true;
        OrvDebug.Log("Loading End From OnLoadPlayerData");
        OnLoadingEnd();
    }

    /// <summary>Ends the load once all three parts are there, in whatever order they came.</summary>
    void OnLoadingEnd()
    {
        // The lock is part of the test because parts can also report after the load has ended, and
        // those must not end it twice.
        if (!isStaticDataLoaded || !isAccountLoaded || !isPlayerDataLoaded || !MetaManager.HasLock(LoadLock))
            return;
        if (isNeedAuthenticatedPlayerDataLoad)
        {
            // Both flags are cleared before the new request: one so that it is made once, the
            // other so that the end waits for its reply. Passing true for isFirstLoad keeps a
            // second empty reply from asking again.
            isNeedAuthenticatedPlayerDataLoad = isPlayerDataLoaded = false;
            FetchPlayerData(isFirstLoad: true);
            return;
        }
        bool wasLoggedIn = isLoggedIn;
        // The load can end without a player: if there is still no data, this is false, yet the
        // caller is called back.
        isLoggedIn = DataManager.instance?.playerData != null;
        try
        {
            // Only the change from logged out to logged in runs the handlers; loading again while
            // logged in leaves them waiting.
            if (isLoggedIn && !wasLoggedIn)
            {
                var waiting = onLoggedIn;
                // Cleared before the call, so that a handler added meanwhile is kept for the next
                // time.
                onLoggedIn = null;
                waiting?.Invoke();
            }
        }
        finally
        {
            // In a finally block, so that a handler that throws cannot leave the game locked. The
            // lock goes first, and listeners and the caller then find it released.
            MetaManager.LoadingEnd(LoadLock);
            onLoadingEnd?.Invoke();
            var done = loadingDoneCallback;
            // Cleared before it is called, so that the callback may itself start another load.
            loadingDoneCallback = null;
            done?.Invoke();
        }
    }

    /// <summary>False when the record cannot be read: the old one stays, and the player is asked to start over.</summary>
    static bool ReplacePlayerData(string json)
    {
        try
        {
            // Needs a DataManager to be there. Only JSON errors are turned into false; others pass
            // to the caller.
            DataManager.instance!.LoadPlayerData(json);
            OrvDebug.Log("Player data loaded");
            return true;
        }
        catch (System.Text.Json.JsonException error)
        {
            // Walks down the inner exceptions, as the outer message alone may not tell which value
            // failed.
            for (Exception? cause = error; cause != null; cause = cause.InnerException)
                OrvDebug.LogWarning("Exception: " + cause.Message);
            Log.Error("[CRITICAL] Failed to deserialize playerData");
            OrvRestAPI.ShowErrorMessageAndForceReload(false, "Error/CannotLoadPlayer");
            return false;
        }
    }
}
