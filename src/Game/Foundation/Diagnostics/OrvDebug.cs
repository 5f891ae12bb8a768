using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Where the game writes information, warnings and assertions. Switches say whether they reach the crash reporter's
/// recent lines (as they do at first) and the engine's log. Errors go to the engine's log directly. Any thread may call.
/// </summary>
public static class OrvDebug
{
    static readonly Switch toReporter = new("ORVDEBUG_FORWARD_BUGSNAG", true);
    static readonly Switch toLog = new("ORVDEBUG_FORWARD_UNITY", false);
    static readonly Switch warningsToLog = new("ORVDEBUG_FORWARD_UNITY_WARN", false);
    static readonly Switch errorsToLog = new("ORVDEBUG_FORWARD_UNITY_ERR", false);

    public static bool doForwardToBugsnag { get => toReporter.IsOn; set => toReporter.IsOn = value; }
    public static bool doForwardToUnity { get => toLog.IsOn || ClientConfig.config.isLogCat; set => toLog.IsOn = value; }
    public static bool doForwardToUnityWarning { get => warningsToLog.IsOn || ClientConfig.config.isLogCat; set => warningsToLog.IsOn = value; }
    public static bool doForwardToUnityError { get => errorsToLog.IsOn; set => errorsToLog.IsOn = value; }

    public static bool isDebugBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    /// <summary>Turns the engine's log on or off for everything at once.</summary>
    public static void LogCat(bool value) => doForwardToUnity = doForwardToUnityWarning = doForwardToUnityError = value;

    /// <param name="context">Whom the message is about.</param>
    public static void Log(object? message, EngineObject? context = null)
    {
        string text = Text(message);
        Report(text, LogKind.Log);
        if (doForwardToUnity)
            Engine.Log.Info(text, context);
    }

    public static void LogFormat(string format, params object?[] args) => Log(Format(format, args));

    public static void LogFormat(EngineObject? context, string format, params object?[] args) => Log(Format(format, args), context);

    public static void LogWarning(object? message, EngineObject? context = null)
    {
        string text = Text(message);
        // A warning about a certain object is kept whatever the switch says.
        if (doForwardToBugsnag || context is not null)
            CrashReporter.instance?.HandleLog(text, "", LogKind.Warning);
        if (doForwardToUnityWarning)
            Engine.Log.Warning(text, context);
    }

    public static void LogWarningFormat(string format, params object?[] args) => LogWarning(Format(format, args));

    public static void Assert(bool condition, object? message = null)
    {
        if (!condition)
            Report(message == null ? "ASSERT" : Text(message), LogKind.Assert);
    }

    static void Report(string text, LogKind kind)
    {
        if (doForwardToBugsnag)
            CrashReporter.instance?.HandleLog(text, "", kind);
    }

    static string Text(object? message)
    {
        try
        {
            return message?.ToString() ?? "null";
        }
        catch (Exception error)
        {
            return $"{message!.GetType().Name} ({error.Message})";
        }
    }

    /// <summary>A message that does not fit its arguments is still worth reading, and never worth a crash.</summary>
    static string Format(string format, object?[] args)
    {
        try
        {
            return string.Format(format, args);
        }
        catch (Exception)
        {
            return format ?? "null";
        }
    }

    /// <summary>Read from the preferences once, written through to them.</summary>
    sealed class Switch(string key, bool standard)
    {
        bool? value;

        public bool IsOn
        {
            get => value ??= Preferences.Shared.GetInt(key, standard ? 1 : 0) > 0;
            set
            {
                Preferences.Shared.SetInt(key, value ? 1 : 0);
                this.value = value;
            }
        }
    }
}
