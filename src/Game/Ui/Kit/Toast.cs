/*
 * Make builds the plate, the label and the animator. Show then only sets the text, fits the width
 * and fires "Display"; the shared controller does all the moving and fading.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>A short notice that drops in from above, is read, and leaves. A newer one takes its place at once.</summary>
public sealed class Toast : Component
{
    /// <summary>
    /// One controller serves all toasts, so its clip reaches the plate of each by name.
    /// </summary>
    static readonly AnimatorController motion = MakeMotion();

    Label text = null!;
    Animator animator = null!;

    public void Show(string notice)
    {
        text.Text = notice;
        // 150 leaves space for the label's insets of 50 on both sides and 50 more. A text 1000
        // wide gives 1150, one of 200 is raised to 500.
        GameObject.Rect.SetWidth(Math.Clamp(text.PreferredWidth + 150, 500, 1400));
        animator.SetTrigger("Display");
    }

    /// <summary>One for a whole screen; it lies over everything built before it.</summary>
    public static Toast Make(Component parent, float fromTop = 230)
    {
        var root = Build.Group(parent, "Toast").At(0.5f, 1).Place(0, -fromTop).SetSize(900, 130);
        // The clip in MakeMotion looks for "Plate"; under another name nothing would move.
        var plate = Build.Panel(root, Tone.Purple, 900, 130).Fill().Named("Plate");
        plate.RaycastTarget = false;
        plate.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        var label = Build.Title(plate, "", 54).Fill(50, 14, 50, 10);
        label.MinFontSize = 30;
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = motion;
        return root.GameObject.AddComponent<Toast>(toast => (toast.text, toast.animator) = (label, animator));
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Trigger("Display");
        var idle = controller.Base.State("Idle");
        // It falls from 190 to just below its place in 0.2 seconds, settles by 0.32, rests until
        // 1.8 and is gone at 2.1.
        var clip = new Clip(2.1f)
            .Move("Plate", AnimatedProperty.Y, Curve.Through(0, 190, 0.2f, -16, 0.32f, 0, 1.8f, 0, 2.1f, 160))
            .Move("Plate", Motions.Alpha, Curve.Steps(0, 0, 0.08f, 1, 1.85f, 1, 2.1f, 0));
        var shown = controller.Base.State("Shown", clip);
        // The same clip in a second state: a notice that arrives while one is showing switches to
        // the other state, which plays the clip from its start.
        var again = controller.Base.State("Again", clip);
        idle.To(shown, 0).When("Display");
        shown.To(again, 0).When("Display");
        again.To(shown, 0).When("Display");
        shown.To(idle, 0);
        again.To(idle, 0);
        return controller;
    }
}
