namespace Orvane;

/// <summary>
/// What the asset layer asks of whoever brings bundle files to this device. Bundles are named as on this device,
/// with their variant's suffix.
/// </summary>
public interface IBundleDelivery
{
    /// <summary>Everything that has to be here before the lobby opens is here.</summary>
    bool IsDoneDownloadingRequired();

    /// <summary>There is such a bundle, here or still to be fetched.</summary>
    bool IsHasAssetBundle(string bundleName);

    /// <summary>The bundle's file is here and sound, whether it was downloaded or came with the game.</summary>
    bool IsAssetBundleReady(string bundleName);

    /// <summary>A sound copy lies among the downloaded files, so that it goes before the one that came with the game.</summary>
    bool IsDownloaded(string bundleName);

    /// <summary>Fetches a bundle before others; a higher number comes first.</summary>
    void PrioritizeDownloadBundle(string bundleName, int newPriority);

    /// <summary>Calls back once when the bundle has arrived. Asked again for the same callback, it is still called once.</summary>
    void AddDownloadListener(string bundleName, Action doneCallback);

    void RemoveDownloadListener(string bundleName, Action doneCallback);

    /// <summary>The bundle's file is missing or could not be read: it is to be checked and fetched anew.</summary>
    void TriggerFileChecksOnLoad(string bundleName);
}

/// <summary>Holds until somebody downloads bundles: all that there are came with the game.</summary>
sealed class ShippedBundles : IBundleDelivery
{
    public bool IsDoneDownloadingRequired() => true;
    public bool IsHasAssetBundle(string bundleName) => OrvAssetBundle.GetBundleLoadPath(bundleName) != null;
    public bool IsAssetBundleReady(string bundleName) => true;
    public bool IsDownloaded(string bundleName) => false;
    public void PrioritizeDownloadBundle(string bundleName, int newPriority) { }
    public void AddDownloadListener(string bundleName, Action doneCallback) { }
    public void RemoveDownloadListener(string bundleName, Action doneCallback) { }
    public void TriggerFileChecksOnLoad(string bundleName) { }
}
