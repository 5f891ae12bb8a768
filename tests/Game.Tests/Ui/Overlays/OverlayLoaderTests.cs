/*
 * Tests when a loader fires load, reload and unload as its screen opens, gains or loses focus and
 * closes. Heavy puts a loadable and a loader on one object below a screen, and Heard returns the
 * events since it was last read.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Overlays;

public sealed class OverlayLoaderTests : WidgetTest
{
    UIOverlay Dialog(string id = "Paper") => Create(() => Build.Dialog<UIOverlay>(id, "", 800).Screen);

    UIOverlayLoader Heavy(UIOverlay screen, Action<UIOverlayLoader>? setUp = null)
    {
        var heavy = Add<UIOverlayLoadable>(under: screen);
        // Listening comes before the loader is added, since on an open screen it may soon load.
        Listen((heavy.onLoad, "load"), (heavy.onReload, "reload"), (heavy.onUnload, "unload"));
        return heavy.GameObject.AddComponent(setUp ?? (_ => { }));
    }

    UIOverlay Opened(string id = "Paper")
    {
        var screen = Dialog(id);
        screen.Open();
        Settle();
        return screen;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void On_an_open_screen_it_catches_up(bool delayOneFrame)
    {
        Heavy(Opened(), loader => loader.delayOneFrame = delayOneFrame);
        Frames();
        // Without the delay both events have come by now; with it they come one step later.
        Assert.Equal(delayOneFrame ? "" : "load reload", Heard());
        Frames();
        Assert.Equal(delayOneFrame ? "load reload" : "", Heard());
    }

    [Fact]
    public void Of_a_load_and_an_unload_in_one_frame_the_later_wins()
    {
        var screen = Opened();
        Heavy(screen, loader => loader.unloadEvent = UIOverlayLoader.UnloadEvent.OnUnfocus);
        Settle();
        Heard();
        screen.onUnfocus.Raise(screen);
        screen.onFocus.Raise(screen);
        Frames(2);
        // The unload is dropped, and as the content was never gone there is a reload without a
        // load.
        Assert.Equal("reload", Heard());
        Opened("Above");
        Assert.Equal("unload", Heard());
    }

    [Fact]
    public void Buttons_and_pictures_work_each_time_their_screen_opens_however_long_it_waited()
    {
        var screen = Dialog();
        var picture = Build.Picture(screen, Look.Chest("Chest_Wood"), 100);
        Settle();
        for (int round = 0; round < 2; round++)
        {
            screen.Open();
            Settle();
            Assert.NotNull(picture.Sprite);
            Finger.Tap(screen.closeButton!);
            Settle();
            // The picture lets go of its sprite on closing and must find it again in the second
            // round.
            Assert.Equal((false, null), (screen.isOpen, picture.Sprite));
        }
    }
}
