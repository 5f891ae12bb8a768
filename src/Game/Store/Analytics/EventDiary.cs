using Orvane.Engine;
using Orvane.Util;

namespace Orvane.Analytics;

/// <summary>Stands where an outside service would: it keeps what it is told in a file on the device, one line an event, and only while it is on.</summary>
public sealed class EventDiary(string name)
{
    const long MostBytes = 1 << 20;

    public bool IsOn { get; set; }
    public string? UserId { get; set; }

    public string FilePath => Path.Combine(DataPath.persistentDataPath, name + ".jsonl");

    /// <summary>A diary that is full begins anew; one that cannot be written is only a warning.</summary>
    public void Write(string eventName, params (string Key, object? Value)[] values)
    {
        if (!IsOn)
            return;
        var line = values.ToDictionary(static pair => pair.Key, static pair => pair.Value);
        (line["event"], line["user"], line["at"]) = (eventName, UserId, Device.Clock.GetUtcNow().ToUnixTimeSeconds());
        try
        {
            if (new FileInfo(FilePath) is { Exists: true, Length: > MostBytes } full)
                full.Delete();
            File.AppendAllText(FilePath, JsonUtil.Plain.Write(line) + "\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            OrvDebug.LogWarning($"[EventDiary] {eventName} is not kept: {error.Message}");
        }
    }
}
