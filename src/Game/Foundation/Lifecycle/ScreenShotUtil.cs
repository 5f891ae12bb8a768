using System.Collections;
using Orvane.Engine;

namespace Orvane;

/// <summary>Keeps a picture of the screen in a file.</summary>
public sealed class ScreenShotUtil : Component
{
    public delegate void DoneEventHandler();

    public static string ScreenshotName = "screenshot.png";

    /// <summary>The file is there.</summary>
    public event DoneEventHandler? doneEvent;

    /// <param name="text">For whoever shares the picture; a desktop has nobody to hand it to.</param>
    public void ShareScreenCapture(string text) => StartTask(Capture());

    IEnumerator Capture()
    {
        string path = Path.Combine(DataPath.persistentDataPath, ScreenshotName);
        File.Delete(path);
        var capture = Stage.Capture(path);
        yield return capture;
        if (capture.IsCompletedSuccessfully)
            doneEvent?.Invoke();
        else
            Log.Exception(capture.Exception!.InnerException!);
    }
}
