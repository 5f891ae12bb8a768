/*
 * Builds the chest dialog's objects in code and stores them in the fields that the dialog's logic
 * works with. The chest's name and contents stand above, and below them four question panels share
 * the same room. All four are built here, and UpdateDialogMode later leaves at most one of them
 * active. Question makes the panel and its row, and Opener and the deed buttons fill the row.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The chest and its contents, one question, and the answer at the foot.</summary>
public sealed partial class UIChestUnlockDialog
{
    public const string Bundle = "meta/chests/prefabs", Asset = "Overlay_ChestUnlock";
    /// <summary>
    /// Width of the main answer. Opener takes what is left of DialogRoom after this and one gap, so
    /// the two fill the row exactly and a change here resizes both.
    /// </summary>
    const float DeedWidth = 736;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        // The title starts empty because its label is handed to a component for the chest's name.
        var (screen, room, paper, _, title, _) = Build.Dialog<UIChestUnlockDialog>(Asset, "", 1368);
        screen.statusDisplay = UIPlayerStatus.GetDefaultStatusDisplay();
        title.GameObject.AddComponent<UIZKChestNameText>().text = title;
        Contents(Build.Panel(room, Tone.Blue, Sizes.DialogRoom, 520).FromTop(284));
        screen.chestInfo = ChestTemplates.Gather(paper);

        var row = Question(room, "Chest/UnlockQuestion", "Chest/UnlockHint", out screen.unlockPanel);
        (screen.chestOpenerButton, screen.chestOpenerCountText) = screen.Opener(row);
        screen.unlockButton = Build.DeedButton(row, Tone.Gold, "Chest/Unlock", new(Look.Piece("Clock")), screen.OnUnlockClicked, DeedWidth);
        // The timer writes into the button's own label, so setting unlockTimer changes what the
        // unlock button reads.
        screen.unlockTimer = screen.unlockButton.GameObject.AddComponent<UITimer>(timer =>
            (timer.timerText, timer.timeFormat) = (screen.unlockButton.GoodsOn().Label, TimeUtil.TimeSpanFormat.SingleLetter));

        // This question sits 76 higher than the others (640 instead of 716) to make room: its hint
        // falls at 640 + 92 = 732, and the waiting row follows at 852.
        row = Question(room, "Chest/OpenQuestion", "Chest/OpeningHint", out screen.quickUnlockPanel, down: 640);
        // Hangs under the panel and not under the room, so that it vanishes together with the
        // question.
        var waiting = Build.Group(screen.quickUnlockPanel.Rect, "Waiting").SetSize(Sizes.DialogRoom, Sizes.Small).FromTop(852).Abreast(Sizes.Gap);
        screen.quickUnlockTimer = Build.Clock(waiting, Letters.Label);
        screen.adsReduceTimeButton = Build.DeedButton(waiting, Tone.Green, "Word/Skip", Goods.Thing("Ad"), screen.OnAdsReduceTimeClicked, 640, Sizes.Small);
        // One timer serves two readings, which UpdateAdButton chooses between: the time an ad
        // takes off, or the wait until the next ad.
        screen.adsReduceTimer = screen.adsReduceTimeButton.GameObject.AddComponent<UITimer>(timer =>
            (timer.timerText, timer.timeFormat) = (screen.adsReduceTimeButton.GoodsOn().Label, TimeUtil.TimeSpanFormat.LettersClosest));
        (screen.quickChestOpenerButton, screen.quickChestOpenerCountText) = screen.Opener(row);
        screen.quickUnlockButton = Build.DeedButton(row, Tone.Gold, "Chest/Open", Goods.Thing("Gems"), screen.OnQuickUnlockClicked, DeedWidth);
        screen.quickUnlockCost = screen.quickUnlockButton.GoodsOn().Number;

        // For a chest whose lock cannot start while another runs. Gems and openers still work,
        // through the same HandleQuickUnlock as in the panel before.
        row = Question(room, "Chest/OpenQuestion", "Chest/BusyHint", out screen.unlockOtherPanel);
        (screen.otherChestOpenerButton, screen.otherChestOpenerCountText) = screen.Opener(row);
        screen.unlockOtherButton = Build.DeedButton(row, Tone.Gold, "Chest/Open", Goods.Thing("Gems"), screen.OnUnlockOtherClicked, DeedWidth);
        screen.unlockOtherCost = screen.unlockOtherButton.GoodsOn().Number;

        // No opener and no price here, since the wait is already over.
        row = Question(room, "Chest/Ready", "Chest/ReadyHint", out screen.openNowPanel);
        screen.openNowButton = Build.Button(row, Tone.Gold, "Chest/Open", screen.OnOpenNowClicked, DeedWidth, Sizes.Large);
        return screen.GameObject;
    }

    /// <summary>
    /// Lays the picture on the left and the lines on the right. It needs nothing of the dialog,
    /// only a plate to build on.
    /// </summary>
    internal static void Contents(Plate stage)
    {
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1100).Place(-290, 0);
        ChestTemplates.Icon(stage, 420).Size(520, 420).Place(-300, 0);
        var lines = Build.Group(stage, "Lines").SetSize(540, 480).Right(44).Stacked(8);
        stage.GameObject.AddComponent<UIZKChestGoldRange>(range =>
            (range.rangeText, range.rangeFormat) = (Line("Gold", "Chest/Gold"), ChestTemplates.RangeFormat));
        stage.GameObject.AddComponent<UIZKChestCardCount>().cardCount = Line("Card", "Chest/Cards");
        // These three get the number and also the line around it, so the component can reach the
        // whole line and not just its digits.
        stage.GameObject.AddComponent<UIZKChestCardTypeCount>(sure =>
        {
            (sure.countRare, sure.countEpic, sure.countLegendary) =
                (Line("CardRare", "Chest/SureRare"), Line("CardEpic", "Chest/SureEpic"), Line("CardLegendary", "Rarity/Tier4"));
            (sure.objRare, sure.objEpic, sure.objLegendary) = (LineOf(sure.countRare), LineOf(sure.countEpic), LineOf(sure.countLegendary));
        });

        // Gold shows a range and needs a wide number, so its name gets 120 and its number 370; the
        // others get 290 and 200. Both pairs make 490, which fits the 540 of the line less the
        // margins of 24 and 16.
        UITextInt Line(string thing, string name)
        {
            var line = Build.Inset(lines, 540, 88);
            Build.Note(line, name, Letters.Caption, maxWidth: thing == "Gold" ? 120 : 290).Right(24);
            return Build.Amount(line, Goods.Thing(thing), maxWidth: thing == "Gold" ? 370 : 200).Left(16).Number;
        }

        // Climbs two levels, from the number to its amount and on to the inset. It holds only
        // while Build.Amount nests its number exactly one level deep.
        static GameObject LineOf(UITextInt number) => number.Transform.Parent!.Parent!.GameObject;
    }

    /// <summary>Returns the row for its buttons.</summary>
    static RectTransform Question(RectTransform room, string question, string hint, out GameObject panel, float down = 716)
    {
        var root = Build.Group(room, "Question").Fill();
        panel = root.GameObject;
        Build.InkTitle(root, question, Letters.Title, Sizes.DialogRoom).FromTop(down);
        Build.Note(root, hint, Letters.Body, Look.Ink, Sizes.DialogRoom).FromTop(down + 92);
        // Measured from the bottom, so the answers stay in place whatever "down" is.
        var row = Build.Group(root, "Answers").SetSize(Sizes.DialogRoom, Sizes.Large).FromBottom(116);
        return row.Abreast(Sizes.Gap);
    }

    (UIButton, UITextInt) Opener(RectTransform row)
    {
        // The chip with the count sticks out 14 above the button's top edge. The click handler is
        // the same in each panel, as it depends only on the slot.
        var button = Build.Button(row, Tone.Blue, "Chest/UseOpener", OnChestOpenerQuickUnlockClicked, Sizes.DialogRoom - DeedWidth - Sizes.Gap);
        return (button, Build.Chip(button, Goods.Thing("ChestOpener"), Letters.Caption).FromTop(-14).Number);
    }
}
