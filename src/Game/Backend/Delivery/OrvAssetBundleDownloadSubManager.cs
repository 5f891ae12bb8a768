using System.Diagnostics;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.AssetBundle;

/// <summary>
/// Keeps the bundle files on this device in step with the server's manifest: those that the lobby needs first, the
/// others while the game runs, skins when somebody wears them. One file at a time.
/// </summary>
public sealed partial class OrvAssetBundleDownloadSubManager : MetaSubManager, IBundleDelivery
{
    const string ForceKey = "FORCE_CHECK_MD5";

    /// <summary>Seconds of a frame after which no further file is looked at.</summary>
    const double FrameBudget = 0.1;

    List<DownloadQueueEntry> requiredDownloadQueue = [], backgroundDownloadQueue = [];
    readonly List<DownloadQueueEntry> skinDownloadQueue = [];

    string? curRequiredDownloadsMD5, curSuccessRequiredDownloadsMD5;
    /// <summary>A required file was given up: the set is not complete, however empty its queue is.</summary>
    bool isRequiredDropped;
    bool isAsked, isForceMD5, isSessionForceMD5;
    double initTime;
    (int Count, long Kb) cachedDownloadsLeftKb;

    public OrvAssetBundleDownloadSubManager() => OrvAssetBundle.bundleDownloader = this;

    public static OrvAssetBundleDownloadSubManager? instance => MetaManager.instance?.GetSubManager<OrvAssetBundleDownloadSubManager>();

    /// <summary>None until the server's reply has been read.</summary>
    public OrvAssetBundleManifest? manifest { get; private set; }

    /// <summary>What was missing of the required files when the manifest came.</summary>
    public long requiredDownloadsInitialSizeKb { get; private set; }

    public DownloadQueueEntry? curDownloadEntry { get; private set; }

    /// <summary>The address of a bundle file that its record is found by, whatever server it comes from.</summary>
    internal static string UrlOf(string file) => OrvAssetBundle.BackendURLFixed + file;

    public bool IsDoneDownloadingRequired() =>
        manifest != null && !isRequiredDropped && requiredDownloadQueue.Count == 0 && curDownloadEntry is not { isRequired: true };

    public bool IsDoneDownloadingBackground() => manifest != null && backgroundDownloadQueue.Count == 0 && curDownloadEntry is null or { isRequired: true };

    public bool IsHasAssetBundle(string bundleName) => manifest?.checksums.ContainsKey(BundleNameToFileName(bundleName)) == true;

    public bool IsAssetBundleReady(string bundleName) => OrvPatcher.IsDownloadStateComplete(GetAssetBundleDownloadState(bundleName));

    public bool IsDownloaded(string bundleName) => GetAssetBundleDownloadState(bundleName) == DownloadState.DoneDL;

    public DownloadState GetAssetBundleDownloadState(string bundleName) =>
        OrvPatcher.instance?.GetDownloadInfo(UrlOf(BundleNameToFileName(bundleName)))?.State ?? DownloadState.Downloading;

    /// <summary>Bundles in a folder marked "_zip" come together, in one archive.</summary>
    public static string BundleNameToFileName(string bundleName)
    {
        int end = bundleName.IndexOf("_zip/", StringComparison.Ordinal);
        if (end < 0)
            return bundleName;
        string variant = Path.GetExtension(bundleName) is ".hd" or ".sd" or ".lowres" ? Path.GetExtension(bundleName) : "";
        return bundleName[..(end + "_zip".Length)] + variant + ".zip";
    }

    public static bool IsSdFile(string filename) => IsVariant(filename, "sd");

    public static bool IsHdFile(string filename) => IsVariant(filename, "hd");

    static bool IsVariant(string filename, string variant) =>
        filename.Contains($"/{variant}/", StringComparison.Ordinal)
        || Array.Exists(["", ".7z", ".zip"], packed => filename.EndsWith($".{variant}{packed}", StringComparison.Ordinal));

    /// <summary>How much of what was missing has come.</summary>
    public long GetRequiredFilesDownloadedLengthKb()
    {
        if (manifest == null)
            return 0;
        if (cachedDownloadsLeftKb.Count != requiredDownloadQueue.Count)
            cachedDownloadsLeftKb = (requiredDownloadQueue.Count, manifest.GetTotalDownloadSize(requiredDownloadQueue.Select(entry => entry.bundle)));
        long remaining = cachedDownloadsLeftKb.Kb;
        if (curDownloadEntry is { isRequired: true } current)
            remaining += manifest.GetFileSize(current.bundle) - (long)(current.downloadedSize / 1024);
        return requiredDownloadsInitialSizeKb - remaining;
    }

