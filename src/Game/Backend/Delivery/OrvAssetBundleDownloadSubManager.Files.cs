/*
 * Works through the download queues a file at a time, driven once a frame by OnUpdate.
 * OnUpdateFileCheck settles the current entry when the patcher reports it complete, takes the next
 * one and lets Check decide through IsNeedDownload whether it must be fetched. An unfinished entry
 * holds back both queues. Two things are kept from run to run: the preference that forces MD5
 * checks, and the MD5 of the last complete required set, which lets Begin leave the required queue
 * empty.
 */
using System.Diagnostics;
using System.Text;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;

namespace Orvane.AssetBundle;

/// <summary>Takes one file after the other, looks whether it is here, and waits for those that are not.</summary>
public sealed partial class OrvAssetBundleDownloadSubManager
{
    const string RequiredDoneFile = "/RequiredDownloadsLastSuccessMD5.txt";

    /// <summary>
    /// Null until one of the two files has been read, so a failed read is tried again at the next
    /// call.
    /// </summary>
    string? lastSuccessRequiredDownloadsMD5;

    void OnUpdateFileCheck()
    {
        if (manifest == null || OrvPatcher.instance is not { } patcher)
            return;
        // The time is only looked at between files, so hashing one large file can overrun the
        // budget.
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds <= FrameBudget;)
        {
            if (curDownloadEntry is { } current)
            {
                string url = current.GetFullUrlFixed();
                if (!patcher.IsDownloadComplete(url))
                {
                    // A negative count would turn into a huge number in the cast to ulong and
                    // spoil the progress in GetRequiredFilesDownloadedLengthKb.
                    current.downloadedSize = (ulong)Math.Max(0, patcher.GetDownloadInfo(url)?.DownloadedBytes ?? 0);
                    return;
                }
                // Cleared before Settle, so that callbacks already see this file as finished and
                // the IsDone checks no longer count it.
                curDownloadEntry = null;
                Settle(current);
            }
            if (TakeNext() is not { } next)
            {
                EndOfQueues();
                return;
            }
            // The failed entry has already left its queue and is not tried again; the files behind
            // it go on in the next frame.
            if (!Check(patcher, next))
                return;
        }
    }

    DownloadQueueEntry? TakeNext()
    {
        // Chosen anew for each file, so background files only get a turn while no required one is
        // queued.
        var queue = requiredDownloadQueue.Count > 0 ? requiredDownloadQueue : backgroundDownloadQueue;
        if (queue.Count == 0)
            return null;
        var next = queue[0];
        queue.RemoveAt(0);
        return next;
    }

    /// <summary>Makes the file the current one until it is here; false when nothing can be said about it.</summary>
    bool Check(OrvPatcher patcher, DownloadQueueEntry entry)
    {
        string file = entry.bundle;
        // IsNeedDownload is asked first even for archives, because it throws when the checksum is
        // missing; the call below can then rely on having one. The entry becomes current even when
        // nothing is fetched, and the next pass of the loop settles it, often in the same frame.
        try
        {
            // Archives are looked into each time: their files may be loaded and lost one by one.
            if (IsNeedDownload(file, isForceMD5) || file.Contains(".zip", StringComparison.Ordinal))
                patcher.CheckAndDownloadFile(OrvAssetBundle.BackendURLDownload() + file,
                    OrvAssetBundle.BundleRootPath + file, OrvAssetBundle.BundleRootPathStream + file, manifest!.GetAssetBundleCheckSumsCompressed(file), -1);
            curDownloadEntry = entry;
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[OrvAssetBundleDownloadSubManager].OnUpdate Encountered Error While Trying Check IsNeedDownload: {file} ---- {error.Message}");
            // Keeps IsDoneDownloadingRequired false although the queue runs empty, so the
            // incomplete set's MD5 is not saved as done.
            isRequiredDropped |= entry.isRequired;
            MetaManager.AskToRestart("Error/AssetUpdateError");
            return false;
        }
    }

    void EndOfQueues()
    {
        // This runs every frame while both queues are empty; zeroing initTime makes the time
        // appear only once.
        if (initTime > 0)
            OrvDebug.LogWarning($"[OrvAssetBundleDownloadSubManager].Download Time {Time.Real - initTime:0.00}");
        initTime = 0;
        // The forced check has now covered the queues and can be switched off. If
        // SetForceCheckMD5(true) was called during this run, the preference stays for the next
        // one.
        if (isForceMD5 && !isSessionForceMD5)
        {
            SetForceCheckMD5(false);
            isForceMD5 = false;
        }
    }

    /// <exception cref="InvalidOperationException">The manifest does not say what the file must look like.</exception>
    public bool IsNeedDownload(string fileToDownload, bool isCheckMD5)
    {
        string checksum = manifest?.GetAssetBundleCheckSumsCompressed(fileToDownload)
            ?? throw new InvalidOperationException("[OrvAssetBundleDownloadSubManager] Unable to get checksum for " + fileToDownload);
        string local = OrvAssetBundle.BundleRootPath + fileToDownload,
            shipped = OrvAssetBundle.BundleRootPathStream + fileToDownload, url = UrlOf(fileToDownload);
        if (OrvPatcher.instance is not { } patcher)
            return true;
        var info = patcher.GetDownloadInfo(url);
        if (info != null)
        {
            info.UpdateInfo(localFile: local, streamFile: shipped);
            patcher.SaveDownloadInfo(info);
            // A record marked by TriggerFileChecksOnLoad has its file hashed even when the caller
            // did not ask for it.
            isCheckMD5 |= info.HasError;
        }
        else
        {
            info = patcher.CheckFileOnly(url, local, shipped, checksum);
        }
        if (info == null || !OrvPatcher.IsDownloadStateComplete(info.State))
            return true;

        bool isStream = info.State == DownloadState.DoneStream;
        string file = isStream ? shipped : local;
        // Hashing reads the whole file, so it comes last, after the recorded checksum and the
        // file's existence have passed.
        if (!fileToDownload.EndsWith(".zip", StringComparison.Ordinal))
            return info.CheckSum != checksum || !FileUtil.FileExists(file, isStream)
                || isCheckMD5 && !FileUtil.IsMatchCheckSum(file, checksum, isStream, out _);

        // An archive with an outdated checksum can still be good if its unpacked files match the
        // manifest one by one. An archive without such a list counts as broken.
        bool isBroken = info.CheckSum != checksum && !manifest.VerifyZipChecksums(file, true);
        OrvDebug.LogFormat("[OrvAssetBundleDownloadSubManager] IsNeedDownload checking {0} -> {1}", file, isBroken);
        if (!isBroken)
        {
            // Record says A, manifest says B, contents match: the record now says B, and the next
            // call need not verify the contents again.
            info.UpdateInfo(checkSum: checksum);
            patcher.SaveDownloadInfo(info);
        }
        return isBroken;
    }

    public static bool IsForceCheckMD5() => Preferences.Shared.GetInt(ForceKey) > 0;

    public static void SetForceCheckMD5(bool isForce)
    {
        Preferences.Shared.SetInt(ForceKey, isForce ? 1 : 0);
        // Only ever switched on here; turning the preference off leaves the mark of this run
        // standing.
        if (isForce && instance is { } running)
            running.isSessionForceMD5 = true;
    }

    /// <summary>One text for a whole set of files: as long as it stays the same, nothing in the set has changed.</summary>
    public static string CalculateMD5FromDownloadList(List<(string File, string? CheckSum)>? downloadList)
    {
        if (downloadList is not { Count: > 0 })
            return "";
        var text = new StringBuilder();
        // Sorted, so that the manifest's order does not matter: b with 2 and a with 1 give
        // "a:1;b:2;" either way round. The invariant culture keeps the order independent of the
        // device's language.
        foreach (var (file, checksum) in downloadList.OrderBy(pair => pair.File, StringComparer.InvariantCulture))
            text.Append(file).Append(':').Append(checksum).Append(';');
        string md5 = MD5Util.CalculateMD5(Encoding.UTF8.GetBytes(text.ToString()));
        OrvDebug.Log($"[OrvAssetBundleDownloadSubManager].CalculateMD5FromDownloadList MD5: {md5} Source: {text}");
        return md5;
    }

    /// <summary>The set of required files that was last complete on this device, or that the game came with.</summary>
    public string? GetLastCompletedRequiredDownloadsMD5()
    {
        // The copy written on this device wins; the shipped one is read only when that fails.
        if (lastSuccessRequiredDownloadsMD5 == null
            && (FileUtil.TryReadAllBytesFromStream(DataPath.persistentDataPath + RequiredDoneFile, out var bytes)
                || FileUtil.TryReadAllBytesFromStream(OrvAssetBundle.BundleRootPathStream + RequiredDoneFile, out bytes, true)))
            lastSuccessRequiredDownloadsMD5 = Encoding.UTF8.GetString(bytes);
        return lastSuccessRequiredDownloadsMD5;
    }

    public void SaveLastCompletedRequiredDownloadsMD5(string? md5)
    {
        // Without a text, the file of an earlier run stays as it is.
        if (!string.IsNullOrEmpty(md5))
            FileUtil.WriteFile(DataPath.persistentDataPath + RequiredDoneFile, md5);
    }
}
