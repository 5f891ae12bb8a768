using System.Collections;
using System.Text;
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.Networking;

/// <summary>
/// Brings files of the server to this device and makes sure that they are the ones it means: a sound copy that came
/// with the game will do, else one is downloaded, from where the last try ended. Ask with <see cref="CheckAndDownloadFile"/>
/// and watch <see cref="IsDownloadComplete"/>.
/// </summary>
public sealed partial class OrvPatcher : Component
{
    /// <summary>Tries after which only the player starts another one.</summary>
    public const int MAX_TIMEOUT_RETRY = 5;

    const string DownloadErrorId = "ORVRESTAPI_DOWNLOAD_ERROR";

    /// <summary>Seconds without any progress after which the game asks the player to look at the connection.</summary>
    const double StallSeconds = 45;

    public enum ErrorType { DiskFull = 0 }

    public static OrvPatcher? instance { get; private set; }

    public readonly OrvPatcherDownloadRequests downloadRequests = new();

    double lastDownloadUpdate;
    bool isRestartDownload;

    protected override void OnCreated()
    {
        base.OnCreated();
        instance = this;
    }

    protected override void OnDestroyed()
    {
        Suspend();
        if (instance == this)
            instance = null;
        base.OnDestroyed();
    }

    protected override void OnApplicationPause(bool paused)
    {
        base.OnApplicationPause(paused);
        lastDownloadUpdate = Time.Real;
        if (paused)
            SaveWaiting();
    }

    protected override void OnApplicationQuit()
    {
        Suspend();
        base.OnApplicationQuit();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Real >= nextSaveDownloadInfoTime)
            SaveAllDownloadInfo();
        if (downloadRequests.Count == 0 || isRestartDownload)
            return;
        double timeSinceUpdate = Time.Real - lastDownloadUpdate;
        if (timeSinceUpdate > StallSeconds)
        {
            isRestartDownload = true;
            OrvDebug.Log("[OrvPatcher].Update Download Stalled: timeSinceUpdate: " + timeSinceUpdate);
            MetaManager.AskToRestart("Error/PleaseCheckConnection", "Word/Retry");
        }
        OnUpdateCheckStreamBreak();
    }

    /// <summary>The record of the address exists and a sound copy is here.</summary>
    public bool IsDownloadComplete(string url) => GetDownloadInfo(url) is { } info && IsDownloadStateComplete(info.State);

    /// <summary>For tasks that go on when a file of the game data is here: its name, its checksum and where it belongs.</summary>
    public static IEnumerator FetchGameData(string name, string checksum, string target)
    {
        if (instance is not { } patcher)
            yield break;
        string url = $"{StaticDataLoader.GameDataUrl()}/{name}";
        patcher.CheckAndDownloadFile(url, target, Path.Combine(DataPath.streamingDataPath, name), checksum, -1);
        yield return Wait.Until(() => patcher.IsDestroyed || patcher.IsDownloadComplete(url));
    }

    /// <summary>Forgets how far a file is, and that it is under way.</summary>
    public void RestartDownloads(string fullUrl)
    {
        downloadRequests.RemoveByFullPath(fullUrl);
        if (GetDownloadInfo(fullUrl) is not { } info)
            return;
        info.ResetAndUpdateChecksum();
        SaveDownloadInfo(info);
    }

    /// <summary>Replaces a file's record by one that matches nothing, so that the next check looks at everything anew.</summary>
    public void ClearDownloads(string fullUrl, bool isSaveTries)
    {
        downloadRequests.RemoveByFullPath(fullUrl);
        if (GetDownloadInfo(fullUrl) is not { } info)
            return;
        var cleared = new DownloadInfo(info.GetFullUrlFixed(), DownloadInfo.INVALID, DownloadInfo.INVALID, DownloadInfo.INVALID, DownloadState.Downloading);
        if (isSaveTries)
            cleared.UpdateInfo(numTries: info.NumTries);
        SaveDownloadInfo(cleared);
    }

    public void SendErrorPopup(ErrorType error, string url)
    {
        if (error == ErrorType.DiskFull)
            AskToRestart("Error/DiskFull", url);
    }

    public static string GenerateBasicAuth(string username, string password) =>
        "Basic " + Convert.ToBase64String(Encoding.Latin1.GetBytes(username + ":" + password));

    void AskToRestart(string term, string url) =>
        MetaManager.AskToRestart(term, "Word/Retry", before: () => ClearDownloads(url, true), requesterId: DownloadErrorId);

    /// <summary>Tells the player what is wrong; whatever the answer, it goes on.</summary>
    static void Ask(string term, PopupMessageManager.DialogCallback goOn) =>
        PopupMessageManager.PopupMessage("", term, "Word/Retry", acceptedCallback: goOn, rejectedCallback: goOn,
            isBlurBackground: true, isRejectOnClose: true, mode: UIDialogGeneric.Mode.Error);
}