    /// <summary>Asks once: without an answer the game starts over, and with it this service.</summary>
    protected override bool IsReadyToInit(MetaManager metaManager, PlayerData? playerData) => !isAsked && base.IsReadyToInit(metaManager, playerData);

    protected override void OnInit(MetaManager metaManager, PlayerData playerData)
    {
        isAsked = true;
        initTime = Time.Real;
        isForceMD5 = IsForceCheckMD5() || Bundles.IsAnyUnreadable;
        NumApiCallsInc("DEFAULT");
        ServerGetAssetBundleChecksums((error, list) =>
        {
            NumApiCallsDec("DEFAULT", 1);
            if (error != null)
                OrvRestAPI.HandleTypicalErrors(error);
            else if (list != null)
            {
                Begin(list);
                base.OnInit(metaManager, playerData);
            }
        });
    }

    /// <summary>Which files there are does not depend on who plays.</summary>
    protected override void OnPlayerDataChanged(PlayerData? playerData) { }

    static void ServerGetAssetBundleChecksums(Action<string?, OrvAssetBundleManifest?> done)
    {
        var payload = new Dictionary<string, object?> { ["platform"] = OrvAssetBundle.GetPlatformName(), ["def"] = OrvAssetBundle.IsHD() ? "HD" : "SD" };
        OrvRestAPI.InvokeRestAPI("AssetBundleCheckSum", payload, (error, result) =>
        {
            if (OrvRestAPI.IsValidErr(error))
            {
                done(error, null);
                return;
            }
            OrvAssetBundleManifest? list = null;
            try
            {
                list = OrvAssetBundleManifest.Read(JsonUtil.ToText(result!["manifest"]));
                list.GetDownloadList();
            }
            catch (Exception unreadable)
            {
                // A list that cannot be followed must not pass for one that is done.
                list = null;
                Log.Error("[OrvAssetBundle] Bad Check Sum in LoadManifest: " + unreadable.Message);
                MetaManager.AskToRestart("Error/CheckSumError");
            }
            done(null, list);
        }, isLoadingIcon: false, mode: OrvRestAPI.Mode.Parallel);
    }

    void Begin(OrvAssetBundleManifest list)
    {
        manifest = list;
        long start = Stopwatch.GetTimestamp();
        var (initial, background, _, skins) = list.GetDownloadList();
        list.DeleteUnusedFiles(OrvAssetBundle.BundleRootPath);
        requiredDownloadsInitialSizeKb = list.GetTotalDownloadSize(initial);
        double sorting = Stopwatch.GetElapsedTime(start).TotalSeconds;
        curRequiredDownloadsMD5 = CalculateMD5FromDownloadList(initial.ConvertAll(name => (name, list.GetAssetBundleCheckSumsCompressed(name))));
        string? last = GetLastCompletedRequiredDownloadsMD5();
        OrvDebug.LogFormat("[OrvAssetBundleDownloadSubManager].OnInit NewMD5: {0} vs LastCompletedMD5: {1} isForceMD5: {2}",
            curRequiredDownloadsMD5, last, isForceMD5);
        OrvDebug.Log($"[OrvAssetBundleDownloadSubManager].OnInit Done TimeToReturn {Time.Real - initTime:0.00}  ManifestProcessing {sorting:0.00}"
            + $" MD5 Processing: {Stopwatch.GetElapsedTime(start).TotalSeconds - sorting:0.00}");
        // A bundle that could not be read is only found among those that are looked at.
        if (curRequiredDownloadsMD5 != last || isForceMD5)
            requiredDownloadQueue = initial.ConvertAll(name => new DownloadQueueEntry(name, 0, true));
        if (ClientConfig.config.isBackgroundDownload)
        {
            backgroundDownloadQueue = background.ConvertAll(name => new DownloadQueueEntry(name, 0, false));
            skinDownloadQueue.AddRange(skins.Select(name => new DownloadQueueEntry(name, 0, false)));
        }
        initTime = Time.Real;
    }

    public override void OnUpdate(MetaManager metaManager, PlayerData? playerData)
    {
        if (IsReadyToInit(metaManager, playerData))
            OnInit(metaManager, playerData!);
        if (IsDoneDownloadingRequired() && curSuccessRequiredDownloadsMD5 == null && curRequiredDownloadsMD5 != null)
        {
            curSuccessRequiredDownloadsMD5 = curRequiredDownloadsMD5;
            SaveLastCompletedRequiredDownloadsMD5(curSuccessRequiredDownloadsMD5);
            Bundles.ForgetOutdated();
        }
        OnUpdateFileCheck();
        OnUpdateDeleteFileCheck();
    }

    public override void OnDestroy()
    {
        if (OrvAssetBundle.bundleDownloader == this)
            OrvAssetBundle.bundleDownloader = new ShippedBundles();
        base.OnDestroy();
    }
}
