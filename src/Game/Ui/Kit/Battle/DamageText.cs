/*
 * Shows the amount of a hit or a heal as a number that pops up, climbs and fades. Four templates
 * pass their own size, number format and colours to one Make, which builds a root with an animated
 * child "Body" and gives its Animator the shared controller. Show then places the root, writes the
 * number and fires "Display". The controller plays that state once and falls back to "Idle", which
 * IsIdle reports.
 */
using Orvane.Engine;
using Orvane.UI;

namespace Orvane.Zarkona.Kit;

/// <summary>A number or word that jumps out of a hero, hangs for a moment and goes.</summary>
public sealed class DamageText : Component
{
    const string Bundle = "matchcombat/prefabs";

    static readonly AnimatorController motion = MakeMotion();

    /// <summary>Floats "Strength" and "Speed"; triggers "Display" and "Hide".</summary>
    public Animator Motion { get; set; } = null!;

    public UITextInt Text { get; set; } = null!;

    /// <summary>Nothing of it is to be seen.</summary>
    public bool IsIdle => Motion.CurrentState() is "Idle" or "";

    /// <summary>
    /// The sign comes from the template's format, so the amount is passed as a magnitude: 1250
    /// reads like -1,250 on a damage template and +1,250 on the heal one.
    /// </summary>
    public void Show(float x, float y, long amount, float strength = 1)
    {
        Transform.Position = new(x, y, 0);
        Text.SetValue(amount);
        Motion.SetFloat("Strength", strength);
        Motion.SetTrigger("Display");
    }

    [Template(Bundle, "DamageText_Strong")]
    static GameObject Strong() => Make("DamageText_Strong", 128, "-{0:n0}", 0xFFF3A0, 0xFF4A2A);

    [Template(Bundle, "DamageText_Normal")]
    static GameObject Normal() => Make("DamageText_Normal", 98, "-{0:n0}", 0xFFFFFF, 0xFFC46B);

    [Template(Bundle, "DamageText_Weak")]
    static GameObject Weak() => Make("DamageText_Weak", 80, "-{0:n0}", 0xF2F4FF, 0x9AA3C7);

    [Template(Bundle, "DamageText_Heal")]
    static GameObject Heal() => Make("DamageText_Heal", 112, "+{0:n0}", 0xF0FFD0, 0x4CD43C);

    static GameObject Make(string name, float size, string format, uint top, uint bottom)
    {
        var root = GameObject.WithRect(name).Rect.SetSize(10, 10);
        var body = Build.Group(root, "Body").SetSize(10, 10);
        // Idle has no clip, so this zero is what hides the number until Display raises the alpha.
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        var number = Build.Number(body, 0, size, format);
        number.text.Style = Look.Title with
        {
            Gradient = new(Color.Hex(top), Color.Hex(bottom)),
            Material = new() { OutlineWidth = 0.1f, OutlineDrop = 0.05f },
        };
        number.fontSize = size;
        var animator = root.GameObject.AddComponent<Animator>();
        animator.Controller = motion;
        root.GameObject.AddComponent<DamageText>(text => (text.Motion, text.Text) = (animator, number));
        return root.GameObject;
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Float("Strength", 1).Float("Speed", 1).Trigger("Display").Trigger("Hide");
        var idle = controller.Base.State("Idle");
        // Only Body is animated, so the place that Show gives the root holds. The alpha is full
        // from 0.04 to 0.68 seconds and reaches zero at 0.95, while the number is still climbing.
        var display = controller.Base.State("Display", new Clip(0.95f)
            .Scale("Body", Curve.Through(0, 0.3f, 0.1f, 1.35f, 0.2f, 0.95f, 0.28f, 1, 0.7f, 1, 0.95f, 0.8f), by: "Strength")
            .Move("Body", AnimatedProperty.Y, Curve.Through(0, -40, 0.14f, 46, 0.3f, 30, 0.95f, 130))
            .Move("Body", Motions.Alpha, Curve.Steps(0, 0, 0.04f, 1, 0.68f, 1, 0.95f, 0))).SpeedBy("Speed");
        var hide = controller.Base.State("Hide", new Clip(0.12f).Move("Body", Motions.Alpha, Curve.Linear(1, 0, 0.12f)));
        controller.Base.Any.To(display, 0).When("Display");
        display.To(hide, 0).When("Hide");
        // This needs no trigger: Display goes back to Idle once its clip has run out.
        display.To(idle, 0);
        hide.To(idle, 0);
        return controller;
    }
}
