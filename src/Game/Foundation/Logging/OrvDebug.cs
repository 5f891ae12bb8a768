/*
 * Hands messages unchanged to the engine's log, as information or warning.
 */
namespace Orvane;

/// <summary>The game's log.</summary>
public static partial class OrvDebug
{
    public static void Log(string message) => Engine.Log.Info(message);

    public static void LogWarning(string message) => Engine.Log.Warning(message);
}
