/*
 * Builds the tutorial hand and the animator that moves it. TutorialHand assembles ring, arm and
 * hand and passes the root and its animator to a TutorialPointer, which then drives them through
 * parameters. MakePointing keeps fade, gesture and turn on separate layers, so that a tap can play
 * at whichever angle. Its clips find their targets by the names given in TutorialHand, such as
 * "Arm/Hand", so both must change together.
 */
using Orvane.Engine;
using Orvane.Mordrel;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    static readonly AnimatorController pointing = MakePointing();

    /// <summary>The pointing hand, unseen until it is sent somewhere. The tip of its finger is its place.</summary>
    public static TutorialPointer TutorialHand(Component parent)
    {
        // The four areas meet at the world's origin: topLeft spans x from -100,000 to 0 and y from
        // 0 to 100,000.
        const float far = 100_000;
        var root = Group(parent, "TutorialPointer");
        root.GameObject.AddComponent<CanvasGroup>(static group => (group.Alpha, group.BlocksRaycasts) = (0, false));
        Picture(root, Look.Effect("Ring"), 260).Named("Ring").Color = Look.Gold;
        // The arm turns and the hand slides within it, so the press follows the tilt.
        var hand = Picture(Group(root, "Arm"), Look.Thing("Hand"), 280).Named("Hand");
        hand.Rect.Pivot = new(0.43f, 0.93f);
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = pointing;
        return root.GameObject.AddComponent<TutorialPointer>(pointer =>
        {
            (pointer.pointerTransform, pointer.pointerAnim) = (root, animator);
            (pointer.topLeft, pointer.topRight) = (new(-far, 0, far, far), new(0, 0, far, far));
            (pointer.botLeft, pointer.botRight) = (new(-far, -far, far, far), new(0, -far, far, far));
        });
    }

    static AnimatorController MakePointing()
    {
        var controller = new AnimatorController().Bool("IsVisible").Int("Orientation").Trigger("Tap").Trigger("HoldToAim");
        var hidden = controller.Base.State("Hidden");
        var shown = controller.Base.State("Shown", new Clip(0).Move("", AnimatedProperty.GroupAlpha, Curve.Constant(1)));
        hidden.To(shown, 0.2f).When("IsVisible");
        shown.To(hidden, 0.14f).When("IsVisible", false);

        var gesture = controller.Layer("Gesture");
        var (tap, hold) = (gesture.State("Tap", Press(1.1f, held: 0.1f)), gesture.State("Hold", Press(2, held: 1)));
        gesture.Any.To(tap, 0).When("Tap");
        gesture.Any.To(hold, 0).When("HoldToAim");

        var turn = controller.Layer("Turn");
        // The index is the number of a PointOrientation, so the order must match that enum:
        // TopRight is 2 and gives -35.
        ReadOnlySpan<float> angles = [20, 35, -35, 145, -145];
        for (int quarter = 0; quarter < angles.Length; quarter++)
        {
            var turned = turn.State($"Quarter {quarter}", new Clip(0).Move("Arm", AnimatedProperty.Angle, Curve.Constant(angles[quarter])));
            turn.Any.To(turned, 0.12f).Within("Orientation", quarter, quarter);
        }
        return controller;

        // A tap of length 1.1 with 0.1 held is down from 0.3 to 0.4 and back at 0.85. For the
        // times to keep rising, length must exceed held by more than 0.55.
        static Clip Press(float length, float held) => new Clip(length)
            .Move("Arm/Hand", AnimatedProperty.Y, Curve.Through(0, -70, 0.3f, 0, 0.3f + held, 0, length - 0.25f, -70, length, -70))
            .Scale("Arm/Hand", Curve.Through(0, 1, 0.3f, 0.9f, 0.3f + held, 0.9f, length - 0.25f, 1, length, 1))
            .Scale("Ring", Curve.Steps(0, 0.2f, 0.28f, 0.2f, 0.5f, 0.9f, length, 1.2f))
            .Move("Ring", AnimatedProperty.Alpha, Curve.Steps(0, 0, 0.27f, 0, 0.3f, 1, 0.4f + held, 1, length - 0.1f, 0))
            .Loop();
    }
}
