namespace Orvane.Engine;

public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>The engine's log. Any thread may write; listeners hear every message, also those that are not printed.</summary>
public static class Log
{
    /// <summary>Hears the text, the stack trace (empty for plain messages) and the kind of every message.</summary>
    public static event Action<string, string, LogKind>? Written;

    /// <summary>The least important kind that still reaches the console.</summary>
    public static LogKind PrintUpTo { get; set; } = LogKind.Warning;

    public static void Info(string text) => Write(LogKind.Log, text, "");

    public static void Warning(string text) => Write(LogKind.Warning, text, "");

    public static void Error(string text) => Write(LogKind.Error, text, Environment.StackTrace);

    public static void Exception(Exception error) =>
        Write(LogKind.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? "");

    static void Write(LogKind kind, string text, string stack)
    {
        if (kind <= PrintUpTo || kind == LogKind.Exception)
            Console.Error.WriteLine(kind == LogKind.Exception ? $"{text}\n{stack}" : text);
        Written?.Invoke(text, stack, kind);
    }
}
