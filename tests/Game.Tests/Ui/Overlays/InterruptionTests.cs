/*
 * Provokes clashes between overlays that open, close or wait at the same time, and checks which
 * one ends up in front, has the focus or gets the tap. Each test starts with the lobby page open
 * and settled, and puts messages, menus, dialogs or tooltips on it, often through the small
 * helpers. Callbacks write words into one shared list, so the order of the answers shows which
 * overlay got a tap. Settle lets pending openings and closings finish; where it is left out, the
 * next step lands in the middle of one.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Overlays;

/// <summary>Screens, messages, menus and keys that get in each other's way.</summary>
public sealed class InterruptionTests : StageTest
{
    readonly UIOverlay lobby;
    readonly List<string> heard = [];

    public InterruptionTests()
    {
        ABTestManager.instance!.UpdateABSettings(1);
        lobby = Page("Lobby");
        lobby.OpenInstant();
        Settle();
    }

    UIOverlay Page(string id) => Create(() => Build.Page<UIOverlay>(id, "").Screen);

    UIOverlay Dialog(string id) => Create(() => Build.Dialog<UIOverlay>(id, "", 800).Screen);

    /// <summary>
    /// Accepting the message adds its own words to the list, so a test can tell which message was
    /// answered.
    /// </summary>
    UIDialogGeneric Tell(string words, UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Alert) =>
        PopupMessageManager.GetDialog(PopupMessageManager.PopupMessage("Soup", words, "Ok", acceptedCallback: () => heard.Add(words), mode: mode))!;

    UIButtonOptionsMenu Offer(Action? chosen = null)
    {
        var menu = UIOverlayManager.instance!.CreateOptionsMenu()!;
        menu.SetTarget("Test", Build.Group(lobby).SetSize(100, 100), false, UIButtonOptionsMenu.MenuPosition.Below);
        menu.AddOption("Look", chosen);
        menu.Open();
        Settle();
        return menu;
    }

    [Theory, InlineData("wipe"), InlineData("loading")]
    public void An_alert_stays_in_front_of_a_screen_that_was_still_waiting_to_open(string wait)
    {
        // This loading is not ended in the test, so the alert has to come up and be answered while
        // it lasts.
        if (wait == "loading")
            MetaManager.LoadingStart("work");
        (wait == "wipe" ? Page("Late") : Dialog("Late")).Open();
        // Three frames only, so the alert arrives before the late screen has opened.
        FrameLoop.Run(3 * FrameLoop.Step);
        var alert = Tell("cold");
        Settle();
        Finger.Tap(alert.dialog.acceptButton!);
        Assert.Equal(["cold"], heard);
    }

    [Fact]
    public void All_alerts_are_answered_before_a_message_that_came_after_them()
    {
        foreach (string words in (string[])["first", "second", "plain"])
        {
            Tell(words, words == "plain" ? UIDialogGeneric.Mode.Normal : UIDialogGeneric.Mode.Alert);
            Settle();
        }
        // One place serves for all three, so each tap hits whichever dialog is in front by then.
        var place = Finger.PlaceOf(((UIDialogGeneric)Overlays.GetFrontOverlay()!).dialog.acceptButton!);
        for (int i = 0; i < 3; i++)
        {
            Finger.Tap(place);
            Settle();
        }
        // The second alert lies over the first, while the plain message has to wait for both.
        Assert.Equal(["second", "first", "plain"], heard);
    }

    [Fact]
    public void A_message_of_any_length_keeps_its_button_on_the_screen()
    {
        var alert = Tell(string.Concat(Enumerable.Repeat("The soup has gone cold. ", 300)));
        Settle();
        Finger.Tap(alert.dialog.acceptButton!);
        // The stage has its origin in the middle, so this range is its lower half.
        Assert.InRange(alert.dialog.acceptButton!.GameObject.Rect.WorldRect.Y, -Stage.Size.Y / 2, 0);
        Assert.Single(heard);
    }

    [Fact]
    public void The_enter_key_presses_the_last_button_again_only_while_a_finger_could()
    {
        var button = Build.Button(lobby, Tone.Blue, "", () => heard.Add("pressed"));
        Finger.Tap(button);
        Settle();
        Finger.Type(Key.Enter);
        Assert.Equal(2, heard.Count);
        Dialog("Question").Open();
        Settle();
        // The dialog now covers the button, so Enter must not add a third press.
        Finger.Type(Key.Enter);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_screen_gets_its_focus_back_when_a_message_came_and_went_over_its_menu()
    {
        var menu = Offer();
        Tell("hello", UIDialogGeneric.Mode.Normal);
        Settle();
        Finger.Type(Key.Escape);
        Settle();
        menu.Close();
        Settle();
        Assert.True(lobby.isInFocus);
    }

    [Fact]
    public void A_page_that_a_menu_leads_to_comes_behind_its_whole_wipe()
    {
        var page = Page("Profile");
        float dark = 0;
        page.onOpen.Add(_ => dark = Meta.metaUiManager!.screenWipe.intensity);
        Finger.Tap(Offer(page.Open).GetButton(0)!);
        Settle();
        // The variable starts at 0, so -1 shows that the page did open and found the wipe at that
        // intensity.
        Assert.Equal(-1, dark);
        Assert.Equal([page, lobby], Overlays.GetAllOpenedOverlays());
    }

    [Fact]
    public void A_screen_that_a_cleared_message_asks_for_is_open_afterwards()
    {
        PopupMessageManager.PopupMessage("Soup", "More?", "Ok", rejectedCallback: lobby.Open);
        Settle();
        // Clearing rejects the message, and its callback asks for the lobby in the middle of the
        // clearing; that request must outlive it.
        Overlays.ClearOverlays();
        Settle();
        Assert.Equal((true, true), (Overlays.IsFrontOverlay(lobby), lobby.isOpen));
    }

    [Fact]
    public void A_tooltip_goes_when_a_screen_from_below_comes_to_the_front()
    {
        UIOverlayManager.instance!.OpenTooltipManager()!.OpenTooltip(lobby.closeButton!.Transform, "Soup", "Hot");
        Settle();
        // The lobby is open already, so this only brings it to the front.
        lobby.Open();
        Settle();
        Assert.Equal([lobby], Overlays.GetAllOpenedOverlays());
    }

    [Fact]
    public void A_tap_shorter_than_a_frame_moves_the_tooltip_to_the_next_button()
    {
        foreach (int y in (int[])[600, -600])
        {
            var button = Build.Button(lobby, Tone.Blue, "").Place(0, y);
            button.onClick.Add(() => UIOverlayManager.instance!.OpenTooltipManager()!.OpenTooltip(button.Transform, "Soup", "Hot"));
            Settle();
            RawInput.ReportMove(Stage.WorldToScreen(Finger.PlaceOf(button)));
            RawInput.Report(PointerButton.Left, true);
            // Press and release are both reported before the next frame, so a button state read
            // once a frame would miss the tap.
            RawInput.Report(PointerButton.Left, false);
            Settle();
            // In the second round this also proves that the bubble left the first button, 1200
            // units higher.
            Assert.InRange(Finger.Find<Plate>("Bubble").Rect.WorldRect.Y - y, 0, 200);
        }
    }

    [Fact]
    public void A_dialog_that_was_opened_under_a_leaving_scene_leaves_the_stack_with_it()
    {
        var leaving = Build.Group(lobby).GameObject;
        leaving.SetActive(false);
        var template = Templates.Build(static () => Build.Dialog<UIOverlay>("Late", "", 800).Screen.GameObject).GetComponent<UIOverlay>();
        Overlays.CreateOrOpenOverlay(template, leaving.Transform);
        leaving.DestroyNow();
        Tell("cold").Close();
        Settle();
        Assert.Equal([lobby], Overlays.GetAllOpenedOverlays());
    }

    [Fact]
    public void A_screen_that_is_opened_again_as_it_closes_keeps_what_it_has_just_loaded()
    {
        var menu = Create(static () => Build.Dialog<Menu>("Menu", "", 800).Screen);
        menu.OpenInstant();
        menu.AppendOnCloseOneTimeCallback(menu.OpenInstant, isAfterClose: true);
        menu.CloseInstant();
        // The callback runs after the unload, so the new load has the last word and its data
        // stays.
        Assert.Equal("load detach unload load ", menu.Diary);
        menu.GameObject.DestroyNow();
        // Destroying an open menu detaches it without unloading.
        Assert.EndsWith("load detach ", menu.Diary);
    }

    sealed class Menu : UIOverlay
    {
        public string Diary = "";

        public override void Unload()
        {
            base.Unload();
            Diary += "unload ";
        }

        protected override void OnOpen()
        {
            base.OnOpen();
            Diary += "load ";
        }

        protected override void Detach() => Diary += "detach ";
    }
}
