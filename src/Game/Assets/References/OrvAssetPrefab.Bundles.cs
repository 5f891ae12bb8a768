namespace Orvane;

public sealed partial class OrvAssetPrefab
{
    /// <summary>Whether a bundle's file is on this device.</summary>
    public static Func<string, bool> IsBundleReady { get; set; } = static bundle => OrvAssetBundle.bundleDownloader.IsAssetBundleReady(bundle);
}
