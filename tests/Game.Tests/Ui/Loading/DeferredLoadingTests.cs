/*
 * Exercises a host that puts off loading a widget, keeps room for it meanwhile and can hand an
 * unloaded widget to an idle queue. Every test goes through Request, which asks for a Page after
 * half a second and notes the id in heard when the answer comes. Page keeps the id it was loaded
 * with, so a test can tell which request reached it.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Assets;
using Orvane.Game.Tests.Foundation;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui;

/// <summary>
/// Classes in one xUnit collection do not run in parallel, which matters because the tests touch
/// static services.
/// </summary>
[Collection(SharedState.Name)]
public class DeferredLoadingTests : OnCanvas
{
    sealed class Page : UILoadable
    {
        public object? shown;

        public override void Load(Dictionary<string, object?>? args) => shown = args?["id"];
    }

    readonly UIWidgetLoadDelay host;
    readonly List<string> heard = [];

    public DeferredLoadingTests() => host = Add<UIWidgetLoadDelay>(h =>
    {
        (h.anchorWidget, h.loadingPanel, h.layoutElement) = (Build.Anchor(Root), Build.Group(Root).GameObject, Add<LayoutElement>());
        h.widgetPrefab = new(Templates.Build(static () => GameObject.WithRect("Page").AddComponent<Page>(static page => page.minHeight = 300).GameObject));
    });

    [Fact]
    public void Room_is_kept_at_once_and_only_the_last_request_is_answered()
    {
        Request("first");
        Assert.Equal(300, host.layoutElement!.MinHeight);
        FrameLoop.Run(0.3);
        Request("second");
        // At 0.6 s the first request would have been due, but the second, made at 0.3 s, restarted
        // the wait and is due at 0.8 s.
        FrameLoop.Run(0.3);
        Assert.True(!host.IsLoaded() && host.loadingPanel!.ActiveSelf);
        FrameLoop.Run(0.3);
        Assert.Equal(["second"], heard);
        Assert.Equal(("second", false), (host.GetLoadedWidget<Page>()!.shown, host.loadingPanel!.ActiveSelf));
    }

    [Fact]
    public void A_wait_goes_on_when_the_host_comes_back_and_ends_when_it_is_unloaded()
    {
        Request("first");
        host.GameObject.SetActive(false);
        FrameLoop.Run(1);
        Assert.Empty(heard);
        host.GameObject.SetActive(true);
        // No frame runs in between: the second spent inactive outlasted the wait, so switching the
        // host on answers at once.
        Assert.Equal(["first"], heard);

        host.Unload();
        Request("second");
        host.Unload();
        FrameLoop.Run(1);
        Assert.False(host.anchorWidget.hasChild);
    }

    [Fact]
    public void A_widget_that_waits_for_an_idle_moment_is_used_again()
    {
        var unloader = Add<IdleUnloader>();
        BackgroundTests.HaveSettings("[]");
        unloader.Init();
        StaticDataService.ClearService(typeof(ABClientDataModel));
        host.unloadOnIdle = true;
        Request("first");
        FrameLoop.Run(0.6);
        var page = host.GetLoadedWidget<Page>()!;
        host.Unload();
        Assert.True(unloader.IsQueued(host) && !host.IsLoaded());
        Request("second");
        // The queued page is taken back without the half-second wait and without a new instance,
        // yet Load runs again with the new arguments.
        Assert.Equal((page, "second", false), (host.GetLoadedWidget<Page>(), page.shown, unloader.IsQueued(host)));
    }

    void Request(string id) => host.LoadWithDelayTime(0.5f, (_, _, _) => heard.Add(id), new() { ["id"] = id });
}
