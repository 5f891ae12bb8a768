using System.Collections;
using System.Text.Json;
using System.Text.RegularExpressions;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;

namespace Orvane.AssetBundle;

/// <summary>
/// The server's list of the bundle files that belong on this device, with their checksums, and the patterns that say
/// which of them are needed when. File names are relative to the bundle folder.
/// </summary>
public sealed class OrvAssetBundleManifest
{
    /// <summary>Every file that there is, with its MD5, in the order in which they are fetched.</summary>
    public Dictionary<string, string> checksums = [];

    /// <summary>For each archive, named without ".zip" but with a slash, the files in it and their MD5.</summary>
    public Dictionary<string, Dictionary<string, string>> zipChecksums = [];
    public Dictionary<string, int>? filesizesKB;
    public string[] initialRequiredPatterns = [];
    public string[] initialBlackListPatterns = [];
    public string[] ignoreBlackListPatterns = [];
    public string[] initialPriorityPatterns = [];
    public string skinPattern = "";
    public string? skinIdentifier;

    /// <summary>Which files are needed before the lobby, which later, which never, and which only when somebody wears them.</summary>
    public readonly record struct DownloadLists(
        List<string> initialDownloadList, List<string> backgroundDownloadList, List<string> ignoreDownloadList, List<string> skinDownloadList);

    /// <exception cref="JsonException">The text is no manifest, or an incomplete one.</exception>
    public static OrvAssetBundleManifest Read(string json)
    {
        using (var document = JsonDocument.Parse(json))
            foreach (string needed in (ReadOnlySpan<string>)[nameof(checksums), nameof(zipChecksums), nameof(initialRequiredPatterns),
                nameof(initialBlackListPatterns), nameof(ignoreBlackListPatterns), nameof(initialPriorityPatterns), nameof(skinPattern)])
                if (!document.RootElement.TryGetProperty(needed, out var member) || member.ValueKind == JsonValueKind.Null)
                    throw new JsonException($"The manifest lacks {needed}");
        var manifest = FullSerializerUtil.Deserialize<OrvAssetBundleManifest>(json)!;
        manifest.RefuseForeignNames();
        return manifest;
    }

    public string? GetAssetBundleCheckSumsCompressed(string toDownload) =>
        checksums.GetValueOrDefault(toDownload) is { Length: > 0 } found ? found : null;

    public long GetFileSize(string relativeUrl) => filesizesKB?.GetValueOrDefault(relativeUrl) ?? 0;

    /// <summary>Kilobytes of those files that are not here yet.</summary>
    public long GetTotalDownloadSize(IEnumerable<string> downloadList)
    {
        long total = 0;
        foreach (string name in downloadList)
        {
            var record = OrvPatcher.instance?.GetDownloadInfo(OrvAssetBundleDownloadSubManager.UrlOf(name));
            if (record == null || record.CheckSum != GetAssetBundleCheckSumsCompressed(name) || !OrvPatcher.IsDownloadStateComplete(record.State))
                total += GetFileSize(name);
        }
        return total;
    }

    /// <exception cref="ArgumentException">A pattern is no regular expression.</exception>
    public DownloadLists GetDownloadList()
    {
        Regex[] required = Compile(initialRequiredPatterns), ignored = Compile(ignoreBlackListPatterns),
            later = Compile(initialBlackListPatterns), first = Compile(initialPriorityPatterns);
        var skin = new Regex(skinPattern);
        // Only used when a skin is wanted, which is too late to refuse the list.
        _ = new Regex(skinIdentifier ?? "");
        var lists = new DownloadLists([], [], [], []);
        var rest = new List<string>();
        foreach (string name in checksums.Keys)
        {
            var list =
                IsMatch(required, name) ? lists.initialDownloadList :
                IsMatch(ignored, name) ? lists.ignoreDownloadList :
                skin.IsMatch(name) ? lists.skinDownloadList :
                !IsMatch(later, name) ? lists.initialDownloadList :
                IsMatch(first, name) ? lists.backgroundDownloadList : rest;
            list.Add(name);
        }
        lists.backgroundDownloadList.AddRange(rest);
        return lists;

        static Regex[] Compile(string[] patterns) => Array.ConvertAll(patterns, pattern => new Regex(pattern));
        static bool IsMatch(Regex[] patterns, string name) => Array.Exists(patterns, pattern => pattern.IsMatch(name));
    }

    /// <summary>Every file that may lie on the device, those inside archives too.</summary>
    public Dictionary<string, string> GetZipFlattenedHash()
    {
        var all = new Dictionary<string, string>(checksums);
        foreach (var (archive, files) in zipChecksums)
            foreach (var (name, checksum) in files)
                all.TryAdd(archive + name, checksum);
        return all;
    }

