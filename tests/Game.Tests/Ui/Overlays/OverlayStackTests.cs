/*
 * Tests the overlay stack: the order of events, focus, sorting and dimming, and what happens when
 * requests collide. The constructor subscribes to six signals of the stack, so their events land
 * in one list as id.name, in the order they were raised. Open settles after each overlay and
 * empties that list, so a test hears only what it does afterwards; Heard reads the list and
 * empties it too. Checks before Settle look at what a call does at once, checks after it at what
 * follows with the fades.
 */
using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Overlays;

public sealed class OverlayStackTests : StageTest
{
    readonly List<string> heard = [];

    public OverlayStackTests()
    {
        foreach (var (name, signal) in new[]
        {
            ("open", Overlays.onOpen), ("opened", Overlays.onOpened), ("close", Overlays.onClose),
            ("closed", Overlays.onClosed), ("focus", Overlays.onFocus), ("unfocus", Overlays.onUnfocus),
        })
            signal.Add(overlay => heard.Add($"{overlay.id}.{name}"));
    }

    UIWidget Dimmer => Overlays.overlayView.dimmer;

    /// <summary>
    /// Front overlay first: after opening P, A and B it reads B A P.
    /// </summary>
    string Stack => string.Join(" ", Overlays.GetAllOpenedOverlays().Select(overlay => overlay.id));

    UIOverlay Dialog(string id) => Create(() => Build.Dialog<UIOverlay>(id, "", 800).Screen);

    UIOverlay Page(string id) => Create(() => Build.Page<UIOverlay>(id, "").Screen);

    string Heard()
    {
        string all = string.Join(" ", heard);
        heard.Clear();
        return all;
    }

    void Open(params UIOverlay[] overlays)
    {
        foreach (var overlay in overlays)
        {
            overlay.Open();
            Settle();
        }
        heard.Clear();
    }

    [Fact]
    public void An_opening_takes_the_focus_before_its_fade_and_a_closing_gives_it_up_after()
    {
        UIOverlay a = Dialog("A"), b = Dialog("B");
        Open(a);
        b.OpenWithCallback(() => heard.Add("done"));
        // No frame has run since, so the focus moves with the request, not with the fade.
        Assert.Equal("B.open A.unfocus B.focus", Heard());
        Settle();
        Assert.Equal("B.opened done", Heard());
        b.AppendOnCloseOneTimeCallback(() => heard.Add("after"), isAfterClose: true);
        b.AppendOnCloseOneTimeCallback(() => heard.Add("before"), isAfterClose: false);
        b.Close();
        // B leaves the stack at once, but A gets its focus back only after the fade.
        Assert.Equal(("B.unfocus B.close", "A"), (Heard(), Stack));
        Settle();
        Assert.Equal("before A.focus B.closed after", Heard());
    }

    [Fact]
    public void The_instant_forms_tell_in_their_own_order_and_lose_no_callback()
    {
        UIOverlay a = Dialog("A"), b = Dialog("B");
        Open(a);
        b.OpenInstant();
        Assert.Equal("B.open B.opened A.unfocus B.focus", Heard());
        b.AppendOnCloseOneTimeCallback(() => heard.Add("before"), isAfterClose: false);
        b.CloseInstant();
        // The callback is missing here because it runs only in a later frame; the last check finds
        // it.
        Assert.Equal("B.unfocus B.close B.closed A.focus", Heard());
        Settle();
        Assert.Equal("before", Heard());
    }

    [Fact]
    public void Dialogs_lie_in_steps_with_the_dimmer_under_the_first_and_all_below_blurred_and_deaf()
    {
        UIOverlay page = Page("P"), a = Dialog("A"), b = Dialog("B");
        Open(page, a, b);
        // Overlays lie 10 apart and the dimmer takes a step of its own under the front dialog: B
        // 30, dimmer 20, A 10, P 0.
        Assert.Equal([30, 20, 10, 0], new[] { b.canvas, Dimmer.GetComponent<Canvas>(), a.canvas, page.canvas }.Select(canvas => canvas!.SortingOrder));
        Assert.Equal([true, false, false], new[] { b, a, page }.Select(overlay => overlay.canvas!.TakesInput));
        // The front dialog is drawn by the meta camera, so the blur of the main camera reaches
        // only what lies below.
        Assert.Equal([Meta.metaUiManager!.metaCamera, Camera.Main, Camera.Main], new[] { b, a, page }.Select(overlay => overlay.canvas!.WorldCamera));
        Assert.True(Camera.Main!.Blur);

        Open(Page("Q"));
        // A full-screen page hides all below it, so neither blur nor dimmer is needed.
        Assert.Equal((false, false, false), (Camera.Main.Blur, Dimmer.IsDisplayed(), b.GameObject.IsActive));
        Finger.Type(Key.Escape);
        Settle();
        Assert.Equal(("B A P", true, true), (Stack, Dimmer.IsDisplayed(), a.GameObject.IsActive && b.GameObject.IsActive));
        Assert.True(Overlays.CloseOverlaysUntil(page));
        Assert.Equal(("P", false, false), (Stack, Camera.Main.Blur, Dimmer.IsDisplayed()));
    }

