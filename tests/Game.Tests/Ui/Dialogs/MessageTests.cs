/*
 * Checks message dialogs from the request to the last callback: their endings, reuse, costs, input
 * rules, layers, requesters and pictures, and also lobby notices and the policy screen. Ask opens
 * a standard question whose callbacks add a word to heard, then returns its dialog. Tests answer
 * with Finger or close through the managers, and compare the words, the count of overlays and the
 * dialog instance. Heard does not clear the list, so expected texts grow over a test.
 */
using Orvane.AccountManagement;
using Orvane.Engine;
using Orvane.EventSystems;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Dialogs;

public sealed class MessageTests : StageTest
{
    readonly List<string> heard = [];

    string Heard => string.Join(" ", heard);

    /// <summary>
    /// Waits until the dialog has opened and then looks it up by its id, so a caller can tap it
    /// straight away.
    /// </summary>
    UIDialogGeneric Ask(bool isCancelledBeside = false, bool? isRejectOnClose = null, string? requester = null, LootData.Chest? cost = null,
        UIDialogGeneric.Mode mode = UIDialogGeneric.Mode.Normal, RectTransform? widget = null)
    {
        string id = PopupMessageManager.PopupMessage("Soup", "More?", "Yes", isShowRejectButton: true, rejectButtonText: "No", acceptCostChest: cost,
            acceptedCallback: () => heard.Add("yes"), rejectedCallback: () => heard.Add("no"), closedCallback: () => heard.Add("closed"),
            isClickBackgroundToCancel: isCancelledBeside, isRejectOnClose: isRejectOnClose, customWidget: widget, requesterId: requester, mode: mode);
        Settle();
        return PopupMessageManager.GetDialog(id)!;
    }

    /// <summary>
    /// After a button "closed" comes before the answer, but a rejection without a button comes
    /// before "closed". With isRejectOnClose left null, closing counts as "no" unless the message
    /// may be cancelled by a press beside it. An explicit true makes it "no" there as well.
    /// </summary>
    [Theory]
    [InlineData("Accept", false, null, "closed yes")]
    [InlineData("Reject", false, null, "closed no")]
    [InlineData("Close", false, null, "closed no")]
    [InlineData("Close", true, null, "closed")]
    [InlineData("beside", true, null, "closed")]
    [InlineData("beside", true, true, "no closed")]
    [InlineData("cleared", false, null, "no closed")]
    public void However_a_message_ends_each_callback_runs_once_and_its_dialog_is_used_again(string way, bool isCancelledBeside, bool? rejects, string expected)
    {
        var screen = Ask(isCancelledBeside, rejects);
        // The place is worked out first, as the button may be gone by the second tap. The point at
        // 1200 lies beside the paper.
        var place = way is "beside" or "cleared" ? new(0, 1200) : Finger.PlaceOf(Finger.Find<UIButton>(way));
        if (way == "cleared")
            Overlays.ClearOverlays();
        Finger.Tap(place);
        // The second tap falls on a dialog that is already going away and must not answer again.
        Finger.Tap(place);
        Settle();
        Assert.Equal((expected, 0), (Heard, Overlays.overlayCount));
        Assert.Empty(PopupMessageManager.Open);
        Assert.Same(screen, Ask());
    }

    [Fact]
    public void A_message_that_asks_again_from_its_callback_is_there_to_be_answered()
    {
        // The first three taps each add "again" and ask once more. The message asked for at a
        // count of 3 has no callback, so the fourth tap just closes it.
        void Again() => PopupMessageManager.PopupMessage("", "Still no soup", "Retry", acceptedCallback: heard.Count < 3 ? Note : null);
        void Note()
        {
            heard.Add("again");
            Again();
        }

        Again();
        for (int i = 0; i < 4; i++)
        {
            Settle();
            Finger.Tap("Accept");
        }
        Settle();
        // The next message is asked for while the old dialog is still being closed, so a second
        // dialog is needed. The two then take turns, and no third is ever registered.
        Assert.Equal((3, 0, 2), (heard.Count, Overlays.overlayCount, Overlays.GetAllRegisteredOverlays().Count));
    }

