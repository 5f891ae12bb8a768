using System.Collections;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Hotfix;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// The way from the first frame to the first game state: server, version, account and data, bundles, logic. Each step takes
/// its lock before the last one lets go, so the loading screen never drops; each that fails ends in a dialog that starts over.
/// </summary>
public sealed partial class MetaManager
{
    const string LoginLock = "CHECK_VERSION_AND_LOGIN", BundleLock = "ASSET_BUNDLE", LogicLock = "HOTFIX_LOADER", LevelLock = "LOAD_NEXT_LEVEL";
    const double VersionCheckInterval = 3600, VersionCheckPatience = 180;

    /// <summary>Off, it only drives what it is given: for those who show or test a part of the game by itself.</summary>
    public bool startsGame;

    double m_nextVersionCheckTime = -1, loadStartTime;
    bool hasStartUpFailed;

    /// <summary>The first version check has been answered, well or badly.</summary>
    public static event Action? onInitialVersionCheckDone;

    public event Action? onLoggedIn;

    /// <summary>The program that the game runs in, if it has anything to get ready.</summary>
    public static IGameHost? host { get; set; }

    public AccountManager? accountManager { get; set; }

    public bool isVersionCheckDone { get; private set; }

    public bool isPlayerLoggedIn => accountManager?.isLoggedIn ?? false;

    public void OnLoggedIn() => onLoggedIn?.Invoke();

    /// <summary>Asks again whether this build may play, once an hour at most. The message would end a battle, so the lobby asks after it.</summary>
    public void VersionCheck()
    {
        if (!isVersionCheckDone || m_nextVersionCheckTime >= Time.Real || gameStateManager.nextGameState == GameState.Battle)
            return;
        m_nextVersionCheckTime = Time.Real + VersionCheckInterval;
        AccountManager.CheckVersion((error, updateURL) =>
        {
            // A battle has begun meanwhile: the lobby asks again.
            if (gameStateManager.nextGameState == GameState.Battle)
                m_nextVersionCheckTime = -1;
            else if (error == "MAINTAIN")
                AskToRestart("Error/ServerMaintenance");
            else if (updateURL != null)
                OrvRestAPI.ShowUpdateMsg(updateURL);
        });
    }

    /// <summary>The server was away, and another version may have taken its place.</summary>
    public void VersionCheckAnew()
    {
        m_nextVersionCheckTime = -1;
        VersionCheck();
    }

    /// <summary>Whether a lesson takes the place of the first game state.</summary>
    public bool HandleTutorialLoadLevels(bool isFromAccSelector)
    {
        MetaTutorialManager.GetTutorialNameAndState(out string? chain, out string? chainState);
        if (chain != MetaSettingsData.Settings.initialTutorialChain || chainState != "Game"
            || !isFromAccSelector && gameStateManager.GetInitGameState(false) == GameState.ChooseAccount)
            return gameStateManager.HandleTutorialLoadLevels(isFromAccSelector);
        MetaTutorialManager.instance!.StartTutorialGame();
        gameStateManager.GetInitGameState(true);
        return true;
    }

    void PrepareStartUp()
    {
        ExporterUtil.SetIsExporter(false);
        accountManager = new() { onLoggedIn = OnLoggedIn };
        // The answer holds for the run, whatever threshold the server names later.
        OrvAssetBundle.IsLowMemory();
        foreach (var service in ServiceOrder.Create())
            AddSubManager(service);
    }

    IEnumerator WaitForLoadToComplete()
    {
        loadStartTime = Time.Real;
        OrvDebug.Log($"[MetaManager.WaitForLoadComplete] Begin at {Device.Clock.GetLocalNow():o}");
        LoadingStart(LoginLock);
        Device.MaySleep = false;
        foreach (var step in (Func<IEnumerator>[])[WaitForHost, CheckFirstVersion, LogIn, LoadBundles, LoadLogic, EnterFirstState])
        {
            for (var work = step(); Advance(work);)
                yield return work.Current;
            if (hasStartUpFailed)
                yield break;
        }
    }

    bool Advance(IEnumerator step)
    {
        try
        {
            return step.MoveNext();
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
            if (isPlayerLoggedIn || !isVersionCheckDone)
                GiveUp("Error/StartFailed");
            else
                AskToRestart("Error/Login");
            hasStartUpFailed = true;
            return false;
        }
    }

    IEnumerator WaitForHost()
    {
        if (host?.GetReady() is not { } ready)
            yield break;
        yield return Wait.Until(() => ready.IsCompleted);
        if (ready.IsCompletedSuccessfully)
            yield break;
        var cause = ready.Exception?.InnerException;
        Log.Error("[MetaManager] The host is not ready: " + cause);
        GiveUp(host.Explain(cause));
    }

    IEnumerator CheckFirstVersion()
    {
        string? verCheckErr = null;
        m_nextVersionCheckTime = Time.Real + VersionCheckInterval;
        LogStep("Pre CheckVersion");
        AccountManager.CheckVersion((error, updateURL) => verCheckErr = OnFirstVersionChecked(error, updateURL));
        LogStep("Wait for version check");
        double deadline = Time.Real + VersionCheckPatience;
        yield return Wait.Until(() => isVersionCheckDone || verCheckErr != null || Time.Real > deadline);
        hasStartUpFailed = !isVersionCheckDone;
        if (isVersionCheckDone)
        {
            LogStep("Version check done");
        }
        else if (verCheckErr != null)
        {
            Log.Error("[MetaManager].WaitForLoadToComplete Had Version Check Error: " + verCheckErr);
        }
        else
        {
            Log.Error("[MetaManager] Connection Timeout checking version and cloud init");
            AskToRestart("Error/ConnectionTimeoutVersion");
        }
    }

