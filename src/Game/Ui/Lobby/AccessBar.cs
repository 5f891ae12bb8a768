/*
 * Builds the lobby's navigation bar, with one toggle for each Page value, and the animator that
 * all of them share. Make lays out the buttons and hangs badges on some; Button builds a single
 * one; Gliding makes the states Start, Left, Right and Chosen. Which state a button takes depends
 * on two animator values, "IsOn" and UIAccessBarAnimCtrl.Side. Clips and badges find their targets
 * by the child names "Icon", "Name" and "Picture", so a rename has to be made in all these places.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Page = Orvane.UI.MetaUI.UIMainView.Page;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The dress of the bar at the foot of the lobby: the chosen button grows and rises, and what is on the others steps aside.
/// The buttons themselves stay where they are, as fingers learn their places.
/// </summary>
static class AccessBar
{
    const float ButtonWidth = 288, Overhang = 28, StepAside = 16, GlideTime = 0.16f;

    static readonly AnimatorController gliding = Gliding();

    public static UIAccessBarAnimCtrl Make(Component parent, out UIToggle[] buttons)
    {
        var bar = Build.Band(parent, Sizes.NavHeight, isTop: false).Named("AccessBar");
        var group = bar.GameObject.AddComponent<UIToggleGroup>();
        // The array is indexed by page number from here on, which holds only while the Page values
        // run from 0 without gaps.
        buttons = [.. Enum.GetValues<Page>().Select(page => Button(bar, page, group))];
        StoreNewAlertWatcher.On(buttons[(int)Page.Store]);
        // Hung on the icon and not on the button, so the badge moves and grows with it.
        NewAlertWatcher.On<UnitCollectionNewAlertWatcher>(buttons[(int)Page.Heroes].GameObject.Find("Icon")!.Rect);
        NewAlertWatcher.On<SocialNewAlertWatcher>(buttons[(int)Page.Social].GameObject.Find("Icon")!.Rect);
        // For the pages that do not show the event themselves.
        bar.GameObject.AddComponent<UIEventPointsLootGainListener>(static points => points.priority = UILootGainEventListener.LastResort)
            .Catching(buttons[(int)Page.Events].GameObject.Find("Icon/Picture")!.Rect, SFX.LootCollect);
        return bar.GameObject.AddComponent<UIAccessBarAnimCtrl>();
    }

    static UIToggle Button(Component bar, Page page, UIToggleGroup group)
    {
        string name = $"MainView/Pages/{page}";
        // Places count from the battle page: that one stands at 0, the next at 288 and the one
        // before at -288.
        var button = Build.Group(bar, $"Tab{page}").SetSize(ButtonWidth, Sizes.NavHeight).Place(((int)page - (int)Page.Battle) * ButtonWidth, 0);
        var chosen = Build.Picture(button, Look.Piece("NavBar_Selected")).Fill(-Overhang, -4, -Overhang, -28);
        // The name exists twice. This one is a child of the chosen picture and comes and goes with
        // it as the toggle's mark; the quiet one below is the toggle's graphic for the off state.
        Build.Headline(chosen, name, Letters.Heading, ButtonWidth).FromBottom(54);
        var quietName = Build.Title(button, name, Letters.Body, ButtonWidth - Sizes.Margin).Tinted(Look.Pale).FromBottom(48).Named("Name");
        Build.Icon(Build.Group(button, "Icon").SetSize(140, 140).Place(0, 28), Look.Thing($"Nav_{page}"), 140).Named("Picture");

        var root = button.GameObject;
        root.AddComponent<InputCatcher>();
        root.AddComponent<Animator>().Controller = gliding;
        root.AddComponent<PressMotion>().Sound = "SFX/UI/ButtonSelectSmall";
        // Battle alone starts switched on.
        return root.AddComponent<UIToggle>(toggle =>
        {
            (toggle.Mark, toggle.offGraphic) = (chosen.GameObject.AddComponent<CanvasGroup>(), quietName);
            (toggle.isOn, toggle.toggleGroup) = (page == Page.Battle, group);
        });
    }

    static AnimatorController Gliding()
    {
        var controller = new AnimatorController().Float("IsOn").Float(UIAccessBarAnimCtrl.Side);
        var start = controller.Base.State("Start");
        var left = controller.Base.State("Left", Aside(-1));
        var right = controller.Base.State("Right", Aside(1));
        // The icon rises by 28 and swells from 1.4 to 1.54 at 0.16 seconds, then settles back at
        // 1.4.
        var chosen = controller.Base.State("Chosen", new Clip(0.3f)
            .Move("Icon", AnimatedProperty.Y, Curve.Constant(28))
            .Scale("Icon", Curve.Through(0, 1.4f, 0.16f, 1.54f, 0.3f, 1.4f)));
        // The conditions exclude each other: on leads to Chosen, off with side 0 to Left, off with
        // side 1 to Right. No state leads to itself or back to Start. Leaving Start takes no time,
        // so the buttons do not glide when the bar first appears.
        foreach (var from in (AnimatorState[])[start, left, right, chosen])
        {
            float time = from == start ? 0 : GlideTime;
            if (from != chosen)
                from.To(chosen, time).Within("IsOn", 1, 1);
            if (from != left)
                from.To(left, time).Within("IsOn", 0, 0).Within(UIAccessBarAnimCtrl.Side, 0, 0);
            if (from != right)
                from.To(right, time).Within("IsOn", 0, 0).Within(UIAccessBarAnimCtrl.Side, 1, 1);
        }
        return controller;

        // The curves are constant, -16 for left and 16 for right; the glide comes from the
        // transition into the state.
        static Clip Aside(int way) => new Clip(GlideTime).Move("Icon", AnimatedProperty.X, Curve.Constant(way * StepAside))
            .Move("Name", AnimatedProperty.X, Curve.Constant(way * StepAside));
    }
}
