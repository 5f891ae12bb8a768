namespace Orvane.Engine;

/// <summary>
/// The one way to say that a name leads nowhere: a sprite, a sound, a term, a template, a state or a track.
/// The game goes on without the thing; tests and tours listen for these warnings and fail.
/// </summary>
public static class WrongName
{
    const string Mark = "Wrong name: ";

    /// <param name="what">Such as "sprite in ui/kit".</param>
    public static void Report(string what, string name, EngineObject? about = null) => Log.Warning($"{Mark}there is no {what} called \"{name}\".", about);

    public static void ReportTwice(string what, string name) => Log.Warning($"{Mark}a second {what} is called \"{name}\".");

    /// <summary>Whether a line of the log is one of these.</summary>
    public static bool Is(string logText) => logText.StartsWith(Mark, StringComparison.Ordinal);
}
