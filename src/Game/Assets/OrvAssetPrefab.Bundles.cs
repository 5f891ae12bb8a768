namespace Orvane;

public sealed partial class OrvAssetPrefab
{
    /// <summary>Whether a bundle's file is on this device. Set by whoever downloads bundles; until then all have shipped with the game.</summary>
    public static Func<string, bool> IsBundleReady { get; set; } = _ => true;
}
