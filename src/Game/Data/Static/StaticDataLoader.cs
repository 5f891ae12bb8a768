using System.Collections;
using Orvane.Engine;
using Orvane.Networking;
using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>
/// Brings all data models in step with the server while the game starts: asks for the checksums, has every file checked
/// or downloaded, and reads what has come, in small bites so that the loading screen keeps moving.
/// </summary>
public sealed class StaticDataLoader : Component
{
    /// <summary>Kilobytes and seconds that a frame gives to files that have come.</summary>
    const float KilobytesPerFrame = 150;
    const double SecondsPerFrame = 0.25;

    public static StaticDataLoader? instance { get; private set; }

    /// <summary>Raised once, when every model is there.</summary>
    public Action? onLoadAllComplete;

    /// <summary>For a store that wants to hear of single files. The loader reads them itself and raises neither.</summary>
    public Action<byte[], StaticDataService>? onGetComplete;
    public Action<string, StaticDataService>? onGetError;

    readonly Dictionary<string, Action> m_loadCompleteCallbacks = [];
    readonly List<StaticDataService> setups = [];
    readonly List<(string Url, int Size)> m_completedURLs = [];
    int numToLoad, numLoaded;
    bool loading, isDoneLoading, isFailed;

    public static int NumToLoad() => instance?.numToLoad ?? 0;

    public static int NumLoaded() => instance?.numLoaded ?? 0;

    public static bool IsDoneLoading() => instance is { isDoneLoading: true };

    /// <summary>Where the server has its data files.</summary>
    public static string GameDataUrl() => OrvRestAPI.backendWeightedPaths.GetBackendUrl(true, null, false) + "/gamedata";

    protected override void OnCreated()
    {
        base.OnCreated();
        instance ??= this;
        StaticDataService.onReadFailed += ReportLater;
    }

    protected override void OnDestroyed()
    {
        StaticDataService.onReadFailed -= ReportLater;
        if (instance == this)
            instance = null;
        base.OnDestroyed();
    }

    public void Load() => GetGameDataChecksums(checksums =>
    {
        StaticDataService.gameDataChecksums = checksums;
        LoadModels();
    });

    /// <summary>None when the server cannot say.</summary>
    public static void GetGameDataChecksums(Action<Dictionary<string, string>?> completion)
    {
        OrvDebug.Log("Loading gamedata checksums");
        OrvRestAPI.InvokeRestAPI("GameDataChecksums", [], (error, result) =>
        {
            Dictionary<string, string>? checksums = null;
            if (OrvRestAPI.IsValidErr(error))
                OrvRestAPI.HandleTypicalErrors(error);
            else if (Reply.TryRead(result, "checksums", out checksums) is { } unreadable)
                OrvDebug.LogWarning("[StaticDataLoader] The checksums cannot be read: " + unreadable);
            completion(checksums);
        }, isLoadingIcon: false, mode: OrvRestAPI.Mode.Parallel);
    }

    public void LoadModels()
    {
        OrvDebug.Log("Loading static data models");
        foreach (var model in StaticDataModels.All)
        {
            var service = StaticDataService.GetInstance(model);
            if (service.NeedsLoad(StaticDataService.GetChecksumFromModelTypeName(model.Name)))
                HttpGet($"{GameDataUrl()}/{service.Key()}", service, service.OnHttpLoadComplete);
        }
        loading = true;
    }

    /// <summary>Has a file checked or downloaded, and calls back when its turn to be read has come.</summary>
    public void HttpGet(string url, StaticDataService service, Action completion) => StartTask(HttpGetRoutine(url, service, completion));

    IEnumerator HttpGetRoutine(string url, StaticDataService service, Action completion)
    {
        m_loadCompleteCallbacks[url] = completion;
        setups.Remove(service);
        setups.Add(service);
        if (string.IsNullOrEmpty(service.checksum) || OrvPatcher.instance is not { } patcher)
        {
            Fail($"[StaticDataLoader].HttpGetRoutine Trying to get with empty checksum: {url}");
            yield break;
        }
        double start = Time.Real;
        string persist = FileStore.StoragePath(service.Key()), stream = FileStore.StreamPath(service.Key());
        OrvDebug.LogFormat("[StaticDataModel] Pre Http download {0}, checking persist {1} and stream {2}", service.GetModelName(), persist, stream);
        patcher.CheckAndDownloadFile(url, persist, stream, service.checksum, -1);
        while (!patcher.IsDownloadComplete(url))
            yield return null;
        OrvDebug.LogFormat("[StaticDataModel] Http load for {0} took: {1}", service.GetModelName(), Time.Real - start);
        Queue(url, patcher.GetDownloadInfo(url)!.DownloadedBytes);
    }

    public void Queue(string url, int downloadSize)
    {
        numToLoad++;
        m_completedURLs.Add((url, downloadSize));
    }

    /// <summary>The largest file that fits; the first of a frame always does. None when there is none.</summary>
    public (string? Url, int Size) DequeueOptimal(int kbRemaining, bool isFirst)
    {
        int limit = isFirst ? int.MaxValue : kbRemaining, best = -1;
        for (int i = 0; i < m_completedURLs.Count; i++)
            if (m_completedURLs[i].Size / 1024 <= limit && (best < 0 || m_completedURLs[i].Size > m_completedURLs[best].Size))
                best = i;
        if (best < 0)
            return (null, -1);
        var chosen = m_completedURLs[best];
        m_completedURLs.RemoveAt(best);
        return chosen;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        try
        {
            ReadCompleted();
            setups.RemoveAll(static service => service.RunModelSetup());
        }
        catch (Exception error)
        {
            setups.Clear();
            Fail(error.ToString());
            return;
        }
        numLoaded = StaticDataService.GetAll().Count(static service => service.modelLoaded);
        if (!loading || isFailed || m_loadCompleteCallbacks.Count > 0 || setups.Count > 0)
            return;
        OrvDebug.Log("Static data loaded");
        isDoneLoading = true;
        Enabled = false;
        onLoadAllComplete?.Invoke();
    }

    void ReadCompleted()
    {
        float budget = KilobytesPerFrame;
        double start = Time.Real;
        for (bool isFirst = true; m_completedURLs.Count > 0 && Time.Real - start < SecondsPerFrame; isFirst = false)
        {
            var (url, size) = DequeueOptimal((int)MathF.Floor(budget + 0.5f), isFirst);
            if (url == null)
                return;
            budget -= size / 1024f;
            if (m_loadCompleteCallbacks.Remove(url, out var completion))
                completion();
        }
    }

    void ReportLater(Type model) => FrameLoop.Post(() => Fail($"{model.Name} cannot be read."));

    /// <summary>Nothing goes on without all data: the player is asked, once, and the game starts over.</summary>
    void Fail(string reason)
    {
        OrvDebug.LogWarning(reason);
        if (isFailed || IsDestroyed)
            return;
        isFailed = true;
        MetaManager.AskToRestart("Error/DownloadError", "Word/Retry", "Word/Error");
    }
}
