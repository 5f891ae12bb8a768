/*
 * Sends an error report to a scripted local server, or to no endpoint, and checks whether the zip
 * stays on disk.
 */
using Orvane.Engine;
using Orvane.Engine.Tests;

namespace Orvane.Game.Tests.Screens;

public sealed class ErrorReportTests : StageTest
{
    readonly string before = Paths.Persistent;

    /// <summary>
    /// A fresh folder per test lets the file check below see only this test's zip.
    /// </summary>
    public ErrorReportTests() => Paths.Persistent = Directory.CreateTempSubdirectory("zarkona-report-").FullName;

    public override void Dispose()
    {
        // Deletion must come first: after the path is restored, this line would delete the real
        // folder.
        Directory.Delete(Paths.Persistent, recursive: true);
        Paths.Persistent = before;
        base.Dispose();
    }

    [Theory, InlineData(false, 200, true), InlineData(true, 200, false), InlineData(true, 403, true)]
    public void A_report_is_kept_unless_somebody_has_taken_it(bool hasEndpoint, int status, bool isKept)
    {
        using var server = new ScriptedServer(_ => status);
        var report = new GameObject("Report").AddComponent<SendErrorReport>();
        report.endpoint = hasEndpoint ? server.Url + "/reports?kind=zip" : null;
        List<string?> told = [];
        report.SendBattleSceneErrorReport(isRemoveSelfWhenDone: true, told.Add);
        for (int i = 0; i < 10_000 && told.Count == 0; i++, Thread.Sleep(1))
            FrameLoop.Update();

        // The callback gets null once the report was accepted; otherwise it gets the path of the
        // kept zip, as with status 403.
        Assert.Equal(isKept, Assert.Single(told) != null);
        Assert.Equal(told.OfType<string>(), Directory.GetFiles(Paths.Persistent, "*.zip"));
        Assert.Equal(hasEndpoint ? 1 : 0, server.Heard.Count);
        foreach (var post in server.Heard)
        {
            Assert.StartsWith("/reports?kind=zip&name=DEBUG_", post.Path);
            Assert.StartsWith("PK", post.Body);
        }
    }
}
