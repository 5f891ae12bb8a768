/*
 * Tests what hangs on overlays: preloading behind the loading screen, sprites and widgets that
 * follow the screen they sit in, the interval between data checks, and the memory a waiting dialog
 * uses. Two small subclasses help: one is held in preloading by a flag the test sets, the other
 * writes down the overlay events it is told of.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Overlays;

public sealed class OverlayHelperTests : StageTest
{
    sealed class Preloading : UIOverlay
    {
        public bool IsReady;

        public override bool IsDonePreloading() => IsReady;
    }

    sealed class Follower : UIOverlayWidget
    {
        public string Heard = "";

        protected override void OnOverlayOpen(UIOverlay openOverlay) => Heard += "open ";

        protected override void OnOverlayOpened(UIOverlay openOverlay) => Heard += "opened ";

        protected override void OnOverlayClosed(UIOverlay closeOverlay) => Heard += "closed ";
    }

    [Fact]
    public void A_screen_that_preloads_holds_the_loading_up_unseen_and_then_lets_it_end()
    {
        MetaManager.LoadingStart("work");
        var template = Templates.Build(() => Build.Page<Preloading>("Slow", "").Screen.GameObject);
        var maker = UIUtil.mainCanvas!.GameObject.AddComponent<OrvAssetOverlayInstantiator>(made => made.prefab = new(template));
        Settle();
        MetaManager.LoadingEnd("work");
        var screen = maker.GetInstantiated<Preloading>()!;
        // The screen's own lock, named after its id, keeps the loading up after the work has
        // ended, and alpha 0 keeps the screen unseen.
        Assert.Equal((true, 0), (MetaManager.HasLock("PRELOAD_Slow"), screen.widget.canvasGroup.Alpha));
        screen.IsReady = true;
        Settle();
        // Preloading does not open the screen, so its object is inactive until Open is called.
        Assert.Equal((false, false), (Meta.gameStateManager.isLoading, screen.GameObject.IsActive));
        screen.Open();
        Settle();
        Assert.Equal((UIOverlay.OpenState.Opened, 1), (screen.openState, screen.widget.canvasGroup.Alpha));
    }

    [Fact]
    public void What_sits_in_a_screen_follows_it_also_when_it_comes_late()
    {
        UIOverlay screen = Create(() => Build.Dialog<UIOverlay>("A", "", 800).Screen), over = Create(() => Build.Dialog<UIOverlay>("B", "", 800).Screen);
        var sprite = new GameObject("Sprite", screen.Transform).AddComponent<SpriteRenderer>();
        sprite.GameObject.AddComponent<RendererFollowOverlay>(follower => follower.sortOrderOffset = 5);
        screen.Open();
        Settle();
        var late = Build.Group(screen).GameObject.AddComponent<Follower>();
        // Of the 15, 5 is the follower's offset and 10 the order of the screen.
        Assert.Equal((true, 1, 15, Layer.Notifications), (sprite.Enabled, sprite.Color.a, sprite.SortingOrder, sprite.GameObject.Layer));
        over.Open();
        Settle();
        Assert.False(sprite.Enabled);
        screen.Close();
        Settle();
        // The widget was added after the screen had opened, yet it is told of both steps it
        // missed.
        Assert.Equal("open opened closed ", late.Heard);
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(6, true)]
    [InlineData(-600, true)]
    public void The_games_data_is_checked_again_five_minutes_after_it_matched(int minutes, bool expected)
    {
        var ui = Meta.metaUiManager!;
        Assert.True(ui.IsCheckDataFiles());
        // Puts the last match the given minutes into the past; -600 puts it ten hours into the
        // future, which counts as out of date, as after a clock was set back.
        Preferences.Shared.SetString("CHECK_DATA_TIME", Device.Clock.GetUtcNow().AddMinutes(-minutes).ToString("o"));
        Assert.Equal(expected, ui.IsCheckDataFiles());
    }

    [Fact]
    public void An_open_dialog_allocates_nothing_while_it_waits()
    {
        PopupMessageManager.PopupMessage("Soup", "More?", "Yes");
        // The first second takes the allocations of the opening, so the next one measures waiting
        // alone.
        FrameLoop.Run(1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Run(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
