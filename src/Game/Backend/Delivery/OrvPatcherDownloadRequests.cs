/*
 * Indexes request data by relative path; the methods that take a full address first convert it
 * with OrvPatcher.GetRelativeURL, so both forms reach the same entry.
 */
namespace Orvane.Networking;

/// <summary>The downloads under way, by their files' addresses below the server's.</summary>
public sealed class OrvPatcherDownloadRequests
{
    readonly Dictionary<string, RequestUpdateData> relativePathToRequests = [];

    public int Count => relativePathToRequests.Count;

    /// <summary>
    /// A live view, not a snapshot: later changes show in it, and adding a request while
    /// enumerating it throws.
    /// </summary>
    public IReadOnlyCollection<string> GetDownloadRequestsRelativePaths() => relativePathToRequests.Keys;

    public RequestUpdateData? GetDownloadRequestByRelativePath(string path) => relativePathToRequests.GetValueOrDefault(path);

    public RequestUpdateData? GetDownloadRequestByFullPath(string fullPath) => GetDownloadRequestByRelativePath(OrvPatcher.GetRelativeURL(fullPath));

    public bool ContainsByFullPath(string fullPath) => relativePathToRequests.ContainsKey(OrvPatcher.GetRelativeURL(fullPath));

    /// <summary>
    /// A second request for the same relative path replaces the first.
    /// </summary>
    public void AddDownloadRequest(string fullURL, RequestUpdateData request) => relativePathToRequests[OrvPatcher.GetRelativeURL(fullURL)] = request;

    public void RemoveByRelativePath(string path) => relativePathToRequests.Remove(path);

    public void RemoveByFullPath(string fullPath) => RemoveByRelativePath(OrvPatcher.GetRelativeURL(fullPath));
}
