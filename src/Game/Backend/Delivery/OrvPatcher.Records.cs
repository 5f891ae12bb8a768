/*
 * Keeps one record for each file under its relative address, so that a change of server still
 * finds it. Lookups try the device table first and then the shipped one, whose record is taken
 * over into the device table. Both tables are read on first use and stay in memory.
 * SaveDownloadInfo changes memory and sets a time for writing, which OnUpdate waits for;
 * SaveWaiting does not wait, for when the game pauses or ends.
 */
using System.Text;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Networking;

/// <summary>What is known about every file, kept in "down_info.json" between runs.</summary>
public sealed partial class OrvPatcher
{
    DownloadInfoDict? downloads, streamingAssetsDownloads;
    /// <summary>
    /// Infinity means that no write is waiting, since the clock in OnUpdate never reaches it.
    /// </summary>
    double nextSaveDownloadInfoTime = double.PositiveInfinity;

    static string DeviceTable => DataPath.persistentDataPath + "/down_info.json";

    /// <summary>An address below the server's, whichever server the full one names.</summary>
    public static string GetRelativeURL(string fullUrl) =>
        string.IsNullOrEmpty(fullUrl) ? fullUrl : OrvRestAPI.backendWeightedPaths.GetRelativePath(fullUrl).TrimStart('/');

    public static bool IsDownloadStateComplete(DownloadState state) => state is DownloadState.DoneDL or DownloadState.DoneStream;

    public DownloadInfoDict GetAllDownloadInfo() => downloads ??= ReadDeviceTable();

    /// <summary>What the game came with; only read.</summary>
    public DownloadInfoDict GetStreamingAssetsDownloadInfos() => streamingAssetsDownloads ??= ReadShippedTable();

    public DownloadInfo? GetDownloadInfo(string fullUrl) => GetDownloadInfoByRelativeUrl(GetRelativeURL(fullUrl));

    public DownloadInfo? GetDownloadInfoByRelativeUrl(string relativeUrl)
    {
        var known = GetAllDownloadInfo();
        // Taking a shipped record over does not plan a write by itself; that is left to the next
        // SaveDownloadInfo. Null comes back when neither table knows the address.
        if (!known.TryGetValue(relativeUrl, out var info) && GetStreamingAssetsDownloadInfos().TryGetValue(relativeUrl, out info))
            known.Add(relativeUrl, info);
        return info;
    }

    /// <summary>Keeps a record. Changes made shortly after each other are written together.</summary>
    public void SaveDownloadInfo(DownloadInfo info)
    {
        GetAllDownloadInfo()[info.relativeUrl] = info;
        // A time already set is not moved, so steady changes cannot put off the write. A change at
        // 100.0 that draws 1.1 is written at 101.1, together with another made at 100.6.
        if (info.TakeUpdated() && double.IsPositiveInfinity(nextSaveDownloadInfoTime))
            nextSaveDownloadInfoTime = Time.Real + RandomSource.Shared.Range(0.75f, 1.25f);
    }

    public void SaveAllDownloadInfo()
    {
        // Cleared before the attempt, so that a failing write is not repeated in every update. The
        // next changed record plans a new one.
        nextSaveDownloadInfoTime = double.PositiveInfinity;
        try
        {
            FileUtil.WriteFile(DeviceTable, GetAllDownloadInfo().ToJson());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[OrvPatcher].SaveAllDownloadInfo {error.Message}");
        }
    }

    /// <summary>Writes now what would be written later, for when there may be no later.</summary>
    void SaveWaiting()
    {
        // Running downloads count too, because HandleDownloadProgress mostly updates the byte
        // count without planning a write.
        if (!double.IsPositiveInfinity(nextSaveDownloadInfoTime) || downloadRequests.Count > 0)
            SaveAllDownloadInfo();
    }

    static DownloadInfoDict ReadDeviceTable()
    {
        try
        {
            string text = File.Exists(DeviceTable) ? File.ReadAllText(DeviceTable) : "";
            return text.Length > 0 ? DownloadInfoDict.FromJson(text) : [];
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            // An unreadable table is replaced by an empty one. Records then come from the shipped
            // table or are made anew by Check, which goes by the files themselves.
            Log.Error("[OrvRestAPI].GetAllDownloadInfo Failed to deserialize: " + error.Message);
            return [];
        }
    }

    static DownloadInfoDict ReadShippedTable()
    {
        string path = OrvAssetBundle.BundleRootPathStream + "down_info.json";
        OrvDebug.Log("[OrvPatcher].GetStreamingAssetsDownloadInfos Reading From " + path);
        if (!FileUtil.TryReadAllBytesFromStream(path, out var bytes, true))
        {
            OrvDebug.LogWarning("[OrvPatcher].GetStreamingAssetsDownloadInfos Stream down_info.json not found");
            // The empty table is kept like a real one, so the file is not looked for again.
            return [];
        }
        try
        {
            return DownloadInfoDict.FromJson(Encoding.UTF8.GetString(bytes));
        }
        catch (JsonException error)
        {
            OrvDebug.Log("[OrvPatcher].GetStreamingAssetsDownloadInfos Failed to get streamingAssets DownloadInfo: " + error.Message);
            return [];
        }
    }
}
