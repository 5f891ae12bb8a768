/*
 * Carries a download from its request to a verified file or another try. DownloadSingleFile lists
 * a tracker in downloadRequests and sends the request; while any are listed, OnUpdate has
 * OnUpdateCheckStreamBreak update them and drop those that stand still. HandleDownloadDone passes
 * a success to VerifyDownloadedFile, and most failures to RetryTimeoutDownload, which goes back
 * through Check. Once the tries reach MAX_TIMEOUT_RETRY, the player is asked first. A request must
 * leave the list before its file is checked again.
 */
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Util;

namespace Orvane.Networking;

/// <summary>Downloads files, and tries again where that may help.</summary>
public sealed partial class OrvPatcher
{
    /// <summary>Seconds for a whole file; what stands still is given up much earlier.</summary>
    const double WholeFileSeconds = 1200;

    void DownloadSingleFile(DownloadInfo info)
    {
        info.UpdateInfo(numTries: info.NumTries + 1);
        if (info.State != DownloadState.Downloading)
        {
            Log.Error($"[OrvPatcher].DownloadSingleFile Should be in Downloading State: {info.relativeUrl} state: {info.State}");
            info.ResetAndUpdateChecksum();
        }
        // Read only after the possible reset above, so that the range asked for fits the record as
        // it is now. With 4000 bytes here the header becomes "bytes=4000-".
        int start = info.DownloadedBytes;
        // Noted before the server has answered: 206 is HTTP's status for a part of a file, 200 for
        // the whole.
        info.UpdateInfo(statusCode: (short)(start > 0 ? 206 : 200));
        SaveDownloadInfo(info);

        string address = info.GetFullUrlDownload(null);
        if (!address.Contains('?'))
            address += "?checksum=" + info.CheckSum;
        var request = new WebRequest(address) { SaveTo = info.PartFile, TotalSeconds = WholeFileSeconds };
        request.SetHeader("AUTHORIZATION", GenerateBasicAuth("buildPass", BuildInfo.Find("password") ?? ""));
        request.SetHeader("RANGE", $"bytes={start}-");
        // The last argument grows with the tries: 5 at the first, 9 at a count of 3, 13 at 5. The
        // handlers get the address rather than the record, because ClearDownloads may put another
        // object in its place.
        var tracker = new RequestUpdateData(info.relativeUrl, request, 2 * info.NumTries + 3)
        {
            ProgressHandler = (_, bytes) => Guard("HandleDownloadProgress", () => HandleDownloadProgress(request, info.relativeUrl, bytes, start)),
            DoneHandler = _ => Guard("HandleDownloadDone", () => HandleDownloadDone(request, info.relativeUrl)),
        };
        // This clock does not run on while nothing is downloaded. After 60 idle seconds the old
        // value would exceed StallSeconds at once, and the player would be asked about a
        // connection that was never tried.
        lastDownloadUpdate = Time.Real;
        // Listed before it is sent, so that OnUpdateCheckStreamBreak also finds a request whose
        // sending failed.
        downloadRequests.AddDownloadRequest(info.GetFullUrlFixed(), tracker);
        OrvDebug.Log("[OrvRestAPI].DownloadSingleFile downloadRangeHeader: " + start);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(info.LocalFile)!);
            request.Send();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidOperationException or UriFormatException)
        {
            // It will stand still, and so be tried again, until the player is asked.
            Log.Error($"[OrvPatcher].DownloadSingleFile {info.relativeUrl}: {error.Message}");
        }
    }

    /// <summary>Ends all downloads in such a way that the next run can go on with them.</summary>
    void Suspend()
    {
        foreach (string path in downloadRequests.GetDownloadRequestsRelativePaths())
        {
            downloadRequests.GetDownloadRequestByRelativePath(path)?.AbortRequest();
            // The length on disk replaces the last reported count, since the next run compares the
            // two and drops a part file that does not fit. The requests are not taken off the list
            // here, which makes SaveWaiting write.
            if (GetDownloadInfoByRelativeUrl(path) is { State: DownloadState.Downloading } info && File.Exists(info.PartFile))
                info.UpdateInfo(downloadedBytes: (int)new FileInfo(info.PartFile).Length);
        }
        SaveWaiting();
    }

    /// <summary>Lets every download report, and gives up those that stand still.</summary>
    void OnUpdateCheckStreamBreak()
    {
        // A copy is needed because the loop removes requests, and a retry adds them. For the same
        // reason each one is looked up again before use.
        foreach (string path in downloadRequests.GetDownloadRequestsRelativePaths().ToArray())
        {
            if (downloadRequests.GetDownloadRequestByRelativePath(path) is not { } tracker)
                continue;
            tracker.Update();
            if (!tracker.IsShouldAbort())
                continue;
            OrvDebug.Log("[OrvRestAPI].TooLongWithoutUpdate: " + path);
            downloadRequests.RemoveByRelativePath(path);
            OrvDebug.Log($"[OrvPatcher].OnUpdateCheckStreamBreak Abort {path} success: {tracker.AbortRequest()}");
            // Without a record there are no paths or checksum to try again with, so only a reload
            // of the game is left.
            if (GetDownloadInfoByRelativeUrl(path) is not { } info)
            {
                OrvDebug.Log("[OrvPatcher].OnUpdateCheckStreamBreak Could not get downloadinfo, restarting: " + path);
                MetaManager.ForceReloadGame();
                return;
            }
            OrvDebug.Log("[OrvPatcher].OnUpdateCheckStreamBreak Restarting Download: " + info.relativeUrl);
            RetryTimeoutDownload(tracker.request?.Address, info);
        }
    }

    void HandleDownloadProgress(WebRequest request, string relativeUrl, long bytes, int start)
    {
        lastDownloadUpdate = Time.Real;
        GameStateManager.NoteProgress();
        // With a start of 4000 and 1000 bytes received, status 206 gives 5000 and status 200 gives
        // 1000.
        var info = RecordOf(relativeUrl);
        // A server that does not know ranges sends the file from its start.
        info.UpdateInfo(downloadedBytes: (int)bytes + (request.Status == 206 ? start : 0));
        // A negative length means not known yet. Once it is filled in, later reports skip both the
        // header and the save.
        if (info.DownloadLength < 0 && int.TryParse(request.GetHeader("Content-Length"), out int length))
        {
            info.UpdateInfo(downloadLength: length);
            SaveDownloadInfo(info);
        }
        OrvDebug.LogFormat("[OrvPatcher].HandleDownloadProgress: {0} Time: {1} Downloaded: {2}", request.Address, lastDownloadUpdate, bytes);
    }

    void HandleDownloadDone(WebRequest request, string relativeUrl)
    {
        var info = RecordOf(relativeUrl);
        OrvDebug.Log("[OrvPatcher].HandleDownloadDone on " + info.relativeUrl);
        // An answer without errors is not yet the right file. The request stays listed until
        // VerifyDownloadedFile has judged it, which keeps a second download of the same file out.
        if (!request.HasHttpError && !request.HasNetworkError)
        {
            OrvRestAPI.backendWeightedPaths.OnSuccess(request.Address);
            StartTask(VerifyDownloadedFile(request, info));
            return;
        }
        OrvDebug.LogWarningFormat("[OrvPatcher] HandleDownloadDone ({0}) has error: {1} code: {2}", request.Address, request.Error, request.Status);
        // Trying again would not make room, so the tries are not consulted and the player is asked
        // at once.
        if (request.Error == WebRequest.DiskFull)
        {
            SendErrorPopup(ErrorType.DiskFull, info.GetFullUrlFixed());
            return;
        }
        // There is nothing behind what we have, and yet it never passed for the file.
        if (request.Status == 416)
            info.ResetAndUpdateChecksum();
        if (info.NumTries < MAX_TIMEOUT_RETRY)
        {
            OrvDebug.Log("[OrvPatcher] HandleDownloadDone (AutoRetry): " + request.Address);
            RetryTimeoutDownload(request.Address, info);
            return;
        }
        OrvDebug.Log("[OrvPatcher] HandleDownloadDone (MaxRetry): " + request.Address);
        // RestartDownloads has to come before CheckAgain, as the finished request is still listed
        // and Check would refuse the file. The -1 makes Check leave the count alone.
        Ask(request.Status == 401 ? "Build Pass Mismatch, Please Update" : "Error/PleaseCheckConnection", () =>
        {
            info.UpdateInfo(downloadedBytes: 0, downloadLength: -1, numTries: 1);
            SaveDownloadInfo(info);
            RestartDownloads(info.GetFullUrlFixed());
            CheckAgain(request.Address, info, -1);
        });
    }

    void RetryTimeoutDownload(string? prevUrl, DownloadInfo info)
    {
        OrvRestAPI.backendWeightedPaths.OnTimeout(prevUrl);
        // DownloadSingleFile counts as well, so a failed try costs two. If nothing else changes
        // the count, a file starting from 0 is sent at 1, 3 and 5, and after that third failure
        // the player is asked.
        info.UpdateInfo(numTries: info.NumTries + 1);
        info.UpdateChecksum();
        if (info.NumTries < MAX_TIMEOUT_RETRY)
        {
            Retry(info.NumTries);
            return;
        }
        OrvDebug.LogWarning("[OrvRestAPI] Multiple Timeouts or Abort on: " + info.LocalFile);
        Ask("Error/DownloadTimeout", () => Retry(0));

        void Retry(int numTries)
        {
            downloadRequests.RemoveByFullPath(info.GetFullUrlFixed());
            CheckAgain(prevUrl, info, numTries);
        }
    }

    /// <summary>Checks and downloads a known file once more, rather not from the server of the given address.</summary>
    void CheckAgain(string? avoidUrl, DownloadInfo info, int numTries) =>
        CheckAndDownloadFile(info.GetFullUrlDownload(avoidUrl), info.LocalFile, info.StreamFile, info.CheckSum, numTries);

    /// <summary>
    /// Inside the two request handlers, Guard turns this exception into a reload of the game.
    /// </summary>
    DownloadInfo RecordOf(string relativeUrl) =>
        GetDownloadInfoByRelativeUrl(relativeUrl) ?? throw new InvalidOperationException("downloadInfo is null, bad state");

    /// <summary>A download whose bookkeeping is broken can only start over, with the whole game.</summary>
    static void Guard(string handler, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            CommonUtil.TraceLogError("[OrvPatcher]." + handler, error);
            MetaManager.ForceReloadGame();
        }
    }
}
