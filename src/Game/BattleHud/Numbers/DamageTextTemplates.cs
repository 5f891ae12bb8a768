/*
 * Builds the objects behind the numbers over a hero: a spawner with four pools, and the four kinds
 * of text that serve those pools as prefabs. The kinds all go through Make and differ in size,
 * gradient and sign. They share one animator controller, whose Display state pops the body in and
 * whose Hide state lifts and fades it.
 */
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>Numbers that jump out of a hero, hang for a moment and go: the larger and the hotter, the better the hit.</summary>
static class DamageTextTemplates
{
    const string Bundle = UnitViewTemplate.Bundle;
    const float Shown = 0.7f, Leaving = 0.18f;

    static readonly AnimatorController motion = MakeMotion();

    [Template(Bundle, "DamageTextSpawn")]
    static GameObject Spawner()
    {
        var root = UnitViewTemplate.Loose("DamageTextSpawn");
        var (weak, normal, heal, strong) = (Pool("Weak"), Pool("Normal"), Pool("Heal"), Pool("Strong"));
        // The pools go in as strong, normal, weak, heal, not in the order they were made. Three
        // columns over -36 to 36 give cells 24 wide; the single row spans -6 to 6.
        root.GameObject.AddComponent<DamageTextSpawn>(spawn =>
            (spawn.damageTextPools, spawn.sectors, spawn.minMaxX, spawn.minMaxY) = (new(strong, normal, weak, heal), (3, 1), new(-36, 36), new(-6, 6)));
        return root.GameObject;

        // The kind must match the end of a template name below, since the prefab is found by that
        // name.
        UIObjectPool Pool(string kind) =>
            UnitViewTemplate.Spot(root, kind, 0, 0).GameObject.AddComponent<UIObjectPool>(pool => pool.prefab = new(Bundle, "DamageText_" + kind));
    }

    [Template(Bundle, "DamageText_Strong")]
    static GameObject Strong(string name) => Make(name, 124, 0xFFF3A0, 0xFF5A2A);

    [Template(Bundle, "DamageText_Normal")]
    static GameObject Normal(string name) => Make(name, 100, 0xFFFFFF, 0xFFD58A);

    [Template(Bundle, "DamageText_Weak")]
    static GameObject Weak(string name) => Make(name, 80, 0xF2F4FF, 0xB4BCDC);

    [Template(Bundle, "DamageText_Heal")]
    static GameObject Heal(string name) => Make(name, 104, 0xF0FFD0, 0x4CE43C, "+");

    static GameObject Make(string name, float size, uint top, uint bottom, string sign = "")
    {
        var root = UnitViewTemplate.Loose(name);
        var body = UnitViewTemplate.Spot(root, "Body", 0, 0);
        // Unseen until the Display clip sets alpha to 1.
        body.GameObject.AddComponent<CanvasGroup>().Alpha = 0;
        var flare = Build.Picture(body, Look.Effect("Flare"), size * 3).Tinted(Color.Hex(0xFFB52E));
        var label = Build.Title(body, "", size, size * 5);
        label.Style = Look.Title with { Gradient = new(Color.Hex(top), Color.Hex(bottom)) };
        root.GameObject.AddComponent<EffectDamageText>(text =>
        {
            // The multiplier 60 / size cancels the kind's own size: 124 and 80 both come to 60
            // when multiplied by it.
            text.anim = root.GameObject.AddComponent<Animator>(static animator => animator.Controller = motion);
            (text.damageText, text.sign, text.critGraphic) = (label, sign, flare.GameObject);
            (text.critTextScale, text.typeTextScaleMultiplier) = (1.35f, 60 / size);
            (text.duration, text.minLifeTime, text.finishAction, text.elementColors) = (Shown, Shown + Leaving, Effect.FinishAction.None, new());
            for (int i = 0; i < Elements.Count; i++)
                text.elementColors.SetElementObject(Elements.At(i), Color.Lerp(Elements.ColorOf(Elements.At(i)), Color.White, 0.3f));
        });
        return root.GameObject;
    }

    static AnimatorController MakeMotion()
    {
        var controller = new AnimatorController().Float("Strength", 1).Float("Speed", 1).Trigger("Display").Trigger("Hide");
        controller.Base.State("Idle");
        // Curve points are pairs of time and value: the body starts at half size, overshoots to
        // 1.35 at 0.08 s, dips to 0.95 and settles at 1 by 0.26 s.
        var display = controller.Base.State("Display", new Clip(Shown)
            .Scale("Body", Curve.Through(0, 0.5f, 0.08f, 1.35f, 0.18f, 0.95f, 0.26f, 1), by: "Strength")
            .Move("Body", AnimatedProperty.Y, Curve.Through(0, -30, 0.12f, 30, 0.26f, 20))
            .Move("Body", Motions.Alpha, Curve.Constant(1))).SpeedBy("Speed");
        // Starts at scale 1, height 20 and alpha 1, where Display ends, so nothing jumps between
        // the two.
        var hide = controller.Base.State("Hide", new Clip(Leaving)
            .Scale("Body", Curve.Linear(1, 0.7f, Leaving), by: "Strength")
            .Move("Body", AnimatedProperty.Y, Curve.Linear(20, 50, Leaving))
            .Move("Body", Motions.Alpha, Curve.Linear(1, 0, Leaving)));
        // Display can be entered from any state, Hide only from Display.
        controller.Base.Any.To(display, 0).When("Display");
        display.To(hide, 0).When("Hide");
        return controller;
    }
}
