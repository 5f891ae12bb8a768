using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.MetaPopup;

namespace Orvane.Zarkona.Ads;

/// <summary>
/// Shows one rewarded ad at a time, from a network drawn by weight, with the game's own sound off. The reward is the
/// caller's business: it hears once whether that was earned.
/// </summary>
public sealed class OrvAdsSubManager(IAdNetwork direct, IAdNetwork mediated) : MetaSubManager
{
    const string ShowingLock = "ShowingAds";

    readonly OrvAdsSubWorker[] subWorkers = [new OrvUnityAdsSubWorker(direct), new OrvGoogleAdsSubWorker(mediated)];

    public OrvAdsSubManager() : this(new PosterNetwork()) { }

    OrvAdsSubManager(IAdNetwork both) : this(both, both) { }

    public static OrvAdsSubManager? instance => MetaManager.instance?.GetSubManager<OrvAdsSubManager>();

    /// <summary>An ad is ready, or the player needs none.</summary>
    public static bool IsOnOffer => LootData.isCanSkipAds() || instance?.IsReady() == true;

    /// <summary><see cref="ShowAd"/>, also where there is no such service.</summary>
    public static void Watch(Action<bool> doneCallback)
    {
        if (instance is { } ads)
            ads.ShowAd(doneCallback);
        else
            doneCallback(LootData.isCanSkipAds());
    }

    public bool IsReady() => Array.Exists(subWorkers, static worker => worker.IsAdReady());

    public bool IsCanSkipAds() => LootData.isCanSkipAds();

    public OrvAdsSubWorker? GetSubWorkerByType(Type type) => Array.Find(subWorkers, worker => worker.GetType() == type);

    /// <summary>May call back before it returns.</summary>
    public void ShowAd(Action<bool> doneCallback)
    {
        if (IsCanSkipAds() || HasOngoingApi() || Draw() is not { } worker)
        {
            doneCallback(IsCanSkipAds());
            return;
        }
        NumApiCallsInc(ShowingLock);
        AudioManagerMeta.SetMusicMute(true, false);
        AudioManagerMeta.SetSfxMute(true, false);
        worker.ShowAd(isEarned =>
        {
            NumApiCallsDec(ShowingLock, 1);
            AudioManagerMeta.RestoreSoundSettings();
            doneCallback(isEarned);
        });
    }

    public override void OnUpdate(MetaManager metaManager, PlayerData? playerData)
    {
        base.OnUpdate(metaManager, playerData);
        if (IsInit())
            Array.ForEach(subWorkers, static worker => worker.OnUpdate());
    }

    public override void OnUpdateFourFPS(MetaManager metaManager) => Array.ForEach(subWorkers, static worker => worker.OnUpdateFourFPS());

    public override void OnApplicationPause() => Array.ForEach(subWorkers, static worker => worker.OnApplicationPause(true));

    public override void OnApplicationResume() => Array.ForEach(subWorkers, static worker => worker.OnApplicationPause(false));

    public override void OnDestroy()
    {
        base.OnDestroy();
        Array.ForEach(subWorkers, static worker => worker.OnDestroy());
    }

    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) =>
        base.IsReadyToInit(metaManager, playerData) && playerData!.tosAcceptAt != null && MetaPopupAppleATT.IsATTAsked();

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        Array.ForEach(subWorkers, static worker => worker.OnInit());
        base.OnInit(metaManager, playerData);
    }

    /// <summary>The first that is ready has one lot more than its weight, so that it serves even without any.</summary>
    OrvAdsSubWorker? Draw()
    {
        var ready = Array.FindAll(subWorkers, static worker => worker.IsAdReady());
        int lot = RandomSource.Shared.Range(0, Math.Max(0, ready.Sum(static worker => worker.GetWeight())) + 1);
        return Array.Find(ready, worker => (lot -= worker.GetWeight()) < 1);
    }
}