    [Fact]
    public void What_cannot_be_paid_cannot_be_accepted_and_nothing_of_it_stays_for_the_next_message()
    {
        // This player has been given no gems, so a cost of 10 cannot be met.
        DataManager.instance!.UpdatePlayerData(new PlayerData { uid = 5 });
        var widget = Build.Group(UIUtil.mainCanvas!).SetSize(300, 300);
        var screen = Ask(cost: LootData.Chest.ChestGems(10), widget: widget);
        float height = Finger.Find<Plate>("Paper").Rect.Size.Y;
        Finger.Tap("Accept");
        Settle();
        Assert.False(screen.isInFocus, "Gems are offered.");
        // The overlay in front is the offer that the tap on "Accept" brought up. Closing it leads
        // back to the question, which has not been answered and still shows the gem counter.
        UIOverlayController.instance!.GetFrontOverlay()!.Close();
        Settle();
        Assert.Equal(("", true, UIPlayerStatus.StatusType.Gem), (Heard, screen.isOpen, UIPlayerStatus.instance!.GetEnabledTypes()));
        Finger.Tap("Reject");
        Settle();
        Assert.Same(screen, Ask(widget: Build.Group(UIUtil.mainCanvas!).SetSize(300, 100)));
        // The reused dialog must have dropped the old widget and the gem counter. Its paper is 200
        // lower because the widget is now 100 high instead of 300.
        Assert.Equal((false, default, height - 200),
            (widget.GameObject.IsActive, UIPlayerStatus.instance.GetEnabledTypes(), Finger.Find<Plate>("Paper").Rect.Size.Y));
        // The player data sits in a shared instance and would otherwise reach later tests.
        DataManager.instance.Logout();
    }

    [Fact]
    public void An_error_can_be_answered_while_a_tutorial_holds_the_input_and_a_plain_message_cannot()
    {
        // In selective mode the input module lets through only what has been singled out.
        Scenes.Find<SelectiveInputModule>()!.isSelectiveMode = true;
        var screen = Ask(mode: UIDialogGeneric.Mode.Error);
        // An error message also writes to the error log, and the entry is taken out here as it is
        // counted.
        Assert.Equal((true, 1), (PopupMessageManager.IsErrorDialogOpen(), Errors.RemoveAll(error => error.Contains("More?"))));
        Finger.Tap("Accept");
        Settle();
        // The same dialog now carries a plain message, so the right to be pressed must not be left
        // over from the error. The tap below adds nothing to heard.
        Assert.Same(screen, Ask());
        Finger.Tap("Accept");
        Assert.Equal("closed yes", Heard);

        // The tutorial's own target is reached through the dialog, and once for each click.
        var button = Build.Button(UIUtil.mainCanvas!, Tone.Blue, "", () => heard.Add("button"));
        button.GameObject.AddComponent<SelectiveInputTarget>().SetOnClick(() => heard.Add("step"));
        Finger.Tap(button);
        Assert.Equal("closed yes button step", Heard);
    }

    [Fact]
    public void A_message_that_comes_while_the_game_loads_shows_at_once_and_stays_on_top()
    {
        MetaManager.LoadingStart("work");
        var alert = Ask();
        MetaManager.LoadingEnd("work");
        Ask();
        // The alert was opened first and is still in front of the later question, since a message
        // asked for during loading is drawn on a higher layer.
        Assert.Equal((true, 2, SortingLayer.ForegroundVFX), (Overlays.IsFrontOverlay(alert), Overlays.overlayCount, alert.canvas!.SortingLayer));
    }

    [Fact]
    public void What_must_be_pressed_outlasts_all_screens_and_comes_one_by_one()
    {
        void Insist(string words) => PopupMessageManager.PopupMessage("", words, "Ok", acceptedCallback: () => heard.Add(words), isBinding: true);
        // A tutorial may hold the input just then.
        Scenes.Find<SelectiveInputModule>()!.isSelectiveMode = true;
        Insist("first");
        // The second waits its turn: the count below is 1 with both asked for.
        Insist("second");
        Settle();
        // Neither clearing the screens nor Escape may remove the message or run its callback.
        // IsPressDue stays true until both have been pressed.
        Overlays.ClearOverlays();
        Finger.Type(Key.Escape);
        Settle();
        Assert.Equal((1, true, ""), (Overlays.overlayCount, PopupMessageManager.IsPressDue(), Heard));
        Finger.Tap("Accept");
        Settle();
        Finger.Tap("Accept");
        Settle();
        Assert.Equal((0, false, "first second"), (Overlays.overlayCount, PopupMessageManager.IsPressDue(), Heard));
    }

    [Fact]
    public void A_requester_closes_its_front_message_or_by_prefix_all_of_them()
    {
        UIDialogGeneric first = Ask(requester: "guild.a"), second = Ask(requester: "guild.a"), third = Ask(requester: "guild.b"),
            other = Ask(requester: "store");
        // Of the two with this id the later one is in front, and closing by id takes that one
        // only.
        Assert.Same(second, PopupMessageManager.GetDialogByRequestId("guild.a"));
        PopupMessageManager.CloseDialogsByRequestId("guild.a");
        // The list runs from the front to the back, so the newest comes first.
        Assert.Equal([other, third, first], Overlays.GetAllOpenedOverlays());
        PopupMessageManager.CloseDialogsByRequestIdPrefix("guild.");
        Assert.Equal([other], Overlays.GetAllOpenedOverlays());
    }

    [Fact]
    public void Every_picture_of_a_message_is_painted() =>
        Assert.All(MessagePicture.Motifs.SelectMany(motif => (string?[])[motif.Thing, motif.Prop]).OfType<string>(), name => Assert.NotNull(Look.Thing(name)));

