/*
 * Defines the two animator controllers of a hero's card, one for its figure and one for its target
 * reticle. Both are built once and shared; what differs between heroes comes in through
 * parameters, which UnitView sets by name. In the figure, the base layer moves Stand while the
 * mood layer moves the picture inside it, so a ready hero can hop and breathe at once. TeamSide
 * blends each pair of mirrored clips, 0 for the top and 1 for the bottom.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.View;

/// <summary>
/// How heroes breathe, lunge, flinch, fall and rise. A blow comes from the other side: those above recoil upwards,
/// those below downwards, and both strike towards the middle.
/// </summary>
static class UnitMotions
{
    const string Stand = "Stand", Picture = "Stand/Figure";

    static readonly Color hurt = Color.Hex(0xFF7A6A), spent = Color.Hex(0x70688C);

    /// <summary>
    /// Must stay below the colours: static fields are set in the order they are written, and
    /// MakeFigure reads both of them.
    /// </summary>
    public static readonly AnimatorController Figure = MakeFigure(), Reticle = MakeReticle();

    static AnimatorController MakeFigure()
    {
        var controller = new AnimatorController().Ornament().Float("TeamSide").Float("Breath").Bool("IsStealth").Bool("IsEager")
            .Trigger("OnAbilityCast").Trigger("OnHitStart").Trigger("OnHitEnd").Trigger("Attack").Trigger("Death").Trigger("Revive");
        var layer = controller.Base;
        // Breath shifts the start of the loop. UnitView gives each hero a random value, so that a
        // team does not breathe in step.
        var idle = layer.State("Idle", new Clip(2.2f)
            .Move(Stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, 1.1f, 1.025f, 2.2f, 1))
            .Move(Stand, AnimatedProperty.ScaleX, Curve.Through(0, 1, 1.1f, 0.99f, 2.2f, 1)).Loop()).OffsetBy("Breath");
        // At TeamSide 0 the leap goes to -70, down from the top row; at 1 it goes to 70, up from
        // the bottom one.
        var attack = layer.State("Attack", Leap(0.34f, -70, 1.1f)).BlendTo(Leap(0.34f, 70, 1.1f), "TeamSide");
        var cast = layer.State("Cast", Leap(0.45f, -110, 1.25f)).BlendTo(Leap(0.45f, 110, 1.25f), "TeamSide");
        var hit = layer.State("Hit", Recoil(1)).BlendTo(Recoil(-1), "TeamSide");
        var recover = layer.State("Recover", Return(1)).BlendTo(Return(-1), "TeamSide");
        // The figure tips to 84 degrees, bounces back to 74 and comes to rest at 82. It stays
        // visible until 0.75 s, when its alpha drops to 0; Revived has to bring that alpha back.
        var dead = layer.State("Dead", new Clip(0.75f)
            .Move(Stand, AnimatedProperty.Angle, Curve.Through(0, 0, 0.1f, -10, 0.34f, 84, 0.44f, 74, 0.54f, 82))
            .Move(Stand, AnimatedProperty.X, Curve.Through(0, 0, 0.34f, 100))
            .Move(Stand, AnimatedProperty.Y, Curve.Through(0, 0, 0.14f, 90, 0.34f, 40, 0.44f, 56, 0.54f, 40))
            .Scale(Stand, Curve.Through(0, 1, 0.1f, 1.05f, 0.34f, 0.8f, 0.75f, 0.7f))
            .Tint(Picture, Color.White, spent, Curve.Linear(0, 1, 0.35f))
            .Move(Stand, Motions.Alpha, Curve.Steps(0, 1, 0.5f, 1, 0.75f, 0)));
        var risen = layer.State("Revived", new Clip(0.5f)
            .Scale(Stand, Motions.Pop(0.5f, 0.2f))
            .Move(Stand, AnimatedProperty.Y, Curve.Through(0, 0, 0.25f, 70, 0.5f, 0))
            .Move(Stand, Motions.Alpha, Curve.Linear(0, 1, 0.12f)));

        layer.Any.To(dead, 0.05f).When("Death");
        // Hit and Dead are left out on purpose of the rules: Hit holds until OnHitEnd or Death,
        // and Dead leaves only by Revive. The others return to Idle without a trigger.
        foreach (var state in (AnimatorState[])[idle, attack, cast, recover, risen])
        {
            state.To(cast, 0.03f).When("OnAbilityCast");
            state.To(hit, 0).When("OnHitStart");
            state.To(attack, 0.03f).When("Attack");
            if (state != idle)
                state.To(idle, 0.08f);
        }
        // A second blow is taken at once: left for later, it would miss the end that belongs to it.
        hit.To(hit, 0).When("OnHitStart");
        // Even when OnHitEnd comes a frame after the blow, the recoil of 0.06 s is played out
        // before the figure recovers.
        hit.To(recover, 0).When("OnHitEnd").AtEnd();
        dead.To(risen, 0).When("Revive");

        var mood = controller.Layer("Mood");
        var calm = mood.State("Calm");
        // One hop in each 0.8 s: a crouch at 0.1 s, the top of 26 at 0.3 s, the ground at 0.5 s,
        // then a rest.
        var eager = mood.State("Eager", new Clip(0.8f)
            .Move(Picture, AnimatedProperty.Y, Curve.Through(0, 0, 0.1f, 0, 0.3f, 26, 0.5f, 0, 0.8f, 0))
            .Move(Picture, AnimatedProperty.ScaleY, Curve.Through(0, 1, 0.1f, 0.95f, 0.26f, 1.04f, 0.52f, 0.96f, 0.7f, 1)).Loop());
        calm.To(eager).When("IsEager");
        eager.To(calm).When("IsEager", isOn: false);

        var veil = controller.Layer("Stealth");
        var seen = veil.State("Seen");
        // Fades the root and not Stand, whose alpha belongs to the fall and the rise.
        var hidden = veil.State("Hidden", new Clip(0.3f).Move("", Motions.Alpha, Curve.Linear(1, 0.4f, 0.3f)));
        seen.To(hidden, 0.1f).When("IsStealth");
        hidden.To(seen, 0.2f).When("IsStealth", isOn: false);
        return controller;
    }

    /// <summary>
    /// Draws back by a fifth of the way at 12 percent of the time, peaks at 40 percent and returns.
    /// Leap(0.34f, -70, 1.1f) goes to 14 at about 0.04 s, to -70 at about 0.14 s and to 0 at 0.34
    /// s.
    /// </summary>
    static Clip Leap(float length, float way, float swell) => new Clip(length)
        .Move(Stand, AnimatedProperty.Y, Curve.Through(0, 0, length * 0.12f, -way * 0.2f, length * 0.4f, way, length, 0))
        .Move(Stand, AnimatedProperty.ScaleX, Curve.Through(0, 1, length * 0.12f, 1.07f, length * 0.4f, swell, length, 1))
        .Move(Stand, AnimatedProperty.ScaleY, Curve.Through(0, 1, length * 0.12f, 0.9f, length * 0.4f, swell * 1.04f, length, 1));

    /// <summary>
    /// Starts already displaced by 12, so the blow is seen from its first frame.
    /// </summary>
    static Clip Recoil(float way) => new Clip(0.06f)
        .Move(Stand, AnimatedProperty.Y, Curve.Linear(12 * way, 30 * way, 0.06f))
        .Move(Stand, AnimatedProperty.Angle, Curve.Linear(4, 10, 0.06f))
        .Move(Stand, AnimatedProperty.ScaleX, Curve.Linear(1.05f, 1.1f, 0.06f))
        .Move(Stand, AnimatedProperty.ScaleY, Curve.Linear(0.94f, 0.88f, 0.06f))
        .Tint(Picture, Color.White, hurt, Curve.Constant(1));

    /// <summary>
    /// Begins with the exact values on which Recoil ends: 30 * way, angle 10, scales 1.1 and 0.88,
    /// full hurt tint. The change between them takes no time, so a difference would show as a jump.
    /// </summary>
    static Clip Return(float way) => new Clip(0.34f)
        .Move(Stand, AnimatedProperty.Y, Curve.Through(0, 30 * way, 0.14f, -6 * way, 0.34f, 0))
        .Move(Stand, AnimatedProperty.Angle, Curve.Through(0, 10, 0.12f, -5, 0.24f, 2, 0.34f, 0))
        .Move(Stand, AnimatedProperty.ScaleX, Curve.Through(0, 1.1f, 0.14f, 0.97f, 0.34f, 1))
        .Move(Stand, AnimatedProperty.ScaleY, Curve.Through(0, 0.88f, 0.14f, 1.05f, 0.34f, 1))
        .Tint(Picture, hurt, Color.White, Curve.Linear(0, 1, 0.25f));

    static AnimatorController MakeReticle()
    {
        var controller = new AnimatorController().Bool("IsTaunt").Trigger("Focus");
        // Each loop turns the ring by 90 degrees and starts again at 0, which is smooth only for a
        // ring that looks the same after a quarter turn.
        var aim = controller.Base.State("Aim", new Clip(3).Move("Ring", AnimatedProperty.Angle, Curve.Linear(0, 90, 3)).Loop());
        var taunt = controller.Base.State("Taunt", new Clip(0.5f)
            .Scale("Ring", Curve.Through(0, 1, 0.25f, 1.2f, 0.5f, 1))
            .Tint("Ring", Color.White, Color.Hex(0xFF8A2A), Curve.Constant(1)).Loop());
        aim.To(taunt, 0.1f).When("IsTaunt");
        taunt.To(aim, 0.1f).When("IsTaunt", isOn: false);

        var arrival = controller.Layer("Arrival");
        arrival.State("Still");
        // The ring closes in from double size, slightly past its own, in 0.25 s. UnitView sends
        // Focus only when the reticle was hidden, so repeated focus does not replay it.
        arrival.Any.To(arrival.State("Lock on", new Clip(0.25f).Scale("Ring", Curve.Through(0, 2, 0.16f, 0.88f, 0.25f, 1))), 0).When("Focus");
        return controller;
    }
}
