using System.Collections;
using System.Globalization;
using System.IO.Compression;
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.SocketIO.Debugger;
using Orvane.UI;
using Orvane.Zarkona;

namespace Orvane;

/// <summary>
/// Packs the latest lines of the log, without tokens, and the saved battle if there is one, into a file that the player can
/// pass on, or that is posted where the build names a place for it. Its button is hidden until something has been tapped ten times.
/// </summary>
public sealed class SendErrorReport : Component
{
    const int TapsNeeded = 10;
    const double LongestPause = 10, LongestUpload = 30;

    public GameObject? reportButton;

    int errorTapCount;
    double lastTapTime;

    public string? endpoint { get => field ?? AppSettings.ErrorReportEndpoint(); set; }

    public void OnTapError()
    {
        (errorTapCount, lastTapTime) = (Time.Real - lastTapTime > LongestPause ? 1 : errorTapCount + 1, Time.Real);
        if (errorTapCount >= TapsNeeded)
            reportButton?.SetActive(true);
    }

    /// <summary>Writes the report, and tells the player that it was sent, where it lies or that it could not be written.</summary>
    public void OnReportClicked()
    {
        try
        {
            SendBattleSceneErrorReport(isRemoveSelfWhenDone: false,
                static kept => Tell(kept is null ? "Report/Sent" : new StringParamLoc("Report/Written", [kept])));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning("Unable to generate error report: " + error.Message);
            Tell("Report/Failed");
        }

        static void Tell(StringParamLoc outcome) => PopupMessageManager.PopupMessage("Report/Title", outcome, "Word/Ok");
    }

    /// <param name="done">Hears where the report lies; nowhere when it has been sent.</param>
    public void SendBattleSceneErrorReport(bool isRemoveSelfWhenDone, Action<string?>? done = null)
    {
        OrvDebug.Log("[SendErrorReport] Sending error report");
        string path = Write();
        if (string.IsNullOrEmpty(endpoint))
            Finish(isSent: false);
        else
            StartTask(UploadToS3(Path.GetFileName(path), path, Finish));

        void Finish(bool isSent)
        {
            if (isSent)
                File.Delete(path);
            if (isRemoveSelfWhenDone)
                Destroy();
            done?.Invoke(isSent ? null : path);
        }
    }

    /// <param name="done">Hears whether the other side has taken it.</param>
    public IEnumerator UploadToS3(string zipBaseName, string zipFullName, Action<bool> done)
    {
        var request = new WebRequest($"{endpoint}&name={Uri.EscapeDataString(zipBaseName)}", "POST")
        {
            Body = File.ReadAllBytes(zipFullName),
            TotalSeconds = LongestUpload,
        };
        request.SetHeader("Content-Type", "application/zip");
        request.Send();
        while (!request.IsDone)
            yield return null;
        bool isTaken = request is { State: WebState.Finished, Status: >= 200 and < 300 };
        if (isTaken)
            OrvDebug.Log("[SendErrorReport] Success Send");
        else
            OrvDebug.LogWarning($"Failed to upload: {request.Status} {request.Error}");
        done(isTaken);
    }

    static string Write()
    {
        string time = Device.Clock.GetUtcNow().ToString("yyyy-MM-dd__HH_mm_ss", CultureInfo.InvariantCulture);
        string player = string.Concat((CurrentPlayer.data?.id ?? "").Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-'));
        string path = Path.Combine(DataPath.persistentDataPath, $"DEBUG_{player}_{time}.zip");
        File.Delete(path);
        SaveController.instance?.Debug_CompressSave(path);
        using var zip = ZipFile.Open(path, ZipArchiveMode.Update);
        using var log = new StreamWriter(zip.CreateEntry($"debug_logs_v{AccountManager.bundleVersion}.txt").Open());
        log.Write(SocketDebuggerSubWorker.WithoutTokens(CrashReporter.instance?.ConstructDebugLog() ?? ""));
        return path;
    }
}
