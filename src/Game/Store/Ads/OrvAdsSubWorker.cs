/*
 * Gives two ad networks one shape, so that OrvAdsSubManager can draw between them by readiness and
 * weight. OnInit decides whether a worker may serve, IsAdReady also asks the network, and ShowAd
 * keeps the caller's callback in doneCallback until the network reports. Answer then empties the
 * field and tells the caller true for a finished ad, false for a skipped or failed one. OnDestroy
 * drops a waiting caller without an answer.
 */
using Orvane.Analytics;
using Orvane.Engine;

namespace Orvane.Zarkona.Ads;

/// <summary>Speaks to one ad network. At most one caller waits for it.</summary>
public abstract class OrvAdsSubWorker
{
    /// <summary>Runs once, in the next frame.</summary>
    public Action? onUpdate;

    protected Action<bool>? doneCallback;

    public virtual void OnInit() { }
    public virtual void OnDestroy() { }
    /// <summary>
    /// A share, not a percentage: with 3 and 1 both ready, OrvAdsSubManager.Draw gives the first
    /// worker four lots of five.
    /// </summary>
    public abstract short GetWeight();
    /// <summary>
    /// False by default, so Draw passes over a worker that does not say when it is ready.
    /// </summary>
    public virtual bool IsAdReady() => false;
    public virtual void ShowAd(Action<bool> doneCallback) => throw new InvalidOperationException("OrvAdsSubWorker must override ShowAd");
    public virtual void OnUpdateFourFPS() { }
    public virtual void OnApplicationPause(bool isPause) { }

    public virtual void OnUpdate()
    {
        (var once, onUpdate) = (onUpdate, null);
        // The field is already empty here, so an action may set onUpdate for the next frame, and
        // one that throws is not run again.
        try
        {
            once?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error("[OrvAdsSubWorker].OnUpdate: " + error);
        }
    }

    protected void Answer(bool isEarned)
    {
        (var waiting, doneCallback) = (doneCallback, null);
        // Emptied before the call: a callback may start the next ad at once without losing its own
        // place, and a second report finds nobody.
        waiting?.Invoke(isEarned);
    }
}

/// <summary>The network that is asked directly, for its one placement.</summary>
public sealed class OrvUnityAdsSubWorker(IAdNetwork network) : OrvAdsSubWorker
{
    public const string PLACEMENT_ID = "rewardedVideo";

    bool isStarted;

    static bool IsEnabled => ClientConfig.config is { unityAdsMode: >= 1, unityAdsIdAndroid.Length: > 0 };

    public override short GetWeight() => ClientConfig.config.adsWeightUnity;

    public override void OnInit()
    {
        // Keeps the setting as it was at the start. IsAdReady asks IsEnabled again, so switching
        // ads off works at once, while switching them on needs another OnInit.
        if (!(isStarted = IsEnabled))
            return;
        OrvDebug.Log("[OrvUnityAdsSubWorker].OnInit Initializing with gameId: " + ClientConfig.config.unityAdsIdAndroid);
        OnUnityAdsReady(PLACEMENT_ID);
    }

    public override void OnDestroy() => (isStarted, doneCallback) = (false, null);

    public override bool IsAdReady() => IsEnabled && isStarted && network.IsReady;

    public override void ShowAd(Action<bool> doneCallback)
    {
        OrvDebug.Log("[OrvUnityAdsSubWorker].ShowAd " + PLACEMENT_ID);
        // Whoever still waits hears false before the new caller takes the place.
        Answer(false);
        // Has to be stored before Show, because the network may answer before it returns.
        this.doneCallback = doneCallback;
        OnUnityAdsDidStart(PLACEMENT_ID);
        network.Show(result => OnUnityAdsDidFinish(PLACEMENT_ID, result));
    }

    public void OnUnityAdsReady(string placementId) => OrvDebug.Log("[OrvUnityAdsSubWorker].OnUnityAdsReady " + placementId);

    /// <summary>Ends the ad too: nothing else would, and the game would stay mute.</summary>
    public void OnUnityAdsDidError(string message)
    {
        Log.Error("[OrvUnityAdsSubWorker].OnUnityAdsDidError " + message);
        Answer(false);
    }

    public void OnUnityAdsDidStart(string placementId) => OrvDebug.Log("[OrvUnityAdsSubWorker].OnUnityAdsDidStart " + placementId);

    public void OnUnityAdsDidFinish(string placementId, ShowResult result)
    {
        OrvDebug.Log($"[OrvUnityAdsSubWorker].OnUnityAdsDidFinish {placementId} - {result}");
        Answer(result == ShowResult.Finished);
    }
}

/// <summary>The network that mediates others. Each of its ads is loaded, shown once, and reported when it has earned its reward.</summary>
public sealed class OrvGoogleAdsSubWorker(IAdNetwork network) : OrvAdsSubWorker
{
    public const string AD_UNIT_ID_TEST = "poster-test", Platform = "AdMob";

    const string Tag = "[OrvGoogleAdsSubWorker]";

    bool isLoaded;

    public override short GetWeight() => ClientConfig.config.adsWeightGoogle;

    public string? GetAdId() => ClientConfig.config.IsAdMobTest() ? AD_UNIT_ID_TEST : ClientConfig.config.googleAdsIdAndroid;

    public override void OnInit() => CreateAndLoadRewardedAd();

    public override void OnDestroy() => (isLoaded, doneCallback) = (false, null);

    public override bool IsAdReady() => ClientConfig.config.IsAdMobEnabled() && isLoaded && network.IsReady;

    public override void ShowAd(Action<bool> doneCallback)
    {
        // Refuses the new caller without touching one who may still be waiting.
        if (!IsAdReady())
        {
            doneCallback(false);
            return;
        }
        Answer(false);
        this.doneCallback = doneCallback;
        OrvDebug.Log(Tag + ".HandleRewardedAdOpening");
        network.Show(OnEnded);
    }

    public void CreateAndLoadRewardedAd()
    {
        // The assignment is meant: isLoaded follows the setting, and nothing is fetched here.
        if (isLoaded = ClientConfig.config.IsAdMobEnabled())
            OrvDebug.Log($"{Tag}.CreateAndLoadRewardedAd with AD_UNIT_ID: {GetAdId()}");
    }

    /// <summary>Posters have nothing to inspect.</summary>
    public void OpenAdsInspector() => OrvDebug.Log(Tag + " Opened Ads Inspector. Error: ");

    void OnEnded(ShowResult result)
    {
        OrvDebug.Log(Tag + (result == ShowResult.Failed ? ".HandleRewardedAdFailedToShow" : ".HandleRewardedAdClosed"));
        // Comes before Answer, so a callback that asks for the next ad finds isLoaded renewed.
        CreateAndLoadRewardedAd();
        Answer(result == ShowResult.Finished);
        if (result == ShowResult.Finished)
            OrvAnalytics.instance?.ServerAnalyticsAdView(new(Guid.NewGuid().ToString(), Platform, Platform, Platform, Platform, 0));
    }
}
