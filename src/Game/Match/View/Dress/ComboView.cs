/*
 * Shows the combo count and animates it. Make builds the template, with a number and a glow inside
 * "Body", and fills the component's fields; DisplayCombo then sets the number and fires the
 * trigger that the shared controller listens for. The controller moves only the Body, so the root
 * can be placed freely.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>Counts the matches that follow from one move. Each new count jumps; it goes by itself.</summary>
public sealed class ComboView : Component
{
    /// <summary>
    /// Built once and shared by all instances; each has its own Animator to play it.
    /// </summary>
    static readonly AnimatorController motion = MakeMotion();

    public UITextInt comboText = null!;
    public Animator anim = null!;

    public void DisplayCombo(int currComboCount)
    {
        comboText.value = currComboCount;
        anim.SetTrigger("Display");
    }

    [Template("matchcombat/prefabs", "ComboView")]
    static GameObject Make()
    {
        var root = GameObject.WithRect("ComboView").Rect.SetSize(900, 200);
        var body = Build.Group(root, "Body").SetSize(900, 200);
        // Idle has no clip to hide the body, so it has to start invisible.
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        var light = Build.Picture(body, Look.Effect("Flare"), 1000, 400).Named("Light");
        (light.Material, light.Color) = (Material.Additive, Color.Hex(0xFFB640, 0.7f));
        var text = Build.Number(body, 2, 140, "Matchboard/Combo").Size(900, 200);
        text.text.Style = Look.Headline with { Material = new() { OutlineWidth = 0.09f, OutlineDrop = 0.06f } };
        text.fontSize = 140;
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = motion;
        root.GameObject.AddComponent<ComboView>(combo => (combo.anim, combo.comboText) = (animator, text));
        return root.GameObject;
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Trigger("Display");
        var idle = controller.Base.State("Idle");
        // The sign of the lean mirrors the swing: Jump(6) tilts from 18 through -6 to rest at 3.6,
        // Jump(-6) the other way round.
        Clip Jump(float lean) => new Clip(1.1f)
            .Scale("Body", Curve.Through(0, 0.4f, 0.12f, 1.25f, 0.24f, 0.94f, 0.34f, 1, 0.85f, 1.03f, 1.1f, 0.6f))
            .Move("Body", AnimatedProperty.Angle, Curve.Through(0, lean * 3, 0.14f, -lean, 0.3f, lean * 0.6f, 1.1f, lean * 0.6f))
            .Move("Body", Motions.Alpha, Curve.Steps(0, 0, 0.05f, 1, 0.85f, 1, 1.1f, 0));
        // Two states that take turns, so that a count can follow before the last one has gone.
        var left = controller.Base.State("Left", Jump(6));
        var right = controller.Base.State("Right", Jump(-6));
        idle.To(left, 0).When("Display");
        left.To(right, 0).When("Display");
        right.To(left, 0).When("Display");
        // Without a trigger this waits for the clip's end, where alpha has reached 0, so the cut
        // to Idle does not show.
        left.To(idle, 0);
        right.To(idle, 0);
        return controller;
    }
}