    [Fact]
    public void What_keeps_its_layer_and_so_its_sharpness_shows_its_ribbon_above_the_next_dialogs()
    {
        UIOverlay a = Dialog("A"), b = Dialog("B");
        a.isOverrideLayer = b.isOverrideLayer = true;
        float RibbonOf(UIOverlay dialog) => dialog.paper!.GameObject.Find("Ribbon")!.Rect.WorldRect.Center.Y;

        Open(a, b);
        // Both dialogs have the same layout, so a difference above 120 can only come from lifting
        // A.
        Assert.True(a.GameObject.IsActive && RibbonOf(a) - RibbonOf(b) > 120);
        b.Close();
        Settle();
        Assert.Equal(0, a.paper!.AnchoredPosition.Y);
    }

    [Fact]
    public void What_stays_on_top_comes_back_unless_it_was_closed_meanwhile()
    {
        UIOverlay alert = Dialog("S"), a = Dialog("A"), b = Dialog("B");
        alert.stayOnTop = true;
        Open(alert, a);
        Assert.Equal("S A", Stack);
        b.Open();
        // B is still opening and S may have to make way for it; closed now, S must not be put back
        // when B is done.
        alert.Close();
        Settle();
        Assert.Equal("B A", Stack);
    }

    [Fact]
    public void A_volatile_overlay_takes_nobodys_focus()
    {
        UIOverlay a = Dialog("A"), tip = Dialog("T");
        tip.isVolatile = true;
        Open(a);
        tip.Open();
        Settle();
        tip.Close();
        Settle();
        // The list has no A.unfocus and no T.focus, so A kept the focus the whole time.
        Assert.Equal(("T.open T.opened T.unfocus T.close T.closed", true), (Heard(), a.isInFocus));
    }

    [Fact]
    public void An_opening_waits_for_the_loading_to_end_and_a_change_of_state_closes_all()
    {
        var a = Dialog("A");
        MetaManager.LoadingStart("work");
        Open(a);
        Assert.Equal("", Stack);
        MetaManager.LoadingEnd("work");
        Settle();
        Assert.Equal("A", Stack);
        Meta.gameStateManager.SetGameState(GameState.Battle, false);
        Assert.Equal(("", UIOverlay.OpenState.Closed), (Stack, a.openState));
        Errors.RemoveAll(error => error.Contains("BattleScene"));
    }

    [Fact]
    public void A_screen_made_in_one_state_opens_in_the_scene_of_the_next()
    {
        var template = Templates.Build(() => Build.Dialog<UIOverlay>("A", "", 800).Screen.GameObject).GetComponent<UIOverlay>();
        var lobby = new GameObject("empty_Root");
        var a = Overlays.CreateOverlay(template, isRoot: true)!;
        Settle();
        // The old scene's root goes inactive; a screen still hanging below it could not show,
        // which the recorded IsActive would tell.
        lobby.SetActive(false);
        Scenes.Register("next", () => _ = new GameObject("next_Root"));
        Scenes.Active = Scenes.Load("next", beside: true)!;
        a.onOpen.Add(_ => heard.Add($"{a.GameObject.IsActive}"));
        a.Open();
        Settle();
        // The stack's signal is raised before the screen's own, hence A.open before True. The size
        // shows that the screen fills the stage in the new scene.
        Assert.Equal(("A.open True A.focus A.opened", Stage.Size), (Heard(), a.GameObject.Rect.Size));
    }

    [Fact]
    public void A_screen_is_made_once_and_one_that_goes_takes_its_dimmer_along()
    {
        var template = Templates.Build(() => Build.Dialog<UIOverlay>("A", "", 800).Screen.GameObject).GetComponent<UIOverlay>();
        var a = Overlays.CreateOrOpenOverlay(template)!;
        // The id decides: the same template gives the same overlay until overrideId names another.
        Assert.Same(a, Overlays.CreateOverlay(template));
        var other = Overlays.CreateOverlay(template, overrideId: "other")!;
        Assert.Equal([a, other], [Overlays.FindOverlayById("A"), Overlays.FindOverlayById("other")]);
        other.destroyOnClose = true;
        Open(other);
        other.Close();
        Settle();
        Assert.Equal((true, "other.closed"), (other.IsDestroyed, heard[^1]));
        a.GameObject.Destroy();
        Settle();
        Assert.Equal(("", false), (Stack, Dimmer.IsDisplayed()));
        Assert.Empty(Overlays.GetAllRegisteredOverlays());
    }

