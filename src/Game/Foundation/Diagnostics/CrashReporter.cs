/*
 * Listens to the log and turns errors into entries of a report file. HandleLog keeps each line in
 * a queue, and for a fresh error, exception or assert it refreshes the context tabs and calls
 * NotifySafely, which joins a header, the stack trace and all tabs and appends them to the file.
 * The static methods act on the current instance and do nothing while there is none. The queue,
 * tabs, recent reports and report times are shared between threads and guarded by the gate.
 * Methods that hold the gate call others that take it again, which works because Lock lets its own
 * thread in.
 */
using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Orvane.Engine;

namespace Orvane;

/// <summary>
/// Keeps the most recent log lines and writes a report for each new error, with those lines and the current battle.
/// Reports go to a file on this device and nowhere else; only so many a minute, and only the newest are kept.
/// </summary>
public sealed partial class CrashReporter : IDisposable
{
    public enum Severity
    {
        Info = 0,
        Error = 1,
        Warning = 2,
    }

    public enum LogSeverity
    {
        Log = 0,
        Warning = 1,
        Assert = 2,
        Error = 3,
        Exception = 4,
    }

    /// <summary>Messages that are critical carry it themselves.</summary>
    public const string CRITICAL_PREFIX = "[CRITICAL] ";

    /// <summary>
    /// Within this time of its report, the same class and message count as a repeat.
    /// </summary>
    const double RepeatSeconds = 2.5;
    const int ReportsPerMinute = 12;
    /// <summary>
    /// In bytes: 1,048,576, or 1 MiB.
    /// </summary>
    const long FullFile = 1 << 20;

    readonly record struct Reported(string? Class, string? Message, double Time);

    readonly string file;
    readonly Func<double> clock;
    readonly Lock gate = new();
    readonly Queue<string> logQueue = new();
    /// <summary>
    /// A ring of the last three reports, so up to three errors that take turns are all held back as
    /// repeats. Unused slots have a null class, which matches no error.
    /// </summary>
    readonly Reported[] lastReported = new Reported[3];
    /// <summary>
    /// Tabs print in the order of their names. A value stays in every later report until it is set
    /// again.
    /// </summary>
    readonly SortedDictionary<string, Dictionary<string, string?>> tabs = [];
    readonly Queue<double> reportTimes = new();
    /// <summary>
    /// Starts at -1 so that the first step lands on slot 0; then come 1, 2 and 0 again.
    /// </summary>
    int lastSlot = -1;

    /// <summary>None until the program has started one.</summary>
    public static CrashReporter? instance { get; private set; }

    /// <param name="clock">Seconds that only go forward.</param>
    public CrashReporter(string file, Func<double>? clock = null)
    {
        this.file = file;
        this.clock = clock ?? (() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency);
        // The newest reporter becomes the one that the static methods use.
        instance = this;
        Log.Written += HandleLog;
    }

    public void Dispose()
    {
        Log.Written -= HandleLog;
        // If a newer reporter has taken over, disposing the older one must not remove it.
        if (instance == this)
            instance = null;
    }

    /// <summary>Remembers a message, and reports it when it is an error not seen a moment ago.</summary>
    public void HandleLog(string logString, string stackTrace, LogKind type)
    {
        lock (gate)
        {
            bool isError = type is LogKind.Error or LogKind.Exception;
            bool isNew = false;
            var (errorClass, message) = ("", "");
            if (isError || type == LogKind.Assert)
            {
                (errorClass, message) = Split(logString);
                // An error that finds no room is still remembered as a line, but it does not enter
                // the ring, so it can be reported when it comes again and there is room.
                isNew = IsNewLog(errorClass, message) && HasRoom();
            }
            if (isError)
                AddToTab("Context", "UTC Time", Device.Clock.GetUtcNow().ToString(CultureInfo.CurrentCulture));
            // Done before AddContext, so that the log inside the report ends with the error
            // itself. Only a fresh error carries its stack traces; repeats stay on the short form.
            Remember(type switch
            {
                LogKind.Error or LogKind.Exception when isNew =>
                    $"** {type} ** {logString}\n    Stack Trace: {stackTrace}{WhereFrom(new StackTrace(1, true))}",
                LogKind.Error or LogKind.Exception or LogKind.Assert => $"** {type} ** {logString}",
                LogKind.Warning => $"[Warning] {logString}",
                _ => logString,
            });
            if (!isNew)
                return;

            lastSlot = (lastSlot + 1) % lastReported.Length;
            lastReported[lastSlot] = new(errorClass, message, clock());
            AddContext();
            // Asserts are sent as Severity.Error too; only the kind tells them apart. A log entry
            // without a stack trace gets the one of this call.
            NotifySafely(errorClass, message, Severity.Error, "", stackTrace.Length > 0 ? stackTrace : new StackTrace(1, true).ToString(), type);
        }
    }

    /// <summary>The recent lines, oldest first.</summary>
    public string ConstructDebugLog()
    {
        var text = new StringBuilder();
        lock (gate)
            foreach (var line in logQueue)
                text.Append(line).Append('\n');
        return text.ToString();
    }

    /// <summary>Reports an exception that was caught and lived with.</summary>
    public static void NotifyWithDebugLogs(Exception? exception)
    {
        // These reports count toward the limit per minute but are not tested for repeats.
        if (exception == null || instance is not { } reporter)
            return;
        // Held over both calls, so that no other thread can replace the log tab before the report
        // is written.
        lock (reporter.gate)
        {
            AddToTab("Debug Context", "Log", reporter.ConstructDebugLog());
            NotifySafely(exception.GetType().FullName!, exception.Message, Severity.Warning, "",
                exception.StackTrace ?? new StackTrace(1, true).ToString(), LogKind.Warning);
        }
    }

