/*
 * Decides from the saved record and the copies on disk whether a file must be fetched. Check
 * refuses bad or doubled requests, finds or makes the record, and lets FindFile or FindArchive
 * look at the copies. Either of them settles the record as done and returns true, or returns false
 * with a part file that can be continued or with a reset record. Only then, and only when asked to
 * download, does Check hand the record to DownloadSingleFile.
 */
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Networking;

/// <summary>Finds out which sound copy of a file is here, if any.</summary>
public sealed partial class OrvPatcher
{
    /// <summary>Makes sure that the file is here, and downloads it when it is not.</summary>
    /// <param name="persistPath">Where a download belongs.</param>
    /// <param name="streamPath">Where the game's own copy would be.</param>
    /// <param name="numTries">Tries already made; none or less keeps the known count.</param>
    public void CheckAndDownloadFile(string fullUrl, string persistPath, string streamPath, string? checkSum, int numTries) =>
        Check(fullUrl, persistPath, streamPath, checkSum, numTries, true);

    /// <summary>The same without a download: the record tells what is here.</summary>
    public DownloadInfo? CheckFileOnly(string fullUrl, string persistPath, string streamPath, string? checkSum) =>
        Check(fullUrl, persistPath, streamPath, checkSum, -1, false);

    /// <summary>
    /// Null means that the request was refused before any record was touched. Otherwise the record
    /// comes back, and its State tells whether a sound copy was found.
    /// </summary>
    DownloadInfo? Check(string fullUrl, string persistPath, string streamPath, string? checkSum, int numTries, bool isDownload)
    {
        if (string.IsNullOrEmpty(fullUrl))
        {
            Log.Error("[OrvPatcher].CheckAndDownloadFile: NULL url");
            return null;
        }
        if (string.IsNullOrEmpty(persistPath) || string.IsNullOrEmpty(streamPath) || string.IsNullOrEmpty(checkSum))
        {
            Log.Error("[OrvPatcher].CheckAndDownloadFile: Invalid Download request: " + fullUrl);
            return null;
        }
        // Even a mere check is refused while the file is under way. Whoever tries again must first
        // take the old request out of downloadRequests, as Retry and RestartDownloads do, or the
        // new try ends here.
        if (downloadRequests.ContainsByFullPath(fullUrl))
        {
            OrvDebug.LogWarning("[OrvPatcher].CheckAndDownloadFile: Already downloading " + fullUrl);
            return null;
        }
        // A known record gets the new paths but not the new checksum: KeepOrResetPartialFile still
        // has to compare the old one with the one wanted now.
        var info = GetDownloadInfo(fullUrl);
        if (info == null)
            info = new(fullUrl, persistPath, streamPath, checkSum, DownloadState.Downloading);
        else
            info.UpdateInfo(localFile: persistPath, streamFile: streamPath);
        if (numTries > 0)
            info.UpdateInfo(numTries: numTries);
        SaveDownloadInfo(info);

        // The address decides here, but VerifyDownloadedFile goes by the extension of the local
        // path, so an archive needs ".zip" in both.
        bool isHere = fullUrl.Contains(".zip", StringComparison.Ordinal) ? FindArchive(info, checkSum) : FindFile(info, checkSum);
        if (!isHere && isDownload)
        {
            // The old checksum has served its purpose by now. The wanted one must be in place
            // before the download, which is measured against it.
            info.UpdateInfo(checkSum: checkSum);
            DownloadSingleFile(info);
        }
        return info;
    }

    /// <summary>False when the file has to be downloaded.</summary>
    bool FindFile(DownloadInfo info, string checkSum)
    {
        // The game's own copy wins over an equally sound download, which is then deleted. When
        // both paths are the same this step must be skipped, or the deletion would hit the very
        // file just approved.
        if (info.StreamFile != info.LocalFile && IsSound(info.StreamFile, true))
        {
            if (File.Exists(info.LocalFile))
                DeleteSuperfluous(info.LocalFile);
            OrvDebug.Log("[OrvPatcher].CheckAndDownloadSingleFile Streamed: " + info.StreamFile);
            return Settle(info, checkSum, DownloadState.DoneStream);
        }
        if (IsSound(info.LocalFile, false))
        {
            OrvDebug.Log("[OrvPatcher].CheckAndDownloadSingleFile Downloaded: " + info.LocalFile);
            return Settle(info, checkSum, DownloadState.DoneDL);
        }
        KeepOrResetPartialFile(info, checkSum);
        return false;

        bool IsSound(string path, bool isStreamingAsset)
        {
            if (!FileUtil.FileExists(path, isStreamingAsset))
                return false;
            bool isSound = FileUtil.IsMatchCheckSum(path, checkSum, isStreamingAsset, out string found);
            if (!isSound)
                OrvDebug.Log($"[OrvPatcher].CheckAndDownloadSingleFile Checksum: file {found} vs expected {checkSum}");
            return isSound;
        }
    }

