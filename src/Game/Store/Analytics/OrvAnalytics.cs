/*
 * Sends analytics along several ways: REST calls through Report, C# events for listeners in the
 * game, calls to the providers in mmps, and pings over the socket. OnInit starts the providers,
 * sends the device record and notes the player's level; after that OnPlayerDataChanged watches for
 * the level set in the config, and OnUpdateFourFPS keeps the pings going. The static Log methods
 * do nothing while there is no instance. Failed listeners and REST errors end as warnings.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.SocketIO;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;

namespace Orvane.Analytics;

public readonly record struct OrvAnalyticsAdImpression(string guid, string platform, string network, string adunit, string placement, double revenue);

/// <summary>
/// Tells the game's own server of the device, the lessons' steps and watched ads, and about once a minute that the player
/// is still there: that ping is what moves the world while they only look.
/// </summary>
public sealed partial class OrvAnalytics : MetaSubManager
{
    readonly OrvMMPProvider[] mmps = [new OrvMMPProviderAppsFlyer()];
    double nextSessionPingTime;
    int cachedPlayerLevel = -1;

    /// <summary>With the hero's kind and new level.</summary>
    public event Action<string, int>? onUnitLvl;
    public event Action<OrvAnalyticsAdImpression>? onAdView;

    public static OrvAnalytics? instance => MetaManager.instance?.GetSubManager<OrvAnalytics>();

    static OrvMMPProvider[] Providers => instance?.mmps ?? [];

    public static void LogLevel() => Array.ForEach(Providers, static provider => provider.LogLevel());
    public static void LogTutorialComplete(string tutorialName) => Array.ForEach(Providers, static provider => provider.LogTutorialComplete());
    public static void OnLogin(string? id) => Array.ForEach(Providers, provider => provider.OnLogin(id));
    public static void OnATTPrompted() => Array.ForEach(Providers, static provider => provider.OnATTPrompted());

    /// <summary>A computer has none.</summary>
    public static string? GetAdvertisingId() => null;

    public static void LogUnitLevelUp(string? unitUUID)
    {
        if (CurrentPlayer.data?.GetPlayerUnitById(unitUUID) is { } hero)
            Guarded(nameof(LogUnitLevelUp), () => instance?.onUnitLvl?.Invoke(hero.playerUnitId, hero.lvl));
    }

    public void SendDeviceInfo()
    {
        // The make is the first word of the model, so "Acme Phone 5" gives "Acme".
        Dictionary<string, object?> keys = new()
        {
            ["action"] = "deviceInfo",
            ["dModel"] = Device.Model,
            ["dLocale"] = LocalizationTable.CurrentLanguage,
            ["bundleVersion"] = AccountManager.bundleVersion,
            ["dMake"] = Device.Model.Split(' ')[0],
            ["dOS"] = Device.Platform,
            ["dOSVer"] = Device.SystemName,
        };
        // Empty ids are passed over; when no provider has one, the key is left out.
        if (mmps.Select(static provider => provider.GetMMPId()).FirstOrDefault(static id => id != "") is { } known)
            keys["appsFlyerId"] = known;
        Report(nameof(SendDeviceInfo), keys);
    }

    public void ServerAnalyticsEvent(AnalyticsEventTypes eventName, int analyticsValue)
    {
        if (eventName == AnalyticsEventTypes.T3_Arena_End)
            LogTutorialComplete(eventName.ToString());
        Report(nameof(ServerAnalyticsEvent),
            new() { ["action"] = "analyticsEvent", ["eventName"] = eventName.ToString(), ["analyticsValue"] = analyticsValue });
    }

    public void ServerAnalyticsAdView(OrvAnalyticsAdImpression impression)
    {
        // Listeners come first but are guarded, so one that throws does not stop the report to the
        // server.
        Guarded(nameof(ServerAnalyticsAdView), () => onAdView?.Invoke(impression));
        Report(nameof(ServerAnalyticsAdView), new()
        {
            ["action"] = "logAdView",
            ["guid"] = impression.guid,
            ["platform"] = impression.platform,
            ["network"] = impression.network,
            ["revenue"] = impression.revenue,
        });
    }

    public override void OnUpdateFourFPS(MetaManager metaManager)
    {
        if (Time.Now < nextSessionPingTime)
            return;
        metaManager.GetSubManager<SocketIOSubManager>()?.GetWorker<AnalyticsIOSubWorker>()?.SendSessionPing();
        // Between 50 and 70 seconds from now; a draw of 0.5 gives 60. The time moves on even if no
        // socket took the ping, which is then lost.
        nextSessionPingTime = Time.Now + 50 + RandomSource.Shared.Value() * 20;
    }

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        // Has to come before SendDeviceInfo, which asks the providers for their ids.
        Array.ForEach(mmps, static provider => provider.MMPInit());
        SendDeviceInfo();
        cachedPlayerLevel = playerData.teamLvl;
        base.OnInit(metaManager, playerData);
    }

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        // Before OnInit the cached level is -1, and a loaded level would look like a climb.
        if (playerData == null || !IsInit())
            return;
        // Logs the crossing only: with a threshold of 5, going from 4 to 5 or 7 logs, from 5 to 6
        // does not.
        if (cachedPlayerLevel < ClientConfig.config.logPlayerLvl && playerData.teamLvl >= ClientConfig.config.logPlayerLvl)
            LogLevel();
        cachedPlayerLevel = playerData.teamLvl;
    }

    /// <summary>A listener that fails must not break off what the player was doing.</summary>
    static void Guarded(string step, Action tell)
    {
        try
        {
            tell();
        }
        catch (Exception error)
        {
            OrvDebug.LogWarning($"[OrvAnalytics].{step} has error: {error}");
        }
    }

    /// <summary>
    /// Nobody waits for the answer and nothing is sent again; step only names the sender in the
    /// warning.
    /// </summary>
    static void Report(string step, Dictionary<string, object?> keys) => OrvRestAPI.InvokeRestAPI("Analytics", keys, (error, _) =>
    {
        if (!string.IsNullOrEmpty(error))
            OrvDebug.LogWarning($"[OrvAnalytics].{step} has error: {error}");
    });
}