    [Fact]
    public void A_dialog_that_is_used_again_shows_the_picture_of_its_new_message()
    {
        string Seen(string title, string text, RectTransform? widget = null)
        {
            string id = PopupMessageManager.PopupMessage(title, text, "Word/Ok", customWidget: widget);
            Settle();
            List<Image> pictures = [];
            PopupMessageManager.GetDialog(id)!.GameObject.GetComponentsInChildren(pictures);
            // Other images of the dialog are ignored. Intersect keeps the order in which the
            // pictures were found and names each once.
            string[] names = [.. pictures.Select(picture => picture.Sprite?.Name ?? "").Intersect(["Plug", "Sleep", "Parcel", "Broom", "Megaphone"])];
            PopupMessageManager.CloseDialog(id);
            Settle();
            return string.Join(" ", names);
        }

        // The text has a say as well as the title: the third call has the same title as this one
        // but shows other pictures. A custom widget takes the place of a picture, and words
        // without a motif get the megaphone.
        Assert.Equal("Plug Sleep", Seen("Error/ConnectionError", "Error/PleaseCheckConnection"));
        Assert.Equal("", Seen("Soup", "More?", Build.Group(UIUtil.mainCanvas!)));
        Assert.Equal("Parcel Broom", Seen("Error/ConnectionError", "Error/DiskFull"));
        Assert.Equal("Megaphone", Seen("Soup", "More?"));
    }

    [Fact]
    public void Notices_come_one_after_the_other_and_only_in_the_lobby()
    {
        var notices = AutoPopupManager.instance!;
        void Append(string text, bool isForced = false) =>
            notices.AppendPopup(text, acceptedCallback: () => heard.Add(text), forceImmediate: isForced, droppedCallback: () => heard.Add("-" + text));
        // Runs time first and then reads the dialog, giving null when none is there.
        string? Shown(double after)
        {
            FrameLoop.Run(after);
            return Scenes.Find<UIDialog>()?.description!.Text;
        }

        Array.ForEach(["a", "b", "c", "d", "e"], text => Append(text));
        // A notice goes by itself: "a" is still there after 3 seconds, and 0.8 later "b" has
        // followed.
        Assert.Equal(("a", "b"), (Shown(3), Shown(0.8)));
        Finger.Tap("Accept");
        Assert.Equal("c", Shown(0.5));
        // The forced notice replaces "c" at once, and the queue goes on with "d" afterwards. "c"
        // does not come back, and its dropped callback is not heard.
        Append("forced", isForced: true);
        Assert.Equal(("forced", "d"), (Shown(0.5), Shown(3.3)));
        // Leaving the lobby drops "d", which is on show, and "e", which is waiting, and tells
        // both. "lost" is asked for during the battle: it is not shown later, and neither of its
        // callbacks runs.
        Meta.gameStateManager.AssumeGameState(GameState.Battle);
        Append("lost");
        Meta.gameStateManager.AssumeGameState(GameState.Main);
        Assert.Equal((null, "b -d -e"), (Shown(1), Heard));
    }

    [Fact]
    public void A_notice_shows_only_its_own_icon()
    {
        GameObject first = Build.Group(UIUtil.mainCanvas!).GameObject, second = Build.Group(UIUtil.mainCanvas!).GameObject;
        second.SetActive(false);
        // The first icon comes round again, so one that was hidden for another notice has to be
        // shown anew.
        foreach (var icon in (GameObject[])[first, second, first])
        {
            AutoPopupManager.instance!.AppendPopup("Soup", iconFunc: () => icon, forceImmediate: true);
            Settle();
            Assert.Equal((icon == first, icon == second), (first.IsActive, second.IsActive));
        }
    }

    [Fact]
    public void Policies_are_accepted_once_for_each_showing_and_cannot_be_escaped()
    {
        var policies = Meta.GameObject.AddComponent<PolicyManager>();
        policies.onAccepted += () => heard.Add("accepted");
        policies.Init("https://terms", null);
        // Without both addresses nothing may open, as the player would be asked to accept a text
        // that cannot be read. An error is logged instead.
        policies.ForceCheckPolicy();
        Assert.Equal((0, 1), (Overlays.overlayCount, Errors.RemoveAll(error => error.Contains("null URL"))));
        policies.Init("https://terms", "https://privacy");
        for (int i = 1; i <= 2; i++)
        {
            policies.ForceCheckPolicy();
            Settle();
            // Neither Escape nor a press beside the paper may close the screen or count as
            // consent. If one did, the tap on "Accept" would find no button.
            Finger.Type(Key.Escape);
            Finger.Tap(new System.Numerics.Vector2(0, 1300));
            Finger.Tap("Accept");
            Settle();
            // One more for each round. Listeners that piled up from showing to showing would make
            // it 3 after the second.
            Assert.Equal((i, 0), (heard.Count, Overlays.overlayCount));
        }
    }
}
