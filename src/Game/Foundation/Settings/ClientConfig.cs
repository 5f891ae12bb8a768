using Orvane.Util;

namespace Orvane;

/// <summary>
/// What the server says about how this client shall behave; it arrives with the version check.
/// Until then, and for every member that the server leaves out, the values written here hold.
/// </summary>
public sealed class ClientConfig
{
    static ClientConfig config_ = new();

    static ClientConfig() => RestartHelper.AtEveryRestart(static () => config = new());

    public string? env;
    public bool isLogCat;
    public string? initialGameState;
    public bool isBackgroundDownload = true;
    public string? oneSignalAppId;
    public string? facebookAppId;
    public int bugsnagLogCount = 150;
    public string? unityAdsIdIOS;
    public string? unityAdsIdAndroid;
    public short googleAdsMode;
    public string? googleAdsIdIOS;
    public string? googleAdsIdAndroid;
    public string? googleAdsTestDeviceId;
    public short unityAdsMode;
    public short adsWeightUnity = 1;
    public short adsWeightGoogle = 1;
    public short adsWeightAppLovin = 1;
    public short adsWeightIronSource = 1;
    public short applovinMode;
    public short ironsourceMode;
    public string? ironsourceFANTestDeviceId;
    public byte logPlayerLvl;
    public int attWaitTime;
    public byte appsFlyerMode;
    public int appsFlyerAppId;
    public byte firebaseAnalyticsMode;

    /// <summary>Frames that a released asset bundle waits before it is unloaded; a negative value counts as 8.</summary>
    public short assetBundleUnloadBuffer = 8;

    /// <summary>Never none: a reply without a configuration changes nothing.</summary>
    public static ClientConfig config
    {
        get => config_;
        set => config_ = value ?? config_;
    }

    public bool IsEnvironmentLive() => env == "live";

    public bool IsAppsFlyerEnabled() => Has(appsFlyerMode, 1);
    public bool IsAppsFlyerLogEvent() => Has(appsFlyerMode, 1 | 2);
    public bool IsAppsFlyerVerbose() => Has(appsFlyerMode, 1 | 4);
    public bool IsAppsFlyerSandboxMode() => Has(appsFlyerMode, 1 | 8);
    public bool IsAdMobEnabled() => Has(googleAdsMode, 1);
    public bool IsAdMobTest() => Has(googleAdsMode, 1 | 2);
    public bool IsAdMobLDU() => Has(googleAdsMode, 1 | 8);

    // The switches below count even while their service is off.
    public bool IsAppLovinEnabled() => Has(applovinMode, 1);
    public bool IsAppLovinTest() => Has(applovinMode, 2);
    public bool IsAppLovinVerbose() => Has(applovinMode, 4);
    public bool IsIronSourceEnabled() => Has(ironsourceMode, 1);
    public bool IsIronSourceTest() => Has(ironsourceMode, 2);
    public bool IsIronSourceVerbose() => Has(ironsourceMode, 4);
    public bool IsFireBaseAnalyticsEnabled() => Has(firebaseAnalyticsMode, 1);
    public bool IsFireBaseAnalyticsVerbose() => Has(firebaseAnalyticsMode, 2);

    static bool Has(int mode, int bits) => (mode & bits) == bits;
}
