using Orvane.Engine;

namespace Orvane;

/// <summary>
/// The one place where the game loads assets out of bundles. Each loaded asset has a count of users; a bundle none of
/// whose assets has a user is closed some frames later.
/// </summary>
public sealed partial class OrvAssetBundle : Component
{
    public delegate void LoadingDelegate();

    public static OrvAssetBundle? instance { get; private set; }

    /// <summary>A bundle has been loaded. Texts wait for it while their font's bundle is missing.</summary>
    public static event LoadingDelegate? onLoadingDone { add { } remove { } }

    /// <summary>Who brings bundles to this device.</summary>
    public static IBundleDelivery bundleDownloader { get; set; } = new ShippedBundles();

    public void Init() { }
}
