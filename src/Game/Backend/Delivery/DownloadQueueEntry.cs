namespace Orvane.AssetBundle;

/// <summary>A bundle file that waits for its turn, or is on its way.</summary>
public sealed class DownloadQueueEntry(string relativeUrl, int priority, bool isRequired)
{
    /// <summary>Higher comes earlier.</summary>
    public int priority = priority;

    /// <summary>The file's name as the manifest has it.</summary>
    public readonly string bundle = relativeUrl;

    public readonly bool isRequired = isRequired;

    public ulong downloadedSize;

    /// <summary>The address that the file's download record is found by.</summary>
    public string GetFullUrlFixed() => OrvAssetBundleDownloadSubManager.UrlOf(bundle);
}