    /// <summary>Says whose game this and all later reports come from.</summary>
    public static void SetUser(string? id, string? name)
    {
        AddToTab("User", "id", id);
        AddToTab("User", "name", name);
    }

    /// <summary>Sets one value that this and all later reports carry.</summary>
    public static void AddToTab(string tab, string attribute, string? value)
    {
        // Values set before a reporter exists are dropped, not kept for later, so the reporter
        // must be created first.
        if (instance is not { } reporter)
            return;
        lock (reporter.gate)
        {
            if (!reporter.tabs.TryGetValue(tab, out var attributes))
                reporter.tabs[tab] = attributes = [];
            attributes[attribute] = value;
        }
    }

    /// <summary>Writes one report. Reporting never fails the game.</summary>
    public static void NotifySafely(string errorClass, string message, Severity severity, string context, string stackTrace, LogKind? kind)
    {
        if (instance is not { } reporter)
            return;
        var text = new StringBuilder($"==== {Device.Clock.GetUtcNow():O} {severity} {errorClass}: {message}");
        text.Append(context.Length > 0 ? $" ({context}, {kind})\n" : $" ({kind})\n").Append(stackTrace).Append('\n');
        lock (reporter.gate)
        {
            // Every report passes here, also those that did not come through HandleLog; one over
            // the limit is dropped without a word.
            if (!reporter.HasRoom())
                return;
            // Counted before the writing, so a report that the disk refuses uses up room as well.
            reporter.reportTimes.Enqueue(reporter.clock());
            foreach (var (tab, attributes) in reporter.tabs)
                foreach (var (attribute, value) in attributes)
                    text.Append($"---- {tab}, {attribute}:\n{value}\n");
            reporter.Append(text.ToString());
        }
    }

    void Remember(string line)
    {
        logQueue.Enqueue(line);
        // One line leaves for each that enters once the limit is reached.
        if (logQueue.Count > ClientConfig.config.bugsnagLogCount)
            logQueue.Dequeue();
    }

    /// <summary>
    /// A sliding window, not a fixed minute: with twelve reports between second 0 and 30, the next
    /// has room at second 60, when the first one drops out.
    /// </summary>
    bool HasRoom()
    {
        while (reportTimes.TryPeek(out double oldest) && clock() - oldest >= 60)
            reportTimes.Dequeue();
        return reportTimes.Count < ReportsPerMinute;
    }

    /// <summary>
    /// GetFrame gives null for a stack that is too short, which prints as nothing.
    /// </summary>
    static string WhereFrom(StackTrace stack) =>
        $"\n    Engine Trace: {stack}\n    System Trace1: {stack.GetFrame(0)}\n    System Trace4: {stack.GetFrame(3)}\n"
        + $"-------- Stack Trace --------\n{string.Join('\n', stack.GetFrames().Select(frame => frame.ToString().TrimEnd()))}\n-----------------";

    /// <summary>A full file takes the place of the one before it. A full or missing disk is no reason to fail.</summary>
    void Append(string report)
    {
        try
        {
            // The size is tested before the new report is added, so a file may pass the limit by
            // its last report. Only one old file is kept.
            if (new FileInfo(file) is { Exists: true, Length: > FullFile })
                File.Move(file, file + ".old", overwrite: true);
            File.AppendAllText(file, report);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Goes only into the queue; a message to the log would come back to HandleLog.
            Remember($"[Warning] No report written: {error.Message}");
        }
    }

    void AddContext()
    {
        AddToTab("Debug Context", "Log", ConstructDebugLog());
        var combat = BugsnagCombatLogs.instance;
        if (!combat.IsHasContext())
            return;
        AddToTab("Combat Context", "TargetMMR", combat.targetMMR.ToString(CultureInfo.InvariantCulture));
        // The report holds twelve hexadecimal digits of the token's SHA-256, not the token.
        AddToTab("Combat Context", "DungeonAccessToken", Fingerprint(combat.dungeonToken));
        AddToTab("Combat Context", "AiSeed", combat.aiSeed.ToString(CultureInfo.InvariantCulture));
        AddToTab("Combat Context", "BoardSeed", combat.boardSeed.ToString(CultureInfo.InvariantCulture));
        AddToTab("Combat Context", "GameSeed", combat.gameSeed.ToString(CultureInfo.InvariantCulture));
        AddToTab("Combat Context", "MatchAcc", combat.matchAcc.ToString(CultureInfo.InvariantCulture));
        AddToTab("Combat Context", "Actions", combat.ConstructDebugContext());
    }

    /// <summary>Enough to find the battle again, too little to act in it.</summary>
    public static string? Fingerprint(string? token) =>
        token == null ? null : Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)).AsSpan(0, 6));

    /// <summary>
    /// For an error reported at second 10, the same one at 12.4 is a repeat and at 12.5 is new.
    /// Repeats do not renew the time, so an error that never stops is still reported every few
    /// seconds while there is room.
    /// </summary>
    bool IsNewLog(string errorClass, string message)
    {
        foreach (var last in lastReported)
            if (last.Class == errorClass && last.Message == message && clock() - last.Time < RepeatSeconds)
                return false;
        return true;
    }

    /// <summary>
    /// "IOException: Disk full" gives the class "IOException" and the message "Disk full". When the
    /// first word does not end in a colon, as in "Could not load: x", the whole text becomes the
    /// class and the message is a fixed one.
    /// </summary>
    static (string Class, string Message) Split(string text)
    {
        var match = ClassAndMessage().Match(text);
        return match.Success ? (match.Groups["errorClass"].Value, match.Groups["message"].Value.Trim()) : (text, "An Error Occurred");
    }

    [GeneratedRegex(@"^(?<errorClass>\S+):\s*(?<message>.*)")]
    private static partial Regex ClassAndMessage();
}