    /// <summary>Deletes the files below a bundle folder that the server does not list any more.</summary>
    public void DeleteUnusedFiles(string bundleRootPath) => DeleteUnusedFilesHelper(bundleRootPath, "", GetZipFlattenedHash());

    static void DeleteUnusedFilesHelper(string rootAssetBundleDir, string curAssetBundleDir, Dictionary<string, string> flattenedHash)
    {
        string folder = rootAssetBundleDir + curAssetBundleDir;
        if (!Directory.Exists(folder))
            return;
        try
        {
            foreach (string file in Directory.GetFiles(folder))
            {
                string name = curAssetBundleDir + Path.GetFileName(file);
                // What has been fetched of a file goes on to count as that file.
                if (name.EndsWith(DownloadInfo.PartSuffix, StringComparison.Ordinal))
                    name = name[..^DownloadInfo.PartSuffix.Length];
                if (!flattenedHash.ContainsKey(name) && !flattenedHash.ContainsKey(NameInArchive(name)))
                    File.Delete(file);
            }
            foreach (string below in Directory.GetDirectories(folder))
                DeleteUnusedFilesHelper(rootAssetBundleDir, curAssetBundleDir + Path.GetFileName(below) + "/", flattenedHash);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("[OrvAssetBundle].DeleteUnusedFiles: " + error.Message);
        }
    }

    /// <summary>Archives are unpacked into folders without the variant's name, under which the list has them.</summary>
    static string NameInArchive(string name) =>
        name.Replace("_zip/", name.Contains("_lowres_zip/", StringComparison.Ordinal) ? "_zip.lowres/"
            : $"_zip{OrvAssetBundle.GetVariantAssetBundleNameExtension()}/");

    /// <summary>True when every file of an archive lies unpacked beside it, as the server lists it.</summary>
    /// <param name="okToMissChecksum">An archive that the server does not list is no error, though no match either.</param>
    public bool VerifyZipChecksums(string zipFilename, bool okToMissChecksum) => VerifyZipChecksums(zipFilename, okToMissChecksum, "");

    /// <summary>The same on another thread.</summary>
    public IEnumerator VerifyZipChecksumsAsync(string zipFilename, bool okToMissChecksum, Action<bool>? doneCallback)
    {
        OrvDebug.LogFormat("[OrvAssetBundle].VerifyZipChecksumsAsync {0}, {1}", zipFilename, okToMissChecksum);
        var check = Task.Run(() => VerifyZipChecksums(zipFilename, okToMissChecksum, "-async"));
        yield return check;
        doneCallback?.Invoke(check.IsCompletedSuccessfully && check.Result);
    }

    bool VerifyZipChecksums(string zipFilename, bool okToMissChecksum, string how)
    {
        string path = zipFilename.Replace(".zip", "").Replace(".7z", "");
        bool isStream = zipFilename.Contains(OrvAssetBundle.BundleRootPathStream, StringComparison.Ordinal);
        string zipKey = isStream || zipFilename.Contains(OrvAssetBundle.BundleRootPath, StringComparison.Ordinal)
            ? path.Replace(OrvAssetBundle.BundleRootPath, "").Replace(OrvAssetBundle.BundleRootPathStream, "") + "/"
            : path.Replace(DataPath.persistentDataPath + "/", "").Replace(DataPath.streamingDataPath + "/", "");
        OrvDebug.Log($"[OrvAssetBundle] CheckZipChecksums{how} for {zipKey}...");
        if (!zipChecksums.TryGetValue(zipKey, out var files))
        {
            if (!okToMissChecksum)
                Log.Error("[OrvAssetBundle] Unable to locate checksum: " + zipKey);
            return false;
        }
        string folder = ArchiveFile.FolderOf(path + ".zip");
        foreach (var (name, checksum) in files)
        {
            if (Path.GetExtension(name) == ".manifest" || FileUtil.IsMatchCheckSum(folder + name, checksum, isStream, out string found))
                continue;
            OrvDebug.LogFormat("[OrvAssetBundle] CheckZipChecksums{5} for [STREAM:{0}] {1} -> File {2} checksum {3} doesn't match target checksum {4}",
                isStream, zipKey, name, found, checksum, how);
            return false;
        }
        OrvDebug.Log($"[OrvAssetBundle] CheckZipChecksums{how} for {zipKey} -> OK");
        return true;
    }

    /// <summary>Names are joined to folders in which files are written and deleted: one that leads out of them is none of ours.</summary>
    void RefuseForeignNames()
    {
        Refuse(checksums);
        Refuse(zipChecksums);
        foreach (var files in zipChecksums.Values)
            Refuse(files);

        static void Refuse<T>(Dictionary<string, T> names)
        {
            foreach (string name in names.Keys.Where(name => !OrvAssetBundle.IsBundleFileName(name)).ToArray())
            {
                Log.Error("[OrvAssetBundle] The manifest names a file outside the bundle folder: " + name);
                names.Remove(name);
            }
        }
    }
}
