using Orvane;
using Orvane.Engine;

/// <summary>Lets a button or an animation write to the log.</summary>
public sealed class DebugLog : Component
{
    public void Log(string logString) => OrvDebug.Log(logString);
}
