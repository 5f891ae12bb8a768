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
/// pass on. Its button is hidden until something has been tapped ten times.
/// </summary>
public sealed class SendErrorReport : Component
{
    const int TapsNeeded = 10;
    const double LongestPause = 10;

    public GameObject? reportButton;

    int errorTapCount;
    double lastTapTime;

    public void OnTapError()
    {
        (errorTapCount, lastTapTime) = (Time.Real - lastTapTime > LongestPause ? 1 : errorTapCount + 1, Time.Real);
        if (errorTapCount >= TapsNeeded)
            reportButton?.SetActive(true);
    }

    /// <summary>Writes the report, and tells the player where it lies or that it could not be written.</summary>
    public void OnReportClicked()
    {
        StringParamLoc outcome;
        try
        {
            outcome = new("Report/Written", [SendBattleSceneErrorReport(isRemoveSelfWhenDone: false)]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning("Unable to generate error report: " + error.Message);
            outcome = "Report/Failed";
        }
        PopupMessageManager.PopupMessage("Report/Title", outcome, "Word/Ok");
    }

    /// <returns>The file's path.</returns>
    public string SendBattleSceneErrorReport(bool isRemoveSelfWhenDone)
    {
        OrvDebug.Log("[SendErrorReport] Sending error report");
        if (isRemoveSelfWhenDone)
            Destroy();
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