    /// <summary>An archive counts by the files unpacked from it. One that is still whole here is unpacked again before another is downloaded.</summary>
    bool FindArchive(DownloadInfo info, string checkSum)
    {
        string? shipped = info.StreamFile != info.LocalFile ? info.StreamFile : null;
        // Files unpacked earlier are looked for first, so that nothing is unpacked while they
        // still match the manifest. Whole archives come next, and a part file last.
        if (IsUnpacked(info.LocalFile))
        {
            OrvDebug.Log("[OrvPatcher].CheckAndDownloadZipFile DoneDL: " + info.LocalFile);
            return Settle(info, checkSum, DownloadState.DoneDL);
        }
        if (shipped != null && IsUnpacked(shipped))
        {
            OrvDebug.Log("[OrvPatcher].CheckAndDownloadZipFile DoneStream: " + shipped);
            return Settle(info, checkSum, DownloadState.DoneStream);
        }
        if (shipped != null && FileUtil.FileExists(shipped, true))
        {
            // A shipped archive with the wrong checksum leaves the local one its chance. One that
            // matches but fails to unpack ends the search, as UnpackAgain has then reset the
            // record.
            if (!FileUtil.IsMatchCheckSum(shipped, checkSum, true, out string found))
                OrvDebug.Log($"[OrvPatcher].CheckAndDownloadZipFile Checksum: file {found} vs expected {checkSum}");
            else
                return UnpackAgain(info, checkSum, true);
        }
        if (FileUtil.FileExists(info.LocalFile) && FileUtil.IsMatchCheckSum(info.LocalFile, checkSum, false, out _))
            return UnpackAgain(info, checkSum, false);
        KeepOrResetPartialFile(info, checkSum);
        return false;
    }

    /// <summary>
    /// Without a manager or a manifest the comparison is null == true, which is false, so the
    /// archive counts as not unpacked.
    /// </summary>
    static bool IsUnpacked(string zipPath) => OrvAssetBundleDownloadSubManager.instance?.manifest?.VerifyZipChecksums(zipPath, false) == true;

    bool UnpackAgain(DownloadInfo info, string checkSum, bool isUseStream)
    {
        // Unpacked files lie among the downloads, wherever the archive came from.
        if (UnzipAndVerify(info.LocalFile, info.StreamFile, isUseStream))
            return Settle(info, checkSum, DownloadState.DoneDL);
        OrvDebug.LogWarning("[OrvPatcher] UnzipAndVerify failed: " + (isUseStream ? info.StreamFile : info.LocalFile));
        Log.Error("[OrvPatcher] UnzipAndVerify from stream failed when it shouldn't. Downloading the zip file");
        info.ResetAndUpdateChecksum();
        return false;
    }

    /// <summary>
    /// The checksum goes in together with the state, so that a done record names the content that
    /// was found. The result is true so that callers can return it directly.
    /// </summary>
    bool Settle(DownloadInfo info, string checkSum, DownloadState state)
    {
        info.UpdateInfo(checkSum: checkSum, state: state);
        SaveDownloadInfo(info);
        return true;
    }

    /// <summary>Only the beginning of the very file that is wanted is worth going on with.</summary>
    void KeepOrResetPartialFile(DownloadInfo info, string checkSum)
    {
        // All four conditions are needed. If the part belongs to checksum A and B is wanted now,
        // going on would ask for the end of B behind the beginning of A.
        var part = new FileInfo(info.PartFile);
        if (part.Exists && info.State == DownloadState.Downloading && info.IsCheckSumMatch(checkSum) && info.IsMatchCurDownloadBytes(part.Length))
            return;
        info.ResetAndUpdateChecksum();
        SaveDownloadInfo(info);
    }

    /// <summary>
    /// A failure is only logged, because the shipped copy has already been found sound and will be
    /// used anyway.
    /// </summary>
    static void DeleteSuperfluous(string file)
    {
        OrvDebug.Log("[OrvPatcher].CheckAndDownloadSingleFile Deleting " + file);
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            CommonUtil.TraceLogError("[OrvPatcher].CheckAndDownloadSingleFile", error);
        }
    }
}
