/*
 * Checks what the crash reporter gathers from the game's log calls, what it writes to its report
 * file and how it holds back floods of errors. The reporter works on a temporary file and reads
 * its time from the field now, so a test moves the clock by setting that field. Lines arrive
 * through the static OrvDebug and Log or straight through HandleLog, and Reports counts what
 * reached the file. The config and the combat log are static as well, so Dispose resets them for
 * the next test.
 */
using Orvane.Engine;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public sealed class CrashReporterTests : IDisposable
{
    /// <summary>
    /// Exists from the start, though empty, so that Reports can read it before anything has been
    /// reported.
    /// </summary>
    readonly string file = Path.GetTempFileName();
    readonly CrashReporter reporter;
    double now;

    public CrashReporterTests() => reporter = new(file, () => now);

    public void Dispose()
    {
        reporter.Dispose();
        ClientConfig.config = new();
        BugsnagCombatLogs.instance.ClearLogs();
        File.Delete(file);
        // There is an .old file only after the reporter has moved a full one aside; deleting a
        // missing file does nothing.
        File.Delete(file + ".old");
    }

    /// <summary>
    /// Each report brings one separator, so two reports split the text into three pieces.
    /// </summary>
    int Reports => File.ReadAllText(file).Split("====").Length - 1;

    [Fact]
    public void The_facade_feeds_the_recent_lines()
    {
        OrvDebug.Log("a");
        OrvDebug.LogFormat("{0}-{1}", 1, 2);
        // The index 3 has no argument. The line is then kept unformatted instead of throwing out
        // of a log call.
        OrvDebug.LogFormat("{3}", 1);
        OrvDebug.LogWarning("b");
        OrvDebug.Assert(true);
        // The switch is static, so it has to be on again before the test ends.
        OrvDebug.doForwardToBugsnag = false;
        OrvDebug.Log("unheard");
        OrvDebug.doForwardToBugsnag = true;
        Assert.Equal("a\n1-2\n{3}\n[Warning] b\n", reporter.ConstructDebugLog());
        Assert.Equal(0, Reports);
    }

    [Fact]
    public void The_engine_log_hears_the_game_only_when_asked()
    {
        var heard = new List<string>();
        void Hear(string text, string stack, LogKind kind) => heard.Add($"{kind} {text}");
        Log.Written += Hear;
        try
        {
            OrvDebug.Log("a");
            ClientConfig.config = new() { isLogCat = true };
            OrvDebug.Log("b");
            OrvDebug.LogWarning("c");
            // The config no longer asks for forwarding here, so "d" is heard through LogCat alone,
            // which keeps its choice in the two preferences.
            ClientConfig.config = new();
            OrvDebug.LogCat(true);
            OrvDebug.Log("d");
            Assert.Equal((1, 1), (Preferences.Shared.GetInt("ORVDEBUG_FORWARD_UNITY"), Preferences.Shared.GetInt("ORVDEBUG_FORWARD_UNITY_ERR")));
            OrvDebug.LogCat(false);
            OrvDebug.Log("e");
            Assert.Equal(["Log b", "Warning c", "Log d"], heard);
        }
        finally
        {
            Log.Written -= Hear;
        }
    }

    [Fact]
    public void The_same_error_is_reported_once_in_a_while()
    {
        Log.Error("IOException: no disk");
        // One second later the same text is still held back, while a different one passes at once.
        // After three seconds the first text is reported again, making three.
        now = 1;
        Log.Error("IOException: no disk");
        Assert.Equal(1, Reports);
        Log.Error("Something else");
        Assert.Equal(2, Reports);
        now = 3;
        Log.Error("IOException: no disk");
        Assert.Equal(3, Reports);
        string text = File.ReadAllText(file);
        Assert.Contains("Error IOException: no disk", text);
        // A message without a "Kind: text" form gets a general text appended.
        Assert.Contains("Error Something else: An Error Occurred", text);
    }

    [Fact]
    public void Old_lines_make_room()
    {
        ClientConfig.config = new() { bugsnagLogCount = 2 };
        foreach (var text in new[] { "a", "b", "c" })
            OrvDebug.Log(text);
        Assert.Equal("b\nc\n", reporter.ConstructDebugLog());
    }

    [Fact]
    public void A_report_carries_the_battle_but_not_its_key()
    {
        // The token lies in the same object as the seed, but only the seed may reach the file.
        BugsnagCombatLogs.instance.dungeonToken = "secret";
        BugsnagCombatLogs.instance.boardSeed = 42;
        BugsnagCombatLogs.instance.LogPlayerAction("Swap", 1, 2, 3);
        Log.Exception(new InvalidOperationException("stuck"));
        string text = File.ReadAllText(file);
        Assert.Contains("Swap\n\tAI Rolls: 1, Game Rolls: 2, Board Rolls: 3\n", text);
        Assert.Contains("BoardSeed:\n42\n", text);
        Assert.DoesNotContain("secret", text);
    }

    [Fact]
    public void Errors_that_never_end_fill_neither_the_minute_nor_the_disk()
    {
        CrashReporter.SetUser("4711", "Ann");
        // The clock stands still while four texts take turns. Of 480 errors 12 are written, so the
        // limit also holds across different texts.
        for (int i = 0; i < 480; i++)
            reporter.HandleLog($"Broken{i % 4}: again", "", LogKind.Error);
        string older = File.Exists(file + ".old") ? File.ReadAllText(file + ".old") : "";
        // Reports may be spread over both files, so they are added up; an empty older text splits
        // into one piece and adds 0.
        Assert.Equal(12, Reports + older.Split("====").Length - 1);
        Assert.Contains("User, name:\nAnn", File.ReadAllText(file));

        for (int minute = 1; minute < 40; minute++)
        {
            // A new minute each round keeps the limit from dropping these reports, so that the
            // size of the file is what is tested.
            now = minute * 60;
            reporter.HandleLog($"Minute{minute}: late", new('x', 5000), LogKind.Error);
        }
        // The newest report has to be in the current file, not in the one moved aside, and that
        // file stays within 3 << 20, or 3,145,728 bytes.
        Assert.Contains("Error Minute39: late", File.ReadAllText(file));
        Assert.InRange(new FileInfo(file).Length, 1, 3 << 20);
    }
}
