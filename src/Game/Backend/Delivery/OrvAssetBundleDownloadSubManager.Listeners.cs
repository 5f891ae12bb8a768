/*
 * Connects callers that want a bundle with the queues that fetch it. Callers name bundles, while
 * queues and listeners go by file name, so names pass through BundleNameToFileName first. Skins
 * wait in a queue of their own that is not worked off; PrioritizeDownloadBundle moves them to the
 * background queue, from which OnUpdateFileCheck takes them and calls Settle when they are
 * complete. Once the queues are empty, OnUpdateDeleteFileCheck clears away local copies of shipped
 * files.
 */
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Skins;

namespace Orvane.AssetBundle;

/// <summary>Who waits for a file, what is fetched first, and what nobody needs any more.</summary>
public sealed partial class OrvAssetBundleDownloadSubManager
{
    /// <summary>
    /// Keyed by file name, so bundles of one archive share a list: "cars_zip/x.hd" and
    /// "cars_zip/y.hd" both wait under "cars_zip.hd.zip". A list that becomes empty is removed with
    /// its key.
    /// </summary>
    readonly Dictionary<string, List<Action>> bundleDownloadedCallback_ = [];
    /// <summary>
    /// Null until the keys have been collected; empty when all have been handled.
    /// </summary>
    List<string>? downloadInfoDeleteCheck_;

    public void AddDownloadListener(string bundleName, Action doneCallback)
    {
        // Taken out first, so that adding the same callback twice still calls it once.
        RemoveDownloadListener(bundleName, doneCallback);
        if (bundleName == null || doneCallback == null)
        {
            OrvDebug.Log(
                $"[OrvAssetBundleDownloadSubManager].AddDownloadListener {(bundleName == null ? "bundleName is null" : bundleName + " has null callback")}");
            return;
        }
        string file = BundleNameToFileName(bundleName);
        // The callback is dropped, not called, when the file is neither current nor in these two
        // queues. A skin still in the skin queue counts as not needed, so it must be prioritized
        // before anyone can listen for it.
        if (curDownloadEntry?.bundle != file && Find(requiredDownloadQueue, file) == null && Find(backgroundDownloadQueue, file) == null)
        {
            OrvDebug.Log($"[OrvAssetBundleDownloadSubManager].AddDownloadListener {bundleName} Callback not added as download not needed");
            return;
        }
        if (!bundleDownloadedCallback_.TryGetValue(file, out var waiting))
            bundleDownloadedCallback_[file] = waiting = [];
        waiting.Add(doneCallback);
    }

    public void RemoveDownloadListener(string bundleName, Action doneCallback)
    {
        if (bundleName == null || doneCallback == null || !bundleDownloadedCallback_.TryGetValue(BundleNameToFileName(bundleName), out var waiting))
            return;
        // Delegates are equal when target and method are, so a newly made delegate for the same
        // method of the same object is found too.
        int at = waiting.LastIndexOf(doneCallback);
        if (at >= 0)
            waiting.RemoveAt(at);
        if (waiting.Count == 0)
            bundleDownloadedCallback_.Remove(BundleNameToFileName(bundleName));
    }