    /// <summary>Tells the player what there is to tell, and returns the error that ends the start, if any.</summary>
    string? OnFirstVersionChecked(string? error, string? updateURL)
    {
        if (!OrvRestAPI.IsValidErr(error))
        {
            isVersionCheckDone = true;
            gameStateManager.SetVersionCheckDone();
        }
        else if (updateURL != null)
        {
            OrvRestAPI.ShowUpdateMsg(updateURL);
        }
        else
        {
            AskToRestart(error == "MAINTAIN" ? "Error/ServerMaintenance" : OrvRestApiUtil.TermOfRefusal(error) ?? "Error/VersionCheck");
        }
        onInitialVersionCheckDone?.Invoke();
        LogStep("CheckVersion Done");
        return isVersionCheckDone || error == "MAINTAIN" ? null : error;
    }

    IEnumerator LogIn()
    {
        bool isAccountManagerLoaded = false;
        accountManager!.StartAccountLoad(true, () => isAccountManagerLoaded = true);
        yield return Wait.Until(() => isAccountManagerLoaded && StaticDataLoader.IsDoneLoading());
        if (DataManager.instance?.playerData is not { } player)
        {
            GiveUp("Error/CannotLoadPlayer");
            yield break;
        }
        LogStep("Player logged in");
        Analytics.OrvAnalytics.OnLogin(player.id);
        OrvRestAPI.instance!.InitOrvLock(player.uid);
        foreach (var service in subManagers)
        {
            // The lobby can do without any service but the two that it waits for.
            if (!Try(service, (it, manager) => it.Initialize(manager, player), "Initialize")
                && service is OrvAssetBundleDownloadSubManager or PlayerTeamSubManager)
                GiveUp("Error/StartFailed");
        }
    }

    IEnumerator LoadBundles()
    {
        LogStep("Asset load started");
        OrvAssetBundle.Init();
        HandOver(LoginLock, BundleLock);
        yield return Wait.Until(OrvAssetBundleDownloadSubManager.instance!.IsDoneDownloadingRequired);
    }

    IEnumerator LoadLogic()
    {
        HandOver(BundleLock, LogicLock);
        var logic = HotfixLoader.instance;
        logic.Load(true);
        yield return Wait.Until(() => logic.IsLoaded || logic.Failure != null);
        if (logic.Failure != null)
            GiveUp("Error/LogicDamaged");
    }

    IEnumerator EnterFirstState()
    {
        HandOver(LogicLock, LevelLock);
        LogStep("All load complete");
        OrvDebug.Log("----- LOAD COMPLETE ------");
        yield return Wait.Until(() => GetSubManager<PlayerTeamSubManager>()!.IsInit() && MayTell());
        TellNews();
        yield return Wait.Until(static () => !PopupMessageManager.IsPressDue());
        if (!HandleTutorialLoadLevels(false))
        {
            if (SaveController.isLoading)
                Log.Error("[MetaManager] WaitForLoadToComplete has no scene to load and is not loading save");
            else
                gameStateManager.InitGameState();
        }
        Device.MaySleep = true;
        LoadingEnd(LevelLock);
        gameStateManager.OnMetaManagerInitComplete();
        LoadingScreenManager.instance?.InitialLoadingDone();
        yield return Wait.Until(() => !gameStateManager.isLoading && MayTell());
        // What only showed as the lobby was loaded.
        if (Bundles.IsAnyLacking())
            Tell("Error/InstallationDamaged");
        TellNews();
    }

    /// <summary>News would be lost unread behind a message that starts the game over, or once it does.</summary>
    static bool MayTell() => !PopupMessageManager.IsPressDue() && !Scenes.IsClosed;

    /// <summary>What the player has to know before anything of it is played away.</summary>
    static void TellNews()
    {
        if (Paths.Unwritable is { } folder)
            Tell(new("Error/Makeshift", (object?[])[folder]));
        Paths.Unwritable = null;
        while (host?.TakeNews() is { } news)
            Tell(news);
        while (DamagedFiles.TryTake(out var loss))
            Tell(new(loss.What == DamagedFiles.Loss.Secret ? "Recovery/Account" : "Recovery/Settings", (object?[])[loss.KeptAt]));
    }

    static void Tell(StringParamLoc news) => PopupMessageManager.PopupMessage("Word/BeforeYouPlay", news, "Word/Ok", isBinding: true);

    static void HandOver(string from, string to)
    {
        LoadingStart(to);
        LoadingEnd(from);
    }

    void LogStep(string step) => OrvDebug.Log($"[MetaManager.WaitForLoadComplete] {step}, Time = {Time.Real - loadStartTime}");

    void GiveUp(StringParamLoc advice)
    {
        if (!hasStartUpFailed)
            AskToRestart(advice, "Word/Retry", "Word/Error");
        hasStartUpFailed = true;
    }
}
