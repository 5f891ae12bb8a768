namespace Orvane.Engine;

public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>
/// The engine's log. Any thread may write; listeners hear every message, also those that are not printed.
/// Whom a message is about only shows on the console.
/// </summary>
public static class Log
{
    /// <summary>Hears the text, the stack trace (empty for plain messages) and the kind of every message.</summary>
    public static event Action<string, string, LogKind>? Written;

    /// <summary>The least important kind that still reaches the console.</summary>
    public static LogKind PrintUpTo { get; set; } = LogKind.Warning;

    public static void Info(string text, EngineObject? about = null) => Write(LogKind.Log, text, "", about);

    public static void Warning(string text, EngineObject? about = null) => Write(LogKind.Warning, text, "", about);

    public static void Error(string text, EngineObject? about = null) => Write(LogKind.Error, text, Environment.StackTrace, about);

    /// <summary>Tells the causes too, each after what it led to.</summary>
    public static void Exception(Exception error, EngineObject? about = null)
    {
        string text = $"{error.GetType().Name}: {error.Message}", stack = error.StackTrace ?? "";
        for (var cause = error.InnerException; cause != null; cause = cause.InnerException)
        {
            text += $"\nCaused by {cause.GetType().Name}: {cause.Message}";
            stack = $"{cause.StackTrace}\n{stack}";
        }
        Write(LogKind.Exception, text, stack, about);
    }

    static void Write(LogKind kind, string text, string stack, EngineObject? about)
    {
        if (kind <= PrintUpTo || kind == LogKind.Exception)
            Print(text + PlaceOf(about) + (kind == LogKind.Exception ? "\n" + stack : ""));
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(text, stack, kind);
            }
            catch (Exception error)
            {
                // Errors are logged where nobody else would catch them.
                Print(error.ToString());
            }
        }
    }

    static void Print(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException)
        {
            // The terminal has been closed, and the game is about to end in order.
        }
    }

    static string PlaceOf(EngineObject? about)
    {
        var at = (about as GameObject ?? (about as Component)?.GameObject)?.Transform;
        if (at is null)
            return "";
        string path = at.Name;
        for (var above = at.Parent; above is not null; above = above.Parent)
            path = $"{above.Name}/{path}";
        return $" [{path}]";
    }
}
