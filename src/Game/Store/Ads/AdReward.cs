using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Ads;

/// <summary>What the screens that offer something for an ad have in common.</summary>
public static class AdReward
{
    /// <summary>Only hurrying a chest is rationed.</summary>
    public static bool HasAdsLeft => CurrentPlayer.data?.ads?.IsHasAds() == true;

    /// <summary>Ticked off for those whose pass spares them the ad.</summary>
    public static Sprite? Sign => Look.Thing(LootData.isCanSkipAds() ? "AdNotNeeded" : "Ad");

    /// <summary>What a button says that costs an ad.</summary>
    public static string Term => LootData.isCanSkipAds() ? "Ad/Take" : "Store/Watch";

    public static bool IsOfferedFor(int chestSlot) => OrvAdsSubManager.IsOnOffer && CurrentPlayer.data?.chestUnlocks?.IsCanWatchAdToSpeedUp(chestSlot) == true;

    /// <summary>Shows an ad, and says so when nothing came of it.</summary>
    public static void Earn(Action earned, Action? missed = null) => OrvAdsSubManager.Watch(isEarned =>
    {
        if (!isEarned)
            UIUtil.AddFloatingText("Word/Error");
        (isEarned ? earned : missed)?.Invoke();
    });
}
