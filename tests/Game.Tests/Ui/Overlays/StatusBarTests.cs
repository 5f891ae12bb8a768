/*
 * Checks how the player status bar swaps its counters when screens open, when its state is saved
 * and restored, and when a counter is looked up. The constructor nests a gold and a gem counter in
 * one outer element that slides to a height of 200, then settles, so a test starts with the bar at
 * rest. Tests act on the bar or on a screen, pass time with Settle and compare Seen, a snapshot of
 * height, touchability and both alphas.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using static Orvane.UI.UIPlayerStatus;

namespace Orvane.Game.Tests.Ui.Overlays;

public sealed class StatusBarTests : StageTest
{
    sealed class SlowScreen : UIOverlay
    {
        public bool IsLoaded;

        public override bool IsDoneLoading() => IsLoaded;
    }

    readonly UIPlayerStatus bar;
    readonly UIPlayerStatusElement purses, gold, gems;

    public StatusBarTests()
    {
        bar = Meta.uiPlayerStatus!;
        ABTestManager.instance!.UpdateABSettings(1);
        Meta.playerStatusOverlay!.Display();
        purses = Element(bar, StatusType.Gold | StatusType.Gem);
        purses.anim = purses.GameObject.AddComponent<UIPlayerStatusAnim>(slide => (slide.target, slide.targetPos) = (purses.GameObject.Rect, new(0, 200)));
        purses.childElements = [gold = Element(purses, StatusType.Gold), gems = Element(purses, StatusType.Gem)];
        bar.statusElements = [purses];
        Settle();
    }

    (float Y, bool IsTouchable, float Gold, float Gems) Seen =>
        (purses.GameObject.Rect.AnchoredPosition.Y, purses.canvasGroup!.BlocksRaycasts, gold.canvasGroup!.Alpha, gems.canvasGroup!.Alpha);

    static UIPlayerStatusElement Element(Component parent, StatusType types)
    {
        var group = Build.Group(parent).GameObject.AddComponent<CanvasGroup>();
        return group.GameObject.AddComponent<UIPlayerStatusElement>(element => (element.statusTypes, element.canvasGroup) = (types, group));
    }

    [Fact]
    public void Counters_change_out_of_view_and_come_back_when_the_front_screen_has_loaded()
    {
        var screen = Create(() => Build.Overlay<SlowScreen>("Slow"));
        screen.statusDisplay = StatusType.Gem;
        screen.Open();
        // No time has passed since Open, so nothing has moved or faded yet, but touches are
        // already refused.
        Assert.Equal((0, false, 1, 1), Seen);
        Settle();
        // Gold is switched off while the bar stands at 200, and the bar waits there until IsLoaded
        // turns true.
        Assert.Equal((200, false, 0, 1), Seen);
        screen.IsLoaded = true;
        Settle();
        Assert.Equal((0, true, 0, 1), Seen);
        screen.Close();
        Settle();
        Assert.Equal((0, true, 1, 1), Seen);
    }

    [Fact]
    public void What_was_saved_first_comes_back_and_nothing_gets_in_between()
    {
        bar.SaveAndEnableStatus(StatusType.Gold);
        bar.HideAndSaveStatus();
        bar.EnableStatusTypes(StatusType.Gem);
        Settle();
        Assert.Equal((200, false, 0, 0), Seen);
        // One restore is enough after two saves: the second save must not replace the first, or
        // gold alone would come back instead of the default.
        bar.RestoreStatus();
        Assert.Equal(GetDefaultStatusDisplay(), bar.GetEnabledTypes());
    }

    [Fact]
    public void Loot_flies_to_the_front_screens_own_counter_before_the_bars()
    {
        var screen = Create(() => Build.Overlay<UIOverlay>("Shop"));
        screen.statusElements = [Element(screen, StatusType.Gold)];
        screen.OpenInstant();
        // Gold comes from the screen, gems fall back to the bar, and the shield, which neither of
        // them has, gives null.
        Assert.Equal([screen.statusElements[0], gems, null],
            new[] { SpecType.GOLD, SpecType.GEMS, SpecType.SHIELD }.Select(bar.GetPlayerStatusElementBySpecType));
    }
}
