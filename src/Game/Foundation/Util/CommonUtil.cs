using Orvane.Engine;

namespace Orvane.Util;

public static partial class CommonUtil
{
    /// <summary>Logs a caught exception with everything that caused it.</summary>
    public static void TraceLogError(string? functionName, Exception? exception)
    {
        if (exception == null)
            return;
        for (var error = exception; error != null; error = error.InnerException)
        {
            OrvDebug.LogWarning("Error: " + error.Message);
            OrvDebug.LogWarning("StackTrace: " + error.StackTrace);
        }
        Log.Error($"{functionName}: {exception.Message}");
    }

    /// <summary>The words for a term, or the term itself when there are none.</summary>
    public static string LString(string term)
    {
        string text = ScriptLocalization.Get(term);
        return text.Length > 0 ? text : term;
    }
}
