using System.Globalization;
using Orvane.MetaPopup;
using Orvane.Zarkona;

namespace Orvane.Analytics;

/// <summary>
/// Keeps a diary of levels, gold, gems and lessons on the device. It is off until the player has accepted the terms and
/// the client's configuration switches it on.
/// </summary>
public sealed class OrvFirebaseAnalyticsSubManager : MetaSubManager
{
    const string Tag = "[OrvFirebaseAnalyticsSubManager]";

    readonly EventDiary diary = new("events");
    readonly HashSet<string> cachedTutorialsCompleted = [];
    int cachedPlayerLevel = -1, cachedGold = -1, cachedGems = -1;

    public static void DebugLog(string msg)
    {
        if (ClientConfig.config.IsFireBaseAnalyticsVerbose())
            OrvDebug.Log(msg);
    }

    public override void OnStart()
    {
        StopListening();
        OrvAnalytics.instance?.onUnitLvl += LogLevelUpUnit;
        OrvAnalytics.instance?.onAdView += LogAdImpression;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        StopListening();
    }

    public void LogLogin() => LogFirebaseEvent("login", ("method", "Default"));
    public void LogLevel(int newLvl) => LogFirebaseEvent("unlock_achievement", ("achievement_id", $"Level_{newLvl}"));
    public void LogGoldChanged(int goldDelta) => LogCurrency("Gold", goldDelta);
    public void LogGemsChanged(int gemsDelta) => LogCurrency("Gems", gemsDelta);
    public void LogTutorialCompleted(string tutorialId) => LogFirebaseEvent("tutorial_complete", ("content", tutorialId));
    public void LogLevelUpUnit(string unitTemplateId, int newLvl) => LogFirebaseEvent("level_up", ("character", unitTemplateId), ("level", newLvl));

    public void LogAdImpression(OrvAnalyticsAdImpression impression)
    {
        if (impression.platform != Zarkona.Ads.OrvGoogleAdsSubWorker.Platform)
            LogFirebaseEvent("ad_impression", ("ad_platform", impression.platform), ("ad_source", impression.network), ("ad_unit_name", impression.adunit),
                ("ad_format", impression.placement), ("value", impression.revenue), ("currency", "USD"));
    }

    public void LogFirebaseEvent(string eventName, params (string, object?)[] parameters)
    {
        // Every version check may switch it off again.
        bool isOn = diary.IsOn && ClientConfig.config.IsFireBaseAnalyticsEnabled();
        if (isOn)
            diary.Write(eventName, parameters);
        DebugLog($"{Tag}.LogFirebaseEvent {eventName} {(isOn ? "Logged" : "FirebaseAnalytics Disabled")}");
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) => ClientConfig.config.IsFireBaseAnalyticsEnabled()
        && base.IsReadyToInit(metaManager, playerData) && playerData!.tosAcceptAt != null && MetaPopupAppleATT.IsATTAsked();

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        base.OnInit(metaManager, playerData);
        diary.UserId = playerData.uid.ToString(CultureInfo.InvariantCulture);
        (cachedPlayerLevel, cachedGold, cachedGems) = Counts(playerData);
        cachedTutorialsCompleted.Clear();
        cachedTutorialsCompleted.UnionWith(playerData.tutorialState?.done ?? []);
        if (diary.IsOn)
            return;
        diary.IsOn = true;
        LogLogin();
    }

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        // Another player's numbers are no change.
        if (playerData == null || !IsInit())
            return;
        var (level, gold, gems) = Counts(playerData);
        if (level != cachedPlayerLevel)
            LogLevel(level);
        if (gold != cachedGold)
            LogGoldChanged(gold - cachedGold);
        if (gems != cachedGems)
            LogGemsChanged(gems - cachedGems);
        (cachedPlayerLevel, cachedGold, cachedGems) = (level, gold, gems);
        foreach (string lesson in (playerData.tutorialState?.done ?? []).Where(cachedTutorialsCompleted.Add))
            LogTutorialCompleted(lesson);
    }

    static (int, int, int) Counts(PlayerData player) => (player.teamLvl, player.GetResourceCount(SpecType.GOLD), player.GetResourceCount(SpecType.GEMS));

    void LogCurrency(string name, int delta) =>
        LogFirebaseEvent(delta > 0 ? "earn_virtual_currency" : "spend_virtual_currency", ("virtual_currency_name", name), ("value", Math.Abs(delta)));

    void StopListening()
    {
        OrvAnalytics.instance?.onUnitLvl -= LogLevelUpUnit;
        OrvAnalytics.instance?.onAdView -= LogAdImpression;
    }
}