    /// <summary>The file is here: tells everybody who waits for it, once.</summary>
    void Settle(DownloadQueueEntry entry)
    {
        // The file has passed its check, so the error mark goes; otherwise IsNeedDownload would
        // hash it again in every run.
        if (OrvPatcher.instance?.GetDownloadInfo(entry.GetFullUrlFixed()) is { HasError: true } mended)
        {
            mended.UpdateInfo(hasError: false);
            OrvPatcher.instance.SaveDownloadInfo(mended);
        }
        if (IsDownloaded(entry.bundle))
            Bundles.ForgetOutdated();
        // The list leaves the dictionary before the loop, so callbacks may add or remove listeners
        // without disturbing it. A callback removed by an earlier one in the same round is still
        // called.
        if (!bundleDownloadedCallback_.Remove(entry.bundle, out var waiting))
            return;
        foreach (var callback in waiting)
        {
            // Caught one by one, so that a failing callback does not keep the others from being
            // told.
            try
            {
                callback();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    public void PrioritizeDownloadBundle(string bundleName, int newPriority)
    {
        if (string.IsNullOrEmpty(bundleName))
            return;
        string file = BundleNameToFileName(bundleName);
        if (curDownloadEntry?.bundle == file)
            return;
        // A required file is only reordered within its own queue, which is served before the
        // background one anyway.
        var queue = requiredDownloadQueue;
        if (Find(queue, file) is not { } entry)
        {
            // Must come before the search below: it may have to move the file from the skin queue
            // into the background queue first.
            PrioritizeDownloadSkinHelper(file);
            queue = backgroundDownloadQueue;
            if (Find(queue, file) is not { } later)
            {
                OrvDebug.LogWarning("[OrvAssetBundleDownloadSubManager].PrioritizeDownloadBundle Could not find file to download: " + file);
                return;
            }
            entry = later;
        }
        entry.priority = newPriority;
        queue.Remove(entry);
        // The sort keeps the order of equals, so starting at the front puts the entry before
        // others of its priority. With a at 5, b and c at 0, asking for c at 0 gives a, c, b.
        queue.Insert(0, entry);
        DownloadQueueEntry[] sorted = [.. queue.OrderByDescending(other => other.priority)];
        // The list is refilled in place because the local variable only refers to it; assigning a
        // new list would leave the field unchanged.
        queue.Clear();
        queue.AddRange(sorted);
    }

    /// <summary>A skin's files are wanted together: its own first, then those that share its name, then its effects.</summary>
    void PrioritizeDownloadSkinHelper(string bundleFileName)
    {
        if (Find(skinDownloadQueue, bundleFileName) is not { } wanted)
            return;
        // Taken out before the search by name, which would otherwise match the wanted file itself.
        skinDownloadQueue.Remove(wanted);
        if (!string.IsNullOrEmpty(manifest?.skinIdentifier) && Regex.Match(wanted.bundle, manifest.skinIdentifier) is { Success: true } skin)
            foreach (var entry in skinDownloadQueue.FindAll(entry => entry.bundle.StartsWith(skin.Value, StringComparison.Ordinal)))
                MoveUp(entry);
        // Effects can only be found once the static data is loaded; before that, just the files
        // that share the name move along.
        if (StaticDataLoader.IsDoneLoading() && SkinData.GetSkinDataByAssetBundleName(bundleFileName) is { } data)
            foreach (var effect in (OrvAssetPrefab?[])[.. (data.abilityPrefabs ?? []).Select(ability => ability.prefab), data.sfxPrefab])
                if (effect is { assetType: AssetLoadType.AssetBundle } && Find(skinDownloadQueue, effect.prefabBundleName) is { } entry)
                    MoveUp(entry);
        // Inserted last and therefore first in line. Siblings A and B, then effect E, then this
        // file W, each put at the front, give W, E, B, A.
        backgroundDownloadQueue.Insert(0, wanted);

        void MoveUp(DownloadQueueEntry entry)
        {
            skinDownloadQueue.Remove(entry);
            backgroundDownloadQueue.Insert(0, entry);
        }
    }

    /// <summary>A bundle is missing or cannot be read: its file is checked when it is next looked at, in the next run at the latest.</summary>
    public void TriggerFileChecksOnLoad(string bundleName)
    {
        if (OrvPatcher.instance is { } patcher && patcher.GetDownloadInfo(UrlOf(BundleNameToFileName(bundleName))) is { } info)
        {
            info.UpdateInfo(hasError: true);
            patcher.SaveDownloadInfo(info);
        }
        // The record's mark alone would not be enough: Begin skips the required queue when the
        // set's MD5 is unchanged, unless this preference forces a look.
        SetForceCheckMD5(true);
    }

    /// <summary>When all downloads are done, removes copies of files that the game came with; one file a frame, once a run.</summary>
    void OnUpdateDeleteFileCheck()
    {
        // Tested every frame, so the clean-up pauses when new files are queued and goes on
        // afterwards.
        if (!IsInit() || !IsDoneDownloadingRequired() || !IsDoneDownloadingBackground() || OrvPatcher.instance is not { } patcher)
            return;
        if (downloadInfoDeleteCheck_ == null)
        {
            downloadInfoDeleteCheck_ = [.. patcher.GetAllDownloadInfo().Select(pair => pair.Key)];
            return;
        }
        if (downloadInfoDeleteCheck_.Count == 0)
            return;
        string key = downloadInfoDeleteCheck_[^1];
        // Removed before the work, so a file that cannot be deleted is not tried again in this
        // run.
        downloadInfoDeleteCheck_.RemoveAt(downloadInfoDeleteCheck_.Count - 1);
        // Looked up afresh, because the state may have changed since the keys were collected. Only
        // files complete in their shipped form lose their local copy.
        if (patcher.GetDownloadInfoByRelativeUrl(key) is not { State: DownloadState.DoneStream } info)
            return;
        // Without a recorded path, it is built from the key: "assetbundles/", the platform and a
        // slash are cut off, and the rest is put after the bundle folder.
        string path = info.LocalFile.Length > 0 ? info.LocalFile
            : OrvAssetBundle.BundleRootPath + key.Replace($"assetbundles/{OrvAssetBundle.GetPlatformName()}/", "");
        try
        {
            if (File.Exists(path))
            {
                File.Delete(path);
                OrvDebug.LogFormat("[OrvAssetBundleDownloadSubManager].OnUpdateDeleteFileCheck Delete File: {0} State: {1}", path, info.State);
            }
            // Tested apart from the archive, since the unpacked folder can remain when the archive
            // is gone.
            string folder = ArchiveFile.FolderOf(path);
            if (path.EndsWith(".zip", StringComparison.Ordinal) && Directory.Exists(folder))
            {
                Directory.Delete(folder, recursive: true);
                OrvDebug.LogFormat("[OrvAssetBundleDownloadSubManager].OnUpdateDeleteFileCheck Delete Dir: {0} State: {1}", folder, info.State);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning("[OrvAssetBundleDownloadSubManager].OnUpdateDeleteFileCheck " + error);
        }
    }

    static DownloadQueueEntry? Find(List<DownloadQueueEntry> queue, string? file) => queue.Find(entry => entry.bundle == file);
}
