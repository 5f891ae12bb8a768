using Orvane.Zarkona;

namespace Orvane;

/// <summary>What the player's set of tunables says about loading.</summary>
static class AssetSettings
{
    /// <summary>None until the static data has been read.</summary>
    public static ClientData? Current => StaticDataService.GetInstance<ABClientDataModel>().IsModelLoaded() ? ABTestManager.Current : null;
}
