/*
 * Judges a finished part file and puts it in its place. VerifyDownloadedFile runs as a task
 * started by HandleDownloadDone: a plain file is measured first and then moved, while an archive
 * is moved, unpacked on another thread and judged by its contents. Success marks the record done
 * and takes the request off the list; failure downloads the file afresh or asks the player.
 * UnzipAndVerify does the archive's part in one blocking call, for copies that Check finds.
 */
using System.Collections;
using System.IO.Compression;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Networking;

/// <summary>Makes a file of what has been downloaded, when it is the one that was meant.</summary>
public sealed partial class OrvPatcher
{
    IEnumerator VerifyDownloadedFile(WebRequest request, DownloadInfo info)
    {
        string part = info.PartFile;
        // The checksum is taken of the unpacked content, so this comes first. The result is not
        // looked at: a file that would not unpack stays as it was and is left to the checks below.
        if (request.GetHeader("content-encoding") == "gzip")
        {
            UncompressFile(part);
            OrvDebug.Log("[OrvPatcher].VerifyDownloadedFile GZip Deflate: " + part);
        }
        bool isGood = false;
        string found = "";
        if (Path.GetExtension(info.LocalFile) == ".zip")
        {
            OrvDebug.Log("[OrvPatcher].VerifyDownloadedFile Calling UnzipAndVerifyAsync");
            // The move comes first because Unzip reads the archive from its final path. The
            // archive's own checksum is not taken here, so "found" stays empty in the error
            // message.
            if (TryMove(part, info.LocalFile))
                yield return UnzipAndVerifyAsync(info.LocalFile, info.StreamFile, false, result => isGood = result);
        }
        else
        {
            OrvDebug.Log("[OrvPatcher].VerifyDownloadedFile Calling IsMatchCheckSum");
            // Measured before it is moved, so that a wrong file does not replace what lies at the
            // final path.
            isGood = FileUtil.IsMatchCheckSum(part, info.CheckSum, false, out found) && TryMove(part, info.LocalFile);
        }

        if (isGood)
        {
            OrvDebug.Log("[OrvPatcher].VerifyDownloadedFile Download Complete: " + info.relativeUrl);
            // The count goes back to 0, so that a later download of this file has all its tries
            // again.
            info.UpdateInfo(state: DownloadState.DoneDL, numTries: 0);
            SaveDownloadInfo(info);
            downloadRequests.RemoveByFullPath(info.GetFullUrlFixed());
        }
        else if (info.NumTries >= MAX_TIMEOUT_RETRY)
        {
            Log.Error($"[OrvPatcher].VerifyDownloadedFile {info.relativeUrl} expected: {info.CheckSum} found: {found}");
            AskToRestart("Error/DownloadError", info.GetFullUrlFixed());
        }
        else
        {
            OrvDebug.LogWarning("Download Failed Checksum: " + info.relativeUrl);
            // Wrong content is not worth continuing, so the progress is forgotten. This also takes
            // the request off the list, without which Check would refuse the next try.
            RestartDownloads(info.GetFullUrlFixed());
            CheckAgain(request.Address, info, info.NumTries);
        }
    }

    /// <summary>Unpacks a gzip file in its place; false leaves it as it was.</summary>
    public static bool UncompressFile(string filename)
    {
        // Unpacked under another name and moved over only when complete, so that a broken stream
        // cannot leave half a file under the real one. Both streams are closed before the move.
        string unpacked = filename + "_uzip";
        try
        {
            using (var packed = new GZipStream(File.OpenRead(filename), CompressionMode.Decompress))
            using (var target = File.Create(unpacked))
                packed.CopyTo(target);
            File.Move(unpacked, filename, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            OrvDebug.LogWarning($"[OrvPatcher].UncompressFile {filename}: {error.Message}");
            File.Delete(unpacked);
            return false;
        }
    }

    /// <summary>Unpacks an archive beside the downloaded files; true when all that the server lists of it is there afterwards.</summary>
    /// <param name="isUseStream">The archive came with the game, and stays.</param>
    public static bool UnzipAndVerify(string zipPersistPath, string zipStreamPath, bool isUseStream)
    {
        Unzip(zipPersistPath, zipStreamPath, isUseStream);
        // Unzip reports no failure, so the manifest alone decides. The local path is right for a
        // shipped archive too, since its files are unpacked there.
        return IsUnpacked(zipPersistPath);
    }

    /// <summary>The same on another thread.</summary>
    public static IEnumerator UnzipAndVerifyAsync(string zipPersistPath, string zipStreamPath, bool isUseStream, Action<bool> onDone)
    {
        // Only the unpacking runs on the other thread. The manifest is fetched after it, and
        // without one onDone receives false.
        yield return Task.Run(() => Unzip(zipPersistPath, zipStreamPath, isUseStream));
        bool isGood = false;
        if (OrvAssetBundleDownloadSubManager.instance?.manifest is { } manifest)
            yield return manifest.VerifyZipChecksumsAsync(zipPersistPath, false, result => isGood = result);
        onDone(isGood);
    }

    /// <summary>Whether that went well is for the files' checksums to tell.</summary>
    static void Unzip(string zipPersistPath, string zipStreamPath, bool isUseStream)
    {
        string archive = isUseStream ? zipStreamPath : zipPersistPath, folder = ArchiveFile.FolderOf(zipPersistPath);
        OrvDebug.Log($"[OrvPatcher] Unzipping {archive} to {folder}...");
        try
        {
            ArchiveFile.Unpack(archive, folder);
            // Reached only when unpacking did not throw, so a downloaded archive that failed stays
            // for FindArchive to try again.
            if (!isUseStream)
                File.Delete(archive);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            OrvDebug.LogWarning($"Error Unzipping: {archive}: {error.Message}");
        }
    }

    /// <summary>
    /// False counts like a failed checksum in VerifyDownloadedFile: the file is downloaded again,
    /// or the player is asked.
    /// </summary>
    static bool TryMove(string from, string to)
    {
        try
        {
            Paths.MoveOver(from, to);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning($"[OrvPatcher] {to}: {error.Message}");
            return false;
        }
    }
}
