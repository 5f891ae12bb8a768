/*
 * Carries out orders that the server sends over the debugger's own socket namespace.
 * OnDebuggerAction checks the developer's switch, unpacks the action and its value from the
 * packet, and hands both to Perform, a switch over action names. Whatever an order throws is
 * caught there and logged, so a bad one does not end the game. Actions that change account or
 * backend go through StartWithoutAccount, which reloads the game. Logs pass through WithoutTokens
 * before they go out by the chat worker's DEBUG room.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.MetaPopup;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.UI.MetaUI;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Ads;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;
using Values = System.Collections.Generic.Dictionary<string, string>;

namespace Orvane.SocketIO.Debugger;

/// <summary>Lets a developer steer a running game from the server. Without the developer's switch on this device it hears nothing.</summary>
public sealed partial class SocketDebuggerSubWorker : SocketIOSubWorker
{
    public const string EVT_ACTION = "DEBUGGER_ACTION";

    /// <summary>
    /// FakeLoad names the pretended load in both FAKE_LOAD_START and FAKE_LOAD_END; the two must
    /// use the same key for the end to match the start.
    /// </summary>
    const string Tag = "[SocketDebuggerSubWorker]", FakeLoad = "DEBUG_ONLY";

    /// <summary>The server hangs up on a message that is much longer.</summary>
    const int MostLettersOfLog = 6000;

    public override string? GetNamespace() => MetaSettingsData.Settings.clientDebuggerNS;

    public override void OnSocketAuthenticated(Socket socket)
    {
        // Authentication can happen again on the same socket. Without taking the handler off
        // first, each order would then run twice, and a toggle would undo itself.
        socket.Off(EVT_ACTION, OnDebuggerAction);
        socket.On(EVT_ACTION, OnDebuggerAction);
        base.OnSocketAuthenticated(socket);
    }

    public void OnDebuggerAction(Socket? socket, Packet? packet, object?[]? args)
    {
        // Asked for each message and not at connection, so turning the switch takes effect without
        // a new connection.
        if (!Developer.IsOn)
            return;
        if (string.IsNullOrEmpty(packet?.Payload))
        {
            OrvDebug.Log("SocketDebuggerSubWorker Failed to parse payload");
            return;
        }
        try
        {
            // The payload is a JSON array of strings whose second entry is itself JSON, such as
            // ["DEBUGGER_ACTION", "{\"action\":\"LOGCAT\",\"value\":\"true\"}"]. A shorter array
            // or a missing action throws, and ends in the catch below.
            var order = ReadValues(FullSerializerUtil.Deserialize<string[]>(packet.Payload)![1]);
            // The value is looked up only when an action calls for it, so FORCE_RELOAD may come
            // without one, while LOGCAT without one throws.
            Perform(order["action"], () => order["value"]);
            OrvDebug.Log(Tag + " Action Performed ");
        }
        catch (Exception error)
        {
            OrvDebug.Log("[SocketDebugger] With Data: " + packet.Payload);
            CommonUtil.TraceLogError("SocketDebugger", error);
        }
    }

    /// <summary>
    /// Makes the device forget what it has seen and shown, so that prompts and alerts can be tested
    /// again. The keys are plain strings that must equal those used where the values are written; a
    /// key renamed there has to be renamed here too.
    /// </summary>
    public static void ClearSomePlayerPrefs(bool isResetDebugBackend)
    {
        OrvPlayerPrefsUtil.DeleteKey("LastKnownPvpSeasonId");
        OrvPlayerPrefsUtil.DeleteKey("LastKnownPvpArenaTier");
        OrvPlayerPrefsUtil.SetInt("LiveEventNewAlertWatcherLastSeasonId", 0);
        string[] promoters = ["DailyDeal", "AchievementDeal", "FirstTimeBonus", "LoyaltyDeal"];
        string[] keys =
        [
            "CHECK_QUEST_TIME", "MARKET_NEXT_UPDATE", "IAP_PROMOTER", "TOWER_TUTORIAL_T1", "TOWER_TUTORIAL_T2", "TOWER_TUTORIAL_T3",
            "SaveController.SaveAccountID", "ORV_ASSET_BUNDLE_PROMPTED_DOWNLOAD", "POLICY_READ_ACCEPT", "GAME_NEWS_MANAGER_CHECKSUM", "GAME_NEWS_TIMES_SHOWN",
            "LastVisitedMarket_Weekly", "LastVisitedMarket_Monthly",
            .. promoters.SelectMany(static deal => (string[])[$"IAPPromoterExpert{deal}-GAMES-PLAYED", $"IAPPromoterExpert{deal}-SHOWTIME"]),
            "UnitCollectionNewAlertWatcher.shardHash", "UnitCollectionNewAlertWatcher.shardAndGoldHash", "SocialNewAlertWatcherLastCheckTime",
            "StoreNewAlertWatcherHash", "ZARKONA_RATE_US", "ZARKONA_RATE_US_VER", "ZARKONA_RATE_US_ASKED", "ZARKONA_RATE_US_WINS",
            "LiveEventNewAlertWatcherLastViewTime", "LiveEventNewAlertWatcherLastRank", "StoreNewAlertWatcherTreasuryPass", "MetaPopupSpecialOffers_Data",
            "GuildsSubManager.RejectAFKLeaderClaim.gid", "GuildsSubManager.RejectAFKLeaderClaim.rejectAt",
        ];
        foreach (string key in keys)
            Preferences.Shared.Delete(key);
        // The debugger's own action passes false, so a backend that was forced earlier survives
        // the clearing.
        if (isResetDebugBackend)
            Preferences.Shared.Delete("ORV_REST_API_FORCEDBACKEND");
    }

    /// <summary>
    /// Logs the files of a folder first and then calls itself for each folder inside. A missing
    /// folder is reported and ends that branch.
    /// </summary>
    public static void ReportPersistentDataFiles(string dir)
    {
        if (!Directory.Exists(dir))
        {
            OrvDebug.Log($"{Tag}.ReportPersistentDataFiles Dir Does Not Exist: {dir}");
            return;
        }
        foreach (string file in Directory.GetFiles(dir))
            OrvDebug.Log($"{Tag}.ReportPersistentDataFiles File: {file}");
        foreach (string folder in Directory.GetDirectories(dir))
            ReportPersistentDataFiles(folder);
    }

    /// <summary>A log as it may leave the device: without what opens an account or a battle.</summary>
    public static string WithoutTokens(string log)
    {
        // The exact secrets of the known accounts go first, wherever they stand in the log. The
        // pattern afterwards catches values that are only recognisable by the label before them.
        foreach (var account in OrvAuthService.instance?.GetAllAccounts(false).allAccounts ?? [])
            foreach (string? secret in (string?[])[account.cognitoOpenIDToken, account.customID])
                log = string.IsNullOrEmpty(secret) ? log : log.Replace(secret, "***");
        return NamedToken().Replace(log, "***");
    }

    /// <summary>
    /// The lookbehind keeps the label and matches just the value, up to a space, quote, comma or
    /// closing brace: "token": "abc123" becomes "token": "***". Case is ignored and the label may
    /// end a longer word, so accessToken=abc123 is caught as well.
    /// </summary>
    [GeneratedRegex("""(?<=(Completing dungeon|token)"?\s*[:=]\s*"?)[^\s",}]+""", RegexOptions.IgnoreCase)]
    private static partial Regex NamedToken();

    static Values ReadValues(string json) => FullSerializerUtil.Deserialize<Values>(json)!;

    /// <summary>
    /// Reads the same way under any language of the device. Empty, malformed or too large numbers
    /// throw and are logged by OnDebuggerAction.
    /// </summary>
    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Null while there is no MetaManager; the actions that use this then do nothing.
    /// </summary>
    static T? Find<T>() where T : MetaSubManager => MetaManager.instance?.GetSubManager<T>();

    static void Perform(string action, Func<string> value)
    {
        // There is no default case, so an unknown action passes without an error.
        switch (action)
        {
            case "LOGCAT":
                OrvDebug.LogCat(bool.Parse(value()));
                break;
            case "ERROR_REPORT":
                Log.Error("[SocketDebugger].OnDebuggerAction Force Throw Error");
                break;
            case "CHOOSE_ACCOUNT":
                // Null leaves the backend as it is and only drops the current account.
                StartWithoutAccount(backend: null);
                break;
            case "FORCE_RELOAD":
                MetaManager.ForceReloadGame();
                break;
            case "FORCE_BACKEND":
                // Trusted runs before StartWithoutAccount and throws on an address it does not
                // accept, so a refused order leaves account and backend untouched.
                StartWithoutAccount(Trusted(value()));
                break;
            case "CLEAR_FORCE_BACKEND":
                StartWithoutAccount("");
                break;
            case "CLEAR_SOME_PLAYER_PREFS":
                ClearSomePlayerPrefs(false);
                break;
            case "SEND_DEBUG_LOGS":
                // The whole log is cleaned before it is cut. Cutting first could split a secret or
                // part it from its label, and the rest would no longer be recognised.
                string log = WithoutTokens(CrashReporter.instance?.ConstructDebugLog() ?? "");
                // Keeps the end of the log, where the latest lines are: of 7500 letters it starts
                // at 1500, and one of 400 goes whole. The DEBUG room skips the queue of unsent
                // lines and enters no history; an empty log is refused by SendChatMessage.
                ChatSubWorker.GetInstance()?.SendChatMessage(log[Math.Max(0, log.Length - MostLettersOfLog)..], ChatSubWorker.ChatRoomType.DEBUG);
                break;
            case "TEST_LOCAL_NOTIFICATION":
                Find<OrvNotificationsSubManager>()?.SetTestNotifications();
                break;
            case "TOGGLE_MT_LOAD":
                StaticDataService.isUseThreadedLoad = !StaticDataService.isUseThreadedLoad;
                break;
            case "REPORT_TIME":
                OrvDebug.LogFormat("Server Time Now: {0}", ServerTimeSubManager.serverTimeUtc);
                break;
            case "FORCE_TIME_SYNC":
                Find<ServerTimeSubManager>()?.SetDirty();
                break;
            case "GOOGLE_PLAY_BUTTON_CLICK":
                Find<PlatformSocialGooglePlaySubManager>()?.OnButtonClickGooglePlay();
                break;
            case "FAKE_LOAD_START":
                MetaManager.LoadingStart(FakeLoad);
                break;
            case "FAKE_LOAD_END":
                MetaManager.LoadingEnd(FakeLoad);
                break;
            case "DEBUG_POPUP":
                PopupMessageManager.PopupMessage("Test", "Fake Content", "OK");
                break;
            case "OVERLAY_STATUS":
                ReportOverlays();
                break;
            case "BOARD_SETUP":
                // Here the value is once more JSON, an object of strings with x, y and element.
                // tileType may be left out, as it is read with a default; a missing x, y or
                // element throws.
                var tile = ReadValues(value());
                DebugMatchCombatManager.instance?.OnClickTile(new(Number(tile["x"]), Number(tile["y"])),
                    EnumUtil.ParseEnum<TileElement>(tile["element"]), EnumUtil.TryParseEnum<TileType>(tile.GetValueOrDefault("tileType")));
                break;
            case "UNIT_SETUP":
                var unit = ReadValues(value());
                DebugMatchCombatManager.instance?.OnUnitAction(unit["unitAction"], Number(unit["unitIndex"]));
                break;
            case "Rate_Us":
                // Stands in for ten won games, so that the status logged afterwards shows their
                // effect.
                for (int i = 0; i < 10; i++)
                    MetaPopupRateUs.OnWinGame();
                MetaPopupRateUs.LogRateUsStatus();
                break;
            case "ReportAssets":
                ReportPersistentDataFiles(OrvAssetBundle.BundleRootPath);
                break;
            case "VIDEO_CAPTURE_MODE":
                DebugMatchCombatManager.instance?.ToggleVideoCaptureMode();
                break;
            case "Unity_Ads":
                OrvAdsSubManager.instance?.ShowAd(static isEarned => OrvDebug.Log("Watch Ad Result: " + isEarned));
                break;
            case "MEDIATION_DEBUGGER":
                (OrvAdsSubManager.instance?.GetSubWorkerByType(typeof(OrvGoogleAdsSubWorker)) as OrvGoogleAdsSubWorker)?.OpenAdsInspector();
                break;
        }
    }

    /// <summary>The next start hands the account's secrets to this address, so it must be this machine or one of the game's own servers.</summary>
    static string Trusted(string address) => address == "" || Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https"
        && (uri.IsLoopback || OrvRestAPI.backendWeightedPaths.weightedBackends.Any(known => known.url.TrimEnd('/') == address.TrimEnd('/')))
        && new BackendWeightedPaths(address).weightedBackends is [var only] && only.url == address
            ? address : throw new ArgumentException("Not a server of this game: " + address);

    /// <summary>
    /// Drops the current account, forces another backend if one is given, and starts the game
    /// again. The reload has to come last, so that the new start finds the saved accounts and the
    /// chosen backend. Without an auth service the account step is skipped, but the reload still
    /// happens.
    /// </summary>
    static void StartWithoutAccount(string? backend)
    {
        if (OrvAuthService.instance is { } accounts)
        {
            var all = accounts.GetAllAccounts(false);
            all.ClearCur();
            accounts.Save(all, performCloudSave: true);
        }
        // Only null means no change; any other text is passed on as the backend to force.
        if (backend != null)
            OrvRestAPI.DebugForceBackendURL(backend);
        MetaManager.ForceReloadGame();
    }

    static void ReportOverlays()
    {
        // Null, from a missing controller or list, is reported; an empty list simply logs no
        // overlay.
        if (UIOverlayController.instance?.GetAllOpenedOverlays() is not { } overlays)
        {
            OrvDebug.Log("[SocketDebuggerSucWorker].Action: Overlay_status overlays is null");
            return;
        }
        foreach (var overlay in overlays)
            OrvDebug.LogFormat(Tag + " Overlay {0} - {1} - {2}", overlay.id, overlay.GetType().FullName, overlay.openState);
    }
}