    [Fact]
    public void A_sequence_opens_each_after_the_one_before_also_behind_a_wipe()
    {
        ABTestManager.instance!.UpdateABSettings(1);
        Open(Page("P"));
        var q = Page("Q");
        // The null entry is skipped, and A waits until Q is closed.
        Overlays.OpenOverlaySequence([q, null, Dialog("A")]);
        // Input is off while the wipe runs, so nothing can be tapped in between.
        Assert.Equal(("P", false), (Stack, Overlays.overlayView.IsInputEnabled()));
        Settle();
        Assert.Equal(("Q P", true), (Stack, Overlays.overlayView.IsInputEnabled()));
        q.Close();
        Settle();
        Assert.Equal("A P", Stack);
    }

    [Fact]
    public void Escape_presses_the_close_button_only_where_a_finger_could()
    {
        var input = Scenes.Find<SelectiveInputModule>()!;
        UIOverlay a = Dialog("A"), bare = Create(() => Build.Overlay<UIOverlay>("Bare"));
        Open(a, bare);
        // Each case blocks Escape in one way: a front overlay without a close button, selective
        // input, or input turned off. The second action undoes it before the next case.
        foreach (var (before, after) in new (Action, Action)[]
        {
            (() => { }, bare.CloseInstant),
            (() => input.isSelectiveMode = true, () => input.isSelectiveMode = false),
            (() => Overlays.overlayView.SetInputEnabled(false), () => Overlays.overlayView.SetInputEnabled(true)),
        })
        {
            before();
            string stack = Stack;
            Finger.Type(Key.Escape);
            Assert.Equal(stack, Stack);
            after();
        }
        Finger.Type(Key.Escape);
        Assert.Equal("", Stack);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Whatever_interrupts_what_each_screen_ends_as_it_was_last_asked(int seed)
    {
        ABTestManager.instance!.UpdateABSettings(1);
        var dice = new Random(seed);
        UIOverlay[] all = [Page("P"), Page("Q"), Dialog("A"), Dialog("B"), Dialog("C")];
        var wanted = new HashSet<UIOverlay>();
        for (int round = 0; round < 60; round++)
        {
            for (int step = dice.Next(1, 6); step > 0; step--)
            {
                var overlay = all[dice.Next(all.Length)];
                // 0 to 2 open and 3 to 5 close, matching the order of the array, so a deed below 3
                // means the overlay should end open.
                int deed = dice.Next(6);
                ((Action[])[overlay.Open, overlay.Open, overlay.OpenInstant, overlay.Close, overlay.Close, overlay.CloseInstant])[deed]();
                _ = deed < 3 ? wanted.Add(overlay) : wanted.Remove(overlay);
                // Runs 0 to 14 frames. The product is 0 in 10 of 24 cases, so many requests meet
                // in one frame while others can land amid a fade.
                FrameLoop.Run(dice.Next(3) * dice.Next(8) * FrameLoop.Step);
            }
            Settle();
            bool isCovered = false;
            Assert.Equal(wanted.Select(overlay => overlay.id).Order(), Stack.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order());
            foreach (var overlay in Overlays.GetAllOpenedOverlays())
            {
                Assert.Equal((UIOverlay.OpenState.Opened, !isCovered, true), (overlay.openState, overlay.GameObject.IsActive, overlay.Enabled));
                Assert.Equal(Overlays.IsFrontOverlay(overlay), overlay.isInFocus);
                // Set after the check, so the first full-screen overlay is itself still active and
                // only those behind it must not be: in A Q P, P is off.
                isCovered |= overlay.isFullScreen;
            }
            Assert.All(all.Except(wanted), overlay => Assert.Equal((UIOverlay.OpenState.Closed, false), (overlay.openState, overlay.GameObject.IsActive)));
            // An empty stack gives null, which fails the pattern, so no dimmer is expected.
            Assert.Equal(Overlays.GetFrontOverlay() is { isFullScreen: false }, Dimmer.IsDisplayed());
            Assert.Equal((false, true, 3), (Overlays.isTransitioning, Overlays.overlayView.IsInputEnabled(), Camera.All.Count));
        }
    }
}
