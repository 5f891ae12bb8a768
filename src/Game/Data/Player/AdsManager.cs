namespace Orvane.Zarkona;

/// <summary>How many ads a player may still watch for a reward.</summary>
public sealed class AdsManager
{
    public int numAds;
    public DateTimeOffset lastRefreshAt;

    /// <summary>A new period starts with the full number, now; what was left of the old one is gone.</summary>
    public void Refresh()
    {
        var rules = MetaSettingsData.Settings;
        if (ServerTime.Now - lastRefreshAt < TimeSpan.FromSeconds(rules.adsCDSec))
            return;
        numAds = Math.Clamp(rules.adsPerRefresh, 0, rules.adsMaxNum);
        lastRefreshAt = ServerTime.Now;
    }

    public bool IsHasAds()
    {
        Refresh();
        return numAds > 0;
    }

    /// <summary>Counts an ad at once; the server's own count follows.</summary>
    public void ClientPredictOnWatchAds()
    {
        Refresh();
        numAds--;
    }

    public TimeSpan GetTimeTillNextAd() => lastRefreshAt.AddSeconds(MetaSettingsData.Settings.adsCDSec) - ServerTime.Now;
}
