/*
 * Checks that debug labels and points are reused under their name and that texts with a time limit
 * vanish by themselves. Without a debug build SetLabel gives null, and the test ends there.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Util;

namespace Orvane.Game.Tests.Foundation;

[Collection(SharedState.Name)]
public class DebugUtilTests
{
    [Fact]
    public void What_has_a_name_is_changed_and_what_has_its_time_goes()
    {
        var first = DebugUtil.SetLabel("speed", "1");
        if (!OrvDebug.isDebugBuild)
        {
            Assert.Null(first);
            return;
        }
        Assert.Same(first, DebugUtil.SetLabel("speed", "2"));
        Assert.Equal("2", first!.Text);
        var point = DebugUtil.SetPoint("target", default);
        Assert.Same(point, DebugUtil.SetPoint("target", new(5, 0, 0)));
        Label floating = DebugUtil.AddFloatingText("Hit", -2)!, brief = DebugUtil.AddLabel("brief", 0.5f)!;
        // After 1.4 seconds the label with 0.5 is gone and the floating text is not; 0.2 seconds
        // later that has gone too.
        FrameLoop.Run(1.4);
        Assert.Equal((true, false), (brief.IsDestroyed, floating.IsDestroyed));
        FrameLoop.Run(0.2);
        Assert.True(floating.IsDestroyed);
        Assert.Equal((true, false, true), (DebugUtil.RemoveLabel("speed"), DebugUtil.RemoveLabel("speed"), DebugUtil.RemovePoint("target")));
        // Copied into an array first, because destroying a root changes the list being walked.
        foreach (var root in Scenes.AllRoots().Where(static root => root.Name == "_DebugCanvas").ToArray())
            root.DestroyNow();
    }
}
