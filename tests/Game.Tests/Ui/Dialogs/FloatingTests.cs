/*
 * Checks where tooltips and option menus are placed and what closes them. The constructor opens a
 * dialog with a small target in it, and that dialog stays open under everything else, so overlay
 * counts include it. Explain opens a tooltip at the target, and Offer inside the menu test fills
 * and opens one menu again and again. Boxes are compared in world coordinates with the origin in
 * the centre of the stage.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using static Orvane.UI.MetaUI.UIButtonOptionsMenu;

namespace Orvane.Game.Tests.Ui.Dialogs;

/// <summary>Tooltips and menus, over a dialog that must not notice them.</summary>
public sealed class FloatingTests : StageTest
{
    readonly UIOverlay below;
    readonly RectTransform target;

    public FloatingTests()
    {
        below = Create(() => Build.Dialog<UIOverlay>("Below", "", 1200).Screen);
        below.Open();
        target = Build.Group(below).SetSize(100, 100);
        Settle();
    }

    /// <summary>
    /// Takes, for each axis, the farther of the two edges from the centre, which must lie within
    /// half the stage.
    /// </summary>
    static void AssertOnStage(Rect box) =>
        Assert.True(Vector2.Max(-box.Min, box.Max) is var far && far.X < Stage.Size.X / 2 && far.Y < Stage.Size.Y / 2, $"{box}");

    Rect Explain(string words = "Soup is served after each battle, also to the losers.", bool prioritizeBelow = false)
    {
        UITooltipManager.Open(TooltipTemplates.Manager)!.OpenTooltip(target, "Soup", words, prioritizeBelow);
        // The bubble is measured only after its opening has come to rest.
        Settle();
        return Finger.Find<Plate>("Bubble").Rect.WorldRect;
    }

    [Fact]
    public void A_tooltip_takes_the_side_where_it_has_room_and_stays_on_the_screen()
    {
        // In the centre both sides have room, so prioritizeBelow decides. Near the top the tooltip
        // goes below unasked, and near the bottom it goes above against the wish. The last case
        // repeats the first, to show that nothing is kept from the placings between.
        foreach (var (x, y, prioritizeBelow, isBelow) in new[]
        {
            (0, 0, false, false), (0, 0, true, true), (720, 1200, false, true), (-720, -1200, true, false), (0, 0, false, false),
        })
        {
            target.Place(x, y);
            // At a height of 1200 this makes one word of 200 letters, which offers no place to
            // break.
            var bubble = Explain(new string('o', Math.Abs(y) / 6) + " soup", prioritizeBelow);
            AssertOnStage(bubble);
            Assert.InRange(isBelow ? target.WorldRect.Y - bubble.Top : bubble.Y - target.WorldRect.Top, 30, 60);
            // Under a centred target the bubble is centred too, and near a side it must lean that
            // way.
            Assert.Equal(x == 0, Math.Abs(bubble.Center.X) < 1);
        }
    }

    [Fact]
    public void A_tooltip_goes_with_a_press_outside_it_or_with_another_screen()
    {
        // A press on the bubble itself leaves it open, and the dialog below keeps the focus all
        // the while.
        Finger.Tap(Explain().Center);
        Assert.Equal((2, true), (Overlays.overlayCount, below.isInFocus));
        Finger.Tap(new Vector2(0, -400));
        Settle();
        Assert.Equal([below], Overlays.GetAllOpenedOverlays());

        Explain();
        var other = Create(() => Build.Dialog<UIOverlay>("Other", "", 800).Screen);
        other.Open();
        Settle();
        Assert.Equal([other, below], Overlays.GetAllOpenedOverlays());
        Explain();
        // Escape must take the tooltip alone and leave the screen under it open.
        Finger.Type(Key.Escape);
        Settle();
        Assert.Equal([other, below], Overlays.GetAllOpenedOverlays());
        Assert.Null(Scenes.Find<UITooltip>());
    }

    [Fact]
    public void A_menu_follows_its_target_and_closes_with_a_choice_the_escape_key_or_a_press_outside()
    {
        var chosen = new List<string>();
        var menu = Overlays.CreateOverlay<UIButtonOptionsMenu>(DialogTemplates.OptionsMenu)!;
        void Offer(MenuPosition position, params string[] options)
        {
            // The menu is one instance for all offers, so the options of the last one have to go
            // first.
            menu.ClearOptions();
            menu.SetTarget("Test", target, false, position);
            Array.ForEach(options, option => menu.AddOption(option, () => chosen.Add(option)));
            menu.Open();
            Settle();
        }

        // Without options there is nothing to choose, and the menu does not open.
        Offer(MenuPosition.Below);
        Assert.False(menu.isOpen);
        Offer(MenuPosition.Below, "a", "b", "c");
        Assert.InRange(target.WorldRect.Y - Finger.Find<Plate>("Below").Rect.WorldRect.Top, 0, 20);
        Finger.Tap(menu.GetButton(1)!);
        Settle();
        Offer(MenuPosition.Right, "d", "e");
        // Options run downwards, so the first has the greater Y.
        Assert.True(Finger.PlaceOf(menu.GetButton(0)!).Y > Finger.PlaceOf(menu.GetButton(1)!).Y);
        // The target moves while the menu is open. One frame later the menu must have followed,
        // yet still fit on the stage.
        target.Place(720, -1300);
        FrameLoop.Run(FrameLoop.Step);
        AssertOnStage(Finger.Find<Plate>("Right").Rect.WorldRect);
        Finger.Tap(menu.GetButton(0)!);
        Settle();
        Offer(MenuPosition.Right, "f");
        // The target is far off in a corner by now, so the centre lies outside the menu.
        Finger.Tap(Vector2.Zero);
        Settle();
        Offer(MenuPosition.Below, "g");
        Finger.Type(Key.Escape);
        Settle();
        // Only the two taps on options chose something: "f" and "g" were closed unanswered. The
        // dialog below is what remains open.
        Assert.Equal(("b d", 1), (string.Join(" ", chosen), Overlays.overlayCount));
    }
}
