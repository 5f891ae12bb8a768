using System.Text.Json.Serialization;
using Orvane.AssetBundle;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.Networking;

public enum DownloadState
{
    /// <summary>Not complete: new, reset, partly here or on its way.</summary>
    Downloading = 0,

    /// <summary>The downloaded copy is complete and sound.</summary>
    DoneDL = 1,

    /// <summary>The copy that came with the game is sound, and is the one in use.</summary>
    DoneStream = 2,
}

/// <summary>
/// What is known about one file of the server: where its copies lie, what it must look like, how far its download got.
/// The fields are kept between runs under these names and in this order.
/// </summary>
public sealed class DownloadInfo
{
    public const string INVALID = "INVALID";

    /// <summary>Unfinished downloads have this behind their name, so that nobody takes them for the file.</summary>
    public const string PartSuffix = ".part";

    /// <summary>The file's address below the server's, by which everybody finds this record.</summary>
    public string relativeUrl = "";
    [JsonInclude] string localFile = "";
    [JsonInclude] string streamFile = "";
    [JsonInclude] int downloadedBytes;
    [JsonInclude] int downloadLength = -1;
    [JsonInclude] int numTries;
    [JsonInclude] string checkSum = "";
    [JsonInclude] short statusCode = -1;
    [JsonInclude] int state;
    [JsonInclude] bool hasError;
    bool isUpdated_;

    public DownloadInfo() { }

    public DownloadInfo(string fullUrl, string localFile, string streamFile, string checkSum, DownloadState state)
    {
        relativeUrl = OrvPatcher.GetRelativeURL(fullUrl);
        (this.localFile, this.streamFile, this.checkSum, this.state) = (localFile, streamFile, checkSum, (int)state);
        isUpdated_ = true;
        if (string.IsNullOrEmpty(checkSum))
            Log.Error($"[DownloadInfo].Constructor url: {fullUrl} Null Checksum");
        else if (checkSum.Length != 32)
            Log.Error($"[DownloadInfo].Constructor url: {fullUrl} Checksum must be MD5 32 length: {checkSum}");
    }

    /// <summary>A record for the list that ships with the game.</summary>
    public static DownloadInfo CreatePreGenerated(string relativeURL, string checkSum) =>
        new() { relativeUrl = relativeURL, checkSum = checkSum, state = (int)DownloadState.DoneStream };

    public string LocalFile => localFile;
    public string StreamFile => streamFile;

    /// <summary>Where the download is written until it is whole and sound.</summary>
    public string PartFile => localFile + PartSuffix;

    /// <summary>How much of the file the last download has brought here, counted from the file's start.</summary>
    public int DownloadedBytes => downloadedBytes;
    public int DownloadLength => downloadLength;
    /// <summary>Downloads started since the last one that went well.</summary>
    public int NumTries => numTries;
    public string CheckSum => checkSum;
    public short StatusCode => statusCode;
    public DownloadState State => (DownloadState)state;
    /// <summary>The file could not be used though it counted as sound.</summary>
    public bool HasError => hasError;

    /// <summary>Changes what is given and leaves the rest.</summary>
    public void UpdateInfo(string? localFile = null, string? streamFile = null, int? downloadedBytes = null, int? downloadLength = null,
        int? numTries = null, string? checkSum = null, short? statusCode = null, DownloadState? state = null, bool? hasError = null)
    {
        Set(ref this.localFile, localFile ?? this.localFile);
        Set(ref this.streamFile, streamFile ?? this.streamFile);
        Set(ref this.downloadedBytes, downloadedBytes ?? this.downloadedBytes);
        Set(ref this.downloadLength, downloadLength ?? this.downloadLength);
        Set(ref this.numTries, numTries ?? this.numTries);
        Set(ref this.checkSum, checkSum ?? this.checkSum);
        Set(ref this.statusCode, statusCode ?? this.statusCode);
        Set(ref this.state, (int?)state ?? this.state);
        Set(ref this.hasError, hasError ?? this.hasError);
    }

    /// <summary>Takes over what the server's lists now say that the file must look like.</summary>
    public void UpdateChecksum()
    {
        string path = GetRelativePath();
        string? latest = OrvAssetBundleDownloadSubManager.instance?.manifest?.GetAssetBundleCheckSumsCompressed(path);
        if (latest == null && path.Length > 0)
            latest = StaticDataService.GetChecksumFromModelTypeName(path.EndsWith(".json", StringComparison.Ordinal)
                ? Path.GetFileNameWithoutExtension(path) : Path.GetFileName(path));
        UpdateInfo(checkSum: latest);
    }

    /// <summary>The file's name as the server's lists have it.</summary>
    public string GetRelativePath()
    {
        if (localFile.Length == 0)
            return "";
        string path = localFile.Replace('\\', '/');
        foreach (string folder in (ReadOnlySpan<string>)[OrvAssetBundle.BundleRootPath, DataPath.persistentDataPath + "/"])
            if (path.StartsWith(folder.Replace('\\', '/'), StringComparison.Ordinal))
                return path[folder.Length..];
        return OrvPatcher.GetRelativeURL(relativeUrl);
    }

    /// <summary>Starts over: nothing of the file is left here. The count of tries goes on.</summary>
    public void ResetAndUpdateChecksum()
    {
        (state, downloadedBytes, downloadLength, statusCode) = ((int)DownloadState.Downloading, 0, -1, -1);
        UpdateChecksum();
        if (localFile.Length > 0)
        {
            Delete(localFile);
            Delete(PartFile);
        }
        isUpdated_ = true;
    }

    public bool IsCheckSumMatch(string? checksum) => checkSum == checksum && checkSum != INVALID && checkSum.Length > 0;

    public bool IsMatchCurDownloadBytes(long bytes) => downloadedBytes == bytes;

    public string GetFullUrl(string baseUrl) => baseUrl.EndsWith('/') ? baseUrl + relativeUrl : baseUrl + "/" + relativeUrl;

    /// <summary>The same address every time, for finding things by it.</summary>
    public string GetFullUrlFixed() => GetFullUrl(OrvRestAPI.backendWeightedPaths.GetBackendUrl(true, null, false));

    /// <summary>An address to download from, most likely not on the server of the given one.</summary>
    public string GetFullUrlDownload(string? curUrl) => GetFullUrl(OrvRestAPI.backendWeightedPaths.GetBackendUrl(false, curUrl, false));

    /// <summary>False when a file left something out that everybody counts on.</summary>
    internal bool IsWhole => relativeUrl != null && localFile != null && streamFile != null && checkSum != null;

    /// <summary>True when something has changed since the last call.</summary>
    internal bool TakeUpdated()
    {
        bool was = isUpdated_;
        isUpdated_ = false;
        return was;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isUpdated_ = true;
    }

    static void Delete(string file)
    {
        if (!File.Exists(file))
            return;
        OrvDebug.Log("[DownloadInfo].ResetAndUpdateChecksum Deleting File " + file);
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next download replaces it.
            OrvDebug.LogWarning($"[DownloadInfo] {file}: {error.Message}");
        }
    }
}
